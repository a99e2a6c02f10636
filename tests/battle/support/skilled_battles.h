// Two full battles in which every character carries four of the game's own skills, of all six families.
#pragma once

#include "tests/battle/support/test_tables.h"

namespace BattleEngine {

// The type that the rows of a script's family have.
BE_SKILL_TYPE TriggerOf(std::string_view script_name);

// Each adds its rows to fresh tables and returns the record: seven against seven in the arena, and five against a boss.
BattleOpenParam SkilledLaneBattle(TestTables& tables);
BattleOpenParam SkilledRaidBattle(TestTables& tables);

}  // namespace BattleEngine
