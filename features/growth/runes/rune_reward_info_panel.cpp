/*
 * Lists rune sets with the effects each one gives. The panel fills m_signs, either from the drops
 * it is given or from the whole table, and the list then has each row draw the sign at its index.
 * The rows leave the effects to RuneSetEffects, which also works alone with a count of worn runes.
 */
#include "features/growth/runes/rune_reward_info_panel.h"

#include "features/common/rune_views.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(RuneSetEffects);
REGISTER_COMPONENT(SiRuneRewardInfoWdgt);
REGISTER_COMPONENT(RuneRewardInfoPanel);

using GameData::RuneCategory;

namespace {

constexpr UiText RUNES_FOUND_HERE{2112};
constexpr UiText ALL_SETS{2679};

void ColorEffect(Node& effect, bool is_reached) {
    for (Label* label : effect.GetAllBelow<Label>())
        label->SetColor(is_reached ? ColorPreset::green : ColorPreset::white);
}

std::vector<RuneCategory> AllSigns() {
    std::vector<RuneCategory> signs;
    for (const GameData::JoRuneSetRow& set : Tables().GetRuneSetInfos()) signs.push_back(set.category);
    return signs;
}

}  // namespace

void RuneSetEffects::UpdateView(RuneCategory sign, int worn_count) {
    const GameData::JoRuneSetRow* set = Tables().GetRuneSetInfo(sign);
    SetShown(this, set != nullptr);
    if (!set) return;
    SetText(m_small_stat, set->set_1_eff.ToString());
    SetText(m_full_stat, set->set_2_eff.ToString());
    // An id of 0 means the set has no skill. The label is emptied so that a reused row does not
    // keep the last one's text.
    SetText(m_skill, set->set_2_skill_id != 0 ? GetSkillDescription({.skill_id = set->set_2_skill_id}) : "");
    ColorEffect(*m_small_set, worn_count >= SMALL_SET);
    // The two tests are independent, so a full set leaves the small one green as well.
    ColorEffect(*m_full_set, worn_count >= FULL_SET);
}

void SiRuneRewardInfoWdgt::UpdateView(RuneCategory sign) {
    SetText(m_name, GetRuneName(sign));
    SetAtlasToSpriteForRune(*m_sign, sign);
    m_effects->UpdateView(sign);
}

void RuneRewardInfoPanel::Init() {
    m_list->Initialize<SiRuneRewardInfoWdgt>(
        [this](SiRuneRewardInfoWdgt& row, int index) { row.UpdateView(m_signs[index]); });
}

void RuneRewardInfoPanel::UpdateView(std::optional<std::vector<RuneCategory>> drops) {
    // An empty list still counts as drops and shows no rows. Only a missing one means every set.
    SetText(m_title, drops ? RUNES_FOUND_HERE : ALL_SETS);
    m_signs = drops ? *drops : AllSigns();
    // The rows read m_signs by index, so it must be filled before this.
    m_list->Refresh(m_signs.size(), true);
}
