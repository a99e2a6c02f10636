// What the player has been taught.
#pragma once

#include <optional>

#include "data/enums.h"

// Whether a tutorial has been played through, or a manual read.
bool IsDone(GameData::TutorialType tutorial);
// The one that follows the result of a stage of the story, if one does.
std::optional<GameData::TutorialType> ResultTutorialOf(int stage_id);
