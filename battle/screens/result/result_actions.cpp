#include "battle/screens/result/result_actions.h"

#include "battle/screens/result/result_stage.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "core/sound_mgr.h"
#include "flow/door.h"
#include "net/modes/crusade_requests.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

using enum GAME_STATE_TYPE;
using BattleEngine::BE_CHAR_SIDE;

namespace ResultActions {
namespace {

constexpr UiText NOBODY_CAN_FIGHT{2100};
constexpr UiText CHAIN_IS_RUNNING{2213};

void CloseBattle() {
    FallSilent();
    CloseBattleBehindLoading();
}

bool MayEnterRuneDungeon() {
    return Flow::VerifyEnterDungeon(RuneState, [](bool) { GoToLobby(); });
}

bool HasCrusadeDayTurned() {
    return Flow::CheckCrusadeDaySpan([] {
        StateAfterBattle() = LobbyState;
        CloseBattle();
    });
}

void EditRaidParty() {
    if (!Flow::VerifyRaidTicket()) return;
    StateAfterBattle() = SoloRaidPartyEditState;
    Leave();
}

Routine FindNextMatch() {
    if (!co_await Flow::CheckTimeArenaClosed()) co_return;
    co_await ShowLoading();
    if (!co_await Flow::FindArenaMatch()) co_return;
    Player().m_arena.m_b_move_next_match = true;
    Leave();
}

// A report that fails leaves the run as it was, so that it can be sent again or the battle fought anew. When its reply
// was lost only the server knows whether it counts, and is asked at the next entry.
Routine ReportCrusadeWin() {
    const Crusade before = Player().m_crusade;
    Player().m_crusade.UpdateContinueInfoReset(false);
    if (before.m_n_opponent_idx == Crusade::NONE_CHOSEN) co_return CloseBattle();
    const auto allies = Crusade::HealthAfter(Caster(), BE_CHAR_SIDE::ALLY);
    const auto summary = BattleMgr::inst()->GetBattleSummary(false);
    const auto reported = co_await Busy(ReqCrusadeBattle(true, Caster().m_n_cur_mana(), allies, summary),
                                        LoadingImgType::loading_blur_force);
    if (reported) co_return CloseBattle();
    Player().m_crusade = before;
    if (reported.IsGivenUp()) Player().m_crusade.m_n_last_info_time = 0;
}

void ContinueLostCrusade() {
    Crusade& crusade = Player().m_crusade;
    crusade.UpdateContinueState(Crusade::HealthAfter(Caster(), BE_CHAR_SIDE::ALLY),
                                Crusade::HealthAfter(Caster(), BE_CHAR_SIDE::ENEMY), Caster().m_n_cur_mana());
    if (crusade.CheckInPartyEdit()) return CloseBattle();
    StateAfterBattle() = LobbyState;
    Dialog::Show({.title = NOTICE_TITLE, .msg = NOBODY_CAN_FIGHT, .act_yes = Leave});
}

void GoToNextBattle(bool is_win) {
    GameStates& states = GameStates::Get();
    switch (StateAfterBattle()) {
        case WorldState:
            if (!Flow::VerifyEnterDungeon(WorldState)) return;
            states.world.m_b_need_move_next_stage = true;
            return Leave();
        case RuneState:
            if (!MayEnterRuneDungeon()) return;
            ++states.rune.m_n_current_stage_index;
            return Leave();
        case EventState:
            if (!Flow::VerifyEnterDungeon(EventState, [](bool) { Leave(); })) return;
            // After a first clear the map moves on by itself.
            if (!states.event.m_b_first_clear) ++states.event.m_n_current_stage_index;
            return Leave();
        case SoloRaidState: return EditRaidParty();
        case ArenaState:
            if (Flow::VerifyEnterArena()) StartFlow(FindNextMatch());
            return;
        case CrusadeState:
            if (HasCrusadeDayTurned()) return;
            return is_win ? void(StartFlow(ReportCrusadeWin())) : ContinueLostCrusade();
        default: return Leave();
    }
}

}  // namespace

bool IsRefusedByChain() {
    if (IsChainActive()) Toast(CHAIN_IS_RUNNING);
    return IsChainActive();
}

void Leave() {
    if (IsRefusedByChain()) return;
    if (Mode().Is(RuneState) && !MayEnterRuneDungeon()) return;
    if (Mode().Is(CrusadeState) && HasCrusadeDayTurned()) return;
    CloseBattle();
}

void LeaveByButton() {
    if (!Mode().Is(CrusadeState)) return Leave();
    if (HasCrusadeDayTurned()) return;
    Player().m_crusade.m_b_reset_type = false;
    Player().m_crusade.UpdateCommonState();
    CloseBattle();
}

void GoToLobby() {
    if (IsRefusedByChain()) return;
    StateAfterBattle() = LobbyState;
    Leave();
}

void GotoContents(GameData::ContentsType content) {
    if (IsRefusedByChain() || !Flow::CheckContents(content)) return;
    GameStates::Get().lobby.m_goto_content_type = content;
    GoToLobby();
}

void Retry() {
    if (IsRefusedByChain()) return;
    if (Mode().Is(SoloRaidState)) return EditRaidParty();
    if (Mode().Is(RuneState) && !MayEnterRuneDungeon()) return;
    const auto on_closed = [](bool has_other_event) { has_other_event ? Leave() : GoToLobby(); };
    if (Mode().Is(EventState) && !Flow::VerifyEnterDungeon(EventState, on_closed)) return;
    if (Mode().is_stage) CurrentDungeon().m_b_goto_retry_stage = true;
    Leave();
}

void GoOn(GoToType action, bool is_win) {
    if (action == GoToType::LOBBY) return GoToLobby();
    if (IsRefusedByChain()) return;
    if (!Mode().Is(ArenaState) && CheckMaxCharCountPopup(1) != InventoryUsage::ENOUGH) return;
    action == GoToType::RETRY ? Retry() : GoToNextBattle(is_win);
}

void FallSilent() {
    if (AssistantPanel* screen = FindPanel(GAME_PANEL_TYPE::BATTLE_RESULT)) StopRoutines(*screen);
    Kiln::SoundMgr::inst()->StopBgm();
}

}  // namespace ResultActions
