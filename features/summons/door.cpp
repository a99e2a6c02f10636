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

Job<> RevealCharacters(const protos::InventoryDelta&) {
    const Job<> passed_over;
    passed_over.Finish();
    return passed_over;
}

}  // namespace Summoning
