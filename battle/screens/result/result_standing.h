// How the player stands after a battle.
#pragma once

#include "protocol/deltas.h"
#include "state/modes/arena.h"
#include "ui/assistant_widget.h"

class Label;
class PlayerPlate;
class PlayerPortrait;
class ProgressBar;

// The player's face, level and experience.
class ResultPlayer : public AssistantWidget {
public:
    COMPONENT(ResultPlayer, AssistantWidget);

    // Before the battle's experience is applied.
    void UpdateView(const Optional<protos::ExpDelta>& gain);
    // After it. However many levels were gained, the bar runs over once.
    void PlayExpMotion() const;

private:
    Ref<PlayerPortrait> NODE(m_portrait, "grp_thumb");
    Ref<Node> NODE(m_level_up, "spr_levelup");
    Ref<Label> NODE(m_name, "lbl_user_name");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Label> NODE(m_earned, "lbl_lv_earn");
    Ref<Label> NODE(m_missing, "lbl_lv_percent");
    Ref<ProgressBar> NODE(m_bar, "prg_current_exp");

    bool m_gains_level = false;
    int64_t m_n_prev_remain_exp = 0;
};

// One side of an arena battle: name, tier and score. The player's also tells what the battle has changed.
class ResultArenaSide : public AssistantWidget {
public:
    COMPONENT(ResultArenaSide, AssistantWidget);

    void ShowOpponent(const Arena::ArenaUser& opponent) const;
    // As it was before the battle; the motion leads to how it is now.
    void ShowPlayer(bool is_win) const;
    void PlayScoreMotion(bool is_win) const;

private:
    Ref<PlayerPlate> NODE(m_plate, "grp_info");
    Ref<Label> NODE(m_score, "lbl_score");
    Ref<ProgressBar> NODE(m_bar, "prg_current_score");
    // What is still to be gained, and what is being lost.
    Ref<ProgressBar> NODE(m_gain_bar, "prg_estimate_score");
    Ref<ProgressBar> NODE(m_loss_bar, "prg_minus_score");
    Ref<Node> NODE(m_tier_sparks, "efp_tier_1");
    Ref<Label> OPTIONAL_NODE(m_score_change, "lbl_score_earn");
    Ref<Label> OPTIONAL_NODE(m_points, "lbl_point");
};
