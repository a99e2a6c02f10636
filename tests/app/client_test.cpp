#include "app/client.h"

#include <chrono>
#include <thread>

#include <gmock/gmock.h>

#include "base/files.h"
#include "base/folder_claim.h"
#include "platform/loop/loop.h"
#include "standin/game_server.h"
#include "state/game_states.h"
#include "tests/support/log_capture.h"
#include "tests/support/paths.h"
#include "tests/support/temp_dir.h"

namespace {

using Arguments = std::vector<std::string_view>;

TEST(Client, RefusesAWrongCommandLine) {
    for (const Arguments& wrong : {Arguments{"--fast"}, {"--frames"}, {"--frames", "0"}, {"--data", ""}, {"extra"}}) {
        EXPECT_THROW(Options::Parse(wrong), std::invalid_argument) << wrong[0];
    }
}

// Makes the login's first frame a slow one, as it may be on a busy machine.
bool is_slow_frame_due = false;
const PhaseHook STAND_STILL(Phase::Draw, [] {
    if (!is_slow_frame_due || GameStates::Get().CurState != GAME_STATE_TYPE::LoginState) return;
    is_slow_frame_due = false;
    std::this_thread::sleep_for(std::chrono::seconds(1));
});

// A run without a display against the stand-in, over real sockets.
class HeadlessClient : public testing::Test {
protected:
    bool Run(Arguments arguments = {}) {
        const std::string data = folder / "data";
        arguments.insert(arguments.end(), {"--headless", "--data", data});
        Options options = Options::Parse(arguments);
        options.bootstrap_address = server.http.Address() += Bootstrap::PATH;
        return RunClient(options);
    }

    const LogCapture log;
    const TempDir folder;
    StandInGameServer server{{.data = BuildDir() / "share/standin"}};
};

TEST_F(HeadlessClient, OutlastsASlowServerAndWritesItsLastFrame) {
    server.http.Fail({.kind = StandInServer::Fault::Delay, .times = 1, .seconds = 0.3});
    const std::string picture = folder / "last.png";
    EXPECT_TRUE(Run({"--frames", "1", "--screenshot", picture}));
    EXPECT_THAT(server.http.TakeRequests(), testing::ElementsAre(Bootstrap::PATH));
    EXPECT_THAT(Files::Read(picture).value_or(""), testing::StartsWith("\x89PNG"));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(HeadlessClient, EndsByItselfAfterAFailureOrARefusal) {
    server.http.Fail({.kind = StandInServer::Fault::Drop});
    EXPECT_FALSE(Run());
    server.http.Recover();
    server.bootstrap.Set("isMaintenance", true);
    is_slow_frame_due = true;
    EXPECT_FALSE(Run());
}

TEST_F(HeadlessClient, LeavesADataFolderToTheOneThatHasIt) {
    const FolderClaim other(folder / "data");
    EXPECT_FALSE(Run({"--frames", "1"}));
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::HasSubstr("running already")));
}

TEST(Client, FailsWithoutItsResources) {
    const LogCapture log;
    const TempDir folder;
    Options options;
    options.device = {.headless = true, .data_folder = folder.Path(), .builtin_folder = folder.Path()};
    EXPECT_FALSE(RunClient(options));
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::HasSubstr("no boot scene")));
}

}  // namespace
