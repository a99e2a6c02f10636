/*
 * Fills a scrolling row with one icon for each altered status of a character, reusing icons from
 * earlier calls.
 */
#include "battle/view/fight/status_strip.h"

#include "platform/controls/scroll_view.h"
#include "ui/screen.h"
#include "ui/widgets/stat_rows.h"

REGISTER_COMPONENT(StatusStrip);

void StatusStrip::UpdateView(const BeChar* bchar) {
    // Null counts as zero, so the loop below never reads through it. After five statuses, two need
    // no new icons.
    const int count = bchar ? bchar->m_l_altered_status.size() : 0;
    while (std::ssize(m_icons) < count) m_icons.push_back(CreateWidget<SiStatusIconWdgt>("wdgt_si_status_icon", m_row));
    ShowFirst(m_icons, count);
    for (int i = 0; i < count; ++i) {
        const BattleEngine::AlteredStatus& status = *bchar->m_l_altered_status[i];
        m_icons[i]->UpdateView(status.m_type, status.m_n_turn_cnt);
    }
}

void StatusStrip::ScrollToStart() const {
    m_scroll->ResetPosition();
}
