// The skills that act once, while the battle opens.
// The shapes that several of them share come first, then the members in the order of their names.
#include "battle/engine/statuses/special_statuses.h"
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/triggers.h"

namespace BattleEngine::Skills {
namespace {

// The table rows under which the skills that a birth skill teaches are shown.
constexpr int REFLECT_SKILL_ID = 20008;
constexpr int RECOVERY_SKILL_ID = 20018;
constexpr int SHIELD_SKILL_ID = 20024;
constexpr int HEAL_SKILL_ID = 20028;
constexpr int AMBUSH_SKILL_ID = 20047;

// Gives the owner statuses for the whole battle.
template <AlteredStatusType... TYPES>
struct GainsForGood : BirthSkill {
    // The list and the fold in Perform expand from the same pack, so a type added to the template
    // arguments is both announced and given.
    StatusTypes appliableAlteredStatus() const override { return {TYPES...}; }
    // The comma fold gives the statuses one by one in the order of the template arguments:
    // GainsForGood<BAN_DEBUFF, BAN_DOT> gives BAN_DEBUFF first.
    void Perform() override { (Give(Self(), TYPES, WHOLE_BATTLE), ...); }
};

// Gives the owner a status with a share for the whole battle.
template <AlteredStatusType TYPE>
struct GainsShareForGood : BirthSkill {
    // The number is the position of the argument in the skill's data. The reference is bound while
    // the skill is constructed, and Perform reads the value through it, so a class derived from
    // this one must take its own arguments from index 1 on.
    float& share = Percentage(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // The share travels inside the status, next to its type. WHOLE_BATTLE takes the place of a
    // turn count.
    void Perform() override { Give(Self(), {TYPE, share}, WHOLE_BATTLE); }
};

// Gives the owner statuses for some turns.
template <AlteredStatusType... TYPES>
struct Gains : BirthSkill {
    // All statuses of one skill share this single turn count. Skills that reuse this shape with
    // another target inherit the argument together with the status list.
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPES...}; }
    void Perform() override { (Give(Self(), TYPES, turns), ...); }
};

// Gives a status to the allies in the owner's row or column, the owner included.
template <AlteredStatusType TYPE, Line LINE>
struct GivesToLine : Gains<TYPE> {
    // LINE is a pointer to a member function of the group, ROW or COLUMN in the aliases below. The
    // parentheses around the .* expression are required, because a call binds tighter than .*. The
    // base depends on TYPE, so its members are found only through this->.
    void Perform() override { this->Give((this->Allies().*LINE)(this->Self()), TYPE, this->turns); }
};

// Raises a stat of the owner.
template <Stat STAT>
struct RaisesOwner : BirthSkill {
    // A share goes to Raise, while whole amounts go to Add. The two are not interchangeable: a
    // share of 0.2 passed as an amount would not mean a fifth of the stat.
    float& share = Percentage(0);

    void Perform() override { Raise(Self(), STAT, share); }
};

// Raises a stat of all allies.
template <Stat STAT>
struct RaisesAllies : BirthSkill {
    float& share = Percentage(0);

    void Perform() override { Raise(Allies(), STAT, share); }
};

// Raises one stat for the columns, and then another for the owner.
template <Stat OWNERS, Stat COLUMNS>
struct RaisesPair : BirthSkill {
    // The arguments are read as columns, owner's share, columns' share. The template parameters
    // also name the owner's stat first, although Perform serves the columns first.
    AoeFlags& columns = Columns(0);
    float& owners_share = Percentage(1);
    float& columns_share = Percentage(2);

    void Perform() override {
        // Nothing takes the owner out of the column group, so an owner who stands in one of these
        // columns can receive both raises. With the same stat twice, as in RaisesPair<Stat::AP,
        // Stat::AP>, both then land on that stat.
        Raise(OwnList().InColumns(columns), COLUMNS, columns_share);
        Raise(Self(), OWNERS, owners_share);
    }
};

// Adds an amount to a stat for the columns. Each awakening may add a step of its own.
template <Stat STAT>
struct AddsToColumns : BirthSkill {
    // Arguments 0 and 1 are taken here for every skill built on this shape. What the awakenings
    // need starts at index 2.
    AoeFlags& columns = Columns(0);
    int& amount = Number(1);

    // The characters among whom the columns are picked. A skill overrides this to narrow the
    // choice, for example to those still standing, without repeating Perform.
    virtual Group Candidates() const { return OwnList(); }
    // Both hooks are empty by default, so a skill without awakening effects overrides neither and
    // only adds its amount.
    virtual void OnceAwakened() {}
    virtual void TwiceAwakened() {}
    // The fixed sequence for all skills of this shape: first the amount, then the hooks. Derived
    // skills override the hooks instead of Perform, so the amount can't be forgotten.
    void Perform() override {
        Add(Candidates().InColumns(columns), STAT, amount);
        // The two flags are tested separately, so when both are set both hooks run, the first
        // awakening's before the second's.
        if (isFirstAwaken) OnceAwakened();
        if (isSecondAwaken) TwiceAwakened();
    }
};

// The same, with statuses for the owner at the first awakening.
template <Stat STAT, AlteredStatusType... TYPES>
struct AddsAndGains : AddsToColumns<STAT> {
    // The AWAKENED mark goes with use: this value is read only from OnceAwakened, here and in the
    // shapes derived from this one.
    int& turns = this->Number(2, AWAKENED);

    // The list goes through Awakened because these statuses are given in OnceAwakened and not by
    // the plain skill.
    StatusTypes appliableAlteredStatus() const override { return this->Awakened({TYPES...}); }
    // This fills the hook that AddsToColumns calls after its amount. The columns get the stat, but
    // the statuses go to the owner alone.
    void OnceAwakened() override { (this->Give(this->Self(), TYPES, turns), ...); }
};

// The same, with a status whose value is the next argument: a share, a whole number, a shield or an AP buff.
template <Stat STAT, AlteredStatusType TYPE>
struct AddsAndGainsShare : AddsAndGains<STAT, TYPE> {
    // Index 3 follows the columns, the amount and the turns. A skill that adds a second awakening
    // to this shape therefore starts at 4.
    float& share = this->Percentage(3, AWAKENED);

    // This replaces the fold of the base and doesn't call it, so TYPE is given once, with its
    // share, and not a second time without one.
    void OnceAwakened() override { this->Give(this->Self(), {TYPE, share}, this->turns); }
};

// The same layout as AddsAndGainsShare, but argument 3 is read with Number. Which of the two
// shapes a status needs depends on whether its value is a share or a whole number.
template <Stat STAT, AlteredStatusType TYPE>
struct AddsAndGainsAmount : AddsAndGains<STAT, TYPE> {
    // What the number means is up to TYPE. This shape only passes it on as the value of the
    // status.
    int& value = this->Number(3, AWAKENED);

    void OnceAwakened() override { this->Give(this->Self(), {TYPE, value}, this->turns); }
};

// Inherits the argument layout and the status list of AddsAndGainsShare with the type fixed to
// SHIELD_ADD_HP, and changes only how the value is worked out.
template <Stat STAT>
struct AddsAndGainsShield : AddsAndGainsShare<STAT, SHIELD_ADD_HP> {
    void OnceAwakened() override {
        // The status holds an amount of HP and not a share, so the share is converted with
        // OfMyBirthHp before it is given.
        this->Give(this->Self(), {SHIELD_ADD_HP, this->OfMyBirthHp(this->share)}, this->turns);
    }
};

// The AP counterpart of the shield shape: the type is fixed to INC_AP, and the share is turned
// into AP before it goes into the status.
template <Stat STAT>
struct AddsAndGainsAp : AddsAndGainsShare<STAT, INC_AP> {
    // OfBaseAp stands without this->, so it has to be visible at namespace scope. Were it a member
    // of the dependent base, like OfMyBirthHp, the unqualified name would not be found.
    void OnceAwakened() override { this->Give(this->Self(), {INC_AP, OfBaseAp(this->share)}, this->turns); }
};

// The same, with attacks that burn.
template <Stat STAT, AlteredStatusType GIVING>
struct AddsAndGivesBurns : AddsAndGainsAmount<STAT, GIVING> {
    // Argument 3 is the value inherited from AddsAndGainsAmount, so the burn's own figures take 4
    // and 5, and a second awakening on top of this shape starts at 6.
    float& burn = this->Percentage(4, AWAKENED);
    int& defence = this->Number(5, AWAKENED);

    StatusTypes appliableAlteredStatus() const override {
        // Any type other than GIVE_BURN gets the second list, so a third kind of burn would need a
        // branch of its own. StatusTypes is spelled out on both sides because a bare brace list
        // can't be an operand of the conditional operator.
        return this->Awakened(GIVING == GIVE_BURN ? StatusTypes{GIVE_BURN} : StatusTypes{GIVE_BURN_EX, BURN_EX});
    }
    void OnceAwakened() override {
        // One status carries three figures: the inherited value as its main value, the burn as its
        // share and the defence as its amount. The turns passed to Give are how long the owner
        // keeps it.
        this->Give(this->Self(), Status(GIVING, this->value, {.share = burn, .amount = defence}), this->turns);
    }
};

// Another skill, whose second awakening raises a stat of the owner by the argument with this index.
template <class Skill, Stat STAT, int ARGUMENT>
struct ThenRaisesOwner : Skill {
    // ARGUMENT must be the first index that Skill leaves free, and nothing checks this.
    // AddsAndGains reads 0 to 2, so it is combined with 3. AddsAndGainsAmount reads 0 to 3, so it
    // takes 4. AddsAndGivesBurns reads 0 to 5, so it takes 6.
    float& raise = this->Percentage(ARGUMENT, TWICE_AWAKENED);

