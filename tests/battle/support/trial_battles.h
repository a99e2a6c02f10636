// A handful of plain skills and two full battles made of them, which try the engine without the game's own skills.
#pragma once

#include "battle/engine/skill_registry.h"
#include "tests/battle/support/test_tables.h"

namespace BattleEngine {

// The trial skills. A status is three arguments: the number of its type, its payload and its turns; the payload counts
// in percent for the statuses that take a real one.
//
//     Trial_Strike   active        a share of AP on its area, and a status on whom it hit
//     Trial_Inflict  after normal  a status on whom the attack hit
//     Trial_Sharpen  before normal adds a share of AP to each hit
//     Trial_Bless    any passive   a status on its owner
//     Trial_Counter  any passive   a share of AP on the last attacker; also lent by COUNTER_ATTACK
//     Trial_Revive   on death      back with a share of HP; also lent by RESURRECTION
const SkillRegistry& TrialSkills();

// Adds a trial skill that takes a status. Trial_Strike deals 100 % beside it.
void AddTrialSkill(TestTables& tables, int id, BE_SKILL_TYPE type, std::string_view script_name,
                   AlteredStatusType status, int payload, int turns, int need_mana = 0);

// Each adds its rows to fresh tables and returns the record: seven against seven in the arena, and five against a boss.
BattleOpenParam TrialLaneBattle(TestTables& tables);
BattleOpenParam TrialRaidBattle(TestTables& tables);

}  // namespace BattleEngine
