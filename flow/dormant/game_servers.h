// The game servers that a developer may choose from.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct GameServer {
    std::string id;
    std::string name;
    std::string address;
};

// An unknown id gives the empty record.
struct GameServerList {
    GameServer GetGameServerInfo(std::string_view id) const;
    GameServer GetCurrentGameServerInfo() const;

    std::vector<GameServer> m_l_gameserver_infos;
    std::string m_selected_gameserver_id;
};
