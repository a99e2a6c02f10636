/*
 * Splits an rcode into category and id, or joins the two into an rcode, and tells random boxes by
 * their category.
 */
#include "data/item_info.h"

#include "base/text.h"

using GameData::ItemCategory;

ItemInfo::ItemInfo(std::string_view rcode, int quantity) : m_rcode(rcode), m_n_quantity(quantity) {
    const size_t colon = rcode.find(':');
    // Without a colon substr takes the whole text, so "GOLD" still finds its category and the id
    // stays empty.
    m_category = ParseEnum<ItemCategory>(rcode.substr(0, colon)).value_or(ItemCategory::NONE);
    if (colon != std::string_view::npos) m_id = rcode.substr(colon + 1);
}

ItemInfo::ItemInfo(ItemCategory category, std::string_view id, int quantity)
    : m_rcode(Text::Fill("{0}:{1}", category, id)), m_n_quantity(quantity), m_category(category), m_id(id) {}

bool ItemInfo::IsCharRBox() const {
    // Both ranges rest on the order of the enumerators in ItemCategory: a value inserted between
    // two bounds counts as a box too.
    return (m_category >= ItemCategory::CHAR_RBOX_ALL && m_category <= ItemCategory::CHAR_RBOX_N) ||
           (m_category >= ItemCategory::CHAR_RBOX_SSR_DLR && m_category <= ItemCategory::CHAR_RBOX_SSR_SUP);
}

bool ItemInfo::IsArtiRBox() const {
    return m_category >= ItemCategory::ARTI_RBOX_ALL && m_category <= ItemCategory::ARTI_RBOX_N;
}
