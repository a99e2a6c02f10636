// What other rules ask of the tutorials.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

// Whether the player has reported its save point.
bool HasPassed(Call& call, GameData::TutorialType tutorial);

}  // namespace StandIn
