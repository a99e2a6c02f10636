/*
 * Tracks one page load at a time and answers it by whichever comes first: a report from the
 * device's view, a newer load, or the fallback posted to the loop.
 */
#include "platform/native/web_view.h"

#include <utility>

#include "platform/loop/loop.h"
#include "platform/native/browser.h"

REGISTER_COMPONENT(WebView);

Job<WebViewResult> WebView::Load(std::string address) {
    const Job<WebViewResult> load;
    if (address.empty()) {
        load.Finish(WebViewResult::EmptyAddress);
        return load;
    }

    const bool is_web = Browser::IsWebAddress(address);
    // An address that is refused leaves the previous one in place.
    if (is_web) m_address = std::move(address);
    // The new load is stored before the old one is answered, so code that reacts to the answer
    // finds the new one.
    std::exchange(m_load, load).Finish(WebViewResult::Failed);
    Loop::Post([view = Ref<WebView>(this), load, is_web] {
        // The component may be gone by now, or the load answered; then no error handler runs.
        if (view && !load.IsDone()) view->ReportError(is_web ? "This machine has no web view" : "Not a web address");
        load.Finish(WebViewResult::Failed);
    });
    return load;
}

void WebView::ReportLoaded() {
    const Job<WebViewResult> load = m_load;
    on_loaded.Run();
    load.Finish(WebViewResult::Shown);
}

void WebView::ReportError(const std::string& error) {
    Fail(on_error, error);
}

void WebView::ReportHttpError(const std::string& status) {
    Fail(on_http_error, status);
}

// A handler may load the next page, so the load to answer is taken first.
void WebView::Fail(const HandlerList<const std::string&>& handlers, const std::string& text) {
    const Job<WebViewResult> load = m_load;
    handlers.Run(text);
    load.Finish(WebViewResult::Failed);
}
