/*
 * Takes a series of battles from one result to the next battle. CheckChainBattleEnd stores the
 * reason to stop, if there is one, and Begin either shows it or starts a timer that lowers the
 * count each second. At zero a coroutine asks the mode for the next battle and opens it. Begin
 * reads what the check has left, so the check has to run first.
 */
#include "battle/screens/result/chain_countdown.h"

#include "battle/screens/notices/stage_chain_panel.h"
#include "battle/screens/result/result_actions.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "features/stage/door.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ChainCountdown);

namespace {

ChainBattle& Chain() {
    return BattleMgr::inst()->chainBattle;
}

}  // namespace

void ChainCountdown::CheckChainBattleEnd(std::span<const protos::CharacterExpUpVerbose> gains) {
    if (!IsChainActive()) return;
    m_chain_battle_result_msg = Chain().CheckEndOptions(gains);
    Chain().active = !HasStopped();
}

// The timer runs a handler at once when it is added, which takes the first second.
void ChainCountdown::Begin() {
    if (HasStopped()) return Stage::ShowChainEnd(m_chain_battle_result_msg);
    // With a delay of 4 this sets 5, and the first tick makes it 4 before a number is seen.
    m_n_chain_battle_remain_time = NEXT_CHAIN_BATTLE_DELAY + 1;
    Resume();
}

void ChainCountdown::ShowChainPanel() {
    // Resume restarts the timer, whose immediate tick takes one off. Adding it here lets a count
    // halted at 3 go on at 3.
    if (m_is_counting) ++m_n_chain_battle_remain_time;
    Halt();
    Stage::ShowChainProgress();
}

void ChainCountdown::Resume() {
    // Zero means that there is no count to go on with.
    if (!IsChainActive() || m_is_counting || m_n_chain_battle_remain_time == 0) return;
    m_is_counting = true;
    m_timer.Start();
}

void ChainCountdown::OnDisableProcess() {
    Halt();
    m_n_chain_battle_remain_time = 0;
    m_chain_battle_result_msg.clear();
}

void ChainCountdown::Halt() {
    m_is_counting = false;
    m_timer.Stop();
}

void ChainCountdown::UpdateChainBattleTime() {
    FindPanel<StageChainPanel>()->UpdateLeftTime(--m_n_chain_battle_remain_time);
    if (m_n_chain_battle_remain_time > 0) return;
    // Without this the timer would tick on below zero and start the coroutine again.
    Halt();
    Start(*this, CoNextBattle());
}

// Its summary waits for the dialog that tells why it can't go on. One that its mode has ended has none.
Routine ChainCountdown::CoNextBattle() {
    const Job<bool> made;
    co_await Mode().CoNextOfSeries(made);
    if (co_await made) {
        ResultActions::FallSilent();
        co_await ShowLoading(LoadingImgType::loading);
        co_return BattleMgr::inst()->ReOpenBattle();
    }
    const bool has_summary = std::exchange(Chain().active, false);
    SetShown(FindPanel<StageChainPanel>(), false);
    if (!has_summary) co_return;
    co_await Wait::Until(
        [] { return CurrentPanelType() == GAME_PANEL_TYPE::BATTLE_RESULT && !KUCamera::ignoreAllEvents(); });
    Stage::ShowChainEnd({});
}
