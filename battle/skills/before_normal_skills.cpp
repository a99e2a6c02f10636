// The hooks before a normal attack, and inside its damage formula.
// The shapes that several of them share come first, then the members in the order of their names.
#include "battle/engine/statuses/special_statuses.h"
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/hook.h"

namespace BattleEngine::Skills {
namespace {

// Gives a status to everyone in the attack's area.
template <AlteredStatusType TYPE>
struct GivesToAttacked : BeforeHook {
    // A reference member is bound to argument 0 and copies nothing, so a later write to that
    // argument shows here. The hooks below name their arguments in the same way.
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override {
        // The skill is shown before the status is given, and it is shown even when the area turns
        // out to be empty.
        Announce();
        Give(AttackArea(), TYPE, turns);
    }
};

// Stuns those in the attack's area who hold a status.
template <AlteredStatusType HELD>
struct StunsHolders : BeforeHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {STUN}; }
    // Those who hold HELD are picked from the area at this moment. With nobody holding it the
    // group is empty, and unlike GivesToAttacked this shape shows nothing.
    void Perform() override { Give(AttackArea().Holding(HELD), STUN, turns); }
};

// Gives a status to the ally area.
template <AlteredStatusType TYPE>
struct GivesToAllies : BeforeHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(AllyArea(), TYPE, turns); }
};

// Gives a status with a share to the ally area.
template <AlteredStatusType TYPE>
struct GivesShareToAllies : BeforeHook {
    int& turns = Number(0);
    float& share = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(AllyArea(), {TYPE, share}, turns); }
};

// Gives the owner a status with a share.
template <AlteredStatusType TYPE>
struct GainsShare : BeforeHook {
    int& turns = Number(0);
    // This shape takes arguments 0 and 1, so a skill derived from it must number its own from 2,
    // as BeBefNor_CriDmgbuff_Cribuff does.
    float& share = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override { Give(Self(), {TYPE, share}, turns); }
};

// Gives the owner a status with a whole number.
template <AlteredStatusType TYPE>
struct GainsAmount : BeforeHook {
    int& turns = Number(0);
    int& amount = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // The amount goes in as an int, where GainsShare passes a float. Keep the type of the field
    // when a skill moves from one shape to the other.
    void Perform() override { Give(Self(), {TYPE, amount}, turns); }
};

// Another skill, shown under its own name.
template <class Skill>
struct Announced : Skill {
    // Skill is a template parameter, so Announce must be reached through this-> for the compiler
    // to look it up in the base. The qualified Skill::Perform() is not a virtual call, so it runs
    // the wrapped version and does not come back here.
    void Perform() override {
        this->Announce();
        Skill::Perform();
    }
};

// Deletes a category from everyone in the attack's area.
template <Category CATEGORY>
struct DeletesFromAttacked : BeforeHook {
    void Perform() override {
        Announce();
        Delete(AttackArea(), CATEGORY);
    }
};

// Adds a share of AP while the owner holds a status.
template <AlteredStatusType HELD>
struct AddsWhileHolding : BeforeHook {
    float& added = Percentage(0);

    // The status is looked up when the formula runs, so one that was gained or lost since the
    // attack began counts as it stands then. With 200 AP and a share of 0.5 a holder adds 100, any
    // other owner 0.
    float AddedDamage(const BeChar&) const override { return Holds(Self(), HELD) ? Ap() * added : 0; }
};

// Adds a share of AP against a victim that holds a status.
template <AlteredStatusType HELD>
struct AddsAgainstHolder : BeforeHook {
    float& added = Percentage(0);

    // Here the victim is asked, not the owner, so one attack on several enemies can add damage to
    // some of them and nothing to the rest.
    float AddedDamage(const BeChar& victim) const override { return Holds(victim, HELD) ? Ap() * added : 0; }
};

// Adds a share of AP from the first attack on that meets an enemy whose active skill is cooling down, or is ready.
template <bool COOLING>
struct AddsAfterMeetingActiveSkill : BeforeHook {
    float& added = Percentage(0);
    // Perform only ever turns this on, and nothing in this class turns it off again. It belongs to
    // the hook object, so it outlasts the attack that set it.
    bool has_met = false;

    void Perform() override {
        Announce();
        for (const BeChar& enemy : AttackArea()) {
            const BeASkillBase* skill = ActiveSkillOf(enemy, OtherSide());
            // An enemy without an active skill gives a null pointer and counts neither as cooling
            // down nor as ready. The |= keeps an earlier meeting when the later enemies do not
            // match.
            has_met |= skill && skill->inCoolTime == COOLING;
        }
    }
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override {
        // The share goes to each hit, whoever the victim is, and not just to hits on the enemy
        // that was met. With 300 AP and a share of 0.2 that is 60 more base damage.
        if (has_met) hit.f_base_dmg += Ap() * added;
    }
};

// Wears down the shields in the attack's area, adds a share of AP, and once awakened gives a ban.
template <AlteredStatusType BAN>
struct WearsShieldsAndBans : BeforeHook {
    float& wear = Percentage(0);
    float& added = Percentage(1);
    int& turns = Number(2);

    void Perform() override {
        Announce();
        // Each enemy has its shields worn down and then gets its ban before the next enemy's turn
        // comes.
        for (BeChar& enemy : AttackArea()) {
            WearShields(enemy, OfMaxHp(wear));
            if (isFirstAwaken) Give(enemy, BAN, turns);
        }
    }
    // This has no test for the awakening: the added share works from the start, and only the ban
    // waits.
    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

// Links the companions in the owner's row or column.
template <Line LINE>
struct LinksLine : BeforeHook {
    int& turns = Number(0);
    float& decrease = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {LINK_SUB, LINK_MAIN}; }
    void Perform() override {
        Announce();
        // LINE is a pointer to a member function that picks a row or a column. The outer
        // parentheses are needed, because a call binds tighter than .* does.
        Link((Companions().Standing().*LINE)(Self()), decrease, turns);
    }
};

// For skills that raise the owner's AP by a share of its base AP.
struct RaisesOwnAp : BeforeHook {
    int& turns = Number(0);
    float& attack = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    // A helper and not an override: this type has no Perform of its own, so each skill built on it
    // decides when to call RaiseAp, or makes its own Give from the same two arguments. Further
    // arguments start at 2.
    void RaiseAp() { Give(Self(), {INC_AP, OfBaseAp(attack)}, turns); }
};

// The plainest form of added damage: a fixed share of AP against any victim. With 400 AP and a
// share of 0.25 it adds 100. The skills derived from it keep this formula or override the hook
// around it.
struct BeBefNor_AddDmg : BeforeHook {
    float& added = Percentage(0);

    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

// Counts the owner's own side.
struct BeBefNor_AddDmg_AllEnemy_With_EnemyCount : BeforeHook {
    float& added = Percentage(0);

    // Three standing members, 200 AP and a share of 0.1 add 3 * 20 = 60.
    float AddedDamage(const BeChar&) const override { return OwnList().Standing().Count() * (Ap() * added); }
};

struct BeBefNor_AddDmg_AllyShieldCount : BeforeHook {
    float& unused = Percentage(0);
    float& added = Percentage(1);

    float AddedDamage(const BeChar&) const override {
        int shields = 0;
        // Shields are counted, not shielded allies: two shields on one ally and one on another
        // make three, worth three shares of AP. Without a shield the loop leaves 0 and nothing is
        // added.
        for (const BeChar& ally : Allies()) shields += ally.GetAlteredStatusCount(SHIELDS);
        return shields * (Ap() * added);
    }
};

struct BeBefNor_AddDmg_By_Alive_Ally_Ap : BeforeHook {
    float& added = Percentage(0);

    // The base is the summed AP of those who still stand, not the owner's AP alone, so the bonus
    // shrinks as the side loses members. A total of 900 with a share of 0.1 adds 90.
    float AddedDamage(const BeChar&) const override { return OwnList().Standing().TotalAp() * added; }
};

// One share of AP for each fallen member of the own side, so 0 while nobody has fallen.
// BeBefNor_AddDmg_By_Ally_DeathCount differs from it by one share, though the names are nearly
// alike.
struct BeBefNor_AddDmg_By_Ally_Death_Count : BeforeHook {
    float& added = Percentage(0);

    float AddedDamage(const BeChar&) const override { return OwnList().Fallen().Count() * (Ap() * added); }
};

struct BeBefNor_AddDmg_By_Ally_DeathCount : BeforeHook {
    float& added = Percentage(0);

    // The + 1 makes the bonus work before the first death. With 200 AP and a share of 0.1, no
    // fallen member adds 20 and two add 60, where BeBefNor_AddDmg_By_Ally_Death_Count adds 0 and
    // 40.
    float AddedDamage(const BeChar&) const override { return (OwnList().Fallen().Count() + 1) * (Ap() * added); }
};

struct BeBefNor_AddDmg_By_Damaged : BeforeHook {
    float& added = Percentage(0);

