/*
 * Fills a row of inventory cells through a drawing callback from the caller, and sends a tap on a
 * cell to the action it was last given.
 */
#include "features/growth/inventory/si_inven_item_wdgt.h"

#include "state/goods/inventory.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ku_marquee_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(InventoryCell);
REGISTER_COMPONENT(SiInvenItemWdgt);

void InventoryCell::Init() {
    // The lambda looks up m_on_tap at the time of the tap, so registering it once is enough for
    // every later UpdateView.
    m_thumb->EnableClickButton([this] { m_on_tap(); });
}

void InventoryCell::UpdateView(const InvenItemInfo& item, const CellLook& look, TapAction<> on_tap) {
    // A cell that cannot be selected gets an empty action, which also clears the one left from the
    // item it showed before.
    m_on_tap = look.can_be_selected ? std::move(on_tap) : TapAction<>();
    m_thumb->UpdateViewForItem(item.m_item_info, {.is_dimmed = !look.can_be_selected});
    if (look.is_worn) m_thumb->SetQuantity(0);
    SetText(m_name, TextKey{LocaleSheet::ITEM_NAME, item.m_n_locale_id});
    m_name->SetColor(look.name_color);
    m_marquee->Init();
    m_marquee->ChangeSubLabelColor(look.name_color);
    SetShown(m_worn, look.is_worn);
    SetShown(m_new, item.m_b_is_new);
    SetShown(m_selection, look.is_selected && look.can_be_selected);
}

void SiInvenItemWdgt::UpdateData(int row, size_t entry_count,
                                 const std::function<void(InventoryCell&, int index)>& draw) const {
    DrawCells(m_cells, row, entry_count, draw);
}
