/*
 * Scans two tables row by row, without an index; among rows with the same key the first in table
 * order wins.
 */
#include "data/dormant/tables.h"

#include <array>
#include <set>

#include "data/lookups/query.h"

namespace GameData {

const JoArtifactStatRow* JoArtifactStat::GetArtifactstatrowEnchant(int enchant) const {
    return First(*this, Is(&Row::enchant, enchant));
}

const JoFateTermsCharRow* JoFateTermsChar::GetFateTermsRow(int id) const {
    return First(*this, Is(&Row::id, id));
}

RowList<JoFateTermsCharRow> JoFateTermsChar::GetFateTermsAllList() const {
    std::set<std::array<int, 3>> trios;
    return All(*this, [&](const Row& row) {
        const std::vector<int>& ids = row.l_terms_char_id;
        // Order counts: 1, 2, 3 and 3, 2, 1 are two trios. A row with fewer than three ids raises
        // std::out_of_range.
        return trios.insert({ids.at(0), ids.at(1), ids.at(2)}).second;
    });
}

}  // namespace GameData
