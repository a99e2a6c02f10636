// The door's functions for the growth of characters, their artifacts and their runes.
#include "features/growth/door.h"

#include "features/growth/equip_popup_arti_panel.h"
#include "features/growth/equip_popup_rune_panel.h"
#include "features/growth/powerup_arti_panel.h"
#include "features/growth/powerup_panel.h"
#include "features/growth/powerup_rune_panel.h"
#include "features/growth/rune_reward_info_panel.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace Growth {
namespace {

// Each of these pop-ups closes with whether it has changed anything.
void IfChanged(const WhenClosed& pop_up, std::function<void()> action) {
    pop_up.Then([action](int has_changed) {
        if (has_changed && action) action();
    });
}

}  // namespace

void GrowCharacter(CharRef character, Gain gain, std::function<void()> on_changed) {
    IfChanged(ShowPopUp<PowerupPanel>(gain, std::vector{character}), std::move(on_changed));
}

void GrowEach(const std::vector<int64_t>& inst_ids, Gain gain, std::function<void()> on_left) {
    std::vector<CharRef> characters;
    for (const int64_t id : inst_ids) {
        if (const CharRef character = Player().roster.Find(id)) characters.push_back(character);
    }
    if (!characters.empty()) ShowPopUp<PowerupPanel>(gain, characters).Then([on_left](int) { on_left(); });
}

void GrowArtifact(CharRef character, GameData::ArtifactType type, Gain gain, std::function<void()> on_changed) {
    IfChanged(ShowPopUp<PowerupArtiPanel>(std::move(character), type, gain), std::move(on_changed));
}

void FuseArtifact(CharRef character, GameData::ArtifactType type, std::function<void()> on_changed) {
    IfChanged(ShowPopUp<EquipPopupArtiPanel>(std::move(character), type), std::move(on_changed));
}

void GrowRune(CharRef character, int socket, Gain gain, std::function<void()> on_changed) {
    const RuneRef rune = Player().runes.Find(character->m_l_equip_rune.at(socket));
    if (rune) ShowPopUp<PowerupRunePanel>(rune, gain, std::move(on_changed));
}

void EquipRune(CharRef character, int socket, std::function<void()> on_changed, std::function<void(int)> on_set) {
    ShowPopUp<EquipPopupRunePanel>(std::move(character), socket, std::move(on_changed), std::move(on_set));
}

void ShowRuneSets() {
    ShowPopUp<RuneRewardInfoPanel>();
}

void ShowRuneDrops(const std::vector<GameData::RuneCategory>& signs) {
    ShowPopUp<RuneRewardInfoPanel>(signs);
}

}  // namespace Growth
