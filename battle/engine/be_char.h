// One character in a battle.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/numbers.h"
#include "battle/engine/be_ax_skill_base.h"
#include "battle/engine/be_p_skill_base.h"
#include "battle/engine/list_walks.h"
#include "battle/engine/statuses/status_list.h"

namespace BattleEngine {

struct BCharOpenParam;

// The last damage that a character took. On-hit and on-death skills learn from it who hit them, and how hard.
struct DamagedInfo {
    // Replaces the record; but the after-normal hits of a normal attack add up with it.
    void Set(int n_attacker_inst_id, BE_SKILL_TYPE skillType, int n_dmg, int n_dmg_bef_shield);

    int m_n_attacker_inst_id = 0;
    BE_SKILL_TYPE m_skill_type{};
    int m_n_dmg_amount = 0;
    int m_n_dmg_amount_bef_shield = 0;
};

// The giver and skill of a RESURRECTION status that has done its work.
struct AppliedResurrection {
    bool operator==(const AppliedResurrection&) const = default;

    int m_n_affect_char_inst_id = 0;
    int m_n_affect_skill_db_id = 0;
};

// The plain values of a character. They stand apart from its lists so that one assignment resets them all, and
// nothing of one battle can reach the next.
struct BeCharValues {
    BattleCaster* m_battle_caster = nullptr;
    int m_n_db_id = 0;
    // Allies count from 1, enemies from 101, a raid boss's hit cells from 600.
    int instanceId = 0;
    BE_CHAR_PHASE m_phase = BE_CHAR_PHASE::BEGIN;
    BE_CHAR_PHASE m_prev_phase = BE_CHAR_PHASE::BEGIN;
    BE_CHAR_SIDE m_side = BE_CHAR_SIDE::ALLY;
    CHAR_DIR m_dir = CHAR_DIR::EAST;
    NPoint m_current_position;
    // The main target of its normal attack; after a hit that it answers, the attacker.
    BeChar* m_last_target = nullptr;
    // Set from the opening until its disappearance. A raid boss's hit cells are in battle but take no turns.
    bool m_b_is_in_battle = false;
    // It is at 0 HP, but a skill is about to bring it back.
    bool m_b_will_revive = false;
    DamagedInfo m_damaged_info;

    BE_CHAR_TYPE m_char_type = BE_CHAR_TYPE::NORMAL;
    ClassType m_char_class = ClassType::NONE;
    CharBattleType m_battle_type = CharBattleType::NONE;
    // For a DUMMY, the character that it stands for.
    int m_n_owner_inst_id = -1;
    bool m_b_world_boss = false;
    // Its AP has no upper limit.
    bool m_b_ignore_stat_limit = false;
    int m_n_skill_order = 0;
    // The areas of its skills before and after the area awakening; 0 for none.
    std::array<int, 2> m_ally_aoe_id{};
    std::array<int, 2> m_enemy_aoe_id{};

    int m_stat_lv = 0;
    int m_stat_star = 0;
    int m_stat_awaken = 0;
    int m_stat_first_attack = 0;
    int m_stat_arti_match = 0;
    int m_stat_arti_non_match = 0;
    int m_stat_combo_point = 0;

    // Birth values are those of the open record. Birth skills raise the base values. The extra values are running sums
    // of what statuses add and take back; they are never computed anew, so a sum of floats may end a hair off 0.
    int m_stat_cur_HP = 0;
    int m_stat_max_HP = 0;
    int m_stat_base_HP = 0;
    int m_stat_birth_HP = 0;
    int m_stat_extra_AP = 0;
    int m_stat_base_AP = 0;
    int m_stat_birth_AP = 0;
    int m_stat_extra_DP = 0;
    int m_stat_base_DP = 0;
    int m_stat_extra_DP_P = 0;
    int m_stat_base_DP_P = 0;
    float m_stat_extra_CRI = 0;
    float m_stat_base_CRI = 0;
    float m_stat_extra_CRI_DMG = 0;
    float m_stat_base_CRI_DMG = 0;
    float m_stat_extra_CRI_R = 0;
    float m_stat_base_CRI_R = 0;
    float m_stat_extra_DMG_INC = 0;
    float m_stat_base_DMG_INC = 0;
    float m_stat_extra_DMG_DEC = 0;
    float m_stat_base_DMG_DEC = 0;

