// Telling the server that a tutorial or a manual is behind.
#pragma once

#include "data/enums.h"
#include "platform/routine/routine.h"

// Saves its point behind a loading screen, unless it is done already. It ends whatever the answer: without the point it
// is simply offered again. Only LOGIN then counts as done for this run, since no battle has a result before it.
RoutineHandle SaveTutorialPoint(GameData::TutorialType type);
