/*
 * Turns the trial battles into battles with the game's own skill scripts. The trial code first
 * builds parties whose members refer to skills by id; the rows behind those ids are then replaced,
 * so the same members carry other skills. Both battles take this path through WithSkills, which
 * also widens the ally areas and refreshes the tables' look-ups at the end.
 */
#include "tests/battle/support/skilled_battles.h"

#include "tests/battle/support/trial_battles.h"

namespace BattleEngine {
namespace {

struct Row {
    int id;
    std::string_view script_name;
    std::vector<std::string_view> arguments;
};

// Puts the game's skills in the place of the trial battles' rows, so that parties and constants stay the same.
void ReplaceSkills(TestTables& tables) {
    // The ids have to be those that AddPartySkills adds, since the parties refer to them. The
    // trigger follows the script's prefix, not the range of the id: 26 becomes ON_DEATH although
    // the trial row was ON_BIRTH, and 15 to 17 become BEFORE_NORMAL instead of AFTER_NORMAL.
    const Row rows[] = {
        {1, "BeActive_Stun_Paralysis_By_Stun", {"3", "140%+10%"}},
        {2, "BeActive_Curse_By_Rand_InitASkill_All", {"90%", "2", "5%", "4", "60%"}},
        {3, "BeActive_Link_By_SameY_IncDp", {"110%", "12", "20%", "8", "30+5"}},
        {4, "BeActive_ClosestEnemy_Burn_BurnEx", {"100%", "3", "15%", "5"}},
        {5, "BeActive_Recovery_CounterReflect_Ally", {"8%", "9", "80%", "25%"}},
        {6, "BeActive_ExtraDmg_With_DeathCount_ExtraDmg", {"120%", "20%+2%", "15%"}},
        {7, "BeActive_DelConnect_AddDmg_DecShield", {"130%", "5%", "30%", "5%", "20%"}},
        {11, "BeAftNor_Bleeding_With_Poison", {"4", "3", "8%", "6%", "2%"}},
        {12, "BeAftNor_ExtraDmg_IgnoreShield_ExtraDmg_By_Random", {"20%", "10%", "2"}},
        {13, "BeAftNor_Recovery_With_Dmg", {"15%+5%"}},
        {14, "BeAftNor_Steal_All", {"4"}},
        {15, "BeBefNor_Apbuff_GiveBurn_Ally", {"6", "10%", "9", "7%", "4", "3"}},
        {16, "BeBefNor_DpDebuff_AddDmg_With_DecHpRate", {"5", "25", "1", "20%"}},
        {17, "BeBefNor_DecTurnCount", {"2"}},
        {21, "BeOnBirth_IncHp_Revive", {"[1,2]", "300", "10000", "30%"}},
        {22, "BeOnBirth_CounterAttack", {"45%"}},
        {23, "BeOnBirth_IncAp_GiveStun_IncDmgInc", {"[3,4,5]", "35", "20", "1", "10%"}},
        {24, "BeOnBirth_Link_X_Ally", {"25", "15%"}},
        {25, "BeOnBirth_CounterShieldAddHp_CounterHeal", {"4", "3", "3%", "1%"}},
        {26, "BeOnDeath_Revive_Dpbuff_Apbuff", {"35%", "10", "40", "25%"}},
        {27, "BeOnBirth_IncCri_IncHp", {"[1,3]", "15%", "10%"}},
        {31, "BeOnHit_Reflect_By_RemainHp", {"40%"}},
        {32, "BeOnHit_Recovery_Aoe_Ally_DelDot", {"2%"}},
        {33, "BeOnDeath_PureDmg_By_SameY_Enemy_MaxHp", {"12%"}},
        {34, "BeBefNor_AddDmg_With_Round", {"4%+1%"}},
    };
    for (const Row& row : rows) {
        // The remainder spreads the mana costs from 4 to 6: id 1 costs 5, id 2 costs 6 and id 3
        // costs 4. Passives get a number by the same sum.
        tables.AddSkill(row.id, TriggerOf(row.script_name), row.script_name, row.arguments, 4 + row.id % 3);
    }
}

BattleOpenParam WithSkills(TestTables& tables, BattleOpenParam param) {
    ReplaceSkills(tables);
    // The braces copy the handles of the shared lists, not the records, so the change reaches the
    // lists that `param` holds.
    for (const auto& side : {param.l_allies_param, param.l_enemies_param}) {
        // Trial fighters leave their ally area at 0, for which ToRecord sets none. Scripts that
        // act on allies around their owner need one.
        for (BCharOpenParam& record : *side) record.m_ally_aoe_id = {CROSS, CROSS};
    }
    // Data has to run again, because the look-ups built for the trial battle are older than the
    // replaced rows.
    param.game_data = &tables.Data();
    return param;
}

}  // namespace

BE_SKILL_TYPE TriggerOf(std::string_view script_name) {
    if (script_name.starts_with("BeActive_")) return BE_SKILL_TYPE::ACTIVE;
    if (script_name.starts_with("BeBefNor_")) return BE_SKILL_TYPE::BEFORE_NORMAL;
    if (script_name.starts_with("BeAftNor_")) return BE_SKILL_TYPE::AFTER_NORMAL;
    if (script_name.starts_with("BeOnBirth_")) return BE_SKILL_TYPE::ON_BIRTH;
    if (script_name.starts_with("BeOnHit_")) return BE_SKILL_TYPE::ON_HIT;
    if (script_name.starts_with("BeOnDeath_")) return BE_SKILL_TYPE::ON_DEATH;
    // Whatever has none of these prefixes is a normal attack, such as BeNormal_Ap.
    return BE_SKILL_TYPE::NORMAL;
}

BattleOpenParam SkilledLaneBattle(TestTables& tables) {
    return WithSkills(tables, TrialLaneBattle(tables));
}

BattleOpenParam SkilledRaidBattle(TestTables& tables) {
    return WithSkills(tables, TrialRaidBattle(tables));
}

}  // namespace BattleEngine
