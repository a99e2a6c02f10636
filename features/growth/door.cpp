// The door's functions for the growth of characters, their artifacts and their runes.
#include "features/growth/door.h"

#include "features/growth/artifacts/equip_popup_arti_panel.h"
#include "features/growth/artifacts/powerup_arti_panel.h"
#include "features/growth/characters/powerup_panel.h"
#include "features/growth/runes/equip_popup_rune_panel.h"
#include "features/growth/runes/powerup_rune_panel.h"
#include "features/growth/runes/rune_reward_info_panel.h"
#include "platform/routine/finished_job.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace Growth {

// Uses the same pop-up as GrowEach, with a list of one, but drops its job, so the caller can't
// wait for the closing.
void GrowCharacter(CharRef character, Gain gain) {
    ShowPopUp<PowerupPanel>(gain, std::vector{character});
}

Job<int> GrowEach(const std::vector<int64_t>& inst_ids, Gain gain) {
    std::vector<CharRef> characters;
    // Ids that the roster doesn't know are skipped: of two ids with one known, the pop-up shows
    // one character. If none is known, nothing opens and the caller gets a job that has already
    // ended with 0, so waiting for it is still possible.
    for (const int64_t id : inst_ids) {
        if (const CharRef character = Player().roster.Find(id)) characters.push_back(character);
    }
    return characters.empty() ? FinishedJob(0) : ShowPopUp<PowerupPanel>(gain, characters);
}

void GrowArtifact(CharRef character, GameData::ArtifactType type, Gain gain) {
    ShowPopUp<PowerupArtiPanel>(std::move(character), type, gain);
}

void FuseArtifact(CharRef character, GameData::ArtifactType type) {
    ShowPopUp<EquipPopupArtiPanel>(std::move(character), type);
}

void GrowRune(CharRef character, int socket, Gain gain) {
    // The socket must be within the character's list, since at() throws otherwise. If no rune of
    // the player is found for it, no pop-up opens.
    const RuneRef rune = Player().runes.Find(character->m_l_equip_rune.at(socket));
    if (rune) ShowPopUp<PowerupRunePanel>(rune, gain);
}

void EquipRune(CharRef character, int socket, std::function<void(int)> on_set) {
    ShowPopUp<EquipPopupRunePanel>(std::move(character), socket, std::move(on_set));
}

void ShowRuneSets() {
    ShowPopUp<RuneRewardInfoPanel>();
}

// Opens the same panel as ShowRuneSets, which passes no signs.
void ShowRuneDrops(const std::vector<GameData::RuneCategory>& signs) {
    ShowPopUp<RuneRewardInfoPanel>(signs);
}

}  // namespace Growth