    // Because of override this compiles only when Skill has a virtual TwiceAwakened, that is, when
    // it is built on AddsToColumns. What Skill does in OnceAwakened stays untouched.
    void TwiceAwakened() override { this->Raise(this->Self(), STAT, raise); }
};

// Another skill, whose second awakening raises a stat for columns of its own: the argument with this index.
template <class Skill, Stat STAT, int ARGUMENT>
struct ThenRaisesColumns : Skill {
    // Two arguments are read here, not one: with ARGUMENT 3 the columns come from index 3 and the
    // share from index 4.
    AoeFlags& raised_columns = this->Columns(ARGUMENT, TWICE_AWAKENED);
    float& raise = this->Percentage(ARGUMENT + 1, TWICE_AWAKENED);

    // The group starts from OwnList and not from Candidates, so a skill that narrows its
    // candidates would not narrow this raise. The columns are also independent of those that got
    // the first amount.
    void TwiceAwakened() override { this->Raise(this->OwnList().InColumns(raised_columns), STAT, raise); }
};

// For skills that compare a count on the other side with their first argument, and then raise by a share.
struct CountsEnemies : BirthSkill {
    // Only the arguments are shared. Each derived skill picks its own comparison, and they differ:
    // some use less than, one uses at most, others use at least. Check the operator before copying
    // one of them.
    int& count = Number(0);
    // What this is a share of also varies: of AP in some derived skills, of HP in others.
    float& share = Percentage(1);
};

// For skills that link some of the owner's side to it.
struct Links : BirthSkill {
    // Perform is left to the derived skills, which choose a group and hand it to LinkAmong.
    int& turns = Number(0);
    float& decrease = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {LINK_SUB, LINK_MAIN}; }
    // The owner is the other end of the link, so it is removed from the group here. Derived skills
    // can therefore pass whole rows, columns or the full list.
    void LinkAmong(const Group& chars) { Link(chars.Standing().Without(Self()), decrease, turns); }
};

// Cheapens the active skill in this place of the enemy side's opening order, whichever side the owner is on.
template <int PLACE>
struct ReducesManaNeed : BirthSkill {
    // This is both the flat reduction and the amount added for each level step, so raising it
    // raises both parts.
    int& reduction = Number(0);
    int& level_step = Number(1);
    int& most = Number(2);
    int& base_level = Number(3);

    // Worked example with reduction 1, level_step 10, most 3 and base_level 20: an owner of level
    // 45 is 25 levels above, which makes 2 steps and 1 + 1 * 2 = 3. At level 65 there are 4 steps
    // and 5 is cut to 3. At level 25 there is no full step and 1 remains.
    void Perform() override {
        const int levels = WrapSub(Self().m_stat_lv, base_level);
        const ActiveSkillList& skills = m_bc->m_l_enemy_active_skills();
        // An owner at or below the base level reduces nothing, not even by the flat part. The size
        // test protects the index below: with three skills in the list, PLACE 4 does nothing. The
        // cast keeps the comparison between signed numbers.
        if (levels <= 0 || static_cast<int>(skills.size()) < PLACE) return;
        // A step of zero would divide by zero. It counts as no steps instead, which leaves the
        // flat reduction in force.
        const int steps = level_step == 0 ? 0 : levels / level_step;
        // PLACE counts from 1 and the list from 0. The cap applies to the sum of the flat part and
        // the steps.
        skills[PLACE - 1]->ReduceManaPoint(std::min(WrapAdd(reduction, WrapMul(reduction, steps)), most));
    }
};

using BeOnBirth_ActiveOnly = GainsForGood<ACTIVE_ONLY>;

// Nothing happens to the owner's stats at birth. The skill only teaches another one of the
// BEFORE_NORMAL kind and passes its share along.
struct BeOnBirth_AddDmg_With_Hide : BirthSkill {
    float& added = Percentage(0);

    void Perform() override {
        Learn("BeBefNor_AddDmg_With_Hide", AMBUSH_SKILL_ID, BE_SKILL_TYPE::BEFORE_NORMAL, {.share = added});
    }
};

struct BeOnBirth_Apbuff : BirthSkill {
    float& attack = Percentage(0);

    // Changes the stat itself and not a status, so there is no turn count and nothing that runs
    // out.
    void Perform() override { Add(Self(), Stat::AP, OfMyAp(attack)); }
};

// The columns are a condition here and not the target: one enemy in any of them is enough, and
// then the whole enemy list gets the debuff.
struct BeOnBirth_Apdebuff_By_ArrangeX : BirthSkill {
    AoeFlags& columns = Columns(0);
    int& turns = Number(1);
    float& attack = Percentage(2);

    void Perform() override {
        // With no enemy in the columns nothing is given at all.
        if (OtherList().InColumns(columns).Any()) Give(OtherList(), {DEC_AP, OfBaseAp(attack)}, turns);
    }
};

using BeOnBirth_BanDebuff = GainsForGood<BAN_DEBUFF>;

struct BeOnBirth_BanDebuff_BanDot : GainsForGood<BAN_DEBUFF, BAN_DOT> {
    // Names the types in the opposite order to the one in which the inherited Perform gives them,
    // which is BAN_DEBUFF and then BAN_DOT. Dropping this override would change the order of the
    // reported list.
    StatusTypes appliableAlteredStatus() const override { return {BAN_DOT, BAN_DEBUFF}; }
};

using BeOnBirth_BanDebuff_Dot_Mez = Gains<BAN_DEBUFF, BAN_DOT, BAN_MEZ>;
using BeOnBirth_BanDot = GainsForGood<BAN_DOT>;

struct BeOnBirth_BanDot_CounterRecovery : BeOnBirth_BanDot {
    // Index 0 is free because GainsForGood reads no arguments.
    float& recovery = Percentage(0);

    void Perform() override {
        // This override hides the inherited Perform, so the ban has to be given by an explicit
        // call.
        BeOnBirth_BanDot::Perform();
        // The recovery is a taught skill of the ON_HIT kind and not a status, which is why the
        // inherited status list still names BAN_DOT alone.
        Learn("BeOnHit_RecoveryHp", RECOVERY_SKILL_ID, BE_SKILL_TYPE::ON_HIT, {.share = recovery});
    }
};

using BeOnBirth_BanDotBurnAll = GainsForGood<BAN_DOT_BURN_ALL>;
using BeOnBirth_BanExtraDmg = GainsForGood<BAN_EXTRADMG>;

struct BeOnBirth_BanImmunity : BirthSkill {
    void Perform() override { Give(Self(), ALL_BAN_IMMUNITY, WHOLE_BATTLE); }
};

using BeOnBirth_BanMez = GainsForGood<BAN_MEZ>;

struct BeOnBirth_BanMez_BanDebuff : GainsForGood<BAN_DEBUFF, BAN_MEZ> {
    // As with the other pair of bans, the reported order is the reverse of the order in which the
    // statuses are given.
    StatusTypes appliableAlteredStatus() const override { return {BAN_MEZ, BAN_DEBUFF}; }
};

using BeOnBirth_BanMez_BanDecDotImmunity = GainsForGood<BAN_DEC_DOT_IMMUNITY, BAN_MEZ>;

struct BeOnBirth_Berserker_Enemy : BirthSkill {
    int& turns = Number(0);

    // The enemies get the status, not the owner, which is why the Gains shape doesn't fit.
    void Perform() override { Give(OtherList(), BERSERKER, turns); }
};

struct BeOnBirth_Bleeding_By_ArrangeX : BirthSkill {
    AoeFlags& columns = Columns(0);
    int& turns = Number(1);
    float& bleeding = Percentage(2);

    void Perform() override {
        // The amount is worked out from BaseAp() before anything is given, so every enemy gets the
        // same bleeding: a base of 1000 and a share of 0.25 make 250. The columns only decide
        // whether it happens.
        if (OtherList().InColumns(columns).Any()) Give(OtherList(), {BLEEDING, RoundUp(BaseAp() * bleeding)}, turns);
    }
};

// Unlike the skills that test columns as a condition, this one gives its burn only to the enemies
// who stand in them.
struct BeOnBirth_BurnEx_ArrangeX : BirthSkill {
    AoeFlags& columns = Columns(0);
    int& turns = Number(1);
    float& burn = Percentage(2);
    int& defence = Number(3);

    StatusTypes appliableAlteredStatus() const override { return {BURN_EX}; }
    // No test for an empty column is needed, since a group with nobody in it gives the status to
    // nobody.
    void Perform() override { Give(Opponents().InColumns(columns), BurnEx(OfMyAp(burn), defence), turns); }
};

