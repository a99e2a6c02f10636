// The stand-in game server beside the client, for tests and the driver.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/date_time.h"
#include "net/request.h"
#include "standin/game_server.h"
#include "tests/support/game/in_process.h"

// The server and one clock for both sides, which moves with the frames. It outlives a restart of the client; there is
// one at a time.
class LocalGame {
public:
    struct Setup {
        uint32_t seed = 1;
        // A Wednesday noon.
        DateTime start{2024, 3, 6, 12};
        StandInServer::Reach reach = StandInServer::Reach::InProcess;
        std::filesystem::path saves = {};
    };

    explicit LocalGame(Setup setup);
    ~LocalGame();

    DateTime Now() const;
    // Moves both clocks on, as a long pause of the client would.
    void Skip(double hours);
    // For a client that has started anew: it knows nothing of the server's time.
    void ForgetServerTime() const;

    // Lets the next request to a path fail: as FaultNamed says, or refused with the result code of that name. False
    // when the words name neither.
    bool Fail(std::string_view path, std::string_view how);

    // Signs this device's guest in and opens the session, by the requests alone.
    Request<> SignIn();
    // What the title asks for next: the tutorials and the full lobby. The tables must be freshly loaded.
    static Request<> FetchLobby();

    // Where the client's level, wallet, items, characters, runes and skins differ from the server's, one line each.
    std::vector<std::string> Differences();

    StandInGameServer server;
    // Hears the path of each request in process, in time to let it fail.
    HandlerList<const std::string&> on_request;

private:
    Routine CoSignIn(Request<> request);

    DateTime m_start;
    std::optional<InProcess> m_link;
};
