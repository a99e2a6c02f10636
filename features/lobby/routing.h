// The lobby's own ways into the routing; the other rooms use door.h.
#pragma once

#include "data/enums.h"
#include "platform/routine/job.h"

namespace Lobby {

// Opens a content from where the player stands: without a loading screen, and leaving the history as it is.
void Open(GameData::ContentsType content);

// Puts the route's loading screen up, unless it is. Arrive takes it away.
Job<> CoverRoute();
// Takes one show from whichever loading screen is up.
Job<> Uncover();

// Whether a way has begun and not yet arrived.
bool IsOnTheWay();
// How many routes have begun, by which a caller can tell whether one began while it waited.
int RoutesBegun();

}  // namespace Lobby
