#include "flow/title/notice_panel.h"

#include "base/utility_time.h"
#include "flow/account/platform_mgr.h"
#include "ui/screen.h"
#include "ui/screen_margin.h"

REGISTER_COMPONENT(NoticePanel);

namespace WebviewAdapter = Larch::Webview::WebviewAdapter;

void NoticePanel::UpdateView(bool b_show_all) {
    m_b_show_all = b_show_all;
    LocalData().m_l_dont_show.resize(1);
    m_no_show->SetSilently(LocalData().m_l_dont_show.front());
    SetShown(m_failure, false);
}

void NoticePanel::OnClickBack() {
    LocalData().m_n_noti_check_time = static_cast<int>(UtilityTime::curUnixTime());
    LocalData().Save();
    Close();
}

void NoticePanel::OnDisableProcess() {
    WebviewAdapter::DestroyWebview(m_page->GetNode());
}

// The page's place is known once the panel stands.
Routine NoticePanel::ShowPage() {
    co_await Wait::EndOfFrame();
    if (!m_b_show_all && m_no_show->IsOn()) co_return OnClickBack();
    const auto on_finish = [failure = m_failure](Larch::Webview::ResultCode result) {
        SetShown(failure, result != Larch::Webview::ResultCode::SUCCESS);
    };
    WebviewAdapter::CreateWebview(m_page->GetNode(), PlatformMgr::inst()->site_url, GetScreenSpaceMargin(*m_page),
                                  on_finish);
}

void NoticePanel::OnClick_btn_link() {
    const std::string& link = PlatformMgr::inst()->site_url;
    if (!link.empty()) ShowBrowser(link);
}

void NoticePanel::OnToggle_tgb_no_show(bool on) {
    LocalData().m_l_dont_show = {on};
}
