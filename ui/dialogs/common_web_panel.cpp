#include "ui/dialogs/common_web_panel.h"

#include "platform/widgets/label.h"
#include "ui/dialog.h"
#include "ui/input_lock.h"
#include "ui/screen_margin.h"

REGISTER_COMPONENT(CommonWebPanel);

using namespace Larch::Webview;

void CommonWebPanel::UpdateView(std::string url, const std::string& title) {
    SetText(m_title, title.empty() ? DEFAULT_TITLE() : title);
    m_url = std::move(url);
}

void CommonWebPanel::OnDisableProcess() {
    if (m_page) WebviewAdapter::DestroyWebview(m_page->GetNode());
}

// The widget has its place at the end of the frame.
Routine CommonWebPanel::ShowPage() {
    SetShown(m_failure, false);
    co_await Wait::EndOfFrame();
    const auto on_finish = [failure = m_failure](ResultCode result) {
        SetShown(failure, result != ResultCode::SUCCESS);
        KUCamera::ClearIgnoreAllEvents();
    };
    WebviewAdapter::CreateWebview(m_page->GetNode(), m_url, GetScreenSpaceMargin(*m_page), on_finish);
}
