// The platform manager: signing in, linking a further service and signing out.
#include "flow/account/auth_messages.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/title_panel.h"
#include "net/http_req_mgr.h"
#include "net/send.h"
#include "platform/loop/clock.h"
#include "protocol/login.h"
#include "ui/loading.h"
#include "ui/panels.h"

using namespace protos;

namespace {

// "country|service".
constexpr std::string_view AUTO_LOGIN_KEY = "AutoLogin";

// A service that has signed in but has no token yet gets so long to find one.
constexpr float TOKEN_SECONDS = 15;

// Turns the code of a sign-in into SUCCESS if its token can be used. A service whose token can't is signed out again.
Routine CheckToken(AuthCode& code, PlatformServiceType type) {
    // The code is changed through a reference across frame waits, so it must outlive this routine.
    // Both callers keep it as a local in their own coroutine and await this one.
    Larch::Auth::AuthAdapter& auth = PlatformMgr::inst()->auth;
    if (code == AuthCode::IDTOKEN_EMPTY) {
        for (float waited = 0; waited < TOKEN_SECONDS; waited += Clock::RealDelta()) {
            if (!auth.GetIdToken(type).empty()) break;
            co_await Wait::NextFrame();
        }
        // The token is asked for once more after the loop, so one that arrives in the last frame
        // still counts. If 15 seconds pass without one, the code stays IDTOKEN_EMPTY.
        if (!auth.GetIdToken(type).empty()) code = AuthCode::SUCCESS;
    }
    // Must follow the wait, since a token that has only just turned up needs its validity checked
    // as well.
    if (code == AuthCode::SUCCESS && !auth.ValidateIDToken(type)) code = AuthCode::IDTOKEN_EXPIRED;
    if (code == AuthCode::IDTOKEN_EMPTY || code == AuthCode::IDTOKEN_EXPIRED) auth.Logout(type);
}

}  // namespace

// Returns whether a silent login was started, not whether it worked; the outcome shows later in
// authStatus. An entry that is turned down by the checks stays stored, as it is cleared only right
// before an attempt.
bool PlatformMgr::AutoLogin() {
    const std::string stored = Prefs::GetText(AUTO_LOGIN_KEY);
    const auto parts = Text::Split(stored, '|');
    // An entry counts only for the country it was stored under: one for KR is passed over while
    // another country is current. An empty preference has no second part and ends here too.
    if (parts.size() < 2 || parts[0] != NameOf(GlobalApp::inst()->currentCountry())) return false;
    const std::optional type = ParseEnum<PlatformServiceType>(parts[1]);
    if (!type || !auth.IsOpen(*type)) return false;
    // Only a success stores it again, so a silent login that fails is not tried at the next start.
    Prefs::SetText(AUTO_LOGIN_KEY, "");
    AuthLogin(*type, true);
    return true;
}

void PlatformMgr::RememberForAutoLogin(PlatformServiceType type) const {
    Prefs::SetText(AUTO_LOGIN_KEY, Text::Fill("{0}|{1}", GlobalApp::inst()->currentCountry(), type));
}

