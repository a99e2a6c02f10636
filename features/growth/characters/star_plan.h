// Which characters are used up for whom in a star-up.
#pragma once

#include <map>
#include <vector>

#include "features/growth/characters/filling.h"
#include "state/characters/char_info.h"

// One character that is to gain a star. It takes as many materials as it has stars.
struct StarUpInfo {
    bool IsComplete() const { return std::ssize(materials) >= star; }
    bool Has(const CharRef& material) const;

    CharRef character;
    // As it was before the star-up.
    int star = 0;
    // In the order of their choice.
    std::vector<CharRef> materials{};
};

// Shares the player's other characters out among some targets, each of which is a row.
class StarPlan {
public:
    explicit StarPlan(const std::vector<CharRef>& targets = {});

    const std::vector<StarUpInfo>& Rows() const { return m_rows; }
    // All of a row's star who are no targets, those first who will be missed least.
    const std::vector<CharRef>& Candidates(int row) const { return m_candidates.at(m_rows.at(row).star); }
    // Whether any row has chosen it.
    bool IsTaken(const CharRef& candidate) const;
    // Whether a material has been given levels that would be lost with it.
    bool SpendsRaised() const;
    // The gold for the rows that are complete.
    int Cost() const;

    // Chooses a candidate or lets it go. Nobody is chosen who is busy, locked, taken or one too many.
    void Flip(int row, const CharRef& candidate);
    // Completes a row, as far as there are free candidates of rarity N below their highest level.
    Filling Fill(int row);

private:
    bool IsFree(const CharRef& candidate) const { return !candidate->CheckCharBusy(true) && !IsTaken(candidate); }

    std::vector<StarUpInfo> m_rows;
    // By star.
    std::map<int, std::vector<CharRef>> m_candidates;
};
