/*
 * Works out who can be used up as material for each target's star-up. The constructor makes one
 * row per target and one sorted candidate list per star, which rows of equal star share. Flip and
 * Fill then choose from it, and both go through IsFree, which looks at all rows, so that nobody is
 * spent twice. The lists are taken once; a changed roster needs a new plan.
 */
#include "features/growth/characters/star_plan.h"

#include <algorithm>
#include <tuple>

#include "data/local_game_data.h"
#include "features/common/level_cap.h"
#include "state/present.h"
#include "state/remote_save_data.h"

using GameData::CharType;
using GameData::Rarity;

namespace {

// The level with which a character reaches its star.
int FirstLevelOf(const CharInfo& character) {
    // If the table gives star 2 a highest level of 30, a three-star character begins at 30.
    return character.m_n_star == 1 ? 1 : Tables().GetCharMaxLvRow(character.m_n_star - 1).char_max_lv;
}

bool IsRaised(const CharInfo& character) {
    // Above rarity N, any level past 1 counts as raised. At N only levels beyond the star's first
    // do, and for type STAR none.
    if (character.m_rarity != Rarity::N) return character.m_n_level > 1;
    return character.m_char_type != CharType::STAR && character.m_n_level > FirstLevelOf(character);
}

std::vector<CharRef> CandidatesOf(int star, const std::vector<CharRef>& targets) {
    std::vector<CharRef> candidates;
    // By number: the untouched copies of a common character.
    std::map<int, int> spares;
    for (const CharRef& one : Player().roster.m_l_own_char_info) {
        if (one->m_n_star != star || std::ranges::count(targets, one) > 0) continue;
        candidates.push_back(one);
        if (one->m_rarity == Rarity::N && one->m_char_type != CharType::STAR && one->m_n_level == FirstLevelOf(*one))
            ++spares[one->m_n_db_id];
    }
    // False sorts before true, so busy characters come last, whatever their other keys. Negated
    // keys put the larger number first: all else equal, a common character with three untouched
    // copies precedes one with a single copy.
    std::ranges::stable_sort(candidates, {}, [&](const CharRef& one) {
        return std::tuple(one->CheckCharBusy(true), one->IsInParty(), IsAtMaxLevel(*one), -NumberOf(one->m_char_type),
                          one->m_rarity, one->m_n_level, -spares[one->m_n_db_id], one->m_n_db_id);
    });
    return candidates;
}

}  // namespace

bool StarUpInfo::Has(const CharRef& material) const {
    return std::ranges::count(materials, material) > 0;
}

StarPlan::StarPlan(const std::vector<CharRef>& targets) {
    for (const CharRef& target : targets) {
        const int star = target->m_n_star;
        m_rows.push_back({target, star});
        if (!m_candidates.contains(star)) m_candidates[star] = CandidatesOf(star, targets);
    }
}

bool StarPlan::IsTaken(const CharRef& candidate) const {
    return std::ranges::any_of(m_rows, [&](const StarUpInfo& row) { return row.Has(candidate); });
}

bool StarPlan::SpendsRaised() const {
    return std::ranges::any_of(m_rows, [](const StarUpInfo& row) {
        return std::ranges::any_of(row.materials, [](const CharRef& material) { return IsRaised(*material); });
    });
}

int StarPlan::Cost() const {
    int cost = 0;
    for (const StarUpInfo& row : m_rows) {
        // The price stands in the row of the next star, so a row at the highest star is left out.
        if (row.IsComplete() && row.star < Tables().ConstData().n_char_max_star)
            cost += Tables().GetCharMaxLvRow(row.star + 1).need_gold;
    }
    return cost;
}

void StarPlan::Flip(int row, const CharRef& candidate) {
    StarUpInfo& info = m_rows.at(row);
    // Letting go comes first, so it also works on a complete row or for a character who has since
    // become busy.
    if (std::erase(info.materials, candidate) > 0) return;
    if (!info.IsComplete() && IsFree(candidate)) info.materials.push_back(candidate);
}

Filling StarPlan::Fill(int row) {
    StarUpInfo& info = m_rows.at(row);
    if (info.IsComplete()) return Filling::FULL_ALREADY;
    const size_t before = info.materials.size();
    for (const CharRef& candidate : Candidates(row)) {
        if (info.IsComplete()) break;
        if (candidate->m_rarity == Rarity::N && !IsAtMaxLevel(*candidate) && IsFree(candidate))
            info.materials.push_back(candidate);
    }
    // A row may stay short: with three stars, no materials and one free candidate, it ends at one
    // of three and still tells ADDED.
    return info.materials.size() > before ? Filling::ADDED : Filling::NO_MATERIALS;
}
