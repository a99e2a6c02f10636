#include "features/common/skill_block.h"

#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SkillBlock);

void SkillBlock::UpdateView(const SkillLevel& skill, int extra_cost) {
    SetShown(this, skill.skill_id != 0);
    if (skill.skill_id == 0) return;
    SetSpriteAutoDecide(*m_icon, Tables().GetSkillData(skill.skill_id));
    UpdateSkillFrameByType(*m_frame, skill.slot);
    ShowLock(skill.IsLocked());
    SetShown(m_cost_mark, skill.slot == GameData::SkillIndex::ACTIVE);
    const int cost = SkillCost(skill.skill_id);
    SetText(m_cost, (m_never_free && cost <= 0 ? Tables().ConstData().n_min_active_mana : cost) + extra_cost);
    if (m_name) SetText(m_name, SkillName(skill.skill_id));
    if (m_text) SetText(m_text, ShortSkillText(skill));
}
