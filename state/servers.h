// Where the servers are.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"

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

struct GameServer {
    RECORD(GameServer);

    std::string FIELD(id);
    std::string FIELD(name);
    std::string FIELD(address);
};

// The game servers to choose from. An unknown id gives the empty record.
struct GameServerList {
    RECORD(GameServerList);

    GameServer GetGameServerInfo(std::string_view id) const;
    GameServer GetCurrentGameServerInfo() const;

    std::vector<GameServer> FIELD(m_l_gameserver_infos);
    std::string FIELD(m_selected_gameserver_id);
};
