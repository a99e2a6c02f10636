// The hooks after a normal attack.
// The shapes that several of them share come first, then the members in the order of their names.
#include "battle/engine/statuses/special_statuses.h"
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/hook.h"

namespace BattleEngine::Skills {
namespace {

// Gives a status to everyone who was hit.
template <AlteredStatusType TYPE>
struct GivesToVictims : AfterHook {
    // The field is a reference to the value that Number(0) hands out, not a copy. The hooks below
    // bind their parameters in the same way, so the index must match the position of the value in
    // the skill's data.
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // Assigning to a reference writes through to the parameter it is bound to, so a Perform() that
    // runs after the loan uses the lent turns.
    void TakeLoan(const Loan& loan) override { turns = loan.turns; }
    void Perform() override { Give(Victims(), TYPE, turns); }
};

// Gives damage over time to everyone who was hit.
template <AlteredStatusType TYPE>
struct Afflicts : AfterHook {
    int& turns = Number(0);
    float& damage = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void TakeLoan(const Loan& loan) override {
        turns = loan.turns;
        damage = loan.share;
    }
    // The status is built once, before Give() runs, so every victim gets the same damage, sized by
    // the owner's AP and not by the victim's.
    void Perform() override { Give(Victims(), {TYPE, OfMyAp(damage)}, turns); }
};

// The same for the two kinds of burn.
template <AlteredStatusType TYPE>
struct Burns : AfterHook {
    int& turns = Number(0);
    float& damage = Percentage(1);
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // Three values are lent here, because a burn carries a defence figure besides its damage. All
    // three must be taken over together, or Perform() would mix lent and own values.
    void TakeLoan(const Loan& loan) override {
        turns = loan.turns;
        damage = loan.share;
        defence = loan.amount;
    }
    // TYPE picks the builder function: BURN takes Burn, and any other type would take BurnEx. The
    // template therefore fits only these two types, and both builders must keep the same
    // signature.
    void Perform() override { Give(Victims(), (TYPE == BURN ? Burn : BurnEx)(OfMyAp(damage), defence), turns); }
};

// Gives a status to the ally area.
template <AlteredStatusType TYPE>
struct GivesToAllies : AfterHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // Unlike the hooks on victims above, this shape has no TakeLoan() of its own, so it does not
    // take lent turns here.
    void Perform() override { Give(AllyArea(), TYPE, turns); }
};

// Gives a status with a whole number to the ally area.
template <AlteredStatusType TYPE>
struct GivesAmountToAllies : AfterHook {
    int& turns = Number(0);
    int& amount = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // The amount goes into the status as it stands and is not scaled by AP or HP, so each ally
    // gets the same whole number.
    void Perform() override { Give(AllyArea(), {TYPE, amount}, turns); }
};

// Gives the owner a status with a whole number.
template <AlteredStatusType TYPE>
struct GainsAmount : AfterHook {
    int& turns = Number(0);
    int& amount = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(Self(), {TYPE, amount}, turns); }
};

// Gives the owner a status that is sized by its maximum HP.
template <AlteredStatusType TYPE>
struct GainsOfMaxHp : AfterHook {
    int& turns = Number(0);
    float& share = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // The size is worked out when the hook runs, so a later change of the owner's maximum HP does
    // not pass through this expression again.
    void Perform() override { Give(Self(), {TYPE, OfMaxHp(share)}, turns); }
};

// Lengthens every status of a type or category on those who were hit.
template <auto WANTED>
struct LengthensAll : AfterHook {
    int& turns = Number(0);

    // WANTED is an auto parameter, so that one shape serves both a single type such as FREEZING
    // and a whole category such as Category::DOT. No new status is given, and a victim without a
    // matching one gains nothing from this hook.
    void Perform() override { Lengthen(Victims(), WANTED, turns); }
};

// Lengthens only the first status of a type on each.
template <AlteredStatusType TYPE>
struct LengthensFirst : AfterHook {
    int& turns = Number(0);

    void Perform() override {
        for (const BeChar& victim : Victims()) {
            // GetAlteredStatus() gives a null pointer for a victim without the status, and such a
            // victim is skipped. Lengthen() gets the status itself here, not the victim, which is
            // what limits the effect to one status.
            if (AlteredStatus* status = victim.GetAlteredStatus(TYPE)) Lengthen(*status, turns);
        }
    }
};

// Executes the victims of a class; if there was one, all enemies take pure damage.
template <ClassType CLASS>
struct ExecutesClass : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        // The owner is taken out first, so that it cannot execute itself when it is among its own
        // victims. The group is kept in a variable because it is needed twice: for the executions
        // and for the question whether there were any.
        const Group doomed = Victims().Without(Self()).OfClass(CLASS);
        for (BeChar& victim : doomed) Execute(victim);
        // This stands after the loop, so the enemies are struck once however many victims were
        // executed. With Ap() at 200 and damage at 0.5, two executed victims still lead to a
        // single strike of 100.
        if (doomed.Any()) Strike(Opponents(), PureExtra(Ap() * damage));
    }
};

// Strikes victims of a class twice; if that kills one, the owner's own side is struck.
template <ClassType CLASS>
struct HuntsClass : AfterHook {
    float& damage = Percentage(0);
    float& class_damage = Percentage(1);
    float& damage_to_all = Percentage(2);

    void Perform() override {
        Announce();
        // The attack value is read once, so that all the hits below are sized by the same number,
        // whatever the strikes do in between.
        const int attack = Ap();
        bool has_killed = false;
        for (BeChar& victim : Victims()) {
            Strike(victim, Extra(attack * damage));
            // Victims of other classes take only the first hit. Their death does not count either,
            // since has_killed is set below this line.
            if (victim.m_char_class != CLASS) continue;
            Strike(victim, Extra(attack * class_damage));
            // The question comes after both hits, so a death by either of them counts. The |=
            // keeps an earlier kill from being forgotten when a later victim survives.
            has_killed |= victim.isCompletelyDead();
        }
        // One kill or several lead to the same single strike. With an attack of 200 and
        // damage_to_all at 0.25, each member of the owner's list is struck for 50 once.
        if (has_killed) Strike(OwnList(), Extra(attack * damage_to_all));
    }
};

