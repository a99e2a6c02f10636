/*
 * Sets a skill's present text beside the one it had an awakening earlier.
 */
#include "features/party/awakening/skill_open_popup_panel.h"

#include "data/local_game_data.h"
#include "features/common/skill_block.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SkillOpenPopupPanel);

void SkillOpenPopupPanel::UpdateView(CharRef character, GameData::SkillIndex slot) {
    const auto* row = Tables().GetCharAllyData(character->m_n_db_id);
    if (!row) return;
    const SkillLevel now = SkillOf(*character, slot);
    m_skill->UpdateView(now);
    // The present level lends its mismatches, so that only the awakening differs: 3 now, 2 before.
    SetText(m_before, ShortSkillText(SkillAt(*row, slot, character->m_n_awaken - 1, now.mismatches)));
    SetText(m_after, ShortSkillText(now));
}
