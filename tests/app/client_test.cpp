#include "app/client.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_dir.h"

namespace {

using Arguments = std::vector<std::string_view>;

TEST(Client, RefusesAWrongCommandLine) {
    for (const Arguments& wrong : {Arguments{"--fast"}, {"--frames"}, {"--frames", "0"}, {"--data", ""}, {"extra"}})
        EXPECT_THROW(Options::Parse(wrong), std::invalid_argument) << wrong[0];
}

TEST(Client, RunsHeadlessAndWritesItsLastFrame) {
    const LogCapture log;
    const TempDir folder;
    const std::string data = folder / "data", picture = folder / "last.png";
    EXPECT_TRUE(
        RunClient(Options::Parse(Arguments{"--headless", "--frames", "3", "--data", data, "--screenshot", picture})));
    EXPECT_THAT(Files::Read(picture).value_or(""), testing::StartsWith("\x89PNG"));
    EXPECT_THAT(log.errors, testing::IsEmpty());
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