// Long, but finite: it ticks, and bans can refuse it.
struct BeOnBirth_BurnEx_Infinite : BirthSkill {
    static constexpr int TURNS = 99;
    float& burn = Percentage(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {BURN_EX}; }
    // The turn count is the constant above, so the data holds only two arguments, and neither is a
    // duration.
    void Perform() override { Give(OtherList(), BurnEx(OfMyAp(burn), defence), TURNS); }
};

using BeOnBirth_CounterAttack = GainsShareForGood<COUNTER_ATTACK>;

struct BeOnBirth_CounterAttackIgnoreDp : BirthSkill {
    // The penetration comes first here and the damage second.
    // BeOnBirth_CounterDecDp_CounterIgnoreDp gives the same status but reads the two the other way
    // round, at 2 and 3.
    int& penetration = Number(0);
    float& damage = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_ATTACK_IGNOREDP}; }
    void Perform() override {
        // The damage is the main value of the status, and the penetration rides along as its
        // amount.
        Give(Self(), Status(COUNTER_ATTACK_IGNOREDP, damage, {.amount = penetration}), WHOLE_BATTLE);
    }
};

struct BeOnBirth_CounterDecDotImmunity : BirthSkill {
    // Not how long the owner keeps the status, which is the whole battle. The count is stored in
    // the status as its main value.
    int& turns = Number(0);
    float& weakness = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_DEC_DOT_IMMUNITY}; }
    void Perform() override {
        Give(Self(), Status(COUNTER_DEC_DOT_IMMUNITY, turns, {.share = weakness}), WHOLE_BATTLE);
    }
};

// The first counter belongs to the plain skill and the second to the awakening, so both the status
// list and Perform are split in two.
struct BeOnBirth_CounterDecDp_CounterIgnoreDp : BirthSkill {
    int& turns = Number(0);
    int& defence = Number(1);
    float& damage = Percentage(2, AWAKENED);
    int& penetration = Number(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override {
        // The first list matches what Perform gives in any case, the second what it gives after
        // the awakening. Change them together with Perform.
        return Awakened({COUNTER_DEBUFF_DEC_DP}, {COUNTER_ATTACK_IGNOREDP});
    }
    void Perform() override {
        Give(Self(), Status(COUNTER_DEBUFF_DEC_DP, turns, {.amount = defence}), WHOLE_BATTLE);
        // Everything below this line needs the first awakening. The defence counter above has
        // already been given by then.
        if (!isFirstAwaken) return;
        Give(Self(), Status(COUNTER_ATTACK_IGNOREDP, damage, {.amount = penetration}), WHOLE_BATTLE);
    }
};

struct BeOnBirth_CounterDelBuff_CounterDelHeal_Inc_DecDmg : GainsForGood<COUNTER_DEL_BUFF, COUNTER_DEL_DOT_HEAL> {
    // The base reads no arguments, so the only one stands at index 0 although it belongs to the
    // awakening.
    float& decrease = Percentage(0, AWAKENED);

    StatusTypes appliableAlteredStatus() const override {
        return Awakened({COUNTER_DEL_BUFF, COUNTER_DEL_DOT_HEAL}, {COUNTER_SHIELD_ADD_HP});
    }
    void Perform() override {
        // Inside the class the bare name GainsForGood stands for the base with its template
        // arguments. The call gives both counters for the whole battle before the awakening is
        // looked at.
        GainsForGood::Perform();
        if (isFirstAwaken) Raise(Self(), Stat::DMG_DEC, decrease);
    }
};

struct BeOnBirth_CounterDpBuff : BirthSkill {
    int& turns = Number(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_INC_DP_TURN}; }
    // Two durations meet here: turns is a value inside the status, while the counter itself stays
    // for the whole battle.
    void Perform() override { Give(Self(), Status(COUNTER_INC_DP_TURN, turns, {.amount = defence}), WHOLE_BATTLE); }
};

struct BeOnBirth_CounterPoison : BirthSkill {
    int& turns = Number(0);
    float& damage = Percentage(1);
    float& attack = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_POISON}; }
    void Perform() override {
        // Three figures travel in one status: the turns as the main value, the damage as the first
        // share and the attack as the second. Swapping the two shares would still compile.
        Give(Self(), Status(COUNTER_POISON, turns, {.share = damage, .second_share = attack}), WHOLE_BATTLE);
    }
};

using BeOnBirth_CounterRecovery = GainsShareForGood<COUNTER_RECOVERY>;
using BeOnBirth_CounterRecoveryEnemy = GainsShareForGood<COUNTER_RECOVERY_ENEMY>;

struct BeOnBirth_CounterReflect : BirthSkill {
    float& reflection = Percentage(0);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_REFLECT}; }
    void Perform() override {
        // The reflection works through a skill taught here under the ON_HIT kind. Perform itself
        // gives no status.
        Learn("BeOnHit_Reflect", REFLECT_SKILL_ID, BE_SKILL_TYPE::ON_HIT, {.share = reflection});
    }
};

struct BeOnBirth_CounterShieldAddHp_CounterHeal : BirthSkill {
    // The arguments go by kind and not by effect: both turn counts at 0 and 1, then both shares at
    // 2 and 3. The plain skill uses 0 and 2, the awakened one also 1 and 3.
    int& shield_turns = Number(0);
    int& heal_turns = Number(1, AWAKENED);
    float& shield = Percentage(2);
    float& heal = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_ADD_HP}, {COUNTER_HEAL, HEAL}); }
    void Perform() override {
        Learn("BeOnHit_ShieldAddHp", SHIELD_SKILL_ID, BE_SKILL_TYPE::ON_HIT, {.turns = shield_turns, .share = shield});
        // Without the first awakening only the shield skill is taught, and the heal arguments are
        // not used.
        if (!isFirstAwaken) return;
        Learn("BeOnHit_Heal", HEAL_SKILL_ID, BE_SKILL_TYPE::ON_HIT, {.turns = heal_turns, .share = heal});
    }
};

struct BeOnBirth_CountShield : BirthSkill {
    int& turns = Number(0);
    int& guards = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_COUNT}; }
    // The value is a plain number of guards, separate from the turns for which the status lasts.
    void Perform() override { Give(Self(), {SHIELD_COUNT, guards}, turns); }
};

// The arguments and the status list come from the base. Only the receivers change.
struct BeOnBirth_CountShield_Ally : BeOnBirth_CountShield {
    void Perform() override { Give(Allies(), {SHIELD_COUNT, guards}, turns); }
};

struct BeOnBirth_DeathHeal_All : Gains<DEATH_HEAL> {
    // TurnOrder() is used as the group here, where the sibling below takes the enemy list.
    void Perform() override { Give(TurnOrder(), DEATH_HEAL, turns); }
};

struct BeOnBirth_DeathHeal_AllEnemy : Gains<DEATH_HEAL> {
    void Perform() override { Give(OtherList(), DEATH_HEAL, turns); }
};

struct BeOnBirth_DecHp_EnemyCount_Below : CountsEnemies {
    void Perform() override {
        // The comparison includes the limit: with a count of 3, three enemies still trigger it and
        // four do not. Add has no subtracting form here, so the share is first resolved to a
        // number for the owner and then negated. A base HP of 10000 and a share of 0.2 add -2000.
        if (OtherList().Count() <= count) Add(Self(), Stat::HP, WrapSub(0, OfBaseHp(share).For(Self())));
    }
};

using BeOnBirth_DmgSpread = GainsForGood<DMG_SPREAD>;
using BeOnBirth_DmgSpread_SameX_Ally = GivesToLine<DMG_SPREAD, COLUMN>;
using BeOnBirth_DmgSpread_SameY_Ally = GivesToLine<DMG_SPREAD, ROW>;
using BeOnBirth_DmgSpread_With_Turn = Gains<DMG_SPREAD>;

struct BeOnBirth_Dpdebuff_By_ArrangeX : BirthSkill {
    AoeFlags& columns = Columns(0);
    int& turns = Number(1);
    int& defence = Number(2);

    void Perform() override {
        // As with the AP version, the columns are only the condition and the whole enemy list gets
        // the debuff. The defence is a flat number and needs no conversion.
        if (OtherList().InColumns(columns).Any()) Give(OtherList(), {DEC_DP, defence}, turns);
    }
};

// All five go on the owner.
struct BeOnBirth_Dpdebuff_Cridebuff_Bleeding_Burn_IncDmgDec : BirthSkill {
    // One turn count serves all five statuses.
    int& turns = Number(0);
    int& defence = Number(1);
    float& critical = Percentage(2);
    float& bleeding = Percentage(3);
    float& burn = Percentage(4);
    int& burn_defence = Number(5);
    float& decrease = Percentage(6);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP, DEC_CRI, BLEEDING, BURN, INC_DMG_DEC}; }
    void Perform() override {
        Give(Self(), {DEC_DP, defence}, turns);
        Give(Self(), {DEC_CRI, critical}, turns);
        // The bleeding and the burn hold amounts, so their shares are converted through OfMyAp.
        // The critical and the damage shares go into their statuses as they are.
        Give(Self(), {BLEEDING, OfMyAp(bleeding)}, turns);
        Give(Self(), Burn(OfMyAp(burn), burn_defence), turns);
        Give(Self(), {INC_DMG_DEC, decrease}, turns);
    }
};

