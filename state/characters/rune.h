// One owned rune, and the orders in which runes are listed.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "data/enums.h"
#include "protocol/common.h"
#include "state/shared.h"

inline constexpr int LEVELS_PER_POTENTIAL = 3;
inline constexpr int AWAKENINGS_PER_SUB_STAT = 2;
// So many runes of a sign give its first effect, and its second.
inline constexpr int SMALL_SET = 2;
inline constexpr int FULL_SET = 4;

namespace Own {

// A rune raises one main stat of its wearer, and up to three more as it is awakened. Every third enchant level rolls a
// potential, whose bonus takes the place of that level's growth.
struct Rune {
    NESTED_ENUM(Potential, C, B, A, S, NONE);
    RECORD(Rune);
    static constexpr int POTENTIAL_COUNT = 3;
    static constexpr int64_t NO_WEARER = -1;

    // The record of a rune on the wire, new and worn by nobody. One that the table lacks is logged and gives none.
    static std::optional<Rune> From(const protos::Rune& rune);

    // Takes the server's word after an enchant or an awakening. True when the stats have changed.
    bool Update(const protos::Rune& rune);
    void SetWearer(int64_t char_inst_id);

    // The number of its row in the rune table, and the server's id, which grows with every gain.
    int FIELD(m_n_db_no);
    int64_t FIELD(m_n_inst_id);
    int FIELD(m_socket_position);  // from 1
    int FIELD(m_n_awake_value);
    int FIELD(m_n_enchant_value);
    bool FIELD(m_b_is_locked);
    bool FIELD(m_b_is_equiped);
    int64_t FIELD_DEFAULT(m_n_equip_char_inst_id, NO_WEARER);
    std::vector<Potential> FIELD_DEFAULT(m_arr_potential, std::vector<Potential>(POTENTIAL_COUNT, Potential::NONE));
    GameData::Stat FIELD(m_main_stat);
    bool FIELD(m_b_is_percent);
    GameData::RuneCategory FIELD(m_category);
    GameData::Rarity FIELD(m_rarity);
    float FIELD(m_f_main_stat_value);  // 0.1 for 10%
    bool FIELD(m_b_is_new);
};

}  // namespace Own

using RuneRef = Shared<Own::Rune>;

// The value of a rune's main stat. Without a row of growth it is logged, and 0.
float GetRuneMainStat(const protos::Rune& rune, GameData::Stat main_stat, GameData::Rarity rarity, bool b_percent);

ENUM(RuneSortType, RARE_DESC, RARE_ASC, ENCHANT_DESC, ENCHANT_ASC, AWAKE_DESC, AWAKE_ASC, GET_DESC, GET_ASC, NONE);

// Comparisons are negative when `lhs` comes first. With `b_lock_sort`, SortEquipLockFunction decides before the order.
int CompareRunes(RuneSortType type, bool b_lock_sort, const Own::Rune& lhs, const Own::Rune& rhs);
// Free runes, then worn ones, then locked ones.
int SortEquipLockFunction(const Own::Rune& lhs, const Own::Rune& rhs);
void SortRunes(std::vector<RuneRef>& runes, RuneSortType type, bool b_lock_sort);
