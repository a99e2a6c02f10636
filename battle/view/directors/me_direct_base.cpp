/*
 * Shows status notes, either all in one call or spaced out by routines of their own. Both ways end
 * in CommonAlteredStatusDescMotion, which reports the change for the target and, for a note
 * without a type that names a removed category, puts a text over its figure.
 */
#include "battle/view/directors/me_direct_base.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/overlay/damage_text_mgr.h"

REGISTER_COMPONENT(MeDirectBase);

void MeDirectBase::CommonAlteredStatusDescMotion(const MAlteredStatusDesc& note) {
    BeChar* target = Caster().GetBeCharInBattle(note.m_dst_inst_id);
    if (!target) return;
    Caster().Report().OnUpdateAlteredStatusEffect(*target, note.m_type);
    const bool takes_category =
        note.m_type == AlteredStatusType::NONE && note.m_del_category != BattleEngine::AlteredStatusCategory::NONE;
    if (const MChar* view = ViewOf(target); takes_category && view && !view->isDisappeared()) {
        DamageTextMgr::inst()->ShowAlteredStatusText(note.m_type, &view->GetNode(), note.m_del_category);
    }
}

void MeDirectBase::ShowNotesAtOnce(const MSkillDesc& desc) {
    std::ranges::for_each(desc.m_l_altered_status, CommonAlteredStatusDescMotion);
}

Routine MeDirectBase::CoCommonAlteredStatusDescMotion(const MSkillDesc& desc) {
    std::vector<MAlteredStatusDesc> notes(desc.m_l_altered_status.begin(), desc.m_l_altered_status.end());
    if (notes.empty()) co_return;
    std::ranges::stable_sort(notes, {},
                             [](const auto& note) { return std::pair(note.m_dst_inst_id, note.m_applied_index); });
    int earlier = 0;
    int most = 0;
    for (size_t i = 0; i < notes.size(); ++i) {
        // Sorting made notes on one target neighbours, so this counts those before it. Targets 7,
        // 7, 9 give 0, 1, 0: delays of 0, 0.7 and 0 seconds, and a final wait of 0.7.
        earlier = i > 0 && notes[i].m_dst_inst_id == notes[i - 1].m_dst_inst_id ? earlier + 1 : 0;
        most = std::max(most, earlier);
        Start(*this, CoAlteredStatusDescMotionWithDelay(notes[i], earlier * NOTE_SECONDS));
    }
    co_await Wait::Seconds(most * NOTE_SECONDS);
}

// Takes the note by value, since the sorted list ends with the routine that made it.
Routine MeDirectBase::CoAlteredStatusDescMotionWithDelay(MAlteredStatusDesc note, float delay) {
    if (delay > 0) co_await Wait::Seconds(delay);
    CommonAlteredStatusDescMotion(note);
}