    // Damage dealt, HP regained and HP lost in this battle.
    int64_t totalDamage = 0;
    int64_t totalHeal = 0;
    int64_t totalEarnDamage = 0;
};

// A character's place, phase and stats, the statuses that it holds and the skills that it owns. The world keeps these
// objects from battle to battle; a pointer to one is good until its battle is closed.
class BeChar : public BeCharValues {
public:
    BeChar() = default;
    BeChar(const BeChar&) = delete;
    BeChar& operator=(const BeChar&) = delete;

    // Life cycle.

    // Readies the character and its skills from a checked record. It has 1 HP until ApplyStartHpPerc.
    void Open(int inst_id, BattleCaster& bc, const BCharOpenParam& bcparam, BE_CHAR_SIDE side);
    // Readies it as a hit cell of a raid boss, without stats or skills.
    void OpenForDummy(int inst_id, BattleCaster& bc, NPoint position, BE_CHAR_SIDE side, int n_owner_inst_id);
    // Makes the base HP its maximum, and this share of that its current HP.
    void ApplyStartHpPerc(float f_hp_perc);
    void SetInBattle() { m_b_is_in_battle = true; }
    void RePosition(NPoint point) { m_current_position = point; }
    void SaveCurrentPhase() { m_prev_phase = m_phase; }
    // Forgets everything. Statuses are dropped without being dismissed.
    void Close();

    NPoint position() const { return m_current_position; }
    // How many columns lie between it and the middle of a field whose enemy half begins at this column.
    int ColumnDepth(int spawn_area) const;
    // Whether its column is nearer to the middle of the field than that of another of its side.
    bool StandsBefore(const BeChar& other) const;
    std::string ToString() const;

    // Stats as they count now.

    // Kept between the shares of the base AP that the constants table allows.
    int m_stat_cur_AP() const;
    int m_stat_cur_DP() const { return std::max(0, WrapAdd(m_stat_base_DP, m_stat_extra_DP)); }
    int m_stat_cur_DP_P() const { return std::max(0, WrapAdd(m_stat_base_DP_P, m_stat_extra_DP_P)); }
    float m_stat_cur_CRI() const { return std::max(0.0f, m_stat_base_CRI + m_stat_extra_CRI); }
    float m_stat_cur_CRI_DMG() const { return std::max(0.0f, m_stat_base_CRI_DMG + m_stat_extra_CRI_DMG); }
    float m_stat_cur_CRI_R() const { return std::max(0.0f, m_stat_base_CRI_R + m_stat_extra_CRI_R); }
    float m_stat_cur_DMG_INC() const { return std::max(0.0f, m_stat_base_DMG_INC + m_stat_extra_DMG_INC); }
    float m_stat_cur_DMG_DEC() const { return std::max(0.0f, m_stat_base_DMG_DEC + m_stat_extra_DMG_DEC); }

    // States.

    bool isDead() const { return m_stat_cur_HP < 1; }
    // Dead with no revival pending; also called fallen.
    bool isCompletelyDead() const { return isDead() && !m_b_will_revive; }
    bool isDummy() const { return m_char_type == BE_CHAR_TYPE::DUMMY; }
    bool isHide() const { return ExistsAlteredStatus(AlteredStatusType::HIDE); }
    bool isFreezing() const { return ExistsAlteredStatus(AlteredStatusType::FREEZING); }
    bool isCharmed() const { return ExistsAlteredStatus(AlteredStatusType::CHARM); }
    bool isBlind() const { return ExistsAlteredStatus(AlteredStatusType::BLIND); }
    bool isImmortal() const { return ExistsAlteredStatus(AlteredStatusType::IMMORTAL); }
    bool hasProvoke() const { return ExistsAlteredStatus(AlteredStatusType::PROVOKE); }
    bool isIgnoreShield() const { return ExistsAlteredStatus(AlteredStatusType::SHIELD_DISREGARD); }
    bool canReceiveDot() const { return !ExistsAlteredStatus(AlteredStatusType::BAN_DOT); }
    bool canReceiveHeal() const { return !ExistsAlteredStatus(AlteredStatusType::BAN_HEAL) && !isFreezing(); }
    // Its hooks do not run.
    bool isSilenced() const;
    // It cannot act.
    bool isDisActivatable() const;
    // It holds TARGET_ONLY without TARGET, so that hits and ticks do nothing to it.
    bool isUntouchable() const;
    // Whether it has any of these flags.
    bool HasBattleType(CharBattleType battle_type) const { return HasAny(m_battle_type, battle_type); }
    // Whether it can make its normal attack on its last target now.
    bool CheckNormalAttack() const { return !isDisActivatable() && CheckSkillEmittable(BE_SKILL_TYPE::NORMAL); }

