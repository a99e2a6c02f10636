// The skills that answer a hit. Those without arguments take their numbers from the counter status that lends them.
// The shapes that several of them share come first, then the members in the order of their names.
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/triggers.h"

namespace BattleEngine::Skills {
namespace {

// For skills that take no part unless the attacker is still in the battle.
struct NeedsAttacker : HitSkill {
    // Looks only at whether there is an attacker. Members that strike it ask for
    // StandingAttacker() as well, since one that has fallen still passes here.
    bool IsEmittable() const override { return Attacker(); }
};

// Gives the attacker a status for the turns of the loan.
template <AlteredStatusType TYPE>
struct CountersWith : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(Attacker(), TYPE, loan.turns); }
};

// Gives the owner's row, the owner included, a status with the share of the loan.
template <AlteredStatusType TYPE>
struct BuffsRow : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(OwnList().InRowOf(Self()), {TYPE, loan.share}, loan.turns); }
};

// Gives the owner a status that is sized by its maximum HP.
template <AlteredStatusType TYPE>
struct GainsOfMaxHp : HitSkill {
    int& turns = Number(0);
    float& share = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // Writes the loan over the skill's own arguments through the two references, so Perform reads
    // the same fields whether the numbers came with the skill or from a counter status. A derived
    // skill that uses turns and share gets this without an override.
    void TakeLoan(const Loan& lent) override {
        turns = lent.turns;
        share = lent.share;
    }
    void Perform() override { Give(Self(), {TYPE, OfMaxHp(share)}, turns); }
};

// Gives the owner a status.
template <AlteredStatusType TYPE>
struct Gains : HitSkill {
    // Derived skills may read this too: BeOnHit_Hide_By_NoneHide keeps the argument and the
    // declared status but replaces Perform.
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(Self(), TYPE, turns); }
};

// Deletes a category from the cross around the owner.
template <Category CATEGORY>
struct DeletesFromCross : HitSkill {
    void Perform() override {
        // A hit may have killed the owner by the time its answer runs. Such an owner clears
        // nothing, not even for the others in the cross.
        if (!Self().isCompletelyDead()) Delete(Cross(), CATEGORY);
    }
};

// For skills that send damage back.
struct Reflects : HitSkill {
    // A holder of BAN_REFLECT stops the skill before Perform, so a derived skill that overrides
    // this has to repeat both tests.
    bool IsEmittable() const override { return Attacker() && !Holds(*Attacker(), BAN_REFLECT); }
    void Reflect(float damage) {
        // The attacker passed IsEmittable by being in the battle. Here it must also stand, or
        // nothing is sent back.
        if (BeChar* attacker = StandingAttacker()) AddDamageDescForReflect(*attacker, damage, CastDesc());
    }
};

// For skills that heal the owner by a share of its maximum HP.
struct Recovers : HitSkill {
    float& recovery = Percentage(0);

    void Recover() { Heal(Self(), OfMaxHp(recovery)); }
};

// Turns a share of each hit's damage into lasting attack. It adds to the owner's stat directly
// instead of giving a status, so there are no turns to run out and no status to delete.
struct BeOnHit_Apbuff_Accum_By_ReceiveDmg : HitSkill {
    float& attack = Percentage(0);

    void Perform() override {
        if (Self().isCompletelyDead()) return;
        // The share is rounded up before it is added: 90 damage at an attack of 0.25 gives 22.5,
        // so the stat grows by 23.
        Self().m_stat_extra_AP = WrapAdd(Self().m_stat_extra_AP, RoundUp(DamageTaken() * attack));
    }
};

// The number of turns and the share both come from the loan, so this skill has nothing to give
// until a counter status has lent them.
struct BeOnHit_Apbuff_Ally : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override { Give(AllyArea(), {INC_AP, OfBaseAp(loan.share)}, loan.turns); }
};

