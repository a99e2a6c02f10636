// Two overviews of what a character can come to, for any screen that has room for them.
#pragma once

#include <vector>

#include "features/common/fusing_steps.h"
#include "features/growth/characters/preview_char.h"

// The names of its six fates; those that are fulfilled are yellow. Its template is wdgt_fate_preview.
class UpdateMainFatePreview : public AssistantWidget {
public:
    COMPONENT(UpdateMainFatePreview, AssistantWidget);

    void UpdateView(const CharInfo& character, ReadFrom from) const;

private:
    Ref<Label> NODE(m_special, "lbl_special");
    Ref<Node> NODE(m_list, "grp_fate_list");
    std::vector<Ref<Label>> NODE(m_fates, "lbl_fate_*");
};

// What one step of fusing does to the weapon's skill, or adds to the armour.
class SiAwakenInfoWdgt : public FusingStepRow {
public:
    COMPONENT(SiAwakenInfoWdgt, FusingStepRow);

    // The steps: each matching piece, each other piece, and one, three and six matching ones.
    void UpdateView(bool is_weapon, int index, const GameData::JoCharAllyMasterRow& character) const;

private:
    Ref<Label> NODE(m_title, "lbl_matching");
    Ref<Node> NODE(m_weapon, "grp_weapon");
    Ref<Node> NODE(m_armor, "grp_armor");
    std::vector<Ref<Label>> NODE(m_names, "lbl_option_*");
    std::vector<Ref<Label>> NODE(m_values, "lbl_option_*/lbl_option");
};
