/*
 * Forwards each request of the other rooms to the panel that serves it, so that a caller needs
 * only the light header and none of the panels.
 */
#include "features/summons/door.h"

#include "features/summons/gacha_arti_panel.h"
#include "features/summons/gacha_char_panel.h"
#include "features/summons/gacha_director_panel.h"
#include "features/summons/selected_gacha_dlg_panel.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace Summoning {

void OpenCharacters(EnterType tab) {
    ShowScreen<GachaCharPanel>(tab);
}

void OpenArtifacts(GameData::GachaType type) {
    ShowScreen<GachaArtiPanel>(type);
}

void AnnounceSelection(Selection selection) {
    ShowPopUp<SelectedGachaDlgPanel>(selection);
}

// The drops are turned into a list of prizes here, and Present then decides which of them are
// worth a reveal.
RoutineHandle RevealCharacters(const protos::InventoryDelta& drops) {
    return GachaDirectorPanel::Present(GAME_PANEL_TYPE::GACHA_CHAR_DIRECTOR, Prizes::Characters(drops));
}

RoutineHandle RevealArtifacts(const protos::InventoryDelta& drops) {
    return GachaDirectorPanel::Present(GAME_PANEL_TYPE::GACHA_ARTI_DIRECTOR, Prizes::Artifacts(drops));
}

}  // namespace Summoning
