// Battles that the tools open straight on the caster.
#pragma once

#include <vector>

#include "battle/engine/bchar_open_param.h"

// Both open a lane battle, empty or of two sides. Nothing is collected ahead, and the manager doesn't count it as
// opened, but takes its steps and closes it once it is loaded. One that is only for its result is not shown, and plays
// itself.
void OpenBattleForBattleEditManual();
void OpenBattleForBattleEditAuto(std::vector<BattleEngine::BCharOpenParam> l_allies,
                                 std::vector<BattleEngine::BCharOpenParam> l_enemies, int stage_db_id,
                                 bool onlyForResult);
