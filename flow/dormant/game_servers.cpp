/*
 * Looks up game servers by id and returns copies, so a result stays valid when the list changes;
 * of equal ids the first wins.
 */
#include "flow/dormant/game_servers.h"

#include <algorithm>

GameServer GameServerList::GetGameServerInfo(std::string_view id) const {
    const auto server = std::ranges::find(m_l_gameserver_infos, id, &GameServer::id);
    return server == m_l_gameserver_infos.end() ? GameServer() : *server;
}

GameServer GameServerList::GetCurrentGameServerInfo() const {
    return m_selected_gameserver_id.empty() ? GameServer() : GetGameServerInfo(m_selected_gameserver_id);
}
