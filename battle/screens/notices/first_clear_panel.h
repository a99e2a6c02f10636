// The pop-up for a stage that was cleared for the first time.
#pragma once

#include "ui/assistant_panel.h"

class Label;
class ThumbBasicWdgt;
struct ItemInfo;

// Shows the reward that is given once, a character or an item, and the experience that goes with it.
class FirstClearPanel : public AssistantPanel {
public:
    COMPONENT(FirstClearPanel, AssistantPanel);

    void UpdateView(const ItemInfo& reward, int n_exp) const;

private:
    void Init() override;
    void OnEnableProcess() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Node> NODE(m_reward, "grp_info");
    Ref<ThumbBasicWdgt> NODE(m_thumb, "grp_thumb");
    Ref<Node> NODE(m_exp_group, "grp_exp");
    Ref<Label> NODE(m_exp, "lbl_exp");
    Ref<Node> NODE(m_confirm, "btn_confirm");

    float m_f_origin_confirm_y = 0;
};
