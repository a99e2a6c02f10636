/*
 * Turns stage table rows into the enemies of a battle. A stage's row leads by its group id to a
 * list of entries, and MakeEnemy builds one character from an entry and that row.
 * EnemyPartyOfStage does so for the group and seats the results in one static party. The lookups
 * by character return a pointer into the tables, so their result must not outlive the next load.
 */
#include "state/party/stage_enemy.h"

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/characters/char_stats.h"
#include "state/game_states.h"
#include "state/party/party_info.h"
#include "state/present.h"

using namespace GameData;

namespace {

// Ids count up from here by slot: slot 0 gets -100, slot 3 gets -97.
constexpr int FIRST_ENEMY_ID = -100;

void Scale(CharInfo& enemy, BalanceInfo balance) {
    enemy.SetBasicStat(Stat::AP, RoundUp(enemy.GetBasicStat(Stat::AP) * balance.f_pct_attack));
    enemy.SetBasicStat(Stat::HP, RoundUp(enemy.GetBasicStat(Stat::HP) * balance.f_pct_hp));
}

}  // namespace

// Its battle score stays that of the stats before they are scaled.
CharRef MakeEnemy(const EnemyInfo& entry, const JoChapterStageRow& stage) {
    const CharRef enemy = CharInfoFromTable(entry.m_n_char_id, entry.m_b_boss ? stage.m_n_boss_lv : stage.m_n_enemy_lv);
    if (!enemy) return enemy;
    const JoCharAllyMasterRow& row = *Tables().GetCharAllyData(entry.m_n_char_id);
    enemy->m_n_star = 1;
    enemy->m_n_awaken = entry.m_b_boss ? stage.m_n_boss_awaken : stage.m_n_enemy_awaken;
    enemy->m_n_applied_skin_id = entry.m_n_skin_id;
    enemy->m_b_chapter_stage_boss = entry.m_b_boss;
    enemy->m_party_type = PartyType::ENEMY;

    // Scale multiplies the basic stats it finds, so they must be worked out before it and not
    // again after it.
    UpdateCharBaseStatData(*enemy);
    Scale(*enemy, entry.m_b_boss ? stage.m_stage_balance_boss : stage.m_stage_balance_normal);
    // Comes on top of the stage's scaling: factors 1.5 and 2 give about three times the stat. Two
    // zeros mean that the entry has no balance of its own.
    const BalanceInfo own = entry.m_balance_info;
    if (own.f_pct_attack != 0 || own.f_pct_hp != 0) Scale(*enemy, own);

    enemy->RegistSkillIds(entry.m_arr_skill_id);
    // For the type and both id lists, NONE or an empty list in the entry falls back to the
    // character's own row.
    const bool has_own_type = entry.m_battle_type != CharBattleType::NONE;
    enemy->m_battle_type = has_own_type ? entry.m_battle_type : row.battle_type1 | row.battle_type2;
    enemy->m_arr_aoe_ally_id = entry.m_aoe_ally_id.empty() ? row.aoe_to_ally_ids : entry.m_aoe_ally_id;
    enemy->m_arr_aoe_enemy_id = entry.m_aoe_enemy_id.empty() ? row.aoe_to_enemy_ids : entry.m_aoe_enemy_id;
    return enemy;
}

std::optional<StageEnemy> FindStageEnemy(int stage_id, int char_no) {
    const auto* stage = Tables().GetChapterStageData(stage_id);
    const auto* group = stage ? Tables().GetEnemyGroupData(stage->m_enemy_group_id) : nullptr;
    if (!group) return std::nullopt;
    for (const GameData::EnemyInfo& entry : group->m_l_enemies) {
        if (entry.m_n_char_id != char_no) continue;
        return StageEnemy{&entry, entry.m_b_boss ? stage->m_n_boss_awaken : stage->m_n_enemy_awaken};
    }
    return std::nullopt;
}

std::optional<StageEnemy> RequireStageEnemy(int stage_id, int char_no) {
    const std::optional<StageEnemy> enemy = FindStageEnemy(stage_id, char_no);
    if (!enemy) Log::Error("해당 캐릭터가 적군이 아닙니다. EnemyInfo를 찾을 수 없습니다. CHAR_NO : {0}", char_no);
    return enemy;
}

const GameData::JoChapterStageRow* StageBeingEntered() {
    const GameStates::Dungeon* dungeon = GameStates::Get().CurrentDungeon();
    return dungeon ? Tables().GetChapterStageData(dungeon->m_n_current_stage_id) : nullptr;
}

PartyInfo& EnemyPartyOfStage(int stage_id) {
    static PartyInfo party;
    party = PartyInfo(PartyType::ENEMY);
    const auto* stage = Tables().GetChapterStageData(stage_id);
    const auto* group = stage ? Tables().GetEnemyGroupData(stage->m_enemy_group_id) : nullptr;
    for (int slot = 0; group && slot < std::min<int>(std::ssize(group->m_l_enemies), PartyInfo::SIZE); ++slot) {
        const EnemyInfo& entry = group->m_l_enemies[slot];
        const CharRef enemy = MakeEnemy(entry, *stage);
        // The slot stays empty; later entries keep their own slot numbers and ids.
        if (!enemy) continue;
        // Must be set before the attack order is changed, which names the member by this id.
        enemy->m_n_inst_id = FIRST_ENEMY_ID + slot;
        party.JoinParty(enemy, entry.GetPosition(BattleEngine::BE_CHAR_SIDE::ENEMY), slot);
        party.ChangeAttackOrder(entry.m_n_attack_order, enemy->m_n_inst_id);
    }
    return party;
}
