// Recycling in bulk.
#pragma once

#include "features/growth/recycling/recycling.h"
#include "ui/assistant_panel.h"

class Toggle;

// Lets the player tick the rarities N, R and SR, and recycles all candidates of those. An SSR is never among them.
class RecyclePanel : public AssistantPanel {
public:
    COMPONENT(RecyclePanel, AssistantPanel);

    void UpdateView(RecycleOrder candidates);

private:
    // The candidates whose rarity is ticked.
    RecycleOrder Chosen() const;
    void ShowChosen() const;

    HANDLER(OnToggle_tgb_rarity_)() { ShowChosen(); }
    HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_notice, "lbl_notic");
    // Both by rarity.
    std::vector<Ref<Toggle>> NODE(m_ticks, "tgb_rarity_*");
    std::vector<Ref<Label>> NODE(m_counts, "tgb_rarity_*/lbl_count");
    Ref<Label> NODE(m_count, "grp_select/lbl_value");
    Ref<Label> NODE(m_point_name, "grp_point/lbl_sub");
    Ref<Sprite> NODE(m_point_icon, "grp_point/spr_point");
    Ref<Label> NODE(m_points, "grp_point/lbl_point");
    Ref<Label> NODE(m_confirm, "btn_confirm/lbl_text");

    RecycleOrder m_candidates;
};