    float AddedDamage(const BeChar& victim) const override {
        // The share is of the victim's maximum HP, not of the owner's AP, and it goes through
        // Capped before it is added. A hurt victim with a maximum of 10000 and a share of 0.05
        // gives 500 before Capped, an unhurt one nothing.
        return IsHurt(victim) ? Capped(victim.m_stat_max_HP * added) : 0;
    }
};

// The count runs on for the whole battle.
struct BeBefNor_AddDmg_By_DelDebuff_Mez_Dot_Count : BeforeHook {
    float& added = Percentage(0);
    int removed = 0;

    void Perform() override {
        Announce();
        // The number of statuses removed is added to the earlier ones. The formula must find this
        // sum ready, so the removal belongs in Perform.
        removed += Remove(Self(), AILMENTS);
    }
    // After two statuses removed at one attack and one at the next, removed is 3: with 100 AP and
    // a share of 0.5 each hit then gains 150.
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.f_base_dmg += (Ap() * added) * removed; }
};

using BeBefNor_AddDmg_By_Immortal = AddsWhileHolding<IMMORTAL>;

struct BeBefNor_AddDmg_By_RemainHp : BeforeHook {
    float& least_hp = Percentage(0);
    float& added = Percentage(1);

    // The limit itself still counts: with a least ratio of 0.5 an owner at exactly half its HP
    // adds the share, and one just below adds 0.
    float AddedDamage(const BeChar&) const override { return HpRatio(Self()) < least_hp ? 0 : Ap() * added; }
};

// One share of AP for each standing tanker on the own side. Tankers who have fallen drop out of
// the count at the next hit.
struct BeBefNor_AddDmg_By_TankerCount : BeforeHook {
    float& added = Percentage(0);

    float AddedDamage(const BeChar&) const override {
        return OwnList().Standing().OfClass(TANKER).Count() * (Ap() * added);
    }
};

struct BeBefNor_AddDmg_IgnoreDp : BeforeHook {
    float& added = Percentage(0);

    // AddTo must run for each hit, and |= sees to that. Written with ||, a flag that is already
    // set would skip the call and lose the damage. A flag set by another hook also stays set when
    // AddTo returns false.
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.b_ignore_dp |= AddTo(hit, Ap() * added); }
};

struct BeBefNor_AddDmg_IgnoreShield : BeforeHook {
    float& added = Percentage(0);

    // The same pattern as in BeBefNor_AddDmg_IgnoreDp, with the shield flag in place of the
    // defence flag.
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.b_ignore_shield |= AddTo(hit, Ap() * added); }
};

struct BeBefNor_AddDmg_Stun : BeforeHook {
    int& constant = Number(0);
    float& added = Percentage(1);
    int& turns = Number(2, AWAKENED);

    void Perform() override {
        Announce();
        if (isFirstAwaken) Give(AttackArea(), STUN, turns);
    }
    // The bonus grows with the HP that the victim has left. With a constant of 1, a victim at half
    // HP, 200 AP and a share of 0.4 it is 0.4 * 1.5 * 200 = 120, and against a victim at full HP
    // it is 160.
    float AddedDamage(const BeChar& victim) const override { return added * ((constant + HpRatio(victim)) * Ap()); }
};

using BeBefNor_AddDmg_Target = AddsWhileHolding<TARGET>;
using BeBefNor_AddDmg_With_ActiveNonUse = AddsAfterMeetingActiveSkill<false>;
using BeBefNor_AddDmg_With_ActiveUse = AddsAfterMeetingActiveSkill<true>;

// The added damage is shared among those who stand in the area at the attack's first hit.
struct BeBefNor_AddDmg_With_Aoe_By_EnemyCount_Stun : BeforeHook {
    float& added = Percentage(0);
    int& turns = Number(1);
    // Empty means that this attack has not counted its targets yet. A plain 0 could not say that,
    // since 0 is also a possible count.
    std::optional<int> count;

    StatusTypes appliableAlteredStatus() const override { return Awakened({STUN}); }
    void Perform() override {
        if (isFirstAwaken) Give(AttackArea(), STUN, turns);
    }
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override {
        // The count is taken once around the last target's position and then reused. With 300 AP,
        // a share of 0.6 and three targets each hit adds 60, and it stays 60 if one of the three
        // falls while the attack goes on.
        if (!count) {
            count =
                GetAoeTargetsCount(enemyAoeId(), Self().m_side, BE_CHAR_SIDE::ENEMY, Self().m_last_target->position());
        }
        // This test keeps a count of 0 from becoming a division by zero. The hit then keeps its
        // damage as it was.
        if (*count >= 1) hit.f_base_dmg += (Ap() * added) / *count;
    }
    // Without this reset the count of the first attack would serve for the later ones too, however
    // many enemies were left.
    void OnAfterNormalSkillCast(MSkillDesc&) override { count.reset(); }
};

using BeBefNor_AddDmg_With_Ap_By_Burn = AddsAgainstHolder<BURN>;
using BeBefNor_AddDmg_With_Ap_By_Freezing = AddsAgainstHolder<FREEZING>;

struct BeBefNor_AddDmg_With_ArrangeY : BeforeHook {
    AoeFlags& rows = Rows(0);
    float& added = Percentage(1);

    float AddedDamage(const BeChar& victim) const override {
        // The test is made for each victim, so of several enemies hit by one attack only those in
        // the flagged rows take the extra share.
        return CheckYAoePosition(rows, victim) ? Ap() * added : 0;
    }
};

struct BeBefNor_AddDmg_With_ArrangeY_Alone : BeforeHook {
    float& added = Percentage(0);
    // Worked out anew in each Perform and read by the formula for each hit. The deaths that the
    // attack itself causes therefore do not change the answer halfway.
    bool all_stand_alone = false;

    void Perform() override {
        Announce();
        const auto has_company = [&](const BeChar& enemy) { return Opponents().InRowOf(enemy).Without(enemy).Any(); };
        // One attacked enemy with a neighbour in its row is enough to lose the bonus against all
        // of them. An area in which nobody stands gives true, since nobody with company is found.
        all_stand_alone = !AttackArea().Standing().Where(has_company).Any();
    }
    float AddedDamage(const BeChar&) const override { return all_stand_alone ? Ap() * added : 0; }
};

// Only a birth skill can give it its share; from a table row it adds nothing.
struct BeBefNor_AddDmg_With_Hide : BeforeHook {
    // A value of its own and not a reference to an argument, because TakeLoan has to write it.
    // Until a loan arrives it is 0, and so is the added damage.
    float added = 0;

    void TakeLoan(const Loan& loan) override { added = loan.share; }
    float AddedDamage(const BeChar&) const override { return Self().isHide() ? Ap() * added : 0; }
};

// Damage measured by the victim's maximum HP, for victims that hold BURN_EX. A victim that holds
// BURN and not BURN_EX gives 0, since the two are separate statuses.
struct BeBefNor_AddDmg_With_MaxHp_By_BurnEx : BeforeHook {
    float& added = Percentage(0);

    float AddedDamage(const BeChar& victim) const override {
        return Holds(victim, BURN_EX) ? Capped(victim.m_stat_max_HP * added) : 0;
    }
};

struct BeBefNor_AddDmg_With_Round : BeforeHook {
    float& added = Percentage(0);

    // The bonus rises with the battle: with 200 AP and a share of 0.1 it is 20 in round 1 and 100
    // in round 5.
    float AddedDamage(const BeChar&) const override { return (Ap() * added) * Round(); }
};

struct BeBefNor_AddDmg_With_StatusCount : BeforeHook {
    float& added = Percentage(0);

    // Each entry in the owner's status list counts, helpful or harmful. Four of them with 200 AP
    // and a share of 0.1 add 80, so a cleanse of the owner lowers this damage.
    float AddedDamage(const BeChar&) const override { return Self().m_l_altered_status.size() * (Ap() * added); }
};

struct BeBefNor_AddDotTurn_With_Dot : BeforeHook {
    int& turns = Number(0);

    void Perform() override {
        Announce();
        // This lengthens what the enemies already hold and gives nothing new, so it has no status
        // to declare.
        Lengthen(AttackArea(), Category::DOT, turns);
    }
};

struct BeBefNor_Apbuff : RaisesOwnAp {
    void Perform() override {
        Announce();
        RaiseAp();
    }
};

struct BeBefNor_Apbuff_Ally : BeforeHook {
    int& turns = Number(0);
    float& attack = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        Announce();
        // The amount is worked out once, before the statuses are handed out, so each ally gets the
        // same raise whatever its own AP is.
        Give(AllyArea(), {INC_AP, OfBaseAp(attack)}, turns);
    }
};

