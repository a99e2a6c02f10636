/*
 * Wraps the state manager and the sound manager in short calls, and brings the player back to the
 * lobby after a refusal.
 */
#include "features/common/states/passage.h"

#include "core/sound_mgr.h"
#include "features/common/states/game_state_mgr.h"
#include "state/game_states.h"
#include "ui/input_lock.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace {

// The common notice of a refusal comes a few frames after its answer.
constexpr float NOTICE_DELAY_SECONDS = 0.2f;

}  // namespace

void ForwardState(GAME_STATE_TYPE state, std::function<void()> first_step) {
    GameStateMgr::inst()->ForwardState(state, first_step);
}

void PlayLobbyMusic() {
    Kiln::SoundMgr::inst()->PlayBgm("snd_bgm_lobby");
}

Routine CoBackToLobby() {
    // Kept from before the waits: if the game has moved to another state meanwhile, the routine
    // ends without pulling the player out of it.
    const GAME_STATE_TYPE refused = GameStates::Get().CurState;
    // Without this pause the condition below could hold before the notice is even up.
    co_await Wait::Seconds(NOTICE_DELAY_SECONDS);
    co_await Wait::Until(
        [] { return CurrentPanelType() != GAME_PANEL_TYPE::COMMON_DLG_1 && !KUCamera::ignoreAllEvents(); });
    if (GameStates::Get().CurState == refused) ForwardState(GAME_STATE_TYPE::LobbyState);
}