// Signs in with the service, has the platform server verify the token, and then enters the game
// server with what that returned. Each stage needs the one before it.
Routine PlatformMgr::CoSignIn(PlatformServiceType type, bool b_silent) {
    // Set before the first wait, because the login state waits only while the status reads ING and
    // would otherwise go on at once.
    authStatus = PlatformAuthStatus::ING;
    AuthCode code = (co_await auth.Login(type, b_silent)).nresult;
    co_await CheckToken(code, type);
    if (code != AuthCode::SUCCESS) {
        FindPanel<TitlePanel>()->CallBackAfterLogin(type, code);
        authStatus = PlatformAuthStatus::DONE_FAIL;
        co_return;
    }

    // An exchange that fails on its way ends the sign-in for now. A retry may still get through, and goes on from here.
    const auto watched = [this, type](const auto& request) {
        // EndSignIn can therefore run more than once for one sign-in: with UNKNOWN_ERROR when
        // trouble comes up, and again with the real result if a retry gets through.
        request.trouble.Then(this, [this, type] { EndSignIn(type, ResultCode::UNKNOWN_ERROR); });
        return request;
    };
    const auto verified = co_await watched(ReqAuth(m_platformd_url, type, auth.GetIdToken(type)));
    if (verified.IsGivenUp()) co_return;
    if (!verified) co_return EndSignIn(type, verified.Code());
    // Done before the result is checked, so the linked services are noted even when the server
    // refuses the sign-in.
    for (const LoginPlatform platform : verified->linked) auth.NoteLinked(GetPlatformServiceType(platform));
    if (verified->result != ResultCode::OK) co_return EndSignIn(type, verified->result);
    // Kept beyond this routine: CoLink names the account by it.
    m_aid = verified->account_id;

    const Bytes token = verified->token ? *verified->token : Bytes();
    const auto entered = co_await watched(SendTo(m_base_url, LoginPlatformRequest{.token = token}));
    if (entered.IsGivenUp()) co_return;
    // Must be set before EndSignIn, which opens the session with this id.
    if (entered) m_user_id = entered->userid;
    EndSignIn(type, entered ? entered->result : entered.Code());
}

// The shared end of the server stages, for success and failure alike. A failure signs the service
// out again, so that it doesn't stay signed in without a session.
void PlatformMgr::EndSignIn(PlatformServiceType type, ResultCode result) {
    if (result == ResultCode::OK) {
        GlobalApp::inst()->OpenSession(m_user_id);
        HttpReqMgr::inst()->m_b_req_full_lobby = false;
        m_cur_logged_type = type;
        // A guest login isn't stored here, so it does not lead to a silent one at the next start.
        if (type != PlatformServiceType::Guest) RememberForAutoLogin(type);
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_LOGIN, true);
    } else {
        auth.Logout(type);
    }
    // Settled before the title panel is called, so that the callback already finds the final
    // status.
    authStatus = result == ResultCode::OK ? PlatformAuthStatus::DONE_LOGGED : PlatformAuthStatus::DONE_FAIL;
    FindPanel<TitlePanel>()->CallBackAfterLogin(type, result);
}

// Returns at once with an unfinished job. CoLink holds the same job and finishes it on each of its
// ways out.
Job<Flow::LinkResult> PlatformMgr::LinkAccount(PlatformServiceType type) {
    const Job<Flow::LinkResult> result;
    Start(*this, CoLink(type, result));
    return result;
}

Routine PlatformMgr::CoLink(PlatformServiceType type, Job<Flow::LinkResult> result) {
    AuthCode code = (co_await auth.LinkAccount(type)).nresult;
    co_await CheckToken(code, type);
    // Here only sign_in tells of the failure, and server keeps its default. After a good sign-in
    // it is the other way round: sign_in stays SUCCESS and server carries the answer.
    if (code != AuthCode::SUCCESS) co_return result.Finish({.sign_in = code});

    const std::string token = auth.GetIdToken(type);
    // The server gets the tokens of both services in one request, and the current one may have
    // aged since the login, so it is renewed before it is read.
    co_await auth.RefreshIDToken(m_cur_logged_type);
    const PlatformLinkRequest request{
        .account_id = m_aid,
        .current = GetLinkRequestBlock(m_cur_logged_type, auth.GetIdToken(m_cur_logged_type)),
        .link = GetLinkRequestBlock(type, token)};
    const auto reply = co_await SendTo(m_platformd_url, request);
    const ResultCode answer = reply ? reply->result : reply.TakeCode();
    // A failed link signs out only the new service; the current one and its session stay as they
    // are.
    answer == ResultCode::OK ? RememberForAutoLogin(type) : auth.Logout(type);
    result.Finish({.server = answer});
}

Routine PlatformMgr::CoLogOut() {
    co_await ShowLoading();
    auth.LogoutAll();
    // Without this the next start would sign in silently with the service just left.
    Prefs::SetText(AUTO_LOGIN_KEY, "");
    co_await HideLoading();
    GlobalApp::inst()->m_login_state = GlobalApp::LoginState::LOGOUT;
    HttpReqMgr::inst()->GotoLogin();
}
