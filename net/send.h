// The one step by which request methods send: a message, and what to apply when the server says OK.
//
//     Request<int> ReqDungeonEnterRequest(int stage_id) {
//         return Send(DungeonEnterRequest{.stage_id = stage_id}, [](DungeonEnterResponse& reply) {
//             return reply.rand_seed;
//         });
//     }
//
// The message knows its path and its reply. What is applied runs much later: it captures plain values only, and asks
// for the player's state anew. If it raises an error, that is logged and the request fails.
#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "net/answers.h"
#include "net/request.h"
#include "protocol/result_codes.h"
#include "protocol/wire/wire.h"

// Both are at the game server's address. What is meant for the authentication server needs no login.
enum class ServerType { AUTH_SERVER, GAME_SERVER };

// One exchange with a server, without its types.
struct Errand {
    std::string address;
    std::string body;
    // Takes a reply. Gives the reason if it can't be read, and has then changed nothing.
    std::function<std::optional<protos::WireError>(std::string_view reply)> read;
    // Ends the request, unless that has ended already.
    std::function<void(const Outcome& failure)> fail;
    Job<> trouble;
};

namespace SendDetail {

// Sends to the errand's address as it stands, or to that path of the game server.
void Post(Errand errand);
void PostToGame(ServerType server_type, Errand errand);
void DoubtRevision();

// A refusal needs nothing.
template <class Message>
bool IsIncomplete(const Message& message, const typename Message::Response& reply) {
    if constexpr (requires { Answers(message, reply); }) {
        return reply.result == ResultCode::OK && !Answers(message, reply);
    } else {
        return false;
    }
}

template <class Value, class Message, class Handle>
Errand ErrandOf(std::string address, const Message& message, const Request<Value>& request, Handle handle) {
    const auto read = [message, request, handle](std::string_view bytes) mutable {
        typename Message::Response reply;
        std::optional<protos::WireError> error = protos::ReadMessage(TypeOf<decltype(reply)>(), &reply, bytes);
        if (!error && IsIncomplete(message, reply)) error = protos::WireError::CutOff;
        if (!error) handle(reply, request);
        return error;
    };
    const auto fail = [request](const Outcome& failure) { request.Fail(failure); };
    return {std::move(address), protos::ToWire(message), read, fail, request.trouble};
}

struct Nothing {
    void operator()(const auto&) const {}
};

}  // namespace SendDetail

// For what must answer in the middle of its work: on OK, `apply(reply, request)` calls Succeed itself. A refusal that
// changes the state does so in `refused(reply)`, before the caller hears of it.
template <class Value, class Message, class Apply, class Refused = SendDetail::Nothing>
Request<Value> SendInSteps(const Message& message, Apply apply, Refused refused = {},
                           ServerType server_type = ServerType::GAME_SERVER) {
    const auto handle = [apply, refused](typename Message::Response& reply, const Request<Value>& request) mutable {
        if (reply.result == ResultCode::OK) {
            apply(reply, request);
        } else {
            refused(reply);
            request.Fail(Outcome::Refused(reply.result, Message::PATH));
        }
    };
    const Request<Value> request;
    // One of several attempts may have changed something, whatever the last one is told.
    request.Then([trouble = request.trouble](const Outcome& outcome) {
        if (!outcome && trouble.IsDone()) SendDetail::DoubtRevision();
    });
    SendDetail::PostToGame(server_type, SendDetail::ErrandOf(std::string(Message::PATH), message, request, handle));
    return request;
}

// Sends to the game server. On OK the request succeeds with what `apply(reply)` returns, which may be nothing.
template <class Message, class Apply = SendDetail::Nothing, class Refused = SendDetail::Nothing>
auto Send(const Message& message, Apply apply = {}, Refused refused = {},
          ServerType server_type = ServerType::GAME_SERVER) {
    using Applied = std::invoke_result_t<Apply&, typename Message::Response&>;
    using Value = std::conditional_t<std::is_void_v<Applied>, std::monostate, Applied>;
    const auto apply_and_answer = [apply](typename Message::Response& reply, const Request<Value>& request) mutable {
        if constexpr (std::is_void_v<Applied>) {
            apply(reply);
            request.Succeed();
        } else {
            request.Succeed(apply(reply));
        }
    };
    return SendInSteps<Value>(message, apply_and_answer, refused, server_type);
}

// For the steps of a login: sends to the server whose address this is, and succeeds with the reply whatever its result.
template <class Message>
Request<typename Message::Response> SendTo(std::string_view server, const Message& message) {
    const Request<typename Message::Response> request;
    const auto handle = [](auto& reply, const auto& asked) { asked.Succeed(std::move(reply)); };
    SendDetail::Post(SendDetail::ErrandOf(std::string(server) += Message::PATH, message, request, handle));
    return request;
}

// Posts a text, and succeeds with the text of the reply. One that is not whole is a failure like none.
Request<std::string> SendText(std::string address, std::string text, bool (*is_whole)(const std::string& reply));
