// The pause menu.
#pragma once

#include "ui/assistant_panel.h"

class StagePausePanel : public AssistantPanel {
public:
    COMPONENT(StagePausePanel, AssistantPanel);

private:
    void Init() override { m_b_use_fade_motion = false; }
    void OnEnableProcess() override;
    void LieOverTutorial();

    HANDLER(OnClick_btn_play)() { Close(); }
    CO_HANDLER(OnClick_btn_return)();

    Ref<Node> NODE(m_give_up, "btn_return");
};

// The battle stands still until the menu is gone. Nothing happens unless it is fought in the player's sight.
void OpenPause();
