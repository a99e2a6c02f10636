// The stand-in for the game server, and for the bootstrap and authentication servers and the web site at the same
// address.
#pragma once

#include <atomic>

#include "standin/bootstrap.h"
#include "standin/game/game.h"
#include "standin/stand_in_server.h"
#include "standin/web_site.h"

// Puts the game on HTTP: the session rides on a cookie, and replies may be compressed.
class StandInGameServer {
public:
    explicit StandInGameServer(StandIn::Game::Setup setup, StandInServer::Reach reach = StandInServer::Reach::Sockets);

    Bootstrap bootstrap;
    StandIn::Game game;
    WebSite site;
    // Whether replies go out as Snappy blocks.
    std::atomic<bool> compresses = false;
    // Last, so that it stops answering before the others go.
    StandInServer http;

private:
    StandInServer::Reply Answer(const StandInServer::Request& request);
};
