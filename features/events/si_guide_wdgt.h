// The rows of the guide's two menus.
#pragma once

#include "platform/math/color.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

// A topic. Rows are recycled, so the guide remembers which is chosen.
class SiGuideWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuideWdgt, AssistantWidget);

    void UpdateView(TextKey name, bool is_chosen, TapAction<> on_chosen);

private:
    virtual Color ChosenColor() const;
    HANDLER(OnClick_btn_basic)() { m_on_chosen(); }

    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Node> NODE(m_mark, "spr_on");

    TapAction<> m_on_chosen;
};

// A page of a topic.
class SiGuideMinorWdgt : public SiGuideWdgt {
public:
    COMPONENT(SiGuideMinorWdgt, SiGuideWdgt);

private:
    Color ChosenColor() const override;
};
