// The fixture for requests that are answered from a script.
#pragma once

#include "base/record_tools.h"
#include "net/lobby/lobby_events.h"
#include "protocol/deltas.h"
#include "tests/support/game/game_test.h"

// A player who has registered today and owns nothing. No lobby reply has come, but the schedule has its dates.
class ScriptedTest : public GameTest {
protected:
    ScriptedTest() {
        SignIn();
        Player().profile().register_time = HoursAgo(0).seconds;
        FillEventSchedule({});
    }

    // Answers a request with a reply, and checks that it sends exactly this message. Gives the request's value.
    template <class Message, class Ask>
    auto Exchange(Ask ask, const Message& expected, const typename Message::Response& reply = {}) {
        game.Script<Message>(reply);
        const auto answer = Await(ask());
        EXPECT_EQ(Dump(Sent<Message>()), Dump(expected));
        http.TakeRequests();
        return *answer;
    }

    // Refuses a request. Its caller must get the code, and what is stored of the player must stay as it was.
    template <class Ask>
    void ExpectRefusal(std::string_view path, Ask ask) {
        const std::string before = Dump(Player());
        game.Refuse(path, ResultCode::EXPIRE_ERROR);
        EXPECT_EQ(Await(ask()).Code(), ResultCode::EXPIRE_ERROR) << path;
        EXPECT_EQ(Dump(Player()), before) << path;
    }

    // Whether a request has succeeded inside its call, with nothing sent.
    bool IsShortCut(const Request<>& request) {
        const bool is_done = request.IsDone() && request.Result();
        Settle();
        return is_done && http.TakeRequests().empty();
    }

    static protos::Timestamp HoursAgo(int hours) {
        return {.seconds = static_cast<int>(UtilityTime::curUnixTime()) - hours * 3600};
    }
    static protos::InventoryDelta Gift(std::string rcode, int quantity) {
        return {.revision = 5, .item_added = {{.item_id = std::move(rcode), .quantity = quantity}}};
    }
    static Own::Wallet& Purse() { return Player().wallet(); }
};

// The call of a request, for Exchange to make once the reply is ready.
#define ASK(...) [&] { return __VA_ARGS__; }
