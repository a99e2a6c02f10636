#include "story/door.h"

#include "ui/dialog.h"

namespace Stories {

void OpenMenu() {
    Dialog::TellNotReady();
}

void PlayTutorial(GameData::TutorialType) {
    // Passed over.
}

}  // namespace Stories
