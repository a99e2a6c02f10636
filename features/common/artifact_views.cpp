/*
 * Helpers that show a character's weapon and armour, and the slot widget for the pieces in them.
 * PieceCategory maps a type to its item category, which both the search for an artifact and the
 * picture of a piece rely on. A piece is the number of a character, with 0 for an empty slot; it
 * matches when it equals the wearer's number.
 */
#include "features/common/artifact_views.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "state/characters/char_info.h"
#include "state/present.h"
#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PieceSlot);

using namespace GameData;

namespace {

constexpr UiText WEAPON_STAT{1652};
constexpr UiText ARMOR_STAT{1196};

}  // namespace

ItemCategory PieceCategory(ArtifactType type) {
    // Whatever isn't a weapon is treated as armour, here and in the functions below.
    return type == ArtifactType::Weapon ? ItemCategory::ARTI_WPN : ItemCategory::ARTI_ARM;
}

Color MatchColor(int piece, int wearer_no) {
    return piece == wearer_no ? ColorPreset::arti_match_orange : ColorPreset::arti_miss_match_gray;
}

std::vector<int> PiecesAsShown(const CharInfo& character, ArtifactType type) {
    std::vector<int> pieces;
    // Follows the character's slot order, so an index in the result is a place on the screen and
    // not an index into m_l_slots.
    for (const int slot : character.ArtifactSlotOrder(type))
        pieces.push_back(character.GetArtifactByType(type).m_l_slots[slot]);
    // Fills up with 0, so callers get SLOT_COUNT entries even when the order lists fewer slots.
    pieces.resize(Own::Artifact::SLOT_COUNT);
    return pieces;
}

// The look-up of items takes a miss for an error.
bool HasArtifact(int char_no, ArtifactType type) {
    const std::string rcode = Text::Fill("{0}:{1}", PieceCategory(type), char_no);
    const auto& rows = Tables().m_item_info.m_d_rows;
    return std::ranges::find(rows, rcode, &JoItemInfoRow::rcode) != rows.end();
}

bool ShowArtifact(Sprite& picture, Label& name, int char_no, ArtifactType type) {
    const bool exists = HasArtifact(char_no, type);
    SetShown(&picture, exists);
    SetShown(&name, exists);
    // Picture and name are hidden by now, so what they last showed doesn't matter. The result
    // tells the caller whether there is an artifact.
    if (!exists) return false;
    const bool is_weapon = type == ArtifactType::Weapon;
    SetAtlasToSpriteForChar(picture, is_weapon ? SpriteType::ARTIFACT_WEAPON : SpriteType::ARTIFACT_ARMOR, char_no);
    SetText(&name, TextKey{is_weapon ? LocaleSheet::ARTIFACT_ATK_NAME : LocaleSheet::ARTIFACT_DEF_NAME, char_no});
    return true;
}

std::string ArtifactStatName(ArtifactType type) {
    return type == ArtifactType::Weapon ? WEAPON_STAT : ARMOR_STAT;
}

std::string ArtifactStatText(Rarity rarity, ArtifactType type, int star, int level) {
    const JoCharArtifactStatRow* row = Tables().GetArtiStatRow(rarity, star);
    // No stat row for this rarity and star gives an empty text.
    if (!row) return {};
    const DeltaStat& stat = type == ArtifactType::Weapon ? row->arti_wpn_stat : row->arti_arm_stat;
    // Growth is linear in the level: were arti_level_stat 0.02, level 10 would give 0.2.
    const float growth = static_cast<float>(level) * Tables().ConstData().arti_level_stat;
    return Text::Fill("+ {0:#0.##%}", stat.GetAppliedValue(growth));
}

void PieceSlot::UpdateView(ArtifactType type, int piece, int wearer_no) {
    SetShown(m_plus, piece == 0);
    SetShown(m_picture, piece != 0);
    SetShown(m_edge, piece != 0);
    // An empty slot stops here, since 0 names no item to look up.
    if (piece == 0) return;
    SetSpriteAutoDecide(*m_picture, Tables().GetItemInfoRow(PieceCategory(type), piece));
    m_edge->SetColor(MatchColor(piece, wearer_no));
}
