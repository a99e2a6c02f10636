// The pop-up after an awakening that has opened a skill's higher form.
#pragma once

#include "data/enums.h"
#include "state/characters/char_info.h"
#include "ui/assistant_panel.h"

class SkillBlock;

// The skill, with its text before that awakening and after it. A tap anywhere closes it.
class SkillOpenPopupPanel : public AssistantPanel {
public:
    COMPONENT(SkillOpenPopupPanel, AssistantPanel);

    // The character has been awakened already.
    void UpdateView(CharRef character, GameData::SkillIndex slot);

private:
    HANDLER(OnClick_btn_basic)() { Close(); }

    Ref<SkillBlock> NODE(m_skill, "grp_skill");
    Ref<Label> NODE(m_before, "lbl_before");
    Ref<Label> NODE(m_after, "lbl_after");
};
