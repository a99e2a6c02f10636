/*
 * Carries out what the player can do with the account: linking and unlinking sign-in services,
 * logging out, resetting and deleting, and opening notices and web pages. The buttons mostly start
 * free routines, which ask for consent step by step and stop at the first refusal. A guild master
 * is led to the guild before a reset or a deletion can begin. A change of links redraws the pane
 * afterwards if it still exists, while logging out, resetting and deleting lead away from it.
 */
#include "features/profile/account_pane.h"

#include "features/common/states/passage.h"
#include "features/guild/door.h"
#include "flow/door.h"
#include "net/account/account_requests.h"
#include "net/social/guild_requests.h"
#include "platform/native/sign_in.h"
#include "protocol/result_codes.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "ui/dialogs/common_textinput_panel.h"
#include "ui/screen.h"

REGISTER_COMPONENT(AccountPane);

namespace {

constexpr UiText DELETE_TITLE{2185};
constexpr UiText LOGOUT_TITLE{2527};
constexpr UiText REALLY_LOG_OUT{2528};
constexpr UiText REALLY_DELETE{2536};
constexpr UiText MASTER_CANNOT_DELETE{2963};
constexpr UiText LINK_GOOGLE{3285};
constexpr UiText LINK_FACEBOOK{3287};
constexpr UiText LINK_GAME_CENTER{3288};
constexpr UiText UNLINK_GOOGLE{3407};
constexpr UiText UNLINK_FACEBOOK{3408};
constexpr UiText UNLINK_GAME_CENTER{3410};
constexpr UiText LINK_FAILED{3416};
constexpr UiText UNLINK_FAILED{3417};
constexpr UiText LINKED_ELSEWHERE{3418};
constexpr UiText LINK_MUST_STAY{3419};
constexpr UiText MASTER_CANNOT_RESET{3534};
constexpr UiText REALLY_RESET{3535};
constexpr UiText LAST_WORD_ON_RESET{3537};
constexpr UiText RESET_TITLE{3538};

// Signed in to Google Play, for example, the name becomes "connected_btn_google"; otherwise it is
// "connect_btn_google".
std::string LinkSprite(PlatformServiceType service, std::string_view name) {
    return Text::Fill("{0}{1}", Flow::IsSignedIn(service) ? "connected_btn_" : "connect_btn_", name);
}

// Empty when all went well, and when the player has cancelled.
std::string TextOfFailure(Flow::LinkResult result, bool is_link) {
    // The order of the checks matters. Cancelling is sorted out first, so that it is not reported
    // as a failure. Success needs both halves: a sign-in that succeeded while the server answered
    // LINK_ALREADY_USED passes the third check and gets the text about a link used elsewhere. What
    // is left gets the general text for linking or unlinking.
    if (result.sign_in == AuthCode::CANCELED || result.sign_in == AuthCode::UESR_CANCEL) return {};
    if (result.sign_in == AuthCode::NOT_ENOUGH_MULTI_ACCOUNT) return LINK_MUST_STAY;
    if (result.sign_in == AuthCode::SUCCESS && result.server == ResultCode::OK) return {};
    if (result.server == ResultCode::LINK_ALREADY_USED) return LINKED_ELSEWHERE;
    return is_link ? LINK_FAILED : UNLINK_FAILED;
}

Routine CoChangeLink(PlatformServiceType service, bool is_link, Ref<AccountPane> pane) {
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    // Linking is waited for, while unlinking gives its result at once.
    const Flow::LinkResult result = is_link ? co_await Flow::LinkAccount(service) : Flow::UnlinkAccount(service);
    co_await HideLoading();
    // The pane may have gone during the wait, hence the check. It is redrawn after a failure too,
    // and the message does not depend on it.
    if (pane) pane->UpdateView();
    const std::string failure = TextOfFailure(result, is_link);
    if (!failure.empty()) Dialog::Ask(NOTICE_TITLE, failure);
}

bool IsGuildMaster() {
    return Player().m_guilds.m_guild_position == GuildPosition::MASTER;
}

// A master has to hand the guild over or dissolve it first.
Routine PopupAndGotoGuildMain(TextKey why) {
    if (!co_await Dialog::AskGravely(NOTICE_TITLE, why)) co_return;
    // The hall opens only after the guild's data has been fetched; if the request fails, the
    // player stays here.
    if (co_await Busy(ReqGuildInfo())) Guilds::OpenHall();
}

Routine CoLogOut() {
    if (!co_await Dialog::Ask(LOGOUT_TITLE, REALLY_LOG_OUT(Player().profile().nickname))) co_return;
    // The cover is not taken off in this routine, as logging out follows directly.
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    GlobalApp::inst()->LogOut();
}

// Three consents stand before the request: a grave question, a phrase typed into the pop-up, and a
// last question. Declining any of them ends the routine with nothing sent.
Routine CoResetProcess() {
    const auto ask_for_phrase = [](CommonTextinputPanel& input) { input.UpdateViewForAccountReset(); };
    if (!co_await Dialog::AskGravely(RESET_TITLE, REALLY_RESET)) co_return;
    if (!co_await OpenPanel<CommonTextinputPanel>(As::POP_UP, ask_for_phrase)) co_return;
    if (!co_await Dialog::Ask(RESET_TITLE, LAST_WORD_ON_RESET)) co_return;

    const auto reset = co_await Busy(ReqResetMara());
    if (reset) {
        Flow::ForgetTerms();
        GlobalApp::inst()->LogOut();
    } else if (reset.Take(ResultCode::GUILD_BOSS_CANNOT_QUIT)) {
        co_await PopupAndGotoGuildMain(MASTER_CANNOT_RESET);
    }
}

Routine CoDeleteAccount() {
    const auto ask_for_phrase = [](CommonTextinputPanel& input) { input.UpdateViewForAccountExit(); };
    if (!co_await Dialog::AskGravely(DELETE_TITLE, REALLY_DELETE)) co_return;
    if (!co_await OpenPanel<CommonTextinputPanel>(As::POP_UP, ask_for_phrase)) co_return;
    // No deletion is requested at this point. The wish is noted as QUIT and the game goes to its
    // login state, so the note has to be made before the state changes.
    GlobalApp::inst()->m_login_state = GlobalApp::LoginState::QUIT;
    ForwardState(GAME_STATE_TYPE::LoginState);
}

}  // namespace