struct BeBefNor_Apbuff_AllyCount : BeforeHook {
    float& attack = Percentage(0);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        const int standing = OwnList().Standing().Count();
        // The product is rounded once, at the end. Three standing, a base AP of 105 and a share of
        // 0.5 give 157.5, rounded up to 158. Rounding each member's part first would give 159, and
        // a replay would then differ.
        if (standing > 0) Give(Self(), {INC_AP, RoundUp(standing * (BaseAp() * attack))}, WHOLE_BATTLE);
    }
};

struct BeBefNor_Apbuff_AllyDeathCount : RaisesOwnAp {
    void Perform() override {
        const int fallen = OwnList().Fallen().Count();
        // The fallen must be counted before the gift, and a count of 0 gives no status at all, not
        // one with a value of 0.
        if (fallen > 0) Give(Self(), {INC_AP, RoundUp(fallen * (BaseAp() * attack))}, turns);
    }
};

struct BeBefNor_Apbuff_By_Hide : BeforeHook {
    float& attack = Percentage(0);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        // The owner must be hidden at the moment of the attack. Once given, the raise is meant for
        // the whole battle and does not ask again.
        if (Self().isHide()) Give(Self(), {INC_AP, OfBaseAp(attack)}, WHOLE_BATTLE);
    }
};

struct BeBefNor_Apbuff_Dpbuff_With_DeathCount : RaisesOwnAp {
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP, INC_DP}; }
    void Perform() override {
        // Without a death neither status is given, so the owner never holds an empty raise from
        // this skill.
        if (DeathCount() == 0) return;
        Give(Self(), {INC_AP, RoundUp((BaseAp() * attack) * DeathCount())}, turns);
        // AP is a share and is rounded up, while defence is a whole number for each death: 3
        // deaths with an argument of 20 give 60. The product goes through WrapMul, because the
        // overflow of a plain int product is undefined in C++.
        Give(Self(), {INC_DP, WrapMul(DeathCount(), defence)}, turns);
    }
};

struct BeBefNor_Apbuff_DpPbuff : RaisesOwnAp {
    int& penetration_turns = Number(2);
    int& penetration = Number(3);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP, INC_DP_P}; }
    void Perform() override {
        Announce();
        RaiseAp();
        // The penetration has its own turns, so it can run out before or after the AP raise.
        Give(Self(), {INC_DP_P, penetration}, penetration_turns);
    }
};

struct BeBefNor_Apbuff_EnemyCount : BeforeHook {
    int& turns = Number(0);
    int& times_plus_enemies = Number(1);
    float& attack = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        // The argument is the number of steps plus the number of enemies, so fewer enemies mean a
        // larger raise. An argument of 5 against 2 enemies gives 3 steps, against 4 enemies 1
        // step.
        const int times = WrapSub(times_plus_enemies, m_bc->GetOppositeSideCharList(Self(), false).size());
        // With as many enemies as the argument or more, times is 0 or negative and nothing is
        // given. The test keeps the raise from turning into a loss.
        if (times >= 1) Give(Self(), {INC_AP, RoundUp(attack * WrapMul(BaseAp(), times))}, turns);
    }
};

struct BeBefNor_Apbuff_GiveBurn_Ally : BeforeHook {
    int& turns = Number(0);
    float& attack = Percentage(1);
    int& giving_turns = Number(2, AWAKENED);
    float& burn = Percentage(3, AWAKENED);
    int& defence = Number(4, AWAKENED);
    int& burn_turns = Number(5, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_AP}, {GIVE_BURN}); }
    void Perform() override {
        // Two lengths are in play: burn_turns goes into the status itself, for the burn that it
        // hands on, and giving_turns is how long the ally holds the status. Swapping them would
        // still compile, as both are ints.
        const Status giving = Status(GIVE_BURN, burn_turns, {.share = burn, .amount = defence});
        for (BeChar& ally : AllyArea()) {
            Give(ally, {INC_AP, OfBaseAp(attack)}, turns);
            if (isFirstAwaken) Give(ally, giving, giving_turns);
        }
    }
};

struct BeBefNor_Apbuff_Hide_Ally : BeforeHook {
    int& turns = Number(0);
    float& attack = Percentage(1);
    int& hide_turns = Number(2, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_AP}, {HIDE}); }
    void Perform() override {
        for (BeChar& ally : AllyArea()) {
            // Both gifts go to one ally before the next ally's turn. Two separate passes would
            // change the order in which the statuses are given.
            Give(ally, {INC_AP, OfBaseAp(attack)}, turns);
            if (isFirstAwaken) Give(ally, HIDE, hide_turns);
        }
    }
};

struct BeBefNor_Apbuff_Recovery_With_Round : RaisesOwnAp {
    float& recovery = Percentage(2);

    void Perform() override {
        Announce();
        // Round and base AP are multiplied as whole numbers, and the share and the rounding come
        // last. Round 3 with a base AP of 101 and a share of 0.25 gives 303 * 0.25 = 75.75, so 76.
        Give(Self(), {INC_AP, RoundUp(attack * WrapMul(Round(), BaseAp()))}, turns);
        // The heal grows with the round in the same way: round 3, a maximum HP of 1000 and a share
        // of 0.25 heal 750.
        Heal(Self(), RoundUp(recovery * WrapMul(Round(), MaxHp())));
    }
};

// A raid boss has several active skills, whose order changes: the one that is found first counts for good.
struct BeBefNor_Apbuff_UseActive : RaisesOwnAp {
    // Lives as long as the hook, so that later attacks ask the same skill and do not search again.
    Kept<BeASkillBase> active_skill;

    void Perform() override {
        // The search runs only while nothing is kept. If it finds no skill, it is tried again at
        // the next attack.
        if (!active_skill) active_skill = ActiveSkillOf(Self(), Self().m_side);
        // The second null test is needed, since the search above may have found nothing. The raise
        // comes only while the kept skill is cooling down.
        if (active_skill && active_skill->inCoolTime) RaiseAp();
    }
};

struct BeBefNor_Apbuff_With_DeathCount : RaisesOwnAp {
    void Perform() override {
        // Here the deaths are multiplied in before the rounding, as in
        // BeBefNor_Apbuff_Dpbuff_With_DeathCount, but defence is left alone.
        if (DeathCount() > 0) Give(Self(), {INC_AP, RoundUp((BaseAp() * attack) * DeathCount())}, turns);
    }
};

struct BeBefNor_Apbuff_With_HasBurn : RaisesOwnAp {
    void Perform() override {
        // It is the owner's own BURN that counts. BeBefNor_Burn_Ally can put one on its own side.
        if (Holds(Self(), BURN)) RaiseAp();
    }
};

struct BeBefNor_Apbuff_With_ShieldCount : RaisesOwnAp {
    void Perform() override {
        Announce();
        // The values of the SHIELD_COUNT statuses are summed, so one status with a value of 3
        // weighs as much as three with a value of 1.
        const int guards = Self().SumOfValues(SHIELD_COUNT);
        // This one rounds first and multiplies afterwards: a base AP of 105 with a share of 0.5
        // becomes 53, and 3 guards make 159. The skills that count allies or deaths would reach
        // 158 from the same numbers, so do not fold them into one helper.
        if (guards != 0) Give(Self(), {INC_AP, WrapMul(RoundUp(BaseAp() * attack), guards)}, turns);
    }
};

struct BeBefNor_Apbuff_With_TargetAlone : RaisesOwnAp {
    void Perform() override {
        Announce();
        // Exactly one enemy in the area is wanted: an empty area gives no raise either.
        if (AttackArea().Count() == 1) RaiseAp();
    }
};

struct BeBefNor_Apdebuff : BeforeHook {
    int& turns = Number(0);
    float& attack = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {DEC_AP}; }
    void Perform() override {
        Announce();
        // The cut is worked out once before it is given, so each enemy in the area loses the same
        // amount, whatever its own AP is.
        Give(AttackArea(), {DEC_AP, OfBaseAp(attack)}, turns);
    }
};

struct BeBefNor_Apdebuff_With_Supporter : BeBefNor_Apdebuff {
    void Perform() override {
        Announce();
        // The cut falls on the owner and not on the supporter. Several supporters in the area
        // still give it just once.
        if (AttackArea().OfClass(SUPPORTER).Any()) Give(Self(), {DEC_AP, OfBaseAp(attack)}, turns);
    }
};

using BeBefNor_BanCounterEnemy = GivesToAttacked<BAN_COUNTER_ENEMY>;

struct BeBefNor_BanCounterEnemy_DpPbuff : BeBefNor_BanCounterEnemy {
    int& penetration_turns = Number(1);
    int& penetration = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {BAN_COUNTER_ENEMY, INC_DP_P}; }
    void Perform() override {
        // The base version already shows the skill, so a second Announce here would show it twice.
        BeBefNor_BanCounterEnemy::Perform();
        Give(Self(), {INC_DP_P, penetration}, penetration_turns);
    }
};