    // Statuses held. A test takes a const AlteredStatus&; a category matches by any of its bits.

    bool ExistsAlteredStatus(AlteredStatusType type) const { return m_l_altered_status.Count(type) > 0; }
    bool ExistsAlteredStatus(AlteredStatusCategory category) const { return GetAlteredStatusCount(category) > 0; }
    template <class Test>
    bool ExistsAlteredStatus(Test test) const {
        return FindFirst(m_l_altered_status, test) != nullptr;
    }
    int GetAlteredStatusCount(AlteredStatusType type) const { return m_l_altered_status.Count(type); }
    int GetAlteredStatusCount(AlteredStatusCategory category) const;
    template <class Test>
    int GetAlteredStatusCount(Test test) const {
        return CountIf(m_l_altered_status, test);
    }
    // A snapshot in held order, good for the current step.
    StatusSnapshot GetAlteredStatusList(AlteredStatusType type) const;
    StatusSnapshot GetAlteredStatusList(AlteredStatusCategory category) const;
    template <class Test>
    StatusSnapshot GetAlteredStatusList(Test test) const {
        StatusSnapshot passed = NewSnapshot();
        for (AlteredStatus* status : m_l_altered_status) {
            if (test(*status)) passed.push_back(status);
        }
        return passed;
    }
    // The first status of that type or class, or null.
    AlteredStatus* GetAlteredStatus(AlteredStatusType type) const;
    template <class Status>
    Status* GetAlteredStatus() const {
        return static_cast<Status*>(GetAlteredStatus(Status::TYPE));
    }
    // The sum of the integer or of the real payloads of that type, in held order.
    int SumOfValues(AlteredStatusType type) const;
    float SumOfPercentages(AlteredStatusType type) const;

    // Takes an opened status unless a ban or an equal one keeps it away. It replaces one of the same giver and skill.
    bool AddAlteredStatus(AlteredStatus& newAlteredStatus);
    // Dismisses and removes a status; an infinite one only when told to. With b_enable_desc, the deletion is recorded
    // after the cast in progress.
    void DelAlteredStatus(AlteredStatus& status, bool b_ignore_infinity, bool b_enable_desc);
    // The same, with records, for all of a type or category, from the last to the first.
    void DelAlteredStatus(AlteredStatusType type, bool b_ignore_infinity = false);
    void DelAlteredStatus(AlteredStatusCategory category, bool b_ignore_infinity = false);
    // Counts down and ticks damage and healing over time. Returns whether one of them ran out.
    bool CallAlteredStatusOnTurnStart(DamageList& l_mdd_collector);
    // Counts down all other statuses at the end of a turn.
    void ProcAlteredStatusTurn(DamageList& l_dmg_desc);
    // Takes turns off a status that counts down at turn ends. Returns whether it ended; the caller then removes it.
    bool DecreaseAlteredStatusTurn(AlteredStatus& sb, int n_decrease_val, DamageList& l_dmg_desc,
                                   bool b_ignore_turn_start);
    // Ends all but the infinite statuses, at death and at revival.
    void ResetAllAlteredStatus();
    // Tells its LINK_MAIN that one of the linked characters has left.
    void UnLink();

    // Skills owned.

