// The log file, the frame rate and error reports.
#include <mutex>

#include <gmock/gmock.h>

#include "base/files.h"
#include "base/record_json.h"
#include "core/diagnostics/error_reporter.h"
#include "core/diagnostics/logger.h"
#include "core/dormant/debug.h"
#include "core/dormant/fps_display.h"
#include "core/settings/kiln_setting.h"
#include "core/utility/text_bytes.h"
#include "platform/content/bundle.h"
#include "platform/loop/clock.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "standin/stand_in_server.h"
#include "tests/support/platform_test.h"

namespace {

using namespace Kiln;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

// Gives the tests a logger that is not opened yet, so that each can open it when and where it
// needs to, and a way to read the log file back as text.
class Diagnostics : public PlatformTest {
protected:
    // Decodes the file's bytes to UTF-8. The byte order mark stays in the text as its first
    // character, and value() throws if the file can't be read.
    std::string LogFile() const { return Utility::GetString(Files::Read(data / "log.dat").value()); }

    // The node's name matters: errors logged with this node as their context end in its path,
    // "(/Logger)".
    Ref<Logger> logger = Node::Create("Logger")->Add<Logger>();
};

TEST_F(Diagnostics, TheLogFileHoldsThisRunInSixteenBitUnits) {
    std::vector<std::string> heard;
    logger->m_act_callback.Add([&](const Log::Entry& entry) { heard.push_back(entry.message); });
    logger->Open("");
    Log::Info("last run");
    // Opening again starts the file anew, which is why "last run" is missing from the text
    // expected below.
    logger->Open("");
    // Without arguments the braces are plain text and must reach the file unfilled.
    Debug::LogCritical("가 {0} 😀");
    Log::Write(Log::Kind::Assertion, "assertion");
    Log::Warning("warning");
    Debug::LogError("error", &logger->GetNode());
    logger->SetEnabled(false);
    Log::Warning("unheard");

    // FF FE marks little-endian UTF-16, and the first "=" follows as 3D 00. The length of 4 is
    // given because the text contains a zero byte.
    EXPECT_THAT(Files::Read(data / "log.dat").value(), testing::StartsWith(std::string("\xFF\xFE=\0", 4)));
    // The assertion is absent between the critical line and the warning, and so is whatever came
    // after the logger was disabled. The error alone is followed by a stack, one address in
    // brackets per line.
    EXPECT_THAT(LogFile(), testing::MatchesRegex("\uFEFF={10}\\([-0-9: ]+\\)={10}\n\n가 \\{0\\} 😀\nwarning\n"
                                                 "error \\(/Logger\\)\n([^\n]+\\[0x[0-9a-f]+\\]\n)+"));
    // The callback hears the error but neither the critical line nor the warning.
    EXPECT_THAT(heard, ElementsAre("error (/Logger)"));
    TakeErrors();
}

TEST_F(Diagnostics, MemoryKeepsTheLastEntriesAndAFailureEndsTheWriting) {
    logger->Open("");
    for (int i = 0; i < 300; ++i) Log::Info("{0:D99}", i);
    // Memory drops its oldest entries and keeps between 90 and 100, the newest last. The file
    // keeps them all: 300 entries of 99 digits and a line break are 30,000 characters, and the
    // heading takes it above that.
    EXPECT_THAT(logger->StoredLog().size(), testing::AllOf(testing::Ge(90u), testing::Le(100u)));
    EXPECT_THAT(logger->StoredLog().back(), testing::EndsWith("299\n"));
    EXPECT_GT(LogFile().size(), 30'000u);

    // A path that runs through a regular file can't be created. Writing ends, but memory begins
    // afresh and goes on taking entries.
    logger->Open(data / "log.dat/below a file");
    Log::Info("lost");
    EXPECT_FALSE(logger->fileMode());
    EXPECT_EQ(logger->StoredLog().size(), 1u);
}

TEST_F(Diagnostics, AFloodOfEntriesLeavesAFileThatCanBeOpened) {
    logger->Open("");
    // Repetitions are counted instead of written: four equal entries become one line and a note of
    // 3 more, placed before the next different entry.
    for (int i = 0; i < 4; ++i) Log::Info("the same");
    Log::Info("another");
    EXPECT_THAT(LogFile(), testing::EndsWith("\nthe same\n(and 3 times more)\nanother\n"));

    // The single x shifts every pair of 16-bit units by one. A cut after an even number of units
    // would split a pair, yet the text must still end in a whole character.
    std::string endless = "x";
    for (int i = 0; i < 2'000'000; ++i) endless += "😀";
    Log::Info(endless);
    Log::Info("after it");
    EXPECT_THAT(LogFile(), testing::EndsWith("😀 (cut off)\nafter it\n"));
    // The number in front keeps the entries from counting as repetitions. Uncut they would take
    // about 480 MB; the file instead closes with one last line and stays below 10.1 million bytes.
    for (int i = 0; i < 60; ++i) Log::Info(Text::Fill("{0}{1}", i, endless));
    EXPECT_THAT(LogFile(), testing::EndsWith("😀 (cut off)\nThe log is full.\n"));
    EXPECT_LT(std::filesystem::file_size(data / "log.dat"), 10'100'000u);
    EXPECT_TRUE(logger->fileMode());
}

TEST_F(Diagnostics, TheFrameRateShowsInTheTopLeftCorner) {
    const Ref<Node> root = Build("root Root layer=UI\n  camera Camera interface");
    const AssetRef<Font> font = Bundle::FindAnywhere("fnt_main").As<Font>();
    // The display has to be opened before it can be toggled, needs both a font and a root, and
    // can't be opened twice at the same time.
    EXPECT_THROW(FPSDisplay::Toggle(true), std::logic_error);
    EXPECT_THROW(FPSDisplay::Open(nullptr, root), std::logic_error);
    EXPECT_THROW(FPSDisplay::Open(font, nullptr), std::logic_error);
    FPSDisplay::Open(font, root);
    EXPECT_THROW(FPSDisplay::Open(font, root), std::logic_error);

    // With the game's time stopped the rate must still be measured: 30 frames in 0.6 seconds give
    // 50.
    Clock::SetTimeScale(0);
    StepSeconds(0.6);
    const Ref<Label> label = root->GetBelow<Label>();
    EXPECT_EQ(label->ShownText(), "50");
    // The origin lies in the middle of a 1920 by 1080 interface, which puts its top left corner at
    // -960, 540.
    EXPECT_NEAR((label->GetNode().LocalPosition() - Vec3(-960, 540)).Length(), 0, 1);
    FPSDisplay::Toggle(false);
    EXPECT_FALSE(label->GetPanel()->IsDrawn());

    // Destroying the root takes the display with it, so opening it again is allowed.
    root->Destroy();
    EXPECT_NO_THROW(FPSDisplay::Open(font, Node::Create("another")));
}

TEST_F(Diagnostics, ReportsGoToTheirWebhookAndARepetitionToNone) {
    std::mutex mutex;
    std::vector<std::string> posts;
    const StandInServer chat([&](const StandInServer::Request& request) {
        const JandiMsg message = FromJson<JandiMsg>(request.body).value();
        // The server's handler and the test share posts, so both take the lock.
        const std::lock_guard lock(mutex);
        posts.push_back(Text::Fill("{0} {1} {2} {3}", request.path, request.headers.find("Content-Type")->second,
                                   message.body, message.connectInfo.at(0).description));
        // Every post is answered with a failure. That must neither lead to a second attempt, which
        // would add to posts, nor leave an entry in the log.
        return StandInServer::Reply{.status = 500};
    });

    ErrorReporter reporter;
    // No webhook is set yet, so this report is dropped and not kept for later.
    reporter.Report({Log::Kind::Error, "nowhere", "here"});
    KilnSetting::inst()->m_exception_webhook = chat.Address() + "first";
    KilnSetting::inst()->m_error_webhook = chat.Address() + "second";
    reporter.Report({Log::Kind::Error, "1", "here"});
    reporter.Report({Log::Kind::Warning, "2", "here"});
    // The second "3" repeats the report before it and isn't sent, while "5" is.
    for (const char* message : {"3", "3", "5"}) reporter.Report({Log::Kind::Exception, message, "there"});
    reporter.Report({Log::Kind::Information, "4", "here"});
    StepUntil([&] {
        const std::lock_guard lock(mutex);
        return posts.size() == 4;
    });
    // Exceptions go to the first address, errors and plain information to the second, and the
    // warning to neither. The posts may arrive in any order.
    EXPECT_THAT(posts, UnorderedElementsAre("second application/json Error is Raised! 1",
                                            "first application/json Exception is Raised! 3",
                                            "first application/json Exception is Raised! 5",
                                            "second application/json Log is Raised! 4"));
    EXPECT_THAT(log.all, testing::IsEmpty());
}

}  // namespace
