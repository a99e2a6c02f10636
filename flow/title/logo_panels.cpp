#include "flow/title/logo_panels.h"

#include "platform/tween/node_tween.h"
#include "ui/dialog.h"
#include "ui/gui_mgr.h"

REGISTER_COMPONENT(LogoPanel);
REGISTER_COMPONENT(CompanyLogoPanel);
REGISTER_COMPONENT(PublisherLogoPanel);
REGISTER_COMPONENT(AuthorityPanel);

float LogoPanel::Duration() const {
    return m_logo->delay + m_logo->duration;
}

void LogoPanel::OnClickBack() {
    GuiMgr::inst()->ResetLastCallBanBack();
}

void LogoPanel::Init() {
    m_b_use_fade_motion = false;
    m_b_enable_topbar = false;
}

Routine PublisherLogoPanel::CoIntro() {
    SetShown(m_logo, true);
    SetShown(m_ground, true);
    co_await Wait::Seconds(Duration());
    m_b_end_intro_motion = true;
}

void AuthorityPanel::OnClickBack() {
    Dialog::AskToQuit();
}
