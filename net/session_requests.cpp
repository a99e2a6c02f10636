/*
 * Opens a developer's session and resets an account. Both requests take the ordinary way to the
 * game server, which gives them up unless somebody is logged in already.
 */
#include "net/session_requests.h"

#include "core/settings/current_bundle_version.h"
#include "net/http_req_mgr.h"
#include "net/send.h"
#include "platform/device/prefs.h"
#include "protocol/login.h"
#include "protocol/publisher.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"

using namespace protos;

namespace {

constexpr std::string_view GAME_SERVER_URL_KEY = "GAME_SERVER_URL";

}  // namespace

Request<int64_t> ReqLogin(std::string login_id, std::string password) {
    // Happens before sending, so the login doesn't carry the former session's cookies. They stay
    // cleared even if it is refused.
    Http::ClearCookies();
    const LoginGlobalRequest request{.loginid = login_id,
                                     .password = std::move(password),
                                     .version = std::string(CurrentBundleVersion::bundleVersion)};
    return Send(request, [login_id](LoginGlobalResponse& reply) {
        // Has to come first, as the lines below fill in the state of the user whose session it
        // opens.
        GlobalApp::inst()->OpenSession(reply.userid);
        // The id goes to both the local data and the player's state; Save then writes the local
        // one.
        LocalData().m_login_id = Player().m_user_info.m_login_id = login_id;
        LocalData().Save();
        Player().profile().nickname = reply.nick;
        Prefs::SetText(GAME_SERVER_URL_KEY, Player().m_server_urls.GameServerUrl());
        HttpReqMgr::inst()->m_b_req_full_lobby = false;
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_LOGIN, true);
        return reply.userid;
    });
}

Request<> ReqResetMara() {
    return Send(BrightvaleResetMaraRequest());
}