// For skills whose extra damage is a share of each victim's maximum HP.
struct StrikesByMaxHp : AfterHook {
    void StrikeByMaxHp(const Group& victims, float share) {
        // Each victim is measured by its own maximum HP: with a share of 0.25, one with 1000 is
        // struck for 250 and one with 400 for 100, before Capped() has its say.
        for (BeChar& victim : victims) Strike(victim, Extra(Capped(victim.m_stat_max_HP * share)));
    }
};

// That damage, on the victims who hold a status. Each is asked at its turn, since a hit ends sleep.
template <auto HELD>
struct StrikesHoldersByMaxHp : StrikesByMaxHp {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        for (BeChar& victim : Victims()) {
            // StrikeByMaxHp() expects a Group, so the single victim is converted to a group of
            // one. Passing all holders at once would settle who holds the status before the first
            // hit lands.
            if (Holds(victim, HELD)) StrikeByMaxHp(victim, damage);
        }
    }
};

// An extra hit on each victim, and once awakened a second one right after it.
template <bool IGNORES_SHIELDS>
struct StrikesAgain : AfterHook {
    float& damage = Percentage(0);
    float& second_damage = Percentage(1, AWAKENED);

    void Perform() override {
        Announce();
        for (BeChar& victim : Victims()) {
            // The hits alternate by victim: the first victim takes both of its blows before the
            // second victim takes any. Hooks that strike the whole group twice have a different
            // order.
            Strike(victim, Blow(damage));
            if (isFirstAwaken) Strike(victim, Blow(second_damage));
        }
    }
    // Both blows are marked as extra damage, and they differ only in the share. The template flag
    // is the one thing that sets the two aliases of this shape apart.
    Hit Blow(float share) const { return {.base = Ap() * share, .is_extra = true, .ignore_shield = IGNORES_SHIELDS}; }
};

struct BeAftNor_ActiveLimbo : AfterHook {
    void Perform() override { StopActiveSkills(Victims(), Stopping::ReadySkills); }
};

using BeAftNor_AddDotTurn = LengthensAll<Category::DOT>;
using BeAftNor_AddFreezingTurn = LengthensAll<FREEZING>;

// It works as its base does, but also reports FREEZING as a status it may apply, which the
// matching hook for STUN does not.
struct BeAftNor_AddFreezingTurn_With_HasFreezing : LengthensFirst<FREEZING> {
    StatusTypes appliableAlteredStatus() const override { return {FREEZING}; }
};

using BeAftNor_AddStunTurn = LengthensAll<STUN>;
using BeAftNor_AddStunTurn_With_HasStun = LengthensFirst<STUN>;

struct BeAftNor_BanDot_Ally : GivesToAllies<BAN_DOT> {
    void Perform() override {
        Announce();
        // The qualified name calls the base version directly. A plain Perform() would be
        // dispatched to this override again and never end.
        GivesToAllies::Perform();
    }
};

using BeAftNor_Bleeding = Afflicts<BLEEDING>;

struct BeAftNor_Bleeding_With_Poison : AfterHook {
    int& bleeding_turns = Number(0);
    int& poison_turns = Number(1);
    float& bleeding = Percentage(2);
    float& poison = Percentage(3);
    float& attack = Percentage(4);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING, POISON}; }
    void Perform() override {
        // The bleeding is sized by the owner's AP and is the same for all, so it is worked out
        // once outside the loop.
        const int bleeding_tick = OfMyAp(bleeding);
        for (BeChar& victim : Victims()) {
            // The test must come before the bleeding is given below, or every victim would seem to
            // be bleeding already. A victim without bleeding gets bleeding only; if it is hit
            // again while that lasts, it gets poison and bleeding.
            if (Holds(victim, BLEEDING)) {
                // The two figures of the poison have different sources: the damage comes from the
                // owner's AP, the other from the base AP of the victim.
                Give(victim, Poison(OfMyAp(poison), RoundUp(victim.m_stat_base_AP * attack)), poison_turns);
            }
            Give(victim, {BLEEDING, bleeding_tick}, bleeding_turns);
        }
    }
};

struct BeAftNor_Buff_Heal_By_Heal : GainsOfMaxHp<HEAL> {
    void Perform() override {
        // The victims are only the condition here. The heal goes to the owner, once, even if
        // several victims pass the test.
        if (Victims().Holding({HEAL, Category::BUFF}).Any()) GainsOfMaxHp::Perform();
    }
};

using BeAftNor_Burn = Burns<BURN>;
using BeAftNor_BurnEx = Burns<BURN_EX>;

struct BeAftNor_CounterDpBuff : AfterHook {
    int& turns = Number(0);
    int& defence_turns = Number(1);
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_INC_DP_TURN}; }
    // Two durations are in play. The turns given to Give() are those of the counter status on the
    // owner, while defence_turns travels inside that status next to the amount.
    void Perform() override { Give(Self(), Status(COUNTER_INC_DP_TURN, defence_turns, {.amount = defence}), turns); }
};

struct BeAftNor_CounterDpBuff_CounterRecovery : AfterHook {
    int& turns = Number(0);
    // The slots do not follow the order of use: the recovery has its turns in slot 1 and its share
    // in slot 4, with the defence values between them.
    int& recovery_turns = Number(1, AWAKENED);
    int& defence_turns = Number(2);
    int& defence = Number(3);
    float& recovery = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({COUNTER_INC_DP_TURN}, {COUNTER_RECOVERY}); }
    void Perform() override {
        Give(Self(), Status(COUNTER_INC_DP_TURN, defence_turns, {.amount = defence}), turns);
        // The recovery has its own duration, so the two counter statuses can end at different
        // times.
        if (isFirstAwaken) Give(Self(), {COUNTER_RECOVERY, recovery}, recovery_turns);
    }
};

struct BeAftNor_CounterRecovery : AfterHook {
    int& turns = Number(0);
    float& recovery = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_RECOVERY}; }
    void Perform() override { Give(Self(), {COUNTER_RECOVERY, recovery}, turns); }
};

using BeAftNor_CountShield = GainsAmount<SHIELD_COUNT>;

// Curses at the first attack and then at every interval; with an interval of 0, never again.
struct BeAftNor_Curse : AfterHook {
    int& interval = Number(0);
    float& backlash = Percentage(1);
    int& turns = Number(2);
    float& damage = Percentage(3);
    // This is a plain member and not a bound parameter: it counts the attacks of this one hook
    // object and starts at 0.
    int attacks = 0;

