/*
 * Keeps each exchange with the server in a list until its reply has been read or it is ended.
 * Attempt starts the call, Complete unpacks the reply, and Deliver hands the body to the errand.
 * Trouble on the way goes to m_act_on_failure, and the exchange stays listed until the owner ends
 * it or has it repeated through Release. While m_holds is set, new exchanges are only listed.
 * Callbacks may send or end requests themselves, so the code checks the list again after them or
 * works on a copy.
 */
#include "net/http_req_ruler.h"

#include <algorithm>
#include <random>

#include <snappy.h>

#include "base/log.h"
#include "base/text.h"
#include "platform/device/device.h"
#include "platform/scene/guarded.h"

namespace Kiln {
namespace {

constexpr int NOT_MODIFIED = 304;

// Replaces a compressed body by its message. False when it is damaged.
bool Unpack(HttpResponse& response) {
    if (response.Header("Comp") != "s") return true;
    // Moved out first, since the body is both the source and the target of the unpacking.
    const std::string packed = std::exchange(response.body, {});
    size_t length = 0;
    // The length stated in the packed data is checked before Uncompress makes room for that much.
    return snappy::GetUncompressedLength(packed.data(), packed.size(), &length) &&
           length <= HttpResponse::LONGEST_BODY && snappy::Uncompress(packed.data(), packed.size(), &response.body);
}

// No other request may ever have the same, also after a restart.
std::string NewKey() {
    std::random_device entropy;
    return Text::Fill("{0}-{1}-{2}-{3}", entropy(), entropy(), entropy(), entropy());
}

void LogHTTPRequestState(const HttpRequest& request) {
    if (request.state == HttpState::ConnectTimedOut) Log::Error("Connection Timed Out!");
    if (request.state == HttpState::TimedOut) Log::Error("Processing the request Timed Out!");
    if (request.state == HttpState::Error) {
        Log::Error("Request Finished with Error! {0}",
                   request.error.empty() ? "No Exception" : request.error + "\n" + request.stack);
    }
}

}  // namespace

void HttpReqRuler::RequestRemoteMethod(Errand errand) {
    // The key is made once for each exchange and not for each attempt, so a repeat carries the
    // same one and the server can recognise it.
    const Kept exchange = std::make_shared<Exchange>(Exchange{std::move(errand), NewKey()});
    m_exchanges.push_back(exchange);
    if (!m_holds) Attempt(exchange);
}

void HttpReqRuler::Release() {
    m_holds = false;
    // An attempt can fail on the spot, and the holding begin again.
    for (const Kept& exchange : std::vector(m_exchanges)) {
        // Exchanges under way are left alone, and IsKept skips those that an earlier attempt in
        // this loop has caused to end.
        if (!m_holds && !exchange->call && IsKept(exchange)) Attempt(exchange);
    }
}

void HttpReqRuler::End(const Errand& errand, const Outcome& failure) {
    // Copied out, because `errand` lies inside the exchange that is erased next and may be
    // destroyed with it. It is matched by identity, so it must be the ruler's own and not a copy.
    const auto fail = errand.fail;
    std::erase_if(m_exchanges, [&](const Kept& exchange) { return &exchange->errand == &errand; });
    fail(failure);
}

void HttpReqRuler::EndWaiting(const Outcome& outcome) {
    EndAll(outcome, false);
}

void HttpReqRuler::GiveUpAll() {
    EndAll(Outcome::GivenUp(), true);
}

bool HttpReqRuler::IsBusy() const {
    return std::ranges::any_of(m_exchanges, [](const Kept& exchange) { return exchange->call.has_value(); });
}

bool HttpReqRuler::IsRepeating() const {
    // Attempts include the one under way, so a first try has 1 and does not count as repeating.
    return std::ranges::any_of(m_exchanges,
                               [](const Kept& exchange) { return exchange->call && exchange->attempts > 1; });
}

void HttpReqRuler::Attempt(const Kept& exchange) {
    ++exchange->attempts;
    if (!Device::IsNetworkReachable()) {
        Log::Error("The network is not reachable");
        // Without a network this is reported before RequestRemoteMethod returns. No call is set,
        // so the exchange counts as waiting and can be repeated.
        Fail(exchange, std::nullopt);
        return;
    }
    const Errand& errand = exchange->errand;
    exchange->call = Http::Send({.address = errand.address,
                                 .body = errand.body,
                                 .headers = {{"Idempotency-Key", exchange->key}},
                                 .in_session = true});
    // The pointer is weak, since the exchange owns the call and a strong one could keep both alive
    // for good. The result of an exchange that has left the list is dropped.
    exchange->call->Then(this, [this, weak = std::weak_ptr(exchange)](const HttpResult& result) {
        if (const Kept kept = weak.lock(); IsKept(kept)) Complete(kept, result);
    });
}

void HttpReqRuler::Complete(const Kept& exchange, HttpResult result) {
    // Reset before anything is reported: Release repeats, and EndWaiting ends, only exchanges
    // without a call.
    exchange->call.reset();
    LogHTTPRequestState(result.request);
    std::optional<HttpResponse>& response = result.response;
    if (response && !Unpack(*response)) {
        Log::Error("The reply of {0} can't be unpacked", exchange->errand.address);
        response.reset();
    }
    if (response && (response->IsSuccess() || response->status == NOT_MODIFIED)) {
        if (Deliver(exchange, response->body)) return;
        // A reply that can't be read counts as none, whatever its status was.
        response.reset();
    }
    Fail(exchange, std::move(response));
}

bool HttpReqRuler::Deliver(const Kept& exchange, std::string_view body) {
    const Errand& errand = exchange->errand;
    std::optional<protos::WireError> error;
    const bool is_applied = Guarded([&] { error = errand.read(body); });
    if (error) {
        Log::Error("The reply of {0} can't be read: {1}", errand.address, *error);
        return false;
    }
    // Complete's caller still holds the exchange, so `errand` stays valid below.
    std::erase(m_exchanges, exchange);
    m_act_on_reply();
    // The reply was not malformed, but applying it broke off. The exchange is over all the same,
    // and the caller gets an error instead of a repeat.
    if (!is_applied) errand.fail(Outcome::Refused(ResultCode::UNKNOWN_ERROR, errand.address));
    return true;
}

void HttpReqRuler::Fail(const Kept& exchange, std::optional<HttpResponse> response) {
    m_act_on_failure({exchange->errand, exchange->attempts, std::move(response)});
}

// The list is put in order first, since a caller who hears of the end may send anew.
void HttpReqRuler::EndAll(const Outcome& outcome, bool also_under_way) {
    // Lifted before the callbacks run, so what they send goes out at once.
    m_holds = false;
    std::vector<Kept> ended;
    for (Kept& exchange : std::exchange(m_exchanges, {})) {
        (also_under_way || !exchange->call ? ended : m_exchanges).push_back(std::move(exchange));
    }
    // All calls are aborted before the first callback, so no result of an ended exchange can come
    // in between.
    for (const Kept& exchange : ended) {
        if (exchange->call) exchange->call->Abort();
    }
    for (const Kept& exchange : ended) exchange->errand.fail(outcome);
}

// A null pointer, as from an exchange that is gone, is not in the list and gives false.
bool HttpReqRuler::IsKept(const Kept& exchange) const {
    return std::ranges::find(m_exchanges, exchange) != m_exchanges.end();
}

}  // namespace Kiln
