// The settings, and the classes of devices.
#include <gmock/gmock.h>

#include "base/files.h"
#include "base/record_tools.h"
#include "core/dormant/build_setting.h"
#include "core/settings/kiln_setting.h"
#include "core/settings/runtime_quality_setting.h"
#include "tests/support/platform_test.h"

namespace {

using namespace Kiln;
using Settings = PlatformTest;

TEST_F(Settings, DevicesAreClassedByModelOrElseByChip) {
    using enum QUALITY_LV;
    // Spelling decides as well as the number: "SGX 544MP" is LOW while "SGX544" is HI. A chip that
    // matches no class comes out as BROKEN.
    const std::pair<const char*, QUALITY_LV> CHIPS[] = {
        {"Mali-450 MP", LOW},         {"Mali-T624", LOW},          {"Mali-T628", MID},
        {"Mali-T860", MID},           {"Mali-T880", HI},           {"Mali-G51", HI},
        {"Adreno (TM) 330", LOW},     {"Adreno (TM) 405", BROKEN}, {"Adreno (TM) 418", MID},
        {"Adreno (TM) 510", MID},     {"Adreno (TM) 530", HI},     {"Adreno (TM) 630", HI},
        {"PowerVR SGX 544MP", LOW},   {"PowerVR SGX544", HI},      {"PowerVR Rogue GE8320", BROKEN},
        {"some desktop chip", BROKEN}};
    // The chip is reported before Open, which classes by it, and each chip gets a fresh setting so
    // that no level is left over from the one before.
    for (const auto& [chip, level] : CHIPS) {
        Device::ReportGraphics(chip, false);
        RuntimeQualitySetting quality;
        quality.Open();
        EXPECT_EQ(quality.qualityLv(), level) << chip;
    }

    RuntimeQualitySetting quality;
    // The model may stand inside a longer text, here behind the maker's name.
    EXPECT_TRUE(quality.AndroidSetLvByDeviceModel("samsung SM-G900F"));
    // An unknown model gives false and leaves the level alone, so the MID checked next still comes
    // from the SM-G900F.
    EXPECT_FALSE(quality.AndroidSetLvByDeviceModel("SM-G950"));
    EXPECT_EQ(quality.qualityLv(), MID);
    // True tells only that the model is known: this one is known and still classed as BROKEN.
    EXPECT_TRUE(quality.AndroidSetLvByDeviceModel("SHV-E300S"));
    EXPECT_EQ(quality.qualityLv(), BROKEN);
}

TEST_F(Settings, MissingOnesAreLogged) {
    Loop::Close();
    // With the test's own folder as the builtin folder too, there is no settings asset to be
    // found.
    Loop::Open({.headless = true, .data_folder = data.Path(), .builtin_folder = data.Path()});
    EXPECT_FALSE(KilnSetting::inst());
    EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::StartsWith("KilnSetting.asset")));
}

TEST_F(Settings, TheProjectsFoldersAreMadeBelowItsRootOnly) {
    BuildSetting::CheckPredefinedPath(data.Path());
    for (const char* folder : {"Assets/Resources", "data/json", "Assets/data"}) {
        EXPECT_TRUE(std::filesystem::is_directory(data / folder)) << folder;
    }
    // Below an empty root the folders would be relative to the working directory, so this must
    // raise and make nothing.
    EXPECT_THROW(BuildSetting::CheckPredefinedPath({}), std::logic_error);
}

TEST_F(Settings, PasswordsOfTheBuildAreReadButNeverShown) {
    const std::string text = R"({"m_l_build_farm": [{"m_ftp_pw": "hush"}],
        "m_l_pub_options": [{"m_ios_certificate_password": "hush", "m_aos_keystore_password": "hush"}]})";
    // Write gives an error, so false is success here and in the damaged file below.
    ASSERT_FALSE(Files::Write(data / BuildSetting::FILE_NAME, text));
    const BuildSetting setting = BuildSetting::Load(data.Path()).value();
    EXPECT_EQ(setting.m_l_build_farm.at(0).m_ftp_pw, "hush");

    // The first 40 characters end right behind the inner object that holds the password, with its
    // list still open. The text can't be parsed, yet a message that quoted it would show the
    // password.
    ASSERT_FALSE(Files::Write(data / BuildSetting::FILE_NAME, text.substr(0, 40)));
    EXPECT_FALSE(BuildSetting::Load(data.Path()));
    EXPECT_THAT(Dump(setting) + TakeErrors().at(0), testing::Not(testing::HasSubstr("hush")));
}

}  // namespace
