#include "features/growth/door.h"

#include "ui/dialog.h"

namespace Growth {

void OpenInventory(GameData::ContentsType) {
    Dialog::TellNotReady();
}

void OpenCombine() {
    Dialog::TellNotReady();
}

}  // namespace Growth
