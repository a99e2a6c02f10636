// The state of the title, from which a touch leads to the lobby.
#include "core/assets/asset_mgr.h"
#include "core/locale_mgr.h"
#include "core/patch/patch_mgr.h"
#include "core/sound_mgr.h"
#include "features/common/states/game_state_mgr.h"
#include "features/common/states/passage.h"
#include "flow/door.h"
#include "flow/title/start_status.h"
#include "flow/title/title_panel.h"
#include "net/http_req_mgr.h"
#include "platform/device/device.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

// It is entered after every patch, and after a change of language elsewhere. Its first entry ends the start-up: only
// now are the tables, the texts and the bundles there.
class TitleState : public AssistantGameState {
public:
    COMPONENT(TitleState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE) override;
    bool IsOpening() const { return m_opening.IsRunning(); }

private:
    void OnStart() override;
    Routine CoOpen();
    static void Return();

    RoutineHandle m_opening;
    bool m_b_already_opened = false;
};

REGISTER_COMPONENT(TitleState);

namespace {

using Kiln::QUALITY_LV;
using Kiln::SoundMgr;

constexpr ImportedText DATA_DAMAGED{204};

// A game without its word lists can still be played.
bool LoadData(GlobalApp& app) {
    if (!app.LoadLocalGameData() || !app.LoadLocaleData(LocaleMgr::inst()->language())) return false;
    app.GenerateSlangCheckers();
    return true;
}

void ApplySoundSwitches(const LocalSaveData& settings) {
    SoundMgr::inst()->SetBgmOn(settings.m_b_snd_bgm);
    SoundMgr::inst()->SetEfxOn(settings.m_b_snd_efx);
    Flow::MirrorSoundSwitches();
}

// Mesa can also draw with the processor alone.
bool HasGraphicsCard() {
    const std::string& name = Device::GraphicsName();
    return !name.starts_with("llvmpipe") && !name.starts_with("softpipe");
}

// An emulator claims more than it can do. Without a graphics card the finishing touches are for the player to choose.
DeviceQality FirstQuality(Kiln::RuntimeQualitySetting& device) {
    const bool is_emulator = Text::Lower(Device::Name()).find("unknown") != std::string::npos &&
                             Text::Lower(Device::ProcessorType()).find("intel x86") != std::string::npos;
    if (device.qualityLv() == QUALITY_LV::HI && is_emulator) device.SetQualityLvOnForce(QUALITY_LV::MID);
    if (device.qualityLv() == QUALITY_LV::HI && HasGraphicsCard()) return DeviceQality::HIGH;
    return device.qualityLv() >= QUALITY_LV::MID ? DeviceQality::MIDDLE : DeviceQality::LOW;
}

void ApplyQuality(GlobalApp& app) {
    const DeviceQality stored = app.m_lsd->m_device_quality;
    app.SetUseBatterySave(app.m_lsd->m_b_use_battery_save);
    app.SetSettinsByDeviceQuality(stored == DeviceQality::NONE ? FirstQuality(app.m_rqs) : stored);
}

void PopPatchPanel() {
    if (CurrentPanelType() == GAME_PANEL_TYPE::PATCH) ClosePanel(CurrentPanelType());
}

// The opening tells for itself, and leads back to the login.
void TellOfDamagedData() {
    if (!TheState<TitleState>().IsOpening()) Dialog::Warn(DATA_DAMAGED);
}

// All panels but the boot scene's have gone with the old language.
void FollowLanguage() {
    const Ref<TitlePanel> title = FindPanel<TitlePanel>();
    if (title->IsShown()) return title->UpdateViewForTitle();
    GlobalApp::inst()->m_login_state = GlobalApp::LoginState::TITLE;
    ShowLoading(LoadingImgType::loading_blur).Then([] { ForwardState(GAME_STATE_TYPE::TitleState); });
}

}  // namespace

// By now the panel manager listens too, and clears its panels first.
void TitleState::OnStart() {
    Kiln::PatchMgr::inst()->on_repair_due.Add(this, TellOfDamagedData);
    GlobalApp::inst()->on_language_changed.Add(this, FollowLanguage);
}

void TitleState::OnEnter(GAME_STATE_TYPE) {
    FindPanel<TitlePanel>()->UpdateViewForTitle();
    if (m_b_already_opened) {
        Return();
    } else {
        m_opening = Start(*this, CoOpen());
    }
    ShowTouches(true);
}

Routine TitleState::CoOpen() {
    const InputHold hold;
    GlobalApp& app = *GlobalApp::inst();
    Kiln::AssetMgr::inst()->Open();
    co_await Wait::EndOfFrame();
    if (!LoadData(app)) {
        StartStatus::SetFailed(true);
        ShowTouches(false);
        Dialog::Show(
            {.icon = NOTICE_TYPE::WARNING, .msg = DATA_DAMAGED, .act_yes = [] { HttpReqMgr::inst()->GotoLogin(); }});
        co_return;
    }
    ApplySoundSwitches(*app.m_lsd);
    CompleteInterface();
    PopPatchPanel();
    app.RegistTicketTimers();
    ApplyQuality(app);
    m_b_already_opened = true;
    HideLoading();
}

// The full lobby reply writes into the tables, so a new session needs them fresh.
void TitleState::Return() {
    GlobalApp& app = *GlobalApp::inst();
    SoundMgr::inst()->StopBgm();
    const bool is_new_session = !HttpReqMgr::inst()->m_b_req_full_lobby;
    if (app.m_login_state == GlobalApp::LoginState::TITLE) {
        GotoPanel(GAME_PANEL_TYPE::TITLE);
    } else {
        PopPatchPanel();
        HideLoading();
    }
    if (!is_new_session) return;
    app.LoadLocalGameData();
    app.RegistTicketTimers();
}