struct BeOnBirth_EarnMana : BirthSkill {
    int& mana = Number(0);

    // Without a second argument the side is left to EarnMana's default. The skill below names the
    // other side explicitly.
    void Perform() override { EarnMana(mana); }
};

struct BeOnBirth_EarnMana_Opposite : BirthSkill {
    int& mana = Number(0);

    void Perform() override { EarnMana(mana, OtherSide()); }
};

struct BeOnBirth_ExtraHpShield : BirthSkill {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    // The share is turned into an amount of HP first, because that is what the status holds. The
    // two derived skills use the same amount for other receivers.
    void Perform() override { Give(Self(), {SHIELD_ADD_HP, OfMyBirthHp(shield)}, turns); }
};

struct BeOnBirth_ExtraHpShield_Ally : BeOnBirth_ExtraHpShield {
    void Perform() override { Give(Allies(), {SHIELD_ADD_HP, OfMyBirthHp(shield)}, turns); }
};

struct BeOnBirth_ExtraHpShield_SameY_Ally : BeOnBirth_ExtraHpShield {
    // The row is taken from OwnList() around the owner. The override replaces the base's Perform,
    // so the owner gets its shield only as a member of this group.
    void Perform() override { Give(OwnList().InRowOf(Self()), {SHIELD_ADD_HP, OfMyBirthHp(shield)}, turns); }
};

struct BeOnBirth_Freezing_All : Gains<FREEZING> {
    void Perform() override { Give(Opponents(), FREEZING, turns); }
};

struct BeOnBirth_Freezing_ArrangeX : BirthSkill {
    AoeFlags& columns = Columns(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {FREEZING}; }
    // The columns choose the targets here. Enemies outside them are untouched.
    void Perform() override { Give(Opponents().InColumns(columns), FREEZING, turns); }
};

using BeOnBirth_Hide = GainsForGood<HIDE>;
using BeOnBirth_Hide_SameX_Ally = GivesToLine<HIDE, COLUMN>;
using BeOnBirth_Immortal = Gains<IMMORTAL>;
using BeOnBirth_Inc_Ap = RaisesOwner<Stat::AP>;
using BeOnBirth_Inc_Ap_Ally = RaisesAllies<Stat::AP>;

struct BeOnBirth_Inc_Ap_By_OverCount : CountsEnemies {
    void Perform() override {
        // It acts when the enemies are fewer than the count: with 5, four enemies qualify and five
        // do not.
        if (OtherList().Count() < count) Raise(Self(), Stat::AP, share);
    }
};

using BeOnBirth_Inc_Cri = RaisesOwner<Stat::CRI>;
using BeOnBirth_Inc_CriDmg = RaisesOwner<Stat::CRI_DMG>;
using BeOnBirth_Inc_DmgDec = RaisesOwner<Stat::DMG_DEC>;

struct BeOnBirth_Inc_DmgDec_ArrangeX : BirthSkill {
    // The share comes first and the columns second, the reverse of most column skills here.
    float& decrease = Percentage(0);
    AoeFlags& columns = Columns(1);

    void Perform() override {
        if (OtherList().InColumns(columns).Any()) Raise(Self(), Stat::DMG_DEC, decrease);
    }
};

struct BeOnBirth_Inc_DmgDec_By_SupporterCount : BirthSkill {
    float& decrease = Percentage(0);

    // Counts the owner's own side, not the enemies. Two supporters and a share of 0.05 raise by
    // 0.1, and none raise by 0.
    void Perform() override { Raise(Self(), Stat::DMG_DEC, OwnList().OfClass(SUPPORTER).Count() * decrease); }
};

struct BeOnBirth_Inc_Dp : BirthSkill {
    int& defence = Number(0);

    // Defence is a whole number in the data, so it goes through Add and not Raise.
    void Perform() override { Add(Self(), Stat::DP, defence); }
};

// Multiplies by its own count, not by the enemies'.
struct BeOnBirth_Inc_Dp_By_OverCount : BirthSkill {
    int& count = Number(0);
    int& defence = Number(1);

    void Perform() override {
        // With a count of 3 and a defence of 50 the owner gains 150 as long as fewer than three
        // enemies are there, whether there are two or one.
        if (OtherList().Count() < count) Add(Self(), Stat::DP, WrapMul(count, defence));
    }
};

struct BeOnBirth_Inc_Dp_By_Turn : BirthSkill {
    int& turns = Number(0);
    int& defence = Number(1);

    // This is a status with a duration, in contrast to the neighbours that add to the stat itself.
    void Perform() override { Give(Self(), {INC_DP, defence}, turns); }
};

struct BeOnBirth_Inc_Dp_Dp_By_Awaken : BirthSkill {
    int& defence = Number(0);
    // Perform adds this without testing isFirstAwaken, so it relies on the AWAKENED mark to settle
    // what the value is before the awakening.
    int& more_defence = Number(1, AWAKENED);

    void Perform() override { Add(Self(), Stat::DP, WrapAdd(defence, more_defence)); }
};

struct BeOnBirth_Inc_Dp_Inc_DmgDec : BirthSkill {
    int& defence = Number(0);
    float& decrease = Percentage(1, AWAKENED);

    void Perform() override {
        Add(Self(), Stat::DP, defence);
        // There is no test of the awakening here either. What gets raised depends wholly on what
        // Percentage returns for an argument marked AWAKENED.
        Raise(Self(), Stat::DMG_DEC, decrease);
    }
};

struct BeOnBirth_Inc_Dp_Lv : BirthSkill {
    int& defence = Number(0);
    int& base_level = Number(1);
    int& level_step = Number(2);
    int& for_each_step = Number(3);

    // Worked example with defence 100, base_level 20, level_step 5 and for_each_step 10: level 33
    // is 13 levels above, which makes 2 full steps and 100 + 10 * 2 = 120.
    void Perform() override {
        const int levels = WrapSub(Self().m_stat_lv, base_level);
        // An owner below the base level, or a step of zero, counts as no steps. The flat defence
        // is still added, unlike in ReducesManaNeed, where a low level cancels everything.
        const int steps = levels < 0 || level_step == 0 ? 0 : levels / level_step;
        Add(Self(), Stat::DP, WrapAdd(defence, WrapMul(for_each_step, steps)));
    }
};

using BeOnBirth_Inc_Hp = RaisesOwner<Stat::HP>;
using BeOnBirth_Inc_Hp_Ally = RaisesAllies<Stat::HP>;

struct BeOnBirth_Inc_Hp_By_Count : BirthSkill {
    float& share = Percentage(0);

    // Three enemies, a birth HP of 10000 and a share of 0.05 give 1500. The rounding comes once,
    // after the count has been multiplied in. Rounding for each enemy could add up to more.
    void Perform() override { Add(Self(), Stat::HP, RoundUp(OtherList().Count() * (Self().m_stat_birth_HP * share))); }
};

// Multiplies by its own count, not by the enemies'.
struct BeOnBirth_Inc_Hp_By_OverCount : CountsEnemies {
    void Perform() override {
        // The products are grouped on purpose, HP by share first and then by count. Floating-point
        // results can depend on the grouping, and RoundUp could turn a tiny difference into a
        // whole point.
        if (OtherList().Count() < count) Add(Self(), Stat::HP, RoundUp((Self().m_stat_birth_HP * share) * count));
    }
};

using BeOnBirth_IncAp = AddsToColumns<Stat::AP>;

struct BeOnBirth_IncAp_Ally_By_EnemyTanker : BirthSkill {
    int& turns = Number(0);
    float& attack = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        // The condition looks at the enemy side, while the buff goes to the owner's side. One
        // tanker is enough, and more of them don't increase it.
        if (OtherList().OfClass(TANKER).Any()) Give(Allies(), {INC_AP, OfBaseAp(attack)}, turns);
    }
};

struct BeOnBirth_IncAp_ArrangeX : BirthSkill {
    float& attack = Percentage(0);
    AoeFlags& columns = Columns(1);

    void Perform() override {
        // At least two enemies must stand in the columns taken together. This limit is fixed in
        // the code, while the other column conditions are met by a single enemy.
        if (OtherList().InColumns(columns).Count() >= 2) Add(Self(), Stat::AP, OfBaseAp(attack));
    }
};

struct BeOnBirth_IncAp_By_Tanker : BirthSkill {
    float& attack = Percentage(0);

    void Perform() override {
        // The gain grows with each enemy tanker and needs no test, because a count of zero adds
        // zero. Two tankers, a base AP of 1000 and a share of 0.1 give 200.
        Add(Self(), Stat::AP, RoundUp(OtherList().OfClass(TANKER).Count() * (BaseAp() * attack)));
    }
};

