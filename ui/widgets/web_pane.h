// A page of the web inside a panel. The style :web_pane brings it.
#pragma once

#include <string>

#include "platform/web/web_view.h"
#include "ui/assistant_widget.h"

class ScrollView;

// Shows a page, which scrolls, or says that it can't be shown. A link within the page's site opens here, any other one
// in the browser. Hiding it takes the page away.
class WebPane : public AssistantWidget {
public:
    COMPONENT(WebPane, AssistantWidget);

    // It may begin while it is still hidden.
    Job<WebViewResult> Show(const std::string& address);

private:
    void Init() override { m_view->on_link.Add(this, &WebPane::Follow); }
    void OnDisableProcess() override { m_view->Clear(); }
    void Follow(const std::string& address);

    Ref<WebView> NODE(m_view, "web_page");
    Ref<ScrollView> NODE(m_scroll, "scv_page");
    Ref<Node> NODE(m_waiting, "grp_waiting");
    Ref<Node> NODE(m_failure, "grp_failed");
};
