// The roster's half of the door.
#include "features/party/door.h"
#include "ui/dialog.h"

namespace Party {

void OpenRoster(GameData::ContentsType) {
    Dialog::TellNotReady();
}

}  // namespace Party
