// The part of the door that opens the pop-ups about one character.
#include "data/local_game_data.h"
#include "features/party/door.h"
#include "features/party/sheets/illust_panel.h"
#include "features/party/sheets/preview_arti_up_panel.h"
#include "features/party/sheets/preview_skill_up_panel.h"
#include "features/party/sheets/skill_dlg_panel.h"
#include "features/party/sheets/status_info_panel.h"
#include "ui/screen.h"

namespace Party {

namespace {

using GameData::SpriteType;

constexpr UiText NO_ILLUSTRATION{1988};

}  // namespace

void ShowSkills(CharRef character, bool is_enemy, bool is_raid_boss) {
    // The raid flag is asked first, so it wins if both flags are set; with neither, the
    // character's own skills are listed. The three functions share a signature, which lets one
    // pointer stand for the choice.
    const auto list = is_raid_boss ? RaidBossSkills : is_enemy ? StageEnemySkills : OwnSkills;
    ShowPopUp<SkillDlgPanel>(list(*character));
}

void ShowStats(CharRef character) {
    ShowPopUp<StatusInfoPanel>(character);
}

void PreviewAwakenings(CharRef character) {
    ShowPopUp<PreviewSkillUpPanel>(character);
}

void PreviewArtifacts(CharRef character) {
    // Hands over the id alone, since the panel looks up the row itself.
    ShowPopUp<PreviewArtiUpPanel>(character->m_n_db_id);
}

void ShowIllustration(int char_id, int skin_id) {
    const auto* row = Tables().GetCharAllyData(char_id);
    // An unknown character and a skin without an atlas name both end in the message, before the
    // panel is opened.
    if (!row || row->GetAtlasName(SpriteType::CHAR_ILLUST, skin_id).empty()) {
        Dialog::Tell(NO_ILLUSTRATION);
        return;
    }
    ShowPanel<IllustPanel>(As::STILL_POP_UP, char_id, skin_id, SpriteType::CHAR_ILLUST);
}

void ShowBossIllustration(int boss_id) {
    // The sprite type tells the shared panel that this id is a boss's.
    ShowPanel<IllustPanel>(As::STILL_POP_UP, boss_id, 0, SpriteType::BOSS_ILLUST);
}

}  // namespace Party
