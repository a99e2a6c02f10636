// The foot of the inventory's pages for artifacts and runes. The style :inven_recycle_bar brings it.
#pragma once

#include "features/growth/inventory/inventory_page.h"

// Shows the points that the player has, and the buttons by which more are made. The page around it handles them:
// btn_recycle begins the choosing and then stands for "in bulk", btn_recycle_2 confirms, and btn_cancel leaves.
class RecycleBar : public AssistantWidget {
public:
    COMPONENT(RecycleBar, AssistantWidget);

    // Lays itself out for a state; without anything to choose from it offers nothing.
    void UpdateView(InventoryState state, bool has_entries);
    // Shows the player's points and nothing else, for a tab of what is worn.
    void ShowPointsAlone();
    // What the present choice would bring.
    void SetYield(int points) const;

private:
    void Init() override;

    // P_ARTI or P_RUNE.
    GameData::COST_TYPE FIELD(m_currency);

    Ref<Node> NODE(m_recycle_button, "btn_recycle");
    Ref<Label> NODE(m_recycle_words, "btn_recycle/lbl_text");
    Ref<Node> NODE(m_cancel_button, "btn_cancel");
    Ref<Node> NODE(m_own_group, "grp_own_point");
    Ref<Label> NODE(m_own_name, "grp_own_point/lbl_sub");
    Ref<Sprite> NODE(m_own_icon, "grp_own_point/spr_point");
    Ref<Label> NODE(m_own_points, "grp_own_point/lbl_point");
    Ref<Node> NODE(m_recycle_group, "grp_recycle");
    Ref<Label> NODE(m_yield_name, "grp_recycle_point/lbl_sub");
    Ref<Sprite> NODE(m_yield_icon, "grp_recycle_point/spr_point");
    Ref<Label> NODE(m_yield, "grp_recycle_point/lbl_point");
};
