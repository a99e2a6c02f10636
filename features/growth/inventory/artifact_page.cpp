/*
 * Shows artifacts on four tabs, the wearers and the owned pieces for weapons and for armour, and
 * lets owned ones be recycled. A change of tab or of recycling state first sets m_current_tab or
 * m_inven_type and then calls UpdateGroup, which rebuilds the lists from them. Cells, card, count
 * and recycling all go by m_n_selected_idx into m_l_own_arti, so whatever reorders or replaces
 * that list must also set the index anew.
 */
#include "features/growth/inventory/artifact_page.h"

#include "features/common/artifact_views.h"
#include "features/common/sort_drop_down.h"
#include "features/growth/inventory/item_card.h"
#include "features/growth/inventory/si_inven_equip_wdgt.h"
#include "features/growth/inventory/si_inven_item_wdgt.h"
#include "features/growth/recycling/recycle_bar.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/count_chooser.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ArtifactPage);

using GameData::ArtifactType;
using GameData::ContentsType;

namespace {

// By tab.
constexpr UiText NOTHING_LISTED[] = {UiText{3370}, UiText{3371}, UiText{3390}, UiText{3391}};
constexpr UiText WORN_PIECES_STAY{3145};

// Only a worn piece is coloured, by how the character it belongs to compares with its wearer.
Color NameColorOf(const Piece& piece) {
    return piece.wearer ? MatchColor(piece.char_no, piece.wearer->m_n_db_id) : Color::White();
}

}  // namespace

void ArtifactPage::Init() {
    m_equip_list->Initialize<SiInvenEquipWdgt>(
        [this](SiInvenEquipWdgt& row, int index) { row.UpdateView(m_l_equip_arti[index], GetArtiType()); });
    m_owned_list->Initialize<SiInvenItemWdgt>([this](SiInvenItemWdgt& row, int index) {
        row.UpdateData(index, m_l_own_arti.size(), std::bind_front(&ArtifactPage::DrawCell, this));
    });
    m_sorting->on_chosen.Add(this, [this](SortChoice choice) {
        m_clicked_sort_type = SortOf(choice);
        SortOwned();
    });
    // A new count changes only the yield on the bar; the list and the card stay as they are.
    m_count->on_changed.Add(this, [this] { m_bar->SetYield(ChosenPieces().Points()); });
}

void ArtifactPage::Open(ContentsType content) {
    m_has_arrived = false;
    // ShowTab treats the current tab as being left and clears its news. Setting this first keeps
    // an owned tab from an earlier visit from losing its mark.
    m_current_tab = EQUIP_ARTI_WPN;
    m_sorting->Choose({BY_RARITY, true});
    ShowTab(EQUIP_ARTI_WPN);
    // Comes last, since it may move on from the tab just shown and begin recycling.
    GoTo(content);
}

void ArtifactPage::OnArrived() {
    m_has_arrived = true;
    // Recycling that GoTo began before the arrival gets its lesson here; later on, BeginRecycling
    // gives it at once.
    if (IsRecycling()) TeachRecycling();
}

void ArtifactPage::Refresh() {
    if (!ListsOwned()) return UpdateArtiEquipList(false);
    // A copy, because the list it comes from is replaced on the next line.
    const Piece selected = m_l_own_arti.empty() ? Piece() : m_l_own_arti.at(m_n_selected_idx);
    m_l_own_arti = OwnedPieces(GetArtiType());
    SortPieces(m_l_own_arti, m_clicked_sort_type, !IsRecycling());
    // The selection follows the piece and not its place: if the selected piece moves from 4 to 2,
    // the index becomes 2 and the chosen count is kept. If it is gone, the first piece is selected
    // with a count of 1.
    const auto kept = std::ranges::find_if(m_l_own_arti, [&](const Piece& piece) { return piece.Is(selected); });
    const bool is_kept = kept != m_l_own_arti.end();
    m_n_selected_idx = is_kept ? static_cast<int>(kept - m_l_own_arti.begin()) : 0;
    m_bar->UpdateView(m_inven_type, !m_l_own_arti.empty());
    SetShown(m_empty, m_l_own_arti.empty());
    m_owned_list->Refresh(RowsFor(m_l_own_arti.size(), COLUMN_COUNT));
    UpdateArtiInfo(is_kept ? m_count->Count() : 1);
}

