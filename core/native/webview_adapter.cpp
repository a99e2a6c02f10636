/*
 * Shows web pages in a node's view and passes the outcome of each load to the caller's callback.
 * CreateWebview finds or adds the view, ShowWebview stores the callback and starts the load, and
 * the view's events later reach that callback through Finish.
 */
#include "core/native/webview_adapter.h"

#include "base/numbers.h"
#include "base/text.h"
#include "platform/scene/node.h"

namespace Larch::Webview {

REGISTER_COMPONENT(WebviewBehaviour);

void WebviewBehaviour::ShowWebview(std::string_view url, Margin margin, OnFinish act_on_finish, bool b_use_pinch_zoom) {
    m_act_on_finish = std::move(act_on_finish);
    // The handlers are added once per view; adding them at every show would run the callback
    // several times for one event.
    if (!m_b_initialized) Init(b_use_pinch_zoom);
    margins = {Truncate(margin.left), Truncate(margin.top), Truncate(margin.right), Truncate(margin.bottom)};
    visible = true;
    // Only spaces are replaced, so escapes already in the address stay as they are: "a b%20c"
    // becomes "a%20b%20c".
    Load(Text::Replace(url, " ", "%20"));
}

void WebviewBehaviour::Init(bool b_use_pinch_zoom) {
    m_b_initialized = true;
    zoom = b_use_pinch_zoom;
    on_loaded.Add(this, [this] { Finish(ResultCode::SUCCESS); });
    on_error.Add(this, [this] { Finish(ResultCode::LOAD_FAIL); });
    on_http_error.Add(this, [this] { Finish(ResultCode::LOAD_FAIL); });
}

// The copy lets the callback show the next page.
void WebviewBehaviour::Finish(ResultCode result) const {
    if (const OnFinish callback = m_act_on_finish) callback(result);
}

void WebviewAdapter::CreateWebview(Node& go_view, std::string_view url, Margin margin, OnFinish act_on_finish,
                                   bool b_use_pinch_zoom) {
    if (!url.empty()) {
        go_view.GetOrAdd<WebviewBehaviour>()->ShowWebview(url, margin, std::move(act_on_finish), b_use_pinch_zoom);
    } else if (act_on_finish) {
        act_on_finish(ResultCode::URL_IS_NULL);
    }
}

void WebviewAdapter::DestroyWebview(const Node& go_view, bool b_detach) {
    const Ref<WebviewBehaviour> view = go_view.Get<WebviewBehaviour>();
    if (!view) return;
    view->HideWebview();
    // Without `b_detach` the hidden view stays on its node, and the next CreateWebview reuses it
    // with its first zoom setting.
    if (b_detach) view->Destroy();
}

}  // namespace Larch::Webview
