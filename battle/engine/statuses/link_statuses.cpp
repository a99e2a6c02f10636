// The upkeep of links, and the choice of who takes spread damage.
#include "battle/engine/statuses/link_statuses.h"

#include "battle/engine/battle_caster.h"

namespace BattleEngine {

// Ties one main character to its subs and picks who shares spread damage. The main status lists
// its subs by id and counts them, while a sub status keeps its main's id as integer payload.
// Ending either side reaches the other: the main removes LINK_SUB from its living subs, and a
// sub's end unlinks it from its main.
void AlteredStatusLinkMain::MakeLink(int n_sub_char_inst_id) {
    if (m_l_linked_sub_inst_id.Contains(n_sub_char_inst_id)) return;
    m_l_linked_sub_inst_id.push_back(n_sub_char_inst_id);
    ++m_n_linked_sub_count;
}

void AlteredStatusLinkMain::UnLink() {
    // The status deletes itself with its last sub. The id stays listed; only the count falls.
    if (--m_n_linked_sub_count <= 0) m_src_char->DelAlteredStatus(*this, false, true);
}

void AlteredStatusLinkMain::Apply() {
    m_src_char->m_stat_extra_DMG_DEC += m_f_percentage_value;
}

void AlteredStatusLinkMain::Dismiss() {
    // Marks the time in which removed subs may call back through UnLink.
    dismissing = true;
    m_src_char->m_stat_extra_DMG_DEC -= m_f_percentage_value;
    for (int id : m_l_linked_sub_inst_id) {
        BeChar* sub = m_bc->GetBeCharInBattle(id);
        if (sub && !sub->isCompletelyDead()) sub->DelAlteredStatus(AlteredStatusType::LINK_SUB);
    }
    m_l_linked_sub_inst_id.clear();
    dismissing = false;
}

void AlteredStatusLinkSub::Dismiss() {
    BeChar* main = m_bc->GetBeCharInBattle(m_n_value);
    if (main && !main->isCompletelyDead()) main->UnLink();
}

BeChar& AlteredStatusDmgSpread::GetSecondTarget() {
    BeChar* partner = m_bc->GetBeCharInBattle(m_n_value);
    if (partner && !partner->isHide()) return *partner;

    partner = m_src_char;
    for (BeChar* companion : m_bc->GetOwnSideCharList(m_src_char->m_side, false)) {
        const bool is_visible_in_row = companion->position().Y == m_src_char->position().Y && !companion->isHide();
        // Starting from the holder, the choice moves to a companion unless the current one stands
        // before it, which leaves the foremost visible one of the row, or the holder if there is
        // none.
        if (is_visible_in_row && !partner->StandsBefore(*companion)) partner = companion;
    }
    // Remembered, so later calls return the same partner while it is in battle and not hidden.
    m_n_value = partner->instanceId;
    return *partner;
}

}  // namespace BattleEngine
