// The rules that all battles share: whose turn it is, what a turn consists of, whom skills aim at, mana and the queue
// of active skills, and how a battle ends.
#pragma once

#include <vector>

#include "battle/engine/be_world.h"
#include "battle/engine/motion_handle.h"

namespace BattleEngine {

// Moves a battle on by one step at a time: it picks one character and takes it through one phase. The lane rule and
// the raid rule differ in who takes turns, in which order, and in when the battle is decided.
class BeRuleBase {
public:
    explicit BeRuleBase(BattleCaster& caster);
    BeRuleBase(const BeRuleBase&) = delete;
    BeRuleBase& operator=(const BeRuleBase&) = delete;
    virtual ~BeRuleBase() = default;

    // The course of a battle.

    // Opens both sides of the opened world and casts their birth skills.
    void Open();
    // Takes one step and reports it. After the end has been reported, it does nothing.
    void TokenOver();
    // Takes the character through its present phase.
    void PhaseOver(BeChar& bChar);
    // Ends the battle now: the losing side dies, and the next step reports the end.
    void ForceGameEnd(BATTLE_RESULT result);
    // The stars that the result has earned, 0 to 3.
    int GetStarCount() const;
    // Keeps the place of the current turn in the token list when the target is about to leave it.
    void OnRemoveBCharInTokenList(BeChar& target);
    virtual void Recycle();

    // The descriptors of birth skills do not come as steps. They wait here until the presentation takes them.
    void ReserveBirthAppearSkillDesc(MSkillDesc* skill_desc);
    std::vector<Kept<MSkillDesc>> TakeBirthAppearSkillDescs();

    // Main targets. The choice goes by position alone and draws nothing. Null when there is none.

    // The target of a normal attack.
    BeChar* FindMainTarget(BeChar& srcBChar) const;
    BeChar* FindMainTargetForActiveSkill(const BeASkillBase& activeSkill) const;
    // The nearest enemy, or for wantSide ALLY the foremost or rearmost ally of the nearest row. Unless the choice is
    // for an active skill, a charmed source's sides change places.
    BeChar* FindBestCandidateTarget(BeChar& srcBChar, BE_CHAR_SIDE wantSide, TargetOrder order, bool isActive) const;

    // Active skills.

    // Builds a character's active skill as far as that has grown, at the end of its side's list.
    void OpenActiveOf(BeChar& owner, int skill_id);
    // Queues the first active skill of that owner, once a turn. It is paid at once, whether or not the mana suffices.
    void ReserveActiveSkill(BE_CHAR_SIDE side, int active_inst_id);
    // Casts the first skill of the queue, and reports that as a step.
    virtual void EmitReservedActiveSkill();
    // Lifts all cool times of a side once none of its living characters has a skill ready.
    void CheckActiveSkillCoolTime(BE_CHAR_SIDE side);
    // Sorts a side's active skills into the order in which they are shown and automatically chosen.
    void ReorderActiveSkill(BE_CHAR_SIDE side);
    // Clears the motion flag of the first active skill of that side with that row.
    void EndActiveSkillMotion(BE_CHAR_SIDE side, int skill_db_id);

    // Mana, which stays between 0 and the cap.

    int GetCurrentMana(BE_CHAR_SIDE side) const { return beWorld.Mana(side); }
    void UseMana(int want_mana, BE_CHAR_SIDE want_side);
    void RecoveryMana(BE_CHAR_SIDE wantSide, int wantManaCount);
    // Adds mana to a coming regeneration: 0 is the next one. An empty place ahead of it holds it up.
    void AddExtraManaRegen(int n_want_mana_count, BE_CHAR_SIDE side, int n_want_turn_from_next);

