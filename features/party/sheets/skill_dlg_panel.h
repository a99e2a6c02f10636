// The dialog of a character's skills.
#pragma once

#include <vector>

#include "features/party/sheets/skill_list.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ScrollView;
class SkillBlock;
class UICustomWrap;

// One icon of its row: a skill's own, or the sign of the runes that grant it. It is dim unless it is the chosen one.
class SiSkillDlgWdgt : public AssistantWidget {
public:
    COMPONENT(SiSkillDlgWdgt, AssistantWidget);

    void UpdateView(const ListedSkill& skill, bool is_chosen, TapAction<> choose);

private:
    // By a copy, since choosing draws the icon anew.
    HANDLER(OnClick_btn_basic)() { m_choose(); }

    Ref<SkillBlock> NODE(m_skill, "grp_skill");
    Ref<Node> NODE(m_rune, "grp_rune");
    Ref<Sprite> NODE(m_rune_sign, "spr_rune");
    Ref<Node> NODE(m_shade, "spr_modal");
    Ref<Node> NODE(m_chosen, "grp_select_thumb");

    TapAction<> m_choose;
};

// A row of icons, and below it the name, the kind and the full text of the chosen one.
class SkillDlgPanel : public AssistantPanel {
public:
    COMPONENT(SkillDlgPanel, AssistantPanel);

    // Begins with the first.
    void UpdateView(std::vector<ListedSkill> skills);

private:
    void Init() override;
    void Choose(int index);
    void Describe(const ListedSkill& skill);

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<UICustomWrap> NODE(m_wrap_icon, "scv_list/grid");
    Ref<Node> NODE(m_info, "grp_info");
    Ref<Label> NODE(m_name, "grp_info/lbl_title");
    Ref<Label> NODE(m_kind, "lbl_title_sub");
    Ref<ScrollView> NODE(m_text_view, "scv_desc");
    Ref<Label> NODE(m_text, "lbl_desc");

    std::vector<ListedSkill> m_l_skills;
    int m_n_wdgt_idx = 0;
};
