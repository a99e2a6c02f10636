/*
 * Fills the views of a rune: its socket, its potentials, the card that joins them to its stats,
 * and the rows of set effects. Given null, a socket shows its empty node and a card its notice,
 * and neither touches its other contents. The card passes each potential its index, which picks
 * the grade. SetEffectsOf splits counts of pieces into single effects, and a RuneSetRow shows one
 * of them.
 */
#include "features/common/rune_views.h"

#include <cmath>

#include "features/common/shared_texts.h"
#include "platform/tween/tweens.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_rune_wdgt.h"

REGISTER_COMPONENT(RuneSocket);
REGISTER_COMPONENT(RunePotential);
REGISTER_COMPONENT(RuneCard);
REGISTER_COMPONENT(RuneSetRow);

using GameData::LocalGameData;

namespace {

std::string PotentialText(const Own::Rune& rune, Own::Rune::Potential grade) {
    // Gives an empty text when the tables have no growth row for this stat, rarity and kind of
    // number.
    const auto* row = Tables().GetRuneGrowInfo(rune.m_main_stat, rune.m_rarity, rune.m_b_is_percent);
    return row ? GetRuneStatString(row->b_is_percent, row->arr_potential.at(NumberOf(grade))) : "";
}

// Halves are rounded away from zero.
std::string MainStatText(const Own::Rune& rune, bool in_tenths) {
    const float value = rune.m_f_main_stat_value;
    if (!in_tenths || !rune.m_b_is_percent) return GetRuneStatString(rune.m_b_is_percent, value);
    // A share of 0.1234 becomes 12.34, then 123.4, is rounded to 123 and shown as 12.3%.
    return Text::Fill("{0:0.##}%", std::round(static_cast<double>(value * 100) * 10) / 10);
}

}  // namespace

void RuneSocket::UpdateView(const Own::Rune* rune) {
    SetShown(m_empty, !rune);
    SetShown(m_thumb, rune != nullptr);
    if (!rune) return;
    m_thumb->UpdateView(RuneLook::Of(*rune));
    m_thumb->EnableHoldButton(false);
}

void RunePotential::UpdateView(const Own::Rune& rune, int index) {
    const Own::Rune::Potential grade = rune.m_arr_potential.at(index);
    const bool is_open = grade != Own::Rune::Potential::NONE;
    SetShown(m_button, is_open);
    SetShown(m_lock, !is_open);
    SetText(m_grade, NameOf(grade));
    // A locked potential tells a level in place of a value: index 0 names one
    // LEVELS_PER_POTENTIAL, index 2 three times that.
    SetText(m_value, is_open ? PotentialText(rune, grade) : AT_LEVEL(LEVELS_PER_POTENTIAL * (index + 1)));
    for (Label* label : {m_grade, m_value}) label->SetColor(is_open ? GetPotentialColor(grade) : ColorPreset::white);
    // An open potential starts with its grade, a locked one with its level. Each update thus
    // undoes an earlier click.
    ShowGrade(is_open);
}

void RunePotential::PresentGrade() {
    Tweens::PunchScale(&m_grade->GetNode(), {0.8f, 0.8f, 0}, 0.4f, 4, 0.2f);
}

void RunePotential::ShowGrade(bool shown) {
    SetShown(m_grade, shown);
    SetShown(m_value, !shown);
}

void RunePotential::OnClick_btn_potential() {
    // The grade's own active flag is the state, so no field has to be kept in step with it. A
    // locked potential hides the button and stays on its level.
    ShowGrade(!m_grade->GetNode().IsActiveSelf());
}

void RuneCard::UpdateView(const Own::Rune* rune) {
    SetShown(m_notice, !rune);
    SetShown(m_content, rune != nullptr);
    if (!rune) return;
    m_picture->UpdateView(rune);
    SetText(m_name, GetRuneName(rune->m_category));
    SetText(m_rarity, NameOf(rune->m_rarity));
    m_rarity->SetColor(GetRarityColorPreset(rune->m_rarity));
    SetText(m_main_name, LocalGameData::GetStatLocale(rune->m_main_stat));
    SetText(m_main_value, MainStatText(*rune, m_in_tenths));
    ShowSubStats(*rune);
    for (int i = 0; i < std::ssize(m_potentials); ++i) m_potentials[i]->UpdateView(*rune, i);
}

void RuneCard::CountMainStat(const Own::Rune& rune, float from, float seconds) {
    // Takes the label and the flag by value, because the motion calls it after this method has
    // returned, when the rune may be gone.
    const auto show = [label = m_main_value, is_percent = rune.m_b_is_percent](float value) {
        SetText(label, GetRuneStatString(is_percent, value));
    };
    Tweens::Number(m_main_value, [from] { return from; }, show, rune.m_f_main_stat_value, seconds);
}

void RuneCard::ShowSubStats(const Own::Rune& rune) {
    const GameData::JoRuneRow* row = Tables().GetRuneInfo(rune.m_n_db_no);
    // Without a row the labels keep what they showed before.
    if (!row) return;
    for (int i = 0; i < std::ssize(m_sub_names); ++i) {
        const GameData::DeltaStat& stat = row->arr_stat_value.at(i);
        SetText(m_sub_names[i], LocalGameData::GetStatLocale(stat.m_stat));
        SetText(m_sub_values[i], "+" + stat.value());
        // The first sub stat opens at one AWAKENINGS_PER_SUB_STAT, the second at twice that. Those
        // still closed are written too, but in gray.
        const bool is_open = rune.m_n_awake_value >= AWAKENINGS_PER_SUB_STAT * (i + 1);
        for (Label* label : {m_sub_names[i], m_sub_values[i]})
            label->SetColor(is_open ? ColorPreset::green : ColorPreset::gray);
    }
}

std::vector<SetInfo> SetEffectsOf(const std::vector<SetInfo>& sets) {
    std::vector<SetInfo> effects;
    for (const SetInfo& set : sets) {
        // A set that reaches both sizes gives two effects, the small one first, and so takes up
        // two rows. One below both gives none.
        for (const int count : {SMALL_SET, FULL_SET}) {
            if (set.m_n_set_count >= count) effects.push_back({.m_category = set.m_category, .m_n_set_count = count});
        }
    }
    return effects;
}

void RuneSetRow::UpdateView(const SetInfo* effect) {
    // No effect and a category that the tables don't know end alike, in the notice.
    const GameData::JoRuneSetRow* row = effect ? Tables().GetRuneSetInfo(effect->m_category) : nullptr;
    SetShown(m_notice, !row);
    SetShown(m_content, row != nullptr);
    if (!row) return;
    SetAtlasToSpriteForRune(*m_sign, row->category);
    SetText(m_count, effect->m_n_set_count);
    SetText(m_name, GetRuneName(row->category));

    // The count is one of the two sizes that SetEffectsOf writes, so whatever isn't full is the
    // small set with the first effect.
    const bool is_full = effect->m_n_set_count == FULL_SET;
    const GameData::DeltaStat& stat = is_full ? row->set_2_eff : row->set_1_eff;
    if (m_stat) SetText(m_stat, Text::Fill("{0} +{1}", LocalGameData::GetStatLocale(stat.m_stat), stat.value()));
    // Just the full set can bring a skill, and an id of 0 means that it has none.
    const bool has_skill = is_full && row->set_2_skill_id != 0;
    if (m_skill) ShowText(m_skill, has_skill ? GetSkillDescription({.skill_id = row->set_2_skill_id}) : "");
}
