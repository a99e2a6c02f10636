/*
 * Finds the wearer through the character id stored in the rune; an id that isn't in the roster
 * hides the widget before anything reads the wearer.
 */
#include "features/growth/rune_wearer.h"

#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(RuneWearer);

void RuneWearer::UpdateView(const Own::Rune& rune) {
    const CharRef wearer = Player().roster.Find(rune.m_n_equip_char_inst_id);
    SetShown(this, static_cast<bool>(wearer));
    if (!wearer) return;
    m_thumb->UpdateViewForChar(*wearer);
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, wearer->m_n_db_id});
}
