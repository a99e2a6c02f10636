/*
 * Checks what outlasts a run, namely the preferences and the device identifier, and the range of
 * random whole numbers. Tests set values or put a file, folder or link straight into the data
 * folder, then call Restart in place of a new process, so the values read afterwards come from
 * disk.
 */
#include <set>

#include "base/files.h"
#include "platform/device/prefs.h"
#include "platform/device/random.h"
#include "tests/support/platform_test.h"

namespace {

using Machine = PlatformTest;

TEST_F(Machine, PreferencesAndTheIdentifierSurviveTheProcess) {
    const std::string identifier = Device::Identifier();
    Prefs::SetInt("language", 3);
    Prefs::SetInt("volume", 1);
    // A key has one value of one kind. The real number replaces the whole one, so GetInt later
    // gives its fallback of -1.
    Prefs::SetReal("volume", 0.3f);
    Prefs::SetText("name", "가\n\"나\"");
    Prefs::SetText("removed", "x");
    Prefs::Remove("removed");
    Restart();
    EXPECT_EQ(Prefs::GetInt("language"), 3);
    EXPECT_EQ(Prefs::GetReal("volume"), 0.3f);
    EXPECT_EQ(Prefs::GetInt("volume", -1), -1);
    EXPECT_EQ(Prefs::GetText("name"), "가\n\"나\"");
    EXPECT_FALSE(Prefs::Has("removed"));
    EXPECT_EQ(Device::Identifier(), identifier);
}

TEST_F(Machine, ADamagedPreferenceFileIsLoggedAndCountsAsEmpty) {
    Prefs::SetText("name", "value");
    // Saving waits for a frame, so the file can be read only after a step.
    Step();
    const std::string whole = Files::Read(data / "preferences").value();
    // The file is emptied, cut to 30 bytes, or has one letter changed. The last keeps its length
    // and form, so the contents themselves must be checked.
    for (const std::string& damaged : {std::string(), whole.substr(0, 30), Text::Replace(whole, "value", "valve")}) {
        ASSERT_FALSE(Files::Write(data / "preferences", damaged));
        Restart();
        EXPECT_EQ(TakeErrors().size(), 1u);
        EXPECT_FALSE(Prefs::Has("name"));
    }
}

TEST_F(Machine, AnIdentifierThatCannotBeReadIsNotWrittenOver) {
    // One link points to itself and the other into a folder that does not exist. Asking twice must
    // log once and leave the link in place, with no new identifier written.
    for (const char* target : {"device", "/not/mounted/device"}) {
        std::filesystem::remove(data / "device");
        std::filesystem::create_symlink(target, data / "device");
        Restart();
        EXPECT_EQ(Device::Identifier() + Device::Identifier(), "");
        EXPECT_EQ(TakeErrors().size(), 1u);
        EXPECT_TRUE(std::filesystem::is_symlink(data / "device"));
    }
}

TEST_F(Machine, AnIdentifierWithADigitTooFewOrTooManyIsKeptAndOneWithMoreAroundItIsGood) {
    const std::string identifier = Device::Identifier();
    for (const std::string& more : {identifier + '\n', identifier + 'x', "\xEF\xBB\xBF" + identifier}) {
        ASSERT_FALSE(Files::Write(data / "device", more));
        Restart();
        EXPECT_EQ(Device::Identifier(), identifier);
    }

    // A digit is dropped or added in front, so the length is wrong. A new identifier must be made
    // that is no part of the old text, and exactly one file must still hold that text.
    for (const std::string& damaged : {identifier.substr(1), '0' + identifier}) {
        ASSERT_FALSE(Files::Write(data / "device", damaged));
        Restart();
        EXPECT_EQ(damaged.find(Device::Identifier()), std::string::npos);
        EXPECT_EQ(TakeErrors().size(), 1u);
        const auto files = Files::List(data.Path()).value();
        EXPECT_EQ(std::ranges::count(files, damaged, [](const auto& file) { return Files::Read(file); }), 1);
    }
}

TEST_F(Machine, AFailedSaveIsLoggedOnceAndTriedAgain) {
    // A folder that is not empty takes the file's place, so saving fails in all three frames but
    // is logged once. The value stays pending and is saved when the way is free.
    std::filesystem::create_directories(data / "preferences/in_the_way");
    Prefs::SetInt("kept", 1);
    Step(3);
    EXPECT_EQ(TakeErrors().size(), 1u);
    std::filesystem::remove_all(data / "preferences");
    Restart();
    EXPECT_EQ(Prefs::GetInt("kept"), 1);
}

TEST_F(Machine, RandomWholeNumbersLeaveOutTheUpperBound) {
    Random::Seed(1);
    std::set<int> drawn;
    for (int i = 0; i < 100; ++i) drawn.insert(Random::Whole(-1, 2));
    EXPECT_EQ(drawn, (std::set{-1, 0, 1}));
    // An empty range gives its lower bound.
    EXPECT_EQ(Random::Whole(4, 4), 4);
}

}  // namespace
