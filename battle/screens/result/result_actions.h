// What the player can do on the result screen. While a series of battles runs, all of it is refused with a toast.
#pragma once

#include <cstdint>

#include "battle/view/result_offer.h"

namespace GameData {
enum class ContentsType : int32_t;
}

namespace ResultActions {

bool IsRefusedByChain();

// Both ask the mode first. The button gives up what could still be gone on with.
void Leave();
void LeaveByButton();
void GoToLobby();
void GotoContents(GameData::ContentsType content);

void Retry();
void GoOn(GoToType action, bool is_win);

// Stops the screen's motions and its music, before the battle is closed or opened anew.
void FallSilent();

}  // namespace ResultActions