// The defence is given as a share, which raises nothing.
struct BeOnHit_Apbuff_By_SameY_Ally_Dpbuff_With_DecHp : HitSkill {
    int& turns = Number(0);
    float& attack = Percentage(1);
    // The two arguments marked AWAKENED are read only in the isFirstAwaken branch of Perform.
    int& defence_turns = Number(2, AWAKENED);
    float& defence = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_AP}, {INC_DP}); }
    void Perform() override {
        if (Self().isCompletelyDead()) return;
        // The whole row shares the attack, while the awakened part below goes to the owner alone.
        Give(Allies().InRowOf(Self()), {INC_AP, OfBaseAp(attack)}, turns);
        if (isFirstAwaken) Give(Self(), {INC_DP, defence + (1 - HpRatio(Self()))}, defence_turns);
    }
};

// Grows with the number of fallen on the owner's side. The count is taken afresh at each hit, and
// what is given for it lasts the whole battle.
struct BeOnHit_Apbuff_Dpbuff_By_Ally_DeathCount : HitSkill {
    float& attack = Percentage(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP, INC_DP}; }
    void Perform() override {
        const int fallen = OwnList().Fallen().Count();
        // With nobody fallen both amounts would be zero, so no empty statuses are given.
        if (fallen == 0) return;
        // The count is multiplied in before the rounding: 3 fallen, a base attack of 1001 and a
        // share of 0.25 make 3 * 250.25 = 750.75, given as 751. The defence is a plain number for
        // each of the fallen, so 5 becomes 15.
        Give(Self(), {INC_AP, RoundUp(fallen * (BaseAp() * attack))}, WHOLE_BATTLE);
        Give(Self(), {INC_DP, WrapMul(defence, fallen)}, WHOLE_BATTLE);
    }
};

// The attack goes to the attacker, not to the owner. It is a gift to the other side.
struct BeOnHit_Apbuff_Enemy : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override { Give(Attacker(), {INC_AP, OfBaseAp(loan.share)}, loan.turns); }
};

struct BeOnHit_Apdebuff_DmgDecDebuff_Ally : HitSkill {
    int& turns = Number(0);
    float& attack = Percentage(1);
    float& decrease = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {DEC_AP, DEC_DMG_DEC}; }
    void Perform() override {
        if (Self().isCompletelyDead()) return;
        // Walks the list itself so that both statuses of one ally are recorded together. Two calls
        // for the whole list would record every DEC_AP before the first DEC_DMG_DEC.
        for (BeChar& ally : OwnList()) {
            Give(ally, {DEC_AP, OfBaseAp(attack)}, turns);
            Give(ally, {DEC_DMG_DEC, decrease}, turns);
        }
    }
};

struct BeOnHit_BanBuff_BanHeal : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {BAN_BUFF, BAN_HEAL}; }
    void Perform() override {
        // What the attacker already holds is deleted first, by category, and only then are the two
        // bans given, both for the same loaned turns.
        Delete(Attacker(), Category::BUFF);
        Delete(Attacker(), Category::HEAL);
        Give(Attacker(), BAN_BUFF, loan.turns);
        Give(Attacker(), BAN_HEAL, loan.turns);
    }
};

struct BeOnHit_Bleeding_By_Shield : HitSkill {
    int& turns = Number(0);
    float& bleeding = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING}; }
    void Perform() override {
        // The shield is looked for on the owner, and the owner's attack sizes the bleeding. The
        // attacker's own stats play no part.
        if (Holds(Self(), SHIELDS)) Give(Attacker(), {BLEEDING, OfMyAp(bleeding)}, turns);
    }
};

using BeOnHit_Blind = CountersWith<BLIND>;

struct BeOnHit_Burn : HitSkill {
    int& turns = Number(0);
    float& burn = Percentage(1);
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {BURN}; }
    // The burn carries two numbers, an amount taken from the owner's attack and a plain defence
    // number. The turns are passed apart from them.
    void Perform() override { Give(Attacker(), Burn(OfMyAp(burn), defence), turns); }
};

using BeOnHit_Charm = CountersWith<CHARM>;

struct BeOnHit_CountShield_SameY_Ally : HitSkill {
    int& turns = Number(0);
    int& guards = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_COUNT}; }
    void Perform() override {
        // Unlike BuffsRow, this leaves the owner out: it guards its row but not itself.
        if (!Self().isCompletelyDead()) Give(OwnList().InRowOf(Self()).Without(Self()), {SHIELD_COUNT, guards}, turns);
    }
};