    StatusTypes appliableAlteredStatus() const override { return {CURSE}; }
    void Perform() override {
        // The check for 0 also keeps the remainder from dividing by zero. With an interval of 3
        // the count runs 0, 1, 2, 3, so the curse falls on the first, fourth and seventh attack.
        const bool is_due = interval == 0 ? attacks == 0 : attacks % interval == 0;
        if (is_due) Give(Victims(), Curse(OfMyAp(damage), backlash), turns);
        // The count goes up after the test and on every run, also when no curse was due. Counting
        // before the test would move the first curse away from the first attack.
        ++attacks;
    }
};

using BeAftNor_DeathHeal = GivesToVictims<DEATH_HEAL>;

struct BeAftNor_DecDotImmunity : AfterHook {
    int& turns = Number(0);
    float& weakness = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DOT_IMMUNITY}; }
    // The share of the loan lands in weakness, which is used as a plain share and not scaled by AP
    // as in the hooks for damage over time.
    void TakeLoan(const Loan& loan) override {
        turns = loan.turns;
        weakness = loan.share;
    }
    void Perform() override { Give(Victims(), {DEC_DOT_IMMUNITY, weakness}, turns); }
};

struct BeAftNor_DelAllGood : AfterHook {
    void Perform() override {
        Announce();
        // Buffs and heals are separate categories, so each needs its own call. One victim loses
        // both before the next one is touched.
        for (BeChar& victim : Victims()) {
            Delete(victim, Category::BUFF);
            Delete(victim, Category::HEAL);
        }
    }
};

struct BeAftNor_DelBuff : AfterHook {
    void Perform() override {
        Announce();
        Delete(Victims(), Category::BUFF);
    }
};

// Spends the owner's own buffs and heals.
struct BeAftNor_DelBuff_DelHeal_ExtraDmg_Multi : AfterHook {
    float& damage = Percentage(0);
    float& second_damage = Percentage(1, AWAKENED);

    void Perform() override {
        Announce();
        // The buffs must be counted before they are deleted. The figure is the number held at this
        // moment, not the number that Delete() managed to take away.
        const int buffs = Self().GetAlteredStatusCount(Category::BUFF);
        Delete(Self(), Category::BUFF);
        // Here the count comes from the removal itself, since Remove() reports a number.
        const int heals = Remove(Self(), HEAL);
        // The 1 keeps a hit of normal size for an owner with nothing to spend. With 2 buffs, 1
        // heal, Ap() at 100 and damage at 0.5, the hit is (2 + 1 + 1) * 50 = 200.
        Strike(Victims(), Extra((buffs + heals + 1) * (Ap() * damage)));
        if (isFirstAwaken) Strike(Victims(), Extra(Ap() * second_damage));
    }
};

struct BeAftNor_DelHeal : AfterHook {
    void Perform() override {
        Announce();
        Remove(Victims(), HEAL);
    }
};

using BeAftNor_DpBuff = GainsAmount<INC_DP>;
using BeAftNor_Dpbuff_Ally = GivesAmountToAllies<INC_DP>;

struct BeAftNor_Dpbuff_SameY_Ally : AfterHook {
    // The order of the slots is reversed here: the amount comes first and the turns second, unlike
    // in the two defence buffs just above.
    int& defence = Number(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override {
        // BestAlly() serves only as a condition. The buff goes to the owner's row in its own list,
        // whoever the best ally is.
        if (BestAlly()) Give(OwnList().InRowOf(Self()), {INC_DP, defence}, turns);
    }
};

// All five go on the owner.
struct BeAftNor_Dpdebuff_CriDebuff_Bleeding_Burn_IncDmgDec : AfterHook {
    int& turns = Number(0);
    int& defence = Number(1);
    float& critical = Percentage(2);
    float& bleeding = Percentage(3);
    float& burn = Percentage(4);
    int& burn_defence = Number(5);
    float& decrease = Percentage(6);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP, DEC_CRI, BLEEDING, BURN, INC_DMG_DEC}; }
    void Perform() override {
        // Without a recorded hit the owner is spared all five statuses.
        if (Hits().empty()) return;
        // The list is built in full before the first status is given, so both AP-based figures are
        // taken before any of the five is on the owner.
        for (const Status& status :
             {Status(DEC_DP, defence), Status(DEC_CRI, critical), Status(BLEEDING, OfMyAp(bleeding)),
              Burn(OfMyAp(burn), burn_defence), Status(INC_DMG_DEC, decrease)}) {
            Give(Self(), status, turns);
        }
    }
};

struct BeAftNor_EarnMana : AfterHook {
    int& mana = Number(0);

    // Unlike many damage hooks here, this one makes no call to Announce() itself, and it does not
    // depend on whether anyone was hit.
    void Perform() override { EarnMana(mana); }
};

struct BeAftNor_EarnMana_NextTurn_EarnMana : BeAftNor_EarnMana {
    int& unused = Number(1, AWAKENED);

    void Perform() override {
        EarnMana(mana);
        // The second call uses the same amount as the first: with mana at 2, an awakened owner's
        // side is credited 2 by each call. The side must be named here to reach the last argument.
        if (isFirstAwaken) EarnMana(mana, Self().m_side, 1);
    }
};

struct BeAftNor_EarnMana_With_EarnMana_NextTurn : BeAftNor_EarnMana {
    int& unused = Number(1);

    void Perform() override {
        EarnMana(mana);
        // This differs from the hook above in one point: the second call does not depend on the
        // awakening.
        EarnMana(mana, Self().m_side, 1);
    }
};

struct BeAftNor_Excution_By_BurnEx : AfterHook {
    void Perform() override {
        if (Hits().empty()) return;
        Announce();
        // Each victim is struck for exactly its own current HP, so one with 340 left takes a base
        // of 340. This is an ordinary strike with pure extra damage, and not a call to Execute().
        for (BeChar& victim : Victims().Holding(BURN_EX)) Strike(victim, PureExtra(victim.m_stat_cur_HP));
    }
};

using BeAftNor_Excution_ExtraDmg_AllEnemy_With_Dealer = ExecutesClass<DEALER>;
using BeAftNor_Excution_ExtraDmg_AllEnemy_With_Supporter = ExecutesClass<SUPPORTER>;
using BeAftNor_Excution_ExtraDmg_AllEnemy_With_Tanker = ExecutesClass<TANKER>;

struct BeAftNor_ExtraDmg : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        Strike(Victims(), Extra(Ap() * damage));
    }
};

