// A character's level beside the highest that its stars allow.
#pragma once

#include "ui/assistant_widget.h"

// When there is no higher one, its mark says so in yellow.
class LevelCount : public AssistantWidget {
public:
    COMPONENT(LevelCount, AssistantWidget);

    void ShowLevel(int level, int highest) const;

private:
    Ref<Label> NODE(m_mark, "lbl_lv_text");
    Ref<Label> NODE(m_level, "lbl_own");
    Ref<Label> NODE(m_slash, "lbl_lv");
    Ref<Label> NODE(m_highest, "lbl_max");
};
