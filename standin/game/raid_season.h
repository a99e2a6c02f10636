// The end of a season of the solo raid.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

// Moves the raid on to the present season. The first to do so after a season's end sends its reward by mail.
void TurnRaidSeason(Call& call);

}  // namespace StandIn
