// A character's equipment: its pieces and what enchanting and levelling them costs.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

// The pieces of one enchant step and what they add.
struct Enchant {
    RECORD(Enchant);

    void Complete(const Cells& cells);

    std::vector<std::string> FIELD(l_spr_name);
    std::vector<std::string> FIELD(l_atlas_name);
    std::vector<DeltaStat> FIELD(l_stat);
};

struct JoCharEquipStatRow {
    RECORD(JoCharEquipStatRow);

    Tier FIELD(tier, Column("tier", TierList));
    ClassType FIELD(class_type, Column("class", GetClassTypeFromString));
    std::vector<Enchant> FIELD(l_equip, Column("equips"));  // by enchant step, from 0
};
using JoCharEquipStat = Table<JoCharEquipStatRow>;

// The price of one enchant step, and the level limit that it brings.
struct EnchantInfo {
    RECORD(EnchantInfo);

    int FIELD(gold_cost, Column("gold_cost"));
    int FIELD(max_lv, Column("equip_max_lv"));
};

struct JoCharEquipEnchantRow {
    RECORD(JoCharEquipEnchantRow);

    Rarity FIELD(rarity, Column("rarity"));
    std::vector<EnchantInfo> FIELD(l_enchant_info, Column("enchant", Pairs));  // by enchant step, from 0
};
using JoCharEquipEnchant = Table<JoCharEquipEnchantRow>;

struct JoCharEquipLvUpRow {
    RECORD(JoCharEquipLvUpRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(equip_lv, KEY, Column("EQUIP_LV"));
    int FIELD(gold_cost, Column("gold_cost"));
    ItemInfo FIELD(material, ItemCellsIfAny("level_up_item:ITEM_INFO", "amount"));
};
using JoCharEquipLvUp = Table<JoCharEquipLvUpRow>;

}  // namespace GameData
