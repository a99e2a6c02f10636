/*
 * Shows the localized name for a character id, then despawns the widget after its longest tween.
 */
#include "battle/view/dormant/boss_name_wdgt.h"

#include "ui/screen.h"

REGISTER_COMPONENT(BossNameWdgt);

void BossNameWdgt::UpdateView(int n_char_id) const {
    SetText(m_name, LocaleText(LocaleSheet::CHAR_ALLY_NAME, n_char_id));
}

Routine BossNameWdgt::Stay() {
    co_await Wait::Seconds(GetMaxTweenDuration());
    DespawnWidget(this);
}