using BeOnHit_Cribuff_Ally = BuffsRow<INC_CRI>;
using BeOnHit_CriDmgbuff_Ally = BuffsRow<INC_CRI_DMG>;

struct BeOnHit_DecDotImmunity : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {DEC_DOT_IMMUNITY}; }
    void Perform() override { Give(Attacker(), {DEC_DOT_IMMUNITY, loan.share}, loan.turns); }
};

struct BeOnHit_DelBerserker : NeedsAttacker {
    // Remove goes through the attacker's whole status list, so it takes off each status that fits
    // and not just the first.
    void Perform() override { Remove(Attacker(), BERSERKER); }
};

struct BeOnHit_DelBuff : HitSkill {
    void Perform() override { Delete(Attacker(), Category::BUFF); }
};

// An owner without an ailment loses its own buffs.
struct BeOnHit_DelBuff_With_Debuff_Dot_Mez : HitSkill {
    void Perform() override {
        // With no attacker the owner keeps its buffs, whatever ailments it has or lacks.
        if (!Attacker()) return DropRecords();
        if (!Holds(Self(), AILMENTS)) Delete(Self(), Category::BUFF);
    }
};

using BeOnHit_DelDebuff_Aoe_Ally = DeletesFromCross<Category::DEBUFF>;

struct BeOnHit_DelDebuff_Dot_Mez_Bad_With_MeleeAttack : HitSkill {
    void Perform() override {
        // The attacker is checked before the question of melee is asked. A hit from afar, or one
        // without an attacker, leaves the ailments in place.
        if (!Attacker()) return DropRecords();
        if (WasHitInMelee()) Remove(Self(), AILMENTS_AND_BANS);
    }
};

using BeOnHit_DelDot_Aoe_Ally = DeletesFromCross<Category::DOT>;

struct BeOnHit_DelHeal : HitSkill {
    void Perform() override { Remove(Attacker(), HEAL); }
};

struct BeOnHit_DelHide_With_BossHasHide : HitSkill {
    void Perform() override {
        BeChar* boss = OwnList().Standing().Boss();
        // GetAlteredStatus(HIDE) is dereferenced at once, so the isHide() test has to stay in
        // front of it, just as the test for a boss has to stay in front of isHide().
        if (boss && boss->isHide()) RemoveStatus(*boss, *boss->GetAlteredStatus(HIDE));
    }
};

using BeOnHit_DelMez_Aoe_Ally = DeletesFromCross<Category::MEZ>;

struct BeOnHit_Dmg : HitSkill {
    // The base of the hit is a share of the owner's attack: 1200 attack with a loaned 0.5 strikes
    // for a base of 600.
    void Perform() override { Strike(StandingAttacker(), {Ap() * loan.share}); }
};

struct BeOnHit_Dmg_IgnoreDp : HitSkill {
    void Perform() override {
        // The attacker's own attack is read below, so the pointer is tested here and not left to
        // Strike.
        if (BeChar* attacker = StandingAttacker()) {
            // The base counts both sides' attack: 800 of the attacker and 1200 of the owner at a
            // share of 0.5 make 1000. A strong attacker is thus answered harder.
            Strike(attacker,
                   {.base = loan.share * WrapAdd(attacker->m_stat_cur_AP(), Ap()), .extra_dp_p = loan.amount});
        }
    }
};

// Heals by the first damage of this answer, which may be an earlier skill's.
struct BeOnHit_Dmg_RecoveryHp : HitSkill {
    void Perform() override {
        if (!StandingAttacker()) return;
        // The strike has to come before front() is read. When no earlier skill has recorded
        // damage, this hit is what puts the first entry in the list.
        Strike(Attacker(), {Ap() * loan.share});
        const int damage = CastDesc().m_dmg_order.m_l_dmgs.front().m_n_total_dmg;
        // The heal is written to the part that is shown after the cast, so the damage is seen
        // first. 333 damage at a second share of 0.5 heals 167.
        Effects(*this, &CastDesc().EnsureAfter()).Heal(Self(), RoundUp(damage * loan.second_share));
    }
};

