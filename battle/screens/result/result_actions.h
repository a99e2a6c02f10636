// What the player can do on the result screen. While a series of battles runs, all of it is refused with a toast.
#pragma once

#include <cstdint>

#include "base/enum.h"

namespace GameData {
enum class ContentsType : int32_t;
}

// What the main button does.
ENUM(GoToType, NEXT, RETRY, LOBBY);

namespace ResultActions {

bool IsRefusedByChain();

// Closes the battle, and so goes to the state after it. By the button, a crusade is also put back to before the battle.
void Leave();
void LeaveByButton();
void GoToLobby();
void GotoContents(GameData::ContentsType content);

// Each first makes the checks of its mode's entrance, which tell the player why not.
void Retry();
void GoOn(GoToType action, bool is_win);

// Stops the screen's motions and its music, before the battle is closed or opened anew.
void FallSilent();

}  // namespace ResultActions
