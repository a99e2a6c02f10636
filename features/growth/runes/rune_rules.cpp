/*
 * Answers questions about single runes and builds the lists of runes and wearers that screens
 * show. Each list of runes starts in RunesThatPass, which applies sign and socket, then drops what
 * its screen cannot use and is sorted by the filter's order. All of it reads the player's current
 * data and changes none of it.
 */
#include "features/growth/runes/rune_rules.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "state/present.h"
#include "state/remote_save_data.h"

using GameData::RuneCategory;
using Own::Rune;

namespace {

std::vector<RuneRef> RunesThatPass(const RuneFilter& filter) {
    // A copy, so that erasing from it leaves the player's own list whole.
    std::vector<RuneRef> runes = Player().runes.m_l_own_rune;
    std::erase_if(runes, [&](const RuneRef& rune) {
        return (filter.sign != RuneCategory::ALL && rune->m_category != filter.sign) ||
               (filter.socket != 0 && rune->m_socket_position != filter.socket);
    });
    return runes;
}

// Lower comes first.
auto InventoryKey(RuneSortType order, const Rune& rune) {
    const int option = NumberOf(order) / 2;
    const bool ascends = NumberOf(order) % 2 != 0;
    const int rarity = NumberOf(rune.m_rarity);
    const std::array<int64_t, 4> leading{rarity, rune.m_n_enchant_value, rune.m_n_awake_value, rune.m_n_inst_id};
    // The sort is ascending, so a negated value puts the greatest first. Order 2 is option 1
    // descending: level 9 becomes -9 and comes before level 3 as -3. Ties go to the rarer rune,
    // then the lower socket, then the worn one, as false sorts before true.
    return std::tuple(ascends ? leading.at(option) : -leading.at(option), -rarity, rune.m_socket_position,
                      !rune.m_b_is_equiped, -rune.m_n_awake_value, -rune.m_n_enchant_value, rune.m_n_db_no);
}

}  // namespace

bool IsSpare(const Rune& rune) {
    return !rune.m_b_is_equiped && !rune.m_b_is_locked;
}

CharRef WearerOf(const Rune& rune) {
    return Player().roster.Find(rune.m_n_equip_char_inst_id);
}

int AwakeningWith(const Rune& rune, const Rune* material) {
    // Awakening 2 with a material at 1 reaches 2 + 1 + 1 = 4. Awakening 5 with one at 3 would
    // reach 9 and is held at 6.
    return std::min(rune.m_n_awake_value + (material ? material->m_n_awake_value : 0) + 1, MAX_RUNE_AWAKENING);
}

int SetCountWith(const CharInfo& character, const Rune& rune) {
    // Starts with the rune itself. Whatever sits in its socket is skipped below, as this rune
    // would replace it, and so a rune already worn is not counted twice.
    int count = 1;
    for (const int64_t id : character.m_l_equip_rune) {
        const RuneRef other = Player().runes.Find(id);
        if (other && other->m_socket_position != rune.m_socket_position && other->m_category == rune.m_category)
            ++count;
    }
    return count;
}

std::vector<RuneRef> TwinsOf(const Rune& rune, const RuneFilter& filter) {
    std::vector<RuneRef> twins = RunesThatPass(filter);
    std::erase_if(twins, [&](const RuneRef& other) {
        // A twin shares m_n_db_no and is at the highest level. The rune itself would match too, so
        // its instance is left out.
        return other->m_n_db_no != rune.m_n_db_no || other->m_n_enchant_value != MAX_RUNE_LEVEL ||
               other->m_n_inst_id == rune.m_n_inst_id;
    });
    SortRunes(twins, filter.order, false);
    return twins;
}

std::vector<RuneRef> CandidatesFor(const CharInfo& character, const RuneFilter& filter) {
    std::vector<RuneRef> runes = RunesThatPass(filter);
    std::erase_if(runes, [&](const RuneRef& rune) {
        // Only this character's own runes go. Those that others wear stay in the list.
        return std::ranges::count(character.m_l_equip_rune, rune->m_n_inst_id) > 0;
    });
    SortRunes(runes, filter.order, false);
    return runes;
}

std::vector<RuneRef> OwnedRunes(const RuneFilter& filter) {
    std::vector<RuneRef> runes = RunesThatPass(filter);
    std::ranges::stable_sort(runes, {}, [&](const RuneRef& rune) { return InventoryKey(filter.order, *rune); });
    return runes;
}

std::vector<CharRef> RuneWearers() {
    std::vector<CharRef> wearers = Player().roster.m_l_own_char_info;
    std::erase_if(wearers, [](const CharRef& character) { return !character->CheckEquipRune(); });
    std::ranges::stable_sort(wearers, std::greater(), [](const CharRef& character) {
        return std::tuple(character->m_rarity, character->m_n_star, character->m_n_level, character->m_n_db_id);
    });
    return wearers;
}
