// Everything that can be owned, and the recipes that make one item of others.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

// The inventory's tabs.
FLAG_ENUM(InvenCategory, HIDE = 0, MATERIAL = 2, CONSUME = 4, SOULSTONE = 8, ARTIFACT = 16, ALL = 2147483647);

// How many of an item can be used at once: with CHAR as many as there are free character places, with SELECT one.
ENUM(CheckType, NONE, CHAR, SELECT, ALL);

// A stage that drops an item.
struct ObtainableDungeon {
    RECORD(ObtainableDungeon);

    ObtainableDungeon() = default;
    // From "kind-chapter-index". Without a stage id, chapters count as having ten stages each.
    explicit ObtainableDungeon(std::string_view text);
    ObtainableDungeon(std::string_view text, int stage_id);

    std::string FIELD(m_str_stage);  // "3-7"
    int FIELD(m_n_chapter_id);
    int FIELD(m_n_stage_index);
    int FIELD(m_n_stage_id);
};

struct JoItemInfoRow {
    RECORD(JoItemInfoRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    void Complete(const Cells& cells);

    // What stands before the first "_"; NONE when nothing does.
    static CheckType BundleCheck(std::string_view text);

    std::string FIELD(rcode, KEY);
    ItemCategory FIELD(item_category);
    std::string FIELD(unique_id);
    int FIELD(locale_id, Column("locale_id"));
    InvenCategory FIELD(inven_category, Column("category", AnyCase));
    int FIELD(sort_order, Column("sort_order"));
    Rarity FIELD(rarity, Column("item_rarity"));
    int FIELD(sell_gold, Column("shop_sell_gold"));
    // At most one of these three says where the item comes from: stages, a text, or a screen.
    std::vector<ObtainableDungeon> FIELD(arr_obtainable_dungeon);
    int FIELD(unobtainable_locale_id);
    ContentsType FIELD(content_type);
    CheckType FIELD(m_check_type, Column("bundle_check", BundleCheck));
    std::string FIELD(sprite_name, Atlas("spr_name"));
    std::string FIELD(atlas_name, Atlas("atlas_name"));
    std::string FIELD(shop_sprite_name, Column("shop_spr_name"));
    std::string FIELD(shop_atlas_name, Atlas("shop_atlas_name"));
};
using JoItemInfo = DictionaryTable<JoItemInfoRow>;

ENUM(CombineGroup, COMBINE = 1, SOULSTONE = 2);

struct JoItemCombineRow {
    RECORD(JoItemCombineRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    void Complete(const Cells& cells);

    int FIELD(m_n_id, KEY, Column("id"));
    int FIELD(m_n_gold_cost, Column("gold_cost"));
    ItemInfo FIELD(m_result, ItemCells("result_rcode", "amount"));
    std::vector<ItemInfo> FIELD(m_l_materials);  // up to three
    CombineGroup FIELD(m_group);                 // the cell holds its number
};
using JoItemCombine = Table<JoItemCombineRow>;

}  // namespace GameData