// Strikes both sides.
struct BeAftNor_ExtraDmg_All : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        // The owner is not filtered out of the group, so it is struck too if it stands in the turn
        // order.
        Strike(TurnOrder().Standing(), PureExtra(Ap() * damage));
    }
};

struct BeAftNor_ExtraDmg_AllEnemy_By_Dead : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        // The announcement comes before the test, so the hook is announced even when nobody on the
        // other side has fallen.
        Announce();
        // One fallen enemy is enough, and more of them do not raise the damage. The strike is
        // aimed at the whole list, not only at those who were hit.
        if (OtherList().Fallen().Any()) Strike(OtherList(), Extra(Ap() * damage));
    }
};

struct BeAftNor_ExtraDmg_AllEnemy_By_NoneLink : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        // The test looks at the owner alone, while links between others play no part.
        if (!Holds(Self(), {LINK_MAIN, LINK_SUB})) Strike(OtherList(), Extra(Ap() * damage));
    }
};

struct BeAftNor_ExtraDmg_Burn_With_Cri : AfterHook {
    float& damage = Percentage(0);
    int& turns = Number(1, AWAKENED);
    float& burn = Percentage(2, AWAKENED);
    int& defence = Number(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({BURN}); }
    void Perform() override {
        Announce();
        // The 1 keeps the hit at damage * Ap() when Cri() is 0; anything above 0 adds to that.
        Strike(Victims(), Extra(damage * ((Cri() + 1) * Ap())));
        // The strike goes to all victims, but the burn only to those who took a critical hit.
        if (isFirstAwaken) Give(CriticalVictims(), Burn(OfMyAp(burn), defence), turns);
    }
};

// The place of the victim's active skill in its side's order counts from 1.
struct BeAftNor_ExtraDmg_By_AttackOrder : AfterHook {
    int& place = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        Announce();
        for (BeChar& victim : Victims()) {
            // The result may be null, as for a victim without an active skill, and the test below
            // has to allow for that.
            const BeASkillBase* skill = ActiveSkillOf(victim, OtherSide());
            // The null check must stay on the left of the &&, since the right side reads through
            // the pointer. The stored order starts at 0, so a stored 0 matches a place of 1 and a
            // stored 2 a place of 3.
            const bool is_in_place = skill && WrapAdd(skill->m_n_skill_order, 1) == place;
            if (is_in_place && !victim.isCompletelyDead()) Strike(victim, Extra(Ap() * damage));
        }
    }
};

struct BeAftNor_ExtraDmg_By_Cri : AfterHook {
    int& constant = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        Announce();
        // With constant at 1, Cri() at 1, Ap() at 100 and damage at 0.5, the hit is 0.5 * (2 *
        // 100) = 100. With both constant and Cri() at 0, nothing is left of it.
        Strike(Victims(), Extra(damage * ((constant + Cri()) * Ap())));
    }
};

using BeAftNor_ExtraDmg_By_Dealer_DmgAll_By_Dead = HuntsClass<DEALER>;

struct BeAftNor_ExtraDmg_By_DpAbove : StrikesByMaxHp {
    int& least_defence = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        // A defence equal to the limit still passes. The return comes before the announcement, so
        // a hook that fails the test leaves no sign of itself.
        if (Self().m_stat_cur_DP() < least_defence) return;
        Announce();
        StrikeByMaxHp(Victims(), damage);
    }
};

// Tests the victim's defence and measures by the owner's HP: the other way round from the one above.
struct BeAftNor_ExtraDmg_By_DpBelow : AfterHook {
    int& most_defence = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        Announce();
        for (BeChar& victim : Victims()) {
            // The limit is included here too. The defence is read at each victim's turn, and the
            // hit does not pass through Capped().
            if (victim.m_stat_cur_DP() <= most_defence) Strike(victim, Extra(MaxHp() * damage));
        }
    }
};

using BeAftNor_ExtraDmg_By_Freezing = StrikesHoldersByMaxHp<FREEZING>;

// Acts while the owner is not immortal.
struct BeAftNor_ExtraDmg_By_Immortal : StrikesByMaxHp {
    float& damage = Percentage(0);

    void Perform() override {
        if (Self().isImmortal()) return;
        Announce();
        StrikeByMaxHp(Victims(), damage);
    }
};

using BeAftNor_ExtraDmg_By_MaxHp_With_Stun = StrikesHoldersByMaxHp<STUN>;

struct BeAftNor_ExtraDmg_By_MaxHpAbove : StrikesByMaxHp {
    float& least_hp = Percentage(0);
    float& damage = Percentage(1);

    void Perform() override {
        // The owner needs at least this share of its maximum HP. With a maximum of 1000 and a
        // share of 0.5, it acts at 500 but not at 499.
        if (Self().m_stat_cur_HP < OfMyMaxHp(least_hp)) return;
        Announce();
        StrikeByMaxHp(Victims(), damage);
    }
};

using BeAftNor_ExtraDmg_By_Mez = StrikesHoldersByMaxHp<Category::MEZ>;

struct BeAftNor_ExtraDmg_By_Multi : AfterHook {
    float& damage = Percentage(0);
    float& second_damage = Percentage(1);

    void Perform() override {
        Announce();
        for (BeChar& victim : Victims()) {
            // Both hits always fall, without any awakening, and one victim takes both before the
            // next is struck.
            Strike(victim, Extra(Ap() * damage));
            Strike(victim, Extra(Ap() * second_damage));
        }
    }
};

struct BeAftNor_ExtraDmg_By_Stun : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        // This one is measured by the owner's AP, while the other hook for stunned victims uses
        // each victim's maximum HP.
        Strike(Victims().Holding(STUN), Extra(Ap() * damage));
    }
};

using BeAftNor_ExtraDmg_By_Supporter_DmgAll_By_Dead = HuntsClass<SUPPORTER>;
using BeAftNor_ExtraDmg_By_Tanker_DmgAll_By_Dead = HuntsClass<TANKER>;

struct BeAftNor_ExtraDmg_Dpdebuff_By_Cri : AfterHook {
    float& damage = Percentage(0);
    int& defence = Number(1, AWAKENED);
    int& turns = Number(2, AWAKENED);
    // The constant sits in the last slot, behind the two awakened values, and not in slot 0 as in
    // the similar hook above.
    int& constant = Number(3);

