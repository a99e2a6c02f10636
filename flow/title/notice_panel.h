// The operator's notices.
#pragma once

#include "platform/web/web_view.h"
#include "ui/assistant_panel.h"

class Toggle;
class WebPane;

// Shows the one notice that there is, the product's web site, with a link to it and a box that keeps it from coming up
// by itself again that day. It can be closed whatever becomes of the page.
class NoticePanel : public AssistantPanel {
public:
    COMPONENT(NoticePanel, AssistantPanel);

    // Tells how the page has come, so that one without news need not be shown.
    Job<WebViewResult> UpdateView();
    void OnClickBack() override;

private:
    HANDLER(OnClick_btn_confirm)() { OnClickBack(); }
    HANDLER(OnClick_btn_link)();
    HANDLER(OnToggle_tgb_no_show)(bool on);

    Ref<WebPane> NODE(m_page, "spr_img");
    Ref<Toggle> NODE(m_no_show, "tgb_no_show");
};
