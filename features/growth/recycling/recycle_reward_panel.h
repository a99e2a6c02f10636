// The result of a recycling.
#pragma once

#include "features/growth/recycling/recycling.h"
#include "ui/assistant_panel.h"

// Shows how many of each rarity have gone and the points for them, as the client had worked them out beforehand.
class RecycleRewardPanel : public AssistantPanel {
public:
    COMPONENT(RecycleRewardPanel, AssistantPanel);

    void UpdateView(const RecycleOrder& order);
    void OnClickBack() override;

private:
    HANDLER(OnClick_btn_confirm)() { OnClickBack(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_heading, "lbl_reward_loc");
    // Both by rarity.
    std::vector<Ref<Node>> NODE(m_rarities, "grp_rarity_*");
    std::vector<Ref<Label>> NODE(m_counts, "grp_rarity_*/lbl_count");
    Ref<Label> NODE(m_point_name, "grp_reward_point/lbl_sub");
    Ref<Sprite> NODE(m_point_icon, "grp_reward_point/spr_point");
    Ref<Label> NODE(m_points, "grp_reward_point/lbl_point");

    std::function<void()> m_act_on_end;
};
