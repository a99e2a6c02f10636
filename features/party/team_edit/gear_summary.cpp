/*
 * Sums up a character's artifacts, fates and runes in one view, filled anew at each update. The
 * loops run over the nodes of the layout, so the character's lists must hold at least as many
 * entries as there are nodes.
 */
#include "features/party/team_edit/gear_summary.h"

#include "features/common/char_limits.h"
#include "features/common/char_summary.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(GearSummary);

using GameData::ArtifactType;

void GearSummary::UpdateView(const CharInfo& character) {
    m_weapon->UpdateView(character, ArtifactType::Weapon);
    m_armor->UpdateView(character, ArtifactType::Armor);
    SetShown(m_artifact_help, CarriesArtifact(character, ArtifactType::Weapon));
    SetShown(m_fate_help, !IsMaterial(character));
    for (size_t i = 0; i < m_fates.size(); ++i) SetShown(m_fates[i], character.m_b_char_fate[i]);

    for (size_t i = 0; i < m_rune_frames.size(); ++i) {
        // A slot holds only the rune's id; the player's runes are searched for it, and an empty
        // result counts as a free slot.
        const RuneRef rune = Player().runes.Find(character.m_l_equip_rune[i]);
        SetShown(m_rune_signs[i], static_cast<bool>(rune));
        if (rune) {
            SetAtlasToSpriteForRune(*m_rune_signs[i], rune->m_category);
            UpdateRarity(*m_rune_frames[i], rune->m_rarity);
        } else {
            // Takes away the rarity colour that an earlier rune may have left on the frame.
            m_rune_frames[i]->SetColor(ColorPreset::deactive_main_rune_color);
        }
    }
}
