#include "features/summons/door.h"

#include "ui/dialog.h"

namespace Summoning {

void OpenCharacters(EnterType) {
    Dialog::TellNotReady();
}

void OpenArtifacts(GameData::GachaType) {
    Dialog::TellNotReady();
}

void AnnounceSelection(Selection) {
    Dialog::TellNotReady();
}

}  // namespace Summoning
