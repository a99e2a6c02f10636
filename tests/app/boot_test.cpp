// The boot scene and its first frame.
#include <gmock/gmock.h>

#include "app/client.h"
#include "core/dormant/utility.h"
#include "core/locale_mgr.h"
#include "core/screen_fitting.h"
#include "platform/device/prefs.h"
#include "platform/widgets/root.h"
#include "state/global_app.h"
#include "tests/support/platform_test.h"
#include "ui/assistant_panel.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"

namespace {

using Kiln::LANG;

class Boot : public PlatformTest {
protected:
    // Loads the scene, which begins with the next frame.
    static void Load() { ASSERT_TRUE(LoadBootScene()); }
};

TEST_F(Boot, TakesADesktopForStrongAndLeavesItsWindowAlone) {
    Device::SetResolution(1600, 900);
    Load();
    Step();
    EXPECT_TRUE(Kiln::MediaUtility::InClient() && std::filesystem::exists(data / "log.dat"));
    EXPECT_EQ(GlobalApp::inst()->m_rqs.qualityLv(), Kiln::QUALITY_LV::HI);
    GlobalApp::inst()->SetSettinsByDeviceQuality(DeviceQality::LOW, false);
    EXPECT_EQ(Device::ScreenWidth(), 1600);
    EXPECT_EQ(GlobalApp::inst()->m_f_resolution_factor, 0.7f);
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
    for (const auto [width, has_bars] : {std::pair(2160, true), {2340, true}, {2340, false}}) {
        Restart();
        Device::SetResolution(width, 1080);
        Load();
        GlobalApp::inst()->m_b_use_adj_ratio = has_bars;
        Step(2);
        EXPECT_EQ(applySafeArea, width == 2340);
        EXPECT_EQ(Camera::InterfaceMain()->PixelArea().width, has_bars ? 1920 : width);
        EXPECT_NE(GuiMgr::inst()->uiRoot()->FitsWidth(), has_bars);
        // Between bars the panels keep their size.
        const Ref<AssistantPanel> dialog = GuiMgr::inst()->GetPanel(GAME_PANEL_TYPE::COMMON_DLG_1);
        EXPECT_EQ(dialog->GetNode().Find("wdgt_center_center")->LocalScale().x > 1, !has_bars);
    }
}

}  // namespace
