#include "ui/widgets/web_pane.h"

#include "base/locale_ruler.h"
#include "platform/controls/scroll_view.h"
#include "ui/panels.h"

REGISTER_COMPONENT(WebPane);

namespace {

// As HTTP names the player's language.
std::string_view LanguageCode() {
    switch (Kiln::LocaleRuler::Shared().language()) {
        case Kiln::LANG::kor: return "ko";
        case Kiln::LANG::jpn: return "ja";
        case Kiln::LANG::twn: return "zh-TW";
        case Kiln::LANG::chn: return "zh-CN";
        default: return "en";
    }
}

// The start of an address, as far as the path.
std::string_view SiteOf(std::string_view address) {
    return address.substr(0, address.find('/', address.find("//") + 2));
}

}  // namespace

Job<WebViewResult> WebPane::Show(const std::string& address) {
    const Job<WebViewResult> load = m_view->Load(address, {{"Accept-Language", std::string(LanguageCode())}});
    SetShown(m_failure, false);
    SetShown(m_waiting, true);
    load.Then(this, [this, address](WebViewResult result) {
        SetShown(m_waiting, false);
        SetShown(m_failure, result != WebViewResult::Shown);
        m_scroll->ResetPosition(m_view->PlaceOf(address));
    });
    return load;
}

void WebPane::Follow(const std::string& address) {
    if (address.substr(0, address.find('#')) == m_view->Address()) {
        m_scroll->ResetPosition(m_view->PlaceOf(address));
    } else if (SiteOf(address) == SiteOf(m_view->Address())) {
        Show(address);
    } else {
        ShowBrowser(address);
    }
}
