// The way out of the screens of quests and events.
#pragma once

#include <string>

#include "ui/texts.h"

inline constexpr UiText EVENT_HAS_ENDED{3188};

// Tells the player that what the screen shows is out of date. The dialog's OK leads to the lobby.
void TellAndLeave(std::string message);
