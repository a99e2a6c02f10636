// What the stages of a chapter give.
#pragma once

#include "ui/assistant_panel.h"

class ThumbBasicWdgt;

// Shows for each stage the reward of its first clear, and the best of what it drops.
class StageRewardInfoPanel : public AssistantPanel {
public:
    COMPONENT(StageRewardInfoPanel, AssistantPanel);

    void UpdateView(int chapter_id);

private:
    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_chapter_name, "lbl_chapter_name");
    std::vector<Ref<Node>> NODE(m_stages, "grp_stage_*");
    std::vector<Ref<Label>> NODE(m_numbers, "grp_stage_*/lbl_stage");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_first_rewards, "grp_first_reward/dummy_thumb");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_drops, "grp_clear_reward/dummy_thumb");
    std::vector<Ref<Node>> NODE(m_drop_groups, "grp_clear_reward");
};
