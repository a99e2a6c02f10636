#include "features/summons/door.h"

#include "features/summons/gacha_director_panel.h"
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

Job<> RevealCharacters(const protos::InventoryDelta& drops) {
    return GachaDirectorPanel::Present(GAME_PANEL_TYPE::GACHA_CHAR_DIRECTOR, Prizes::Characters(drops));
}

Job<> RevealArtifacts(const protos::InventoryDelta& drops) {
    return GachaDirectorPanel::Present(GAME_PANEL_TYPE::GACHA_ARTI_DIRECTOR, Prizes::Artifacts(drops));
}

}  // namespace Summoning
