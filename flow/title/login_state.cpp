// The state between the logo and the patch.
#include "core/settings/current_bundle_version.h"
#include "features/common/states/assistant_game_state.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/start_status.h"
#include "flow/title/start_steps.h"
#include "flow/title/terms_panel.h"
#include "flow/title/title_panel.h"
#include "platform/loop/loop.h"
#include "platform/native/browser.h"
#include "platform/widgets/markup.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

// Puts up the title, finds the servers and whether they let the player in, has the terms agreed to, and then signs in
// silently or offers the buttons. The title leads on from there. Every return to the login begins here again.
class LoginState : public AssistantGameState {
public:
    COMPONENT(LoginState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE gst_prev) override;

private:
    static Routine CoOpen(bool is_first);
    static Routine CoShowTitle(bool is_first);
    static Routine CoAutoLoginProcess();

    RoutineHandle m_opening;
};

REGISTER_COMPONENT(LoginState);

namespace {

constexpr ImportedText MAINTENANCE_UNTIL{1};
constexpr ImportedText MAINTENANCE{2};
constexpr ImportedText UPDATE_NEEDED{51};
constexpr const char* SYSTEM_NAME = "ANDROID";

void QuitForStore() {
    const std::string& page = PlatformMgr::inst()->store_url;
    if (!page.empty()) Browser::Open(page);
    Loop::Quit();
}

// A server that knows no end tells the start of 1970.
std::string MaintenanceText(DateTime end) {
    if (UtilityTime::ConvertToUnixTimestamp(end) == 0) return MAINTENANCE;
    return MAINTENANCE_UNTIL() + '\n' + Device::ShortTime(end);
}

// The dialog with which a server turns the player away, if it does.
std::optional<DialogParam> RefusalOf(const AddressInfo* server) {
    if (server && !server->m_force_error_msg.empty()) {
        return DialogParam{.msg = Markup::Escape(server->m_force_error_msg), .act_yes = Loop::Quit};
    }
    if (!server || server->m_b_need_update) return DialogParam{.msg = UPDATE_NEEDED, .act_yes = QuitForStore};
    if (!server->m_b_maintenance || server->m_b_white_user) return std::nullopt;
    return DialogParam{.msg = MaintenanceText(server->m_maybe_done_at), .act_yes = Loop::Quit};
}

}  // namespace

const AddressInfo* ChooseServer() {
    const PlatformMgr& platform = *PlatformMgr::inst();
    const AddressInfo* own = platform.FindAddress(GlobalApp::inst()->currentCountry());
    return own || platform.addrInfo().empty() ? own : &platform.addrInfo().front();
}

Request<> AskForServers() {
    GlobalApp& app = *GlobalApp::inst();
    if (app.currentCountry() == Country::NONE) app.SetCurrentCountry(Country::KR);
    const Request<> request = PlatformMgr::inst()->RequestGameAddress(SYSTEM_NAME, CurrentBundleVersion::bundleVersion);
    request.trouble.Then([] { StartStatus::SetFailed(true); });
    return request;
}

void LoginState::OnEnter(GAME_STATE_TYPE gst_prev) {
    m_opening.Stop();
    m_opening = Start(*this, CoOpen(gst_prev == GAME_STATE_TYPE::IntroState));
}

Routine LoginState::CoOpen(bool is_first) {
    GlobalApp::inst()->SetCurrentCountry(Country::NONE);
    GlobalApp::inst()->LoadLocalSaveData();
    co_await CoShowTitle(is_first);

    // Without the servers there is nothing to do but to ask again.
    for (bool is_answered = false; !is_answered;) {
        const Answer<> answer = co_await Busy(AskForServers());
        is_answered = answer.TakeCode() == ResultCode::OK;
    }
    const AddressInfo* server = ChooseServer();
    std::optional<DialogParam> refusal = RefusalOf(server);
    StartStatus::SetFailed(refusal.has_value());
    if (refusal) {
        Dialog::Show(std::move(*refusal));
        co_return;
    }
    PlatformMgr& platform = *PlatformMgr::inst();
    platform.ChangeServer(server->country);

    if (!PlatformMgr::acceptTerms.Get()) co_await ShowPopUp<TermsPanel>(std::vector{TermType::Use, TermType::Privacy});
    platform.authStatus = PlatformAuthStatus::NONE;
    if (is_first) co_await CoAutoLoginProcess();
    // After a silent login the patch has begun, and lifts the loading screen itself.
    if (GameStates::Get().CurState != GAME_STATE_TYPE::LoginState) co_return;
    FindPanel<TitlePanel>()->UpdateViewForLogin();

    co_await Wait::EndOfFrame();
    HideLoading();
    KUCamera::ClearIgnoreAllEvents();
}

Routine LoginState::CoShowTitle(bool is_first) {
    const Ref<TitlePanel> title = FindPanel<TitlePanel>();
    if (is_first) {
        PushPanel(GAME_PANEL_TYPE::TITLE, As::OVERLAY);
    } else {
        GotoPanel(GAME_PANEL_TYPE::TITLE);
    }
    title->UpdateViewForDefault();
    co_await Wait::Until([title] { return title->IsShown(); });
    SetShown(FindPanel(GAME_PANEL_TYPE::COMPANY_LOGO), false);
    SetShown(FindPanel(GAME_PANEL_TYPE::PUBLISHER_LOGO), false);
    title->PlayTitleBgm();
}

Routine LoginState::CoAutoLoginProcess() {
    PlatformMgr& platform = *PlatformMgr::inst();
    co_await ShowLoading();
    platform.AutoLogin();
    co_await Wait::Until([&] { return platform.authStatus != PlatformAuthStatus::ING; });
    if (platform.authStatus != PlatformAuthStatus::DONE_LOGGED) co_await HideLoading();
}
