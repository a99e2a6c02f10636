/*
 * Turns the server's rune messages into records, keeps the main stat's value in step with
 * enchanting and awakening, and orders rune lists. Both making and updating a rune read its
 * potential letters and then compute the value afresh from the growth table, so no rounding or old
 * bonus piles up. Sorting asks the order by use and lock first if that is wanted, then the chosen
 * key, then strength, then the table number.
 */
#include "state/characters/rune.h"

#include <algorithm>
#include <tuple>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/present.h"

using namespace GameData;
using Own::Rune;

namespace {

// The grades that the text has letters for.
std::vector<Rune::Potential> PotentialsOf(const protos::Rune& rune) {
    std::vector<Rune::Potential> grades;
    // The cut to three letters keeps the copies into m_arr_potential within its three places. A
    // letter that is no grade becomes NONE, and a short text gives a short list.
    for (const char& letter : std::string_view(rune.potential).substr(0, Rune::POTENTIAL_COUNT)) {
        grades.push_back(ParseEnum<Rune::Potential>({&letter, 1}).value_or(Rune::Potential::NONE));
    }
    return grades;
}

template <class Key>
int Compare(const Key& lhs, const Key& rhs) {
    return lhs < rhs ? -1 : rhs < lhs;
}

// Relies on the order in RuneSortType, where each DESC has an even number and its ASC the next odd
// one. New orders must keep to that pairing.
bool IsDescending(RuneSortType type) {
    return NumberOf(type) % 2 == 0;
}

int64_t FirstKey(RuneSortType type, const Rune& rune) {
    using enum RuneSortType;
    if (type == RARE_DESC || type == RARE_ASC) return NumberOf(rune.m_rarity);
    if (type == ENCHANT_DESC || type == ENCHANT_ASC) return rune.m_n_enchant_value;
    if (type == AWAKE_DESC || type == AWAKE_ASC) return rune.m_n_awake_value;
    // For GET_DESC and GET_ASC the instance id stands in for the time of the gain, as it grows
    // with each one.
    return rune.m_n_inst_id;
}

auto Strength(const Rune& rune) {
    return std::tuple(rune.m_rarity, rune.m_n_awake_value, rune.m_n_enchant_value);
}

}  // namespace

std::optional<Rune> Rune::From(const protos::Rune& rune) {
    const JoRuneRow* row = Tables().GetRuneInfo(rune.no);
    if (!row) {
        Log::Error("There is no rune with the number {0}", rune.no);
        return std::nullopt;
    }
    // The suffix tells a percentage from a flat amount: X_PER gives the stat X in per cent.
    // Cutting at the last underscore spares those inside the stat's own name, and a name without
    // one is taken whole.
    const std::string_view stat_name = NameOf(rune.stat);
    Rune made{.m_n_db_no = rune.no,
              .m_n_inst_id = rune.id,
              .m_socket_position = rune.sock,
              .m_n_awake_value = rune.awaken,
              .m_n_enchant_value = rune.enchant,
              .m_b_is_locked = rune.locked,
              .m_main_stat = ParseEnum<Stat>(stat_name.substr(0, stat_name.rfind('_'))).value_or(Stat::AP),
              .m_b_is_percent = stat_name.ends_with("_PER"),
              .m_category = row->rune_category,
              .m_rarity = row->rarity,
              .m_b_is_new = true};
    std::ranges::copy(PotentialsOf(rune), made.m_arr_potential.begin());
    made.m_f_main_stat_value = GetRuneMainStat(rune, made.m_main_stat, made.m_rarity, made.m_b_is_percent);
    return made;
}

bool Rune::Update(const protos::Rune& rune) {
    // The lock is taken before the early return, so a change of the lock alone is kept but
    // reported as false.
    m_b_is_locked = rune.locked;
    if (m_n_enchant_value == rune.enchant && m_n_awake_value == rune.awaken) return false;
    if (m_n_enchant_value != rune.enchant && rune.enchant % LEVELS_PER_POTENTIAL == 0) {
        // The copy below doesn't check for room, so the list must have its full length first.
        m_arr_potential.resize(POTENTIAL_COUNT, Potential::NONE);
        std::ranges::copy(PotentialsOf(rune), m_arr_potential.begin());
    }
    m_n_enchant_value = rune.enchant;
    m_n_awake_value = rune.awaken;
    m_f_main_stat_value = GetRuneMainStat(rune, m_main_stat, m_rarity, m_b_is_percent);
    return true;
}

void Rune::SetWearer(int64_t char_inst_id) {
    m_b_is_equiped = char_inst_id != NO_WEARER;
    m_n_equip_char_inst_id = char_inst_id;
}

float GetRuneMainStat(const protos::Rune& rune, Stat main_stat, Rarity rarity, bool b_percent) {
    const JoRuneGrowRow* row = Tables().GetRuneGrowInfo(main_stat, rarity, b_percent);
    if (!row) {
        Log::Error("No growth for a rune of {0} with {1}", rarity, rune.stat);
        return 0;
    }
    float value = row->base_value;
    auto plain_levels = static_cast<float>(rune.enchant);
    // With a base of 10, a growth of 2 a level, enchant 7 and two grades worth 4 and 6, the value
    // is 10 + 4 + 6 + 5 * 2 = 30, before the awakenings are added.
    for (Rune::Potential grade : PotentialsOf(rune)) {
        // A grade without a bonus in the row is passed over, and its level stays a plain one.
        if (NumberOf(grade) >= std::ssize(row->arr_potential)) continue;
        value += row->arr_potential[NumberOf(grade)];
        --plain_levels;
    }
    return value + plain_levels * row->enchant_up_delta + row->awaken_up_delta * static_cast<float>(rune.awaken);
}

int CompareRunes(RuneSortType type, bool b_lock_sort, const Rune& lhs, const Rune& rhs) {
    if (const int by_use = b_lock_sort ? SortEquipLockFunction(lhs, rhs) : 0) return by_use;
    if (type == RuneSortType::NONE) return 0;
    if (const int rising = Compare(FirstKey(type, lhs), FirstKey(type, rhs))) {
        return IsDescending(type) ? -rising : rising;
    }
    // The sides are swapped, so that the stronger rune comes first among equals even when the main
    // key is rising.
    if (const int stronger = Compare(Strength(rhs), Strength(lhs))) return stronger;
    return Compare(lhs.m_n_db_no, rhs.m_n_db_no);
}

int SortEquipLockFunction(const Rune& lhs, const Rune& rhs) {
    // The keys are 0 for free, 1 for worn and 2 for locked. A rune that is both worn and locked
    // counts as locked.
    const auto key = [](const Rune& rune) { return rune.m_b_is_locked ? 2 : int{rune.m_b_is_equiped}; };
    return Compare(key(lhs), key(rhs));
}

void SortRunes(std::vector<RuneRef>& runes, RuneSortType type, bool b_lock_sort) {
    // Runes that compare as equal keep their places, so NONE without the lock order leaves the
    // list as it was. No entry may be null.
    std::ranges::stable_sort(
        runes, [&](const RuneRef& lhs, const RuneRef& rhs) { return CompareRunes(type, b_lock_sort, *lhs, *rhs) < 0; });
}
