/*
 * Draws one reward row and marks it as done or still open.
 */
#include "features/raid/si_clear_reward_wdgt.h"

#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiClearRewardWdgt);

namespace {

constexpr UiText BEAT_LEVEL{2997};

}  // namespace

void SiClearRewardWdgt::UpdateView(const GameData::JoSoloRaidBossStatRow& boss) {
    // A cleared level covers those below it: with level 5 cleared, rows 1 to 5 are marked as done.
    const bool is_cleared = Player().m_solo_raid.m_n_clear_boss_lv >= boss.m_n_boss_level;
    m_reward_thumb->UpdateViewForItem(boss.m_clear_reward);
    SetText(m_name, BEAT_LEVEL(boss.m_n_boss_level));
    SetShown(m_complete, is_cleared);
    SetShown(m_incomplete, !is_cleared);
}
