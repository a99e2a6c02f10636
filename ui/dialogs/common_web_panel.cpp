/*
 * Shows a web page under a title, and puts the dialogs' default title in place of an empty one.
 */
#include "ui/dialogs/common_web_panel.h"

#include "platform/widgets/label.h"
#include "ui/dialog.h"
#include "ui/widgets/web_pane.h"

REGISTER_COMPONENT(CommonWebPanel);

void CommonWebPanel::UpdateView(const std::string& url, const std::string& title) {
    SetText(m_title, title.empty() ? DEFAULT_TITLE() : title);
    m_page->Show(url);
}