    StatusTypes appliableAlteredStatus() const override { return Awakened({DEC_DP}); }
    void Perform() override {
        Announce();
        Strike(Victims(), Extra(damage * ((constant + Cri()) * Ap())));
        if (isFirstAwaken) Give(CriticalVictims(), {DEC_DP, defence}, turns);
    }
};

// Buffs its victims.
struct BeAftNor_ExtraDmg_EnemyApbuff_EnemyDmgIncbuff : AfterHook {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& attack = Percentage(2);
    float& increase = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP, INC_DMG_INC}; }
    void Perform() override {
        Announce();
        // The hit is fixed before the loop, so all victims are struck with the same base.
        const Hit hit = Extra(Ap() * damage);
        for (BeChar& victim : Victims()) {
            Strike(victim, hit);
            // The bonus is a share of the owner's base AP, not of the victim's and not of the Ap()
            // used for the hit. A base of 200 and a share of 0.25 give each victim 50.
            Give(victim, {INC_AP, RoundUp(BaseAp() * attack)}, turns);
            Give(victim, {INC_DMG_INC, increase}, turns);
        }
    }
};

struct BeAftNor_ExtraDmg_Freezing : AfterHook {
    float& damage = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {FREEZING}; }
    void Perform() override {
        Announce();
        for (BeChar& victim : Victims()) {
            Strike(victim, Extra(Ap() * damage));
            // The freeze follows the hit, so a victim takes this strike before it gets the freeze
            // from this hook.
            Give(victim, FREEZING, turns);
        }
    }
};

struct BeAftNor_ExtraDmg_HealCount : AfterHook {
    int& least_heals = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        Announce();
        // The heals are counted on the owner and serve only as a threshold: with a limit of 2,
        // holding 2 or 5 gives the same damage. A limit of 0 is always met.
        if (Self().GetAlteredStatusCount(HEAL) >= least_heals) Strike(Victims(), Extra(Ap() * damage));
    }
};

struct BeAftNor_ExtraDmg_IgnoreDp_By_Percentage : AfterHook {
    int& penetration = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        Announce();
        // The penetration is passed on as a whole number and not as a share like the damage. The
        // hit is spelled out because it needs this field besides the mark for extra damage.
        Strike(Victims(), {.base = Ap() * damage, .extra_dp_p = penetration, .is_extra = true});
    }
};

struct BeAftNor_ExtraDmg_IgnoreShield_ExtraDmg_By_Random : StrikesAgain<true> {
    // There is no test for the awakening below. The number of hits decides alone, and with 0 the
    // loop does not run.
    int& random_hits = Number(2, AWAKENED);

    void Perform() override {
        Announce();
        // Without this return the loop would draw an index from an empty list and read outside it.
        if (Hits().empty()) return;
        Strike(Victims(), Blow(damage));
        for (int i = 0; i < random_hits; ++i) {
            // The draw relies on an upper bound that is itself never drawn, since the size is one
            // past the last index. It picks a recorded hit and not a character, so the same target
            // can come up again and again.
            const MDamageDesc& drawn = Hits()[m_bc->GetRandomNumberInRange(0, static_cast<int>(Hits().size()))];
            Strike(m_bc->GetBeCharInBattle(drawn.m_dst_inst_id), Blow(second_damage));
        }
    }
};

using BeAftNor_ExtraDmg_Multi = StrikesAgain<false>;
using BeAftNor_ExtraDmg_Multi_IgnoreShield = StrikesAgain<true>;

struct BeAftNor_ExtraDmg_With_AllyCount : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        // The count takes in everyone standing in the owner's list, and the owner is not filtered
        // out. With 3 standing, Ap() at 100 and damage at 0.5, the hit is 150.
        Strike(Victims(), Extra(OwnList().Standing().Count() * (Ap() * damage)));
    }
};

struct BeAftNor_ExtraDmg_With_Cri_By_Percentage : AfterHook {
    // The formula is the one from BeAftNor_ExtraDmg_By_Cri, but the slots are swapped: damage is
    // in slot 0 and the constant in slot 1. The two hooks cannot share their data.
    float& damage = Percentage(0);
    int& constant = Number(1);

    void Perform() override {
        Announce();
        Strike(Victims(), Extra(damage * ((constant + Cri()) * Ap())));
    }
};

struct BeAftNor_ExtraDmg_With_DeathCount_ExtraDmg : AfterHook {
    float& damage = Percentage(0);
    float& second_damage = Percentage(1, AWAKENED);

    void Perform() override {
        Announce();
        // The 1 gives the normal hit when DeathCount() is 0. With a count of 2, Ap() at 100 and
        // damage at 0.5, the hit is 50 * 3 = 150.
        Strike(Victims(), Extra((Ap() * damage) * (1 + DeathCount())));
        if (isFirstAwaken) Strike(Victims(), Extra(Ap() * second_damage));
    }
};

struct BeAftNor_ExtraDmg_With_Dot : AfterHook {
    float& damage = Percentage(0);

    void Perform() override {
        Announce();
        for (BeChar& victim : Victims().Holding(Category::DOT)) {
            // The damage grows with the number of such statuses on each victim: a base of 50
            // becomes 150 for one that holds three. A victim without any is not in the group and
            // takes no hit.
            Strike(victim, Extra((Ap() * damage) * victim.GetAlteredStatusCount(Category::DOT)));
        }
    }
};

using BeAftNor_ExtraHpShield = GainsOfMaxHp<SHIELD_ADD_HP>;

struct BeAftNor_ExtraHpShield_Ally : BeAftNor_ExtraHpShield {
    // The turns, the share and the declared status come from the base. The size is taken with
    // OfMyMaxHp(), where the base uses OfMaxHp(); these are two separate helpers, so don't swap
    // them unchecked.
    void Perform() override { Give(AllyArea(), {SHIELD_ADD_HP, OfMyMaxHp(share)}, turns); }
};

struct BeAftNor_ExtraHpShield_SameY_Ally : BeAftNor_ExtraHpShield {
    // Only the circle of receivers changes: the allies in the owner's row instead of the ally
    // area.
    void Perform() override { Give(Allies().InRowOf(Self()), {SHIELD_ADD_HP, OfMyMaxHp(share)}, turns); }
};

