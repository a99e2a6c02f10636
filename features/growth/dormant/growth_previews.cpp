/*
 * Fills two read-only previews from the data passed in: a character's fates, and the effect of one
 * fusing step on weapon or armour. Neither keeps any state, so each must be updated again when its
 * character changes.
 */
#include "features/growth/dormant/growth_previews.h"

#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(UpdateMainFatePreview);
REGISTER_COMPONENT(SiAwakenInfoWdgt);

using GameData::CharType;

namespace {

constexpr UiText GIVES_STARS{1760};
constexpr UiText GIVES_EXPERIENCE{1761};

// The places of its steps in FUSING_STEPS.
constexpr std::array STEP_ORDER{1, 0, 2, 3, 4};

}  // namespace

void UpdateMainFatePreview::UpdateView(const CharInfo& character, ReadFrom from) const {
    const bool is_material = character.m_char_type != CharType::NORMAL;
    SetShown(m_special, is_material);
    SetShown(m_list, !is_material);
    // Whatever is neither NORMAL nor STAR is described as giving experience.
    if (is_material)
        return SetText(m_special, character.m_char_type == CharType::STAR ? GIVES_STARS : GIVES_EXPERIENCE);

    for (int i = 0; i < std::ssize(m_fates); ++i) {
        SetText(m_fates[i], GetFateName(character.m_n_db_id, i));
        // For NEW_CHAR_MAX all fates count as fulfilled, and the character's own flags aren't
        // read.
        const bool is_fulfilled = from == ReadFrom::NEW_CHAR_MAX || character.m_b_char_fate[i];
        m_fates[i]->SetColor(is_fulfilled ? ColorPreset::font_yellow : ColorPreset::gray);
    }
}

void SiAwakenInfoWdgt::UpdateView(bool is_weapon, int index, const GameData::JoCharAllyMasterRow& character) const {
    // Only the first two steps change places: index 0 shows FUSING_STEPS[1], index 1 shows
    // FUSING_STEPS[0], and 2 to 4 stay. A higher index throws.
    const FusingStep& step = FUSING_STEPS[STEP_ORDER.at(index)];
    SetText(m_title, step.title);
    m_title->SetColor(step.matches > 0 ? ColorPreset::arti_match_orange : ColorPreset::arti_miss_match_gray);
    SetShown(m_weapon, is_weapon);
    SetShown(m_armor, !is_weapon);
    if (is_weapon) {
        ShowSkill(step, character);
    } else {
        step.ShowBonuses(character, m_names, m_values);
    }
}
