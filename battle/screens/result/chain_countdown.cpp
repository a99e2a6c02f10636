#include "battle/screens/result/chain_countdown.h"

#include "battle/screens/notices/stage_chain_panel.h"
#include "battle/screens/result/result_actions.h"
#include "battle/screens/result/result_stage.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "features/common/shared_texts.h"
#include "features/stage/door.h"
#include "flow/door.h"
#include "net/modes/dungeon_requests.h"
#include "protocol/result_codes.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ChainCountdown);

using BattleEngine::BATTLE_TYPE;

namespace {

ChainBattle& Chain() {
    return BattleMgr::inst()->chainBattle;
}

// Ends a series that can't go on, so that the result's buttons work again.
void BreakOff() {
    Chain().active = false;
    SetShown(FindPanel<StageChainPanel>(), false);
}

// Its summary waits for the dialog that tells why.
Routine BreakOffWithSummary() {
    BreakOff();
    co_await Wait::Until(
        [] { return CurrentPanelType() == GAME_PANEL_TYPE::BATTLE_RESULT && !KUCamera::ignoreAllEvents(); });
    Stage::ShowChainEnd({});
}

void ReOpenBattle() {
    ResultActions::FallSilent();
    ShowLoading(LoadingImgType::loading).Then([] { BattleMgr::inst()->ReOpenBattle(); });
}

}  // namespace

void ChainCountdown::CheckChainBattleEnd(std::span<const protos::CharacterExpUpVerbose> gains, bool has_level_up) {
    if (!IsChainActive()) return;
    m_b_exist_lv_up_char = has_level_up;
    m_chain_battle_result_msg = Chain().CheckEndOptions(gains);
    Chain().active = !HasStopped();
}

// The timer runs a handler at once when it is added, which takes the first second.
void ChainCountdown::Begin() {
    if (HasStopped()) return Stage::ShowChainEnd(m_chain_battle_result_msg);
    m_n_chain_battle_remain_time = NEXT_CHAIN_BATTLE_DELAY + 1;
    Resume();
}

void ChainCountdown::ShowChainPanel() {
    if (m_is_counting) ++m_n_chain_battle_remain_time;
    Halt();
    Stage::ShowChainProgress();
}

void ChainCountdown::Resume() {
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
    Halt();
    Start(*this, Chain().currentContents == BATTLE_TYPE::ARENA ? FightNextMatch() : EnterNextStage());
}

Routine ChainCountdown::EnterNextStage() {
    const PartyType party = Chapters::PartyOf(StateAfterBattle());
    bool is_closed = false;
    if (const auto seed = co_await Busy(ReqDungeonEnterRequest(CurrentDungeon().m_n_current_stage_id, party))) {
        BattleEngine::BattleOpenParam& next = BattleMgr::inst()->m_last_battle_param;
        next.randomSeed = *seed;
        if (m_b_exist_lv_up_char)
            next.l_allies_param = BattleEngine::Share(Player().parties.GetPartyInfo(party).GetPartyBCharOpemParams());
        co_return ReOpenBattle();
    } else {
        is_closed = seed.Take(ResultCode::DUNGEON_NOT_NOW);
    }
    if (!is_closed) co_return co_await BreakOffWithSummary();
    Chain().Recycle();
    BreakOff();
    Dialog::Show({.title = NOTICE_TITLE, .msg = DUNGEON_IS_CLOSED, .act_yes = ResultActions::Leave});
}

Routine ChainCountdown::FightNextMatch() {
    if (Flow::VerifyEnterArena()) {
        co_await ShowLoading(LoadingImgType::wait_battle);
        if (co_await Flow::FindArenaMatch() && co_await Flow::FightArenaMatch()) {
            BattleMgr::inst()->m_last_battle_param = Flow::ArenaPlayback();
            co_return ReOpenBattle();
        }
    }
    co_await BreakOffWithSummary();
}