using BeBefNor_BanHeal = GivesToAttacked<BAN_HEAL>;

struct BeBefNor_Bleeding_DecDotImmunity : BeforeHook {
    int& turns = Number(0);
    float& bleeding = Percentage(1);
    float& weakness = Percentage(2, AWAKENED);
    int& weakness_turns = Number(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({BLEEDING}, {DEC_DOT_IMMUNITY}); }
    void Perform() override {
        Announce();
        // Worked out before the loop, so each enemy gets the same tick, whatever the statuses
        // given on the way may change.
        const int tick = OfMyAp(bleeding);
        for (BeChar& enemy : AttackArea()) {
            Give(enemy, {BLEEDING, tick}, turns);
            if (isFirstAwaken) Give(enemy, {DEC_DOT_IMMUNITY, weakness}, weakness_turns);
        }
    }
};

struct BeBefNor_Bleeding_Weaken : BeforeHook {
    int& turns = Number(0);
    float& bleeding = Percentage(1);
    int& weaken_turns = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING, WEAKEN}; }
    void Perform() override {
        Announce();
        const int tick = OfMyAp(bleeding);
        for (BeChar& enemy : AttackArea()) {
            Give(enemy, {BLEEDING, tick}, turns);
            // WEAKEN follows BLEEDING on the same enemy and has its own length. Neither gift
            // depends on the awakening.
            Give(enemy, WEAKEN, weaken_turns);
        }
    }
};

struct BeBefNor_Burn_Ally : BeforeHook {
    int& turns = Number(0);
    float& burn = Percentage(1);
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {BURN}; }
    void Perform() override {
        Announce();
        // The burn goes to the owner's own side. This pairs with BeBefNor_Apbuff_With_HasBurn,
        // which raises the AP of an owner that holds BURN.
        Give(AllyArea(), Burn(OfMyAp(burn), defence), turns);
    }
};

struct BeBefNor_BurnEx_By_Burn : BeforeHook {
    int& turns = Number(0);
    float& burn = Percentage(1);
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {BURN_EX}; }
    void Perform() override {
        Announce();
        // Only enemies that hold BURN already are picked, and they get BURN_EX, which is another
        // status. If nobody burns, the skill is still shown but gives nothing.
        Give(AttackArea().Holding(BURN), BurnEx(OfMyAp(burn), defence), turns);
    }
};

struct BeBefNor_BurnEx_IncDotDmg : BeforeHook {
    int& turns = Number(0);
    int& boost_turns = Number(1, AWAKENED);
    float& burn = Percentage(2);
    int& defence = Number(3);
    float& boost = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({BURN_EX}, {INC_DOT_DMG}); }
    void Perform() override {
        Announce();
        // The boost comes first, so the owner already holds it when the burn is given in the next
        // step.
        if (isFirstAwaken) Give(Self(), {INC_DOT_DMG, boost}, boost_turns);
        Give(AttackArea(), BurnEx(OfMyAp(burn), defence), turns);
    }
};

using BeBefNor_CounterRecovery_Ally = Announced<GivesShareToAllies<COUNTER_RECOVERY>>;

struct BeBefNor_Cri_By_Bleeding : BeforeHook {
    // The |= leaves a critical that another hook has forced in place when this victim does not
    // bleed. No damage is added here.
    void OnBeforeDamageFormula(BeChar& victim, WorkingHit& hit) override { hit.b_must_cri |= Holds(victim, BLEEDING); }
};

using BeBefNor_Cribuff = Announced<GainsShare<INC_CRI>>;
using BeBefNor_Cribuff_Ally = GivesShareToAllies<INC_CRI>;

struct BeBefNor_Cribuff_CriDmgBuff_Ally : BeforeHook {
    int& turns = Number(0);
    float& critical = Percentage(1);
    float& critical_damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_CRI, INC_CRI_DMG}; }
    void Perform() override {
        for (BeChar& ally : AllyArea()) {
            Give(ally, {INC_CRI, critical}, turns);
            Give(ally, {INC_CRI_DMG, critical_damage}, turns);
        }
    }
};

using BeBefNor_CriDmgBuff = GainsShare<INC_CRI_DMG>;
using BeBefNor_CriDmgbuff_Ally = GivesShareToAllies<INC_CRI_DMG>;

struct BeBefNor_CriDmgbuff_Cribuff : BeBefNor_CriDmgBuff {
    float& critical = Percentage(2, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_CRI_DMG}, {INC_CRI}); }
    void Perform() override {
        BeBefNor_CriDmgBuff::Perform();
        // The critical raise uses the turns of the base class, so both statuses have the same
        // length and the skill needs just one more argument.
        if (isFirstAwaken) Give(Self(), {INC_CRI, critical}, turns);
    }
};

// Curses the hurt in the name of the side's boss, who takes the backlash. Without a boss the curse has no giver.
struct BeBefNor_Curse_With_MaxHp_InitASkill : BeforeHook {
    int& turns = Number(0);
    float& backlash = Percentage(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {CURSE}; }
    void Perform() override {
        Announce();
        const BeChar* boss = Allies().Boss();
        // Those already hurt are picked before the first curse is given, so nothing done in the
        // loop can add to the group.
        const Group hurt = AttackArea().Standing().Where(IsHurt);
        const int tick = OfMyAp(damage);
        for (BeChar& enemy : hurt) {
            // Each enemy needs a status object of its own, because the giver's id is written into
            // it below.
            AlteredStatus& curse = NewStatus(CURSE, {.share = backlash});
            AddAlteredStatusDesc(enemy, curse, tick, turns, CastDesc());
            curse.m_n_affect_char_inst_id = boss ? boss->instanceId : 0;
        }
        // The other side's active skills are made ready only if at least one enemy was cursed. An
        // attack on unhurt enemies alone leaves them as they are.
        if (hurt.Any()) ReadyActiveSkills(OtherSide());
    }
};

struct BeBefNor_DecDotImmunity : BeforeHook {
    int& turns = Number(0);
    float& weakness = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DOT_IMMUNITY}; }
    void Perform() override {
        Announce();
        Give(AttackArea(), {DEC_DOT_IMMUNITY, weakness}, turns);
    }
};

struct BeBefNor_DecDp_AddDmg : BeforeHook {
    int& turns = Number(0);
    int& defence = Number(1);
    float& added = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    void Perform() override {
        Announce();
        Give(AttackArea(), {DEC_DP, defence}, turns);
    }
    // The share does not ask whether the defence cut took hold: it is added against any victim of
    // the attack.
    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

struct BeBefNor_DecreaseTurnCount_AllGood : BeforeHook {
    int& level = Number(0);

    void Perform() override {
        Announce();
        // The reach is a list of the opposite side and not the attack's area. An owner below the
        // argument's level takes 1 turn off, one at that level or above takes 2: with an argument
        // of 30, level 29 gives 1 and level 30 gives 2.
        Shorten(m_bc->GetOppositeSideCharList(Self(), true), {Category::GOOD_EFFECT, Category::EXCEPTION},
                Self().m_stat_lv < level ? 1 : 2);
    }
};

struct BeBefNor_DecShield_AddDmg : BeforeHook {
    float& wear = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        Announce();
        // The wear is one amount, worked out before it is handed to the whole area. It is spent in
        // Perform, ahead of the formula.
        WearShields(AttackArea(), OfMaxHp(wear));
    }
    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

using BeBefNor_DecShield_AddDmg_BanCounterEnemy = WearsShieldsAndBans<BAN_COUNTER_ENEMY>;
using BeBefNor_DecShield_AddDmg_BanHeal = WearsShieldsAndBans<BAN_HEAL>;

struct BeBefNor_DecShield_AddDmg_With_EnemyHpRemainRate : BeBefNor_DecShield_AddDmg {
    int& constant = Number(2);
    float& more_added = Percentage(3);

    void OnBeforeDamageFormula(BeChar& victim, WorkingHit& hit) override {
        // An override replaces the inherited hook, so the plain share has to be added here as
        // well. With 200 AP, added 0.5, more_added 0.25, a constant of 1 and a victim at half HP,
        // the parts are 100 and 0.25 * 300 = 75, together 175 once awakened and 100 before.
        hit.f_base_dmg += Ap() * added + (isFirstAwaken ? more_added * (Ap() * (constant + HpRatio(victim))) : 0);
    }
};

struct BeBefNor_DecTurnCount : BeforeHook {
    int& turns = Number(0);

