#include "features/guild/door.h"

#include "ui/dialog.h"

namespace Guilds {

void OpenHall() {
    Dialog::TellNotReady();
}

void OpenList() {
    Dialog::TellNotReady();
}

void ShowTabOf(GameData::ContentsType) {
    Dialog::TellNotReady();
}

void UpdateGuildPoint() {}

}  // namespace Guilds
