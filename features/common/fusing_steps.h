// What the pieces that are fused into an artifact bring, step by step.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/texts.h"
#include "data/local_game_data.h"
#include "features/common/skill_text.h"
#include "ui/assistant_widget.h"

class Label;
class SkillBlock;

struct FusingStep {
    using Character = GameData::JoCharAllyMasterRow;
    using Armor = GameData::JoCharArtifactArmorStatRow;

    // It gives the weapon's skill a higher form; the others raise its numbers.
    bool Upgrades() const { return matches > 1; }
    // That skill at this step, and what the step changes in it.
    SkillLevel SkillOf(const Character& character) const;
    std::string ChangeText(const Character& character, bool simple) const;
    // Writes the armour's bonuses, and hides the names that are left over.
    void ShowBonuses(const Character& character, const std::vector<Ref<Label>>& names,
                     const std::vector<Ref<Label>>& values) const;

    UiText title;
    int matches;
    int mismatches;
    GameData::SKILL_SHOW_TYPE show_type;
    std::vector<GameData::Delta> Armor::* bonuses;
};

// Each other piece, each matching one, and one, three and six matching ones.
extern const std::array<FusingStep, 5> FUSING_STEPS;

// A row that tells what a step does to the weapon's skill.
class FusingStepRow : public AssistantWidget {
public:
    COMPONENT(FusingStepRow, AssistantWidget);

protected:
    void ShowSkill(const FusingStep& step, const FusingStep::Character& character) const;

private:
    Ref<SkillBlock> NODE(m_skill, "grp_skill");
    Ref<Node> NODE(m_mark, "spr_up");
    Ref<Node> NODE(m_effect, "grp_effect");
    Ref<Label> NODE(m_text, "lbl_change");
};
