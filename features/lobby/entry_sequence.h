// What the player is shown on entering the lobby: notices, attendance and the guide quest.
#pragma once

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

}  // namespace Lobby
