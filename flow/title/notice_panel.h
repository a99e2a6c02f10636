// The operator's notices.
#pragma once

#include <string>

#include "ui/assistant_panel.h"

class Toggle;

// Shows the one notice that there is, the product's web site, with a link to it and a box that keeps it from coming up
// by itself again. It can be closed whatever becomes of the page.
class NoticePanel : public AssistantPanel {
public:
    COMPONENT(NoticePanel, AssistantPanel);

    // Unless all are to be shown, a notice whose box is ticked closes at once.
    void UpdateView(bool b_show_all);
    void OnClickBack() override;

private:
    void OnEnableProcess() override { Start(*this, ShowPage()); }
    void OnDisableProcess() override;
    Routine ShowPage();

    HANDLER(OnClick_btn_confirm)() { OnClickBack(); }
    HANDLER(OnClick_btn_link)();
    HANDLER(OnToggle_tgb_no_show)(bool on);

    Ref<Widget> NODE(m_page, "spr_img");
    Ref<Node> NODE(m_failure, "grp_failed");
    Ref<Toggle> NODE(m_no_show, "tgb_no_show");

    bool m_b_show_all = false;
};
