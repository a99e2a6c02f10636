// The way from one of the game's states to another, and small steps on the way in.
#pragma once

#include <functional>

#include "platform/routine/routine.h"
#include "state/game_state_type.h"

// Leaves the present state and enters another, both inside the call. StageState opens the battle that the state before
// it has prepared; whoever forwards there starts it once it is loaded. A first step takes the place of what the state
// does on its entry.
void ForwardState(GAME_STATE_TYPE state, std::function<void()> first_step = {});

// The music of all screens between the battles.
void PlayLobbyMusic();
// For a state whose first request has failed: returns to the lobby once the player has read of it.
Routine CoBackToLobby();
