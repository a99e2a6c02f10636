// What the other rooms may ask of the arena's screens.
#pragma once

#include "platform/routine/job.h"

class BattleMode;

namespace Arenas {

// Shows both sides of the match that has just been reported, over the party editor. Ends when that is gone.
Job<int> PresentMatch();
// Has the arena's panel made if need be, and draws it anew; showing it is up to the caller. False when there is none.
Job<bool> Prepare();
// Draws its tickets anew.
void RefreshTickets();
// A past battle between the two sides of the arena's replay record.
const BattleMode& ReplayMode();
// Shows the characters that were used most last week, as a pop-up; they are fetched once a week. Ends when that
// is closed, or can't be shown. It may have had the character viewer meanwhile.
RoutineHandle ShowMostUsed();

}  // namespace Arenas
