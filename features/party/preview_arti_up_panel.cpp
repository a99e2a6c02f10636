/*
 * Previews what each fusing step brings a character, in one list for the weapon's skill and one
 * for the armor's stats. Both lists draw from the same STEPS table, where a row's index is its
 * step. UpdateView looks the character up, stores the row and then refreshes both lists, whose
 * rows read it through the shared callback. A missing character leaves both lists empty.
 */
#include "features/party/preview_arti_up_panel.h"

#include "features/common/skill_block.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/tooltip.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiPreviewWpnWdgt);
REGISTER_COMPONENT(SiPreviewArmWdgt);
REGISTER_COMPONENT(PreviewArtiUpPanel);

namespace {

using GameData::JoCharAllyMasterRow;
using GameData::Rarity;
using Armor = GameData::JoCharArtifactArmorStatRow;
using enum GameData::SKILL_SHOW_TYPE;

// One row of the preview. The two counts go into the skill's level and description, while bonuses
// is a pointer to a member that picks which list of the armor row belongs to the step.
struct FusingStep {
    UiText title;
    int matches;
    int mismatches;
    GameData::SKILL_SHOW_TYPE show_type;
    std::vector<GameData::Delta> Armor::* bonuses;

    // It gives the skill a higher form; the others raise its numbers.
    bool Upgrades() const { return matches > 1; }
};

// The order matters: it is the order on screen, and the weapon's list shows only the first 3, 4 or
// 5 entries, so the steps with 3 and 6 matches must stay last.
constexpr std::array STEPS{FusingStep{UiText{3068}, 0, 1, ONLY_DELTA, &Armor::m_l_delta_miss_match},
                           FusingStep{UiText{3067}, 1, 0, ONLY_DELTA, &Armor::m_l_delta_match},
                           FusingStep{UiText{3069}, 1, 0, ONLY_ARG, &Armor::m_l_delta_match_set_1},
                           FusingStep{UiText{3070}, 3, 0, ONLY_ARG, &Armor::m_l_delta_match_set_3},
                           FusingStep{UiText{3071}, 6, 0, ONLY_ARG, &Armor::m_l_delta_match_set_6}};

// The weapon has the last two only where the rarity has those upgrades.
size_t WeaponStepCount(Rarity rarity) {
    // SSR shows all five steps, SR stops after the one with 3 matches, and other rarities end with
    // the single matches.
    return rarity == Rarity::SSR ? 5 : rarity == Rarity::SR ? 4 : 3;
}

void ShowTitle(Label& label, const FusingStep& step) {
    SetText(&label, step.title);
    // Only the mismatch step has no matches, so it alone stays white.
    label.SetColor(step.matches > 0 ? ColorPreset::orange : ColorPreset::white);
}

std::string ChangeText(const SkillLevel& skill, const FusingStep& step, bool simple) {
    return GetSkillDescOnlyOnce({.skill_id = skill.skill_id,
                                 .reinforcement_count = step.matches,
                                 .upgrade_count = skill.upgrades,
                                 .mismatch_count = step.mismatches,
                                 .simple = simple,
                                 .show_type = step.show_type});
}

}  // namespace

void SiPreviewWpnWdgt::UpdateData(int index, const JoCharAllyMasterRow& character) {
    const FusingStep& step = STEPS.at(index);
    // Asks for the awakening skill as it would be after this step, so the icon and both texts
    // below describe the same level.
    const SkillLevel skill = SkillAt(character, GameData::SkillIndex::AWAKEN, step.matches, step.mismatches);
    ShowTitle(*m_title, step);
    m_skill->UpdateView(skill);
    // Mark and effect exclude each other: steps with 0 or 1 match show the mark, those with 3 or 6
    // the effect.
    SetShown(m_mark, !step.Upgrades());
    SetShown(m_effect, step.Upgrades());
    SetText(m_text, ChangeText(skill, step, true));
    // The row shows the simple text; the full one is made now and kept for the tooltip, since the
    // hold handler gets neither step nor character.
    m_full_text = ChangeText(skill, step, false);
}

void SiPreviewWpnWdgt::OnHoldPress_hdb_skill_3(Button& button) {
    ShowTooltipOnlyMsg(button.GetNode(), m_full_text);
}

void SiPreviewWpnWdgt::OnHoldRelease_hdb_skill_3() {
    HideTooltip();
}

void SiPreviewArmWdgt::UpdateData(int index, const JoCharAllyMasterRow& character) {
    const FusingStep& step = STEPS.at(index);
    ShowTitle(*m_title, step);
    const Armor* armor = Tables().GetArtiArmorStatRow(character.class_type, character.rarity);
    // Without an armor row the count is 0, so ShowFirst hides the names and the loop never touches
    // the null pointer. More bonuses than labels are cut off: 5 bonuses on 3 names show 3. The
    // same index serves m_values, so there must be a value label for each name.
    const size_t count = armor ? std::min((armor->*step.bonuses).size(), m_names.size()) : 0;
    ShowFirst(m_names, count);
    for (size_t i = 0; i < count; ++i) {
        const GameData::Delta& bonus = (armor->*step.bonuses)[i];
        SetText(m_names[i], GameData::LocalGameData::GetStatLocale(bonus.m_stat));
        SetText(m_values[i], "+ " + GetRuneStatString(bonus.m_b_percent, bonus.m_f_value));
    }
}

void PreviewArtiUpPanel::Init() {
    // Dereferences the character without a check. That holds because UpdateView gives both lists a
    // count of 0 when there is none.
    const auto draw = [this](auto& row, int index) { row.UpdateData(index, *m_char_data); };
    m_wrap_wpn_preview->Initialize<SiPreviewWpnWdgt>(draw);
    m_wrap_arm_preview->Initialize<SiPreviewArmWdgt>(draw);
}

void PreviewArtiUpPanel::UpdateView(int char_no) {
    // Assigned before the refreshes, which draw rows from it.
    m_char_data = Tables().GetCharAllyData(char_no);
    const int skill_id = m_char_data ? m_char_data->awaken_skill_id() : 0;
    SetText(m_skill_name, skill_id != 0 ? SkillName(skill_id) : "");
    // A missing character also has skill id 0, so this one test guards the read of the rarity as
    // well. A character without an awakening skill gets no weapon rows but keeps the armor ones.
    m_wrap_wpn_preview->Refresh(skill_id != 0 ? WeaponStepCount(m_char_data->rarity) : 0, true);
    // All five steps appear for the armor whatever the rarity, unlike the weapon.
    m_wrap_arm_preview->Refresh(m_char_data ? STEPS.size() : 0, true);
}