void ArtifactPage::GoTo(ContentsType content) {
    // Other contents leave the page on the tab that is open.
    if (content != ContentsType::ARTI_RECYCLE_WPN && content != ContentsType::ARTI_RECYCLE_ARM) return;
    const Tab tab = content == ContentsType::ARTI_RECYCLE_WPN ? HAVE_ARTI_WPN : HAVE_ARTI_ARM;
    if (tab != m_current_tab) ShowTab(tab);
    // With nothing to recycle, the tab is shown in its usual state.
    if (!m_l_own_arti.empty()) BeginRecycling();
}

// Tells whether there was a recycling state to leave.
bool ArtifactPage::LeaveState() {
    if (!IsRecycling()) return false;
    m_inven_type = InventoryState::NONE;
    UpdateGroup();
    return true;
}

void ArtifactPage::OnDisableProcess() {
    // Covers weapons and armour alike, whichever tabs were opened.
    for (const ItemRef& stack : Player().inventory.GetInvenItemUseCategory(GameData::InvenCategory::ARTIFACT))
        stack->m_b_is_new = false;
}

ArtifactType ArtifactPage::GetArtiType() const {
    const bool is_weapon = m_current_tab == EQUIP_ARTI_WPN || m_current_tab == HAVE_ARTI_WPN;
    return is_weapon ? ArtifactType::Weapon : ArtifactType::Armor;
}

void ArtifactPage::OnToggle_rdb_arti_(int tab, bool on) {
    // The toggle that goes off is ignored; the one that goes on does the switching.
    if (on) ShowTab(static_cast<Tab>(tab));
}

// A tab's news count as seen when it is left.
void ArtifactPage::ShowTab(Tab tab) {
    if (m_current_tab == HAVE_ARTI_WPN) Player().inventory.m_b_arti_wpn_noti_mark = false;
    if (m_current_tab == HAVE_ARTI_ARM) Player().inventory.m_b_arti_arm_noti_mark = false;
    ShowDots();
    m_current_tab = tab;
    // Needed when the tab is changed by code and not by a tap; silently, so that it doesn't lead
    // back here through OnToggle_rdb_arti_.
    m_tabs[tab]->SetSilently(true);
    m_inven_type = InventoryState::NONE;
    UpdateGroup();
}

void ArtifactPage::ShowDots() const {
    SetShown(m_dots[HAVE_ARTI_WPN], Player().inventory.m_b_arti_wpn_noti_mark);
    SetShown(m_dots[HAVE_ARTI_ARM], Player().inventory.m_b_arti_arm_noti_mark);
}

void ArtifactPage::UpdateGroup() {
    SetShown(m_equip_view, !ListsOwned());
    SetShown(m_equip_hint, !ListsOwned());
    SetShown(m_owned_view, ListsOwned());
    SetShown(m_owned_hint, ListsOwned());
    SetShown(m_sorting, ListsOwned());
    SetText(m_empty_words, NOTHING_LISTED[m_current_tab]);

    m_l_own_arti = ListsOwned() ? OwnedPieces(GetArtiType()) : std::vector<Piece>();
    m_bar->UpdateView(m_inven_type, !m_l_own_arti.empty());
    SetShown(m_empty, m_l_own_arti.empty());
    // Also runs for the wearers' tabs, where the emptied list makes UpdateArtiInfo hide the card.
    SortOwned();
    // Must follow the lines above: they show the empty notice because no owned pieces are listed,
    // and this call sets it again by the number of wearers.
    if (!ListsOwned()) UpdateArtiEquipList(true);
}

void ArtifactPage::UpdateArtiEquipList(bool to_first_row) {
    m_l_equip_arti = WearersOf(GetArtiType());
    SetShown(m_empty, m_l_equip_arti.empty());
    m_equip_list->Refresh(m_l_equip_arti.size(), to_first_row);
}

