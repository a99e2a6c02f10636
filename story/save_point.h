// Telling the server that a tutorial or a manual is behind.
#pragma once

#include "data/enums.h"
#include "platform/routine/job.h"

// Saves its point behind a loading screen, unless it is done already. The job ends whatever the answer: without the
// point it is simply offered again. Only LOGIN then counts as done for this run, since no battle has a result before
// it.
Job<> SaveTutorialPoint(GameData::TutorialType type);
