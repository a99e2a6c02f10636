// Web pages within the game.
#pragma once

#include <string>

#include "ui/assistant_panel.h"

class WebPane;

// Shows a page, such as the terms or a notice, under a title. It can be closed whatever becomes of the page.
class CommonWebPanel : public AssistantPanel {
public:
    COMPONENT(CommonWebPanel, AssistantPanel);

    void UpdateView(const std::string& url, const std::string& title);

private:
    HANDLER(OnClick_btn_close)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_sub_title");
    Ref<WebPane> NODE(m_page, "web_common");
};
