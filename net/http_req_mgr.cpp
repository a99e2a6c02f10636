/*
 * Decides what becomes of a request whose exchange has failed. The ruler reports each failure to
 * FailExceptionHandling, which ends the request quietly or opens a dialog, and the answer to that
 * leads to a retry, the lobby or the login. While m_b_fail_catched is set, further failures open
 * no dialog and wait for the same decision. Routines that run as requests are listed in m_runs, so
 * that they can be stopped and their callers told when the game is left.
 */
#include "net/http_req_mgr.h"

#include "base/text.h"
#include "base/texts.h"
#include "core/schedule_mgr.h"
#include "net/hooks.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "state/revision.h"

REGISTER_COMPONENT(HttpReqMgr);

namespace {

constexpr ImportedText TROUBLE_TITLE{29};
constexpr ImportedText ASK_RETRY{30};
constexpr ImportedText GIVEN_UP_TITLE{31};
constexpr ImportedText GIVEN_UP{32};
constexpr ImportedText LOBBY_IS_STALE{33};
constexpr ImportedText MAINTENANCE{39};
constexpr ImportedText NO_ACCESS{57};
constexpr ImportedText SESSION_OVER{60};
constexpr ImportedText MISSED_CHANGE{213};

// The last two are the game server's own.
enum Status {
    BAD_REQUEST = 400,
    UNAUTHORIZED = 401,
    FORBIDDEN = 403,
    TOO_MANY_REQUESTS = 429,
    SERVER_ERROR = 500,
    BAD_GATEWAY = 502,
    OUT_OF_STEP = 991,
    TOLD_IN_BODY = 992,
};

constexpr std::string_view IGNORED_PATHS[] = {"brightvale/chat/dummy", "user/set_push_token"};
constexpr float RETRY_SECONDS = 1;

// The request succeeds only after the whole routine has run. If the routine is stopped before, the
// last line is not reached, and StopRuns fails the request instead.
Routine RunAndAnswer(Routine routine, Request<> request) {
    co_await std::move(routine);
    request.Succeed();
}

}  // namespace

HttpReqMgr::HttpReqMgr() {
    m_req_ruler.m_act_on_failure = [this](const Failure& failure) { FailExceptionHandling(failure); };
    // A reply that could be read ends a run of "too many requests", so the count starts anew.
    m_req_ruler.m_act_on_reply = [this] { m_n_toomanyrequest_ignore_count = 0; };
}

std::string HttpReqMgr::GetURI(std::string_view remote_method) {
    return Player().m_server_urls.GameServerUrl() + Text::Lower(remote_method);
}

Request<> HttpReqMgr::Run(Routine routine) {
    // Finished runs are cleared out whenever another begins, so the list does not keep growing.
    std::erase_if(m_runs, [](const Request<>& run) { return run.IsDone(); });
    const Request<> request = m_runs.emplace_back();
    Start(*this, RunAndAnswer(std::move(routine), request));
    return request;
}

void HttpReqMgr::GotoLobby() {
    GameStates::Get().lobby.m_goto_content_type = GameData::ContentsType::NONE;
    // With the lobby already showing nothing is torn down, and the waiting requests just end with
    // an error. Otherwise they are given up before the lobby is entered, and routines are stopped
    // only when leaving StageState.
    if (NetHooks::is_lobby_up()) return Stay();
    if (GameStates::Get().CurState == GAME_STATE_TYPE::StageState) StopRuns();
    Dismiss(Outcome::GivenUp());
    NetHooks::leave_for_lobby();
}

// The login state may be entered inside the last call and send at once, so all of the old session goes before it.
void HttpReqMgr::GotoLogin() {
    GlobalApp& app = *GlobalApp::inst();
    app.SaveData();
    if (app.m_login_state == GlobalApp::LoginState::LOGIN) app.m_login_state = GlobalApp::LoginState::NONE;
    GameStates::Get().lobby.m_goto_content_type = GameData::ContentsType::NONE;
    m_b_req_full_lobby = false;

    // The routines stop first, so that none goes on when GiveUpAll ends the request it waits for.
    // Whatever the callers of the stopped runs send in response is ended by GiveUpAll as well.
    StopRuns();
    m_b_fail_catched = false;
    m_req_ruler.GiveUpAll();
    Kiln::ScheduleMgr::inst()->ClearAllSchedules();
    NetHooks::leave_for_login();
}

void HttpReqMgr::ShowLoginDialog(std::string message) {
    ShowLoginDialog({}, std::move(message));
}

void HttpReqMgr::ShowOutOfStepDialog() {
    ShowLoginDialog(MISSED_CHANGE);
}

bool HttpReqMgr::IsOutOfStep() const {
    return m_b_req_full_lobby && Player().m_inven_revision == REVISION_IN_DOUBT;
}

bool HttpReqMgr::IsBusy() const {
    // The pause before a retry counts as busy too, though no call is under way then.
    return m_req_ruler.IsBusy() || !m_reconnection.IsDone();
}

void HttpReqMgr::FailExceptionHandling(const Failure& failure) {
    if (EndsSilently(failure)) return;
    // It shares the fate of the one whose dialog is open.
    const bool is_first = !std::exchange(m_b_fail_catched, true);
    // This can run code that itself leaves for the lobby or the login and so clears the flag;
    // hence the second look at it before a dialog opens.
    failure.errand.trouble.Finish();
    if (is_first && m_b_fail_catched) ShowDialogFor(failure);
}

