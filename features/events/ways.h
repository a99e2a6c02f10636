// The way out of the screens of quests and events.
#pragma once

#include <string>

#include "features/common/shared_texts.h"
#include "ui/texts.h"

// Tells the player that what the screen shows is out of date. The dialog's OK leads to the lobby.
void TellAndLeave(std::string message);
