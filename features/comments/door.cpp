#include "features/comments/door.h"

#include "ui/dialog.h"

namespace Comments {

void OpenForStage(int) {
    Dialog::TellNotReady();
}

void OpenForCharacter(int) {
    Dialog::TellNotReady();
}

}  // namespace Comments
