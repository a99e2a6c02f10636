#include "features/crusade/door.h"

#include "features/crusade/crusade_explore_panel.h"
#include "ui/gui_mgr.h"

namespace CrusadeScreens {

Job<bool> Prepare() {
    const Job<bool> prepared;
    GuiMgr::inst()->PreRegistPanel(GAME_PANEL_TYPE::CRUSADE_EXPLORE).Then([prepared](Ref<AssistantPanel> panel) {
        prepared.Finish(static_cast<bool>(panel));
    });
    return prepared;
}

void UpdateView() {
    if (const auto panel = FindPanel<CrusadeExplorePanel>()) panel->UpdateView();
}

void UpdateUserParty() {
    if (const auto panel = FindPanel<CrusadeExplorePanel>()) panel->UpdateUserParty();
}

void NextProcess(bool b_skip_move_motion, const Optional<protos::InventoryDelta>& drops) {
    if (const auto panel = FindPanel<CrusadeExplorePanel>()) panel->NextProcess(b_skip_move_motion, drops);
}

}  // namespace CrusadeScreens