struct BeOnHit_Dmg_With_Dp : HitSkill {
    // The 1 keeps an owner without defence from striking for nothing. With 100 attack, 9 defence
    // and a share of 0.25 the base is 0.25 * 1000 = 250; with no defence it is still 25.
    float Damage() const { return loan.share * WrapMul(Ap(), WrapAdd(Self().m_stat_cur_DP(), 1)); }
    void Perform() override { Strike(StandingAttacker(), {Damage()}); }
};

struct BeOnHit_Dmg_With_Dp_AddDmg_By_Tanker : BeOnHit_Dmg_With_Dp {
    void Perform() override {
        if (BeChar* attacker = StandingAttacker()) {
            // The same base as the parent's, with a second number from the owner's attack when the
            // attacker is a TANKER and 0 for other classes.
            Strike(attacker, {Damage(), attacker->m_char_class == TANKER ? Ap() * loan.second_share : 0});
        }
    }
};

struct BeOnHit_Dmg_With_Hp : HitSkill {
    void Perform() override {
        // The base type has to go with the hit, because its base comes from maximum HP and not
        // from attack.
        Strike(StandingAttacker(), {.base = MaxHp() * loan.share, .base_type = BaseDmgType::MY_MAX_HP});
    }
};

struct BeOnHit_DmgDecbuff_Ally : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    void Perform() override { Give(AllyArea(), {INC_DMG_DEC, loan.share}, loan.turns); }
};

struct BeOnHit_DmgDecbuff_With_Dmg : HitSkill {
    // The share is argument 0 and the turns are argument 1, the other way round from
    // BeOnHit_Bleeding_By_Shield. The indexes must match the order in which the numbers are
    // supplied.
    float& decrease = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    // The share grows as HP falls. A decrease of 0.5 at a quarter of HP gives 0.5 * 0.75 = 0.375,
    // and at full HP it gives 0.
    void Perform() override { Give(Self(), {INC_DMG_DEC, decrease * (1 - HpRatio(Self()))}, turns); }
};

struct BeOnHit_Dpbuff : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override { Give(Self(), {INC_DP, loan.amount}, loan.turns); }
};

struct BeOnHit_Dpbuff_By_HpDecRate : HitSkill {
    int& turns = Number(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    // Gives a whole number and not a share: a defence of 50 at a quarter of HP is 37.5, rounded up
    // to 38. At full HP the status is still given, with 0.
    void Perform() override { Give(Self(), {INC_DP, RoundUp(defence * (1 - HpRatio(Self())))}, turns); }
};

struct BeOnHit_Dpdebuff : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    void Perform() override {
        // Asks for a standing attacker, so one that is in the battle but has fallen is turned away
        // as well.
        if (!StandingAttacker()) return DropRecords();
        Give(Attacker(), {DEC_DP, loan.amount}, loan.turns);
    }
};

struct BeOnHit_Dpdebuff_All : HitSkill {
    int& defence = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    // The receivers come from TurnOrder() and not from one side's list, so the loss is not aimed
    // at the attacker. It lasts the whole battle.
    void Perform() override { Give(TurnOrder(), {DEC_DP, defence}, WHOLE_BATTLE); }
};

struct BeOnHit_Earn_ComboPoint : HitSkill {
    void Perform() override { AddExtraDesc(Self(), loan.amount, EXTRA_TYPE::COMBOPOINT, CastDesc()); }
};

// The mana goes to the attacker's side.
struct BeOnHit_EarnMana_By_Normal : NeedsAttacker {
    int& mana = Number(0);

    void Perform() override {
        if (WasHitBy(BE_SKILL_TYPE::NORMAL)) EarnMana(mana, OtherSide());
    }
};

struct BeOnHit_EarnMana_InitASkill_By_Target : HitSkill {
    int& mana = Number(0);

    // Depends on a status of the owner and not on the attacker. Perform needs no attacker either,
    // since it works on OtherSide() as a whole.
    bool IsEmittable() const override { return Holds(Self(), TARGET); }
    void Perform() override {
        EarnMana(mana, OtherSide());
        ReadyActiveSkills(OtherSide());
    }
};

struct BeOnHit_Excution_None_Ally : HitSkill {
    void Perform() override {
        // The owner is taken out of the count first, or it would count as its own company. If
        // nobody else is left, it is struck for exactly the HP it still has.
        if (!Allies().Without(Self()).Any()) Execute(Self());
    }
};

