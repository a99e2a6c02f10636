// The stand-in game server as plain logic: path, session and bytes in, bytes out.
#pragma once

#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "base/server_clock.h"
#include "protocol/wire/wire.h"
#include "standin/game/account.h"

namespace GameData {
class LocalGameData;
}

namespace StandIn {

class Call;

// It signs guests in, keeps their accounts, and hands every other request to its route as one transaction. Any thread
// may call it.
class Game {
public:
    struct Setup {
        // Holds dat_game.bytes and the texts of the accounts, NAME.account.
        std::filesystem::path data;
        // Where the accounts are kept between runs. Empty keeps them in memory only.
        std::filesystem::path saves = {};
        // The account that a new guest starts from.
        std::string start = "new";
        // Unix seconds. Unless one is given it is the machine's as it stood at the first look: like a client, a running
        // server isn't moved when that is set.
        std::function<int64_t()> clock = ServerClock::UnixSeconds;
        uint32_t seed = 1;
    };

    // A client that has lost the reply asks again, in the same words and with the same key.
    struct Request {
        bool operator==(const Request&) const = default;

        std::string path;
        std::string session;
        std::string body;
        // Empty for a request that is never repeated.
        std::string key = {};
    };

    struct Reply {
        int status = 200;
        std::string body = {};
        // The session that a login has begun.
        std::string session = {};
    };

    // Raises std::runtime_error when the tables or the starting account can't be read.
    explicit Game(Setup setup);
    ~Game();

    // A request that has been answered gets the same reply again. One that has failed is done anew.
    Reply Answer(const Request& request);

    // All below is for tests. "The player" is whoever logged in last.

    // Forgets all accounts and sessions; the next guest starts from this account. A mistake in its text raises
    // std::runtime_error with file and line.
    void StartOver(std::string account_name);
    void EndSessions();
    // The player's account, with its stamina as of now.
    Account Player();
    // Changes it, by a function or by lines as in an account's text. The client is not told.
    void Edit(const std::function<void(Call&)>& change);
    void Edit(std::string_view lines);

    // The next request to a path gets this reply, or just this code, and changes nothing. Several queue up.
    template <class Message>
    void Script(const typename Message::Response& reply) {
        Script(Message::PATH, protos::ToWire(reply));
    }
    void Script(std::string_view path, std::string body);
    void Refuse(std::string_view path, protos::ResultCode code);

    // The requests of one kind that have come, oldest first. Only the last few hundred of all kinds are kept.
    template <class Message>
    std::vector<Message> Received() {
        std::vector<Message> messages;
        for (const std::string& body : Received(Message::PATH)) messages.push_back(*protos::FromWire<Message>(body));
        return messages;
    }
    std::vector<std::string> Received(std::string_view path);

private:
    static constexpr int OK = 200;
    static constexpr int UNREADABLE = 400;

    struct Exchange {
        Request request;
        // None after a failure or a script.
        std::optional<Reply> reply = {};
    };

    Reply Perform(const Request& request);
    Reply SignInGuest(const std::string& body);
    Reply SignInGoogle(const std::string& body);
    Reply Admit(const std::string& guest);
    Reply Link(const std::string& body);
    Reply LogIn(const std::string& body);
    Reply Reset(const std::string& guest);
    Reply Serve(const std::string& path, const std::string& guest, const std::string& body);

    Call Begin(const Account& account);
    void Keep(const std::string& guest, Account account);
    Account& AccountOf(const std::string& guest);
    Account NewAccount(const std::string& name, int64_t user_id);
    void ApplyLines(Call& call, std::string_view lines, const std::string& name, int depth);

    std::recursive_mutex m_mutex;
    Setup m_setup;
    std::unique_ptr<GameData::LocalGameData> m_tables;
    std::mt19937 m_generator;
    // A guest goes by a digest of the device's id.
    std::map<std::string, Account> m_accounts;
    // Links are not kept between runs: only a test has a service to link.
    std::map<std::string, std::string> m_guest_of_google;
    std::map<std::string, std::string> m_guest_of_token;
    std::map<std::string, std::string> m_guest_of_session;
    std::string m_player;
    int m_accounts_made = 0;
    std::map<std::string, std::deque<std::string>> m_scripts;
    std::deque<Exchange> m_received;
};

}  // namespace StandIn