    void Perform() override {
        Announce();
        // The same categories as in BeBefNor_DecreaseTurnCount_AllGood, but here the argument says
        // how many turns go, and only the attack's area is touched.
        Shorten(AttackArea(), {Category::GOOD_EFFECT, Category::EXCEPTION}, turns);
    }
};

using BeBefNor_DelAllGood = DeletesFromAttacked<Category::GOOD_EFFECT>;
using BeBefNor_DelAllShield = DeletesFromAttacked<Category::SHIELD>;

struct BeBefNor_DelBerserker_By_Round : BeforeHook {
    int& first_round = Number(0);

    void Perform() override {
        // This comes before Announce, so the skill stays unseen in the early rounds. With an
        // argument of 5 it acts at each attack from round 5 on.
        if (Round() < first_round) return;
        Announce();
        Remove(OtherList(), BERSERKER);
    }
};

using BeBefNor_DelBuff = DeletesFromAttacked<Category::BUFF>;

struct BeBefNor_DelConnect : BeforeHook {
    void Perform() override {
        Announce();
        // Just the first target of each entry loses its connection, not everyone whom the area
        // covers.
        for (const SkillTarget& target : AttackTargets()) Delete(target.m_first_target, Category::CONNECT);
    }
};

struct BeBefNor_DelConnect_AddDmg_IgnoreDp_Freezing : BeBefNor_DelConnect {
    float& added = Percentage(0);
    int& turns = Number(1, AWAKENED);
    int& penetration = Number(2, AWAKENED);
    float& more_added = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({FREEZING}); }
    void Perform() override {
        BeBefNor_DelConnect::Perform();
        if (isFirstAwaken) Give(AttackArea(), FREEZING, turns);
    }
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override {
        // The penetration is added on top of what the hit already carries, and only when AddTo
        // returns true: 10 with an argument of 15 becomes 25. Both shares go in as one sum, so 200
        // AP with 0.5 and 0.25 give 150 in a single call.
        if (AddTo(hit, Ap() * added + Ap() * more_added)) hit.n_extra_dp_p = WrapAdd(hit.n_extra_dp_p, penetration);
    }
};

struct BeBefNor_DelConnect_Dpbuff_SameX : BeBefNor_DelConnect {
    int& turns = Number(0, AWAKENED);
    int& defence = Number(1, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DP}); }
    void Perform() override {
        BeBefNor_DelConnect::Perform();
        // The attack's area plays no part here: the raise goes to the allies in the owner's own
        // column.
        if (isFirstAwaken) Give(Allies().InColumnOf(Self()), {INC_DP, defence}, turns);
    }
};

struct BeBefNor_DelDebuff_DelDot_Ally : BeforeHook {
    void Perform() override { Cleanse(AllyArea()); }
};

struct BeBefNor_DelDebuff_Dot_Mez : BeforeHook {
    void Perform() override {
        Announce();
        Remove(Self(), AILMENTS);
    }
};

struct BeBefNor_DelDebuff_Dot_Mez_With_ExtraHpShield : BeforeHook {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    void Perform() override {
        Announce();
        // The order of the tests matters. Without a best ally nothing is removed and no shield is
        // given. Otherwise Remove does its work inside the condition, and the shield comes only if
        // it found nothing to take away.
        if (BestAlly() && Remove(AllyArea(), AILMENTS) == 0) Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, turns);
    }
};

struct BeBefNor_DelDebuff_SameY_Ally : BeforeHook {
    void Perform() override {
        Announce();
        // Only the DEBUFF category goes, and only from those standing in the owner's row.
        Delete(OwnList().Standing().InRowOf(Self()), Category::DEBUFF);
    }
};

struct BeBefNor_DelProvokeLink_AddDmg : BeBefNor_AddDmg {
    void Perform() override {
        Announce();
        // The links and provocations go before the hits are worked out. The flat share comes from
        // BeBefNor_AddDmg and does not depend on whether anything was removed.
        Remove(AttackArea(), {LINK_MAIN, LINK_SUB, PROVOKE});
    }
};

struct BeBefNor_DelProvokeLink_AddDmg_IgnoreShield : BeBefNor_DelProvokeLink_AddDmg {
    void Perform() override {
        // The removal waits for the awakening, and so does the showing, which the base version
        // does. The damage and the shield flag below work without it.
        if (isFirstAwaken) BeBefNor_DelProvokeLink_AddDmg::Perform();
    }
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.b_ignore_shield |= AddTo(hit, Ap() * added); }
};

using BeBefNor_DelShield = DeletesFromAttacked<Category::SHIELD>;

// Deletes no shield.
struct BeBefNor_DelShield_AddDmg_BanHeal : BeBefNor_AddDmg {
    int& turns = Number(1);

    void Perform() override {
        // Only the ban waits for the awakening. The share of AP inherited from BeBefNor_AddDmg is
        // added either way.
        if (!isFirstAwaken) return;
        Announce();
        Give(AttackArea(), BAN_HEAL, turns);
    }
};

struct BeBefNor_DelShield_IgnoreDp : BeBefNor_DelShield {
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.b_ignore_dp = true; }
};

// Each curse runs out now and deals its damage.
struct BeBefNor_Dismiss_Curse : BeforeHook {
    void Perform() override {
        Announce();
        // The whole other side is covered and not just those attacked. The std::nullopt stands
        // where the other calls of Shorten pass a number of turns.
        Shorten(OtherList(), CURSE, std::nullopt);
    }
};

using BeBefNor_DmgDecbuff = GainsShare<INC_DMG_DEC>;

struct BeBefNor_DmgIncbuff_With_BuffCount : GainsShare<INC_DMG_INC> {
    void Perform() override {
        // The argument is a share for each buff: three buffs at 0.1 give 0.3. The count is taken
        // before the new status is given, so that one is not in it. Without a buff the status is
        // still given, with a share of 0.
        Give(Self(), {INC_DMG_INC, Self().GetAlteredStatusCount(Category::BUFF) * share}, turns);
    }
};

using BeBefNor_DmgSpread_Ally = GivesToAllies<DMG_SPREAD>;

struct BeBefNor_DmgSpread_By_SameX_Ally : BeforeHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {DMG_SPREAD}; }
    void Perform() override {
        Announce();
        // Picked by the owner's column, wherever the attack lands.
        Give(Allies().InColumnOf(Self()), DMG_SPREAD, turns);
    }
};

struct BeBefNor_DmgSpread_By_SameX_Ally_DpPbuff : BeBefNor_DmgSpread_By_SameX_Ally {
    int& penetration_turns = Number(1);
    int& penetration = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {DMG_SPREAD, INC_DP_P}; }
    void Perform() override {
        BeBefNor_DmgSpread_By_SameX_Ally::Perform();
        Give(Self(), {INC_DP_P, penetration}, penetration_turns);
    }
};

using BeBefNor_Dpbuff = GainsAmount<INC_DP>;

struct BeBefNor_Dpbuff_AllyDeathCount : GainsAmount<INC_DP> {
    void Perform() override {
        const int fallen = OwnList().Fallen().Count();
        // Each fallen member is worth the whole amount, so 2 fallen with an amount of 30 give 60.
        if (fallen > 0) Give(Self(), {INC_DP, WrapMul(amount, fallen)}, turns);
    }
};

struct BeBefNor_Dpdebuff : BeforeHook {
    int& turns = Number(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    void Perform() override { Give(AttackArea(), {DEC_DP, defence}, turns); }
};

struct BeBefNor_Dpdebuff_AddDmg : BeBefNor_Dpdebuff {
    // Arguments 0 and 1 belong to the defence cut in the base. BeBefNor_Dpdebuff_AddDmg_Burn
    // builds on this in turn and starts at 3.
    float& added = Percentage(2);

    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

struct BeBefNor_Dpdebuff_AddDmg_Burn : BeBefNor_Dpdebuff_AddDmg {
    int& burn_turns = Number(3, AWAKENED);
    float& burn = Percentage(4, AWAKENED);
    int& burn_defence = Number(5, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({DEC_DP}, {BURN}); }
    // This does not call the base version but gives the defence cut itself, so that each enemy
    // gets the cut and the burn one after the other. Calling the base as well would give the cut
    // twice.
    void Perform() override {
        const int tick = OfMyAp(burn);
        for (BeChar& enemy : AttackArea()) {
            Give(enemy, {DEC_DP, defence}, turns);
            if (isFirstAwaken) Give(enemy, Burn(tick, burn_defence), burn_turns);
        }
    }
};

struct BeBefNor_DpDebuff_AddDmg_With_DecHpRate : BeBefNor_Dpdebuff {
    int& constant = Number(2);
    float& added = Percentage(3);