void AccountPane::UpdateView() const {
    SetShown(m_link_group, SignIn::IsAvailable(SignInService::GooglePlay));
    m_google->SetSpriteName(LinkSprite(PlatformServiceType::GooglePlay, "google"));
    m_facebook->SetSpriteName(LinkSprite(PlatformServiceType::Facebook, "facebook"));
}

Routine AccountPane::OnButtonLinking(PlatformServiceType service, TextKey link_question, TextKey unlink_question) {
    // Settled before the question, so that what is done matches what the player was asked, even if
    // the sign-in changes meanwhile.
    const bool is_link = !Flow::IsSignedIn(service);
    if (!co_await Dialog::Ask(NOTICE_TITLE, is_link ? link_question : unlink_question)) co_return;
    // The routine gets a reference that it can test, because it may outlast the pane.
    StartFlow(CoChangeLink(service, is_link, Ref(this)));
}

Routine AccountPane::OnClick_btn_google() {
    return OnButtonLinking(PlatformServiceType::GooglePlay, LINK_GOOGLE, UNLINK_GOOGLE);
}

Routine AccountPane::OnClick_btn_facebook() {
    return OnButtonLinking(PlatformServiceType::Facebook, LINK_FACEBOOK, UNLINK_FACEBOOK);
}

Routine AccountPane::OnClick_btn_gamecenter() {
    return OnButtonLinking(PlatformServiceType::AppleGameCenter, LINK_GAME_CENTER, UNLINK_GAME_CENTER);
}

void AccountPane::OnClick_btn_logout() {
    StartFlow(CoLogOut());
}

void AccountPane::OnClick_btn_reset() {
    // One of the two routines is created, never both: a master gets the way to the guild in place
    // of the questions about the reset.
    StartFlow(IsGuildMaster() ? PopupAndGotoGuildMain(MASTER_CANNOT_RESET) : CoResetProcess());
}

void AccountPane::OnClick_btn_delet() {
    StartFlow(IsGuildMaster() ? PopupAndGotoGuildMain(MASTER_CANNOT_DELETE) : CoDeleteAccount());
}

void AccountPane::OnClick_btn_notic() {
    Flow::ShowNotices();
}

void AccountPane::OnClick_btn_center() {
    ShowBrowser(Flow::WebPageUrl("contact"));
}

void AccountPane::OnClick_btn_account() {
    ShowBrowser(Flow::WebPageUrl("policy"));
}

void AccountPane::OnClick_btn_policy() {
    ShowBrowser(Flow::WebPageUrl("privacy"));
}
