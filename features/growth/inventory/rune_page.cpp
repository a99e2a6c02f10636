/*
 * Shows who wears runes or which runes are owned, and lets owned ones be grown, recycled or
 * locked. The state decides what a tap does: in NONE it opens the growth pop-up, otherwise it
 * turns a mark. Switching tab or state goes through Enter, which refills the list and, for owned
 * runes, drops the marks, while Refresh goes around it and keeps them. Orders and lock requests
 * are gathered from the marked runes among those listed.
 */
#include "features/growth/inventory/rune_page.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "features/growth/inventory/si_inven_equip_wdgt.h"
#include "features/growth/recycling/recycle_bar.h"
#include "features/growth/recycling/recycling.h"
#include "features/growth/runes/powerup_rune_panel.h"
#include "features/growth/runes/rune_filter_bar.h"
#include "features/growth/runes/si_rune_list_wdgt.h"
#include "net/characters/rune_requests.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(RunePage);

using GameData::ContentsType;

namespace {

constexpr UiText WORN_HINT{3151};
constexpr UiText OWNED_HINT{3153};
constexpr UiText NONE_WORN{3379};
constexpr UiText NONE_OWNED{3380};
constexpr UiText NOTHING_CHOSEN{2726};

}  // namespace

void RunePage::Init() {
    // A row shows one wearer, so this list is refreshed with the number of characters; the owned
    // runes are counted in rows of cells.
    m_wearer_list->Initialize<SiInvenEquipWdgt>(
        [this](SiInvenEquipWdgt& row, int index) { row.UpdateView(m_wearers[index], std::nullopt); });
    m_owned_list->Initialize<SiRuneListWdgt>([this](SiRuneListWdgt& row, int index) {
        const auto marks_of = [this](const RuneRef& rune) { return MarksOf(rune); };
        row.UpdateView(m_owned, index, marks_of, [this](RuneRef rune) { Tap(rune); });
    });
    // A new filter also drops the marks, so none remains on a rune that is no longer listed.
    m_filter->on_changed = [this] { FillOwned(); };
}

void RunePage::Open(ContentsType content) {
    m_grows_on_arrival = content == ContentsType::RUNE_LV_UP;
    // Reset before ShowTab, which would otherwise take an owned tab from an earlier showing for
    // one being left, and clear the dot just drawn.
    m_shows_owned = false;
    m_filter->Show({});
    SetShown(m_dot, Player().runes.m_b_rune_mark);
    DrawRoom();
    ShowTab(m_grows_on_arrival);
}

void RunePage::OnArrived() {
    // Waits for the arrival so that the pop-up does not come up during the slide, and the exchange
    // makes it happen once per opening.
    if (std::exchange(m_grows_on_arrival, false)) GrowFirst();
}

void RunePage::Refresh() {
    DrawRoom();
    // Neither branch starts over: state, marks and place in the list survive a pop-up.
    m_shows_owned ? ListOwned(false) : FillWearers(false);
}

void RunePage::GoTo(ContentsType content) {
    if (content != ContentsType::RUNE_LV_UP) return;
    // Has to come first, as it fills the list whose front rune GrowFirst takes.
    ShowTab(true);
    GrowFirst();
}

bool RunePage::LeaveState() {
    if (m_state == InventoryState::NONE) return false;
    Enter(InventoryState::NONE);
    return true;
}

void RunePage::OnDisableProcess() {
    for (const RuneRef& rune : Player().runes.m_l_own_rune) rune->m_b_is_new = false;
}

void RunePage::ShowTab(bool owned) {
    // The exchange yields the tab being left. Going from wearers to runes keeps the dot; going
    // back clears both the mark and the dot.
    if (std::exchange(m_shows_owned, owned)) {
        Player().runes.m_b_rune_mark = false;
        SetShown(m_dot, false);
    }
    (owned ? m_owned_tab : m_worn_tab)->SetSilently(true);
    SetShown(m_wearer_list->GetNode().Parent(), !owned);
    SetShown(m_owned_list->GetNode().Parent(), owned);
    SetShown(m_emblem, !owned);
    SetShown(m_owned_side, owned);
    SetText(m_hint, owned ? OWNED_HINT : WORN_HINT);
    SetText(m_empty_text, owned ? NONE_OWNED : NONE_WORN);
    // Comes last because it fills the list of the tab just set, and it ends any state of choosing
    // carried over from the other tab.
    Enter(InventoryState::NONE);
}

void RunePage::Enter(InventoryState state) {
    // Set before the refill, since the buttons and the check marks are drawn from it.
    m_state = state;
    m_shows_owned ? FillOwned() : FillWearers(true);
}

void RunePage::FillWearers(bool from_start) {
    m_wearers = RuneWearers();
    m_wearer_list->Refresh(m_wearers.size(), from_start);
    SetShown(m_empty, m_wearers.empty());
    DrawButtons();
}

void RunePage::FillOwned() {
    m_marked.clear();
    ListOwned(true);
}

void RunePage::ListOwned(bool from_start) {
    // Holds only what the filter lets through, so recycling by rarity and the marked orders stay
    // within what is listed.
    m_owned = OwnedRunes(m_filter->Filter());
    m_owned_list->Refresh(RowsFor(m_owned.size(), COLUMN_COUNT), from_start);
    SetShown(m_empty, m_owned.empty());
    SetText(m_count, m_owned.size());
    DrawButtons();
    DrawTotals();
}

