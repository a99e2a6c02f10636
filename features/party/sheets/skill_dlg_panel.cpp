/*
 * Shows a row of skill icons and describes the one that is chosen. UpdateView takes over the
 * finished list, draws its icons and chooses the first; a tap on an icon comes back to Choose with
 * that icon's index. The list and the chosen index are the only state, and the icons are redrawn
 * from them.
 */
#include "features/party/sheets/skill_dlg_panel.h"

#include "features/common/skill_block.h"
#include "platform/controls/scroll_view.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiSkillDlgWdgt);
REGISTER_COMPONENT(SkillDlgPanel);

namespace {

using GameData::RuneCategory;
using GameData::SkillIndex;

constexpr UiText ACTIVE_SKILL{1916};
constexpr UiText PASSIVE_SKILL{1317};
constexpr UiText AWAKENING_SKILL{2412};
constexpr UiText RUNE_SKILL{3034};

UiText KindName(const ListedSkill& skill) {
    // Asked before the slot, because a skill from runes is listed with a passive slot and would
    // otherwise be called a passive.
    if (skill.rune != RuneCategory::NONE) return RUNE_SKILL;
    if (skill.level.slot == SkillIndex::ACTIVE) return ACTIVE_SKILL;
    return skill.level.slot == SkillIndex::AWAKEN ? AWAKENING_SKILL : PASSIVE_SKILL;
}

}  // namespace

void SiSkillDlgWdgt::UpdateView(const ListedSkill& skill, bool is_chosen, TapAction<> choose) {
    m_choose = std::move(choose);
    const bool is_of_runes = skill.rune != RuneCategory::NONE;
    // A skill from runes shows their sign instead, so the skill block gets an empty level.
    m_skill->UpdateView(is_of_runes ? SkillLevel{} : skill.level);
    m_skill->ShowLock(skill.is_locked);
    SetShown(m_rune, is_of_runes);
    if (is_of_runes) SetAtlasToSpriteForRune(*m_rune_sign, skill.rune);
    SetShown(m_shade, !is_chosen);
    SetShown(m_chosen, is_chosen);
}

void SkillDlgPanel::Init() {
    m_wrap_icon->Initialize<SiSkillDlgWdgt>([this](SiSkillDlgWdgt& icon, int index) {
        icon.UpdateView(m_l_skills[index], index == m_n_wdgt_idx, [this, index] { Choose(index); });
    });
}

void SkillDlgPanel::UpdateView(std::vector<ListedSkill> skills) {
    m_l_skills = std::move(skills);
    m_wrap_icon->Refresh(m_l_skills.size(), true);
    SetShown(m_info, !m_l_skills.empty());
    // Choose reads the list at its index, so an empty list must not reach it; its info is hidden
    // instead.
    if (!m_l_skills.empty()) Choose(0);
}

void SkillDlgPanel::Choose(int index) {
    // Set before the redraw, since the drawing callback compares each index with it to light the
    // chosen icon.
    m_n_wdgt_idx = index;
    m_wrap_icon->Redraw();
    Describe(m_l_skills[index]);
}

void SkillDlgPanel::Describe(const ListedSkill& skill) {
    SetText(m_name, SkillName(skill.level.skill_id));
    SetText(m_kind, KindName(skill));
    SetText(m_text, FullSkillText(skill.level));
    m_text_view->ResetPosition();
}
