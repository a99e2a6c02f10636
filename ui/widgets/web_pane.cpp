/*
 * Loads a page with a waiting sign until the result comes, then sorts its links into scrolling,
 * loading here or the browser.
 */
#include "ui/widgets/web_pane.h"

#include "base/locale_ruler.h"
#include "platform/controls/scroll_view.h"
#include "ui/panels.h"

REGISTER_COMPONENT(WebPane);

namespace {

// The start of an address, as far as the path.
std::string_view SiteOf(std::string_view address) {
    // Without a slash after the host, find gives npos and the whole address is kept.
    return address.substr(0, address.find('/', address.find("//") + 2));
}

}  // namespace

Job<WebViewResult> WebPane::Show(const std::string& address) {
    const char* language = Kiln::LocaleRuler::Shared().LanguageCode();
    const Job<WebViewResult> load = m_view->Load(address, {{"Accept-Language", language}});
    SetShown(m_failure, false);
    SetShown(m_waiting, true);
    // The address is captured by copy, since the caller's string may be gone when the load ends.
    load.Then(this, [this, address](WebViewResult result) {
        SetShown(m_waiting, false);
        SetShown(m_failure, result != WebViewResult::Shown);
        m_scroll->ResetPosition(m_view->PlaceOf(address));
    });
    return load;
}

void WebPane::Follow(const std::string& address) {
    // With the fragment cut off, a link to a place in the loaded page only scrolls.
    if (address.substr(0, address.find('#')) == m_view->Address()) {
        m_scroll->ResetPosition(m_view->PlaceOf(address));
    } else if (SiteOf(address) == SiteOf(m_view->Address())) {
        Show(address);
    } else {
        ShowBrowser(address);
    }
}
