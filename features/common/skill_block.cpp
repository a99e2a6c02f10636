/*
 * Shows one skill with its icon, frame, lock and cost, and explains it while held. UpdateView
 * keeps the skill for the later hold.
 */
#include "features/common/skill_block.h"

#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(SkillBlock);

void SkillBlock::UpdateView(const SkillLevel& skill, int extra_cost) {
    m_skill = skill;
    // Id 0 means no skill: the whole block hides.
    SetShown(this, skill.skill_id != 0);
    if (skill.skill_id == 0) return;
    SetSpriteAutoDecide(*m_icon, Tables().GetSkillData(skill.skill_id));
    UpdateSkillFrameByType(*m_frame, skill.slot);
    ShowLock(skill.IsLocked());
    SetShown(m_cost_mark, skill.slot == GameData::SkillIndex::ACTIVE);
    const int cost = SkillCost(skill.skill_id);
    // The least cost replaces the skill's own before the extra is added: with a least of 1 and an
    // extra of 2, a cost of 0 shows 3.
    SetText(m_cost, (m_never_free && cost <= 0 ? Tables().ConstData().n_min_active_mana : cost) + extra_cost);
    if (m_name) SetText(m_name, SkillName(skill.skill_id));
    if (m_text) SetText(m_text, ShortSkillText(skill));
}

void SkillBlock::OnHoldPress_hdb_explain(Button& held) {
    if (m_skill.IsLocked()) return;
    ShowTooltipOnlyMsg(held.GetNode(), FullSkillText(m_skill), m_name ? "" : SkillName(m_skill.skill_id));
}

void SkillBlock::OnHoldRelease_hdb_explain() {
    HideTooltip();
}
