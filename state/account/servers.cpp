/*
 * Stores the game server's address with a closing slash, added only if missing.
 */
#include "state/account/servers.h"

void ServerUrls::SetGameServerUrl(std::string url) {
    if (!url.ends_with('/')) url += '/';
    m_game_server_url = std::move(url);
}