    BE_PHASE m_be_phase = BE_PHASE::START;
    BATTLE_RESULT m_be_result = BATTLE_RESULT::NONE;
    // Off, the battle goes on though a side has nobody left, as the tools want it.
    bool m_b_probes_result = true;
    // Character turns that have begun.
    int totalPassedTurn = 0;
    // The queue of both sides' reserved skills, cast from the front.
    std::vector<BeASkillBase*> m_l_reserve_active_skills;
    // The owners that have reserved since the current turn began.
    IntList m_l_reserve_active_ids_cur_turn;
    std::vector<Kept<MSkillDesc>> m_l_birth_appear_skill_desc;

protected:
    // What a rule does once the birth skills have been cast.
    virtual void OnOpen() {}
    // Sets the result when the battle is decided.
    virtual void ProbeResult() = 0;
    // Whether the character belongs in the token list.
    virtual bool TakesTurns(const BeChar& bchar) const = 0;
    // What a rule does after the dead have left the field.
    virtual void OnDisappeared() {}
    // Who begins a turn now that none is in progress; null when everyone has had theirs.
    virtual BeChar* PickNextTurn() = 0;
    // What a rule does when everyone has had their turn.
    virtual void OnRoundOver() {}
    // What a rule does with a normal attack before it is shown.
    virtual void OnNormalAttack(MSkillDesc& /*desc*/) {}
    // Builds the active skills of one side.
    virtual void OpenActiveFromChars(BE_CHAR_SIDE side);

    // Builds the token list: the first side's first character, the other's first, the first side's second, and so on.
    void StandInLineTokenChars();
    // Builds and opens an active skill and appends it to its owner's side. What the tables lack is logged.
    void OpenActiveSkill(BeChar& owner, const SkillSetup& setup, int skill_order);
    // The first character of a side, hit cells aside, that has not fallen and has not had its turn; or null.
    BeChar* FirstWaiting(BE_CHAR_SIDE side) const;
    // Whether a side has anyone left, hit cells aside. The dying count until they have disappeared.
    bool IsStanding(BE_CHAR_SIDE side) const;
    void Finish(BATTLE_RESULT result);
    BE_CHAR_SIDE FirstSide() const;

    static bool IsWaiting(const BeChar& bchar);
    static bool HasDisappeared(const BeChar& bchar);

    BattleCaster& m_battle_caster;
    BeWorld& beWorld;
    // The side of the character whose turn began last.
    BE_CHAR_SIDE m_last_turn_side = BE_CHAR_SIDE::ALLY;

private:
    IMotionHandle& Report() const;
    void ReportCast(MSkillDesc* desc);

    void OpenChars(BE_CHAR_SIDE side);
    void EmitAllOnBirthSkills();
    void ApplyStartHp(BE_CHAR_SIDE side);

    void StepCharacters();
    BeChar* PickupTokenChar();
    BeChar* FindTurnInProgress() const;
    void BeginTurn(BeChar& bChar);
    void ApplyDots(BeChar& bChar);
    void AttackNormally(BeChar& bChar);
    void OnTurnEnd(BeChar& lastTurnChar);
    void ProbeActiveSkills(BeChar& bChar);
    void ProcessDisappearPhase();
    void CheckHideChars();
    void RevealIfAllHidden(BE_CHAR_SIDE side);

    void OnRound();
    BATTLE_RESULT ResultAtRoundLimit() const;

    void OpenActiveSkills();
    BeASkillBase* GetASkillBaseFromString(std::string_view scriptName) const;
    void PickAutoActiveSkill();
    void PickAutoActiveSkillBySide(BE_CHAR_SIDE side);
    bool PlaysAutomatically(BE_CHAR_SIDE side) const;
    void Enqueue(BeASkillBase& skill, BE_CHAR_SIDE side);
    bool Aim(BeASkillBase& skill) const;
    MSkillDesc* CastReserved(BeASkillBase& skill);
    void RegenMana();
    int TakeExtraRegen(BE_CHAR_SIDE side);
    void ResetExtraRegenList(BE_CHAR_SIDE side);
    std::vector<int>& ExtraRegenList(BE_CHAR_SIDE side);

    // The place in the token list of the character whose turn began last.
    int m_n_last_turn_index = 0;
    int m_round_steps = 0;
    int m_n_passed_turn_count_for_mana_regen = 0;
    // Extra mana for the coming regenerations, the next one first.
    std::vector<int> m_l_extra_regen_mana_ally;
    std::vector<int> m_l_extra_regen_mana_enemy;
    // What the last steps reported, kept for as long as they are shown.
    DamageList m_l_dot_as_desc;
    IntList m_l_need_refresh_as_bchar_inst_in_dot;
    DamageList m_l_dismissed_as_desc;
    CharList m_l_disappeared;
};

}  // namespace BattleEngine
