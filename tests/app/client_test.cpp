#include "app/client.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "platform/content/manifest.h"
#include "standin/patch_server.h"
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

TEST(Client, WithoutADisplayOutlastsASlowPatchAndWritesItsLastFrame) {
    const LogCapture log;
    const TempDir folder;
    PatchServer server(BuildDir() / "share/patch");
    server.Fail({.kind = PatchServer::Fault::Delay, .path = ".tar", .times = 1, .seconds = 0.3});
    const std::string data = folder / "data", picture = folder / "last.png";
    Options options = Options::Parse(Arguments{"--data", data, "--screenshot", picture});
    options.FitScreenshotTo(false);
    options.patch_address = server.Address();
    EXPECT_TRUE(RunClient(options));
    EXPECT_THAT(log.all.back(), testing::StartsWith("Ready"));
    EXPECT_THAT(Files::Read(picture).value_or(""), testing::StartsWith("\x89PNG"));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST(Client, FetchesAgainWhatTurnsOutMissingOrDamaged) {
    const LogCapture log;
    const TempDir folder;
    PatchServer server(BuildDir() / "share/patch");
    Options options = Options::Parse(Arguments{"--headless", "--frames", "1", "--data", folder.Path().native()});
    options.patch_address = server.Address();
    ASSERT_TRUE(RunClient(options));

    for (const std::string_view name : {std::string_view("dat_game.bndl"), RootDna::FILE_NAME}) {
        const std::string whole = Files::Read(folder / name).value();
        for (const bool is_deleted : {true, false}) {
            SCOPED_TRACE(Text::Fill("{0}, deleted: {1}", name, is_deleted));
            std::string flipped = whole;
            flipped[whole.find_last_not_of('\n')] ^= 1;
            ASSERT_FALSE(is_deleted ? Files::Delete(folder / name) : Files::Write(folder / name, flipped));
            EXPECT_FALSE(RunClient(options));
            EXPECT_TRUE(RunClient(options));
        }
    }
}

TEST(Client, HeadlessEndsByItselfWhenTheStartUpFails) {
    const LogCapture log;
    const TempDir folder;
    EXPECT_FALSE(RunClient(Options::Parse(Arguments{"--headless", "--data", folder.Path().native()})));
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
