// The portraits of manual play.
#pragma once

#include <vector>

#include "battle/view/fight/skill_thumb.h"
#include "platform/tween/tween.h"

class PositionTween;

// One portrait for each ally, in the order of the allies' list. A tap orders the active skill, and the one whose turn
// it is stands raised.
class PortraitRow : public AssistantWidget {
public:
    COMPONENT(PortraitRow, AssistantWidget);

    // For a new battle.
    void UpdateView();
    // Shows how all skills stand, or one.
    void UpdateActiveStates();
    void UpdateActiveSkill(const BeASkillBase& skill);
    // At the end of a turn: a skill that is cooling down takes no more orders.
    void UpdateSkillCoolTime();
    void ToggleTurnOrder(const BeChar* next);

    // Reserves the active skill of an ally, or tells why not.
    void OnClickActiveSkill(int slot) const;

    // A portrait is being held.
    HandlerList<int> on_held;

private:
    static constexpr int NOBODY = -1;

    struct Slot {
        Vec3 place;
        bool takes_orders = true;
    };

    void Init() override;
    void Align(int ally_count) const;
    void Draw(const BeASkillBase& skill);
    void Lower();
    int SlotOf(const BeChar& ally) const;

    HANDLER(OnClick_hdb_skill)(int slot) { OnClickActiveSkill(slot); }
    HANDLER(OnHoldPress_hdb_skill)(int slot);

    float FIELD_DEFAULT(m_f_up_move_delta_y, 50);
    float FIELD_DEFAULT(m_f_move_duration, 0.3f);

    std::vector<Ref<SkillThumb>> NODE(m_thumbs, "grp_thumb_*");
    Ref<PositionTween> NODE(m_slide, "");

    std::vector<Slot> m_slots;
    int m_raised = NOBODY;
    Tween m_tw_turnorder_up;
    Tween m_tw_turnorder_down;
};
