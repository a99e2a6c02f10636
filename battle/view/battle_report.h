// The account of a battle that is over.
#pragma once

#include "protocol/battle_summary.h"

class BattleMode;
namespace BattleEngine {
class BattleCaster;
}

// The allies' party is the player's for the mode; the enemies' is that of the arena's opponent.
protos::BattleSummary SummaryOf(const BattleEngine::BattleCaster& battle, const BattleMode& mode, bool with_enemy);
