// The other players of the arena. They never change.
#pragma once

#include <vector>

#include "protocol/party.h"
#include "standin/game/call.h"

namespace StandIn {

// The best first, without ranks. Their parties wear their runes.
std::vector<ArenaUser> Rivals(const GameData::LocalGameData& tables);
// The opponent whose party the client knows by itself.
ArenaUser Bot();

}  // namespace StandIn
