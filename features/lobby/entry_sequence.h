// What the player is shown on entering the lobby: notices, attendance and the guide quest.
#pragma once

#include "platform/routine/routine.h"

namespace Lobby {

// Whether CoPopup is to run. It finds out which attendance is due.
bool CheckPopup();
// Shows the notices and the attendance that are due, one after the other. `is_return` is false at the first showing
// after the title.
Routine CoPopup(bool is_return);
// Shows the boards of attendance, and collects what is due on them. A refused one is passed over.
Routine CoAttend();

// Whether the guide quests are to be shown: once a run, and whenever a reward waits.
bool IsGuideQuestDue();

}  // namespace Lobby
