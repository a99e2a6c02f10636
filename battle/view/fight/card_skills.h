// The skills on a character's card.
#pragma once

#include <vector>

#include "battle/view/on_show.h"
#include "ui/assistant_widget.h"

class AreaGrid;
class Label;
class SkillBlock;
class Toggle;

// The active skill with its area, and on request the further ones: a party member's with its rune set, or those of a
// stage's enemy or a raid's boss.
class CardSkills : public AssistantWidget {
public:
    COMPONENT(CardSkills, AssistantWidget);

    // Whether a character is shown as the tables' own, and not as somebody's party member.
    static bool TakesEnemyForm(const BeChar& bchar);

    void UpdateView(const BeChar& bchar);
    // For a new battle: only the active skill.
    void Fold();

private:
    void ShowMember(const BeChar& bchar);
    void ShowRuneSet(const BCharOpenParam& record);
    void ShowStageEnemy(const BeChar& bchar) const;
    void ShowRaidBoss(const BeChar& boss) const;
    void ShowFurther(bool shown) const;

    HANDLER(OnToggle_tgb_right_add)(bool on) { ShowFurther(on); }
    HANDLER(OnHoldPress_hdb_rune)();
    HANDLER(OnHoldRelease_hdb_rune)();

    Ref<SkillBlock> NODE(m_active, "grp_active");
    Ref<AreaGrid> NODE(m_area, "/grp_attack_area");
    Ref<Label> NODE(m_reach, "lbl_attack_area");
    Ref<Toggle> NODE(m_unfold, "tgb_right_add");

    Ref<Node> NODE(m_member_group, "grp_right_add");
    std::vector<Ref<SkillBlock>> NODE(m_member_skills, "grp_right_add/grp_skill_*");
    Ref<Node> NODE(m_rune_group, "grp_rune");
    Ref<Sprite> NODE(m_rune, "grp_rune/spr_rune");
    Ref<Label> NODE(m_rune_name, "grp_rune/lbl_skill_name");
    Ref<Label> NODE(m_rune_text, "grp_rune/lbl_skill_desc");

    Ref<Node> NODE(m_enemy_group, "grp_right_boss_add");
    std::vector<Ref<SkillBlock>> NODE(m_boss_skills, "grp_right_boss_add/grp_skill_*");
    std::vector<Ref<AreaGrid>> NODE(m_boss_areas, "grp_skill_*/grp_attack_area");
    std::vector<Ref<SkillBlock>> NODE(m_passives, "spr_passive_skill_*");

    bool m_has_enemy_form = false;
};
