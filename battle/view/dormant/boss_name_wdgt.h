// The banner with the name of a raid's boss.
#pragma once

#include "ui/assistant_widget.h"

class Label;

// Goes back to the pool by itself when its tweens have played.
class BossNameWdgt : public AssistantWidget {
public:
    COMPONENT(BossNameWdgt, AssistantWidget);

    void UpdateView(int n_char_id) const;

private:
    void OnEnableProcess() override { Start(*this, Stay()); }
    Routine Stay();

    Ref<Label> NODE(m_name, "lbl_boss_name");
};
