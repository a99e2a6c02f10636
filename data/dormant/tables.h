// Tables that no sheet fills and no asset carries.
#pragma once

#include <vector>

#include "data/table.h"

namespace GameData {

struct JoArtifactStatRow {
    RECORD(JoArtifactStatRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(enchant, Column("enchant"));
    std::vector<DeltaStat> FIELD(weapon_stat, Column("weapon_stat"));
    std::vector<DeltaStat> FIELD(armor_stat, Column("armor_stat"));
};

struct JoArtifactStat : Table<JoArtifactStatRow> {
    RECORD(JoArtifactStat, Table<JoArtifactStatRow>);

    const Row* GetArtifactstatrowEnchant(int enchant) const;
};

struct JoDemoDefaultPartyPresetRow {
    RECORD(JoDemoDefaultPartyPresetRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(id, Column("id"));
    std::vector<int> FIELD(arr_char_ids, Numbered("char_{0}_no", 7));
    int FIELD(formation_id, Column("formation_id"));
};
using JoDemoDefaultPartyPreset = Table<JoDemoDefaultPartyPresetRow>;

struct JoDemoEnemyPartyPresetRow : JoDemoDefaultPartyPresetRow {
    RECORD(JoDemoEnemyPartyPresetRow, JoDemoDefaultPartyPresetRow);
};
using JoDemoEnemyPartyPreset = Table<JoDemoEnemyPartyPresetRow>;

// A bonus for owning three certain characters. It has no columns.
struct JoFateTermsCharRow {
    RECORD(JoFateTermsCharRow);

    int FIELD(id);
    std::vector<int> FIELD(l_terms_char_id);
    DeltaStat FIELD(activation_stat);
};

struct JoFateTermsChar : Table<JoFateTermsCharRow> {
    RECORD(JoFateTermsChar, Table<JoFateTermsCharRow>);

    const Row* GetFateTermsRow(int id) const;
    // The first row of each trio of characters.
    RowList<Row> GetFateTermsAllList() const;
};

}  // namespace GameData
