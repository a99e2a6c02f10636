/*
 * Builds the open records of battles from the generated game tables. Tables loads those once,
 * Fighter turns one character row into a record, and Formation lines up such records in the
 * standard positions. Stage, Raid and ArenaBot choose the enemies in their own ways and hand both
 * sides to Battle, which sets the rule, the type and the first turn. The records point to the
 * shared tables instead of holding them.
 */
#include "tests/battle/support/sample_battles.h"

#include "base/files.h"
#include "base/numbers.h"
#include "tests/support/paths.h"

namespace SampleBattles {

using namespace BattleEngine;
using namespace GameData;

namespace {

// The remaining four stats are listed as zero, so nothing but these five sets one character apart
// from another.
std::vector<StatParam> Stats(int ap, int hp, int dp, float cri, float cri_dmg) {
    return {{Stat::AP, ap},  {Stat::HP, hp},      {Stat::DP, dp},        {Stat::CRI, cri},     {Stat::CRI_DMG, cri_dmg},
            {Stat::DP_P, 0}, {Stat::CRI_R, 0.0f}, {Stat::DMG_INC, 0.0f}, {Stat::DMG_DEC, 0.0f}};
}

}  // namespace

const LocalGameData& Tables() {
    // Loaded on the first call and kept until the program ends, so the row references taken below
    // and the pointer in a battle's record stay good.
    static const LocalGameData tables =
        LocalGameData::FromAsset(Files::Read(BuildDir() / "generated/dat_game.bytes").value()).value();
    return tables;
}

// The id has to be in the ally table, where stage enemies, bosses and bots are looked up as well.
BCharOpenParam Fighter(int id, NPoint at, int level, int awaken, BalanceInfo scale) {
    const auto& row = *Tables().GetCharAllyData(id);
    // The scale reaches AP and HP alone; dp, cri and cri_dmg come from the row unchanged at
    // whatever level.
    const int ap = RoundUp(static_cast<float>(row.GetAtk(level, 1, Tables().ConstData())) * scale.f_pct_attack);
    const int hp = RoundUp(static_cast<float>(row.GetHp(level, 1, Tables().ConstData())) * scale.f_pct_hp);
    BCharOpenParam fighter(id, at, level, 1, awaken, {{0, awaken}, {}}, Stats(ap, hp, row.dp, row.cri, row.cri_dmg));
    fighter.m_l_skill_id = row.arr_skill_ids;
    fighter.m_ally_aoe_id = row.aoe_to_ally_ids;
    fighter.m_enemy_aoe_id = row.aoe_to_enemy_ids;
    return fighter;
}

Party Formation(const std::vector<int>& ids, BE_CHAR_SIDE side, int level, int awaken) {
    Party party;
    for (const int id : ids) {
        // Read before the push, so the first character gets slot 0. The slot decides both the
        // position and the skill order.
        const int slot = static_cast<int>(party.size());
        party.push_back(Fighter(id, Tables().GetDefaultFormationData()->GetPosition(slot, side), level, awaken));
        party.back().m_n_skill_order = slot;
    }
    return party;
}

BattleOpenParam Battle(BATTLE_TYPE type, Party allies, Party enemies) {
    BattleOpenParam param;
    param.rule = type == BATTLE_TYPE::RAID ? BattleRule::RAID : BattleRule::LANE;
    param.battle_type = type;
    param.game_data = &Tables();
    param.firstTurn = FirstTurn::ENEMY;
    param.l_allies_param = Share(std::move(allies));
    param.l_enemies_param = Share(std::move(enemies));
    return param;
}

BattleOpenParam Stage(int id, const std::vector<int>& party, int level) {
    const auto& stage = *Tables().GetChapterStageData(id);
    Party enemies;
    for (const auto& enemy : Tables().GetEnemyGroupData(stage.m_enemy_group_id)->m_l_enemies) {
        const bool is_boss = enemy.m_b_boss;
        enemies.push_back(Fighter(enemy.m_n_char_id, enemy.GetPosition(BE_CHAR_SIDE::ENEMY),
                                  is_boss ? stage.m_n_boss_lv : stage.m_n_enemy_lv, 0,
                                  is_boss ? stage.m_stage_balance_boss : stage.m_stage_balance_normal));
        // The group's own attack order counts here, not the place in the list as in Formation.
        enemies.back().m_n_skill_order = enemy.m_n_attack_order;
        enemies.back().m_b_is_world_boss = is_boss;
    }
    BattleOpenParam param = Battle(BATTLE_TYPE::NORMAL_DUNGEON, Formation(party, BE_CHAR_SIDE::ALLY, level), enemies);
    param.stage_db_id = id;
    return param;
}

BattleOpenParam Raid(int boss_level, const std::vector<int>& party, int level) {
    const auto& stats = *Tables().GetSoloRaidBoss(RAID_BOSS, boss_level);
    BCharOpenParam boss = Fighter(RAID_BOSS, Tables().GetSoloRaidSeasonData(RAID_BOSS)->m_boss_pos, boss_level);
    // Replaces the stats that Fighter took from the character row by those of this boss level; the
    // skills and areas of that row stay.
    boss.m_l_stat_param = Stats(stats.m_n_ap, stats.m_n_hp, stats.m_n_dp, stats.m_f_cri, stats.m_f_cri_dmg);
    boss.m_b_is_raid_boss = true;
    return Battle(BATTLE_TYPE::RAID, Formation(party, BE_CHAR_SIDE::ALLY, level), {boss});
}

BattleOpenParam ArenaBot(const std::vector<int>& party, int level, int awaken) {
    // The bot's level comes from the constants, while `awaken` applies to both sides.
    const Party bot =
        Formation(Tables().GetArenaBot(1)->char_no, BE_CHAR_SIDE::ENEMY, Tables().ConstData().arena_bot_lv, awaken);
    return Battle(BATTLE_TYPE::ARENA, Formation(party, BE_CHAR_SIDE::ALLY, level, awaken), bot);
}

}  // namespace SampleBattles
