// Where the servers are.
#pragma once

#include <string>

// The addresses of this run; they are not stored.
class ServerUrls {
public:
    // Ends in "/" once it is set.
    const std::string& GameServerUrl() const { return m_game_server_url; }
    void SetGameServerUrl(std::string url);

    std::string ChattingServerUrl;
    std::string PatchServerUrl;

private:
    std::string m_game_server_url;
};
