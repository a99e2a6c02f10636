#include "battle/screens/notices/stage_chain_panel.h"

#include "battle/screens/battle_mode.h"
#include "battle/screens/fight/battle_controls.h"
#include "battle/screens/fight/stage_battle_panel.h"
#include "battle/screens/result/battle_result_panel.h"
#include "battle/screens/result/chain_countdown.h"
#include "battle/view/battle_mgr.h"
#include "features/stage/door.h"
#include "platform/tween/node_tween.h"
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

void StageChainPanel::UpdateView(bool b_result) const {
    SetShown(m_battle_group, !b_result);
    SetShown(m_result_group, b_result);
    SetShown(m_pause, !b_result && Chain().currentContents != BattleEngine::BATTLE_TYPE::ARENA);
    SetShown(m_darkness, Chain().hasOption(ChainOption::ENERGY_SAVE));
    SetText(m_current, BATTLE_NUMBER(Chain().currentChainCount));
    for (Label* left : m_battles_left) SetText(left, BATTLES_LEFT(Chain().maxChainCount - Chain().currentChainCount));
    SlideIn(*m_result_group, Mode().buttons_delay);
}

void StageChainPanel::UpdateLeftTime(int seconds) const {
    SetText(m_countdown, NEXT_BATTLE_IN(Chain().currentChainCount + 1, seconds));
}

void StageChainPanel::OnClick_btn_chain() {
    Stage::ShowChainProgress();
}

void StageChainPanel::OnClick_btn_pause() {
    FindPanel<StageBattlePanel>()->controls->Pause();
}

void StageChainPanel::OnClick_btn_skip() {
    BattleControls::Skip();
}

void StageChainPanel::OnClick_btn_result_chain() {
    FindPanel<BattleResultPanel>()->countdown->ShowChainPanel();
}
