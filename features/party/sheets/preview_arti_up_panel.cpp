/*
 * Fills two lists of fusing steps for one character, the weapon's and the armour's. UpdateView
 * stores the character's table row and then refreshes both lists; the callback that Init gives
 * them draws each step from that stored row. A step's index picks its entry in FUSING_STEPS, and
 * the tables own the row, which the panel only points to.
 */
#include "features/party/sheets/preview_arti_up_panel.h"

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

// The weapon has the last two only where the rarity has those upgrades.
size_t WeaponStepCount(Rarity rarity) {
    // Cuts the common list of steps short at its end: SSR shows indices 0 to 4, SR 0 to 3, and any
    // other rarity 0 to 2.
    return rarity == Rarity::SSR ? 5 : rarity == Rarity::SR ? 4 : 3;
}

void ShowTitle(Label& label, const FusingStep& step) {
    SetText(&label, step.title);
    label.SetColor(step.matches > 0 ? ColorPreset::orange : ColorPreset::white);
}

}  // namespace

void SiPreviewWpnWdgt::UpdateData(int index, const JoCharAllyMasterRow& character) {
    const FusingStep& step = FUSING_STEPS.at(index);
    ShowTitle(*m_title, step);
    ShowSkill(step, character);
    // Kept for the hold handler, which gets only the button and not the character.
    m_full_text = step.ChangeText(character, false);
}

void SiPreviewWpnWdgt::OnHoldPress_hdb_skill_3(Button& button) {
    ShowTooltipOnlyMsg(button.GetNode(), m_full_text);
}

void SiPreviewWpnWdgt::OnHoldRelease_hdb_skill_3() {
    HideTooltip();
}

void SiPreviewArmWdgt::UpdateData(int index, const JoCharAllyMasterRow& character) {
    const FusingStep& step = FUSING_STEPS.at(index);
    ShowTitle(*m_title, step);
    step.ShowBonuses(character, m_names, m_values);
}

void PreviewArtiUpPanel::Init() {
    // Reads m_char_data unchecked, so UpdateView must ask for zero rows whenever the lookup gives
    // null.
    const auto draw = [this](auto& row, int index) { row.UpdateData(index, *m_char_data); };
    m_wrap_wpn_preview->Initialize<SiPreviewWpnWdgt>(draw);
    m_wrap_arm_preview->Initialize<SiPreviewArmWdgt>(draw);
}

void PreviewArtiUpPanel::UpdateView(int char_no) {
    m_char_data = Tables().GetCharAllyData(char_no);
    const int skill_id = m_char_data ? m_char_data->awaken_skill_id() : 0;
    SetText(m_skill_name, skill_id != 0 ? SkillName(skill_id) : "");
    // Without an awakening skill the weapon's list stays empty, while the armour's needs only the
    // character's row.
    m_wrap_wpn_preview->Refresh(skill_id != 0 ? WeaponStepCount(m_char_data->rarity) : 0, true);
    m_wrap_arm_preview->Refresh(m_char_data ? FUSING_STEPS.size() : 0, true);
}
