/*
 * Fills the six fate entries of a character, where an index stands at once for the FATE_TYPE, the
 * entry's nodes and the character's flag, so these orders must agree. Each entry is first checked
 * for whether the character can have that fate and then for its terms by rarity. Those without
 * terms are hidden, and the others get their texts and colours.
 */
#include "features/party/team_edit/fate_list.h"

#include "data/local_game_data.h"
#include "features/common/char_limits.h"
#include "features/common/skill_text.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(FateList);
REGISTER_COMPONENT(FatePane);

namespace {

using GameData::ArtifactType;
using GameData::FATE_TYPE;

// By FATE_TYPE. The first two name the character.
constexpr UiText CONDITIONS[CharInfo::FATE_COUNT]{UiText{1796}, UiText{1795}, UiText{4360},
                                                  UiText{4361}, UiText{4362}, UiText{4363}};

// Material has no fates, and others have none that would ask for what they never carry.
bool HasFate(const CharInfo& character, FATE_TYPE fate) {
    // Fates about an artifact hang on whether the character carries that very one, so a character
    // with only a weapon lacks the two of the armour. The rest are open to all but material.
    switch (fate) {
        case FATE_TYPE::ARTIFACT_WEAPON_STAR_COMPLETE:
        case FATE_TYPE::ARTIFACT_WEAPON_MATCH_AWAKEN: return CarriesArtifact(character, ArtifactType::Weapon);
        case FATE_TYPE::ARTIFACT_ARMOR_STAR_COMPLETE:
        case FATE_TYPE::ARTIFACT_ARMOR_MATCH_AWAKEN: return CarriesArtifact(character, ArtifactType::Armor);
        default: return !IsMaterial(character);
    }
}

}  // namespace

void FateList::UpdateView(const CharInfo& character) {
    for (int index = 0; index < CharInfo::FATE_COUNT; ++index) UpdateFate(character, index);
}

void FateList::UpdateFate(const CharInfo& character, int index) const {
    const int char_id = character.m_n_db_id;
    const auto fate = static_cast<FATE_TYPE>(index);
    // Null either when the character cannot have this fate or when the table holds no terms for
    // its rarity; both hide the entry.
    const auto* terms =
        HasFate(character, fate) ? Tables().m_fate_term_rarity.GetFateTermsRarity(character.m_rarity, fate) : nullptr;
    // The title's parent is the whole entry, so the condition, the stat and the light go with it.
    SetShown(m_titles[index]->GetNode().Parent(), terms != nullptr);
    if (!terms) return;

    SetText(m_titles[index], GetFateName(char_id, index));
    SetText(m_conditions[index], CONDITIONS[index](LocaleText(LocaleSheet::CHAR_ALLY_NAME, char_id)));
    SetText(m_stats[index], Tables().GetStatLocale(terms->activation_stat.m_stat));
    SetText(m_values[index], terms->activation_stat.value());

    const bool is_active = character.m_b_char_fate[index];
    SetShown(m_lights[index], is_active);
    // Both colours are set each time, because the same entry is used again for the next character.
    m_titles[index]->SetColor(is_active ? m_fulfilled_color : ColorPreset::font_gray);
    m_values[index]->SetColor(is_active ? m_fulfilled_color : ColorPreset::font_gray);
    m_conditions[index]->SetColor(is_active ? m_fulfilled_color : ColorPreset::font_white);
}
