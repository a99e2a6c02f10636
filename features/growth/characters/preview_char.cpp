/*
 * Supplies a character to look at, either from the roster or built from the tables. A built one
 * gets its stars, level and artifacts first and its stats last, so that the stats take in all of
 * its growth.
 */
#include "features/growth/characters/preview_char.h"

#include "data/local_game_data.h"
#include "features/common/artifact_views.h"
#include "features/common/char_limits.h"
#include "state/characters/char_stats.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace {

// Material has neither awakenings nor artifacts, and some companions lack the latter.
void GrowFully(CharInfo& character) {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    // The star is set first, as the highest level is looked up by it.
    character.m_n_star = constants.n_char_max_star;
    character.m_n_level = Tables().GetCharMaxLvRow(character.m_n_star).char_max_lv;
    if (IsMaterial(character)) return;

    character.m_n_awaken = constants.max_char_awaken;
    using enum GameData::ArtifactType;
    for (const auto& [type, artifact] : {std::pair(Weapon, &character.m_weapon), {Armor, &character.m_armor}}) {
        if (!CarriesArtifact(character, type)) continue;
        artifact->m_n_star = MAX_ARTIFACT_STAR;
        artifact->m_n_level = Tables().GetArtiStarUpRow(MAX_ARTIFACT_STAR)->max_lv;
        artifact->m_n_match_count = Own::Artifact::SLOT_COUNT;
        // Each slot holds the character's own number, as many as the match count says.
        artifact->m_l_slots.assign(Own::Artifact::SLOT_COUNT, character.m_n_db_id);
    }
}

}  // namespace

CharRef CharToPreview(int char_id, ReadFrom from, int64_t inst_id) {
    // For an owned character char_id plays no part; inst_id alone finds it.
    if (from == ReadFrom::HAVE_CHAR) return Player().roster.Find(inst_id);
    const CharRef character = CharInfoFromTable(char_id, 1);
    if (!character) return nullptr;
    character->m_n_star = 1;
    if (from == ReadFrom::NEW_CHAR_MAX) GrowFully(*character);

    // Both conditions are needed: a fully grown character goes through SetCharStatData() even in
    // the inventory.
    const bool is_bare = from == ReadFrom::NEW_CHAR_MIN && CurrentPanelType() == GAME_PANEL_TYPE::INVENTORY;
    is_bare ? UpdateCharBaseStatData(*character) : SetCharStatData(*character);
    return character;
}
