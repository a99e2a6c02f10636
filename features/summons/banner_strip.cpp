/*
 * Draws a column of banner tabs from the looks its owner hands in, and passes the player's taps
 * back through on_tapped.
 */
#include "features/summons/banner_strip.h"

#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(BannerTab);
REGISTER_COMPONENT(BannerStrip);

void BannerTab::UpdateView(const BannerLook& look) {
    SetAtlasToSprite(*m_picture, look.atlas, look.sprite);
    SetText(m_title, look.title);
    ShowText(m_subtitle, look.subtitle);
    ShowText(m_date, look.date);
    SetShown(m_lock, look.is_locked);
    SetShown(m_dot, look.has_dot);
}

void BannerStrip::Mark(int tab) {
    // Each toggle is set, so with NO_TAB, which is -1, none matches and all go off.
    for (int i = 0; i < std::ssize(m_tabs); ++i) m_tabs[i]->GetNode().Get<Toggle>()->SetSilently(i == tab);
}

void BannerStrip::OnToggle_rdb_tab_(int tab, bool on) {
    // A toggle that goes off is not passed on.
    if (on) on_tapped(tab);
}
