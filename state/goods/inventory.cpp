/*
 * Adds, takes and looks up held items by rcode, and keeps the tabs' marks in step with them. Add
 * tops up an existing record or makes one from the item's table row, then lights the mark of its
 * tab. The soul stones' mark is different: it depends on whether a recipe can be filled, so Add
 * and Remove have it worked out again from the whole list. The tables must be loaded.
 */
#include "state/goods/inventory.h"

#include <algorithm>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/present.h"

using namespace GameData;

namespace {

bool& ArtifactMark(Inventory& inventory, ItemCategory category) {
    return category == ItemCategory::ARTI_WPN ? inventory.m_b_arti_wpn_noti_mark : inventory.m_b_arti_arm_noti_mark;
}

void MarkAddition(Inventory& inventory, const InvenItemInfo& item) {
    switch (item.m_inven_category) {
        case InvenCategory::MATERIAL: inventory.m_b_material_noti_mark = true; break;
        case InvenCategory::CONSUME: inventory.m_b_consume_noti_mark = true; break;
        case InvenCategory::ARTIFACT: ArtifactMark(inventory, item.m_item_info.m_category) = true; break;
        case InvenCategory::SOULSTONE:
            // More stones can't make a recipe impossible, so a mark that is lit needs no new
            // check.
            if (!inventory.m_b_soulstone_noti_mark) inventory.CheckEnableSummon();
            break;
        default: break;
    }
}

// Gives back how many fitted.
int TopUp(InvenItemInfo& held, int amount) {
    int& quantity = held.m_item_info.m_n_quantity;
    const int limit = Tables().ConstData().max_item;
    // The sum is taken in 64 bits so that it can't overflow. With a limit of 99, adding 10 to 95
    // leaves 99 and gives back 99 - 95 = 4. A record already above the limit is brought down to
    // it, and the max turns the negative difference into 0.
    if (int64_t{quantity} + amount > limit) return std::max(limit - std::exchange(quantity, limit), 0);
    quantity += amount;
    held.m_b_is_new = true;
    return amount;
}

}  // namespace

ItemRef Inventory::GetInvenItem(std::string_view rcode) const {
    for (const ItemRef& item : m_l_inven_items) {
        if (item->m_item_info.m_rcode == rcode) return item;
    }
    return nullptr;
}

int Inventory::GetInvenItemAmount(std::string_view rcode) const {
    const ItemRef item = GetInvenItem(rcode);
    return item ? item->m_item_info.m_n_quantity : 0;
}

std::vector<ItemRef> Inventory::GetInvenItemUseCategory(InvenCategory tab) const {
    std::vector<ItemRef> items = m_l_inven_items;
    std::erase_if(items, [&](const ItemRef& item) { return item->m_inven_category != tab; });
    return items;
}

int Inventory::Add(const ItemInfo& item) {
    if (const ItemRef held = GetInvenItem(item.m_rcode)) {
        const int fitted = TopUp(*held, item.m_n_quantity);
        MarkAddition(*this, *held);
        return fitted;
    }
    if (const JoItemInfoRow* row = Tables().GetItemInfoRow(item.m_rcode)) {
        m_l_inven_items.emplace_back(InvenItemInfo{.m_item_info = item,
                                                   .m_inven_category = row->inven_category,
                                                   .m_n_sort_order = row->sort_order,
                                                   .m_n_locale_id = row->locale_id,
                                                   .m_rarity = row->rarity,
                                                   .m_b_is_new = true});
        // Comes after the record is in the list, because the soul stones' check looks its
        // materials up there.
        MarkAddition(*this, *m_l_inven_items.back());
    }
    return item.m_n_quantity;
}

void Inventory::Remove(const ItemInfo& item) {
    const ItemRef held = GetInvenItem(item.m_rcode);
    if (!held) return Log::Error("{0} was taken, but is not held", item.m_rcode);
    int& quantity = held->m_item_info.m_n_quantity;
    // The clamp keeps the count from going below 0 and makes a negative amount take nothing:
    // taking 5 from 3 takes 3, and the record goes.
    quantity -= std::clamp(item.m_n_quantity, 0, std::max(quantity, 0));
    if (quantity <= 0) std::erase(m_l_inven_items, held);
    // held still refers to the record after the list has dropped it. Taking stones can only put
    // the mark out, so an unlit one is left alone.
    if (held->m_inven_category == InvenCategory::SOULSTONE && m_b_soulstone_noti_mark) CheckEnableSummon();
}

void Inventory::CheckEnableSummon() {
    const auto is_held = [this](const ItemInfo& material) {
        const ItemRef held = GetInvenItem(material.m_rcode);
        return held && held->m_item_info.m_n_quantity >= material.m_n_quantity;
    };
    // Recipes of the group COMBINE don't count for this mark. In the others, each material must be
    // held in its full amount.
    m_b_soulstone_noti_mark = std::ranges::any_of(Tables().m_combine.Rows(), [&](const JoItemCombineRow& recipe) {
        return recipe.m_group != CombineGroup::COMBINE && std::ranges::all_of(recipe.m_l_materials, is_held);
    });
}

void Inventory::RefreshArtifactMark(ItemCategory category) {
    // With &= the mark can go out here but never light up.
    ArtifactMark(*this, category) &= std::ranges::any_of(m_l_inven_items, [&](const ItemRef& item) {
        return item->m_item_info.m_category == category && item->m_b_is_new;
    });
}
