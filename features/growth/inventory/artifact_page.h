// The inventory's page for artifacts.
#pragma once

#include "features/growth/artifacts/artifact_rules.h"
#include "features/growth/inventory/inventory_page.h"
#include "features/growth/inventory/inventory_rules.h"
#include "features/growth/recycling/recycling.h"

// Declares the artifact pane that InventoryPanel drives through the InventoryPage calls: it is
// opened when the panel is enabled, told of its arrival after the panel has entered, and refreshed
// when the panel is uncovered. Two fields steer it, the present tab and the state of choosing, and
// the small predicates below read them.
class CountChooser;
class InventoryCell;
class ItemCard;
class RecycleBar;
class SortDropDown;
class Toggle;
class UICustomWrap;

// For weapons and for armour: who wears which pieces, and all pieces that are owned. Those that nobody wears can be
// recycled, so many of a stack or in bulk.
class ArtifactPage : public InventoryPage {
public:
    COMPONENT(ArtifactPage, InventoryPage);

    void Open(GameData::ContentsType content) override;
    void OnArrived() override;
    void Refresh() override;
    void GoTo(GameData::ContentsType content) override;
    // The panel's back button calls this first and closes the screen only on false, so true has to
    // mean that a state of choosing was really ended.
    bool LeaveState() override;

private:
    // As their toggles are numbered.
    enum Tab { EQUIP_ARTI_WPN, EQUIP_ARTI_ARM, HAVE_ARTI_WPN, HAVE_ARTI_ARM };

    void Init() override;
    void OnDisableProcess() override;

    GameData::ArtifactType GetArtiType() const;
    // The tabs are named one by one, so another tab for owned pieces has to be added here too.
    bool ListsOwned() const { return m_current_tab == HAVE_ARTI_WPN || m_current_tab == HAVE_ARTI_ARM; }
    // LOCK, the enum's other state of choosing, counts as false here, just as NONE does.
    bool IsRecycling() const { return m_inven_type == InventoryState::RECYCLE; }
    void ShowTab(Tab tab);
    void ShowDots() const;
    void UpdateGroup();
    void UpdateArtiEquipList(bool to_first_row);
    void SortOwned();
    void DrawCell(InventoryCell& cell, int index);
    void Select(int index);
    void UpdateArtiInfo(int count = 1) const;

    void BeginRecycling();
    void TeachRecycling() const;
    RecycleOrder ChosenPieces();
    std::function<void()> AfterRecycling();

    // One handler takes the tab's number as an argument, where ItemPage has a handler for each of
    // its toggles.
    HANDLER(OnToggle_rdb_arti_)(int tab, bool on);
    HANDLER(OnClick_btn_recycle)();
    HANDLER(OnClick_btn_recycle_2)();
    // The result is dropped: with no state to end, this button leaves the panel open, where back
    // would close it.
    HANDLER(OnClick_btn_cancel)() { LeaveState(); }

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_arti_*");
    std::vector<Ref<Node>> NODE(m_dots, "rdb_arti_*/spr_dot");
    Ref<SortDropDown> NODE(m_sorting, "grp_sorting");
    Ref<Node> NODE(m_equip_view, "scv_equip_list");
    Ref<UICustomWrap> NODE(m_equip_list, "scv_equip_list/grid");
    Ref<Node> NODE(m_owned_view, "scv_arti_list");
    Ref<UICustomWrap> NODE(m_owned_list, "scv_arti_list/grid");
    Ref<Node> NODE(m_empty, "grp_empty");
    Ref<Label> NODE(m_empty_words, "grp_empty/lbl_text");
    Ref<Node> NODE(m_equip_hint, "grp_equip_hint");
    Ref<Node> NODE(m_owned_hint, "lbl_owned_hint");

    Ref<Node> NODE(m_info, "grp_arti_info");
    Ref<ItemCard> NODE(m_card, "grp_card");
    Ref<Label> NODE(m_belongs_to, "grp_type/lbl_value");
    Ref<Node> NODE(m_price_group, "grp_price");
    Ref<Label> NODE(m_price, "grp_price/lbl_point");
    Ref<Node> NODE(m_wearer, "grp_equip_info");
    Ref<Label> NODE(m_wearer_name, "grp_equip_info/lbl_char");
    Ref<Sprite> NODE(m_wearer_face, "grp_equip_info/spr_thumb");
    Ref<RecycleBar> NODE(m_bar, "grp_bar");
    Ref<CountChooser> NODE(m_count, "grp_recycle/grp_select");

    Tab m_current_tab = EQUIP_ARTI_WPN;
    InventoryState m_inven_type = InventoryState::NONE;
    // Under this starting order SortPieces negates the rarity, so the lowest comes first within
    // the worn and within the unworn.
    SortList m_clicked_sort_type = SortList::RARITY_ASC;
    std::vector<CharRef> m_l_equip_arti;
    std::vector<Piece> m_l_own_arti;
    int m_n_selected_idx = 0;
    bool m_has_arrived = false;
};
