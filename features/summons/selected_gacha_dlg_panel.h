// What the lobby's button of the selected summon promises.
#pragma once

#include "features/summons/door.h"
#include "ui/assistant_panel.h"

class ThumbBasicWdgt;

// Tells which stage brings the next preview summon, or what the present goal is and gives.
class SelectedGachaDlgPanel : public AssistantPanel {
public:
    COMPONENT(SelectedGachaDlgPanel, AssistantPanel);

    void UpdateView(Summoning::Selection selection);

private:
    void OnEnableProcess() override;
    void ShowStageGoal();

    HANDLER(OnClick_btn_confirm)();

    Ref<Sprite> NODE(m_picture, "spr_obj");
    Ref<Label> NODE(m_title, "spr_banner/lbl_title");
    Ref<Label> NODE(m_text, "lbl_gacha_dlg");
    Ref<ThumbBasicWdgt> NODE(m_clear_reward, "dummy_thumb");
    Ref<Node> NODE(m_finger, "grp_tutorial_finger");
};
