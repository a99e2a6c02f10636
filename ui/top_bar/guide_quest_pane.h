// The guide quest in the top bar.
#pragma once

#include "ui/assistant_widget.h"

// Names the guide quest that is next. A tap leads to where it is done or, once it is, collects its reward.
class GuideQuestPane : public AssistantWidget {
public:
    COMPONENT(GuideQuestPane, AssistantWidget);

    // Shows the quest, or hides itself when the guide is over.
    void UpdateGuideQuest();
    // Shows the button that fits the quest's state and the panel on top.
    void UpdateGuideQuestBtn();

private:
    void Init() override;

    HANDLER(OnClick_btn_complete)();
    HANDLER(OnClick_btn_goto)();

    Ref<Label> NODE(m_name, "lbl_guide_quest");
    Ref<Node> NODE(m_collect, "btn_complete");
    Ref<Node> NODE(m_goto, "btn_goto");
    Ref<Node> NODE(m_glow, "efp_ui_guide_btn");
};