struct BeAftNor_ExtraHpShield_Weaken : AfterHook {
    int& turns = Number(0);
    int& weaken_turns = Number(1, AWAKENED);
    float& shield = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_ADD_HP}, {WEAKEN}); }
    void Perform() override {
        Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, turns);
        // The shield goes to the owner but the weakening to those who were hit, each with its own
        // duration.
        if (isFirstAwaken) Give(Victims(), WEAKEN, weaken_turns);
    }
};

using BeAftNor_Freezing = GivesToVictims<FREEZING>;

struct BeAftNor_GiveImmortal : AfterHook {
    int& turns = Number(0);
    int& immortal_turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {GIVE_IMMORTAL}; }
    void Perform() override {
        BeChar* ally = AimAtBestAlly();
        // Without an ally to aim at, the hook ends before it is announced.
        if (!ally) return;
        Announce();
        // The status carries immortal_turns as its amount, while turns is how long the ally holds
        // the status itself. Swapping them would still compile, as both are whole numbers.
        Give(ally, {GIVE_IMMORTAL, immortal_turns}, turns);
    }
};

using BeAftNor_Heal = GainsOfMaxHp<HEAL>;

struct BeAftNor_Heal_Ally : BeAftNor_Heal {
    void Perform() override { Give(AllyArea(), {HEAL, OfMaxHp(share)}, turns); }
};

struct BeAftNor_Heal_BanExtraDmg : AfterHook {
    int& turns = Number(0);
    int& ban_turns = Number(1, AWAKENED);
    float& heal = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return Awakened({HEAL}, {BAN_EXTRADMG}); }
    void Perform() override {
        Give(Self(), {HEAL, OfMaxHp(heal)}, turns);
        // The ban falls on the owner itself, next to the heal, and not on the victims.
        if (isFirstAwaken) Give(Self(), BAN_EXTRADMG, ban_turns);
    }
};

using BeAftNor_Hide_Ally = GivesToAllies<HIDE>;
using BeAftNor_Hide_Enemy = GivesToVictims<HIDE>;

struct BeAftNor_Hide_Heal_With_HasDot : AfterHook {
    int& turns = Number(0);
    float& heal = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {HIDE, HEAL}; }
    void Perform() override {
        if (Hits().empty()) return;
        Announce();
        // This second test comes after the announcement. With no hits the hook stays silent, but
        // with hits on victims free of damage over time it is announced and gives nothing.
        if (!Victims().Holding(Category::DOT).Any()) return;
        Give(Self(), HIDE, turns);
        Give(Self(), {HEAL, OfMaxHp(heal)}, turns);
    }
};

using BeAftNor_Immortal_Ally = GivesToAllies<IMMORTAL>;

struct BeAftNor_Immortal_X_Ally : AfterHook {
    AoeFlags& columns = Columns(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {IMMORTAL}; }
    void Perform() override {
        // The best ally is only asked for as a condition. Who receives the status depends on the
        // columns and on who is still standing, and the owner is not excluded.
        if (BestAlly()) Give(OwnList().Standing().InColumns(columns), IMMORTAL, turns);
    }
};

struct BeAftNor_Inc_DmgDec_By_SupporterCount : AfterHook {
    int& turns = Number(0);
    float& decrease = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    void Perform() override {
        // The list is not narrowed to those standing, and an owner of this class is not taken out
        // of it.
        const int supporters = OwnList().OfClass(SUPPORTER).Count();
        // The decrease adds up per supporter: 2 of them with a decrease of 0.25 give 0.5. The
        // check for more than 0 avoids giving an empty status.
        if (!Hits().empty() && supporters > 0) Give(Self(), {INC_DMG_DEC, supporters * decrease}, turns);
    }
};

using BeAftNor_IncDotTime_Ally = GivesAmountToAllies<INC_DOT_TIME>;

// Declares the penetration, but only deals damage, and that does not count as extra.
struct BeAftNor_IncDpP_ExtraDmg : AfterHook {
    int& unused_penetration = Number(0);
    float& damage = Percentage(1);
    int& unused_second_penetration = Number(2, AWAKENED);
    float& unused_second_damage = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP_P}; }
    void Perform() override {
        Announce();
        Strike(Victims(), {Ap() * damage});
    }
};

using BeAftNor_Infection = Afflicts<INFECTION>;

// Helps the other side.
struct BeAftNor_InitASkill_EarnMana_Opposite : AfterHook {
    int& mana = Number(0);

    void Perform() override {
        Announce();
        ReadyActiveSkills(OtherSide());
        // The mana goes to the other side directly through the battle and not through EarnMana(),
        // so the hook sets the flag for the mana update in the cast's record itself on the next
        // line.
        m_bc->RecoveryMana(OtherSide(), mana);
        CastDesc().m_b_need_mana_update = true;
    }
};

struct BeAftNor_Link_Ally : AfterHook {
    int& turns = Number(0);
    float& decrease = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {LINK_SUB, LINK_MAIN}; }
    // Companions() is used here where other hooks take the ally area or the whole list. Mind the
    // order of the arguments: the share comes before the turns.
    void Perform() override { Link(Companions().Standing(), decrease, turns); }
};

struct BeAftNor_Link_SameY : BeAftNor_Link_Ally {
    // Only the group is narrowed; the share, the turns and the declared statuses are those of the
    // base.
    void Perform() override { Link(Companions().Standing().InRowOf(Self()), decrease, turns); }
};

struct BeAftNor_Petrification : AfterHook {
    int& turns = Number(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {PETRIFICATION}; }
    void Perform() override { Give(Victims(), {PETRIFICATION, defence}, turns); }
};

struct BeAftNor_Poison : AfterHook {
    int& turns = Number(0);
    float& damage = Percentage(1);
    float& attack = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {POISON}; }
    void Perform() override {
        // The damage comes from the owner's AP and is the same for all, so it is worked out once.
        const int tick = OfMyAp(damage);
        for (BeChar& victim : Victims()) {
            // The second figure differs by victim: with attack at 0.25, one with a base AP of 80
            // gets 20 and one with 200 gets 50.
            Give(victim, Poison(tick, RoundUp(victim.m_stat_base_AP * attack)), turns);
        }
    }
};

struct BeAftNor_Provoke : AfterHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {PROVOKE}; }
    void Perform() override { Give(Self(), PROVOKE, turns); }
};

struct BeAftNor_Provoke_ExtraHpShield : BeAftNor_Provoke {
    float& shield = Percentage(1, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({PROVOKE}, {SHIELD_ADD_HP}); }
    void Perform() override {
        // The provocation itself is left to the base, called by its qualified name so that the
        // call does not come back here.
        BeAftNor_Provoke::Perform();
        if (isFirstAwaken) Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, turns);
    }
};

