/*
 * Answers a skill's questions about the battle from its owner's side and carries out what concerns
 * mana and active skills. The lists are chosen by the owner's side, so the same skill works for
 * either party. Methods that aim at allies also write the centre into the cast's descriptor, and
 * those that change cool times flag the thumbs for an update there, so both need a descriptor to
 * be set.
 */
#include "battle/skills/verbs/skill_verbs.h"

#include "data/local_game_data.h"

namespace BattleEngine::Skills {
namespace {

constexpr int CROSS_AREA_ID = 14;

}  // namespace

Group SkillVerbs::OwnList() const {
    return Self().m_side == BE_CHAR_SIDE::ALLY ? Battle().m_l_allies() : Battle().m_l_enemies();
}

Group SkillVerbs::OtherList() const {
    return Self().m_side == BE_CHAR_SIDE::ALLY ? Battle().m_l_enemies() : Battle().m_l_allies();
}

BeChar* SkillVerbs::BestAlly() const {
    return Battle().Rule().FindBestCandidateTarget(Self(), BE_CHAR_SIDE::ALLY, m_skill.m_skill_data->target_order,
                                                   IsActiveFamily(m_skill.m_type));
}

// With no ally to pick, the descriptor keeps the area and centre it had.
BeChar* SkillVerbs::AimAtBestAlly() const {
    BeChar* ally = BestAlly();
    if (!ally) return nullptr;
    CastDesc().m_n_ally_aoe_key = m_skill.allyAoeId();
    CastDesc().m_ally_aoe_center_point = ally->position();
    return ally;
}

// Aiming comes first, so the best ally is recorded as the centre even when the skill has no ally
// area and the group is empty.
Group SkillVerbs::AllyArea() const {
    const BeChar* centre = AimAtBestAlly();
    return centre && m_skill.allyAoeId() != 0 ? AlliesAround(*centre, m_skill.allyAoeId()) : Group();
}

// Uses a fixed area instead of the skill's own, and sets only the centre in the descriptor, not
// the area key.
Group SkillVerbs::Cross() const {
    CentreOnSelf();
    return AlliesAround(Self(), CROSS_AREA_ID);
}

Group SkillVerbs::AlliesAround(const BeChar& centre, int area_id) const {
    return Group(m_skill.GetSkillTargets(area_id, Self().m_side, BE_CHAR_SIDE::ALLY, centre.position()));
}

void SkillVerbs::EarnMana(int mana, BE_CHAR_SIDE side, int regenerations_later) const {
    Battle().AddExtraManaRegen(mana, side, regenerations_later);
}

const ActiveSkillList& SkillVerbs::ActiveSkills(BE_CHAR_SIDE side) const {
    return side == BE_CHAR_SIDE::ALLY ? Battle().m_l_ally_active_skills() : Battle().m_l_enemy_active_skills();
}

BeASkillBase* SkillVerbs::ActiveSkillOf(const BeChar& owner, BE_CHAR_SIDE side) const {
    return FindFirst(ActiveSkills(side),
                     [&](const BeASkillBase& skill) { return skill.m_n_inst_id == owner.instanceId; });
}

// The order is rebuilt after all cool times have changed, so that it reflects the new state.
void SkillVerbs::ReadyActiveSkills(BE_CHAR_SIDE side) const {
    for (BeASkillBase* skill : ActiveSkills(side)) skill->SetOutCoolTime();
    Battle().Rule().ReorderActiveSkill(side);
    CastDesc().m_b_need_char_thumbs_update = true;
}

// When allies fight a raid boss, the victims shrink to the first one before the standing test, so
// an attack that hits three cells stops one skill at most.
void SkillVerbs::StopActiveSkills(const Group& victims, Stopping stopping) const {
    const bool against_raid_boss = Battle().IsRaid() && Self().m_side == BE_CHAR_SIDE::ALLY;
    bool stopped_some = false;
    for (const BeChar& victim : (against_raid_boss ? Group(victims.First()) : victims).Standing()) {
        // Against a raid boss the skill's owner is not compared: the first ready skill of the
        // other side is taken, and AnySkills makes no difference. Otherwise the skill must be the
        // victim's, and one already in its cool time counts only for AnySkills.
        BeASkillBase* skill = FindFirst(ActiveSkills(OtherSide()), [&](const BeASkillBase& candidate) {
            if (against_raid_boss) return !candidate.inCoolTime;
            return candidate.m_n_inst_id == victim.instanceId &&
                   (!candidate.inCoolTime || stopping == Stopping::AnySkills);
        });
        if (!skill) continue;
        skill->SetInCoolTime();
        skill->m_b_is_reserved = false;
        // The mana is taken from the victims' side, as much as the stopped skill needs.
        if (stopping == Stopping::ReadySkillsAndTheirMana) Battle().UseMana(OtherSide(), skill->NeedMana());
        stopped_some = true;
    }
    // When no skill was found, neither the thumbs nor the skill order need renewing.
    if (!stopped_some) return;
    CastDesc().m_b_need_char_thumbs_update = true;
    Battle().Rule().ReorderActiveSkill(OtherSide());
}

// The first list is a copy that is added to. With {STUN} and {INC_DP} the result is {STUN} before
// the first awakening and {STUN, INC_DP} from then on.
StatusTypes SkillVerbs::Awakened(StatusTypes always, const StatusTypes& more) const {
    if (!m_skill.isFirstAwaken) return always;
    for (const AlteredStatusType type : more) always.push_back(type);
    return always;
}

}  // namespace BattleEngine::Skills