    // A new, unopened skill of the class with that script name. An unknown name is logged and gives null.
    BeSkillBase* GetSkillBaseFromString(std::string_view scriptName) const;
    // Builds, opens and files the skill of a table row. What the tables lack is logged and left out.
    void RegistSkill(const SkillSetup& setup);
    // Files an opened skill by its type, at the end of its list or at the front.
    void RegistSkill(BeSkillBase& skillbase, bool b_need_regist_first = false);
    void UnRegistSkill(BeSkillBase& skillbase);
    // Whether the passive list holds a skill of that type that may fire now.
    bool CheckSkillEmittable(BE_SKILL_TYPE type) const;

    // Each of these casts, and returns the descriptor to be shown or null. Birth skills leave theirs with the rule.
    MSkillDesc* EmitSKillBySkillType(BE_SKILL_TYPE skillType);
    MSkillDesc* EmitNormalSkill();
    MSkillDesc* EmitOnHitSkill();
    MSkillDesc* EmitOnDeathSkill();

    // The three points at which its hooks run, unless it is silenced.
    void CastOnBeforeNormal(MSkillDesc& skillDesc);
    void CastOnBeforeDamageFormula(BeChar& target, WorkingHit& hit);
    void CastOnAfterNormal(MSkillDesc& skillDesc);

    // Damage, healing and death.

    // Changes the HP within 0 (1 for the immortal) and the maximum, and adds what changed to the totals.
    void ReduceHP(int value);
    void RecoverHP(int recover_value);
    // What a heal of this amount comes to under its INC_RECOVERY statuses.
    int ScaledRecovery(int amount) const;
    void AddTotalDamage(int64_t n_damage) { totalDamage += n_damage; }

    // Takes one charge from its first count shield.
    void UseCountShield();
    // Lets its HP shields take the damage, and returns what gets through.
    int UseExtraHpShield(int n_damage);
    int GetExtraHpShieldValue() const { return SumOfValues(AlteredStatusType::SHIELD_ADD_HP); }

    // Takes damage that is past the shields, and sets the phase in which it will answer, or die.
    void ApplyDamage(int dmgValue, int attackerInstId, BE_SKILL_TYPE attackSkillType);
    // Whether damage of that type triggers its on-hit or its on-death skills.
    bool CheckOnHit(BE_SKILL_TYPE attackSkillType) const;
    bool CheckOnDeath(BE_SKILL_TYPE attackSkillType) const;
    // When nobody of its side is left, marks the side as wiped out, which stops all on-death skills.
    void CheckLastManStanding();
    // Takes it out of the battle once its death has been shown.
    void DeathBChar();
    // Who dealt its last damage, while that one is in the token list; else null.
    BeChar* LastAttacker() const;

    // The passive list: the normal attack and the on-hit and on-death skills.
    std::vector<Kept<BePSkillBase>> m_l_bepskill;
    // The hooks before and after its normal attack.
    std::vector<Kept<BeAXSkillBase>> m_l_appendix_skill;
    std::vector<Kept<BePSkillBase>> m_l_onbirth_skill;
    StatusList m_l_altered_status;
    std::vector<AppliedResurrection> m_l_applied_resurrection_as;

private:
    void Place(int inst_id, BattleCaster& bc, NPoint position, BE_CHAR_SIDE side);
    void OpenStats(const BCharOpenParam& bcparam);

    StatusSnapshot NewSnapshot() const;
    AlteredStatus* FindReplacedBy(const AlteredStatus& status) const;

    void OpenSkill(const std::vector<int>& l_skill_id);
    void OpenSkillForRaidBoss();
    void EmitOnBirthSkills();
    MSkillDesc* EmitPassiveSkills(BE_SKILL_TYPE type);

    void CreditDamage(int dmgValue, int attackerInstId, BE_SKILL_TYPE attackSkillType);
    bool BeginOnHit(BE_SKILL_TYPE attackSkillType);
    bool BeginDying(BE_SKILL_TYPE attackSkillType);
    void GrantResurrection();
    void HandOverTurn();
};

}  // namespace BattleEngine