    float AddedDamage(const BeChar& victim) const override {
        // The bonus grows with the HP that the victim has lost, the reverse of
        // BeBefNor_AddDmg_Stun. With a constant of 1, a victim at a quarter of its HP, 200 AP and
        // a share of 0.2 it is 0.2 * 1.75 * 200 = 70, and at full HP 40.
        return added * ((constant + (1 - HpRatio(victim))) * Ap());
    }
};

struct BeBefNor_DpPbuff_AddDmg : GainsAmount<INC_DP_P> {
    float& added = Percentage(2);

    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

struct BeBefNor_DpPbuff_Ally : BeforeHook {
    int& turns = Number(0);
    int& penetration = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP_P}; }
    void Perform() override { Give(AllyArea(), {INC_DP_P, penetration}, turns); }
};

struct BeBefNor_EarnMana_By_Target_None_AllyCount : BeforeHook {
    void Perform() override {
        // An owner that holds TARGET earns nothing. Otherwise the number of standing members is
        // the amount: four standing earn 4.
        if (!Holds(Self(), TARGET)) EarnMana(OwnList().Standing().Count());
    }
};

struct BeBefNor_ExtraHpShield : BeforeHook {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    void Perform() override {
        Announce();
        Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, turns);
    }
};

struct BeBefNor_ExtraHpShield_DelConnect : BeBefNor_ExtraHpShield {
    void Perform() override {
        BeBefNor_ExtraHpShield::Perform();
        // The shield is given in either case, and the connections in the attack's area go only
        // once the skill is awakened.
        if (isFirstAwaken) Delete(AttackArea(), Category::CONNECT);
    }
};

using BeBefNor_Freezing = GivesToAttacked<FREEZING>;

struct BeBefNor_Freezing_By_Dot : BeBefNor_Freezing {
    void Perform() override {
        Announce();
        // The base would freeze the whole area, so its Perform is not called, and Announce has to
        // be repeated here. Any status of the DOT category makes an enemy eligible.
        Give(AttackArea().Holding(Category::DOT), FREEZING, turns);
    }
};

struct BeBefNor_GiveBurnEx_Ally : BeforeHook {
    int& turns = Number(0);
    int& burn_turns = Number(1);
    float& burn = Percentage(2);
    int& defence = Number(3);

    StatusTypes appliableAlteredStatus() const override { return {GIVE_BURN_EX}; }
    void Perform() override {
        Announce();
        // As in BeBefNor_Apbuff_GiveBurn_Ally, burn_turns belongs to the burn that is handed on
        // and turns to the ally's hold on the status.
        Give(AllyArea(), Status(GIVE_BURN_EX, burn_turns, {.share = burn, .amount = defence}), turns);
    }
};

struct BeBefNor_GiveInfection_Ally : BeforeHook {
    int& turns = Number(0);
    int& infection_turns = Number(1);
    float& infection = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {GIVE_INFECTION}; }
    void Perform() override {
        Announce();
        // An infection has a share and a length but no defence value, so no amount is set.
        Give(AllyArea(), Status(GIVE_INFECTION, infection_turns, {.share = infection}), turns);
    }
};

// The owner's HP decides, not the receiver's.
struct BeBefNor_Heal_Apbuff_By_RemainHp : BeforeHook {
    float& heals_from = Percentage(0);
    int& turns = Number(1);
    float& buffs_below = Percentage(2);
    float& heal = Percentage(3);
    float& attack = Percentage(4);

    StatusTypes appliableAlteredStatus() const override { return {HEAL, INC_AP}; }
    void Perform() override {
        Announce();
        const Group allies = AllyArea();
        // The heal is tested first and wins where both ranges overlap. With 0.5 and 0.3 as limits
        // an owner at 0.5 or more heals, one below 0.3 raises AP, and one at 0.4 does neither,
        // though the skill is still shown.
        if (HpRatio(Self()) >= heals_from) {
            Give(allies, {HEAL, OfMyMaxHp(heal)}, turns);
        } else if (HpRatio(Self()) < buffs_below) {
            Give(allies, {INC_AP, OfBaseAp(attack)}, turns);
        }
    }
};

using BeBefNor_Hide_Ally = Announced<GivesToAllies<HIDE>>;

struct BeBefNor_IgnoreDp : BeforeHook {
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.b_ignore_dp = true; }
};

struct BeBefNor_IgnoreShield : BeforeHook {
    // Set for each hit without a condition, and no damage is added. BeBefNor_AddDmg_IgnoreShield
    // ties the same flag to the result of AddTo.
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.b_ignore_shield = true; }
};

using BeBefNor_Immortal_Ally = GivesToAllies<IMMORTAL>;

// Protects those whom it attacks.
struct BeBefNor_Inc_DmgDec : BeforeHook {
    int& turns = Number(0);
    float& decrease = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    void Perform() override { Give(AttackArea(), {INC_DMG_DEC, decrease}, turns); }
};

using BeBefNor_Inc_Dp = Announced<GainsAmount<INC_DP>>;

struct BeBefNor_Inc_Dp_CounterRecovery : BeBefNor_Inc_Dp {
    int& counter_turns = Number(2, AWAKENED);
    float& recovery = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DP}, {COUNTER_RECOVERY}); }
    void Perform() override {
        BeBefNor_Inc_Dp::Perform();
        // The recovery has its own length, and the base version has already shown the skill and
        // raised the defence.
        if (isFirstAwaken) Give(Self(), {COUNTER_RECOVERY, recovery}, counter_turns);
    }
};

struct BeBefNor_Inc_Dp_SameY_Count : GainsAmount<INC_DP> {
    void Perform() override {
        const int beside_me = Allies().InRowOf(Self()).Without(Self()).Count();
        // With nobody beside the owner the skill ends here, unseen and without a status. Two
        // neighbours with an amount of 30 give 60.
        if (beside_me == 0) return;
        Announce();
        Give(Self(), {INC_DP, WrapMul(amount, beside_me)}, turns);
    }
};

struct BeBefNor_Inc_Dp_SameY_Count_Recovery : GainsAmount<INC_DP> {
    float& recovery = Percentage(2, AWAKENED);

    void Perform() override {
        Announce();
        // Unlike BeBefNor_Inc_Dp_SameY_Count this has no early end: a lone owner is still shown
        // and gets a raise of 0, and the heal below can still follow.
        Give(Self(), {INC_DP, WrapMul(amount, Allies().InRowOf(Self()).Without(Self()).Count())}, turns);
        if (isFirstAwaken) Heal(Self(), OfMaxHp(recovery));
    }
};

// Acts after the attack, but is shown before it.
struct BeBefNor_IncDmgDec_Ally : AfterHook {
    int& turns = Number(0);
    float& decrease = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    void Perform() override {
        // This test must come before the entry is placed. Without a best ally the skill leaves no
        // trace in the cast's record.
        if (!BestAlly()) return;
        CastDesc().EnsureBefore(m_lgd_id, m_type, m_src);
        Give(AllyArea(), {INC_DMG_DEC, decrease}, turns);
    }
};

struct BeBefNor_IncDmgDec_Ally_ExtraHpShield : BeforeHook {
    int& turns = Number(0);
    float& decrease = Percentage(1);
    int& shield_turns = Number(2, AWAKENED);
    float& shield = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DMG_DEC}, {SHIELD_ADD_HP}); }
    void Perform() override {
        Announce(m_type);
        // The showing has happened by now, so this skill is seen even when it finds no ally,
        // unlike BeBefNor_IncDmgDec_Ally. The owner's shield also depends on this test.
        if (!BestAlly()) return;
        Give(AllyArea(), {INC_DMG_DEC, decrease}, turns);
        if (isFirstAwaken) Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, shield_turns);
    }
};

struct BeBefNor_IncDmgDec_Ally_IncDp : BeBefNor_IncDmgDec_Ally {
    int& defence_turns = Number(2, AWAKENED);
    int& defence = Number(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DMG_DEC}, {INC_DP}); }
    void Perform() override {
        BeBefNor_IncDmgDec_Ally::Perform();
        // The early return in the base ends only the base's Perform, so the test for an ally has
        // to be made again here. Without it the owner would gain defence from a skill that was not
        // shown.
        if (isFirstAwaken && BestAlly()) Give(Self(), {INC_DP, defence}, defence_turns);
    }
};

using BeBefNor_IncDmgInc_Ally = GivesShareToAllies<INC_DMG_INC>;

struct BeBefNor_IncDmgInc_Ally_AddDmg : BeBefNor_IncDmgInc_Ally {
    int& constant = Number(2, AWAKENED);
    float& added = Percentage(3, AWAKENED);

    // The owner's critical rate feeds the damage: with 200 AP, a share of 0.5, a constant of 1 and
    // a rate of 0.25 it is 0.5 * 1.25 * 200 = 125. The arguments are marked AWAKENED, and the
    // formula has no test of its own.
    float AddedDamage(const BeChar&) const override { return added * ((constant + Cri()) * Ap()); }
};

