/*
 * Does the part of sending that needs no message types: it checks the login, completes the address
 * and hands the errand to the request manager.
 */
#include "net/send.h"

#include "base/log.h"
#include "net/http_req_mgr.h"
#include "protocol/login.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "state/revision.h"

void SendDetail::Post(Errand errand) {
    HttpReqMgr::inst()->ruler().RequestRemoteMethod(std::move(errand));
}

void SendDetail::PostToGame(ServerType server_type, Errand errand) {
    // The platform login is let through, since it has to go out before anybody is logged in. The
    // check needs the bare path, so the address is completed after it.
    const bool needs_login =
        server_type == ServerType::GAME_SERVER && errand.address != protos::LoginPlatformRequest::PATH;
    if (needs_login && GlobalApp::inst()->m_login_state != GlobalApp::LoginState::LOGIN) {
        Log::Error("YOU're not login user!! PLZ Login First!!, method : {0}", errand.address);
        // The request has already ended when the caller gets it, and nothing was sent.
        errand.fail(Outcome::GivenUp());
        return;
    }
    errand.address = HttpReqMgr::GetURI(errand.address);
    Post(std::move(errand));
}

void SendDetail::DoubtRevision() {
    Player().m_inven_revision = REVISION_IN_DOUBT;
}

Request<std::string> SendText(std::string address, std::string text, bool (*is_whole)(const std::string& reply)) {
    const Request<std::string> request;
    const auto read = [request, is_whole](std::string_view bytes) -> std::optional<protos::WireError> {
        std::string reply(bytes);
        // A partial text reports an error without ending the request, which leaves it open for a
        // later attempt.
        if (!is_whole(reply)) return protos::WireError::CutOff;
        request.Succeed(std::move(reply));
        return std::nullopt;
    };
    const auto fail = [request](const Outcome& failure) { request.Fail(failure); };
    SendDetail::Post({std::move(address), std::move(text), read, fail, request.trouble});
    return request;
}
