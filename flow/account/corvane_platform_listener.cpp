#include "flow/account/corvane_platform_listener.h"

#include "flow/account/platform_mgr.h"
#include "flow/title/title_panel.h"
#include "net/http_req_mgr.h"
#include "platform/loop/clock.h"
#include "ui/loading.h"
#include "ui/panels.h"

REGISTER_COMPONENT(CorvanePlatformListener);

namespace {

// Turns the code of a sign-in into SUCCESS if its token can be used. A service whose token can't is signed out again.
Routine CheckToken(AuthCode& code, PlatformServiceType type) {
    Larch::Auth::AuthAdapter& auth = PlatformMgr::inst()->auth;
    if (code == AuthCode::IDTOKEN_EMPTY) {
        for (float waited = 0; waited < CorvanePlatformListener::TOKEN_SECONDS; waited += Clock::RealDelta()) {
            if (!auth.GetIdToken(type).empty()) break;
            co_await Wait::NextFrame();
        }
        if (!auth.GetIdToken(type).empty()) code = AuthCode::SUCCESS;
    }
    if (code == AuthCode::SUCCESS && !auth.ValidateIDToken(type)) code = AuthCode::IDTOKEN_EXPIRED;
    if (code == AuthCode::IDTOKEN_EMPTY || code == AuthCode::IDTOKEN_EXPIRED) auth.Logout(type);
}

void OpenSession(PlatformMgr& platform, PlatformServiceType type) {
    GlobalApp::inst()->OpenSession(platform.userId());
    HttpReqMgr::inst()->m_b_req_full_lobby = false;
    platform.m_cur_logged_type = type;
    if (type != PlatformServiceType::Guest) platform.RememberForAutoLogin(type);
    GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_LOGIN, true);
}

void EndLogin(PlatformServiceType type, ResultCode result) {
    PlatformMgr& platform = *PlatformMgr::inst();
    result == ResultCode::OK ? OpenSession(platform, type) : platform.auth.Logout(type);
    platform.authStatus = result == ResultCode::OK ? PlatformAuthStatus::DONE_LOGGED : PlatformAuthStatus::DONE_FAIL;
    FindPanel<TitlePanel>()->CallBackAfterLogin(type, result);
}

}  // namespace

void CorvanePlatformListener::OnAuthLogin(const AuthResult& ar, PlatformServiceType platform_type) {
    Start(*this, CoLogin(ar.nresult, platform_type));
}

Job<Flow::LinkResult> CorvanePlatformListener::LinkAccount(PlatformServiceType platform_type) {
    const Job<Flow::LinkResult> result;
    Start(*this, CoLink(platform_type, result));
    return result;
}

Routine CorvanePlatformListener::CoLogin(AuthCode code, PlatformServiceType platform_type) {
    co_await CheckToken(code, platform_type);
    PlatformMgr& platform = *PlatformMgr::inst();
    if (code == AuthCode::SUCCESS) {
        platform.LoginVerify(platform_type, platform.auth.GetIdToken(platform_type),
                             std::bind_front(EndLogin, platform_type));
    } else {
        FindPanel<TitlePanel>()->CallBackAfterLogin(platform_type, code);
        platform.authStatus = PlatformAuthStatus::DONE_FAIL;
    }
}

Routine CorvanePlatformListener::CoLink(PlatformServiceType platform_type, Job<Flow::LinkResult> result) {
    PlatformMgr& platform = *PlatformMgr::inst();
    AuthCode code = (co_await platform.auth.LinkAccount(platform_type)).nresult;
    co_await CheckToken(code, platform_type);
    if (code != AuthCode::SUCCESS) co_return result.Finish({.sign_in = code});

    const ResultCode answer = co_await platform.LinkVerify(platform_type, platform.auth.GetIdToken(platform_type));
    answer == ResultCode::OK ? platform.RememberForAutoLogin(platform_type) : platform.auth.Logout(platform_type);
    result.Finish({.server = answer});
}

Routine CorvanePlatformListener::CoLogOut() {
    co_await ShowLoading();
    PlatformMgr::inst()->AuthLogoutAll();
    co_await HideLoading();
    GlobalApp::inst()->m_login_state = GlobalApp::LoginState::LOGOUT;
    HttpReqMgr::inst()->GotoLogin();
}
