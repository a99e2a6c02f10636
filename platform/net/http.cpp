/*
 * Offers the public calls over Transfers. Send marks the transfer to wait in its server's queue
 * and returns a job, which the transfer's callback finishes with the result.
 */
#include "platform/net/http.h"

#include "base/log.h"
#include "base/text.h"
#include "platform/net/transfers.h"

std::string_view HttpResponse::Header(std::string_view name) const {
    for (const auto& [key, value] : headers) {
        // The returned view points into this response and must not outlive it.
        if (Text::Lower(key) == Text::Lower(name)) return value;
    }
    return {};
}

void HttpCall::Abort() const {
    Transfers::Abort(m_transfer);
}

HttpCall Http::Send(HttpRequest request) {
    HttpCall call;
    const auto transfer = std::make_shared<Transfer>(std::move(request));
    transfer->waits_its_turn = true;
    // The stack is taken now, because the callback runs when the sender's calls are gone.
    call.m_transfer = Transfers::Begin(transfer, [call, stack = Log::StackText()](HttpResult result) {
        if (result.request.state == HttpState::Error) result.request.stack = stack;
        call.Finish(std::move(result));
    });
    return call;
}

void Http::ClearCookies() {
    Transfers::ClearCookies();
}

void Http::AllowPlain(bool allowed) {
    Transfers::AllowPlain(allowed);
}
