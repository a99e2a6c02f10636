// A banner in the event panel's list.
#pragma once

#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class Banner;

// Shows a banner's title and icon, and whether a reward waits behind it. The panel holds the choice.
class SiEventListWdgt : public AssistantWidget {
public:
    COMPONENT(SiEventListWdgt, AssistantWidget);

    void UpdateView(const Banner& banner, bool is_chosen, TapAction<> on_choose);

private:
    void DrawMarks(const std::string& icon, bool is_hot, bool has_reward);
    // Runs a copy, since the action may have this drawn anew.
    HANDLER(OnClick_btn_basic)() { m_on_choose(); }

    Ref<Label> NODE(m_title, "lbl_event");
    Ref<Sprite> NODE(m_icon, "spr_event");
    Ref<Node> NODE(m_chosen, "spr_on");
    Ref<Node> NODE(m_hot, "grp_hot");
    Ref<Node> NODE(m_dot, "grp_dot");

    TapAction<> m_on_choose;
};
