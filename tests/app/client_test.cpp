#include "app/client.h"

#include <gmock/gmock.h>

#include "base/files.h"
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
