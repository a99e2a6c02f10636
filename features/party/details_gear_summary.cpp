/*
 * Shows a character's two artifacts, its fates and its runes on widgets that are there already.
 * GearSummary hands the character to one ArtifactBox for the weapon and one for the armor, then
 * lights the fates and draws the runes itself.
 */
#include "features/party/details_gear_summary.h"

#include "features/party/artifact_row.h"
#include "state/remote_save_data.h"
#include "ui/atlases.h"
#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ArtifactBox);
REGISTER_COMPONENT(GearSummary);

using GameData::ArtifactType;
using GameData::SpriteType;

void ArtifactBox::UpdateView(const CharInfo& character, ArtifactType type) {
    const int char_id = character.m_n_db_id;
    const std::vector<int>& slots = character.GetArtifactByType(type).m_l_slots;
    const std::vector<int> order = character.ArtifactSlotOrder(type);
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        // The order says which slot a light shows: with {2, 0, 1}, light 0 shows slots[2]. A light
        // beyond the order, or an index beyond the slots, counts as piece 0 and stays dark.
        const int piece = i < order.size() && order[i] < std::ssize(slots) ? slots[order[i]] : 0;
        SetShown(m_pieces[i], piece != 0);
        m_pieces[i]->SetColor(piece == char_id ? m_match_color : m_mismatch_color);
    }

    const bool is_weapon = type == ArtifactType::Weapon;
    const auto category = is_weapon ? GameData::ItemCategory::ARTI_WPN : GameData::ItemCategory::ARTI_ARM;
    const auto* item = FindArtifactRow(category, char_id);
    SetShown(m_none, item == nullptr);
    SetShown(m_picture, item != nullptr);
    SetShown(m_name, item != nullptr);
    // The lights are set by now, so a character without an artifact row still shows its pieces.
    if (!item) return;
    SetSpriteAutoDecide(*m_picture, item);
    SetText(m_name, TextKey{is_weapon ? LocaleSheet::ARTIFACT_ATK_NAME : LocaleSheet::ARTIFACT_DEF_NAME, char_id});
}

void GearSummary::UpdateView(const CharInfo& character) {
    m_weapon->UpdateView(character, ArtifactType::Weapon);
    m_armor->UpdateView(character, ArtifactType::Armor);
    SetShown(m_artifact_help, character.m_char_type == GameData::CharType::NORMAL);
    SetShown(m_fate_help, character.m_char_type == GameData::CharType::NORMAL);
    for (size_t i = 0; i < m_fates.size(); ++i) SetShown(m_fates[i], character.m_b_char_fate[i]);

    // Frame, sign and equipped id share one index, so the three lists must run in the same order.
    for (size_t i = 0; i < m_rune_frames.size(); ++i) {
        const RuneRef rune = Player().runes.Find(character.m_l_equip_rune[i]);
        SetShown(m_rune_signs[i], static_cast<bool>(rune));
        if (rune) {
            SetAtlasToSprite(*m_rune_signs[i], GetAtlasName(SpriteType::RUNE),
                             GameData::GetSpriteName(SpriteType::RUNE, NumberOf(rune->m_category)));
            UpdateRarity(*m_rune_frames[i], rune->m_rarity);
        } else {
            m_rune_frames[i]->SetColor(ColorPreset::deactive_main_rune_color);
        }
    }
}