struct BeAftNor_Recovery : AfterHook {
    float& recovery = Percentage(0);

    void Perform() override {
        Announce();
        // This is healing on the spot, not the HEAL status, so there are no turns to pass.
        Heal(Self(), OfMaxHp(recovery));
    }
};

struct BeAftNor_Recovery_Ally : BeAftNor_Recovery {
    void Perform() override {
        // The check comes before the announcement, so a hook without a best ally does nothing at
        // all.
        if (!BestAlly()) return;
        Announce();
        Heal(AllyArea(), OfMyMaxHp(recovery));
    }
};

struct BeAftNor_Recovery_By_Freezing : BeAftNor_Recovery {
    void Perform() override {
        // One frozen victim is enough, and more do not raise the healing. The base makes the
        // announcement, so none is made when the test fails.
        if (Victims().Holding(FREEZING).Any()) BeAftNor_Recovery::Perform();
    }
};

struct BeAftNor_Recovery_SameY_Ally : BeAftNor_Recovery {
    void Perform() override {
        Announce();
        // The hook is already announced at this point, even if there is no ally to aim at.
        // BeAftNor_Recovery_Ally does it the other way round.
        if (AimAtBestAlly()) Heal(Allies().InRowOf(Self()), OfMyMaxHp(recovery));
    }
};

// Whatever earlier hooks have recorded after the attack counts as damage too, even their heals.
struct BeAftNor_Recovery_With_Dmg : BeAftNor_Recovery {
    // Only the share is taken from the loan, since this hook has no turns.
    void TakeLoan(const Loan& loan) override { recovery = loan.share; }
    void Perform() override {
        Announce();
        int total = 0;
        // The attack and the part after it are kept in two records, and both are added up.
        // Records() has to point to a record here, as the loop reads through it. Hooks that run
        // later are not included, so the order of the hooks changes the result.
        for (const MSkillDesc* part : {&CastDesc(), Records()}) {
            // With hits of 120 and 80 in the cast and an entry of 50 from an earlier hook, the
            // total is 250; a recovery of 0.5 then heals 125. WrapAdd() stands in for a plain +,
            // whose overflow on int is undefined in C++.
            for (const MDamageDesc& hit : part->m_dmg_order.m_l_dmgs) total = WrapAdd(total, hit.m_n_total_dmg);
        }
        Heal(Self(), RoundUp(total * recovery));
    }
};

struct BeAftNor_Recovery_With_Tanker : BeAftNor_Recovery {
    void Perform() override {
        Announce();
        // The tanker is looked for among the victims, not on the owner's side.
        if (Victims().OfClass(TANKER).Any()) Heal(Self(), OfMaxHp(recovery));
    }
};

// Its record lies one level deeper than others: after the part after the attack.
struct BeAftNor_Revive : AfterHook {
    int& turns = Number(0);
    float& hp = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {RESURRECTION}; }
    void Perform() override {
        BeChar* ally = AimAtBestAlly();
        if (!ally) return;
        Announce();
        // A separate Effects object is made so that the status is recorded under Records(). The
        // plain Give() of the other hooks would put the entry on a different level.
        Effects(*this, Records()).Give(ally, {RESURRECTION, hp}, turns);
    }
};

struct BeAftNor_Revive_Ally : BeAftNor_Revive {
    void Perform() override {
        if (!BestAlly()) return;
        Announce();
        // Here the plain Give() is used, so the deeper record of the base does not apply to this
        // hook.
        Give(AllyArea(), {RESURRECTION, hp}, turns);
    }
};

using BeAftNor_ShieldDisregard = GivesToVictims<SHIELD_DISREGARD>;
using BeAftNor_Shock = Afflicts<ELECTRIC_SHOCK>;
using BeAftNor_Sleep = GivesToVictims<SLEEP>;

// Takes bad statuses too. One that the owner refuses is lost.
struct BeAftNor_Steal_All : AfterHook {
    int& turns = Number(0);

    void Perform() override {
        Announce();
        // The walk covers everyone in the attack area, which is not the same group as the
        // Victims() used by most hooks here.
        for (BeChar& enemy : AttackArea()) {
            // TakeAway() can remove entries from the very list being walked. Going from the back
            // keeps the entries that are still to come in their places.
            WalkBackwards(enemy.m_l_altered_status, [&](AlteredStatus& status) {
                // Infinite statuses stay with the enemy, and the left side of the || makes sure
                // that TakeAway() is not even tried on them. If TakeAway() fails, the status is
                // left as it is.
                if (status.IsInfinite() || !TakeAway(enemy, status)) return;
                // The stolen status starts afresh: after 4 passed turns its start is set to 5, and
                // its length becomes turns, whatever was left of it. Both must be set before the
                // status is handed to the owner below.
                status.m_n_affect_start_turn = m_bc->m_world.m_n_passed_turn_count + 1;
                status.m_n_turn_cnt = turns;
                AddAlteredStatusDesc(Self(), status, CastDesc());
            });
        }
    }
};

using BeAftNor_Stun = GivesToVictims<STUN>;
using BeAftNor_Weaken = GivesToVictims<WEAKEN>;

