// Web pages within the game.
#pragma once

#include <string>

#include "ui/assistant_panel.h"

// Shows a page, such as the terms or a notice, under a title. It can be closed whatever becomes of the page.
class CommonWebPanel : public AssistantPanel {
public:
    COMPONENT(CommonWebPanel, AssistantPanel);

    void UpdateView(std::string url, const std::string& title);

private:
    void OnEnableProcess() override { Start(*this, ShowPage()); }
    void OnDisableProcess() override;
    Routine ShowPage();

    HANDLER(OnClick_btn_close)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_sub_title");
    Ref<Widget> NODE(m_page, "web_common");
    Ref<Node> NODE(m_failure, "grp_failed");

    std::string m_url;
};
