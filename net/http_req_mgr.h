// The manager of the requests. The requests themselves are plain functions, one header a family.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "net/http_req_ruler.h"

// Owns the sender and decides what a failed exchange leads to: one dialog at a time, and from it a retry, the lobby or
// the login. It also carries the routines of requests that take several exchanges.
class HttpReqMgr : public Kiln::SingleTon<HttpReqMgr> {
public:
    COMPONENT(HttpReqMgr, SingleTon);

    // After so many attempts no retry is offered.
    static constexpr int CONNECTION_LIMIT_COUNT = 3;
    // Of a run of replies "too many requests", only this one is told to the player.
    static constexpr int TOOMANYREQUEST_IGNORE_LIMIT_COUNT = 5;

    HttpReqMgr();

    Kiln::HttpReqRuler& ruler() { return m_req_ruler; }
    // The address of a path of the game server.
    static std::string GetURI(std::string_view remote_method);

    // Runs a routine as a request: it succeeds at the routine's end, and is given up if the game is left before.
    Request<> Run(Routine routine);

    // The two ways out after a failure. What waits ends as failed; for the login, all that is under way.
    void GotoLobby();
    void GotoLogin();
    // Tells of an error after which only a new login helps.
    void ShowLoginDialog(std::string message);
    // The same for a purchase that was refused because IsOutOfStep.
    void ShowOutOfStepDialog();

    // Whether the client is waiting for a server, and not for the player.
    bool IsBusy() const;
    // Whether a failure's dialog is open, or its retry is about to start.
    bool IsInTrouble() const { return m_b_fail_catched; }

    // Whether the server may have made a change that this session has missed. The next login brings it.
    bool IsOutOfStep() const;

    // The full lobby reply of this session has been applied, and the events are up to date.
    bool m_b_req_full_lobby = false;
    // While a chain of battles runs, the question whether to retry answers itself.
    bool m_b_auto_skip_network_error = false;

private:
    using Failure = Kiln::HttpReqRuler::Failure;

    void FailExceptionHandling(const Failure& failure);
    bool EndsSilently(const Failure& failure);
    void ShowDialogFor(const Failure& failure);
    void ShowRetryDialog();
    void ShowLobbyDialog(std::string message);
    void ShowLoginDialog(std::string title, std::string message);
    void Retry();
    Routine CoWaitBeforeReconnection();
    void Stay();
    void Dismiss(const Outcome& outcome);
    void StopRuns();

    Kiln::HttpReqRuler m_req_ruler;
    bool m_b_fail_catched = false;
    int m_n_toomanyrequest_ignore_count = 0;
    Request<> m_reconnection = Request<>::Done();
    std::vector<Request<>> m_runs;
};
