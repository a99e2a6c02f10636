// The banner of a round.
#pragma once

#include "ui/base/ui_base.h"

class ClipPlayer;

// Announces a round by its two digits, between lines that are red in an over-round.
class IngameRoundWdgt : public UiBase {
public:
    COMPONENT(IngameRoundWdgt, UiBase);

    // Shows it, and plays it from its start.
    void UpdateView(int currentRound, bool b_overround) const;

private:
    Ref<ClipPlayer> NODE(m_text, "grp_text");
    Ref<Sprite> NODE(m_tens, "spr_num1");
    Ref<Sprite> NODE(m_units, "spr_num2");
    Ref<ClipPlayer> NODE(m_line, "spr_line");
    Ref<Node> NODE(m_over_mark, "spr_over");
};
