/*
 * Finds rows by comparing one to three fields for equality, so of duplicate rows the first wins.
 * Some lookups pass their result through LogMiss with a message; the others return it without a
 * log.
 */
#include "data/tables/dormant_tables.h"

#include <array>
#include <set>

#include "data/lookups/query.h"

namespace GameData {

const JoSkillArtifactUpgradeRow* JoSkillArtifactUpgrade::GetSkillArtifactRow(Rarity rarity, int upgrade) const {
    return LogMiss(First(*this, Is(&Row::rarity, rarity), Is(&Row::upgrade, upgrade)), "Not Found");
}

const JoClassEquipRow* JoClassEquip::GetEquipRow(ClassType char_class, EQUIP_TYPE type, int grade) const {
    const Row* row = First(*this, Is(&Row::char_class, char_class), Is(&Row::type, type), Is(&Row::grade, grade));
    return LogMiss(row, "equip_row의 해당 ROW가 없다.");
}

const JoClassEquipEnchantRow* JoClassEquipEnchant::GetEnchantInfo(int enchant) const {
    return LogMiss(First(*this, Is(&Row::enchant, enchant)), "Enchant 정보가 없음.");
}

const JoClassEquipUpgradeRow* JoClassEquipUpgrade::GetUpgradeRow(int grade) const {
    return First(*this, Is(&Row::grade, grade));
}

const JoArtifactStatRow* JoArtifactStat::GetArtifactstatrowEnchant(int enchant) const {
    return First(*this, Is(&Row::enchant, enchant));
}

const JoFateTermsCharRow* JoFateTermsChar::GetFateTermsRow(int id) const {
    return First(*this, Is(&Row::id, id));
}

RowList<JoFateTermsCharRow> JoFateTermsChar::GetFateTermsAllList() const {
    std::set<std::array<int, 3>> trios;
    // The test has memory: insert().second is true just for a trio not met before. Ids {1,2,3},
    // {1,2,3}, {3,2,1} keep the first and third rows, as order counts. at() throws on a row with
    // fewer than three ids, and ids past the third are ignored.
    return All(*this, [&](const Row& row) {
        const std::vector<int>& ids = row.l_terms_char_id;
        return trios.insert({ids.at(0), ids.at(1), ids.at(2)}).second;
    });
}

}  // namespace GameData
