/*
 * Passes calls from the rest of the game on to the one result panel, which is looked up by its
 * type at each call and not kept. A fill function writes into the panel while it is hidden;
 * ShowResult then brings it up, so the fill has to come first. CloseResult ends the battle, and
 * the small functions after it do nothing unless the panel is on screen.
 */
#include "battle/screens/door.h"

#include "battle/screens/result/battle_result_panel.h"
#include "battle/screens/result/chain_countdown.h"
#include "battle/screens/result/result_actions.h"
#include "battle/screens/result/result_buttons.h"
#include "battle/view/battle_mode.h"
#include "battle/view/hooks.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "ui/loading.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace {

// It has been made before a battle opens; a replay has none.
BattleResultPanel& Result() {
    // Dereferenced without a check, so a function that may run without the panel has to look for
    // it first.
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

void BattleScreens::FillStageResult(bool is_win, const StageResult& result) {
    Result().UpdateViewForStage(is_win, result);
}

void BattleScreens::FillRaidResult(bool is_win, int64_t score, const Optional<protos::InventoryDelta>& rewards) {
    // Null tells the panel that there are no rewards. The pointer leads into the caller's object
    // and is read only during this call.
    Result().UpdateViewForRaid(is_win, score, rewards ? &*rewards : nullptr);
}

void BattleScreens::FillArenaResult(bool is_win) {
    Result().UpdateViewForArena(is_win);
}

void BattleScreens::FillCrusadeResult(bool is_win) {
    Result().UpdateViewForCrusade(is_win);
}

Routine BattleScreens::ShowResult(std::span<const protos::CharacterExpUpVerbose> gains) {
    // This comes before the panel is pushed, because the panel asks on opening whether the series
    // still runs and shows the strip accordingly.
    Result().countdown->CheckChainBattleEnd(gains);
    MMapMgr::inst()->TogglePostProcess(false);
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    // Hidden here, the strip is shown anew by the panel, and its enabling then chooses the layout
    // for a finished battle.
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_CHAIN, false);
    PushPanel(GAME_PANEL_TYPE::BATTLE_RESULT, As::POP_UP);
}

void BattleScreens::CloseResult(std::function<void()> next_step) {
    ResultActions::FallSilent();
    CloseBattleBehindLoading(std::move(next_step));
}

void BattleScreens::CloseResult(GAME_STATE_TYPE destination) {
    // Set before closing, since the closing goes on to the state that is stored here.
    StateAfterBattle() = destination;
    CloseResult();
}

void BattleScreens::RefreshArenaTickets() {
    if (IsResultShown()) Result().buttons->UpdateEntranceCount();
}

void BattleScreens::LeaveResult() {
    if (IsResultShown()) ResultActions::Leave();
}

void BattleScreens::ResumeChainCountdown() {
    if (IsResultShown()) Result().countdown->Resume();
}
