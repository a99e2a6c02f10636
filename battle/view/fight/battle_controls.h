// The controls of a battle.
#pragma once

#include <vector>

#include "ui/assistant_widget.h"

class Label;
class Toggle;

// Automatic play, speed, and pause or reset, below the term of the stage. The first two are remembered for
// each mode.
class BattleControls : public AssistantWidget {
public:
    COMPONENT(BattleControls, AssistantWidget);

    // For a new battle. It decides on automatic play, and tells of that.
    void UpdateView();
    // When the battle starts: shows and applies the speed.
    void UpdateViewLastSelectSpeed();
    void UpdateStageLimitConditionLabel() const;

    // What the back key does.
    void OnBack();
    void Pause() const;
    // Ends the battle as it would end on automatic play.
    static void Skip();

    // From the start of the battle until its end.
    bool m_b_enable_back_btn = false;
    HandlerList<bool> on_auto_changed;

private:
    void ChooseAutoPlay();
    void ChangeGameSpeed(int index);

    HANDLER(OnToggle_tgb_auto)(bool on);
    HANDLER(OnClick_btn_velocity_)(int number);
    HANDLER(OnClick_btn_pause)() { Pause(); }
    HANDLER(OnClick_btn_reset)() { OnBack(); }
    HANDLER(OnClick_btn_skip)() { Skip(); }

    // Where the buttons stand while the term is shown.
    Vec3 FIELD_DEFAULT(m_grp_contents_pos, Vec3(0, -120, 0));

    Ref<Node> NODE(m_buttons, "grp_contents");
    Ref<Toggle> NODE(m_auto, "tgb_auto");
    // One for each of the constants' speeds. Only the present one is shown.
    std::vector<Ref<Node>> NODE(m_speeds, "btn_velocity_*");
    Ref<Node> NODE(m_pause, "btn_pause");
    Ref<Node> NODE(m_reset, "btn_reset");
    Ref<Node> NODE(m_term_group, "grp_winning_limit");
    Ref<Label> NODE(m_term, "lbl_condition");

    // As it is stored: 0 is the second speed, 1 the third and 2 the first.
    int m_n_last_select_game_speed_idx = 0;
};