struct BeOnHit_ExtraHpShield_Aoe_Ally : HitSkill {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    void Perform() override {
        // The owner's maximum HP sizes the shield for everyone in the cross, so all of them get
        // the same amount.
        if (!Self().isCompletelyDead()) Give(Cross(), {SHIELD_ADD_HP, OfMyMaxHp(shield)}, turns);
    }
};

using BeOnHit_Heal = GainsOfMaxHp<HEAL>;
using BeOnHit_Hide = Gains<HIDE>;

// Hides and reveals the side's boss by turns.
struct BeOnHit_Hide_By_NoneHide : Gains<HIDE> {
    void Perform() override {
        BeChar* boss = Allies().Boss();
        if (boss && boss->isHide()) {
            RemoveStatus(*boss, *boss->GetAlteredStatus(HIDE));
        } else {
            Give(boss, HIDE, turns);
        }
    }
};

// The owner outlives every hit for as long as another of its side stands.
struct BeOnHit_Immortal : HitSkill {
    int& turns = Number(0);

    BeOnHit_Immortal() { isReviveSkill = true; }
    // Company is needed at the moment of the hit. The last one standing does not get this answer
    // and can die.
    bool IsEmittable() const override { return OwnList().Standing().Without(Self()).Any(); }
    void Perform() override {
        // Death is undone first, so that the status goes to a living owner. IMMORTAL is given on
        // every answer, also when the hit did not kill.
        if (Self().isDead()) CheatDeath(Self());
        Give(Self(), IMMORTAL, turns);
    }
};

struct BeOnHit_IncReceiveDmg_Apbuff_With_Count : HitSkill {
    int& interval = Number(0);
    int& turns = Number(1);
    float& exposure = Percentage(2);
    float& attack = Percentage(3);
    // Counts this skill's own answers and is not set back after a round: with an interval of 3,
    // answers 3, 6 and 9 give the statuses.
    int answers = 0;

    StatusTypes appliableAlteredStatus() const override { return {INC_AP, INC_RECEIVE_DMG}; }
    void Perform() override {
        ++answers;
        // The test for 0 must come before the remainder, which would divide by zero. An interval
        // of 0 means that nothing is ever given.
        if (interval == 0 || answers % interval != 0) return;
        Give(Self(), {INC_AP, OfBaseAp(attack)}, turns);
        Give(Self(), {INC_RECEIVE_DMG, exposure}, turns);
    }
};

// Declares one status, but hides the attacker.
struct BeOnHit_IncReceiveDmg_By_NoneHide : HitSkill {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {INC_RECEIVE_DMG}; }
    void Perform() override { Give(Attacker(), HIDE, turns); }
};

// Answers only a hit by an ACTIVE skill, and then readies the active skills of the whole other
// side, not just the attacker's.
struct BeOnHit_InitASkill_By_Active : NeedsAttacker {
    void Perform() override {
        if (WasHitBy(BE_SKILL_TYPE::ACTIVE)) ReadyActiveSkills(OtherSide());
    }
};

struct BeOnHit_Poison : HitSkill {
    StatusTypes appliableAlteredStatus() const override { return {POISON}; }
    void Perform() override {
        if (BeChar* attacker = Attacker()) {
            // Mixes two sources: a share of the owner's attack, and a share of the attacker's own
            // base attack. For the second, 510 at 0.125 is 63.75, rounded up to 64.
            Give(attacker, Poison(OfMyAp(loan.share), RoundUp(attacker->m_stat_base_AP * loan.second_share)),
                 loan.turns);
        }
    }
};

struct BeOnHit_PureDmg_NonBerserker : NeedsAttacker {
    float& damage = Percentage(0);

    void Perform() override {
        // IsEmittable lets a fallen attacker through, so standing is tested here. A holder of
        // BERSERKER is spared.
        if (StandingAttacker() && !Holds(*Attacker(), BERSERKER)) Strike(Attacker(), Pure(Ap() * damage));
    }
};

struct BeOnHit_Recovery_Ally_By_MaxHp : HitSkill {
    float& recovery = Percentage(0);

    // The amount is worked out for each patient, so each ally recovers by its own base HP.
    void Perform() override { Heal(Allies(), OfBaseHp(recovery)); }
};