using BeOnBirth_IncAp_DecDotImmunity = AddsAndGainsShare<Stat::AP, DEC_DOT_IMMUNITY>;
using BeOnBirth_IncAp_DmgSpread_IncDmgInc = ThenRaisesOwner<AddsAndGains<Stat::AP, DMG_SPREAD>, Stat::DMG_INC, 3>;

struct BeOnBirth_IncAp_EarnMana_IncDmgInc : ThenRaisesOwner<BeOnBirth_IncAp, Stat::DMG_INC, 3> {
    // This takes index 2, where the shapes that give statuses keep their turns. With only one
    // awakening argument, the raise for the second awakening follows at 3.
    int& mana = Number(2, AWAKENED);

    void OnceAwakened() override { EarnMana(mana); }
};

struct BeOnBirth_IncAp_EnemyCount_More : CountsEnemies {
    void Perform() override {
        // For the same count this is the exact complement of BeOnBirth_IncAp_EnemyCount_Under: a
        // number of enemies equal to the count belongs here.
        if (OtherList().Count() >= count) Add(Self(), Stat::AP, OfBaseAp(share));
    }
};

struct BeOnBirth_IncAp_EnemyCount_Under : CountsEnemies {
    void Perform() override {
        if (OtherList().Count() < count) Add(Self(), Stat::AP, OfBaseAp(share));
    }
};

using BeOnBirth_IncAp_ExtraHpShield = AddsAndGainsShield<Stat::AP>;
using BeOnBirth_IncAp_ExtraHpShield_IncDmgInc = ThenRaisesOwner<BeOnBirth_IncAp_ExtraHpShield, Stat::DMG_INC, 4>;
using BeOnBirth_IncAp_Give_DelBuff_DelDotHeal_IncDmgInc =
    ThenRaisesOwner<AddsAndGains<Stat::AP, GIVE_DEL_BUFF, GIVE_DEL_DOT_HEAL>, Stat::DMG_INC, 3>;
using BeOnBirth_IncAp_Give_DelBuff_DelHeal_IncDmgInc =
    ThenRaisesColumns<AddsAndGains<Stat::AP, GIVE_DEL_BUFF, GIVE_DEL_DOT_HEAL>, Stat::DMG_INC, 3>;
using BeOnBirth_IncAp_GiveBurn = AddsAndGivesBurns<Stat::AP, GIVE_BURN>;
using BeOnBirth_IncAp_GiveBurnEx_IncDmgInc =
    ThenRaisesOwner<AddsAndGivesBurns<Stat::AP, GIVE_BURN_EX>, Stat::DMG_INC, 6>;

struct BeOnBirth_IncAp_GiveDecDotImmunity_IncDmgInc : ThenRaisesOwner<BeOnBirth_IncAp, Stat::DMG_INC, 5> {
    // There are two durations, side by side: this one is how long the owner keeps the status, and
    // the next is stored inside it.
    int& turns = Number(2, AWAKENED);
    int& weakness_turns = Number(3, AWAKENED);
    float& weakness = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({DEC_DOT_IMMUNITY, GIVE_DEC_DOT_IMMUNITY}); }
    void OnceAwakened() override {
        // The inner count goes into Status and the outer one into Give. Both are whole numbers, so
        // swapping them would compile without a complaint.
        Give(Self(), Status(GIVE_DEC_DOT_IMMUNITY, weakness_turns, {.share = weakness}), turns);
    }
};

struct BeOnBirth_IncAp_GiveInfection_IncDmgInc : ThenRaisesOwner<BeOnBirth_IncAp, Stat::DMG_INC, 5> {
    // The same layout as the skill above: the owner's turns, the inner turns, the share, and then
    // the raise at index 5.
    int& turns = Number(2, AWAKENED);
    int& infection_turns = Number(3, AWAKENED);
    float& infection = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({GIVE_INFECTION}); }
    void OnceAwakened() override { Give(Self(), Status(GIVE_INFECTION, infection_turns, {.share = infection}), turns); }
};

using BeOnBirth_IncAp_GiveStun_IncDmgInc = ThenRaisesOwner<AddsAndGainsAmount<Stat::AP, GIVE_STUN>, Stat::DMG_INC, 4>;
using BeOnBirth_IncAp_GiveWeaken_IncDmgInc =
    ThenRaisesOwner<AddsAndGainsAmount<Stat::AP, GIVE_WEAKEN>, Stat::DMG_INC, 4>;
using BeOnBirth_IncAp_Hide = AddsAndGains<Stat::AP, HIDE>;
using BeOnBirth_IncAp_Inc_Ap = AddsAndGainsAp<Stat::AP>;
using BeOnBirth_IncAp_Inc_Ap_IncDmgInc = ThenRaisesOwner<BeOnBirth_IncAp_Inc_Ap, Stat::DMG_INC, 4>;
using BeOnBirth_IncAp_Inc_CriDmg = RaisesPair<Stat::AP, Stat::CRI_DMG>;
using BeOnBirth_IncAp_IncAp = RaisesPair<Stat::AP, Stat::AP>;
using BeOnBirth_IncAp_IncCri = RaisesPair<Stat::AP, Stat::CRI>;
using BeOnBirth_IncAp_IncCri_IncDmgInc = ThenRaisesOwner<AddsAndGainsShare<Stat::AP, INC_CRI>, Stat::DMG_INC, 4>;
using BeOnBirth_IncAp_IncCriDmg = AddsAndGainsShare<Stat::AP, INC_CRI_DMG>;
using BeOnBirth_IncAp_IncDmgDec = RaisesPair<Stat::AP, Stat::DMG_DEC>;
using BeOnBirth_IncAp_IncDmgInc = RaisesPair<Stat::AP, Stat::DMG_INC>;
using BeOnBirth_IncAp_IncDotDmg = AddsAndGainsShare<Stat::AP, INC_DOT_DMG>;
using BeOnBirth_IncAp_IncHp = RaisesPair<Stat::AP, Stat::HP>;

struct BeOnBirth_IncAp_IncHp_Arrange_Supporter : BirthSkill {
    int& count = Number(0);
    float& attack = Percentage(1);
    float& hp = Percentage(2);

    void Perform() override {
        // One test guards both gains, so the owner gets AP and HP together or neither. A number of
        // supporters equal to the count is enough.
        if (OtherList().OfClass(SUPPORTER).Count() < count) return;
        Add(Self(), Stat::AP, OfBaseAp(attack));
        Add(Self(), Stat::HP, OfBaseHp(hp));
    }
};

using BeOnBirth_IncAp_Provoke = AddsAndGains<Stat::AP, PROVOKE>;

struct BeOnBirth_IncAp_With_Arrange_Tanker : CountsEnemies {
    void Perform() override {
        // The number of tankers only has to reach the count. Further tankers add nothing, unlike
        // in BeOnBirth_IncAp_By_Tanker.
        if (OtherList().OfClass(TANKER).Count() >= count) Add(Self(), Stat::AP, OfBaseAp(share));
    }
};

struct BeOnBirth_IncAp_With_ArrangeX_Enemy : BirthSkill {
    AoeFlags& columns = Columns(0);
    float& attack = Percentage(1);

    void Perform() override {
        // Several enemies in the columns count the same as one.
        if (OtherList().InColumns(columns).Any()) Add(Self(), Stat::AP, OfBaseAp(attack));
    }
};

using BeOnBirth_IncCri_IncAp = RaisesPair<Stat::CRI, Stat::AP>;
using BeOnBirth_IncCri_IncCri = RaisesPair<Stat::CRI, Stat::CRI>;
using BeOnBirth_IncCri_IncCriDmg = RaisesPair<Stat::CRI, Stat::CRI_DMG>;
using BeOnBirth_IncCri_IncDmgDec = RaisesPair<Stat::CRI, Stat::DMG_DEC>;
using BeOnBirth_IncCri_IncDmgInc = RaisesPair<Stat::CRI, Stat::DMG_INC>;
using BeOnBirth_IncCri_IncHp = RaisesPair<Stat::CRI, Stat::HP>;
using BeOnBirth_IncCriDmg_IncAp = RaisesPair<Stat::CRI_DMG, Stat::AP>;
using BeOnBirth_IncCriDmg_IncCri = RaisesPair<Stat::CRI_DMG, Stat::CRI>;
using BeOnBirth_IncCriDmg_IncCriDmg = RaisesPair<Stat::CRI_DMG, Stat::CRI_DMG>;
using BeOnBirth_IncCriDmg_IncDmgDec = RaisesPair<Stat::CRI_DMG, Stat::DMG_DEC>;
using BeOnBirth_IncCriDmg_IncDmgInc = RaisesPair<Stat::CRI_DMG, Stat::DMG_INC>;
using BeOnBirth_IncCriDmg_IncHp = RaisesPair<Stat::CRI_DMG, Stat::HP>;
using BeOnBirth_IncDmgDec_IncDmgDec = RaisesPair<Stat::DMG_DEC, Stat::DMG_DEC>;
using BeOnBirth_IncDmgDec_IncDmgInc = RaisesPair<Stat::DMG_DEC, Stat::DMG_INC>;
using BeOnBirth_IncDmgDec_IncHp = RaisesPair<Stat::DMG_DEC, Stat::HP>;
using BeOnBirth_IncDmgInc = RaisesOwner<Stat::DMG_INC>;
using BeOnBirth_IncDmgInc_IncAp = RaisesPair<Stat::DMG_INC, Stat::AP>;
using BeOnBirth_IncDmgInc_IncCri = RaisesPair<Stat::DMG_INC, Stat::CRI>;
using BeOnBirth_IncDmgInc_IncCriDmg = RaisesPair<Stat::DMG_INC, Stat::CRI_DMG>;
using BeOnBirth_IncDmgInc_IncDmgDec = RaisesPair<Stat::DMG_INC, Stat::DMG_DEC>;
using BeOnBirth_IncDmgInc_IncDmgInc = RaisesPair<Stat::DMG_INC, Stat::DMG_INC>;
using BeOnBirth_IncDmgInc_IncHp = RaisesPair<Stat::DMG_INC, Stat::HP>;
using BeOnBirth_IncDp = AddsToColumns<Stat::DP>;
using BeOnBirth_IncDp_BanDebuff_BanDot =
    ThenRaisesColumns<AddsAndGains<Stat::DP, BAN_DEBUFF, BAN_DOT>, Stat::DMG_DEC, 3>;