struct BeBefNor_IncDmgInc_Ally_DecDp_AddDmg : Announced<BeBefNor_IncDmgInc_Ally> {
    int& defence_turns = Number(2, AWAKENED);
    int& defence = Number(3, AWAKENED);
    float& added = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DMG_INC}, {DEC_DP}); }
    void Perform() override {
        // Announced here names the base class with its template argument, so this shows the skill
        // and then raises the allies' damage.
        Announced::Perform();
        // The enemies' defence is cut only if an ally was there to be helped, even though the cut
        // itself has nothing to do with allies.
        if (isFirstAwaken && BestAlly()) Give(AttackArea(), {DEC_DP, defence}, defence_turns);
    }
    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

struct BeBefNor_IncDmgInc_Ally_DecShield_AddDmg : Announced<BeBefNor_IncDmgInc_Ally> {
    float& wear = Percentage(2, AWAKENED);
    float& added = Percentage(3, AWAKENED);

    void Perform() override {
        Announced::Perform();
        // The same two conditions as in BeBefNor_IncDmgInc_Ally_DecDp_AddDmg guard the wear. The
        // added damage below has neither of them.
        if (isFirstAwaken && BestAlly()) WearShields(AttackArea(), OfMaxHp(wear));
    }
    float AddedDamage(const BeChar&) const override { return Ap() * added; }
};

using BeBefNor_IncDotDmg = GainsShare<INC_DOT_DMG>;
using BeBefNor_IncDotDmg_Ally = GivesShareToAllies<INC_DOT_DMG>;
using BeBefNor_IncDotTime = Announced<GainsAmount<INC_DOT_TIME>>;

struct BeBefNor_Infection : BeforeHook {
    int& turns = Number(0);
    float& infection = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INFECTION}; }
    void Perform() override {
        Announce();
        Give(AttackArea(), {INFECTION, OfMyAp(infection)}, turns);
    }
};

struct BeBefNor_Infection_IncDotDmg : BeforeHook {
    int& turns = Number(0);
    int& boost_turns = Number(1, AWAKENED);
    float& infection = Percentage(2);
    float& boost = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INFECTION}, {INC_DOT_DMG}); }
    void Perform() override {
        Announce();
        // As in BeBefNor_BurnEx_IncDotDmg, the owner gets its boost before the infection is given.
        if (isFirstAwaken) Give(Self(), {INC_DOT_DMG, boost}, boost_turns);
        Give(AttackArea(), {INFECTION, OfMyAp(infection)}, turns);
    }
};

// Before its awakening the shield has 0 points.
struct BeBefNor_Link_By_SameY_ExtraHpShield : LinksLine<ROW> {
    float& shield = Percentage(2, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({LINK_SUB, LINK_MAIN}, {SHIELD_ADD_HP}); }
    void Perform() override {
        LinksLine::Perform();
        // The shield shares its turns with the links, and it is given without a test, so the owner
        // holds the status at any stage of the skill.
        Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, turns);
    }
};

using BeBefNor_Link_SameX = LinksLine<COLUMN>;
using BeBefNor_Link_SameY = LinksLine<ROW>;

// Heals the owner, by a share of the boss's HP.
struct BeBefNor_Recovery_Boss : BeforeHook {
    float& recovery = Percentage(0);

    void Perform() override {
        Announce();
        // With no boss on the side the skill is shown but heals nobody. A boss with a maximum HP
        // of 1001 and a share of 0.25 gives 250.25, so a heal of 251, whatever the owner's own
        // maximum is.
        if (const BeChar* boss = Allies().Boss()) Heal(Self(), RoundUp(boss->m_stat_max_HP * recovery));
    }
};

struct BeBefNor_Recovery_With_ExtraHpShield_Ally : BeforeHook {
    float& recovery = Percentage(0);
    int& turns = Number(1, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_ADD_HP}); }
    void Perform() override {
        Announce(m_type);
        for (BeChar& ally : AllyArea()) {
            // Each ally is healed by a share of its own maximum HP. With a maximum of 1000 and a
            // share of 0.25 the heal is 250, and if only 100 were missing the surplus is 150.
            const int surplus = HealWithSurplus(ally, RoundUp(ally.m_stat_max_HP * recovery));
            // Once awakened the surplus becomes a shield. The test for more than 0 keeps allies
            // that used the whole heal from getting an empty one.
            if (isFirstAwaken && surplus > 0) Give(ally, {SHIELD_ADD_HP, surplus}, turns);
        }
    }
};

// The hit on the owner counts as one of the attack's own.
struct BeBefNor_SelfDmg_By_MaxHp_With_Dealer : BeforeHook {
    float& self_harm = Percentage(0);

    void Perform() override {
        Announce();
        // One dealer in the area is enough, and more of them do not hurt the owner more. Nothing
        // happens to the owner if there is none.
        if (AttackArea().OfClass(DEALER).Any()) AddDamageDesc(Self(), {MaxHp() * self_harm}, CastDesc());
    }
};

struct BeBefNor_SelfDmg_With_Curse : BeforeHook {
    float& self_harm = Percentage(0);

    void Perform() override {
        Announce();
        // The damage is wrapped in Pure here, which BeBefNor_SelfDmg_By_MaxHp_With_Dealer does not
        // do, so the two are different kinds of hit even with equal shares.
        if (AttackArea().Holding(CURSE).Any()) AddDamageDesc(Self(), Pure(MaxHp() * self_harm), CastDesc());
    }
};

using BeBefNor_ShieldDisregard_Ally = GivesToAllies<SHIELD_DISREGARD>;

struct BeBefNor_Steal_Buff_Heal : BeforeHook {
    static constexpr size_t MOST_FROM_EACH = 2;

    void Perform() override {
        Announce(m_type);
        for (BeChar& enemy : AttackArea()) {
            // The loop below works on this list and not on the enemy's own, because TakeAway
            // changes what the enemy holds while the loop runs.
            StatusSnapshot loot = enemy.GetAlteredStatusList(StatusFilter(Category::BUFF, HEAL));
            // The size must be tested first, because a bare resize would lengthen a shorter list
            // with empty entries. The first two are kept: of five matches three stay with the
            // enemy, and an area of three enemies yields six at most.
            if (loot.size() > MOST_FROM_EACH) loot.resize(MOST_FROM_EACH);
            for (AlteredStatus* status : loot) {
                // The owner gets a status only if it really left the enemy, so it is never held by
                // both through this skill. A failed attempt still uses up one of the two places.
                if (TakeAway(enemy, *status)) AddAlteredStatusDesc(Self(), *status, CastDesc());
            }
        }
    }
};

struct BeBefNor_Stun : BeforeHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {STUN}; }
    void Perform() override { Give(AttackArea(), STUN, turns); }
};

// It is a tanker that sets it off.
struct BeBefNor_Stun_Ally_With_Supporter : BeBefNor_Stun {
    void Perform() override {
        Announce();
        // The stun goes to the owner's own list and not to the enemies. The turns come from
        // BeBefNor_Stun, whose Perform is not called.
        if (AttackArea().OfClass(TANKER).Any()) Give(OwnList(), STUN, turns);
    }
};

using BeBefNor_Stun_By_Bleeding = StunsHolders<BLEEDING>;
using BeBefNor_Stun_By_Burn = StunsHolders<BURN>;

struct BeBefNor_Weaken : BeforeHook {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {WEAKEN}; }
    void Perform() override {
        Announce(m_type);
        Give(AttackArea(), WEAKEN, turns);
    }
};