struct BeOnHit_Recovery_Ally_By_Tanker : HitSkill {
    float& recovery = Percentage(0);

    bool IsEmittable() const override { return Attacker() && Attacker()->m_char_class == TANKER; }
    void Perform() override {
        // For(Self()) fixes the amount on the owner's base HP before the list is walked, so
        // everyone recovers the same. The group is empty if the attacker no longer stands, and
        // then nobody is healed.
        if (Group(StandingAttacker()).OfClass(TANKER).Any()) Heal(OwnList(), OfBaseHp(recovery).For(Self()));
    }
};

struct BeOnHit_Recovery_Aoe_Ally_DelDot : HitSkill {
    float& recovery = Percentage(0);

    void Perform() override {
        if (Self().isCompletelyDead()) return;
        Heal(Cross(), OfMyMaxHp(recovery));
        // The heal reaches the whole cross, but the awakened cleansing is for the owner alone.
        if (isFirstAwaken) Delete(Self(), Category::DOT);
    }
};

struct BeOnHit_Recovery_By_AllyCount : HitSkill {
    float& recovery = Percentage(0);

    void Perform() override {
        const int others = OwnList().Standing().Without(Self()).Count();
        // Rounds once, after multiplying: 3 others, a maximum HP of 1002 and a recovery of 0.125
        // make 3 * 125.25 = 375.75, so 376. Rounding each part first would give 378.
        if (others > 0) Heal(Self(), RoundUp(others * (MaxHp() * recovery)));
    }
};

struct BeOnHit_Recovery_By_Suporter_Alive : Recovers {
    void Perform() override {
        // The owner is left out before the class is asked for, so a SUPPORTER cannot meet the
        // condition by itself.
        if (!Allies().Without(Self()).OfClass(SUPPORTER).Any()) return DropRecords();
        Recover();
    }
};

struct BeOnHit_Recovery_SameY_Ally_Alive : Recovers {
    void Perform() override {
        // The owner always stands in its own row, so it has to be left out for the test to mean
        // anything.
        if (!Allies().Without(Self()).InRowOf(Self()).Any()) return DropRecords();
        Recover();
    }
};

struct BeOnHit_Recovery_With_IncReceiveDmg : Recovers {
    void Perform() override {
        // INC_RECEIVE_DMG on the owner withholds the recovery; it is not what brings it about.
        if (!Holds(Self(), INC_RECEIVE_DMG)) Recover();
    }
};

struct BeOnHit_Recovery_With_MeleeAttack : Recovers {
    void Perform() override {
        if (!Attacker()) return DropRecords();
        if (WasHitInMelee()) Recover();
    }
};

struct BeOnHit_Recovery_With_ReceiveDmg_Over_Ap : HitSkill {
    void Perform() override {
        // The damage must be greater than the owner's attack; an equal amount heals nothing. Once
        // over, the whole damage is given back and not just the excess: 501 damage against 500
        // attack heals 501.
        if (DamageTaken() > Ap()) Heal(Self(), DamageTaken());
    }
};

struct BeOnHit_RecoveryBoss_By_Active : NeedsAttacker {
    float& recovery = Percentage(0);

    void Perform() override {
        // Measured by the damage the owner took, though the boss is the one healed.
        if (WasHitBy(BE_SKILL_TYPE::ACTIVE)) Heal(Allies().Boss(), RoundUp(DamageTaken() * recovery));
    }
};

struct BeOnHit_RecoveryHp : HitSkill {
    void Perform() override { Heal(Self(), OfMaxHp(loan.share)); }
};

struct BeOnHit_RecoveryHp_Ally : HitSkill {
    void Perform() override { Heal(AllyArea(), OfBaseHp(loan.share).For(Self())); }
};

struct BeOnHit_RecoveryHp_By_Burn : NeedsAttacker {
    void Perform() override {
        // BURN counts only on an attacker that still stands, while BURN_EX counts on a fallen one
        // too. Merging the two tests would change who is healed.
        const bool burns = Group(StandingAttacker()).Holding(BURN).Any() || Group(Attacker()).Holding(BURN_EX).Any();
        if (burns) Heal(Self(), OfMaxHp(loan.share));
    }
};

