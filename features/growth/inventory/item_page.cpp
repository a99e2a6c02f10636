/*
 * Lists the items of one category and offers to sell or use the chosen one. Tab, order and
 * selection are the state: UpdateInvens rebuilds the list from them and then redraws the side
 * menu. The selection is kept as an rcode and looked up in the inventory when needed, so an item
 * that is gone is found missing instead of being held on to. While the page is hidden its tab is
 * HIDE, which turns updates into nothing.
 */
#include "features/growth/inventory/item_page.h"

#include "features/common/sort_drop_down.h"
#include "features/growth/inventory/item_card.h"
#include "features/growth/inventory/si_inven_item_wdgt.h"
#include "features/growth/inventory/update_item_get_info_preview.h"
#include "features/growth/items/item_use.h"
#include "net/goods/item_requests.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/color_preset.h"
#include "ui/count_chooser.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ItemPage);

using GameData::CheckType;
using GameData::ContentsType;
using GameData::COST_TYPE;

namespace {

constexpr UiText NOT_FOR_SALE{1147};

int FreeCharacterPlaces() {
    // Can fall to 0 when the roster fills its room; UseLimit still answers at least 1 then.
    return Player().profile().m_n_total_char_inven_count - Player().roster.GetOwnCharCount();
}

}  // namespace

void ItemPage::Init() {
    // The list counts in rows, not items, and a row is handed DrawCell to fill its cells.
    m_list->Initialize<SiInvenItemWdgt>([this](SiInvenItemWdgt& row, int index) {
        row.UpdateData(index, m_l_inven_item.size(), std::bind_front(&ItemPage::DrawCell, this));
    });
    m_sorting->on_chosen.Add(this, [this](SortChoice choice) {
        m_clicked_sort_type = SortOf(choice);
        UpdateInvens(true);
    });
    m_sale_count->on_changed.Add(this, [this] { ShowSaleTotal(); });
    SetCurrenyLabelColor(*m_sale_total, COST_TYPE::GOLD);
}

// The first tap on the rarity sorts downward.
void ItemPage::Open(ContentsType content) {
    // Cleared before ShowTab, so that no manual is started while the page is still sliding in;
    // OnArrived makes up for it.
    m_has_arrived = false;
    // Choosing rarity upward and then recency leaves rarity with a remembered direction for the
    // next tap to turn. The tab is still HIDE here, so UpdateInvens would do nothing if these
    // choices set it off.
    m_sorting->Choose({BY_RARITY, true});
    m_sorting->Choose({BY_RECENCY});
    ShowTab(content == ContentsType::INVENTORY_SOULSTONE ? Tab::SOULSTONE
            : content == ContentsType::INVENTORY_CONSUME ? Tab::CONSUME
                                                         : Tab::MATERIAL);
}

void ItemPage::OnArrived() {
    m_has_arrived = true;
    CheckAndPlayManual();
}

void ItemPage::Refresh() {
    // What is open and both counts are read before UpdateInvens, because UpdateSideMenu hides the
    // sources and OfferDeed opens the counters afresh.
    const bool shows_sources = m_sources->IsShown();
    const int to_sell = m_sale_count->Count(), to_use = m_use_count->Count();
    UpdateInvens(false);
    // The chosen item may be used up by now, and then there are no counts to bring back.
    if (!Selected()) return;
    m_sale_count->Choose(to_sell);
    m_use_count->Choose(to_use);
    ShowSaleTotal();
    if (shows_sources) OnClick_btn_get_info();
}

void ItemPage::GoTo(ContentsType content) {
    // Not set silently, unlike in ShowTab: the toggle's handler is what switches the tab.
    if (content == ContentsType::INVENTORY_CONSUME) m_consume_tab->Set(true);
}

void ItemPage::OnDisableProcess() {
    // From here on a late callback, such as the one after a use, finds nothing to update.
    m_current_tab = Tab::HIDE;
    m_sorting->FlipDirections();
    for (const ItemRef& item : Player().inventory.m_l_inven_items) {
        if (item->m_inven_category != Tab::ARTIFACT) item->m_b_is_new = false;
    }
}

void ItemPage::OnTab(bool on, Tab tab) {
    // A toggle that goes off reports as well; only the one that goes on may switch the tab.
    if (on) ShowTab(tab);
}

void ItemPage::ShowTab(Tab tab) {
    // Set first, since the calls below read it. The toggle is set silently, so that its handler
    // does not lead back here.
    m_current_tab = tab;
    (tab == Tab::MATERIAL ? m_material_tab : tab == Tab::CONSUME ? m_consume_tab : m_soulstone_tab)->SetSilently(true);
    UpdateRedDot();
    UpdateInvens(true);
    if (m_has_arrived) CheckAndPlayManual();
}

// The dot of the present tab stays until the next switch.
void ItemPage::UpdateRedDot() const {
    Inventory& inventory = Player().inventory;
    SetShown(m_material_dot, inventory.m_b_material_noti_mark);
    SetShown(m_consume_dot, inventory.m_b_consume_noti_mark);
    // The marks belong to the inventory, not the page, so clearing them outlasts this showing.
    if (m_current_tab == Tab::MATERIAL) inventory.m_b_material_noti_mark = false;
    if (m_current_tab == Tab::CONSUME) inventory.m_b_consume_noti_mark = false;
}

