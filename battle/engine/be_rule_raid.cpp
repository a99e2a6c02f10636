// Opening, turn order and result of a raid.
#include "battle/engine/be_rule_raid.h"

#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// The member of a family of skill types that comes so many places after this one.
BE_SKILL_TYPE TypeAfter(BE_SKILL_TYPE type, int places) {
    // The values of a family must follow one another without a gap, since the result is cast back
    // unchecked.
    return static_cast<BE_SKILL_TYPE>(NumberOf(type) + places);
}

const GameData::JoSoloRaidSeasonRow& SeasonOf(const BeChar& boss) {
    return *boss.m_battle_caster->m_lgd->GetSoloRaidSeasonData(boss.m_n_db_id);
}

}  // namespace

void BeRuleRaid::OpenActiveFromChars(BE_CHAR_SIDE side) {
    if (side == BE_CHAR_SIDE::ALLY) return BeRuleBase::OpenActiveFromChars(side);
    const GameData::JoSoloRaidSeasonRow& season = SeasonOf(Boss());
    // Skill and area ids belong together by index, so the area list must be at least as long as
    // the skill list. The index also gives each skill its own type and its order.
    for (int i = 0; i < std::ssize(season.m_active_skill_ids); ++i) {
        const SkillSetup setup = {.lgd_id = season.m_active_skill_ids[i],
                                  .type = TypeAfter(BE_SKILL_TYPE::ACTIVE, i),
                                  .aoe_id = season.m_active_aoe_ids[i]};
        OpenActiveSkill(Boss(), setup, i);
    }
}

void BeRuleRaid::OnOpen() {
    SetDummyChars();
    StandInLineTokenChars();
    if (beWorld.m_n_boss_try_count > 0) SetBossTryBuff(beWorld.m_n_boss_try_count);
}

void BeRuleRaid::SetDummyChars() {
    // Ids run 600, 601 and so on in the order of the cells. Each dummy also carries the boss's id,
    // by which BeSkillBase::GetRealBeChar leads back to the boss.
    int inst_id = FIRST_DUMMY_ID;
    for (NPoint cell : SeasonOf(Boss()).m_l_hit_aoe) {
        BeChar& dummy = m_battle_caster.GetNewBeChar(BE_CHAR_SIDE::ENEMY);
        dummy.OpenForDummy(inst_id++, m_battle_caster, cell, BE_CHAR_SIDE::ENEMY, Boss().instanceId);
        dummy.SetInBattle();
    }
}

void BeRuleRaid::SetBossTryBuff(int n_try_count) {
    // With 2 earlier tries and a factor of 0.25 the share is 0.5, and a base stat of 100 becomes
    // 150.
    const float share = static_cast<float>(n_try_count) * beWorld.m_f_raid_boss_buff_factor;
    const auto raise = [share](int& stat) { stat = WrapAdd(stat, RoundUp(share * static_cast<float>(stat))); };
    for (BeChar* ally : beWorld.m_l_allies) {
        raise(ally->m_stat_base_AP);
        raise(ally->m_stat_base_HP);
    }
}

void BeRuleRaid::ProbeResult() {
    if (!IsStanding(BE_CHAR_SIDE::ALLY)) return Finish(BATTLE_RESULT::LOSE);
    if (!IsStanding(BE_CHAR_SIDE::ENEMY)) Finish(BATTLE_RESULT::WIN);
}

bool BeRuleRaid::TakesTurns(const BeChar& bchar) const {
    return !bchar.isCompletelyDead() && !bchar.isDummy();
}

// After an ally's turn a waiting enemy goes first; after an enemy's turn the allies are up. With
// three allies waiting, the boss is set back to BEGIN before the first and the second act, but not
// before the third, so the round can end.
BeChar* BeRuleRaid::PickNextTurn() {
    if (m_last_turn_side == BE_CHAR_SIDE::ALLY) {
        if (BeChar* enemy = FirstWaiting(BE_CHAR_SIDE::ENEMY)) return enemy;
    }
    // The boss acts again after every ally but the last of the round.
    if (CountIf(beWorld.m_l_allies, IsWaiting) > 1 && !HasDisappeared(Boss())) Boss().m_phase = BE_CHAR_PHASE::BEGIN;
    return FirstWaiting(BE_CHAR_SIDE::ALLY);
}

void BeRuleRaid::OnNormalAttack(MSkillDesc& desc) {
    if (desc.m_src->m_char_type != BE_CHAR_TYPE::RAID_BOSS) return;
    // The field starts at NORMAL_3, so the first attack of a battle wraps round to NORMAL. Recycle
    // puts it back for the same reason.
    const bool starts_over = m_last_casted_normal_type == BE_SKILL_TYPE::NORMAL_3;
    m_last_casted_normal_type = starts_over ? BE_SKILL_TYPE::NORMAL : TypeAfter(m_last_casted_normal_type, 1);
    desc.m_skill_type = m_last_casted_normal_type;
}

void BeRuleRaid::EmitReservedActiveSkill() {
    BeRuleBase::EmitReservedActiveSkill();
    // The base looks only at the side that cast, and at neither when the queue was empty. This
    // looks at the boss's side in both cases.
    if (!FindFirst(beWorld.m_l_enemy_active, [](const BeASkillBase& skill) { return !skill.inCoolTime; })) {
        CheckActiveSkillCoolTime(BE_CHAR_SIDE::ENEMY);
    }
}

void BeRuleRaid::Recycle() {
    BeRuleBase::Recycle();
    m_last_casted_normal_type = BE_SKILL_TYPE::NORMAL_3;
}

}  // namespace BattleEngine
