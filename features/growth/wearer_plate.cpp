/*
 * Fills the plate from a character's id and skin, or hides it for null. The pointer is not kept
 * after the call.
 */
#include "features/growth/wearer_plate.h"

#include "state/characters/char_info.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(WearerPlate);

void WearerPlate::UpdateView(const CharInfo* wearer) {
    SetShown(this, wearer != nullptr);
    if (!wearer) return;
    m_thumb->UpdateViewForChar(
        {.char_id = wearer->m_n_db_id, .skin_id = wearer->m_n_applied_skin_id, .shows_detail = false});
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, wearer->m_n_db_id});
}
