// The boot scene, from its first frame to loaded tables.
#include <gmock/gmock.h>

#include "app/client.h"
#include "app/start_up.h"
#include "core/effects/effect_mgr.h"
#include "core/locale_mgr.h"
#include "core/screen_fitting.h"
#include "core/utility/utility.h"
#include "platform/device/prefs.h"
#include "platform/widgets/label.h"
#include "platform/widgets/root.h"
#include "platform/widgets/sprite.h"
#include "standin/patch_server.h"
#include "state/global_app.h"
#include "tests/support/platform_test.h"

namespace {

using Kiln::LANG;
using testing::Contains;
using testing::StartsWith;

class Boot : public PlatformTest {
protected:
    // Loads the scene, which begins with the next frame.
    void Load() {
        ASSERT_TRUE(LoadBootScene());
        Scene::Get<StartUp>()->patch_address = server.Address();
    }
    // Gives the last status line.
    static std::string Finish() {
        Step();
        StepUntil([] { return !Scene::Get<StartUp>()->IsUnderWay(); });
        return Scene::Find("lbl_status")->Get<Label>()->GetText();
    }

    PatchServer server{BuildDir() / "share/patch"};
};

TEST_F(Boot, PatchesOnTheFirstStartOnlyAndThenLoadsEverything) {
    Prefs::SetInt("ImportLanguage", 2);
    for (const bool is_first : {true, false}) {
        log.all.clear();
        Load();
        EXPECT_EQ(Finish(), "Everything is ready");
        const std::vector<std::string> requests = server.TakeRequests();
        EXPECT_EQ(requests.size() > 2, is_first);
        EXPECT_THAT(log.all, Contains(testing::EndsWith(".tar")).Times(requests.size() - 2));

        EXPECT_TRUE(GlobalApp::inst()->m_lgd);
        EXPECT_EQ(LocaleText(LocaleSheet::CHAR_ALLY_NAME, 1), "Wren");
        EXPECT_TRUE(GlobalApp::inst()->CheckExistSlangInWord(GlobalApp::LoadSlangData()->m_l_slang_name.at(0)));
        EXPECT_TRUE(Kiln::EffectMgr::inst()->PlayEffect(Kiln::EffectMgr::inst()->m_str_no_eff_prf_name, {}));
        EXPECT_EQ(Scene::Find("spr_progress")->Get<Sprite>()->FillShare(), 1);
        EXPECT_TRUE(Kiln::MediaUtility::InClient() && std::filesystem::exists(data / "log.dat"));
        Restart();
    }
}

TEST_F(Boot, SaysWhyItCannotGoOn) {
    Prefs::SetInt("ImportLanguage", 2);
    server.Fail({.path = ".tar"});
    Load();
    EXPECT_EQ(Finish(), "The update could not be downloaded.");

    Restart();
    Device::OverrideFreeSpace(1);
    Load();
    EXPECT_EQ(Finish(), "There is not enough free space.");
    EXPECT_THAT(TakeErrors(), Contains(StartsWith("PATCH ERROR")).Times(2));

    Restart();
    ASSERT_TRUE(LoadBootScene());
    EXPECT_EQ(Finish(), "The game's data is missing or damaged. The next start fetches it again.");
    EXPECT_THAT(TakeErrors(), Contains("Can't Load Local GameData"));
}

TEST_F(Boot, TakesTheStoredLanguageOrElseTheDevices) {
    const std::tuple<int, const char*, LANG> CASES[] = {
        {0, "ko_KR.UTF-8", LANG::kor}, {0, "ja_JP", LANG::jpn}, {0, "fr_FR", LANG::eng}, {5, "ja_JP", LANG::chn}};
    for (const auto& [stored, device, language] : CASES) {
        Restart();
        Prefs::SetInt("ImportLanguage", stored);
        setenv("LC_ALL", device, true);
        Load();
        Step();
        unsetenv("LC_ALL");
        EXPECT_EQ(LocaleMgr::inst()->language(), language);
        EXPECT_EQ(Prefs::GetInt("ImportLanguage"), NumberOf(language));
    }
}

TEST_F(Boot, FitsTheInterfaceToTheScreen) {
    for (const auto [width, has_bars] : {std::pair(2160, true), {2340, false}}) {
        Restart();
        Device::SetResolution(width, 1080);
        Load();
        GlobalApp::inst()->m_b_use_adj_ratio = has_bars;
        Step(2);
        EXPECT_EQ(applySafeArea, width == 2340);
        EXPECT_EQ(Camera::InterfaceMain()->PixelArea().width, has_bars ? 1920 : width);
        EXPECT_NE(Scene::Get<Root>()->FitsWidth(), has_bars);
    }
}

}  // namespace
