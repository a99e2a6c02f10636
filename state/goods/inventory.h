// The items that the player holds.
#pragma once

#include <string_view>
#include <vector>

#include "data/item_info.h"
#include "data/tables/item_tables.h"
#include "state/shared.h"

// One kind of held item, with what lists need of its table row.
struct InvenItemInfo {
    RECORD(InvenItemInfo);

    ItemInfo FIELD(m_item_info);
    GameData::InvenCategory FIELD(m_inven_category);
    int FIELD(m_n_sort_order);
    int FIELD(m_n_locale_id);
    GameData::Rarity FIELD(m_rarity);
    bool FIELD(m_b_is_new);
};

using ItemRef = Shared<InvenItemInfo>;

// Everything that is counted and is no currency: materials, boxes, soul stones, artifact pieces. The marks are the
// tabs' red dots; the screens clear them.
struct Inventory {
    RECORD(Inventory);

    // The record of this rcode, or none.
    ItemRef GetInvenItem(std::string_view rcode) const;
    int GetInvenItemAmount(std::string_view rcode) const;
    // The items of one tab.
    std::vector<ItemRef> GetInvenItemUseCategory(GameData::InvenCategory tab) const;

    // Gives back how many there was room for.
    int Add(const ItemInfo& item);
    // Taking all, or more, removes the record. An item that isn't held is logged.
    void Remove(const ItemInfo& item);
    void ResetInvenLists() { m_l_inven_items.clear(); }
    // Lights the soul stones' mark when some character can be made of them, and else puts it out.
    void CheckEnableSummon();
    // Puts out the mark of ARTI_WPN or ARTI_ARM when none of those pieces is new any more.
    void RefreshArtifactMark(GameData::ItemCategory category);

    std::vector<ItemRef> FIELD(m_l_inven_items);
    bool m_b_soulstone_noti_mark = false;
    bool m_b_material_noti_mark = false;
    bool m_b_consume_noti_mark = false;
    bool m_b_arti_wpn_noti_mark = false;
    bool m_b_arti_arm_noti_mark = false;
};
