// Small steps that several states take on their way in.
#pragma once

#include "platform/routine/job.h"

// The music of all screens between the battles.
void PlayLobbyMusic();
// For a state whose first request has failed: returns to the lobby once the player has read of it.
Routine CoBackToLobby();