void ItemPage::CheckAndPlayManual() const {
    if (m_current_tab == Tab::CONSUME) Stories::PlayManualOnce(GameData::TutorialType::INVENTORY_CONSUME);
}

void ItemPage::UpdateInvens(bool from_start) {
    if (m_current_tab == Tab::HIDE) return;
    m_l_inven_item = Player().inventory.GetInvenItemUseCategory(m_current_tab);
    SortItems(m_l_inven_item, m_clicked_sort_type);
    // Without from_start the old rcode stays, even if its item has left the list; Selected then
    // finds none and the side menu empties.
    if (from_start) m_selected = m_l_inven_item.empty() ? "" : m_l_inven_item.front()->m_item_info.m_rcode;
    m_list->Refresh(RowsFor(m_l_inven_item.size(), COLUMN_COUNT), from_start);
    UpdateSideMenu();
}

void ItemPage::DrawCell(InventoryCell& cell, int index) {
    const InvenItemInfo& item = *m_l_inven_item[index];
    const std::string& rcode = item.m_item_info.m_rcode;
    const bool is_selected = rcode == m_selected;
    const CellLook look{is_selected ? ColorPreset::font_orange : ColorPreset::font_white, is_selected};
    // The rcode is captured as a copy, because by the time of a tap the list may have been rebuilt
    // and the index may mean another item.
    cell.UpdateView(item, look, [this, rcode] { Select(rcode); });
}

void ItemPage::Select(const std::string& rcode) {
    // Stores the new choice and compares the old one in a single step. A tap on the item already
    // chosen changes nothing, so its counts stay.
    if (std::exchange(m_selected, rcode) == rcode) return;
    m_list->Redraw();
    UpdateSideMenu();
}

ItemRef ItemPage::Selected() const {
    return Player().inventory.GetInvenItem(m_selected);
}

void ItemPage::UpdateSideMenu() const {
    // Soul stones count as no item here, which hides the info and the buttons and leaves only
    // their hint.
    const ItemRef item = m_current_tab == Tab::SOULSTONE ? nullptr : Selected();
    const GameData::JoItemInfoRow* row = item ? Tables().GetItemInfoRow(m_selected) : nullptr;
    SetShown(m_info, row != nullptr);
    SetShown(m_sources, false);
    SetShown(m_soulstone_hint, m_current_tab == Tab::SOULSTONE);
    SetShown(m_sale, row && m_current_tab == Tab::MATERIAL && row->sell_gold != 0);
    SetShown(m_use, row && m_current_tab == Tab::CONSUME);
    // Past this point both the item and its row exist; the code below uses them untested.
    if (!row) return;

    m_card->UpdateView(item->m_item_info);
    SetCurrencyIcon(*m_price_icon, COST_TYPE::GOLD, row->sell_gold != 0);
    SetText(m_price, row->sell_gold != 0 ? SetNumberAddComma(row->sell_gold) : std::string(NOT_FOR_SALE));
    OfferDeed(item->m_item_info, *row);
}

// What is good for nothing but use starts at the most that can be used.
void ItemPage::OfferDeed(const ItemInfo& item, const GameData::JoItemInfoRow& row) const {
    m_sale_count->Open(1, item.m_n_quantity);
    // The price has changed with the item, so the total is redrawn even if the count is the same
    // as before.
    ShowSaleTotal();

    const bool is_counted = row.m_check_type != CheckType::NONE;
    const int limit = UseLimit(item, row.m_check_type, FreeCharacterPlaces());
    SetShown(m_use_count, is_counted);
    // A counted stack of 30 without a sale price starts at 30 of 30; with a price it starts at 1.
    // An uncounted item hides the chooser but still has it at 1, which OnClick_btn_use reads.
    m_use_count->Open(is_counted && row.sell_gold == 0 ? limit : 1, limit);
}

void ItemPage::ShowSaleTotal() const {
    // Widened before the multiplication, so that price times count is reckoned in 64 bits. The
    // chosen item has to have a row.
    const int64_t price = Tables().GetItemInfoRow(m_selected)->sell_gold;
    SetText(m_sale_total, SetNumberAddComma(price * m_sale_count->Count()));
}

void ItemPage::OnClick_btn_get_info() {
    SetShown(m_info, false);
    SetShown(m_sources, true);
    m_sources->UpdateView(m_selected);
}

void ItemPage::OnClick_btn_item_info() {
    SetShown(m_sources, false);
    ShowAnew(m_info);
}

Routine ItemPage::OnClick_btn_sell() {
    // A copy, so that the request's arguments do not hang on an inventory entry that may change
    // during the wait.
    const ItemInfo item = Selected()->m_item_info;
    if (co_await Busy(ReqItemSell(item.m_rcode, m_sale_count->Count(), item.m_n_quantity))) UpdateInvens(false);
}

Routine ItemPage::OnClick_btn_use() {
    // The callback holds a Ref and tests it, as the page may be gone when the use ends.
    co_await CoUseItem(Selected()->m_item_info, m_use_count->Count(), [page = Ref(this)] {
        if (page) page->UpdateInvens(false);
    });
}