// The hooks live in an unnamed namespace, so this table is their only way out to other code. A new
// hook, whether a struct or an alias, needs its own entry here.
constexpr SkillEntry MEMBERS[] = {
    SKILL(BeAftNor_ActiveLimbo),
    SKILL(BeAftNor_AddDotTurn),
    SKILL(BeAftNor_AddFreezingTurn),
    SKILL(BeAftNor_AddFreezingTurn_With_HasFreezing),
    SKILL(BeAftNor_AddStunTurn),
    SKILL(BeAftNor_AddStunTurn_With_HasStun),
    SKILL(BeAftNor_BanDot_Ally),
    SKILL(BeAftNor_Bleeding),
    SKILL(BeAftNor_Bleeding_With_Poison),
    SKILL(BeAftNor_Buff_Heal_By_Heal),
    SKILL(BeAftNor_Burn),
    SKILL(BeAftNor_BurnEx),
    SKILL(BeAftNor_CounterDpBuff),
    SKILL(BeAftNor_CounterDpBuff_CounterRecovery),
    SKILL(BeAftNor_CounterRecovery),
    SKILL(BeAftNor_CountShield),
    SKILL(BeAftNor_Curse),
    SKILL(BeAftNor_DeathHeal),
    SKILL(BeAftNor_DecDotImmunity),
    SKILL(BeAftNor_DelAllGood),
    SKILL(BeAftNor_DelBuff),
    SKILL(BeAftNor_DelBuff_DelHeal_ExtraDmg_Multi),
    SKILL(BeAftNor_DelHeal),
    SKILL(BeAftNor_DpBuff),
    SKILL(BeAftNor_Dpbuff_Ally),
    SKILL(BeAftNor_Dpbuff_SameY_Ally),
    SKILL(BeAftNor_Dpdebuff_CriDebuff_Bleeding_Burn_IncDmgDec),
    SKILL(BeAftNor_EarnMana),
    SKILL(BeAftNor_EarnMana_NextTurn_EarnMana),
    SKILL(BeAftNor_EarnMana_With_EarnMana_NextTurn),
    SKILL(BeAftNor_Excution_By_BurnEx),
    SKILL(BeAftNor_Excution_ExtraDmg_AllEnemy_With_Dealer),
    SKILL(BeAftNor_Excution_ExtraDmg_AllEnemy_With_Supporter),
    SKILL(BeAftNor_Excution_ExtraDmg_AllEnemy_With_Tanker),
    SKILL(BeAftNor_ExtraDmg),
    SKILL(BeAftNor_ExtraDmg_All),
    SKILL(BeAftNor_ExtraDmg_AllEnemy_By_Dead),
    SKILL(BeAftNor_ExtraDmg_AllEnemy_By_NoneLink),
    SKILL(BeAftNor_ExtraDmg_Burn_With_Cri),
    SKILL(BeAftNor_ExtraDmg_By_AttackOrder),
    SKILL(BeAftNor_ExtraDmg_By_Cri),
    SKILL(BeAftNor_ExtraDmg_By_Dealer_DmgAll_By_Dead),
    SKILL(BeAftNor_ExtraDmg_By_DpAbove),
    SKILL(BeAftNor_ExtraDmg_By_DpBelow),
    SKILL(BeAftNor_ExtraDmg_By_Freezing),
    SKILL(BeAftNor_ExtraDmg_By_Immortal),
    SKILL(BeAftNor_ExtraDmg_By_MaxHp_With_Stun),
    SKILL(BeAftNor_ExtraDmg_By_MaxHpAbove),
    SKILL(BeAftNor_ExtraDmg_By_Mez),
    SKILL(BeAftNor_ExtraDmg_By_Multi),
    SKILL(BeAftNor_ExtraDmg_By_Stun),
    SKILL(BeAftNor_ExtraDmg_By_Supporter_DmgAll_By_Dead),
    SKILL(BeAftNor_ExtraDmg_By_Tanker_DmgAll_By_Dead),
    SKILL(BeAftNor_ExtraDmg_Dpdebuff_By_Cri),
    SKILL(BeAftNor_ExtraDmg_EnemyApbuff_EnemyDmgIncbuff),
    SKILL(BeAftNor_ExtraDmg_Freezing),
    SKILL(BeAftNor_ExtraDmg_HealCount),
    SKILL(BeAftNor_ExtraDmg_IgnoreDp_By_Percentage),
    SKILL(BeAftNor_ExtraDmg_IgnoreShield_ExtraDmg_By_Random),
    SKILL(BeAftNor_ExtraDmg_Multi),
    SKILL(BeAftNor_ExtraDmg_Multi_IgnoreShield),
    SKILL(BeAftNor_ExtraDmg_With_AllyCount),
    SKILL(BeAftNor_ExtraDmg_With_Cri_By_Percentage),
    SKILL(BeAftNor_ExtraDmg_With_DeathCount_ExtraDmg),
    SKILL(BeAftNor_ExtraDmg_With_Dot),
    SKILL(BeAftNor_ExtraHpShield),
    SKILL(BeAftNor_ExtraHpShield_Ally),
    SKILL(BeAftNor_ExtraHpShield_SameY_Ally),
    SKILL(BeAftNor_ExtraHpShield_Weaken),
    SKILL(BeAftNor_Freezing),
    SKILL(BeAftNor_GiveImmortal),
    SKILL(BeAftNor_Heal),
    SKILL(BeAftNor_Heal_Ally),
    SKILL(BeAftNor_Heal_BanExtraDmg),
    SKILL(BeAftNor_Hide_Ally),
    SKILL(BeAftNor_Hide_Enemy),
    SKILL(BeAftNor_Hide_Heal_With_HasDot),
    SKILL(BeAftNor_Immortal_Ally),
    SKILL(BeAftNor_Immortal_X_Ally),
    SKILL(BeAftNor_Inc_DmgDec_By_SupporterCount),
    SKILL(BeAftNor_IncDotTime_Ally),
    SKILL(BeAftNor_IncDpP_ExtraDmg),
    SKILL(BeAftNor_Infection),
    SKILL(BeAftNor_InitASkill_EarnMana_Opposite),
    SKILL(BeAftNor_Link_Ally),
    SKILL(BeAftNor_Link_SameY),
    SKILL(BeAftNor_Petrification),
    SKILL(BeAftNor_Poison),
    SKILL(BeAftNor_Provoke),
    SKILL(BeAftNor_Provoke_ExtraHpShield),
    SKILL(BeAftNor_Recovery),
    SKILL(BeAftNor_Recovery_Ally),
    SKILL(BeAftNor_Recovery_By_Freezing),
    SKILL(BeAftNor_Recovery_SameY_Ally),
    SKILL(BeAftNor_Recovery_With_Dmg),
    SKILL(BeAftNor_Recovery_With_Tanker),
    SKILL(BeAftNor_Revive),
    SKILL(BeAftNor_Revive_Ally),
    SKILL(BeAftNor_ShieldDisregard),
    SKILL(BeAftNor_Shock),
    SKILL(BeAftNor_Sleep),
    SKILL(BeAftNor_Steal_All),
    SKILL(BeAftNor_Stun),
    SKILL(BeAftNor_Weaken),
};

}  // namespace

std::span<const SkillEntry> AfterNormalFamily() {
    // The span only points at the table and copies nothing. That holds because MEMBERS has static
    // storage and lives as long as the program.
    return MEMBERS;
}

}  // namespace BattleEngine::Skills
