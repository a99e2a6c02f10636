/*
 * Opens a character's details at once, or in two steps: the first loads the panel and the figure,
 * and the second shows them. The second takes no character, and relies on the one that the first
 * gave to the panel.
 */
#include "features/party/team_edit/team_edit_entry.h"

#include "data/local_game_data.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "ui/screen.h"

namespace Party {
namespace {

bool HasRow(const CharRef& character) {
    return character && Tables().GetCharAllyData(character->m_n_db_id);
}

Routine CoPrepare(CharRef character) {
    const Ref<AssistantPanel> panel = co_await LoadPanel(KindOf<TeamEditPanel>());
    // Without a panel the routine simply ends, so whoever waits for it goes on.
    if (const Ref<TeamEditPanel> details = panel.As<TeamEditPanel>()) {
        // Has to come before the preload, which takes the figure's name from this character.
        details->UpdateView(character);
        co_await details->PreloadFigure();
    }
}

}  // namespace

RoutineHandle PrepareTeamEdit(CharRef character) {
    return StartFlow(CoPrepare(std::move(character)));
}

void ShowPreparedTeamEdit() {
    OpenPanel<TeamEditPanel>(As::SCREEN, [](TeamEditPanel& details) { details.UpdateLoadedChar(); });
}

void ShowTeamEdit(CharRef character, GameData::ContentsType content) {
    if (HasRow(character)) ShowScreen<TeamEditPanel>(std::move(character), content);
}

}  // namespace Party
