/*
 * Carries out the choices on the result screen. Each of them asks IsRefusedByChain first, and then
 * goes through the mode or closes the result.
 */
#include "battle/screens/result/result_actions.h"

#include "battle/screens/door.h"
#include "battle/view/battle_mode.h"
#include "core/sound_mgr.h"
#include "features/lobby/door.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace ResultActions {
namespace {

constexpr UiText CHAIN_IS_RUNNING{2213};

}  // namespace

bool IsRefusedByChain() {
    if (IsChainActive()) Toast(CHAIN_IS_RUNNING);
    return IsChainActive();
}

void Leave() {
    if (!IsRefusedByChain() && Mode().MayLeave()) BattleScreens::CloseResult();
}

void LeaveByButton() {
    if (IsRefusedByChain() || !Mode().MayLeave()) return;
    // Comes after both checks, so that a refused press gives nothing up.
    Mode().GiveUp();
    BattleScreens::CloseResult();
}

void GoToLobby() {
    if (!IsRefusedByChain()) BattleScreens::CloseResult(GAME_STATE_TYPE::LobbyState);
}

void GotoContents(GameData::ContentsType content) {
    if (IsRefusedByChain() || !Lobby::CheckContents(content)) return;
    // The content is captured by value, as the callback may outlive this call.
    Mode().LeaveFor([content] {
        GameStates::Get().lobby.m_goto_content_type = content;
        BattleScreens::CloseResult(GAME_STATE_TYPE::LobbyState);
    });
}

void Retry() {
    if (!IsRefusedByChain()) Mode().Retry();
}

void GoOn(GoToType action, bool is_win) {
    // GoToLobby makes the chain check itself, so this branch can come before the one below.
    if (action == GoToType::LOBBY) return GoToLobby();
    if (IsRefusedByChain()) return;
    action == GoToType::RETRY ? Mode().Retry() : Mode().GoOn(is_win);
}

void FallSilent() {
    // Without a result panel there are no routines to stop, but the music still ends.
    if (AssistantPanel* screen = FindPanel(GAME_PANEL_TYPE::BATTLE_RESULT)) StopRoutines(*screen);
    Kiln::SoundMgr::inst()->StopBgm();
}

}  // namespace ResultActions
