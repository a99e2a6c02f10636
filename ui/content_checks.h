// Whether the player's progress has opened a content. If not, a dialog names the stage that does.
#pragma once

#include <functional>

#include "state/progress/content_open.h"

// The dialog's OK runs the action.
bool CheckContentPopup(GameData::TutorialType type, std::function<void()> on_ok = {});
bool CheckContentOpenAndPopup(GameData::ContentsType content, std::function<void()> on_ok = {});