struct BeOnBirth_IncDp_By_Supporter : BirthSkill {
    int& defence = Number(0);

    // Grows with the number of enemy supporters: a defence of 30 and three supporters add 90, and
    // none add 0.
    void Perform() override { Add(Self(), Stat::DP, WrapMul(defence, OtherList().OfClass(SUPPORTER).Count())); }
};

using BeOnBirth_IncDp_CounterDelBuff_CounterDelHeal_IncDmgDec =
    ThenRaisesColumns<AddsAndGains<Stat::DP, COUNTER_DEL_BUFF, COUNTER_DEL_DOT_HEAL>, Stat::DMG_DEC, 3>;
using BeOnBirth_IncDp_ExtraHpShield = AddsAndGainsShield<Stat::DP>;
using BeOnBirth_IncDp_Inc_Dp = AddsAndGainsAmount<Stat::DP, INC_DP>;
using BeOnBirth_IncDp_Provoke = AddsAndGains<Stat::DP, PROVOKE>;
using BeOnBirth_IncDp_Provoke_IncDmgDec = ThenRaisesColumns<BeOnBirth_IncDp_Provoke, Stat::DMG_DEC, 3>;
using BeOnBirth_IncDp_Revive = AddsAndGainsShare<Stat::DP, RESURRECTION>;

struct BeOnBirth_IncDp_With_ArrangeX_Enemy : BirthSkill {
    AoeFlags& columns = Columns(0);
    int& defence = Number(1);

    void Perform() override {
        // Only the owner gains. The columns describe where an enemy must stand, not who receives
        // the defence.
        if (OtherList().InColumns(columns).Any()) Add(Self(), Stat::DP, defence);
    }
};

using BeOnBirth_IncDpP = AddsToColumns<Stat::DP_P>;
using BeOnBirth_IncDpP_GiveBurnEx_IncDmgInc =
    ThenRaisesColumns<AddsAndGivesBurns<Stat::DP_P, GIVE_BURN_EX>, Stat::DMG_INC, 6>;
using BeOnBirth_IncDpP_Inc_Ap_IncDmgInc = ThenRaisesColumns<AddsAndGainsAp<Stat::DP_P>, Stat::DMG_INC, 4>;
using BeOnBirth_IncDpP_IncAp = AddsAndGainsAp<Stat::DP_P>;
using BeOnBirth_IncDpP_IncDotDmg = AddsAndGainsShare<Stat::DP_P, INC_DOT_DMG>;
using BeOnBirth_IncDpP_IncDotDmg_IncDmgInc = ThenRaisesColumns<BeOnBirth_IncDpP_IncDotDmg, Stat::DMG_INC, 4>;
using BeOnBirth_IncDpP_Provoke = AddsAndGains<Stat::DP_P, PROVOKE>;
using BeOnBirth_IncHp = AddsToColumns<Stat::HP>;

struct BeOnBirth_IncHp_BanDebuff : BeOnBirth_BanDebuff {
    float& hp = Percentage(0);

    // The HP is raised before the ban is given. The base's Perform must be called by name, since
    // this override replaces it.
    void Perform() override {
        Raise(Self(), Stat::HP, hp);
        BeOnBirth_BanDebuff::Perform();
    }
};

struct BeOnBirth_IncHp_BanDebuff_Mez_Dot : AddsAndGains<Stat::HP, BAN_DEBUFF, BAN_DOT, BAN_MEZ> {
    // Only this skill narrows the HP gain to those still standing. The variant with IncDmgDec is
    // built straight on AddsAndGains and starts from the full list.
    Group Candidates() const override { return OwnList().Standing(); }
};

using BeOnBirth_IncHp_BanDebuff_Mez_Dot_IncDmgDec =
    ThenRaisesOwner<AddsAndGains<Stat::HP, BAN_DEBUFF, BAN_DOT, BAN_MEZ>, Stat::DMG_DEC, 3>;

struct BeOnBirth_IncHp_By_Attacker : BirthSkill {
    float& hp = Percentage(0);

    void Perform() override {
        // Takes the current base HP and not the birth HP that BeOnBirth_Inc_Hp_By_Count uses, so a
        // change to m_stat_base_HP made earlier counts here.
        Add(Self(), Stat::HP, RoundUp(OtherList().OfClass(DEALER).Count() * (Self().m_stat_base_HP * hp)));
    }
};

struct BeOnBirth_IncHp_By_SupporterCount_Below : CountsEnemies {
    void Perform() override {
        // Fewer supporters than the count are needed, so an enemy side without any qualifies for
        // every count above zero.
        if (Opponents().OfClass(SUPPORTER).Count() < count) Add(Self(), Stat::HP, OfBaseHp(share));
    }
};

using BeOnBirth_IncHp_CounterDelBuff_CounterDelHeal_IncDmgDec =
    ThenRaisesOwner<AddsAndGains<Stat::HP, COUNTER_DEL_BUFF, COUNTER_DEL_DOT_HEAL>, Stat::DMG_DEC, 3>;
using BeOnBirth_IncHp_CounterRecovery = AddsAndGainsShare<Stat::HP, COUNTER_RECOVERY>;
using BeOnBirth_IncHp_CounterRecovery_IncDmgDec = ThenRaisesOwner<BeOnBirth_IncHp_CounterRecovery, Stat::DMG_DEC, 4>;
using BeOnBirth_IncHp_Dpbuff = AddsAndGainsAmount<Stat::HP, INC_DP>;
using BeOnBirth_IncHp_Dpbuff_IncDmgDec = ThenRaisesOwner<BeOnBirth_IncHp_Dpbuff, Stat::DMG_DEC, 4>;

struct BeOnBirth_IncHp_EnemyCount_Under : CountsEnemies {
    void Perform() override {
        // The comparison is strict: a number of enemies equal to the count gives nothing.
        if (OtherList().Count() < count) Add(Self(), Stat::HP, OfBaseHp(share));
    }
};

using BeOnBirth_IncHp_ExtraHpShield = AddsAndGainsShield<Stat::HP>;
using BeOnBirth_IncHp_IncDmgDec = RaisesPair<Stat::HP, Stat::DMG_DEC>;
using BeOnBirth_IncHp_IncDmgInc = RaisesPair<Stat::HP, Stat::DMG_INC>;
using BeOnBirth_IncHp_IncHp = RaisesPair<Stat::HP, Stat::HP>;

// Combines the column shape with a link, so it can't also derive from Links and repeats that
// shape's arguments at indexes 2 and 3.
struct BeOnBirth_IncHp_Link_By_SameY : BeOnBirth_IncHp {
    int& turns = Number(2, AWAKENED);
    float& decrease = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({LINK_SUB, LINK_MAIN}); }
    // Serves two purposes: AddsToColumns picks the columns for the HP from this group, and
    // OnceAwakened picks the row for the link from it. Neither reaches anyone who is no longer
    // standing.
    Group Candidates() const override { return OwnList().Standing(); }
    // The row is independent of the columns that got the HP. The owner is taken out because it is
    // the one the others are linked to.
    void OnceAwakened() override { Link(Candidates().InRowOf(Self()).Without(Self()), decrease, turns); }
};

using BeOnBirth_IncHp_Link_By_SameY_IncDmgDec = ThenRaisesOwner<BeOnBirth_IncHp_Link_By_SameY, Stat::DMG_DEC, 4>;
using BeOnBirth_IncHp_Provoke = AddsAndGains<Stat::HP, PROVOKE>;
using BeOnBirth_IncHp_Provoke_IncDmgDec = ThenRaisesOwner<BeOnBirth_IncHp_Provoke, Stat::DMG_DEC, 3>;
using BeOnBirth_IncHp_Revive = AddsAndGainsShare<Stat::HP, RESURRECTION>;
using BeOnBirth_IncHp_Revive_IncDmgDec = ThenRaisesOwner<BeOnBirth_IncHp_Revive, Stat::DMG_DEC, 4>;

