/*
 * Answers questions about one character's record and builds such records from the character table.
 * Totals are the sum of a basic and an added stat, which char_stats.cpp fills in. MakeCharInfo
 * goes through CharInfoFromTable and then works out the stats, so a record taken from
 * CharInfoFromTable alone still has zeros there.
 */
#include "state/characters/char_info.h"

#include <algorithm>
#include <array>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/characters/char_stats.h"
#include "state/present.h"

using GameData::CharBattleType;

namespace {

constexpr int FIRST_WEIGHT = 5;

// The battle types that an order puts first; NONE stands for having no type at all.
std::array<CharBattleType, 4> RankingOf(CharSortType sort_type) {
    using enum CharBattleType;
    switch (sort_type) {
        case CharSortType::JUMP_ATK_FIRST: return {JUMP_ATTACK, BACK_ATTACK, JUMP_ATTACK_DEFENCE, BACK_ATTACK_DEFENCE};
        case CharSortType::BACK_ATK_FIRST: return {BACK_ATTACK, JUMP_ATTACK, JUMP_ATTACK_DEFENCE, BACK_ATTACK_DEFENCE};
        case CharSortType::JUMP_DEF_FIRST: return {JUMP_ATTACK_DEFENCE, BACK_ATTACK_DEFENCE, JUMP_ATTACK, BACK_ATTACK};
        case CharSortType::BACK_DEF_FIRST: return {BACK_ATTACK_DEFENCE, JUMP_ATTACK_DEFENCE, JUMP_ATTACK, BACK_ATTACK};
        // Serves NONE_FIRST. BACK_ATTACK_DEFENCE has no place in this array, so a character with
        // that type alone ends at the lowest weight.
        default: return {NONE, JUMP_ATTACK, BACK_ATTACK, JUMP_ATTACK_DEFENCE};
    }
}

}  // namespace

int CharInfo::GetTotalStat(Stat stat) const {
    return WrapAdd(GetBasicStat(stat), GetAddedStat(stat));
}

std::string CharInfo::GetTotalStatString(Stat stat) const {
    const int total = GetTotalStat(stat);
    if (stat == Stat::AP || stat == Stat::HP || stat == Stat::DP || stat == Stat::DP_P) return Text::Format(total);
    // Ten-thousandths divided by 100 are percent, so 1550 is shown as 15.5%.
    return Text::Fill("{0:0.##}%", static_cast<float>(total) / 100);
}

void CharInfo::SetAddedStat(Stat stat, int value) {
    // Since this accumulates, ResetAddedStat has to come before a new calculation, or old bonuses
    // would count twice.
    m_arr_added_stat.at(NumberOf(stat)) = WrapAdd(GetAddedStat(stat), value);
}

bool CharInfo::IsInParty(PartyType type) const {
    // The party type is a set of flags; NONE has no flag to test, so it asks whether the set is
    // not empty.
    return type == PartyType::NONE ? m_party_type != PartyType::NONE : HasAny(m_party_type, type);
}

bool CharInfo::CheckEquipRune() const {
    return std::ranges::any_of(m_l_equip_rune, [](int64_t rune_id) { return rune_id != 0; });
}

bool CharInfo::CheckCharBusy(bool b_include_lock) const {
    // Of the parties, only the arena defence counts here. The lock counts only if the caller asks
    // for it.
    return IsInParty(PartyType::ARENA_DEF) || m_b_explore || CheckEquipRune() || CheckEquipArtifact() ||
           (b_include_lock && m_b_lock);
}

bool CharInfo::HasBattleType(CharBattleType type) const {
    // UNKNOWN is ruled out before the flags are tested, so it never passes for a real type.
    return m_battle_type != CharBattleType::UNKNOWN && HasAny(m_battle_type, type);
}

int CharInfo::GetBattleTypeWeightForSort(CharSortType sort_type) const {
    // This relies on the declared order of CharSortType, where the orders by battle type stand
    // together at the end.
    if (sort_type < CharSortType::NONE_FIRST || sort_type > CharSortType::BACK_DEF_FIRST) return 0;
    int weight = FIRST_WEIGHT;
    for (CharBattleType type : RankingOf(sort_type)) {
        // The first type that fits decides. Under JUMP_ATK_FIRST a character with only BACK_ATTACK
        // misses once and gets 4; one that has both types gets 5.
        if (type == CharBattleType::NONE ? m_battle_type == type : HasBattleType(type)) break;
        --weight;
    }
    return weight;
}

void CharInfo::RegistSkillIds(const std::vector<int>& skill_ids) {
    m_l_skill_id = skill_ids;
    std::erase(m_l_skill_id, 0);
}

CharRef CharInfoFromTable(int char_no, int level) {
    const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_no);
    if (!row) {
        Log::Error("There is no character with the number {0}", char_no);
        return nullptr;
    }
    CharRef character(CharInfo(char_no, row->star, level));
    character->m_char_type = row->char_type;
    character->m_class_type = row->class_type;
    character->m_rarity = row->rarity;
    // Both types go into one set of flags, which HasBattleType tests later.
    character->m_battle_type = row->battle_type1 | row->battle_type2;
    character->RegistSkillIds(row->arr_skill_ids);
    character->m_arr_aoe_ally_id = row->aoe_to_ally_ids;
    character->m_arr_aoe_enemy_id = row->aoe_to_enemy_ids;
    return character;
}

CharRef MakeCharInfo(int char_no, int level, int64_t inst_id, int exp) {
    CharRef character = CharInfoFromTable(char_no, level);
    if (!character) return nullptr;
    character->m_n_inst_id = inst_id;
    character->m_n_exp = exp;
    character->m_b_new = true;
    SetCharStatData(*character);
    return character;
}