// The classes above sit in an unnamed namespace, so this table is their way out of the file: a new
// skill without a row here cannot be made by its script name. Aliases get a row like any class,
// and BeBefNor_DelAllShield and BeBefNor_DelShield are two names for one type.
constexpr SkillEntry MEMBERS[] = {
    SKILL(BeBefNor_AddDmg),
    SKILL(BeBefNor_AddDmg_AllEnemy_With_EnemyCount),
    SKILL(BeBefNor_AddDmg_AllyShieldCount),
    SKILL(BeBefNor_AddDmg_By_Alive_Ally_Ap),
    SKILL(BeBefNor_AddDmg_By_Ally_Death_Count),
    SKILL(BeBefNor_AddDmg_By_Ally_DeathCount),
    SKILL(BeBefNor_AddDmg_By_Damaged),
    SKILL(BeBefNor_AddDmg_By_DelDebuff_Mez_Dot_Count),
    SKILL(BeBefNor_AddDmg_By_Immortal),
    SKILL(BeBefNor_AddDmg_By_RemainHp),
    SKILL(BeBefNor_AddDmg_By_TankerCount),
    SKILL(BeBefNor_AddDmg_IgnoreDp),
    SKILL(BeBefNor_AddDmg_IgnoreShield),
    SKILL(BeBefNor_AddDmg_Stun),
    SKILL(BeBefNor_AddDmg_Target),
    SKILL(BeBefNor_AddDmg_With_ActiveNonUse),
    SKILL(BeBefNor_AddDmg_With_ActiveUse),
    SKILL(BeBefNor_AddDmg_With_Aoe_By_EnemyCount_Stun),
    SKILL(BeBefNor_AddDmg_With_Ap_By_Burn),
    SKILL(BeBefNor_AddDmg_With_Ap_By_Freezing),
    SKILL(BeBefNor_AddDmg_With_ArrangeY),
    SKILL(BeBefNor_AddDmg_With_ArrangeY_Alone),
    SKILL(BeBefNor_AddDmg_With_Hide),
    SKILL(BeBefNor_AddDmg_With_MaxHp_By_BurnEx),
    SKILL(BeBefNor_AddDmg_With_Round),
    SKILL(BeBefNor_AddDmg_With_StatusCount),
    SKILL(BeBefNor_AddDotTurn_With_Dot),
    SKILL(BeBefNor_Apbuff),
    SKILL(BeBefNor_Apbuff_Ally),
    SKILL(BeBefNor_Apbuff_AllyCount),
    SKILL(BeBefNor_Apbuff_AllyDeathCount),
    SKILL(BeBefNor_Apbuff_By_Hide),
    SKILL(BeBefNor_Apbuff_Dpbuff_With_DeathCount),
    SKILL(BeBefNor_Apbuff_DpPbuff),
    SKILL(BeBefNor_Apbuff_EnemyCount),
    SKILL(BeBefNor_Apbuff_GiveBurn_Ally),
    SKILL(BeBefNor_Apbuff_Hide_Ally),
    SKILL(BeBefNor_Apbuff_Recovery_With_Round),
    SKILL(BeBefNor_Apbuff_UseActive),
    SKILL(BeBefNor_Apbuff_With_DeathCount),
    SKILL(BeBefNor_Apbuff_With_HasBurn),
    SKILL(BeBefNor_Apbuff_With_ShieldCount),
    SKILL(BeBefNor_Apbuff_With_TargetAlone),
    SKILL(BeBefNor_Apdebuff),
    SKILL(BeBefNor_Apdebuff_With_Supporter),
    SKILL(BeBefNor_BanCounterEnemy),
    SKILL(BeBefNor_BanCounterEnemy_DpPbuff),
    SKILL(BeBefNor_BanHeal),
    SKILL(BeBefNor_Bleeding_DecDotImmunity),
    SKILL(BeBefNor_Bleeding_Weaken),
    SKILL(BeBefNor_Burn_Ally),
    SKILL(BeBefNor_BurnEx_By_Burn),
    SKILL(BeBefNor_BurnEx_IncDotDmg),
    SKILL(BeBefNor_CounterRecovery_Ally),
    SKILL(BeBefNor_Cri_By_Bleeding),
    SKILL(BeBefNor_Cribuff),
    SKILL(BeBefNor_Cribuff_Ally),
    SKILL(BeBefNor_Cribuff_CriDmgBuff_Ally),
    SKILL(BeBefNor_CriDmgBuff),
    SKILL(BeBefNor_CriDmgbuff_Ally),
    SKILL(BeBefNor_CriDmgbuff_Cribuff),
    SKILL(BeBefNor_Curse_With_MaxHp_InitASkill),
    SKILL(BeBefNor_DecDotImmunity),
    SKILL(BeBefNor_DecDp_AddDmg),
    SKILL(BeBefNor_DecreaseTurnCount_AllGood),
    SKILL(BeBefNor_DecShield_AddDmg),
    SKILL(BeBefNor_DecShield_AddDmg_BanCounterEnemy),
    SKILL(BeBefNor_DecShield_AddDmg_BanHeal),
    SKILL(BeBefNor_DecShield_AddDmg_With_EnemyHpRemainRate),
    SKILL(BeBefNor_DecTurnCount),
    SKILL(BeBefNor_DelAllGood),
    SKILL(BeBefNor_DelAllShield),
    SKILL(BeBefNor_DelBerserker_By_Round),
    SKILL(BeBefNor_DelBuff),
    SKILL(BeBefNor_DelConnect),
    SKILL(BeBefNor_DelConnect_AddDmg_IgnoreDp_Freezing),
    SKILL(BeBefNor_DelConnect_Dpbuff_SameX),
    SKILL(BeBefNor_DelDebuff_DelDot_Ally),
    SKILL(BeBefNor_DelDebuff_Dot_Mez),
    SKILL(BeBefNor_DelDebuff_Dot_Mez_With_ExtraHpShield),
    SKILL(BeBefNor_DelDebuff_SameY_Ally),
    SKILL(BeBefNor_DelProvokeLink_AddDmg),
    SKILL(BeBefNor_DelProvokeLink_AddDmg_IgnoreShield),
    SKILL(BeBefNor_DelShield),
    SKILL(BeBefNor_DelShield_AddDmg_BanHeal),
    SKILL(BeBefNor_DelShield_IgnoreDp),
    SKILL(BeBefNor_Dismiss_Curse),
    SKILL(BeBefNor_DmgDecbuff),
    SKILL(BeBefNor_DmgIncbuff_With_BuffCount),
    SKILL(BeBefNor_DmgSpread_Ally),
    SKILL(BeBefNor_DmgSpread_By_SameX_Ally),
    SKILL(BeBefNor_DmgSpread_By_SameX_Ally_DpPbuff),
    SKILL(BeBefNor_Dpbuff),
    SKILL(BeBefNor_Dpbuff_AllyDeathCount),
    SKILL(BeBefNor_Dpdebuff),
    SKILL(BeBefNor_Dpdebuff_AddDmg),
    SKILL(BeBefNor_Dpdebuff_AddDmg_Burn),
    SKILL(BeBefNor_DpDebuff_AddDmg_With_DecHpRate),
    SKILL(BeBefNor_DpPbuff_AddDmg),
    SKILL(BeBefNor_DpPbuff_Ally),
    SKILL(BeBefNor_EarnMana_By_Target_None_AllyCount),
    SKILL(BeBefNor_ExtraHpShield),
    SKILL(BeBefNor_ExtraHpShield_DelConnect),
    SKILL(BeBefNor_Freezing),
    SKILL(BeBefNor_Freezing_By_Dot),
    SKILL(BeBefNor_GiveBurnEx_Ally),
    SKILL(BeBefNor_GiveInfection_Ally),
    SKILL(BeBefNor_Heal_Apbuff_By_RemainHp),
    SKILL(BeBefNor_Hide_Ally),
    SKILL(BeBefNor_IgnoreDp),
    SKILL(BeBefNor_IgnoreShield),
    SKILL(BeBefNor_Immortal_Ally),
    SKILL(BeBefNor_Inc_DmgDec),
    SKILL(BeBefNor_Inc_Dp),
    SKILL(BeBefNor_Inc_Dp_CounterRecovery),
    SKILL(BeBefNor_Inc_Dp_SameY_Count),
    SKILL(BeBefNor_Inc_Dp_SameY_Count_Recovery),
    SKILL(BeBefNor_IncDmgDec_Ally),
    SKILL(BeBefNor_IncDmgDec_Ally_ExtraHpShield),
    SKILL(BeBefNor_IncDmgDec_Ally_IncDp),
    SKILL(BeBefNor_IncDmgInc_Ally),
    SKILL(BeBefNor_IncDmgInc_Ally_AddDmg),
    SKILL(BeBefNor_IncDmgInc_Ally_DecDp_AddDmg),
    SKILL(BeBefNor_IncDmgInc_Ally_DecShield_AddDmg),
    SKILL(BeBefNor_IncDotDmg),
    SKILL(BeBefNor_IncDotDmg_Ally),
    SKILL(BeBefNor_IncDotTime),
    SKILL(BeBefNor_Infection),
    SKILL(BeBefNor_Infection_IncDotDmg),
    SKILL(BeBefNor_Link_By_SameY_ExtraHpShield),
    SKILL(BeBefNor_Link_SameX),
    SKILL(BeBefNor_Link_SameY),
    SKILL(BeBefNor_Recovery_Boss),
    SKILL(BeBefNor_Recovery_With_ExtraHpShield_Ally),
    SKILL(BeBefNor_SelfDmg_By_MaxHp_With_Dealer),
    SKILL(BeBefNor_SelfDmg_With_Curse),
    SKILL(BeBefNor_ShieldDisregard_Ally),
    SKILL(BeBefNor_Steal_Buff_Heal),
    SKILL(BeBefNor_Stun),
    SKILL(BeBefNor_Stun_Ally_With_Supporter),
    SKILL(BeBefNor_Stun_By_Bleeding),
    SKILL(BeBefNor_Stun_By_Burn),
    SKILL(BeBefNor_Weaken),
};

}  // namespace

std::span<const SkillEntry> BeforeNormalFamily() {
    // The span points into MEMBERS and copies nothing. The table has static storage, so the span
    // stays valid for as long as the program runs.
    return MEMBERS;
}

}  // namespace BattleEngine::Skills
