// The record that places one character in a battle, and the small records inside and beside it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "battle/engine/battle_types.h"

namespace BattleEngine {

// One final stat. Which of the two values counts depends on the constructor.
struct StatParam {
    StatParam(Stat stat, int value) : m_stat(stat), m_n_value(value) {}
    StatParam(Stat stat, float value) : m_stat(stat), m_f_value(value) {}

    Stat m_stat;
    int m_n_value = 0;
    float m_f_value = 0;
};

// How many of a character's artifacts do not match it, and how many do.
struct ArtiParam {
    int m_n_mis_match = 0;
    int m_n_match = 0;
};

// Which character stands where, how far it is raised, and its final stats and skills. The engine only reads it.
struct BCharOpenParam {
    BCharOpenParam() = default;
    BCharOpenParam(int db_id, NPoint pos, int lv, int star, int awaken, std::vector<ArtiParam> l_arti_param,
                   std::vector<StatParam> l_stat_param);

    // The value of the first entry of that stat, or -1 when there is none.
    int GetIntStat(Stat stat) const;
    float GetFloatStat(Stat stat) const;

    // 0 marks an empty slot, which opens no character but uses up an instance id.
    int m_n_db_id = 0;
    NPoint m_pos;
    int m_n_lv = 0;
    int m_n_star = 0;
    int m_n_awaken = 0;
    std::vector<StatParam> m_l_stat_param;
    // The place in the party's attack order, which orders the side's active skills.
    int m_n_skill_order = 0;
    int m_n_applied_skin_id = 0;
    int m_n_battle_power = 0;
    // The id of the owned character on the server.
    int64_t m_n_inst_id = 0;
    // The share of its maximum HP that the character starts with.
    float m_f_cur_hp_perc = 1;
    std::vector<ArtiParam> m_l_arti_param;
    int m_n_extra_skill_id = 0;
    GameData::RuneCategory m_rune_category = GameData::RuneCategory::NONE;
    // By SkillIndex: the active skill first.
    std::vector<int> m_l_skill_id;
    // The areas before and after the area awakening. A character need not have areas toward allies.
    std::vector<int> m_ally_aoe_id;
    std::vector<int> m_enemy_aoe_id;
    // NONE takes the flags of the character's table row.
    CharBattleType m_battle_type = CharBattleType::NONE;
    bool m_b_is_world_boss = false;
    bool m_b_is_raid_boss = false;
};

}  // namespace BattleEngine
