// How a feature joins the stand-in game server. Its file does all of it, and no other file names the feature:
//
//     struct Mailbox { RECORD(Mailbox); ... };                 // its part of the account: call.Part<Mailbox>()
//
//     void Collect(Call& call, const MailCollectRequest& request, MailCollectResponse& reply) { ... }
//     void TellNews(Call& call, const LobbyRequest& request, LobbyResponse& reply) { ... }
//     void Deliver(Call& call, const Words& words) { ... }
//
//     const Routes ROUTES(List, Collect);                      // its paths
//     const Shares SHARES(TellNews);                           // what it adds to the replies of others
//     const Verb MAIL("mail", Deliver);                        // its lines in the accounts' texts
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "protocol/wire/wire.h"
#include "standin/game/call.h"
#include "standin/game/words.h"

namespace StandIn {

template <class Message>
using Handler = void (*)(Call& call, const Message& request, typename Message::Response& reply);

// All that is known of one path.
struct Route {
    using Step = std::function<void(Call& call, const void* request, void* reply)>;
    // What its messages are, and a fresh one.
    struct Kind {
        const ValueType* type = nullptr;
        std::shared_ptr<void> (*make)() = nullptr;
    };

    // The route of a path; one without a handler when nobody serves it.
    static Route& Of(std::string_view path);
    static const Route* Find(std::string_view path);

    template <class Message>
    static Step StepOf(Handler<Message> handler) {
        return [handler](Call& call, const void* request, void* reply) {
            handler(call, *static_cast<const Message*>(request), *static_cast<typename Message::Response*>(reply));
        };
    }
    template <class Message>
    static Kind KindOf() {
        return {&TypeOf<Message>(), [] { return std::shared_ptr<void>(new Message()); }};
    }
    // A second handler of one path raises an error.
    static void Serve(std::string_view path, Kind request, Kind reply, Step handler);

    Kind request;
    Kind reply;
    Step handler;
    std::vector<Step> shares;
};

// Makes each function the handler of its request's path. One that sets `result` itself refuses with all that it has
// written into the reply.
struct Routes {
    template <class... Messages>
    explicit Routes(Handler<Messages>... handlers) {
        (Route::Serve(Messages::PATH, Route::KindOf<Messages>(), Route::KindOf<typename Messages::Response>(),
                      Route::StepOf<Messages>(handlers)),
         ...);
    }
};

// Has each function run after the handler of its request's path, unless that refuses; they run in no certain order. A
// share of the lobby reply runs for the quick form too.
struct Shares {
    template <class... Messages>
    explicit Shares(Handler<Messages>... handlers) {
        (Route::Of(Messages::PATH).shares.push_back(Route::StepOf<Messages>(handlers)), ...);
    }
};

// Has a function hear of every deed that CountQuest counts, for a feature with counters of its own.
struct DeedListener {
    using Listen = void (*)(Call& call, QuestEventID event, int count);

    explicit DeedListener(Listen listen) { All().push_back(listen); }
    static std::vector<Listen>& All();
};

// Gives a meaning to the lines of an account's text that begin with this word.
struct Verb {
    using Apply = void (*)(Call& call, const Words& words);

    Verb(std::string_view name, Apply apply);
    // None for an unknown word.
    static Apply Find(std::string_view name);
};

}  // namespace StandIn