struct BeOnHit_RecoveryHp_Enemy : HitSkill {
    void Perform() override { Heal(Attacker(), OfMaxHp(loan.share)); }
};

struct BeOnHit_Reflect : Reflects {
    void Perform() override { Reflect(DamageTaken() * loan.share); }
};

struct BeOnHit_Reflect_By_RemainHp : Reflects {
    float& reflection = Percentage(0);

    // Reflects more the less HP is left: 400 damage at 0.5 and a quarter of HP sends back 200 *
    // 0.75 = 150. At full HP the amount is 0.
    void Perform() override { Reflect((DamageTaken() * reflection) * (1 - HpRatio(Self()))); }
};

struct BeOnHit_Reflect_By_Shield : Reflects {
    float& reflection = Percentage(0);

    void Perform() override {
        if (Holds(Self(), SHIELDS)) Reflect(DamageTaken() * reflection);
    }
};

struct BeOnHit_Revive_With_HasFreezing : HitSkill {
    int& turns = Number(0);
    float& hp = Percentage(1);

    void Perform() override {
        // Works once. The flag is set only after all the tests pass, so hits from attackers that
        // are not freezing do not use the skill up.
        if (alreadyCastedSkill || !Attacker() || !Attacker()->isFreezing()) return;
        alreadyCastedSkill = true;
        Give(Self(), {RESURRECTION, hp}, turns);
    }
};

using BeOnHit_ShieldAddHp = GainsOfMaxHp<SHIELD_ADD_HP>;

// Inherits the arguments, the loan and the declared status, and changes only the condition and the
// size.
struct BeOnHit_ShieldAddHp_With_Ally_Count : BeOnHit_ShieldAddHp {
    bool IsEmittable() const override { return Allies().Any(); }
    // Nothing takes the owner out of Allies() here, unlike in BeOnHit_Recovery_By_AllyCount. The
    // share is multiplied by the count and rounded up once.
    void Perform() override { Give(Self(), {SHIELD_ADD_HP, RoundUp(Allies().Count() * (MaxHp() * share))}, turns); }
};

struct BeOnHit_ShieldCount_Ally : HitSkill {
    int& turns = Number(0);
    int& guards = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_COUNT}; }
    // Takes the loan's amount and not its share, because guards are a whole number.
    void TakeLoan(const Loan& lent) override {
        turns = lent.turns;
        guards = lent.amount;
    }
    void Perform() override { Give(AllyArea(), {SHIELD_COUNT, guards}, turns); }
};

struct BeOnHit_Silence : HitSkill {
    void Perform() override { Give(Attacker(), SILENCE, loan.turns); }
};

using BeOnHit_Sleep = Gains<SLEEP>;

struct BeOnHit_Stun_With_MeleeAttack : HitSkill {
    int& turns = Number(0);

    void Perform() override {
        if (!Attacker()) return DropRecords();
        // The attacker is stunned only for a melee hit; one from afar goes unanswered.
        if (WasHitInMelee()) Give(Attacker(), STUN, turns);
    }
};

