// The rows of the guide's two menus.
#pragma once

#include <functional>

#include "platform/math/color.h"
#include "ui/assistant_widget.h"

// A topic. Rows are recycled, so the guide remembers which is chosen.
class SiGuideWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuideWdgt, AssistantWidget);

    void UpdateView(TextKey name, bool is_chosen, std::function<void()> on_chosen);

private:
    virtual Color ChosenColor() const;
    HANDLER(OnClick_btn_basic)();

    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Node> NODE(m_mark, "spr_on");

    std::function<void()> m_on_chosen;
};

// A page of a topic.
class SiGuideMinorWdgt : public SiGuideWdgt {
public:
    COMPONENT(SiGuideMinorWdgt, SiGuideWdgt);

private:
    Color ChosenColor() const override;
};
