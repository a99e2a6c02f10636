/*
 * Turns a table of five steps into skill levels, change texts and armour bonuses. An entry carries
 * its counts of matching and other pieces, how its text is shown, and a member pointer to its own
 * list in the armour's row, so the same functions serve all five. A row sends its step through
 * SkillOf for the block and through ChangeText for the label.
 */
#include "features/common/fusing_steps.h"

#include "features/common/skill_block.h"
#include "state/present.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(FusingStepRow);

using enum GameData::SKILL_SHOW_TYPE;

const std::array<FusingStep, 5> FUSING_STEPS{{
    {UiText{3068}, 0, 1, ONLY_DELTA, &FusingStep::Armor::m_l_delta_miss_match},
    {UiText{3067}, 1, 0, ONLY_DELTA, &FusingStep::Armor::m_l_delta_match},
    {UiText{3069}, 1, 0, ONLY_ARG, &FusingStep::Armor::m_l_delta_match_set_1},
    {UiText{3070}, 3, 0, ONLY_ARG, &FusingStep::Armor::m_l_delta_match_set_3},
    {UiText{3071}, 6, 0, ONLY_ARG, &FusingStep::Armor::m_l_delta_match_set_6},
}};

SkillLevel FusingStep::SkillOf(const Character& character) const {
    return SkillAt(character, GameData::SkillIndex::AWAKEN, matches, mismatches);
}

std::string FusingStep::ChangeText(const Character& character, bool simple) const {
    const SkillLevel skill = SkillOf(character);
    return GetSkillDescOnlyOnce({.skill_id = skill.skill_id,
                                 .reinforcement_count = matches,
                                 .upgrade_count = skill.upgrades,
                                 .mismatch_count = mismatches,
                                 .simple = simple,
                                 .show_type = show_type});
}

void FusingStep::ShowBonuses(const Character& character, const std::vector<Ref<Label>>& names,
                             const std::vector<Ref<Label>>& values) const {
    const Armor* armor = Tables().GetArtiArmorStatRow(character.class_type, character.rarity);
    // Without a row the count is 0 and no name stays shown. Otherwise the shorter list decides:
    // four bonuses with three names write three. The values are read by the same index, so there
    // must be at least as many of them.
    const size_t count = armor ? std::min((armor->*bonuses).size(), names.size()) : 0;
    ShowFirst(names, count);
    for (size_t i = 0; i < count; ++i) {
        const GameData::Delta& bonus = (armor->*bonuses)[i];
        SetText(names[i], GameData::LocalGameData::GetStatLocale(bonus.m_stat));
        SetText(values[i], "+ " + GetRuneStatString(bonus.m_b_percent, bonus.m_f_value));
    }
}

void FusingStepRow::ShowSkill(const FusingStep& step, const FusingStep::Character& character) const {
    m_skill->UpdateView(step.SkillOf(character));
    // The mark and the effect exclude each other: steps of three and six matching pieces show the
    // effect, the rest the mark.
    SetShown(m_mark, !step.Upgrades());
    SetShown(m_effect, step.Upgrades());
    SetText(m_text, step.ChangeText(character, true));
}
