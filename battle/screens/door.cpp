#include "battle/screens/door.h"

#include "battle/screens/result/battle_result_panel.h"
#include "battle/screens/result/chain_countdown.h"
#include "battle/screens/result/result_buttons.h"
#include "battle/view/hooks.h"
#include "ui/panels.h"

namespace {

// It has been made before a battle opens; a replay has none.
BattleResultPanel& Result() {
    return *FindPanel<BattleResultPanel>();
}

bool IsResultShown() {
    const Ref<BattleResultPanel> result = FindPanel<BattleResultPanel>();
    return result && result->IsShown();
}

void ShowHerald(int char_no, int skin_id) {
    if (FindPanel<BattleResultPanel>()) Result().ShowHerald(char_no, skin_id);
}

}  // namespace

FILL_HOOK(BattleHooks::prepare_result, ShowHerald);
FILL_HOOK(BattleHooks::fill_result, [](const BattleHooks::Result& result) { Result().UpdateView(result); });

void BattleScreens::RefreshArenaTickets() {
    if (IsResultShown()) Result().buttons->UpdateEntranceCount();
}

void BattleScreens::LeaveResult() {
    if (IsResultShown()) ResultActions::Leave();
}

void BattleScreens::ResumeChainCountdown() {
    if (IsResultShown()) Result().countdown->Resume();
}
