// Web pages inside panels.
#pragma once

#include <functional>
#include <string_view>

#include "base/enum.h"
#include "platform/native/web_view.h"

namespace Larch::Webview {

ENUM(ResultCode, SUCCESS, URL_IS_NULL, LOAD_FAIL);

// Hears every event of a page, and so perhaps more than one for a show.
using OnFinish = std::function<void(ResultCode)>;

// The distances from the screen's edges, in pixels.
struct Margin {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
};

// One view, which shows any number of pages in turn. An address that is not of http or https fails to load. A view
// whose page has failed stays visible until it is hidden.
class WebviewBehaviour : public WebView {
public:
    COMPONENT(WebviewBehaviour, WebView);

    // Only the first show decides about the zoom.
    void ShowWebview(std::string_view url, Margin margin, OnFinish act_on_finish, bool b_use_pinch_zoom = false);
    void HideWebview() { visible = false; }

private:
    void Init(bool b_use_pinch_zoom);
    void Finish(ResultCode result) const;

    OnFinish m_act_on_finish;
    bool m_b_initialized = false;
};

namespace WebviewAdapter {

// Shows a page in a node's view, which is added if need be. An empty address is answered inside the call.
void CreateWebview(Node& go_view, std::string_view url, Margin margin, OnFinish act_on_finish,
                   bool b_use_pinch_zoom = false);
// Hides a node's view, if it has one, and with `b_detach` closes it.
void DestroyWebview(const Node& go_view, bool b_detach = true);

}  // namespace WebviewAdapter
}  // namespace Larch::Webview