struct BeOnBirth_IncHp_With_Arrange_Dealer : CountsEnemies {
    void Perform() override {
        if (OtherList().OfClass(DEALER).Count() >= count) Add(Self(), Stat::HP, OfBaseHp(share));
    }
};

struct BeOnBirth_IncHp_With_ArrangeY_Enemy : BirthSkill {
    // Reads rows and not columns, so the condition below must stay with InRows.
    AoeFlags& rows = Rows(0);
    float& hp = Percentage(1);

    void Perform() override {
        if (OtherList().InRows(rows).Any()) Add(Self(), Stat::HP, OfBaseHp(hp));
    }
};

using BeOnBirth_IncReceiveDmgCri = GainsShareForGood<INC_RECEIVE_DMG_CRI>;
using BeOnBirth_IncReceiveDmgHideNone = GainsShareForGood<INC_RECEIVE_DMG_HIDE_NONE>;

struct BeOnBirth_IncRecovery_Inc_Hp : GainsShareForGood<INC_RECOVERY> {
    // Index 0 is already taken by the share of the inherited status.
    float& hp = Percentage(1);

    void Perform() override {
        // The bare base name works here as it does inside any class derived from a template with
        // fixed arguments. The status comes first, then the HP.
        GainsShareForGood::Perform();
        Raise(Self(), Stat::HP, hp);
    }
};

struct BeOnBirth_Link_Ally : Links {
    // The derived link skills only name a group. LinkAmong does the filtering, so the owner
    // needn't be excluded here.
    void Perform() override { LinkAmong(OwnList()); }
};

struct BeOnBirth_Link_By_SameX : Links {
    void Perform() override { LinkAmong(OwnList().InColumnOf(Self())); }
};

struct BeOnBirth_Link_By_SameY : Links {
    void Perform() override { LinkAmong(OwnList().InRowOf(Self())); }
};

struct BeOnBirth_Link_X_Ally : Links {
    // Fixed in the code and not read from an argument: the first two flags are set. The data of
    // this skill holds only the turns and the decrease.
    static constexpr AoeFlags FRONT_TWO = {true, true};

    void Perform() override { LinkAmong(OwnList().InColumns(FRONT_TWO)); }
};

using BeOnBirth_Provoke = GainsForGood<PROVOKE>;
using BeOnBirth_Provoke_By_Turn = Gains<PROVOKE>;
using BeOnBirth_Reduce_Need_ManaCount_1 = ReducesManaNeed<1>;
using BeOnBirth_Reduce_Need_ManaCount_2 = ReducesManaNeed<2>;
using BeOnBirth_Reduce_Need_ManaCount_3 = ReducesManaNeed<3>;
using BeOnBirth_Reduce_Need_ManaCount_4 = ReducesManaNeed<4>;

struct BeOnBirth_SetHp : BirthSkill {
    // Writes the base stat directly instead of going through Add or Raise. Whatever reads the
    // owner's m_stat_base_HP after this starts from 1, so the order among birth skills matters.
    void Perform() override { Self().m_stat_base_HP = 1; }
};

// The rows only decide whether the skill acts. Once one enemy stands in them, the base HP of all
// opponents is set.
struct BeOnBirth_SetHp_By_ArrangeY : BirthSkill {
    AoeFlags& rows = Rows(0);
    float& hp = Percentage(1);

    void Perform() override {
        if (!Opponents().InRows(rows).Any()) return;
        // The loop takes each enemy by reference, so the write reaches the character itself.
        // For(enemy) resolves the share for that one enemy before the assignment: a base HP of
        // 10000 and a share of 0.8 leave 8000.
        for (BeChar& enemy : Opponents()) enemy.m_stat_base_HP = OfBaseHp(hp).For(enemy);
    }
};

struct BeOnBirth_SetHp_With_ArrangeCount : BirthSkill {
    float& hp = Percentage(0);

    void Perform() override {
        // Only a party of exactly FULL_PARTY is spared. With any other count the loop runs, and
        // over an empty list it does nothing.
        if (OtherList().Count() == FULL_PARTY) return;
        for (BeChar& enemy : OtherList()) enemy.m_stat_base_HP = OfBaseHp(hp).For(enemy);
    }
};

using BeOnBirth_Sleep = Gains<SLEEP>;
using BeOnBirth_Stun_Infinite = GainsForGood<STUN>;
using BeOnBirth_Target = Gains<TARGET>;
using BeOnBirth_TargetOnly = GainsForGood<TARGET_ONLY>;

