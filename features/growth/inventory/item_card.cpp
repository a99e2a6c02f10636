/*
 * Fills the card from an item and its table row; MarkAsWorn has to come after UpdateView, which
 * writes the same label.
 */
#include "features/growth/inventory/item_card.h"

#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ItemCard);

void ItemCard::UpdateView(const ItemInfo& item) {
    const GameData::JoItemInfoRow* row = Tables().GetItemInfoRow(item.m_rcode);
    // An rcode without a row leaves the card as it was.
    if (!row) return;
    m_thumb->UpdateViewForItem({item.m_rcode, 0});
    SetText(m_title, TextKey{LocaleSheet::ITEM_NAME, row->locale_id});
    SetText(m_quantity, item.m_n_quantity > 0 ? QuantityText(item.m_n_quantity) : "");
    // Takes back the colour that MarkAsWorn may have left.
    m_quantity->SetColor(Color::White());
    if (m_description) SetText(m_description, TextKey{LocaleSheet::ITEM_TEXT, row->locale_id});
}

void ItemCard::MarkAsWorn() const {
    SetText(m_quantity, "E");
    m_quantity->SetColor(ColorPreset::inven_equip);
}
