// The pop-up for a new level of the player.
#pragma once

#include "ui/assistant_panel.h"

// Celebrates the level, and tells how the limit of stamina has grown.
class LvDlgPanel : public AssistantPanel {
public:
    COMPONENT(LvDlgPanel, AssistantPanel);

    void UpdateView(int level_before, int level_after);

private:
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Label> NODE(m_limit_before, "lbl_now");
    Ref<Label> NODE(m_limit_after, "lbl_next");
    Ref<Label> NODE(m_gift, "lbl_light");
};
