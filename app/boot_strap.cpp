/*
 * Takes a loaded boot scene to the first state of the game. OnStart is the whole path: it classes
 * the device, opens the logger, fits the interface, opens the managers, loads a language and then
 * enters either the intro or a tool scene. GlobalApp is the state that the steps share, and
 * ClassDevice and FitInterface use it before OpenManagers opens it. A step that is moved must
 * therefore still find what the ones before it have set.
 */
#include "app/boot_strap.h"

#include "battle/view/figure/u_char_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/assets/asset_mgr.h"
#include "core/diagnostics/logger.h"
#include "core/locale_mgr.h"
#include "core/patch/patch_mgr.h"
#include "core/screen_fitting.h"
#include "core/settings/current_bundle_version.h"
#include "features/common/states/game_state_mgr.h"
#include "features/common/states/passage.h"
#include "flow/account/platform_mgr.h"
#include "platform/device/prefs.h"
#include "platform/widgets/root.h"
#include "state/global_app.h"
#include "tools/tool_scenes.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"

REGISTER_COMPONENT(BootStrap);

using namespace Kiln;

namespace {

constexpr int VERSION_PARTS = 3;
constexpr float WIDEST_USUAL_RATIO = 2;

// The boot order. Each may rely on those above it; a manager that is not named needs no opening.
void OpenManagers() {
    AssetMgr::inst()->Open();
    GlobalApp::inst()->Open();
    GameStateMgr::inst()->Open();
    PatchMgr::inst()->Open(CurrentBundleVersion::bundleVersion, VERSION_PARTS);
    GuiMgr::inst()->Open();
    LoadingImgMgr::inst()->Open();
    MMapMgr::inst()->Open();
    UCharMgr::inst()->Open();
    GridMgr::inst()->Open();
    PlatformMgr::inst()->Open();
}

// The rules know phones only. What they leave at BROKEN is a desktop, which draws all there is.
void ClassDevice(GlobalApp& app) {
    app.m_rqs.Open();
    if (app.m_rqs.qualityLv() == QUALITY_LV::BROKEN) app.m_rqs.SetQualityLvOnForce(QUALITY_LV::HI);
    app.m_b_keeps_window_size = true;
}

LANG LanguageOfDevice() {
    // Other system languages fall to English, so a first start also has a language to load.
    switch (Device::Language()) {
        case SystemLanguage::Korean: return LANG::kor;
        case SystemLanguage::Japanese: return LANG::jpn;
        default: return LANG::eng;
    }
}

void ChooseLanguage() {
    const LANG stored{Prefs::GetInt(GlobalApp::LANGUAGE_KEY)};
    const LANG language = stored == LANG::none ? LanguageOfDevice() : stored;
    LocaleMgr::inst()->LoadImported(language);
    // The choice is written back, so a later start finds it stored and no longer asks the device.
    Prefs::SetInt(GlobalApp::LANGUAGE_KEY, NumberOf(language));
}

}  // namespace

void BootStrap::OnStart() {
    Device::KeepScreenAwake(true);
    ClassDevice(*GlobalApp::inst());
    Scene::Find("Logger")->Get<Logger>()->Open("");
    FitInterface();
    // The cast keeps the fraction: 2340 by 1080 is 2.17 and counts as wide, where a division of
    // whole numbers would give 2 and miss it. 1920 by 1080 is 1.78 and does not.
    applySafeArea = static_cast<float>(Device::ScreenWidth()) / Device::ScreenHeight() > WIDEST_USUAL_RATIO;
    OpenManagers();
    ChooseLanguage();
    // Both ways on start here, so a tool scene also finds the managers open and the language
    // loaded.
    if (tool_scene.empty()) return ForwardState(GAME_STATE_TYPE::IntroState);
    Start(*this, ToolScenes::Enter(tool_scene));
}

void BootStrap::FitInterface() const {
    const bool has_bars = GlobalApp::inst()->m_b_use_adj_ratio;
    m_interface_root->SetFit(!has_bars, !has_bars);
    for (const Ref<AdjustCameraAspectRatio> fitter : Scene::GetAll<AdjustCameraAspectRatio>()) {
        fitter->SetEnabled(has_bars);
        // The boot scene's panels are set up next, and measure what their camera shows.
        if (has_bars) {
            fitter->Refit();
        } else {
            // Nothing refits this camera here, so it is given the full picture directly.
            fitter->curCamera()->viewport = {0, 0, 1, 1};
        }
    }
}
