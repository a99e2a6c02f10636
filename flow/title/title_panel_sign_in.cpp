// The title: signing in, starting the game and logging out.
#include <filesystem>

#include "core/sound_mgr.h"
#include "features/common/states/passage.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/guest_notice_panel.h"
#include "flow/title/title_panel.h"
#include "net/progress/progress_requests.h"
#include "platform/device/device.h"
#include "platform/widgets/markup.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "story/door.h"
#include "ui/screen.h"

namespace {

constexpr ImportedText RETRY_SIGN_IN{94};
constexpr ImportedText GUEST_UNREADABLE{95};
constexpr std::string_view TOUCH_SOUND = "snd_efx_content_login";

// The handlers below are called in more than one state and choose their way by this test.
bool IsIn(GAME_STATE_TYPE state) {
    return GameStates::Get().CurState == state;
}

// After a refusal the player stays on the title.
Routine CoLoginProcess() {
    // The request is awaited first: if it fails, neither the tutorials are loaded nor the lobby
    // entered.
    if (!co_await Busy(ReqTutorialInfo())) co_return;
    Stories::LoadTutorials();
    ForwardState(GAME_STATE_TYPE::LobbyState);
}

}  // namespace

void TitlePanel::CallBackAfterLogin(PlatformServiceType type, AuthCode result) {
    // The player called it off, so there is nothing to tell or to ask.
    if (result == AuthCode::CANCELED || result == AuthCode::UESR_CANCEL) {
        HideLoading();
    } else if (type == PlatformServiceType::Guest) {
        // Nothing but the device's identifier can be missing.
        const std::filesystem::path file = std::filesystem::path(Device::DataFolder()) / Device::IDENTIFIER_FILE_NAME;
        // The path is put into a text with markup, so it is escaped to be shown letter for letter.
        Dialog::Warn(GUEST_UNREADABLE(Markup::Escape(file.string())));
    } else {
        AskToRetry(type);
    }
}

// The sign-in's loading screen stays until the patch or the title lifts it.
void TitlePanel::CallBackAfterLogin(PlatformServiceType type, ResultCode result) {
    // An expired sign-in is offered again with the same service; any other refusal just lifts the
    // loading screen.
    if (result == ResultCode::EXPIRE_ERROR) {
        AskToRetry(type);
    } else if (result != ResultCode::OK) {
        HideLoading();
    } else if (IsIn(GAME_STATE_TYPE::TitleState)) {
        // At the title a sign-in that succeeds counts as the touch itself, sound included.
        TouchToStart();
    } else if (IsIn(GAME_STATE_TYPE::LoginState)) {
        // From the login the way leads through the patch, and the buttons are taken away before it
        // begins.
        ShowView(View::BARE);
        ForwardState(GAME_STATE_TYPE::PatchState);
    }
}

void TitlePanel::TouchToStart() {
    Kiln::SoundMgr::inst()->PlayEfx(TOUCH_SOUND);
    if (IsIn(GAME_STATE_TYPE::LoginState)) return;
    // A reference, so the assignment below changes the app's own field. TITLE is what
    // FollowLanguage sets after a change of language elsewhere; the touch then leads straight back
    // to the lobby, without asking for the tutorials again.
    GlobalApp::LoginState& login_state = GlobalApp::inst()->m_login_state;
    if (login_state == GlobalApp::LoginState::TITLE) {
        login_state = GlobalApp::LoginState::LOGIN;
        return ForwardState(GAME_STATE_TYPE::LobbyState);
    }
    // A second touch may come while the first still waits for its reply. Stopping the earlier
    // routine leaves only one to forward the state.
    m_co_login_process.Stop();
    m_co_login_process = Start(*this, CoLoginProcess());
}

Routine TitlePanel::OnClick_btn_guest() {
    if (co_await ShowPopUp<GuestNoticePanel>()) RequestLogin(PlatformServiceType::Guest);
}

void TitlePanel::OnClick_btn_exit() {
    GlobalApp::inst()->LogOut();
}

void TitlePanel::RequestLogin(PlatformServiceType type) {
    // The service is asked only once the loading screen is up. The type is captured by value, as
    // the lambda runs after this method has returned.
    ShowLoading().Then([type] { PlatformMgr::inst()->AuthLogin(type); });
}

void TitlePanel::AskToRetry(PlatformServiceType type) {
    Dialog::Show({.buttons = BTN_TYPE::YES_NO, .msg = RETRY_SIGN_IN, .act_yes = [type] { RequestLogin(type); }});
}
