// The account of a battle that is over.
#pragma once

#include <cstdint>
#include <vector>

#include "protocol/battle_summary.h"

class BattleMode;
namespace BattleEngine {
class BattleCaster;
}

// The allies' party is the player's for the mode; the enemies' is that of the arena's opponent.
protos::BattleSummary SummaryOf(const BattleEngine::BattleCaster& battle, const BattleMode& mode, bool with_enemy);
// What each ally and then each enemy has dealt, without hit cells.
std::vector<int64_t> TotalDamagesOf(const BattleEngine::BattleCaster& battle);
