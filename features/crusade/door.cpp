/*
 * Passes calls on to the crusade's explore panel; apart from Prepare, each looks the panel up
 * afresh and does nothing if there is none, so callers needn't check whether it exists.
 */
#include "features/crusade/door.h"

#include "features/common/prepare_panel.h"
#include "features/crusade/crusade_explore_panel.h"

namespace CrusadeScreens {

Job<bool> Prepare() {
    return PreparePanel<CrusadeExplorePanel>();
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
