/*
 * Answers questions about the player's expedition slots and judges a party against an expedition's
 * conditions. A condition names a type, a detail and how many members must fit it; Passes tests
 * one member, and Meets counts those who pass.
 */
#include "features/explore/explore_rules.h"

#include <algorithm>

#include "base/log.h"
#include "base/texts.h"
#include "data/local_game_data.h"
#include "features/common/char_words.h"
#include "state/remote_save_data.h"

using GameData::Terms;
using GameData::TermsInfo;

namespace {

constexpr UiText NEEDS_STARS{2250};
constexpr UiText NEEDS_CLASS{2251};
constexpr UiText NEEDS_RARITY{2252};

// Stars and rarity are minimums, while the class must match exactly. A condition of another type
// is passed by nobody.
bool Passes(const CharInfo& member, const TermsInfo& terms) {
    switch (terms.m_terms) {
        case Terms::STAR: return member.m_n_star >= terms.m_n_datail;
        case Terms::CLASS: return NumberOf(member.m_class_type) == terms.m_n_datail;
        case Terms::RARITY: return NumberOf(Tables().GetCharRarity(member.m_n_db_id)) >= terms.m_n_datail;
    }
    return false;
}

}  // namespace

int CountPartiesAway() {
    // An explore_id of 0 marks a slot whose party is at home.
    return static_cast<int>(
        std::ranges::count_if(Player().m_explore.m_l_explore, [](const auto& slot) { return slot.explore_id != 0; }));
}

// The pointer leads into the player's own slots, so it must not be kept across a change to that
// vector.
const ExploreSlots::Slot* FindPartyOn(int explore_id) {
    const std::vector<ExploreSlots::Slot>& slots = Player().m_explore.m_l_explore;
    const auto slot = std::ranges::find(slots, explore_id, &ExploreSlots::Slot::explore_id);
    return slot != slots.end() ? &*slot : nullptr;
}

std::string DescribeTerms(const TermsInfo& terms) {
    if (terms.m_terms == Terms::STAR) return NEEDS_STARS(terms.m_n_datail, terms.m_n_party_count);
    const bool is_class = terms.m_terms == Terms::CLASS;
    const std::string name = is_class ? GetClassName(GameData::ClassType{terms.m_n_datail})
                                      : GetRarityName(GameData::Rarity{terms.m_n_datail});
    if (name.empty()) Log::Error("해당 타입의 로케일이 없습니다.");
    return (is_class ? NEEDS_CLASS : NEEDS_RARITY)(name, terms.m_n_party_count);
}

bool ExploreParty::Choose(const CharRef& character) {
    if (character->m_b_explore) return false;
    // Places are matched by m_n_db_id, not by the individual character. Tapping the one held
    // clears its place, and tapping another with the same id swaps it in, even when the party is
    // full.
    auto place = std::ranges::find_if(
        places, [&](const CharRef& member) { return member && member->m_n_db_id == character->m_n_db_id; });
    if (place == places.end()) place = std::ranges::find_if(places, [](const CharRef& member) { return !member; });
    if (place == places.end()) return false;
    *place = *place == character ? CharRef() : character;
    return true;
}

bool ExploreParty::Holds(const CharRef& character) const {
    return std::ranges::count(places, character) > 0;
}

bool ExploreParty::IsEmpty() const {
    return std::ranges::all_of(places, [](const CharRef& member) { return !member; });
}

bool ExploreParty::Meets(const TermsInfo& terms) const {
    // Empty places never count: with one fitting member and a required count of 2, 1 >= 2 fails.
    // Each condition is counted by itself, so one member may serve several.
    const auto passes = [&](const CharRef& member) { return member && Passes(*member, terms); };
    return std::ranges::count_if(places, passes) >= terms.m_n_party_count;
}
