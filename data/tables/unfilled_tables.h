// Tables that the asset carries, though no sheet fills them today.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

// Maps sheet columns to typed fields for upgrade costs, class equipment and a few smaller lists.
// The rows have no Complete step and no key column, so a field holds just what its own columns
// give. Each row type is wrapped in a Table under its name without "Row", and its Guard sets which
// failures are caught and what is told about them.
struct JoCharReplaceRow {
    RECORD(JoCharReplaceRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(star, Column("star"));
    int FIELD(char_s, Column("char_s"));
};
using JoCharReplace = Table<JoCharReplaceRow>;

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
using JoSkillArtifactUpgrade = Table<JoSkillArtifactUpgradeRow>;

ENUM(EQUIP_TYPE, WEAPON, HELMET, ARMOR, SHOES, ACC1, ACC2);

struct JoClassEquipRow {
    RECORD(JoClassEquipRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(id, Column("id"));
    // AnyCase lets the cell differ from the enum's name in upper and lower case, as it does for
    // the type below.
    ClassType FIELD(char_class, Column("char_class", AnyCase));
    EQUIP_TYPE FIELD(type, Column("equip_type", AnyCase));
    int FIELD(grade, Column("grade"));
    std::vector<DeltaStat> FIELD(arr_stat, Column("main_equip_stat"));
    // Gathered from six numbered columns into one list.
    std::vector<std::string> FIELD(arr_slots, Numbered("equip_slot{0}:ITEM_INFO", 6));
    std::string FIELD(atlas_name, Atlas("atlas_name"));
};
using JoClassEquip = Table<JoClassEquipRow>;

struct JoClassEquipEnchantRow {
    RECORD(JoClassEquipEnchantRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(enchant, Column("enchant"));
    // The costs here are read from columns whose names end in _amount, so renaming a field leaves
    // the sheet's column as it is.
    int FIELD(main_equip_cost, Column("main_equip_amount"));
    int FIELD(sub_equip_cost, Column("sub_equip_amount"));
    int FIELD(equip_gold_cost, Column("equip_gold_amount"));
};
using JoClassEquipEnchant = Table<JoClassEquipEnchantRow>;

struct JoClassEquipUpgradeRow {
    RECORD(JoClassEquipUpgradeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(grade, Column("grade"));
    // The column says enchant where the field says gold; the string is what ties the two together.
    int FIELD(class_gold, Column("class_enchant"));
    int FIELD(equip_gold, Column("equip_enchant"));
};
using JoClassEquipUpgrade = Table<JoClassEquipUpgradeRow>;

}  // namespace GameData
