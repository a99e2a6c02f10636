// The card of a character in battle.
#pragma once

#include "battle/view/on_show.h"
#include "platform/tween/tween.h"
#include "ui/assistant_widget.h"

class BattleTypes;
class CardSkills;
class Label;
class StatusStrip;
class ThumbBasicWdgt;
class Toggle;

// Tells who a character is, what it can do and, as the battle goes on, how it stands. It steps aside for an active
// skill, and comes back.
class CharCard : public AssistantWidget {
public:
    COMPONENT(CharCard, AssistantWidget);

    // For a new battle: closed and folded.
    void Reset();
    void Open(const BeChar& bchar);
    void Close();
    void ToggleForActive(bool on);

    // Whom it shows, or null.
    const BeChar* Focused() const;
    // Each does nothing while it is closed.
    void UpdateStats() const;
    void UpdateStatuses() const;

    // It has opened, or closed.
    HandlerList<bool> on_toggled;

private:
    // Characters are known by their instance ids, since the next battle uses their objects again.
    static constexpr int NOBODY = 0;

    void Init() override;
    void Fill(const BeChar& bchar) const;
    void SlideIn(int inst_id);

    HANDLER(OnToggle_tgb_left_add)(bool on);

    float FIELD_DEFAULT(m_f_charinfogroup_move_y, 72);
    float FIELD_DEFAULT(m_f_charinfogroup_move_duration, 0.02f);

    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_char");
    Ref<Label> NODE(m_name, "lbl_char_name");
    Ref<BattleTypes> NODE(m_types, "grp_types");
    Ref<Label> NODE(m_speed, "lbl_combat_speed");
    Ref<Label> NODE(m_power, "lbl_combat_power");
    Ref<CardSkills> NODE(m_skills, "grp_right");
    Ref<StatusStrip> NODE(m_statuses, "grp_altered_status");

    Ref<Toggle> NODE(m_unfold_stats, "tgb_left_add");
    Ref<Node> NODE(m_stats, "grp_left_add");
    Ref<Label> NODE(m_hp, "lbl_hp_sub/lbl_value");
    Ref<Label> NODE(m_attack, "lbl_ap_sub/lbl_value");
    Ref<Label> NODE(m_defence, "lbl_dp_sub/lbl_value");
    Ref<Label> NODE(m_critical_rate, "lbl_cr_sub/lbl_value");
    Ref<Label> NODE(m_critical_damage, "lbl_cd_sub/lbl_value");

    int m_focused = NOBODY;
    // Who was shown when an active skill began.
    int m_stashed = NOBODY;
    Vec3 m_place;
    Tween m_slide;
};
