// The banner with which a battle begins.
#pragma once

#include "ui/assistant_panel.h"

class AlphaTween;

// Two words that fly in, flash and fade. It never enters the history.
class BattleStartPanel : public AssistantPanel {
public:
    COMPONENT(BattleStartPanel, AssistantPanel);

    // From the end of its fade until it is shown again.
    bool isTweenFinish() const { return m_has_faded; }

private:
    void Init() override;
    Routine CoEnter() override;
    void OnDisableProcess() override;

    float FIELD_DEFAULT(m_f_start_tween_extra_time, 0.5f);

    Ref<AlphaTween> NODE(m_fade, "grp_ani");
    Ref<Node> NODE(m_flash, "efp_battle_start_02");

    bool m_has_faded = false;
};
