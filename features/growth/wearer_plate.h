// Who wears a rune or a piece. The style :wearer_plate brings it.
#pragma once

#include "ui/assistant_widget.h"

class ThumbBasicWdgt;
struct CharInfo;

// The wearer's face and name. Without one it hides itself.
class WearerPlate : public AssistantWidget {
public:
    COMPONENT(WearerPlate, AssistantWidget);

    void UpdateView(const CharInfo* wearer);

private:
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_char");
};
