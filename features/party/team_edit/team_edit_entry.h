// The roster's two ways into a character's details.
#pragma once

#include "data/enums.h"
#include "platform/routine/routine.h"
#include "state/characters/char_info.h"

namespace Party {

// Opens the details of an owned character, and in them the place of a content.
void ShowTeamEdit(CharRef character, GameData::ContentsType content);
// The same in two steps, while the roster still shows a figure of its own. The first always ends.
RoutineHandle PrepareTeamEdit(CharRef character);
void ShowPreparedTeamEdit();

}  // namespace Party
