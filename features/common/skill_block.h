// One skill on a screen. The style :skill_block brings it. To have it explained while it is held, add a child:
//
//     hdb_explain  :explains_skill
#pragma once

#include "features/common/skill_text.h"
#include "ui/assistant_widget.h"

class Button;

// A skill's icon, name and short text; an active one with its mana, a weapon's with its lock. Its explanation begins
// with the name if the block doesn't show that.
class SkillBlock : public AssistantWidget {
public:
    COMPONENT(SkillBlock, AssistantWidget);

    // Without a skill it hides itself. `extra_cost` is added to the mana.
    void UpdateView(const SkillLevel& skill, int extra_cost = 0);
    // For a skill that is locked for a reason of the host's.
    void ShowLock(bool locked) { SetShown(m_lock, locked); }

private:
    HANDLER(OnHoldPress_hdb_explain)(Button& held);
    HANDLER(OnHoldRelease_hdb_explain)();

    // The roster's way: a skill that needs no mana reads the least that one can cost.
    bool FIELD(m_never_free);

    Ref<Sprite> NODE(m_icon, "spr_frame_skill/spr_skill");
    Ref<Sprite> NODE(m_frame, "spr_frame_skill/spr_frame");
    Ref<Node> NODE(m_lock, "spr_lock");
    Ref<Node> NODE(m_cost_mark, "spr_cost");
    Ref<Label> NODE(m_cost, "lbl_cost");
    Ref<Label> OPTIONAL_NODE(m_name, "lbl_skill_name");
    Ref<Label> OPTIONAL_NODE(m_text, "lbl_skill_desc");

    SkillLevel m_skill;
};
