// The arena's modes, but for the attack, which is the usual one of its state.
#pragma once

#include "battle/view/battle_mode.h"

// The party that others fight, which is only set up.
const BattleMode& ArenaDefence();
// A past battle between the two sides of the arena's replay record.
const BattleMode& ArenaReplay();
