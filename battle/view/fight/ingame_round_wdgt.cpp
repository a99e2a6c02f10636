/*
 * Spells a round as two digit sprites and replays the banner's two clips, in a red or a white set.
 */
#include "battle/view/fight/ingame_round_wdgt.h"

#include "platform/animation/clip_player.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(IngameRoundWdgt);

// Round 12 takes round_1 and round_2, and round 7 takes round_0 and round_7.
void IngameRoundWdgt::UpdateView(int currentRound, bool b_overround) const {
    m_tens->SetSpriteName(Text::Fill("round_{0}", currentRound / 10));
    m_units->SetSpriteName(Text::Fill("round_{0}", currentRound % 10));
    for (Sprite* line : m_line->GetNode().GetAllBelow<Sprite>()) {
        line->SetColor(b_overround ? ColorPreset::red : ColorPreset::white);
    }
    SetShown(m_over_mark, b_overround);
    ShowAnew(&GetNode());
    m_text->Play(b_overround ? "round_text_over" : "round_text");
    m_line->Play(b_overround ? "round_line_over" : "round_line1");
}
