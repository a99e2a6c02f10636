/*
 * Keeps the game server's address ready for a path to be appended, and looks servers up by id,
 * handing out copies so that a miss can be an empty record.
 */
#include "state/servers.h"

#include <algorithm>

void ServerUrls::SetGameServerUrl(std::string url) {
    if (!url.ends_with('/')) url += '/';
    m_game_server_url = std::move(url);
}

GameServer GameServerList::GetGameServerInfo(std::string_view id) const {
    const auto server = std::ranges::find(m_l_gameserver_infos, id, &GameServer::id);
    return server == m_l_gameserver_infos.end() ? GameServer() : *server;
}

GameServer GameServerList::GetCurrentGameServerInfo() const {
    return m_selected_gameserver_id.empty() ? GameServer() : GetGameServerInfo(m_selected_gameserver_id);
}
