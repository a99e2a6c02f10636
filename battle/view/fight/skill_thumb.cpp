/*
 * Draws the face, cost and marks of one active skill. Owner, death and state are set by separate
 * methods, and none of them is remembered here, so the host must call again whenever one changes.
 * KeepInStep belongs after such a change, because a mark switched on later would run out of time
 * with its neighbours.
 */
#include "battle/view/fight/skill_thumb.h"

#include "battle/engine/be_a_skill_base.h"
#include "data/local_game_data.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(SkillThumb);

using namespace GameData;

namespace {

std::string_view BadgeOf(ClassType class_type) {
    switch (class_type) {
        case ClassType::SUPPORTER: return "skill_btn_sup";
        case ClassType::TANKER: return "skill_btn_def";
        default: return "skill_btn_atk";
    }
}

}  // namespace

void SkillThumb::ShowOwner(const BCharOpenParam& owner, int cost) const {
    const JoCharAllyMasterRow& row = *Tables().GetCharAllyData(owner.m_n_db_id);
    SetAtlasToSpriteForChar(*m_face, SpriteType::CHAR_THUMB, owner.m_n_db_id, owner.m_n_applied_skin_id);
    UpdateRarity(*m_frame, row.rarity);
    // Only the picture is chosen here; ShowState decides whether the badge is seen.
    m_badge->SetSpriteName(BadgeOf(row.class_type));
    // ALL_MANA is a marker and not an amount, so the smallest mana that such a skill needs is
    // shown instead.
    SetText(m_cost, cost == BeASkillBase::ALL_MANA ? Tables().ConstData().n_min_active_mana : cost);
}

void SkillThumb::ShowDeath(bool is_dead) const {
    SetShown(m_death, is_dead);
    SetShown(m_shade, is_dead);
}

void SkillThumb::ShowState(State state) const {
    SetShown(m_cooldown, state.is_cooling);
    SetShown(m_ready, state.is_ready);
    SetShown(m_became_ready, state.is_ready);
    SetShown(m_badge, state.is_ready);
    SetShown(m_reserved, state.is_reserved);
    SetShown(m_playing, state.is_playing);
}

void SkillThumb::ShowTooltip(const BeASkillBase& skill) const {
    ShowActiveSkillTooltip(*m_button, skill);
}

void SkillThumb::KeepInStep(std::span<const Ref<SkillThumb>> thumbs) {
    for (const SkillThumb* thumb : thumbs) {
        // The playing and the became-ready effects are left out, so a redraw of one thumbnail does
        // not start them again on the others.
        for (Node* mark : {thumb->m_death, thumb->m_cooldown, thumb->m_ready, thumb->m_reserved}) {
            if (mark->IsActive()) ShowAnew(mark);
        }
    }
}

void SkillThumb::OnHoldRelease_hdb_skill() {
    HideTooltip();
}

void ShowActiveSkillTooltip(Node& target, const BeASkillBase& skill) {
    // The first awakening is asked first and gives 1, the second gives 2, and neither gives 0.
    const int upgrades = skill.isFirstAwaken ? 1 : skill.isSecondAwaken ? 2 : 0;
    const SkillWording wording{skill.m_lgd_id, skill.m_n_reinforce_count, upgrades, 0, true};
    ShowTooltipSkill(target, wording, SkillIndex::ACTIVE);
}
