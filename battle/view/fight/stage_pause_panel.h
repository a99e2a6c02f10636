// The pause menu.
#pragma once

#include "ui/assistant_panel.h"

// The battle stands still for as long as this is up.
class StagePausePanel : public AssistantPanel {
public:
    COMPONENT(StagePausePanel, AssistantPanel);

    void OnClickBack() override { Resume(); }

private:
    void Init() override { m_b_use_fade_motion = false; }
    void OnEnableProcess() override;
    void LieOverTutorial();
    void Resume();

    HANDLER(OnClick_btn_play)() { Resume(); }
    CO_HANDLER(OnClick_btn_return)();

    Ref<Node> NODE(m_give_up, "btn_return");
};

// Opens it over the battle's screen, if that is on top.
void OpenPause();