// The table through which the skills above leave this anonymous namespace. A new struct or alias
// has no effect until it gets a row here, and a renamed one needs its row changed too.
constexpr SkillEntry MEMBERS[] = {
    SKILL(BeOnBirth_ActiveOnly),
    SKILL(BeOnBirth_AddDmg_With_Hide),
    SKILL(BeOnBirth_Apbuff),
    SKILL(BeOnBirth_Apdebuff_By_ArrangeX),
    SKILL(BeOnBirth_BanDebuff),
    SKILL(BeOnBirth_BanDebuff_BanDot),
    SKILL(BeOnBirth_BanDebuff_Dot_Mez),
    SKILL(BeOnBirth_BanDot),
    SKILL(BeOnBirth_BanDot_CounterRecovery),
    SKILL(BeOnBirth_BanDotBurnAll),
    SKILL(BeOnBirth_BanExtraDmg),
    SKILL(BeOnBirth_BanImmunity),
    SKILL(BeOnBirth_BanMez),
    SKILL(BeOnBirth_BanMez_BanDebuff),
    SKILL(BeOnBirth_BanMez_BanDecDotImmunity),
    SKILL(BeOnBirth_Berserker_Enemy),
    SKILL(BeOnBirth_Bleeding_By_ArrangeX),
    SKILL(BeOnBirth_BurnEx_ArrangeX),
    SKILL(BeOnBirth_BurnEx_Infinite),
    SKILL(BeOnBirth_CounterAttack),
    SKILL(BeOnBirth_CounterAttackIgnoreDp),
    SKILL(BeOnBirth_CounterDecDotImmunity),
    SKILL(BeOnBirth_CounterDecDp_CounterIgnoreDp),
    SKILL(BeOnBirth_CounterDelBuff_CounterDelHeal_Inc_DecDmg),
    SKILL(BeOnBirth_CounterDpBuff),
    SKILL(BeOnBirth_CounterPoison),
    SKILL(BeOnBirth_CounterRecovery),
    SKILL(BeOnBirth_CounterRecoveryEnemy),
    SKILL(BeOnBirth_CounterReflect),
    SKILL(BeOnBirth_CounterShieldAddHp_CounterHeal),
    SKILL(BeOnBirth_CountShield),
    SKILL(BeOnBirth_CountShield_Ally),
    SKILL(BeOnBirth_DeathHeal_All),
    SKILL(BeOnBirth_DeathHeal_AllEnemy),
    SKILL(BeOnBirth_DecHp_EnemyCount_Below),
    SKILL(BeOnBirth_DmgSpread),
    SKILL(BeOnBirth_DmgSpread_SameX_Ally),
    SKILL(BeOnBirth_DmgSpread_SameY_Ally),
    SKILL(BeOnBirth_DmgSpread_With_Turn),
    SKILL(BeOnBirth_Dpdebuff_By_ArrangeX),
    SKILL(BeOnBirth_Dpdebuff_Cridebuff_Bleeding_Burn_IncDmgDec),
    SKILL(BeOnBirth_EarnMana),
    SKILL(BeOnBirth_EarnMana_Opposite),
    SKILL(BeOnBirth_ExtraHpShield),
    SKILL(BeOnBirth_ExtraHpShield_Ally),
    SKILL(BeOnBirth_ExtraHpShield_SameY_Ally),
    SKILL(BeOnBirth_Freezing_All),
    SKILL(BeOnBirth_Freezing_ArrangeX),
    SKILL(BeOnBirth_Hide),
    SKILL(BeOnBirth_Hide_SameX_Ally),
    SKILL(BeOnBirth_Immortal),
    SKILL(BeOnBirth_Inc_Ap),
    SKILL(BeOnBirth_Inc_Ap_Ally),
    SKILL(BeOnBirth_Inc_Ap_By_OverCount),
    SKILL(BeOnBirth_Inc_Cri),
    SKILL(BeOnBirth_Inc_CriDmg),
    SKILL(BeOnBirth_Inc_DmgDec),
    SKILL(BeOnBirth_Inc_DmgDec_ArrangeX),
    SKILL(BeOnBirth_Inc_DmgDec_By_SupporterCount),
    SKILL(BeOnBirth_Inc_Dp),
    SKILL(BeOnBirth_Inc_Dp_By_OverCount),
    SKILL(BeOnBirth_Inc_Dp_By_Turn),
    SKILL(BeOnBirth_Inc_Dp_Dp_By_Awaken),
    SKILL(BeOnBirth_Inc_Dp_Inc_DmgDec),
    SKILL(BeOnBirth_Inc_Dp_Lv),
    SKILL(BeOnBirth_Inc_Hp),
    SKILL(BeOnBirth_Inc_Hp_Ally),
    SKILL(BeOnBirth_Inc_Hp_By_Count),
    SKILL(BeOnBirth_Inc_Hp_By_OverCount),
    SKILL(BeOnBirth_IncAp),
    SKILL(BeOnBirth_IncAp_Ally_By_EnemyTanker),
    SKILL(BeOnBirth_IncAp_ArrangeX),
    SKILL(BeOnBirth_IncAp_By_Tanker),
    SKILL(BeOnBirth_IncAp_DecDotImmunity),
    SKILL(BeOnBirth_IncAp_DmgSpread_IncDmgInc),
    SKILL(BeOnBirth_IncAp_EarnMana_IncDmgInc),
    SKILL(BeOnBirth_IncAp_EnemyCount_More),
    SKILL(BeOnBirth_IncAp_EnemyCount_Under),
    SKILL(BeOnBirth_IncAp_ExtraHpShield),
    SKILL(BeOnBirth_IncAp_ExtraHpShield_IncDmgInc),
    SKILL(BeOnBirth_IncAp_Give_DelBuff_DelDotHeal_IncDmgInc),
    SKILL(BeOnBirth_IncAp_Give_DelBuff_DelHeal_IncDmgInc),
    SKILL(BeOnBirth_IncAp_GiveBurn),
    SKILL(BeOnBirth_IncAp_GiveBurnEx_IncDmgInc),
    SKILL(BeOnBirth_IncAp_GiveDecDotImmunity_IncDmgInc),
    SKILL(BeOnBirth_IncAp_GiveInfection_IncDmgInc),
    SKILL(BeOnBirth_IncAp_GiveStun_IncDmgInc),
    SKILL(BeOnBirth_IncAp_GiveWeaken_IncDmgInc),
    SKILL(BeOnBirth_IncAp_Hide),
    SKILL(BeOnBirth_IncAp_Inc_Ap),
    SKILL(BeOnBirth_IncAp_Inc_Ap_IncDmgInc),
    SKILL(BeOnBirth_IncAp_Inc_CriDmg),
    SKILL(BeOnBirth_IncAp_IncAp),
    SKILL(BeOnBirth_IncAp_IncCri),
    SKILL(BeOnBirth_IncAp_IncCri_IncDmgInc),
    SKILL(BeOnBirth_IncAp_IncCriDmg),
    SKILL(BeOnBirth_IncAp_IncDmgDec),
    SKILL(BeOnBirth_IncAp_IncDmgInc),
    SKILL(BeOnBirth_IncAp_IncDotDmg),
    SKILL(BeOnBirth_IncAp_IncHp),
    SKILL(BeOnBirth_IncAp_IncHp_Arrange_Supporter),
    SKILL(BeOnBirth_IncAp_Provoke),
    SKILL(BeOnBirth_IncAp_With_Arrange_Tanker),
    SKILL(BeOnBirth_IncAp_With_ArrangeX_Enemy),
    SKILL(BeOnBirth_IncCri_IncAp),
    SKILL(BeOnBirth_IncCri_IncCri),
    SKILL(BeOnBirth_IncCri_IncCriDmg),
    SKILL(BeOnBirth_IncCri_IncDmgDec),
    SKILL(BeOnBirth_IncCri_IncDmgInc),
    SKILL(BeOnBirth_IncCri_IncHp),
    SKILL(BeOnBirth_IncCriDmg_IncAp),
    SKILL(BeOnBirth_IncCriDmg_IncCri),
    SKILL(BeOnBirth_IncCriDmg_IncCriDmg),
    SKILL(BeOnBirth_IncCriDmg_IncDmgDec),
    SKILL(BeOnBirth_IncCriDmg_IncDmgInc),
    SKILL(BeOnBirth_IncCriDmg_IncHp),
    SKILL(BeOnBirth_IncDmgDec_IncDmgDec),
    SKILL(BeOnBirth_IncDmgDec_IncDmgInc),
    SKILL(BeOnBirth_IncDmgDec_IncHp),
    SKILL(BeOnBirth_IncDmgInc),
    SKILL(BeOnBirth_IncDmgInc_IncAp),
    SKILL(BeOnBirth_IncDmgInc_IncCri),
    SKILL(BeOnBirth_IncDmgInc_IncCriDmg),
    SKILL(BeOnBirth_IncDmgInc_IncDmgDec),
    SKILL(BeOnBirth_IncDmgInc_IncDmgInc),
    SKILL(BeOnBirth_IncDmgInc_IncHp),
    SKILL(BeOnBirth_IncDp),
    SKILL(BeOnBirth_IncDp_BanDebuff_BanDot),
    SKILL(BeOnBirth_IncDp_By_Supporter),
    SKILL(BeOnBirth_IncDp_CounterDelBuff_CounterDelHeal_IncDmgDec),
    SKILL(BeOnBirth_IncDp_ExtraHpShield),
    SKILL(BeOnBirth_IncDp_Inc_Dp),
    SKILL(BeOnBirth_IncDp_Provoke),
    SKILL(BeOnBirth_IncDp_Provoke_IncDmgDec),
    SKILL(BeOnBirth_IncDp_Revive),
    SKILL(BeOnBirth_IncDp_With_ArrangeX_Enemy),
    SKILL(BeOnBirth_IncDpP),
    SKILL(BeOnBirth_IncDpP_GiveBurnEx_IncDmgInc),
    SKILL(BeOnBirth_IncDpP_Inc_Ap_IncDmgInc),
    SKILL(BeOnBirth_IncDpP_IncAp),
    SKILL(BeOnBirth_IncDpP_IncDotDmg),
    SKILL(BeOnBirth_IncDpP_IncDotDmg_IncDmgInc),
    SKILL(BeOnBirth_IncDpP_Provoke),
    SKILL(BeOnBirth_IncHp),
    SKILL(BeOnBirth_IncHp_BanDebuff),
    SKILL(BeOnBirth_IncHp_BanDebuff_Mez_Dot),
    SKILL(BeOnBirth_IncHp_BanDebuff_Mez_Dot_IncDmgDec),
    SKILL(BeOnBirth_IncHp_By_Attacker),
    SKILL(BeOnBirth_IncHp_By_SupporterCount_Below),
    SKILL(BeOnBirth_IncHp_CounterDelBuff_CounterDelHeal_IncDmgDec),
    SKILL(BeOnBirth_IncHp_CounterRecovery),
    SKILL(BeOnBirth_IncHp_CounterRecovery_IncDmgDec),
    SKILL(BeOnBirth_IncHp_Dpbuff),
    SKILL(BeOnBirth_IncHp_Dpbuff_IncDmgDec),
    SKILL(BeOnBirth_IncHp_EnemyCount_Under),
    SKILL(BeOnBirth_IncHp_ExtraHpShield),
    SKILL(BeOnBirth_IncHp_IncDmgDec),
    SKILL(BeOnBirth_IncHp_IncDmgInc),
    SKILL(BeOnBirth_IncHp_IncHp),
    SKILL(BeOnBirth_IncHp_Link_By_SameY),
    SKILL(BeOnBirth_IncHp_Link_By_SameY_IncDmgDec),
    SKILL(BeOnBirth_IncHp_Provoke),
    SKILL(BeOnBirth_IncHp_Provoke_IncDmgDec),
    SKILL(BeOnBirth_IncHp_Revive),
    SKILL(BeOnBirth_IncHp_Revive_IncDmgDec),
    SKILL(BeOnBirth_IncHp_With_Arrange_Dealer),
    SKILL(BeOnBirth_IncHp_With_ArrangeY_Enemy),
    SKILL(BeOnBirth_IncReceiveDmgCri),
    SKILL(BeOnBirth_IncReceiveDmgHideNone),
    SKILL(BeOnBirth_IncRecovery_Inc_Hp),
    SKILL(BeOnBirth_Link_Ally),
    SKILL(BeOnBirth_Link_By_SameX),
    SKILL(BeOnBirth_Link_By_SameY),
    SKILL(BeOnBirth_Link_X_Ally),
    SKILL(BeOnBirth_Provoke),
    SKILL(BeOnBirth_Provoke_By_Turn),
    SKILL(BeOnBirth_Reduce_Need_ManaCount_1),
    SKILL(BeOnBirth_Reduce_Need_ManaCount_2),
    SKILL(BeOnBirth_Reduce_Need_ManaCount_3),
    SKILL(BeOnBirth_Reduce_Need_ManaCount_4),
    SKILL(BeOnBirth_SetHp),
    SKILL(BeOnBirth_SetHp_By_ArrangeY),
    SKILL(BeOnBirth_SetHp_With_ArrangeCount),
    SKILL(BeOnBirth_Sleep),
    SKILL(BeOnBirth_Stun_Infinite),
    SKILL(BeOnBirth_Target),
    SKILL(BeOnBirth_TargetOnly),
};

}  // namespace

// The span only points at MEMBERS and copies nothing. The table has static storage, so callers may
// keep the view for the whole run of the program.
std::span<const SkillEntry> OnBirthFamily() {
    return MEMBERS;
}

}  // namespace BattleEngine::Skills
