// What the other rooms may ask of the crusade's screens.
#pragma once

#include "platform/routine/job.h"
#include "protocol/deltas.h"

namespace CrusadeScreens {

// Has the crusade's panel made if need be; showing it is up to the caller. False when there is none.
Job<bool> Prepare();
// Draws it anew: all of it, or the player's party.
void UpdateView();
void UpdateUserParty();
// Plays what the step's record says comes next. The drops of a card are the screen's to apply.
void NextProcess(bool b_skip_move_motion, const Optional<protos::InventoryDelta>& drops);

}  // namespace CrusadeScreens