void RunePage::DrawButtons() {
    const bool lists_runes = m_shows_owned && !m_owned.empty();
    // With wearers listed the bar shows points alone. If nobody wears a rune, the other branch
    // draws it as for an empty list.
    if (!m_shows_owned && !m_wearers.empty()) {
        m_bar->ShowPointsAlone();
    } else {
        m_bar->UpdateView(m_state, lists_runes);
    }
    SetShown(m_lock_button, lists_runes && m_state == InventoryState::NONE);
    SetShown(m_sets_button, lists_runes);
    SetShown(m_lock_group, m_state == InventoryState::LOCK);
}

void RunePage::DrawRoom() {
    const int room = Player().profile().m_n_total_rune_inven_count;
    SetText(m_room, room);
    // More room is on offer only below the soft limit, the same bound that InvenPlusPanel sells up
    // to.
    SetShown(m_more_room, room < Tables().ConstData().m_n_rune_inventory_soft_limit);
}

void RunePage::DrawTotals() {
    SetText(m_marked_count, m_marked.size());
    m_bar->SetYield(MarkedOrder().Points());
}

bool RunePage::IsMarked(const RuneRef& rune) const {
    return std::ranges::count(m_marked, rune) > 0;
}

// While locks are turned, the check mark is on those that will be locked.
RuneMarks RunePage::MarksOf(const RuneRef& rune) const {
    // The mark means a change, not a result. A locked rune starts checked and a tap takes the
    // check away (true != true); an unlocked one gains it (false != true). In the other states the
    // check simply follows the mark.
    const bool starts_checked = m_state == InventoryState::LOCK && rune->m_b_is_locked;
    return {.is_chosen = starts_checked != IsMarked(rune), .is_dimmed = !IsSpare(*rune), .is_new = rune->m_b_is_new};
}

RecycleOrder RunePage::MarkedOrder() const {
    RecycleOrder order{.content = ContentsType::INVENTORY_RUNE};
    // Walks the list and not the marks, so the entries come in the order shown and a marked rune
    // that is no longer listed stays out.
    for (const RuneRef& rune : m_owned) {
        if (IsMarked(rune)) order.entries.push_back(RecycleInfo::Of(*rune));
    }
    return order;
}

void RunePage::Tap(RuneRef rune) {
    if (m_state == InventoryState::NONE) return Grow(rune);
    // Runes that are not spare can be marked for locking but not for recycling.
    if (m_state == InventoryState::RECYCLE && !IsSpare(*rune)) return;
    // Erasing tells how many were removed; 0 means that the rune was not marked yet, so the tap
    // marks it.
    if (std::erase(m_marked, rune) == 0) m_marked.push_back(rune);
    m_owned_list->Redraw();
    DrawTotals();
}

void RunePage::Grow(RuneRef rune) {
    // A rune at the highest level or above has no level left to gain, so the pop-up opens on its
    // grade.
    const Growth::Gain gain = rune->m_n_enchant_value >= MAX_RUNE_LEVEL ? Growth::Gain::GRADE : Growth::Gain::LEVEL;
    ShowPopUp<PowerupRunePanel>(rune, gain);
}

void RunePage::GrowFirst() {
    if (!m_owned.empty()) Grow(m_owned.front());
}

std::function<void()> RunePage::Later(std::function<void(RunePage&)> action) {
    // The callback may run after the page is gone or hidden, so it holds a Ref and tests both
    // before acting.
    return [page = Ref(this), action] {
        if (page && page->IsShown()) action(*page);
    };
}

void RunePage::OnToggle_rdb_equip_rune(bool on) {
    if (on) ShowTab(false);
}

void RunePage::OnToggle_rdb_rune(bool on) {
    if (on) ShowTab(true);
}

void RunePage::OnClick_btn_plus_inventory() {
    Growth::BuyRoom(ContentsType::INVENTORY_RUNE);
}

void RunePage::OnClick_btn_rune_set() {
    Growth::ShowRuneSets();
}

void RunePage::OnClick_btn_recycle() {
    // The first press only enters the state; a press while in it offers the listed runes by
    // rarity.
    if (m_state != InventoryState::RECYCLE) return Enter(InventoryState::RECYCLE);
    RecycleRunesByRarity(m_owned, Later(&RunePage::LeaveState));
}

void RunePage::OnClick_btn_recycle_2() {
    if (m_marked.empty()) {
        Dialog::Tell(NOTHING_CHOSEN);
        return;
    }
    RecycleOrder order = MarkedOrder();
    // Leaving the state waits for the end of the recycling, because it clears the marks.
    order.on_end = Later(&RunePage::LeaveState);
    Recycle(std::move(order));
}

Routine RunePage::OnClick_btn_lock_2() {
    std::vector<int64_t> ids;
    for (const RuneRef& rune : m_owned) {
        if (IsMarked(rune)) ids.push_back(rune->m_n_inst_id);
    }
    // With nothing marked no request is sent, and the state simply ends. A failed request returns
    // early and keeps state and marks, so the player can try again.
    if (!ids.empty() && !co_await Busy(ReqRuneLock(ids))) co_return;
    LeaveState();
}
