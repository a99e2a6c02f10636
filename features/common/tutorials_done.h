// What the player has been taught.
#pragma once

#include "data/enums.h"

// Whether a tutorial has been played through, or a manual read.
bool IsDone(GameData::TutorialType tutorial);
