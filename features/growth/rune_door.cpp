// The door's functions for runes.
#include "features/growth/door.h"
#include "features/growth/equip_popup_rune_panel.h"
#include "features/growth/powerup_rune_panel.h"
#include "features/growth/rune_reward_info_panel.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace Growth {

// The socket counts from 0, and at() throws for one outside the list. If no rune is found for the
// socket, nothing opens and on_changed is never called.
void GrowRune(CharRef character, int socket, Gain gain, std::function<void()> on_changed) {
    const RuneRef rune = Player().runes.Find(character->m_l_equip_rune.at(socket));
    if (rune) ShowPopUp<PowerupRunePanel>(rune, gain, std::move(on_changed));
}

// Both callbacks are handed over to the panel; nothing is called from here.
void EquipRune(CharRef character, int socket, std::function<void()> on_changed, std::function<void(int)> on_set) {
    ShowPopUp<EquipPopupRunePanel>(std::move(character), socket, std::move(on_changed), std::move(on_set));
}

void ShowRuneSets() {
    ShowPopUp<RuneRewardInfoPanel>();
}

// Opens the same panel as ShowRuneSets, but passes the signs on to it.
void ShowRuneDrops(const std::vector<GameData::RuneCategory>& signs) {
    ShowPopUp<RuneRewardInfoPanel>(signs);
}

}  // namespace Growth
