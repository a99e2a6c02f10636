// What the player is shown on entering the lobby: notices, attendance and the guide quest; and the tutorial that is
// due.
#pragma once

#include <optional>

#include "data/enums.h"
#include "platform/routine/routine.h"

namespace Lobby {

// Whether CoPopup is to run. On a new game day it first starts anew all that goes by the day. `is_return` is false at
// the first showing after the title.
bool CheckPopup(bool is_return);
// Shows the notices and the attendance that are due, one after the other.
Routine CoPopup(bool is_return);
// Shows the boards of attendance, and collects what is due on them. A refused one is passed over.
Routine CoAttend();

// Whether the guide quests are to be shown: once a run, and whenever a reward waits.
bool IsGuideQuestDue();
// The first tutorial of the lobby that the player is ready for and has not seen, or none.
std::optional<GameData::TutorialType> DueTutorial();

}  // namespace Lobby
