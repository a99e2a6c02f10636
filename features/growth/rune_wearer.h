// Who wears a rune. The style :rune_wearer brings it.
#pragma once

#include "state/rune.h"
#include "ui/assistant_widget.h"

class ThumbBasicWdgt;

// The wearer's face and name. It hides itself for a rune that is free.
class RuneWearer : public AssistantWidget {
public:
    COMPONENT(RuneWearer, AssistantWidget);

    void UpdateView(const Own::Rune& rune);

private:
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_char");
};
