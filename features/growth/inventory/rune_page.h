// The inventory's page of runes.
#pragma once

#include <functional>
#include <vector>

#include "features/growth/inventory/inventory_page.h"
#include "state/characters/char_info.h"
#include "state/characters/rune.h"

class RecycleBar;
class RuneFilterBar;
class Toggle;
class UICustomWrap;
struct RecycleOrder;
struct RuneMarks;

// One tab lists who wears runes, the other all that are owned. A tap on one of those opens its growth, or marks it
// while runes are chosen to be recycled or to have their locks turned.
class RunePage : public InventoryPage {
public:
    COMPONENT(RunePage, InventoryPage);

    void Open(GameData::ContentsType content) override;
    void OnArrived() override;
    void Refresh() override;
    void GoTo(GameData::ContentsType content) override;
    bool LeaveState() override;

private:
    void Init() override;
    void OnDisableProcess() override;

    void ShowTab(bool owned);
    void Enter(InventoryState state);
    void FillWearers(bool from_start);
    void FillOwned();
    void ListOwned(bool from_start);
    void DrawButtons();
    void DrawRoom();
    void DrawTotals();

    bool IsMarked(const RuneRef& rune) const;
    RuneMarks MarksOf(const RuneRef& rune) const;
    RecycleOrder MarkedOrder() const;
    void Tap(RuneRef rune);
    void Grow(RuneRef rune);
    void GrowFirst();
    // An action for a pop-up, which may outlive the page.
    std::function<void()> Later(std::function<void(RunePage&)> action);

    HANDLER(OnToggle_rdb_equip_rune)(bool on);
    HANDLER(OnToggle_rdb_rune)(bool on);
    HANDLER(OnClick_btn_plus_inventory)();
    HANDLER(OnClick_btn_rune_set)();
    HANDLER(OnClick_btn_recycle)();
    HANDLER(OnClick_btn_recycle_2)();
    HANDLER(OnClick_btn_lock)() { Enter(InventoryState::LOCK); }
    CO_HANDLER(OnClick_btn_lock_2)();
    HANDLER(OnClick_btn_cancel)() { LeaveState(); }

    Ref<Toggle> NODE(m_worn_tab, "rdb_equip_rune");
    Ref<Toggle> NODE(m_owned_tab, "rdb_rune");
    Ref<Node> NODE(m_dot, "rdb_rune/spr_dot");
    Ref<UICustomWrap> NODE(m_wearer_list, "scv_equip_list/grid");
    Ref<UICustomWrap> NODE(m_owned_list, "scv_rune_list/grid");
    Ref<Node> NODE(m_empty, "grp_shelf/grp_empty");
    Ref<Label> NODE(m_empty_text, "grp_shelf/grp_empty/lbl_text");
    Ref<Label> NODE(m_hint, "lbl_hint");

    Ref<Node> NODE(m_emblem, "grp_emblem");
    Ref<Node> NODE(m_owned_side, "grp_contents_rune");
    Ref<RuneFilterBar> NODE(m_filter, "grp_filter");
    Ref<Label> NODE(m_count, "grp_count/lbl_own");
    Ref<Label> NODE(m_room, "grp_count/lbl_max");
    Ref<Node> NODE(m_more_room, "btn_plus_inventory");

    Ref<RecycleBar> NODE(m_bar, "grp_bar");
    Ref<Node> NODE(m_lock_button, "btn_lock");
    Ref<Node> NODE(m_sets_button, "btn_rune_set");
    Ref<Node> NODE(m_lock_group, "grp_lock");
    Ref<Label> NODE(m_marked_count, "grp_select_2/lbl_value");

    bool m_shows_owned = false;
    bool m_grows_on_arrival = false;
    InventoryState m_state = InventoryState::NONE;
    std::vector<CharRef> m_wearers;
    std::vector<RuneRef> m_owned;
    // Every new list begins with none.
    std::vector<RuneRef> m_marked;
};
