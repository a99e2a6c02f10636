/*
 * Asks the authentication server for single texts, through one helper that picks the wanted field
 * out of the reply.
 */
#include "net/dormant/publisher_requests.h"

#include "net/send.h"
#include "protocol/publisher.h"

using namespace protos;

namespace {

// The member pointer must belong to the message's own `Response`, or the call won't compile. The
// empty braces skip the refusal handler to reach the server argument.
template <class Message>
Request<std::string> AskFor(std::string Message::Response::* text, const Message& message) {
    return Send(
        message, [text](typename Message::Response& reply) { return reply.*text; }, {}, ServerType::AUTH_SERVER);
}

}  // namespace

Request<std::string> ReqNoticeList(std::string os) {
    return AskFor(&BrightvaleNoticeListResponse::json, BrightvaleNoticeListRequest{.os = std::move(os)});
}

Request<std::string> ReqCouponUrl(std::string os) {
    return AskFor(&BrightvaleInGameCouponURLResponse::url, BrightvaleInGameCouponURLRequest{.os = std::move(os)});
}

Request<std::string> ReqCustomerServiceUrl(std::string os, std::string version) {
    return AskFor(&BrightvaleInGameCustomerServiceURLResponse::url,
                  BrightvaleInGameCustomerServiceURLRequest{.os = std::move(os), .clientVersion = std::move(version)});
}
