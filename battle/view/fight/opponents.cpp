/*
 * Fills the raid boss's panel and the two player plates of an arena battle from what the engine
 * and the player's data hold at the moment of the call. Drawing the boss's next skill and holding
 * its button run the same search, so the tooltip tells of the skill that the icon would show now.
 */
#include "battle/view/fight/opponents.h"

#include <ranges>

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/skill_thumb.h"
#include "battle/view/fight/status_strip.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "features/common/player_plate.h"
#include "features/common/skill_text.h"
#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(RaidBossInfo);
REGISTER_COMPONENT(ArenaPlayers);

namespace {

constexpr UiText BOSS_IS_ABOUT_TO_USE{2067};
constexpr int PARTY_SIZE = 7;

// Null while all are cooling down.
const BeASkillBase* NextEnemySkill() {
    // The first skill off cooldown wins, even when its mana is missing, so the order of the
    // engine's list decides.
    for (const BeASkillBase* skill : Caster().m_l_enemy_active_skills()) {
        if (!skill->inCoolTime) return skill;
    }
    return nullptr;
}

int SpeedOf(const BattleEngine::CharList& side) {
    int sum = 0;
    // Members after the seventh do not count, and an empty side gives 0.
    for (const BeChar* member : side | std::views::take(PARTY_SIZE)) sum = WrapAdd(sum, member->m_stat_first_attack);
    return sum;
}

}  // namespace

void RaidBossInfo::UpdateView(const BeChar& boss) const {
    HideWarning();
    UpdateHp(boss, 1);
    UpdateNextSkill();
    m_statuses->UpdateView(nullptr);
}

// The labels read the boss's own HP but the bar follows share alone, so the caller must pass a
// share that fits.
void RaidBossInfo::UpdateHp(const BeChar& boss, float share) const {
    SetText(m_hp, SetNumberAddComma(boss.m_stat_cur_HP));
    SetText(m_max_hp, SetNumberAddComma(boss.m_stat_max_HP));
    m_gauge->SetValue(share);
}

void RaidBossInfo::UpdateStatuses(const BeChar& boss) const {
    m_statuses->UpdateView(&boss);
}

void RaidBossInfo::UpdateNextSkill() const {
    const BeASkillBase* skill = NextEnemySkill();
    // While every skill is cooling down, the icon and the mana label keep what they showed last.
    if (!skill) return;
    SetSpriteAutoDecide(*m_skill, &skill->GetSkillData());
    // With a need of 5 and 4 in hand this is 1, which also brings up the warning below.
    const int missing = skill->IsManaEnough() ? 0 : skill->NeedMana() - Caster().GetCurrentMana(BE_CHAR_SIDE::ENEMY);
    SetShown(m_missing_mana, !skill->IsManaEnough());
    SetText(m_missing_mana, missing);
    // Nothing here takes the warning down again; that is left to HideWarning.
    if (missing == 1) ShowText(m_warning, BOSS_IS_ABOUT_TO_USE(SkillName(skill->m_lgd_id)));
}

void RaidBossInfo::HideWarning() const {
    SetShown(m_warning, false);
}

void RaidBossInfo::OnHoldPress_hdb_next_active_skill(Button& held) {
    if (const BeASkillBase* skill = NextEnemySkill()) ShowActiveSkillTooltip(held.GetNode(), *skill);
}

void RaidBossInfo::OnHoldRelease_hdb_next_active_skill() {
    HideTooltip();
}

// The battle has been reported already, so the player's standing is the one before.
void ArenaPlayers::UpdateView() const {
    const Arena& arena = Player().m_arena;
    // A replay takes both players from its record instead of the current match.
    m_player->UpdateView(Mode().is_replay ? arena.m_replay.mine : PlayerAt(arena.m_n_prev_rank, arena.m_n_prev_score));
    m_opponent->UpdateView(Mode().is_replay ? arena.m_replay.enemy : arena.m_match.m_enemy_user);
    SetText(m_ally_speed, SpeedOf(Caster().m_l_allies()));
    SetText(m_enemy_speed, SpeedOf(Caster().m_l_enemies()));
}
