/*
 * Tells what is closed to materials and to characters without an artifact. The tests for material
 * and artifact give bare answers; the two refusals build on them and add a message.
 */
#include "features/common/char_limits.h"

#include "features/common/artifact_views.h"
#include "state/characters/char_info.h"
#include "ui/dialog.h"

namespace {

constexpr UiText ONLY_MATERIAL{1729};
constexpr UiText CARRIES_NO_ARTIFACT{4376};

}  // namespace

bool IsMaterial(const CharInfo& character) {
    return character.m_char_type != GameData::CharType::NORMAL;
}

bool CarriesArtifact(const CharInfo& character, GameData::ArtifactType type) {
    return !IsMaterial(character) && HasArtifact(character.m_n_db_id, type);
}

bool RefusesMaterial(const CharInfo& character) {
    const bool refuses = IsMaterial(character);
    if (refuses) Dialog::Tell(ONLY_MATERIAL);
    return refuses;
}

bool RefusesArtifact(const CharInfo& character, GameData::ArtifactType type) {
    const bool refuses = !CarriesArtifact(character, type);
    // CarriesArtifact fails for either reason, so material is asked about again to pick the
    // message that fits.
    if (refuses) Dialog::Tell(IsMaterial(character) ? ONLY_MATERIAL : CARRIES_NO_ARTIFACT);
    return refuses;
}
