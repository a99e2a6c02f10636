// The arena's defence, for its screen. The door has the replay; an attack is the usual mode of the arena's state.
#pragma once

#include "battle/view/battle_mode.h"

// The party that others fight, which is only set up.
const BattleMode& ArenaDefence();
