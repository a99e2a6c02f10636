/*
 * Drives the strip of a series in its two forms. Each time it is enabled it asks the battle for
 * its result: with none yet it shows the battle's group, otherwise the result's. The numbers come
 * from the chain battle kept by BattleMgr, while the seconds are handed in through UpdateLeftTime.
 */
#include "battle/screens/notices/stage_chain_panel.h"

#include "battle/screens/result/battle_result_panel.h"
#include "battle/screens/result/chain_countdown.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/battle_controls.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "features/stage/door.h"
#include "platform/tween/node_tween.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(StageChainPanel);

namespace {

constexpr UiText BATTLE_NUMBER{2209};
constexpr UiText BATTLES_LEFT{2210};
constexpr UiText NEXT_BATTLE_IN{2211};

const ChainBattle& Chain() {
    return BattleMgr::inst()->chainBattle;
}

}  // namespace

// With energy saving, the summary lies over the battle.
void StageChainPanel::OnEnableProcess() {
    // Decided only on enabling, so a strip that stays up does not change its form when the battle
    // ends.
    const bool is_over = Caster().m_result() != BattleEngine::BATTLE_RESULT::NONE;
    SetShown(m_battle_group, !is_over);
    SetShown(m_result_group, is_over);
    SetShown(m_pause, !is_over && Mode().can_give_up);
    SetShown(m_darkness, Chain().hasOption(ChainOption::ENERGY_SAVE));
    SetText(m_current, BATTLE_NUMBER(Chain().currentChainCount));
    // In battle 3 of 10 this gives 7 left, and 0 in the last one.
    for (Label* left : m_battles_left) SetText(left, BATTLES_LEFT(Chain().maxChainCount - Chain().currentChainCount));
    SlideIn(*m_result_group, Mode().buttons_delay);
    if (!is_over && Chain().hasOption(ChainOption::ENERGY_SAVE)) Stage::ShowChainProgress(false);
}

void StageChainPanel::UpdateLeftTime(int seconds) const {
    // The count is still that of the battle just fought, so after battle 3 the text names battle
    // 4.
    SetText(m_countdown, NEXT_BATTLE_IN(Chain().currentChainCount + 1, seconds));
}

// The summary may be up already, and leaves the strip in reach.
void StageChainPanel::OnClick_btn_chain() {
    if (CurrentPanelType() != GAME_PANEL_TYPE::CHAIN) Stage::ShowChainProgress();
}

void StageChainPanel::OnClick_btn_pause() {
    // The summary may lie over the battle, so it is closed before the pause begins.
    ClosePanel(GAME_PANEL_TYPE::CHAIN);
    FindPanel<StageBattlePanel>()->controls->Pause();
}

void StageChainPanel::OnClick_btn_skip() {
    BattleControls::Skip();
}

void StageChainPanel::OnClick_btn_result_chain() {
    FindPanel<BattleResultPanel>()->countdown->ShowChainPanel();
}