// The skills above are local to this file, so this table is their only way out. A new one has to
// be entered here, aliases of the shared shapes included, or nothing can reach it.
constexpr SkillEntry MEMBERS[] = {
    SKILL(BeOnHit_Apbuff_Accum_By_ReceiveDmg),
    SKILL(BeOnHit_Apbuff_Ally),
    SKILL(BeOnHit_Apbuff_By_SameY_Ally_Dpbuff_With_DecHp),
    SKILL(BeOnHit_Apbuff_Dpbuff_By_Ally_DeathCount),
    SKILL(BeOnHit_Apbuff_Enemy),
    SKILL(BeOnHit_Apdebuff_DmgDecDebuff_Ally),
    SKILL(BeOnHit_BanBuff_BanHeal),
    SKILL(BeOnHit_Bleeding_By_Shield),
    SKILL(BeOnHit_Blind),
    SKILL(BeOnHit_Burn),
    SKILL(BeOnHit_Charm),
    SKILL(BeOnHit_CountShield_SameY_Ally),
    SKILL(BeOnHit_Cribuff_Ally),
    SKILL(BeOnHit_CriDmgbuff_Ally),
    SKILL(BeOnHit_DecDotImmunity),
    SKILL(BeOnHit_DelBerserker),
    SKILL(BeOnHit_DelBuff),
    SKILL(BeOnHit_DelBuff_With_Debuff_Dot_Mez),
    SKILL(BeOnHit_DelDebuff_Aoe_Ally),
    SKILL(BeOnHit_DelDebuff_Dot_Mez_Bad_With_MeleeAttack),
    SKILL(BeOnHit_DelDot_Aoe_Ally),
    SKILL(BeOnHit_DelHeal),
    SKILL(BeOnHit_DelHide_With_BossHasHide),
    SKILL(BeOnHit_DelMez_Aoe_Ally),
    SKILL(BeOnHit_Dmg),
    SKILL(BeOnHit_Dmg_IgnoreDp),
    SKILL(BeOnHit_Dmg_RecoveryHp),
    SKILL(BeOnHit_Dmg_With_Dp),
    SKILL(BeOnHit_Dmg_With_Dp_AddDmg_By_Tanker),
    SKILL(BeOnHit_Dmg_With_Hp),
    SKILL(BeOnHit_DmgDecbuff_Ally),
    SKILL(BeOnHit_DmgDecbuff_With_Dmg),
    SKILL(BeOnHit_Dpbuff),
    SKILL(BeOnHit_Dpbuff_By_HpDecRate),
    SKILL(BeOnHit_Dpdebuff),
    SKILL(BeOnHit_Dpdebuff_All),
    SKILL(BeOnHit_Earn_ComboPoint),
    SKILL(BeOnHit_EarnMana_By_Normal),
    SKILL(BeOnHit_EarnMana_InitASkill_By_Target),
    SKILL(BeOnHit_Excution_None_Ally),
    SKILL(BeOnHit_ExtraHpShield_Aoe_Ally),
    SKILL(BeOnHit_Heal),
    SKILL(BeOnHit_Hide),
    SKILL(BeOnHit_Hide_By_NoneHide),
    SKILL(BeOnHit_Immortal),
    SKILL(BeOnHit_IncReceiveDmg_Apbuff_With_Count),
    SKILL(BeOnHit_IncReceiveDmg_By_NoneHide),
    SKILL(BeOnHit_InitASkill_By_Active),
    SKILL(BeOnHit_Poison),
    SKILL(BeOnHit_PureDmg_NonBerserker),
    SKILL(BeOnHit_Recovery_Ally_By_MaxHp),
    SKILL(BeOnHit_Recovery_Ally_By_Tanker),
    SKILL(BeOnHit_Recovery_Aoe_Ally_DelDot),
    SKILL(BeOnHit_Recovery_By_AllyCount),
    SKILL(BeOnHit_Recovery_By_Suporter_Alive),
    SKILL(BeOnHit_Recovery_SameY_Ally_Alive),
    SKILL(BeOnHit_Recovery_With_IncReceiveDmg),
    SKILL(BeOnHit_Recovery_With_MeleeAttack),
    SKILL(BeOnHit_Recovery_With_ReceiveDmg_Over_Ap),
    SKILL(BeOnHit_RecoveryBoss_By_Active),
    SKILL(BeOnHit_RecoveryHp),
    SKILL(BeOnHit_RecoveryHp_Ally),
    SKILL(BeOnHit_RecoveryHp_By_Burn),
    SKILL(BeOnHit_RecoveryHp_Enemy),
    SKILL(BeOnHit_Reflect),
    SKILL(BeOnHit_Reflect_By_RemainHp),
    SKILL(BeOnHit_Reflect_By_Shield),
    SKILL(BeOnHit_Revive_With_HasFreezing),
    SKILL(BeOnHit_ShieldAddHp),
    SKILL(BeOnHit_ShieldAddHp_With_Ally_Count),
    SKILL(BeOnHit_ShieldCount_Ally),
    SKILL(BeOnHit_Silence),
    SKILL(BeOnHit_Sleep),
    SKILL(BeOnHit_Stun_With_MeleeAttack),
};

}  // namespace

// The span looks into the static table and copies nothing, so it stays valid for the whole run.
std::span<const SkillEntry> OnHitFamily() {
    return MEMBERS;
}

}  // namespace BattleEngine::Skills
