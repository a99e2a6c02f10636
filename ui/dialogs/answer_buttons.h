// The buttons on the lower edge of a dialog. The style :answer_buttons brings them; their clicks are the panel's.
#pragma once

#include "ui/assistant_widget.h"

struct DialogParam;

// OK alone, or a no and a yes, between which stands what the yes costs.
class AnswerButtons : public AssistantWidget {
public:
    COMPONENT(AnswerButtons, AssistantWidget);

    void UpdateView(const DialogParam& param) const;
    bool OffersNo() const { return m_yes_no->IsActiveSelf(); }

private:
    Ref<Node> NODE(m_ok, "grp_btn_1");
    Ref<Node> NODE(m_yes_no, "grp_btn_2");
    // Only the usual dialog leads to the settings.
    Ref<Node> OPTIONAL_NODE(m_settings, "grp_btn_3");
    Ref<Node> NODE(m_price, "grp_cost");
    Ref<Label> NODE(m_cost, "lbl_cost");
    Ref<Sprite> NODE(m_cost_icon, "spr_cost");
};
