#include "tests/support/game/in_process.h"

#include "base/text.h"

namespace {

LocalReply Deliver(StandInServer& server, const std::function<void(const std::string&)>& before,
                   const HttpRequest& request) {
    // The address must begin with the server's own, since the path is whatever follows a prefix of
    // that length.
    const std::string path = request.address.substr(server.Address().size());
    if (before) before(path);
    StandInServer::Delivery delivery = server.Deliver({request.body ? "POST" : "GET",
                                                       path,
                                                       {request.headers.begin(), request.headers.end()},
                                                       request.body.value_or("")});
    StandInServer::Reply& reply = delivery.reply;
    const HttpResponse response{
        reply.status, Text::Format(reply.status), {reply.headers.begin(), reply.headers.end()}, std::move(reply.body)};
    return {response, delivery.seconds, delivery.trickles, delivery.is_cut};
}

}  // namespace

// The server is bound by reference, so it must outlive this object.
InProcess::InProcess(StandInServer& server, std::function<void(const std::string&)> before)
    : LocalServer(server.Address(), std::bind_front(Deliver, std::ref(server), std::move(before))) {}

std::optional<StandInServer::Fault> FaultNamed(std::string_view path, std::string_view how) {
    using Fault = StandInServer::Fault;
    // Without a space, find gives npos and the whole text becomes the word, which leaves the rest
    // empty. "delay 3" splits into "delay" and "3".
    const std::string_view word = how.substr(0, how.find(' '));
    const std::string_view rest = Text::Trim(how.substr(word.size()));
    Fault fault{.path = std::string(path), .times = 1, .text = std::string(rest)};
    // A number is tried first: "992 Some text" gives status 992, with "Some text" already stored
    // as the body.
    if (const std::optional<int> status = Text::Parse<int>(word)) {
        fault.status = *status;
        return fault;
    }
    const std::map<std::string_view, Fault::Kind> kinds = {{"cut", Fault::Cut},
                                                           {"damage", Fault::Damage},
                                                           {"delay", Fault::Delay},
                                                           {"drop", Fault::Drop},
                                                           {"stall", Fault::Stall}};
    if (!kinds.contains(word)) return std::nullopt;
    fault.kind = kinds.at(word);
    // A missing or unreadable number counts as 0 seconds.
    fault.seconds = Text::Parse<double>(rest).value_or(0);
    return fault;
}
