// A face that stands for an active skill.
#pragma once

#include <span>

#include "battle/view/on_show.h"
#include "ui/assistant_widget.h"

class Label;
class NodeTween;

// One of the portraits of manual play, or one place of a queue. Its host says in which state the skill is.
class SkillThumb : public AssistantWidget {
public:
    COMPONENT(SkillThumb, AssistantWidget);

    struct State {
        bool is_cooling = false;
        bool is_ready = false;
        bool is_reserved = false;
        bool is_playing = false;
    };

    void ShowOwner(const BCharOpenParam& owner, int cost) const;
    void ShowDeath(bool is_dead) const;
    void ShowState(State state) const;
    // Tells of its skill for as long as it is held.
    void ShowTooltip(const BeASkillBase& skill) const;

    // Begins the endless motions of several anew, so that they keep in step.
    static void KeepInStep(std::span<const Ref<SkillThumb>> thumbs);

private:
    HANDLER(OnHoldRelease_hdb_skill)();

    Ref<Sprite> NODE(m_face, "spr_thumb");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Sprite> NODE(m_badge, "spr_skill_on");
    Ref<Label> NODE(m_cost, "lbl_mana");
    Ref<Node> NODE(m_death, "grp_death");
    Ref<Node> NODE(m_shade, "spr_modal");
    Ref<Node> NODE(m_cooldown, "grp_cooltime");
    Ref<Node> NODE(m_ready, "efp_thumb_stay");
    Ref<Node> NODE(m_reserved, "efp_thumb_active");
    Ref<Node> NODE(m_playing, "efp_thumb_booked");
    Ref<Node> NODE(m_became_ready, "efp_thumb_appear");
    Ref<Node> NODE(m_button, "hdb_skill");
};

// Shows the tooltip of an active skill as it stands in the battle.
void ShowActiveSkillTooltip(Node& target, const BeASkillBase& skill);
