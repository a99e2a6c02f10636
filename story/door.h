// What the other rooms may ask of stories and tutorials.
#pragma once

#include <cstdint>

namespace GameData {
enum class TutorialType : int32_t;
}

namespace Stories {

// Opens the menu of the stories that have been told.
void OpenMenu();
// Starts a tutorial, which has the input from then on.
void PlayTutorial(GameData::TutorialType type);

}  // namespace Stories
