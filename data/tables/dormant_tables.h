// Tables that no sheet fills today. The asset carries the first five, empty; the container doesn't hold the others.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

struct JoCharReplaceRow {
    RECORD(JoCharReplaceRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(star, Column("star"));
    int FIELD(char_s, Column("char_s"));
};
using JoCharReplace = Table<JoCharReplaceRow>;

// One step's prices, found by rarity and upgrade together. The artifact and the skill each have
// their own main, sub and gold amounts, so one row serves either kind of upgrade.
struct JoSkillArtifactUpgradeRow {
    RECORD(JoSkillArtifactUpgradeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(upgrade, Column("upgrade"));
    int FIELD(main_artifact_amount, Column("main_artifact_amount"));
    int FIELD(sub_artifact_amount, Column("sub_artifact_amount"));
    int FIELD(artifact_gold_amount, Column("artifact_gold_amount"));
    int FIELD(main_skill_amount, Column("main_skill_amount"));
    int FIELD(sub_skill_amount, Column("sub_skill_amount"));
    int FIELD(skill_gold_amount, Column("skill_gold_amount"));
};

// Derives from Table instead of aliasing it, because it adds a lookup of its own.
struct JoSkillArtifactUpgrade : Table<JoSkillArtifactUpgradeRow> {
    RECORD(JoSkillArtifactUpgrade, Table<JoSkillArtifactUpgradeRow>);

    // A miss is logged.
    const Row* GetSkillArtifactRow(Rarity rarity, int upgrade) const;
};

ENUM(EQUIP_TYPE, WEAPON, HELMET, ARMOR, SHOES, ACC1, ACC2);

// GetEquipRow picks a row by char_class, type and grade together; id takes no part in that search.
// If two rows share all three values, the first is found.
struct JoClassEquipRow {
    RECORD(JoClassEquipRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(id, Column("id"));
    ClassType FIELD(char_class, Column("char_class", AnyCase));
    // Read from equip_type, not from a column of the field's own name. AnyCase lets a cell differ
    // from the enumerator in case, as Weapon does from WEAPON.
    EQUIP_TYPE FIELD(type, Column("equip_type", AnyCase));
    int FIELD(grade, Column("grade"));
    std::vector<DeltaStat> FIELD(arr_stat, Column("main_equip_stat"));
    // Gathers six columns into one list, with the slot's number in place of {0}. The pattern and
    // the count must both agree with the sheet's headings.
    std::vector<std::string> FIELD(arr_slots, Numbered("equip_slot{0}:ITEM_INFO", 6));
    std::string FIELD(atlas_name, Atlas("atlas_name"));
};

struct JoClassEquip : Table<JoClassEquipRow> {
    RECORD(JoClassEquip, Table<JoClassEquipRow>);

    // A miss is logged.
    const Row* GetEquipRow(ClassType char_class, EQUIP_TYPE type, int grade) const;
};

struct JoClassEquipEnchantRow {
    RECORD(JoClassEquipEnchantRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(enchant, Column("enchant"));
    // The string binds the field to its column, so the field can say cost where the sheet says
    // amount.
    int FIELD(main_equip_cost, Column("main_equip_amount"));
    int FIELD(sub_equip_cost, Column("sub_equip_amount"));
    int FIELD(equip_gold_cost, Column("equip_gold_amount"));
};

struct JoClassEquipEnchant : Table<JoClassEquipEnchantRow> {
    RECORD(JoClassEquipEnchant, Table<JoClassEquipEnchantRow>);

    // A miss is logged.
    const Row* GetEnchantInfo(int enchant) const;
};

// Both gold prices hang on the grade, although the columns they come from are named for
// enchanting.
struct JoClassEquipUpgradeRow {
    RECORD(JoClassEquipUpgradeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(grade, Column("grade"));
    int FIELD(class_gold, Column("class_enchant"));
    int FIELD(equip_gold, Column("equip_enchant"));
};

struct JoClassEquipUpgrade : Table<JoClassEquipUpgradeRow> {
    RECORD(JoClassEquipUpgrade, Table<JoClassEquipUpgradeRow>);

    const Row* GetUpgradeRow(int grade) const;
};

// One row serves weapons and armor alike: a single lookup by enchant gives both stat lists, and
// the caller then picks the one for its piece.
struct JoArtifactStatRow {
    RECORD(JoArtifactStatRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(enchant, Column("enchant"));
    std::vector<DeltaStat> FIELD(weapon_stat, Column("weapon_stat"));
    std::vector<DeltaStat> FIELD(armor_stat, Column("armor_stat"));
};

struct JoArtifactStat : Table<JoArtifactStatRow> {
    RECORD(JoArtifactStat, Table<JoArtifactStatRow>);

    // Leaves no log on a miss, so the caller has to notice it.
    const Row* GetArtifactstatrowEnchant(int enchant) const;
};

struct JoDemoDefaultPartyPresetRow {
    RECORD(JoDemoDefaultPartyPresetRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(id, Column("id"));
    // Seven columns, with the number in the middle of the name: for 3 the column is char_3_no.
    std::vector<int> FIELD(arr_char_ids, Numbered("char_{0}_no", 7));
    int FIELD(formation_id, Column("formation_id"));
};
using JoDemoDefaultPartyPreset = Table<JoDemoDefaultPartyPresetRow>;

// Has the same fields and columns as the default party's row. Being a type of its own, it makes
// its table a distinct type too, so the two presets can't be passed for each other.
struct JoDemoEnemyPartyPresetRow : JoDemoDefaultPartyPresetRow {
    RECORD(JoDemoEnemyPartyPresetRow, JoDemoDefaultPartyPresetRow);
};
using JoDemoEnemyPartyPreset = Table<JoDemoEnemyPartyPresetRow>;

// A bonus for owning three certain characters. It has no columns.
struct JoFateTermsCharRow {
    RECORD(JoFateTermsCharRow);

    int FIELD(id);
    // Needs at least three ids, since GetFateTermsAllList reads the first three with at(). It also
    // compares them in order, so the same characters listed differently count as another trio.
    std::vector<int> FIELD(l_terms_char_id);
    DeltaStat FIELD(activation_stat);
};

struct JoFateTermsChar : Table<JoFateTermsCharRow> {
    RECORD(JoFateTermsChar, Table<JoFateTermsCharRow>);

    // Searches by id alone, so it also reaches rows that GetFateTermsAllList drops as repeats of a
    // trio.
    const Row* GetFateTermsRow(int id) const;
    // The first row of each trio of characters.
    RowList<Row> GetFateTermsAllList() const;
};

}  // namespace GameData