bool HttpReqMgr::EndsSilently(const Failure& failure) {
    const Errand& errand = failure.errand;
    for (const std::string_view path : IGNORED_PATHS) {
        // A match anywhere in the address is enough, whatever server stands in front of the path.
        if (errand.address.find(path) == std::string::npos) continue;
        m_req_ruler.End(errand, Outcome::GivenUp());
        return true;
    }
    if (!failure.response || failure.response->status != TOO_MANY_REQUESTS) return false;
    // With a limit of 5 the count goes 1, 2, 3, 4 and back to 0: the first four of a run end as a
    // temporary error, and the fifth goes on to the dialog.
    m_n_toomanyrequest_ignore_count = (m_n_toomanyrequest_ignore_count + 1) % TOOMANYREQUEST_IGNORE_LIMIT_COUNT;
    if (m_n_toomanyrequest_ignore_count == 0) return false;
    m_req_ruler.End(errand, Outcome::Told(ResultCode::TEMPORARY_ERROR));
    return true;
}

void HttpReqMgr::ShowDialogFor(const Failure& failure) {
    // The attempt that has just failed is counted. With a limit of 3, the first three failures can
    // still offer a retry, and the fourth leads to the login.
    if (failure.attempts > CONNECTION_LIMIT_COUNT) {
        return ShowLoginDialog(GIVEN_UP_TITLE, GIVEN_UP);
    }
    // There is no response when the network failed, and also when the reply could not be unpacked
    // or read.
    if (!failure.response) return ShowRetryDialog();
    switch (failure.response->status) {
        case BAD_REQUEST:
        case TOO_MANY_REQUESTS:
        case SERVER_ERROR: return ShowRetryDialog();
        // Until the lobby has been loaded there is none to go back to.
        case OUT_OF_STEP: return m_b_req_full_lobby ? ShowLobbyDialog(LOBBY_IS_STALE) : ShowOutOfStepDialog();
        case TOLD_IN_BODY:
            return m_b_req_full_lobby ? ShowLobbyDialog(failure.response->body)
                                      : ShowLoginDialog(failure.response->body);
        case FORBIDDEN: return ShowLoginDialog(NO_ACCESS);
        case UNAUTHORIZED: return ShowLoginDialog(SESSION_OVER);
        case BAD_GATEWAY: return ShowLoginDialog(MAINTENANCE);
        default: return ShowLoginDialog("UNKNOWN_ERROR : " + failure.response->status_text);
    }
}

void HttpReqMgr::ShowRetryDialog() {
    // Requests made while the dialog is open are kept by the ruler, and go out when Retry releases
    // it.
    m_req_ruler.Hold();
    NetHooks::show_failure_dialog(
        {.title = TROUBLE_TITLE, .message = ASK_RETRY, .confirms_itself = m_b_auto_skip_network_error})
        .Then([](bool yes) { yes ? inst()->Retry() : inst()->GotoLogin(); });
}

void HttpReqMgr::ShowLobbyDialog(std::string message) {
    NetHooks::show_failure_dialog({.title = TROUBLE_TITLE, .message = std::move(message)}).Then([](bool yes) {
        yes ? inst()->GotoLobby() : inst()->Stay();
    });
}

void HttpReqMgr::ShowLoginDialog(std::string title, std::string message) {
    // Set here as well, since this dialog can be asked for without a failed exchange. Failures
    // that follow then open none over it.
    m_b_fail_catched = true;
    m_req_ruler.Hold();
    Kiln::ScheduleMgr::inst()->Pause();
    NetHooks::show_failure_dialog({std::move(title), std::move(message), false}).Then([] { inst()->GotoLogin(); });
}

// Whoever waits for the answer may have covered nothing, and the dialog has freed the input.
void HttpReqMgr::Retry() {
    // The flag is already down if the lobby or the login was chosen in the meantime; then nothing
    // is left to repeat.
    if (!m_b_fail_catched) return;
    m_reconnection = Run(CoWaitBeforeReconnection());
    NetHooks::cover_until(m_reconnection);
}

// On real time, since a paused game waits too.
Routine HttpReqMgr::CoWaitBeforeReconnection() {
    co_await Wait::RealSeconds(RETRY_SECONDS);
    // Cleared before the release, because an attempt can fail on the spot and must then be able to
    // open a dialog.
    m_b_fail_catched = false;
    m_req_ruler.Release();
    // Keeps the run, and with it the cover, going until no repeated call is under way.
    co_await Wait::Until([this] { return !m_req_ruler.IsRepeating(); });
}

// Nobody leads the player on, so those who have waited must.
void HttpReqMgr::Stay() {
    Dismiss(Outcome::Told(ResultCode::UNKNOWN_ERROR));
}

void HttpReqMgr::Dismiss(const Outcome& outcome) {
    // Cleared first, since a caller who hears of the end may send at once and fail again.
    m_b_fail_catched = false;
    m_req_ruler.EndWaiting(outcome);
}

void HttpReqMgr::StopRuns() {
    StopRoutines(*this);
    // The list is emptied before the first call to Fail, as a caller who is told may start another
    // run and add to it.
    for (const Request<>& run : std::exchange(m_runs, {})) run.Fail(Outcome::GivenUp());
}
