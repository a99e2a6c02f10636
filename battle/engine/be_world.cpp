// Opening and recycling the world.
#include "battle/engine/be_world.h"

#include <algorithm>

#include "base/text.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// Sets up the world for one battle from its open record and clears it again afterwards. Open takes
// over the settings, then derives the limits that end the battle from its type and, for a stage,
// its clear term. Recycle must come between two battles: it sends the characters back to the pool,
// and Open itself resets neither the counters nor every limit left from before.
constexpr int DEFAULT_END_ROUND = 50;

int EndRoundOf(BATTLE_TYPE type, const GameData::JoConstDataRow& constants) {
    if (IsPvp(type)) return constants.force_pvp_battle_end_round;
    switch (type) {
        case BATTLE_TYPE::NORMAL_DUNGEON:
        case BATTLE_TYPE::RUNE_DUNGEON: return constants.force_stage_battle_end_round;
        case BATTLE_TYPE::RAID: return constants.force_raid_battle_end_round;
        default: return DEFAULT_END_ROUND;
    }
}

}  // namespace

BeWorld::BeWorld() {
    for (int i = 0; i < MAX_POOL_BECHAR_COUNT; ++i) {
        // m_all_chars owns the characters, while the pool holds plain pointers to them. Each is
        // allocated by itself, so its address holds when the owning vector grows.
        m_bechar_pool.push_back(m_all_chars.emplace_back(std::make_unique<BeChar>()).get());
    }
}

void BeWorld::Open(const BattleOpenParam& param) {
    m_l_ally_param = param.l_allies_param;
    m_l_enemies_param = param.l_enemies_param;
    if (param.l_users && !param.l_users->empty()) m_l_users = param.l_users;

    m_battle_rule = param.rule;
    m_battle_type = param.battle_type;
    m_who_first_turn = param.firstTurn;
    m_n_stage_db_id = param.stage_db_id;
    m_n_random_seed = param.randomSeed;
    m_b_use_custom_active_skills = param.b_use_custom_activeskills;
    m_b_disable_enemy_active = param.b_disable_enemy_active;
    m_n_boss_try_count = param.m_n_raid_boss_try_count;
    m_f_raid_boss_buff_factor = param.game_data->ConstData().m_f_raid_boss_try_buff_factor;

    m_n_battle_field_width = param.battleFieldWidth;
    m_n_battle_field_height = param.battleFieldHeight;
    m_n_spawn_area = param.spawnArea;

    m_n_mana_regen_duration = param.manaRegenDuration;
    m_n_mana_regen_count = param.manaRegenCount;
    m_n_mana_max_count = param.manaMaxCount;
    m_n_mana_cur_count = param.allyManaStartCount;
    m_n_enemy_mana_cur_count = param.enemyManaStartCount;

    // Has to come last: it reads the battle type, the stage id and the enemy records stored above.
    OpenLimits(param);
}

void BeWorld::OpenLimits(const BattleOpenParam& param) {
    m_b_use_force_end_game = true;
    m_force_end_game_result = BATTLE_RESULT::LOSE;
    m_n_force_end_game_round = EndRoundOf(m_battle_type, param.game_data->ConstData());
    if (m_battle_type == BATTLE_TYPE::EXERCISE) m_n_force_end_game_turn = param.maxStep;
    if (HasStageRow(m_battle_type)) ApplyClearTerm(*param.game_data);
}

void BeWorld::ApplyClearTerm(const GameData::LocalGameData& tables) {
    using GameData::StageClearType;
    // The table must have a row for this stage.
    const GameData::JoChapterStageRow& stage = *tables.GetChapterStageData(m_n_stage_db_id);
    switch (stage.m_clear_term_type) {
        case StageClearType::HOLD:
            // A HOLD term of 20 sets turn limit 20 and result WIN; a LIMIT term of 20 sets the
            // same limit but leaves the LOSE from OpenLimits.
            m_n_force_end_game_turn = stage.m_n_clear_term_value;
            m_force_end_game_result = BATTLE_RESULT::WIN;
            break;
        case StageClearType::LIMIT: m_n_force_end_game_turn = stage.m_n_clear_term_value; break;
        case StageClearType::BOSS:
            m_b_use_force_end_game_by_worldboss =
                std::ranges::any_of(Records(BE_CHAR_SIDE::ENEMY), &BCharOpenParam::m_b_is_world_boss);
            break;
        default: break;
    }
}

void BeWorld::Recycle() {
    // The side lists are the way back to the characters, so these loops must run before the lists
    // are cleared.
    for (BeChar* ally : m_l_allies) RecycleBeChar(*ally);
    for (BeChar* enemy : m_l_enemies) RecycleBeChar(*enemy);
    RecycleBeUser();
    m_l_allies.clear();
    m_l_enemies.clear();
    m_l_token_chars.clear();
    m_l_ally_active.clear();
    m_l_enemy_active.clear();

    m_n_stage_db_id = m_n_random_seed = 0;
    m_n_battle_field_width = m_n_battle_field_height = m_n_spawn_area = 0;
    m_n_cur_round = m_n_passed_turn_count = 0;
    m_n_last_target_instance_id = -1;
    m_n_mana_regen_count = m_n_mana_cur_count = m_n_enemy_mana_cur_count = 0;
    totalEarnManaAlly = totalEarnManaEnemy = 0;
    m_b_use_force_end_game = m_b_use_force_end_game_by_worldboss = false;
    // Open writes the turn limit just for exercises and for HOLD and LIMIT stages, so an old one
    // would otherwise carry over.
    m_n_force_end_game_round = m_n_force_end_game_turn = 0;
    m_force_end_game_result = BATTLE_RESULT::NONE;
}

BeChar& BeWorld::GetRecycledBeChar() {
    // A character made here joins the pool when it is recycled, so the pool can grow beyond
    // MAX_POOL_BECHAR_COUNT.
    if (m_bechar_pool.empty()) return *m_all_chars.emplace_back(std::make_unique<BeChar>());
    BeChar& last = *m_bechar_pool.back();
    m_bechar_pool.pop_back();
    return last;
}

void BeWorld::RecycleBeChar(BeChar& bchar) {
    // Return a character once per use: if it stood in the pool twice, it would be handed out for
    // two places.
    bchar.Close();
    m_bechar_pool.push_back(&bchar);
}

void BeWorld::RecycleBeUser() {
    if (!m_l_users) return;
    for (const std::shared_ptr<BeUser>& user : *m_l_users) user->Recycle();
    // Empties the list itself, so another holder of the same list finds it empty too.
    m_l_users->clear();
    m_l_users = nullptr;
}

std::span<const BCharOpenParam> BeWorld::Records(BE_CHAR_SIDE side) const {
    const SharedList<BCharOpenParam>& records = IsAlly(side) ? m_l_ally_param : m_l_enemies_param;
    // The span is a view, good while the list behind it lives unchanged.
    return records ? std::span<const BCharOpenParam>(*records) : std::span<const BCharOpenParam>();
}

std::string BeWorld::ToString() const {
    std::string text = Text::Fill(
        "[BEWORLD]STAGE_ID : {0}, IS_AUTO : {1}, SEED : {2}, FIRST_TURN : {3}, ALLY_MANA : {4}, ENEMY_MANA : {5}, "
        "RULE : {6}\n",
        m_n_stage_db_id, m_b_is_auto_battle, m_n_random_seed, m_who_first_turn, m_n_mana_cur_count,
        m_n_enemy_mana_cur_count, m_battle_rule);
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        for (const BeChar* bchar : Chars(side)) text += bchar->ToString() + "\n";
    }
    return text;
}

}  // namespace BattleEngine