void ArtifactPage::SortOwned() {
    // The order depends on the recycling state as well as on the chosen sorting, so a change of
    // state needs a new sort.
    SortPieces(m_l_own_arti, m_clicked_sort_type, !IsRecycling());
    m_n_selected_idx = 0;
    m_owned_list->Refresh(RowsFor(m_l_own_arti.size(), COLUMN_COUNT), true);
    UpdateArtiInfo();
}

void ArtifactPage::DrawCell(InventoryCell& cell, int index) {
    const Piece& piece = m_l_own_arti[index];
    const CellLook look{.name_color = NameColorOf(piece),
                        .is_selected = index == m_n_selected_idx,
                        .is_worn = piece.IsWorn(),
                        .can_be_selected = !piece.IsWorn() || !IsRecycling()};
    cell.UpdateView(piece.stack, look, [this, index] { Select(index); });
}

void ArtifactPage::Select(int index) {
    // Tapping the selected piece again does nothing, so the count chosen for it is kept.
    if (std::exchange(m_n_selected_idx, index) == index) return;
    m_owned_list->Redraw();
    UpdateArtiInfo();
}

void ArtifactPage::UpdateArtiInfo(int count) const {
    SetShown(m_info, !m_l_own_arti.empty());
    if (m_l_own_arti.empty()) return;
    const Piece& piece = m_l_own_arti[m_n_selected_idx];
    m_card->UpdateView(piece.stack.m_item_info);
    SetText(m_belongs_to, TextKey{LocaleSheet::CHAR_ALLY_NAME, piece.char_no});
    SetShown(m_wearer, piece.IsWorn());
    if (piece.IsWorn()) {
        m_card->MarkAsWorn();
        SetText(m_wearer_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, piece.wearer->m_n_db_id});
        SetAtlasToSpriteForChar(*m_wearer_face, GameData::SpriteType::CHAR_THUMB, piece.wearer->m_n_db_id);
    }

    const RecycleInfo stack = RecycleInfo::Of(piece.stack);
    // A worn piece can be the selected one even while recycling, as sorting selects whatever comes
    // first. It then shows no price and yields 0.
    SetShown(m_price_group, IsRecycling() && !piece.IsWorn());
    SetText(m_price, stack.m_n_point);
    // Comes before the yield, which reads the count back from the chooser: 20 points each and a
    // count of 3 give 60.
    m_count->Open(count, stack.m_n_quantity);
    m_bar->SetYield(piece.IsWorn() ? 0 : stack.m_n_point * m_count->Count());
}

void ArtifactPage::BeginRecycling() {
    m_inven_type = InventoryState::RECYCLE;
    UpdateGroup();
    if (m_has_arrived) TeachRecycling();
}

void ArtifactPage::TeachRecycling() const {
    Stories::Teach(GameData::TutorialType::ARTI_RECYCLE, GameData::HardCodingGuideQuest::GQ_ARTI_RECYCLE);
}

// Needs a selected piece, since at() throws on an empty list. The count goes into a copy, and the
// order holds just this one stack.
RecycleOrder ArtifactPage::ChosenPieces() {
    RecycleInfo stack = RecycleInfo::Of(m_l_own_arti.at(m_n_selected_idx).stack);
    stack.m_n_count = m_count->Count();
    return {ContentsType::INVENTORY_ARTI, {stack}, AfterRecycling()};
}

std::function<void()> ArtifactPage::AfterRecycling() {
    // Holds a Ref and checks it, because the page may be gone by the time the recycling ends.
    // Leaving the state also reads the owned pieces anew.
    return [page = Ref(this)] {
        if (page) page->LeaveState();
    };
}

void ArtifactPage::OnClick_btn_recycle() {
    // The first press only enters the recycling state; a press within it goes on to recycling by
    // rarity, for the kind of artifact on this tab.
    if (!IsRecycling()) return BeginRecycling();
    RecycleArtifactsByRarity(PieceCategory(GetArtiType()), AfterRecycling());
}

void ArtifactPage::OnClick_btn_recycle_2() {
    // The selected piece may be worn, so this is checked before an order is made.
    if (m_l_own_arti.at(m_n_selected_idx).IsWorn()) {
        Dialog::Tell(WORN_PIECES_STAY);
    } else {
        Recycle(ChosenPieces());
    }
}
