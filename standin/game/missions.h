// What other features need of the missions of events.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

// Counts a deed in all running events with goals. What CountQuest counts comes here by itself.
void CountMission(Call& call, EventClearTermID term, int count);

}  // namespace StandIn
