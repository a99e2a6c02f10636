/*
 * Shows the product's site in a web pane, and keeps in the local data when it was closed and
 * whether it should stay away.
 */
#include "flow/title/notice_panel.h"

#include "base/utility_time.h"
#include "flow/account/platform_mgr.h"
#include "ui/screen.h"
#include "ui/widgets/web_pane.h"

REGISTER_COMPONENT(NoticePanel);

Job<WebViewResult> NoticePanel::UpdateView() {
    // The list is brought to exactly one flag, so front() is valid even when nothing was stored
    // yet.
    LocalData().m_l_dont_show.resize(1);
    m_no_show->SetSilently(LocalData().m_l_dont_show.front());
    return m_page->Show(PlatformMgr::inst()->site_url);
}

void NoticePanel::OnClickBack() {
    LocalData().m_n_noti_check_time = static_cast<int>(UtilityTime::curUnixTime());
    // This also writes out the flag that the toggle has changed only in memory.
    LocalData().Save();
    Close();
}

void NoticePanel::OnClick_btn_link() {
    const std::string& link = PlatformMgr::inst()->site_url;
    if (!link.empty()) ShowBrowser(link);
}

void NoticePanel::OnToggle_tgb_no_show(bool on) {
    LocalData().m_l_dont_show = {on};
}
