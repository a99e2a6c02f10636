// Small steps that several states take on their way in.
#pragma once

#include "platform/routine/job.h"

// The music of all screens between the battles.
void PlayLobbyMusic();
// A dialog may have taken the loading screen away already, and a hide without a show would give back another's hold.
Job<> HideLoadingIfUp();
// For a state whose first request has failed: returns to the lobby once the player has read of it.
Routine CoBackToLobby();
