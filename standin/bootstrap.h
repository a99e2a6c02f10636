// The stand-in for the bootstrap server.
#pragma once

#include <mutex>
#include <string>

#include "base/json.h"

// Lists two countries. Both are served by one game server, the second below a folder of its own, so that the path of a
// request tells which was chosen. Any thread may call it.
class Bootstrap {
public:
    // Where it answers, and where the second country's requests go, below the game server's address.
    static constexpr std::string_view PATH = "hello/";
    static constexpr std::string_view SECOND_COUNTRY = "us/";

    // Sets a member of every entry: "patchAddress", or one that turns players away, such as "isMaintenance".
    void Set(std::string_view key, Json value);
    // The reply, for a game server at this address.
    std::string Answer(const std::string& address) const;

private:
    Json Entry(const char* country, const std::string& address) const;

    mutable std::mutex m_mutex;
    Json m_changes = Json::Object();
};
