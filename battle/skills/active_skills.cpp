// The active skills: what a character casts for mana.
// The shapes that several of them share come first, then the members in the order of their names.
#include <limits>

#include "battle/engine/statuses/special_statuses.h"
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/active_skill.h"

namespace BattleEngine::Skills {
namespace {

// The hit is sized by the victim and not by the owner's attack, so it has to be built anew for
// each enemy. A victim with 2000 maximum HP and a share of 0.1 gives a base of 200. The base type
// goes along with the number, so that the hit is known to rest on the enemy's maximum HP.
Hit ThroughShieldsByMaxHp(const BeChar& victim, float share) {
    return {.base = victim.m_stat_max_HP * share, .base_type = BaseDmgType::ENEMY_MAX_HP, .ignore_shield = true};
}

// Strikes each enemy and then gives it a status.
template <AlteredStatusType TYPE>
struct StrikesAndGives : ActiveSkill {
    // The index picks the skill's argument, and the fields hold references to what Percentage and
    // Number return. The base is constructed before these initialisers run, so its methods can be
    // called here. The order of arguments differs from skill to skill, so an index must not be
    // copied from a neighbour without a look at its data.
    float& damage = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // Ap() is read again for each enemy, so a change of the owner's attack in the middle
            // of the loop counts for the enemies that follow.
            Strike(enemy, {Ap() * damage});
            After().Give(enemy, TYPE, turns);
        }
    }
};

// Strikes the area, and gains a status that is sized by the owner's maximum HP.
template <AlteredStatusType TYPE>
struct StrikesAndGains : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& share = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {TYPE}; }
    // BeActive_CounterHeal and BeActive_Heal are both this template with HEAL, so they are one
    // type and behave alike. A change meant for one of them needs a struct of its own.
    void Perform() override {
        Strike(area, {Ap() * damage});
        // The second value in the braces is the size of the status, worked out when the status is
        // given. The turns are passed apart from it.
        After().Give(Self(), {TYPE, OfMaxHp(share)}, turns);
    }
};

// Strikes each enemy, bans its counters, and once awakened strikes it again.
template <int EXTRA_ARGUMENT>
struct BansCountersAndFollowsUp : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    // The template parameter moves this index, because the skills that share the shape place the
    // argument differently: it is 2 for BeActive_BanCounterEnemy_ExtraDmg, and 3 where a
    // penetration argument stands in between.
    float& extra = Percentage(EXTRA_ARGUMENT, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return {BAN_COUNTER_ENEMY}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            Strike(enemy, {Ap() * damage});
            After().Give(enemy, BAN_COUNTER_ENEMY, turns);
            // The follow-up comes within the loop, after the ban, so each enemy goes through
            // strike, ban and follow-up before the next one is touched.
            if (isFirstAwaken) After().Strike(enemy, Extra(Ap() * extra));
        }
    }
};

// For skills that ban an enemy's healing, or freeze it when that is banned already.
template <int FIRST_ARGUMENT>
struct BansHealOrFreezes : ActiveSkill {
    // Two arguments in a row are taken, starting at FIRST_ARGUMENT. With 3 the ban reads argument
    // 3 and the freezing argument 4, and a derived skill keeps the lower indices for its own
    // fields.
    int& ban_turns = Number(FIRST_ARGUMENT, AWAKENED);
    int& freezing_turns = Number(FIRST_ARGUMENT + 1, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({BAN_HEAL, FREEZING}); }
    // Does not check isFirstAwaken itself, although both of its arguments are marked AWAKENED. The
    // caller has to check before the call, and calls it ahead of the strike.
    void BanHealOrFreeze(BeChar& enemy) {
        // Held in a constant so that the status and its turns are chosen by one and the same
        // answer. An enemy without the ban gets BAN_HEAL for ban_turns, and one that has it
        // already gets FREEZING for freezing_turns.
        const bool is_banned = Holds(enemy, BAN_HEAL);
        Before().Give(enemy, is_banned ? FREEZING : BAN_HEAL, is_banned ? freezing_turns : ban_turns);
    }
};

// For skills that curse some enemies, drawn at random. A draw that falls on the fallen is lost.
template <int FIRST_ARGUMENT>
struct CursesAtRandom : ActiveSkill {
    float& damage = Percentage(0);
    // The four arguments from here on follow each other. With FIRST_ARGUMENT 1 they are 1 to 4,
    // and with 2 they are 2 to 5, which leaves argument 1 free for the derived skill.
    int& count = Number(FIRST_ARGUMENT);
    float& backlash = Percentage(FIRST_ARGUMENT + 1);
    int& turns = Number(FIRST_ARGUMENT + 2);
    float& curse = Percentage(FIRST_ARGUMENT + 3);

    StatusTypes appliableAlteredStatus() const override { return {CURSE}; }
    // The group to draw from is the caller's choice and need not be the group that was struck. A
    // curse can therefore fall on an enemy that took no hit.
    void CurseSomeOf(const Group& enemies) {
        const int tick = OfMyAp(curse);
        // The numbers drawn are used as indices into the same group whose count sets the range, so
        // the two must not come from different groups.
        for (const int drawn : m_bc->GetRandomNumbers(0, enemies.Count(), count)) {
            After().Give(enemies[drawn], Curse(tick, backlash), turns);
        }
    }
};

// For skills that first cut the connections of all who stand in their area, so that no link draws their hits away.
struct CutsConnections : ActiveSkill {
    void CutConnections() {
        // The connection is taken from m_first_target, the one who stands in the area, and not
        // from GetTarget(), the one who would take the hit.
        for (const SkillTarget& target : area) Before().Delete(target.m_first_target, Category::CONNECT);
        // The targets in the area were settled while the connections still held, so they are found
        // again. This has to wait until the loop is over, since the loop walks that same area. A
        // derived skill must call CutConnections before it reads area or Enemies().
        FindArea();
    }
};

struct BeActive_ActiveCoolTime : ActiveSkill {
    float& damage = Percentage(0);

    void Perform() override {
        Strike(area, {Ap() * damage});
        // The Stopping value is what sets this skill apart from BeActive_ActiveLimbo, which
        // strikes the same way but passes ReadySkills and so leaves the mana out.
        StopActiveSkills(Enemies(), Stopping::ReadySkillsAndTheirMana);
    }
};

struct BeActive_ActiveCoolTime_Recovery : ActiveSkill {
    float& damage = Percentage(0);
    float& recovery = Percentage(1, AWAKENED);

    void Perform() override {
        Strike(area, {Ap() * damage});
        StopActiveSkills(Enemies(), Stopping::AnySkills);
        // The recovery is for the owner alone and does not depend on whether a skill was stopped.
        if (isFirstAwaken) After().Heal(Self(), OfMaxHp(recovery));
    }
};

struct BeActive_ActiveLimbo : ActiveSkill {
    float& damage = Percentage(0);

    void Perform() override {
        Strike(area, {Ap() * damage});
        StopActiveSkills(Enemies(), Stopping::ReadySkills);
    }
};

struct BeActive_AddDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override { Strike(area, {Ap() * damage, Ap() * added}); }
};

struct BeActive_AddDmg_IgnoreShield : BeActive_AddDmg {
    // Repeats the parent's two amounts instead of calling its Perform, because ignore_shield has
    // to be set on the hit itself. A change to the parent's formula must be made here as well.
    void Perform() override { Strike(area, {.base = Ap() * damage, .add = Ap() * added, .ignore_shield = true}); }
};

struct BeActive_AddDmg_With_Aoe_By_EnemyCount_Stun : ActiveSkill {
    float& damage = Percentage(0);
    int& least_targets = Number(1);
    float& added = Percentage(2);
    int& stun_turns = Number(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({STUN}); }
    void Perform() override {
        const int count = area.size();
        // With nobody in the area there is no one to share the damage and the divisions below
        // would be by zero. The stun is skipped too.
        if (count == 0) return;
        // The damage is split evenly over the area, and so is the added part, which needs at least
        // least_targets targets. With an attack of 1000, damage 3, added 1.5 and a minimum of 3,
        // three targets take 1000 + 500 each, while two take 1500 + 0 each.
        Strike(area, {Ap() * damage / count, count >= least_targets ? Ap() * added / count : 0});
        if (isFirstAwaken) After().Give(Enemies(), STUN, stun_turns);
    }
};

struct BeActive_AddDmg_With_EnemyCount : ActiveSkill {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    // The added part grows with each place that is missing from a full party on the other side.
    // Two short of FULL_PARTY adds twice Ap() * added, and a full list adds nothing. The list is
    // not narrowed with Standing(), so whoever is still in it counts as present.
    void Perform() override { Strike(area, {Ap() * damage, (FULL_PARTY - OtherList().Count()) * (Ap() * added)}); }
};

struct BeActive_AddDmg_With_MaxHP_NotHide : ActiveSkill {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        // The added part is a share of the owner's maximum HP, not of his attack. A hidden enemy
        // is still struck, but with the base alone.
        for (BeChar& enemy : Enemies()) Strike(enemy, {Ap() * damage, enemy.isHide() ? 0 : MaxHp() * added});
    }
};

struct BeActive_Apbuff : ActiveSkill {
    float& damage = Percentage(0);
    // Attack is argument 1 and turns argument 2 here, while BeActive_Apbuff_Ally has them the
    // other way round.
    float& attack = Percentage(1);
    int& turns = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        // Comes first because it moves the area that the strike below uses.
        CentreOnSelf();
        // Before() and After() place the status in what is shown around the hits, while the order
        // of the statements decides what it counts for. The buff is given first so that the Ap()
        // in the strike is read with it in place.
        Before().Give(Self(), {INC_AP, OfBaseAp(attack)}, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_Apbuff_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& attack = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override {
        // Given ahead of the strike, so that an owner who stands in the ally area himself strikes
        // with the raised attack.
        Before().Give(AllyArea(), {INC_AP, OfBaseAp(attack)}, turns);
        Strike(area, {Ap() * damage});
    }
};

using BeActive_BanCounterEnemy_After = StrikesAndGives<BAN_COUNTER_ENEMY>;

struct BeActive_BanCounterEnemy_Before : ActiveSkill {
    int& turns = Number(0);
    float& damage = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {BAN_COUNTER_ENEMY}; }
    void Perform() override {
        // The ban must be in force before the first hit lands. This is the difference from
        // BeActive_BanCounterEnemy_After, which bans each enemy only once it has been struck.
        Before().Give(Enemies(), BAN_COUNTER_ENEMY, turns);
        Strike(area, {Ap() * damage});
    }
};

using BeActive_BanCounterEnemy_ExtraDmg = BansCountersAndFollowsUp<2>;

struct BeActive_BanCounterEnemy_IncAp : ActiveSkill {
    float& damage = Percentage(0);
    int& ban_turns = Number(1);
    int& attack_turns = Number(2, AWAKENED);
    float& attack = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({BAN_COUNTER_ENEMY}, {INC_AP}); }
    void Perform() override {
        if (isFirstAwaken) Before().Give(Self(), {INC_AP, OfBaseAp(attack)}, attack_turns);
        // Built once, after the owner's own buff and before the loop. The buff is in the number,
        // and every enemy meets the same base whatever happens to the owner's attack during the
        // loop.
        const Hit hit = {Ap() * damage};
        for (BeChar& enemy : Enemies()) {
            Before().Give(enemy, BAN_COUNTER_ENEMY, ban_turns);
            Strike(enemy, hit);
        }
    }
};

// Declares the penetration, but gives none.
struct BeActive_BanCounterEnemy_IncDpP_ExtraDmg : BansCountersAndFollowsUp<3> {
    // Keeps argument 2 claimed, which is why the template is told to look for the extra damage at
    // argument 3.
    int& unused_penetration = Number(2, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({BAN_COUNTER_ENEMY}, {INC_DP_P}); }
};

struct BeActive_BanDebuff_BanDot : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {BAN_DEBUFF, BAN_DOT}; }
    void Perform() override {
        Strike(Enemies(), {Ap() * damage});
        // Both bans go to the owner, not to the enemies struck.
        After().Give(Self(), BAN_DEBUFF, turns);
        After().Give(Self(), BAN_DOT, turns);
    }
};

struct BeActive_Basic : ActiveSkill {
    float& damage = Percentage(0);

    void Perform() override { Strike(area, {Ap() * damage}); }
};

struct BeActive_Bleeding : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& bleeding = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING}; }
    void Perform() override {
        // Worked out once before any hit, so all who are struck bleed by the same amount.
        const int tick = OfMyAp(bleeding);
        for (const SkillTarget& target : area) {
            Strike(target, {Ap() * damage});
            // The bleeding goes to GetTarget(), the one who takes the hit, so that it follows the
            // damage when that is not the one standing in the area.
            After().Give(target.GetTarget(), {BLEEDING, tick}, turns);
        }
    }
};

struct BeActive_Bleeding_AddDmg_By_Bleeding : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& added = Percentage(2);
    float& bleeding = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // The check comes before this cast gives its own bleeding. A first cast on a clean
            // enemy adds nothing, and a second one adds its part if the bleeding still lasts.
            Strike(enemy, {Ap() * damage, Holds(enemy, BLEEDING) ? Ap() * added : 0});
            After().Give(enemy, {BLEEDING, OfMyAp(bleeding)}, turns);
        }
    }
};

struct BeActive_Bleeding_Shock : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& bleeding = Percentage(2);
    float& shock = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            Strike(enemy, {Ap() * damage});
            // Asked after the strike but before anything is given, so a bleeding from an earlier
            // cast counts and one from this cast does not. Each enemy gets one of the two statuses
            // per cast, never both.
            if (Holds(enemy, BLEEDING)) {
                After().Give(enemy, {ELECTRIC_SHOCK, OfMyAp(shock)}, turns);
            } else {
                After().Give(enemy, {BLEEDING, OfMyAp(bleeding)}, turns);
            }
        }
    }
};

struct BeActive_Bleeding_With_Cri : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& bleeding = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {BLEEDING}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            Strike(enemy, {Ap() * damage});
            // The answer is read from the last damage on record, so this has to follow the strike
            // directly. Another strike in between would put its own entry last, and the list must
            // not be empty when back() is called.
            const bool was_critical = Desc().m_dmg_order.m_l_dmgs.back().m_b_critical;
            if (was_critical) After().Give(enemy, {BLEEDING, OfMyAp(bleeding)}, turns);
        }
    }
};

struct BeActive_Blind_Silence_Sleep_AllEnemy_IncReceiveDmgHide : ActiveSkill {
    float& damage = Percentage(0);
    // Holds the turns and the number of enemies added together, so it is not a duration by itself.
    int& turns_plus_enemies = Number(1);
    int& exposure_turns = Number(2);
    float& exposure = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {BLIND, SILENCE, SLEEP, INC_RECEIVE_DMG_HIDE}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Give(Self(), {INC_RECEIVE_DMG_HIDE, exposure}, exposure_turns);
        // The fewer the opponents, the longer the statuses last. With an argument of 5, three
        // opponents get 2 turns each and one opponent gets 4. The count is taken after the strike.
        const int turns = WrapSub(turns_plus_enemies, Opponents().Count());
        // Runs over the opponents and not over the area, so enemies that were not hit get the
        // three statuses as well.
        for (BeChar& enemy : Opponents()) {
            for (const AlteredStatusType type : {BLIND, SILENCE, SLEEP}) After().Give(enemy, type, turns);
        }
    }
};

struct BeActive_Burn_Bleeding_By_Burn : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& bleeding = Percentage(2);
    float& burn = Percentage(3);
    int& defence = Number(4);

    StatusTypes appliableAlteredStatus() const override { return {BURN, BLEEDING}; }
    void Perform() override {
        const int burn_tick = OfMyAp(burn);
        const int bleeding_tick = OfMyAp(bleeding);
        for (BeChar& enemy : Enemies()) {
            // Read before the strike, so it tells how the enemy stood when the skill reached it,
            // whatever the hit itself changes.
            const bool was_burning = Holds(enemy, BURN);
            Strike(enemy, {Ap() * damage});
            // A burning enemy bleeds and any other one burns. Status is written out because the
            // two branches of the conditional need a common type, and a bare braced list cannot
            // stand there.
            After().Give(enemy, was_burning ? Status(BLEEDING, bleeding_tick) : Burn(burn_tick, defence), turns);
        }
    }
};

struct BeActive_Burn_BurnEx : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& burn = Percentage(2);
    int& defence = Number(3);
    float& burn_ex = Percentage(4);
    int& defence_ex = Number(5);

    StatusTypes appliableAlteredStatus() const override { return {BURN, BURN_EX}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // An enemy that is already dead gets neither the hit nor the fire.
            if (enemy.isCompletelyDead()) continue;
            Strike(enemy, {Ap() * damage});
            // The stronger choice depends on a burn from before this cast: an enemy without one
            // gets Burn, and a later cast that finds it still burning gives BurnEx. Each kind has
            // its own tick and defence arguments.
            const Status fire = Holds(enemy, BURN) ? BurnEx(OfMyAp(burn_ex), defence_ex) : Burn(OfMyAp(burn), defence);
            After().Give(enemy, fire, turns);
        }
    }
};

struct BeActive_BurnEx_BanHeal : ActiveSkill {
    int& burn_turns = Number(0);
    int& ban_turns = Number(1, AWAKENED);
    float& damage = Percentage(2);
    float& burn = Percentage(3);
    int& defence = Number(4);

    StatusTypes appliableAlteredStatus() const override {
        // Both lists are written out in full, since the type that awakening adds stands first in
        // its list.
        return isFirstAwaken ? StatusTypes{BAN_HEAL, BURN_EX} : StatusTypes{BURN_EX};
    }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // The statuses go on before the strike on the same enemy, so it already holds them
            // when the hit is worked out.
            Before().Give(enemy, BurnEx(OfMyAp(burn), defence), burn_turns);
            if (isFirstAwaken) Before().Give(enemy, BAN_HEAL, ban_turns);
            Strike(enemy, {Ap() * damage});
        }
    }
};

struct BeActive_ClosestEnemy : BeActive_Basic {
    // Only the aim differs from the parent. Its Perform strikes whatever area this aim has set.
    bool Aim() override { return AimAtClosest(); }
};

struct BeActive_ClosestEnemy_Burn_BurnEx : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& burn = Percentage(2);
    int& defence = Number(3);

    StatusTypes appliableAlteredStatus() const override { return {BURN, BURN_EX}; }
    bool Aim() override { return AimAtClosest(); }
    void Perform() override {
        Strike(area, {Ap() * damage});
        const int tick = OfMyAp(burn);
        for (BeChar& enemy : Enemies()) {
            // Every enemy gets both fires, with the same tick and the same defence.
            // BeActive_Burn_BurnEx instead picks one of them and has separate arguments for each.
            After().Give(enemy, Burn(tick, defence), turns);
            After().Give(enemy, BurnEx(tick, defence), turns);
        }
    }
};

struct BeActive_ClosestEnemy_Curse_By_Random_InitASkill : CursesAtRandom<1> {
    bool Aim() override { return AimAtClosest(); }
    void Perform() override {
        Strike(Enemies(), {Ap() * damage});
        // The hit is for the area round the closest enemy, but the curses are drawn from all
        // opponents.
        CurseSomeOf(Opponents());
        ReadyActiveSkills(OtherSide());
    }
};

struct BeActive_CounterDpBuff_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    int& defence_turns = Number(2);
    int& defence = Number(3);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_INC_DP_TURN}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        // Two durations are at work: turns is how long the allies keep the status, and
        // defence_turns travels inside it as its value, next to the defence as its amount.
        // Swapping them would still compile.
        After().Give(AllyArea(), Status(COUNTER_INC_DP_TURN, defence_turns, {.amount = defence}), turns);
    }
};

using BeActive_CounterHeal = StrikesAndGains<HEAL>;

struct BeActive_CountShield_IncReceiveDmg : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    int& guards = Number(2);
    float& exposure = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_COUNT, INC_RECEIVE_DMG}; }
    void Perform() override {
        CentreOnSelf();
        Strike(area, {Ap() * damage});
        // Guards and exposure last equally long, since they share one argument, and both come
        // after the strike.
        After().Give(Self(), {SHIELD_COUNT, guards}, turns);
        After().Give(Self(), {INC_RECEIVE_DMG, exposure}, turns);
    }
};

struct BeActive_Cribuff_CriDmgbuff_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& critical = Percentage(2);
    float& critical_damage = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {INC_CRI, INC_CRI_DMG}; }
    void Perform() override {
        for (BeChar& ally : AllyArea()) {
            Before().Give(ally, {INC_CRI, critical}, turns);
            Before().Give(ally, {INC_CRI_DMG, critical_damage}, turns);
        }
        // Waits until the whole ally area has both buffs, so that they count for the owner too if
        // he stands in it.
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_Curse_By_Rand_InitASkill_All : CursesAtRandom<1> {
    void Perform() override {
        Strike(area, {Ap() * damage});
        CurseSomeOf(Opponents());
        // Names the two sides outright, where the sibling skills use OtherSide(). The order is
        // therefore ENEMY and then ALLY, no matter which side the owner is on.
        ReadyActiveSkills(BE_CHAR_SIDE::ENEMY);
        ReadyActiveSkills(BE_CHAR_SIDE::ALLY);
    }
};

struct BeActive_Curse_By_Random_InitASkill_AllEnemy : CursesAtRandom<1> {
    bool Aim() override { return AimWithoutArea(); }
    void Perform() override {
        // Set before the strike, so that the description already marks the skill as global when
        // the hits are added to it.
        Desc().m_b_is_global = true;
        // Taken once, before the hits, so that the curses are drawn from the very members who were
        // struck. Those who fell to the strike keep their place, and a draw can still land on
        // them.
        const Group enemies = Opponents();
        Strike(enemies, {Ap() * damage});
        CurseSomeOf(enemies);
        ReadyActiveSkills(OtherSide());
    }
};

using BeActive_DeathHeal = StrikesAndGives<DEATH_HEAL>;

struct BeActive_DecDotImmunity : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& weakness = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DOT_IMMUNITY}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Give(Enemies(), {DEC_DOT_IMMUNITY, weakness}, turns);
    }
};

struct BeActive_DecShield_AddDmg : ActiveSkill {
    float& wear = Percentage(0);
    float& damage = Percentage(1);
    float& added = Percentage(2);

    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // Wears the shields first, so that the hit on the next line meets what is left of
            // them. The amount comes from maximum HP and not from the attack.
            WearShields(enemy, OfMaxHp(wear));
            Strike(enemy, {Ap() * damage, Ap() * added});
        }
    }
};

struct BeActive_DecShield_AddDmg_BanHeal_Freezing : BansHealOrFreezes<3> {
    float& wear = Percentage(0);
    float& damage = Percentage(1);
    float& added = Percentage(2);

    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            WearShields(enemy, OfMaxHp(wear));
            // Stands between the wear and the strike, so the new status is in place for the hit.
            // Without awakening the skill wears and strikes only.
            if (isFirstAwaken) BanHealOrFreeze(enemy);
            Strike(enemy, {Ap() * damage, Ap() * added});
        }
    }
};

struct BeActive_DecTurnCount_Except_Debuff_Dot_Mez_Bad : ActiveSkill {
    int& turns = Number(0);
    float& damage = Percentage(1);

    void Perform() override {
        for (const SkillTarget& target : area) {
            // Shortens the good side of what the target holds. Category::GOOD_BAN is used here,
            // while BeActive_Dpdebuff_AddDmg_With_DecHpRate_DecTurnCount passes the wider
            // Category::BAN.
            Before().Shorten(target.GetTarget(), {Category::GOOD_EFFECT, Category::EXCEPTION, Category::GOOD_BAN},
                             turns);
            Strike(target, {Ap() * damage});
        }
    }
};

struct BeActive_DelAllGood_BanCounterEnemy_InitAllASkill : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);

    bool Aim() override { return AimWithoutArea(); }
    void Perform() override {
        for (BeChar& enemy : Opponents()) {
            // The good effects go first, so that they no longer help the enemy against the ban and
            // the hit that follow.
            Before().Delete(enemy, Category::GOOD_EFFECT);
            Before().Give(enemy, BAN_COUNTER_ENEMY, turns);
            // Here the damage argument is a share of each enemy's own maximum HP. The owner's
            // attack plays no part.
            Strike(enemy, ThroughShieldsByMaxHp(enemy, damage));
        }
        // Stands outside the loop, so the other side's skills are readied once, after all of its
        // members have been struck.
        ReadyActiveSkills(OtherSide());
    }
};

struct BeActive_DelAllShield_AddDmg_BanHeal_Freezing : BansHealOrFreezes<2> {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // Deletes the shields outright where BeActive_DecShield_AddDmg_BanHeal_Freezing only
            // wears them. The order is otherwise the same: shields, then the ban or freezing, then
            // the hit.
            Before().Delete(enemy, Category::SHIELD);
            if (isFirstAwaken) BanHealOrFreeze(enemy);
            Strike(enemy, {Ap() * damage, Ap() * added});
        }
    }
};

struct BeActive_DelConnect : CutsConnections {
    float& damage = Percentage(0);

    void Perform() override {
        // Has to come before area is read, because it also finds the area again.
        CutConnections();
        Strike(area, {Ap() * damage});
    }
};

// The added damage is for those who had no connection to lose. A raid cell holds none itself, so its boss keeps its
// own.
struct BeActive_DelConnect_AddDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        // Remembers who lost a connection. Once they are deleted, the statuses themselves can no
        // longer tell it.
        Group freed;
        for (const SkillTarget& target : area) {
            if (!Holds(*target.m_first_target, Category::CONNECT)) continue;
            freed.Add(*target.m_first_target);
            Before().Delete(target.m_first_target, Category::CONNECT);
        }
        // Finds the targets again now that the connections are gone. The loop above must be
        // finished by then, as it walks the same area.
        FindArea();
        for (const SkillTarget& target : area) {
            // Looks up the one who takes the hit. If A had a connection and B had none, A takes
            // the base alone and B takes the base plus the added part.
            Strike(target, {Ap() * damage, freed.Contains(target.GetTarget()) ? 0 : Ap() * added});
        }
    }
};

struct BeActive_DelConnect_AddDmg_DecShield : CutsConnections {
    float& damage = Percentage(0);
    float& wear = Percentage(1);
    float& added = Percentage(2);
    float& more_wear = Percentage(3, AWAKENED);
    float& more_added = Percentage(4, AWAKENED);

    void Perform() override {
        CutConnections();
        for (const SkillTarget& target : area) {
            // The shield is ignored for every target, and the base is set for every target. Only
            // the wear and the added part below depend on the connection.
            Hit hit = {.base = Ap() * damage, .ignore_shield = true};
            // Asks the one who takes the hit, while the cutting was done on the one who stands in
            // the area. The two can differ, so a connection may still be found here, and its
            // holder then takes the base alone.
            if (BeChar& enemy = target.GetTarget(); !Holds(enemy, Category::CONNECT)) {
                WearShields(enemy, OfMaxHp(wear));
                if (isFirstAwaken) WearShields(enemy, OfMaxHp(more_wear));
                // The second part goes in without a check of isFirstAwaken, unlike the wear above
                // it. The sum relies on what Percentage gives for an AWAKENED argument.
                hit.add = Ap() * added + Ap() * more_added;
            }
            Strike(target, hit);
        }
    }
};

struct BeActive_DelConnect_AddDmg_DelDebuffDot_SameY_Ally : CutsConnections {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        CutConnections();
        Strike(area, {Ap() * damage, Ap() * added});
        // Moves the centre only after the strike, because the strike needs the area as it was
        // aimed.
        CentreOnSelf();
        // The row is not narrowed with Without(Self()), so the owner is cleansed along with it.
        After().Cleanse(Allies().InRowOf(Self()));
    }
};

// Cuts the connections of those who take the hits, not of those who stand in the area.
struct BeActive_DelConnect_BanCounterEnemy_Heal : ActiveSkill {
    float& damage = Percentage(0);
    int& ban_turns = Number(1);
    int& heal_turns = Number(2, AWAKENED);
    float& heal = Percentage(3, AWAKENED);

    void Perform() override {
        Before().Delete(Enemies(), Category::CONNECT);
        // The first Enemies() was worked out with the connections in place. It is found again so
        // that the loop strikes those who take the hits now that the links are cut.
        FindArea();
        for (BeChar& enemy : Enemies()) {
            Strike(enemy, {Ap() * damage});
            After().Give(enemy, BAN_COUNTER_ENEMY, ban_turns);
        }
        if (isFirstAwaken) After().Give(Self(), {HEAL, OfMaxHp(heal)}, heal_turns);
    }
};

struct BeActive_DelDebuff_DelDot_Ally : ActiveSkill {
    float& damage = Percentage(0);

    void Perform() override {
        // Comes before the strike, so that an owner who is in the ally area reads his attack free
        // of debuffs.
        Before().Cleanse(AllyArea());
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_DelDebuff_DelDot_ExtraHpShield_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& shield = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    // The best ally is looked for only if the first aim succeeds, and the skill needs both.
    bool Aim() override { return AimWithoutArea() && BestAlly(); }
    void Perform() override {
        for (BeChar& ally : AllyArea()) {
            // Remove returns how many statuses it took away. An ally who loses one debuff gives 1
            // and gets no shield, and an ally who had nothing gives 0 and gets it. Cleansing and
            // shield exclude each other within a cast.
            const bool was_clean = Before().Remove(ally, {Category::DEBUFF, Category::DOT}) == 0;
            if (was_clean) Before().Give(ally, {SHIELD_ADD_HP, OfMyMaxHp(shield)}, turns);
        }
        // The aim was made without an area, so the area has to be found here before the strike can
        // use it.
        FindArea();
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_DelDebuff_Dot_Mez_Bad_AddDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        // The owner is freed before Ap() is read, so an ailment that lowers the attack no longer
        // weighs on the hit.
        Before().Remove(Self(), AILMENTS_AND_BANS);
        Strike(area, {Ap() * damage, Ap() * added});
    }
};

// Removes the two debuffs with the fewest turns left; of equal ones, the newer first.
struct BeActive_DelDebuff_TurnLess : ActiveSkill {
    float& damage = Percentage(0);

    void Perform() override {
        // A snapshot, so removing a status from the owner does not disturb the list that the loop
        // walks.
        StatusSnapshot debuffs = Self().GetAlteredStatusList(Category::DEBUFF);
        // The negative count puts the fewest turns last, where they can be popped cheaply: 5, 1
        // and 3 turns are sorted as 5, 3, 1. Widening to 64 bits first keeps the negation from
        // overflowing at the smallest int.
        SortByKey(debuffs, [](const AlteredStatus& debuff) { return -int64_t{debuff.m_n_turn_cnt}; });
        // Stops at two or when no debuff is left, so an owner with one or none is fine.
        for (int removed = 0; removed < 2 && !debuffs.empty(); ++removed) {
            Before().RemoveStatus(Self(), *debuffs.back());
            debuffs.pop_back();
        }
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_DelShield_AddDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& added = Percentage(1);

    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            Before().Delete(enemy, Category::SHIELD);
            Strike(enemy, {Ap() * damage, Ap() * added});
        }
    }
};

struct BeActive_Dmg_With_Hp_RecoveryBoss : ActiveSkill {
    float& damage = Percentage(0);
    float& self_harm = Percentage(1);
    float& recovery = Percentage(2);

    void Perform() override {
        // The owner pays first, by a share of his maximum HP, and only then strikes the enemies.
        Strike(Self(), {MaxHp() * self_harm});
        Strike(Enemies(), {Ap() * damage});
        // The boss is looked up after both strikes and among those still standing, so the owner's
        // own harm is already counted.
        After().Heal(OwnList().Standing().Boss(), OfMaxHp(recovery));
    }
};

// A kill strikes the owner's own side.
struct BeActive_DmgAll_By_Dead : ActiveSkill {
    float& damage = Percentage(0);
    float& damage_to_all = Percentage(1);

    void Perform() override {
        bool has_killed = false;
        for (BeChar& enemy : Enemies()) {
            Strike(enemy, {Ap() * damage});
            // Once true it stays true, so the order in which the enemies fall does not matter. Two
            // kills lead to one strike on the own side, not two.
            has_killed |= enemy.isCompletelyDead();
        }
        if (has_killed) Strike(OwnList(), {Ap() * damage_to_all});
    }
};

struct BeActive_DmgAll_By_EnemyDecHp : ActiveSkill {
    float& damage_to_all = Percentage(0);
    float& damage = Percentage(1);

    void Perform() override {
        // Any() guards the index, since the area can be empty. Only the first enemy decides, and
        // it is tested before the main strike. After that strike it would be hurt by this very
        // cast, and the condition would hardly ever fail.
        if (Enemies().Any() && IsHurt(Enemies()[0])) Strike(Opponents(), {Ap() * damage_to_all});
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_DmgAllEnemy_PureDmg_By_Freezing : ActiveSkill {
    float& damage = Percentage(0);
    float& pure = Percentage(1);

    bool Aim() override { return AimWithoutArea(); }
    void Perform() override {
        for (BeChar& enemy : OtherList()) {
            Strike(enemy, {Ap() * damage});
            // Asked after the first hit. An enemy that is not freezing then takes a second one,
            // sized by the owner's maximum HP.
            if (!enemy.isFreezing()) Strike(enemy, PureExtra(MaxHp() * pure));
        }
    }
};

struct BeActive_DmgAllEnemy_With_AllyCount : ActiveSkill {
    float& damage = Percentage(0);

    bool Aim() override { return AimWithoutArea(); }
    // Each opponent takes the damage once per ally: an attack of 1000, damage 0.5 and four allies
    // make 2000 for each. The damage is not shared out among the opponents.
    void Perform() override { Strike(Opponents(), {(Ap() * damage) * Allies().Count()}); }
};

struct BeActive_Dpbuff : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    int& defence = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Give(Self(), {INC_DP, defence}, turns);
    }
};

struct BeActive_Dpdebuff : ActiveSkill {
    int& turns = Number(0);
    int& defence = Number(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // Lowers the defence before the strike on the same enemy, so the hit already profits.
            Before().Give(enemy, {DEC_DP, defence}, turns);
            Strike(enemy, {Ap() * damage});
        }
    }
};

struct BeActive_Dpdebuff_AddDmg_With_DecHpRate_DecTurnCount : ActiveSkill {
    int& shortening = Number(0, AWAKENED);
    int& turns = Number(1);
    int& defence = Number(2);
    float& damage = Percentage(3);
    int& constant = Number(4);
    float& added = Percentage(5);

    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            if (isFirstAwaken) {
                // Only the statuses held before this cast are shortened, because the new DEC_DP is
                // given afterwards and so keeps its full turns.
                Before().Shorten(enemy, {Category::GOOD_EFFECT, Category::EXCEPTION, Category::BAN}, shortening);
            }
            Before().Give(enemy, {DEC_DP, defence}, turns);
            Strike(enemy, HitOn(enemy));
        }
    }

    // A raid cell has no HP to measure. It takes the least that a hit can deal.
    Hit HitOn(const BeChar& enemy) const {
        // For a float, min() is the smallest positive normal value and not the most negative one,
        // so the hit stays above zero. The early return also keeps a maximum HP of 0 away from the
        // ratio below.
        if (enemy.m_stat_max_HP == 0) return {.base = std::numeric_limits<float>::min()};
        // The added part grows with the HP that is lost. With added 0.4, constant 1, an HP ratio
        // of 0.25 and an attack of 1000 it is 0.4 * (1 + 0.75) * 1000 = 700, while at full HP it
        // is 400.
        return {Ap() * damage, (added * (constant + (1 - HpRatio(enemy)))) * Ap()};
    }
};

struct BeActive_Dpdebuff_DmgIncbuff : ActiveSkill {
    // The reduction is fixed in the code and is no argument, so only its turns can be tuned from
    // the data.
    static constexpr int ALL_DEFENCE = 10000;
    float& damage = Percentage(0);
    int& debuff_turns = Number(1);
    int& buff_turns = Number(2, AWAKENED);
    float& increase = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({DEC_DP}, {INC_DMG_INC}); }
    void Perform() override {
        Before().Give(Enemies(), {DEC_DP, ALL_DEFENCE}, debuff_turns);
        if (isFirstAwaken) Before().Give(Self(), {INC_DMG_INC, increase}, buff_turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_DpPbuff_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    int& penetration = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP_P}; }
    void Perform() override {
        Before().Give(AllyArea(), {INC_DP_P, penetration}, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_Excution_With_NonBerserker : ActiveSkill {
    float& damage = Percentage(0);

    void Perform() override {
        for (BeChar& enemy : OtherList()) {
            // Runs over the other side's whole list and not just over the area. Those who hold
            // BERSERKER are spared here and take at most the ordinary strike that follows.
            if (!Holds(enemy, BERSERKER)) Execute(enemy);
        }
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_ExtraDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& extra = Percentage(1);

    void Perform() override {
        Strike(area, {Ap() * damage});
        // A separate hit marked as extra, and not an added part of the first one as in
        // BeActive_AddDmg.
        After().Strike(area, Extra(Ap() * extra));
    }
};

struct BeActive_ExtraDmg_IgnoreDp_DelAllGood_Shock : ActiveSkill {
    float& damage = Percentage(0);
    float& extra = Percentage(1);
    int& turns = Number(2, AWAKENED);
    float& shock = Percentage(3, AWAKENED);

    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Strike(
            area, {.base = MaxHp() * extra, .extra_dp_p = 1, .base_type = BaseDmgType::MY_MAX_HP, .is_extra = true});
        // Without awakening the skill ends after its two hits.
        if (!isFirstAwaken) return;
        const int tick = OfMyAp(shock);
        for (BeChar& enemy : Enemies()) {
            // The good effects are removed only now, so they were still in force against both hits
            // above.
            After().Delete(enemy, Category::GOOD_EFFECT);
            After().Give(enemy, {ELECTRIC_SHOCK, tick}, turns);
        }
    }
};

struct BeActive_ExtraDmg_With_DeathCount : ActiveSkill {
    float& damage = Percentage(0);
    float& extra = Percentage(1);

    void Perform() override {
        // Counted before the first hit, so those who fall during the skill do not raise it. Two
        // fallen, an attack of 1000 and extra 0.3 make 600.
        const float revenge = OwnList().Fallen().Count() * (Ap() * extra);
        for (BeChar& enemy : Enemies()) {
            Strike(enemy, {Ap() * damage});
            // With no fallen ally the product is 0, and the follow-up is left out instead of being
            // dealt as an empty hit.
            if (revenge > 0) After().Strike(enemy, Extra(revenge));
        }
    }
};

struct BeActive_ExtraDmg_With_DeathCount_ExtraDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& extra = Percentage(1);
    float& more_extra = Percentage(2, AWAKENED);

    void Perform() override {
        CentreOnSelf();
        // The 1 makes sure that the follow-up comes even with a count of 0. The number multiplies
        // the size of a single hit: a count of 2 gives one hit of three times the extra damage,
        // not three hits.
        const int times = 1 + DeathCount();
        Strike(area, {Ap() * damage});
        for (const SkillTarget& target : area) {
            After().Strike(target, Extra(times * (Ap() * extra)));
            if (isFirstAwaken) After().Strike(target, Extra(Ap() * more_extra));
        }
    }
};

struct BeActive_ExtraDmg_With_EnemyCount : ActiveSkill {
    float& damage = Percentage(0);
    int& times_plus_enemies = Number(1);
    float& extra = Percentage(2);

    void Perform() override {
        Strike(area, {Ap() * damage});
        // The number of rounds is the argument minus the opponents. An argument of 6 with two
        // opponents gives four follow-ups, and with six or more it gives none. The opponents are
        // counted once, after the first strike.
        for (int time = Opponents().Count(); time < times_plus_enemies; ++time) {
            After().Strike(area, Extra(Ap() * extra));
        }
    }
};

using BeActive_ExtraHpShield = StrikesAndGains<SHIELD_ADD_HP>;

struct BeActive_FarthestEnemy : BeActive_Basic {
    bool Aim() override { return AimAtFarthest(); }
};

struct BeActive_FarthestEnemy_Recovery_Curse_By_Random_InitASkill : CursesAtRandom<2> {
    float& recovery = Percentage(1);

    bool Aim() override { return AimAtFarthest(); }
    void Perform() override {
        Strike(area, {Ap() * damage});
        // Asked before this cast curses anyone, so a curse from earlier is needed. Without one
        // there is neither recovery nor a new curse, but the other side's skills are readied all
        // the same.
        if (Opponents().Holding(CURSE).Any()) {
            After().Heal(Self(), OfMaxHp(recovery));
            CurseSomeOf(Opponents());
        }
        ReadyActiveSkills(OtherSide());
    }
};

// Hurts only the main target, and buffs the enemies.
struct BeActive_FarthestMainTarget_Cribuff_Enemy : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& critical = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_CRI}; }
    bool Aim() override { return AimAtFarthest(); }
    void Perform() override {
        for (const SkillTarget& target : area) {
            // Compares the one who stands in the area with the main target, while the hit goes to
            // the one who takes it. The buff below reaches every target, struck or not.
            if (target.m_first_target == m_main_target_char) Strike(target.GetTarget(), {Ap() * damage});
            After().Give(target.GetTarget(), {INC_CRI, critical}, turns);
        }
    }
};

using BeActive_Freezing = StrikesAndGives<FREEZING>;
using BeActive_Heal = StrikesAndGains<HEAL>;

struct BeActive_Heal_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& heal = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {HEAL}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Give(AllyArea(), {HEAL, OfMyMaxHp(heal)}, turns);
    }
};

struct BeActive_Hide_MainTarget : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {HIDE}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        for (const SkillTarget& target : area) {
            // The whole area is struck, but only the place of the main target gets the status.
            if (target.m_first_target == m_main_target_char) After().Give(target.GetTarget(), HIDE, turns);
        }
    }
};

struct BeActive_IncAp_IncDpP_IncDmgInc_IncCri_IncCriDmg : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& attack = Percentage(2);
    int& penetration = Number(3);
    float& increase = Percentage(4);
    float& critical = Percentage(5, AWAKENED);
    float& critical_damage = Percentage(6, AWAKENED);

    StatusTypes appliableAlteredStatus() const override {
        return Awakened({INC_AP, INC_DP_P, INC_DMG_INC}, {INC_CRI, INC_CRI_DMG});
    }
    void Perform() override {
        Before().Give(Self(), {INC_AP, OfBaseAp(attack)}, turns);
        Before().Give(Self(), {INC_DP_P, penetration}, turns);
        Before().Give(Self(), {INC_DMG_INC, increase}, turns);
        // The critical buffs must also come before the strike, or they would miss the hit they are
        // meant for.
        if (isFirstAwaken) {
            Before().Give(Self(), {INC_CRI, critical}, turns);
            Before().Give(Self(), {INC_CRI_DMG, critical_damage}, turns);
        }
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_IncDmgDec_Ally : ActiveSkill {
    int& turns = Number(0);
    float& decrease = Percentage(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    void Perform() override {
        Before().Give(AllyArea(), {INC_DMG_DEC, decrease}, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_IncDmgDec_Ally_ExtraHpShield : BeActive_IncDmgDec_Ally {
    // The indices carry on after the three arguments that the parent has claimed.
    int& shield_turns = Number(3, AWAKENED);
    float& shield = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DMG_DEC}, {SHIELD_ADD_HP}); }
    void Perform() override {
        // Repeats the parent's steps instead of calling its Perform, because the shield has to be
        // given between the buff and the strike. A change to the parent's steps must be made here
        // too.
        Before().Give(AllyArea(), {INC_DMG_DEC, decrease}, turns);
        if (isFirstAwaken) After().Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, shield_turns);
        Strike(area, {Ap() * damage});
    }
};

// The buff is shown after the hits, but already counts for them.
struct BeActive_IncDmgInc_Ally : ActiveSkill {
    int& turns = Number(0);
    float& increase = Percentage(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_INC}; }
    void Perform() override {
        After().Give(AllyArea(), {INC_DMG_INC, increase}, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_IncDmgInc_Ally_DecDp_AddDmg : ActiveSkill {
    int& turns = Number(0);
    float& increase = Percentage(1);
    int& defence_turns = Number(2, AWAKENED);
    int& defence = Number(3, AWAKENED);
    float& damage = Percentage(4);
    float& added = Percentage(5, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DMG_INC}, {DEC_DP}); }
    void Perform() override {
        Before().Give(AllyArea(), {INC_DMG_INC, increase}, turns);
        if (isFirstAwaken) Before().Give(Enemies(), {DEC_DP, defence}, defence_turns);
        // The added part is not checked against isFirstAwaken, so before awakening its size rests
        // on what Percentage gives for an AWAKENED argument.
        Strike(area, {Ap() * damage, Ap() * added});
    }
};

struct BeActive_IncDmgInc_Ally_DecShield_AddDmg : ActiveSkill {
    int& turns = Number(0);
    float& increase = Percentage(1);
    float& wear = Percentage(2, AWAKENED);
    float& damage = Percentage(3);
    float& added = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_INC}; }
    void Perform() override {
        After().Give(AllyArea(), {INC_DMG_INC, increase}, turns);
        // Built after the buff is given and before the loop, so all enemies meet the same two
        // amounts. Only the wear in the loop is done for each of them.
        const Hit hit = {Ap() * damage, Ap() * added};
        for (BeChar& enemy : Enemies()) {
            if (isFirstAwaken) WearShields(enemy, OfMaxHp(wear));
            Strike(enemy, hit);
        }
    }
};

struct BeActive_IncDp_By_SameY_Ally_Before : ActiveSkill {
    int& turns = Number(0);
    int& defence = Number(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override {
        CentreOnSelf();
        // The defence is paid for each companion in the owner's row: two of them at 150 make 300,
        // and none makes a buff of 0. BeActive_IncDp_SameY_Count differs in two ways: it counts
        // only the standing, and it does not centre on the owner.
        Before().Give(Self(), {INC_DP, WrapMul(Companions().InRowOf(Self()).Count(), defence)}, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_IncDp_IncDmgDec : ActiveSkill {
    float& damage = Percentage(0);
    int& defence_turns = Number(1);
    int& defence = Number(2);
    int& decrease_turns = Number(3, AWAKENED);
    float& decrease = Percentage(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DP}, {INC_DMG_DEC}); }
    void Perform() override {
        Before().Give(Self(), {INC_DP, defence}, defence_turns);
        if (isFirstAwaken) Before().Give(Self(), {INC_DMG_DEC, decrease}, decrease_turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_IncDp_SameY_Ally_DelBuffHeal_IncDp : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    int& shared_defence = Number(2);
    int& own_turns = Number(3, AWAKENED);
    int& own_defence = Number(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override {
        CentreOnSelf();
        const Group row = Allies().InRowOf(Self());
        // The defence is shared out in whole numbers and the remainder is dropped: 500 over a row
        // of three is 166 each. The check for an empty row avoids a division by zero.
        const int each = row.Any() ? shared_defence / row.Count() : 0;
        // Once awakened, the owner is left out here, as he gets his share together with his own
        // defence on the next line. With an own defence of 200 and a share of 166 he receives one
        // buff of 366, for his own turns.
        Before().Give(isFirstAwaken ? row.Without(Self()) : row, {INC_DP, each}, turns);
        if (isFirstAwaken) Before().Give(Self(), {INC_DP, WrapAdd(own_defence, each)}, own_turns);
        for (BeChar& enemy : Enemies()) {
            // Takes the buffs and heals away before the strike on the same enemy, so they cannot
            // soften it.
            Before().Remove(enemy, {Category::BUFF, Category::HEAL});
            Strike(enemy, {Ap() * damage});
        }
    }
};

struct BeActive_IncDp_SameY_Count : ActiveSkill {
    int& turns = Number(0);
    int& defence = Number(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override {
        Before().Give(Self(), {INC_DP, WrapMul(Companions().Standing().InRowOf(Self()).Count(), defence)}, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_Infection_AddDmg_IgnoreShield : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& added = Percentage(2, AWAKENED);
    float& infection = Percentage(3);

    void Perform() override {
        const int tick = OfMyAp(infection);
        for (BeChar& enemy : Enemies()) {
            // Awakening switches ignore_shield on. The added part is passed either way.
            Strike(enemy, {.base = Ap() * damage, .add = Ap() * added, .ignore_shield = isFirstAwaken});
            After().Give(enemy, {INFECTION, tick}, turns);
        }
    }
};

// BeActive_Link_SameY is another name for this type, so a change here alters both skills, and
// BeActive_Link_By_SameY_IncDp builds on it as well.
struct BeActive_Link_By_SameY : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);
    float& decrease = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {LINK_SUB, LINK_MAIN}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        // Only after the strike, since it would move the area that was aimed.
        CentreOnSelf();
        After().Link(Allies().InRowOf(Self()).Without(Self()), decrease, turns);
    }
};

struct BeActive_Link_By_SameY_IncDp : BeActive_Link_By_SameY {
    int& defence_turns = Number(3, AWAKENED);
    int& defence = Number(4, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({LINK_SUB, LINK_MAIN}, {INC_DP}); }
    void Perform() override {
        // The parent does the strike and the link, so the defence comes last.
        BeActive_Link_By_SameY::Perform();
        if (isFirstAwaken) After().Give(Self(), {INC_DP, defence}, defence_turns);
    }
};

using BeActive_Link_SameY = BeActive_Link_By_SameY;

struct BeActive_Provoke : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {PROVOKE}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Give(Self(), PROVOKE, turns);
    }
};

struct BeActive_PureDmg_By_Alive_Ally_Ap : ActiveSkill {
    float& damage = Percentage(0);

    bool Aim() override { return AimWithoutArea(); }
    // The attack of all who stand on the owner's side is summed, the owner's with it if he stands.
    // Sums of 1000 and 1500 with damage 0.2 make 500 for each standing enemy.
    void Perform() override { Strike(OtherList().Standing(), Pure(OwnList().Standing().TotalAp() * damage)); }
};

struct BeActive_PureDmg_Excution_With_MaxHp : ActiveSkill {
    int& turns = Number(0);
    float& decrease = Percentage(1);
    float& damage = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DMG_DEC}; }
    void Perform() override {
        bool met_unhurt = false;
        for (BeChar& enemy : Enemies()) {
            // Judged before this skill touches the enemy: one that has lost any HP is executed,
            // and one at full HP takes the ordinary strike.
            if (IsHurt(enemy)) {
                Execute(enemy);
            } else {
                Strike(enemy, {Ap() * damage});
                met_unhurt = true;
            }
        }
        // Given once at the end, however many unhurt enemies there were. If all were hurt, or the
        // area was empty, the owner gets nothing.
        if (met_unhurt) After().Give(Self(), {INC_DMG_DEC, decrease}, turns);
    }
};

struct BeActive_PureDmg_With_MaxHp_Curse_By_Random_InitASkill : CursesAtRandom<1> {
    bool Aim() override { return AimWithoutArea(); }
    void Perform() override {
        Desc().m_b_is_global = true;
        const Group enemies = Opponents();
        // The hit is built inside the loop because its size depends on the enemy's own maximum HP.
        for (BeChar& enemy : enemies) Strike(enemy, ThroughShieldsByMaxHp(enemy, damage));
        CurseSomeOf(enemies);
        ReadyActiveSkills(OtherSide());
    }
};

struct BeActive_Recovery : ActiveSkill {
    float& damage = Percentage(0);
    float& recovery = Percentage(1);

    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Heal(Self(), OfMaxHp(recovery));
    }
};

struct BeActive_Recovery_Ally : BeActive_Recovery {
    void Perform() override {
        Strike(area, {Ap() * damage});
        After().Heal(AllyArea(), OfMyMaxHp(recovery));
    }
};

struct BeActive_Recovery_CounterReflect_Ally : ActiveSkill {
    float& recovery = Percentage(0);
    int& turns = Number(1);
    float& damage = Percentage(2);
    float& reflection = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {COUNTER_REFLECT}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        for (BeChar& ally : AllyArea()) {
            // The healing is sized before the loop's next ally is reached but from the same share,
            // and each ally is healed before getting the reflection.
            After().Heal(ally, OfMyMaxHp(recovery));
            After().Give(ally, {COUNTER_REFLECT, reflection}, turns);
        }
    }
};

// The HP share is a whole-number quotient: the buff is all there at full HP, and 0 below it.
struct BeActive_Recovery_Dpbuff_By_CrossAoe : BeActive_Recovery {
    int& turns = Number(2, AWAKENED);
    int& defence = Number(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({INC_DP}); }
    void Perform() override {
        BeActive_Recovery::Perform();
        // Asked after the parent has healed the owner, so a recovery that fills him up earns the
        // whole buff. If he is still hurt, the allies in the cross get a status of 0 and not none.
        if (isFirstAwaken) After().Give(Cross(), {INC_DP, IsHurt(Self()) ? 0 : defence}, turns);
    }
};

struct BeActive_Recovery_ExtraHpShield_Ally : BeActive_Recovery {
    int& turns = Number(2, AWAKENED);
    float& shield = Percentage(3, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_ADD_HP}); }
    void Perform() override {
        BeActive_Recovery::Perform();
        if (isFirstAwaken) After().Give(Cross(), {SHIELD_ADD_HP, OfMyMaxHp(shield)}, turns);
    }
};

struct BeActive_Recovery_ExtraHpShield_By_SameY_Ally : BeActive_Recovery {
    int& turns = Number(2, AWAKENED);

    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_ADD_HP}); }
    void Perform() override {
        Strike(area, {Ap() * damage});
        // Returns the part of the healing that found no room. With 900 of 1000 HP, a healing of
        // 300 leaves 200.
        const int surplus = After().HealWithSurplus(Self(), OfMyMaxHp(recovery));
        // The aim comes last in the condition because it changes what the skill is aimed at. It is
        // tried only when there is a surplus to give and the skill is awakened.
        if (surplus > 0 && isFirstAwaken && AimAtBestAlly()) {
            After().Give(Allies().InRowOf(Self()), {SHIELD_ADD_HP, surplus}, turns);
        }
    }
};

struct BeActive_Recovery_SameX_Ally_By_SameY_Count : BeActive_Recovery {
    float& more_for_each = Percentage(2, AWAKENED);

    void Perform() override {
        CentreOnSelf();
        // Counted before the strike, and without the owner himself.
        const int beside_me = Allies().InRowOf(Self()).Without(Self()).Count();
        Strike(Enemies(), {Ap() * damage});
        // The row sets the amount and the column receives it. With recovery 0.1, two allies beside
        // the owner and 0.05 for each, everyone in the column is healed by 0.2 of the maximum HP.
        After().Heal(Allies().InColumnOf(Self()), OfMyMaxHp(recovery + beside_me * more_for_each));
    }
};

struct BeActive_SelfDmg_By_StatusCount : ActiveSkill {
    float& damage = Percentage(0);
    int& least_statuses = Number(1);
    float& self_harm = Percentage(2);

    void Perform() override {
        Strike(area, {Ap() * damage});
        // Counts all statuses on the owner, good and bad alike, and does so after the strike. At
        // the threshold or above it he takes pure damage sized by his own attack.
        if (Self().m_l_altered_status.size() >= least_statuses) Strike(Self(), Pure(Ap() * self_harm));
    }
};

struct BeActive_ShieldDisregard_Ally : ActiveSkill {
    int& turns = Number(0);
    float& damage = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_DISREGARD}; }
    void Perform() override {
        Before().Give(AllyArea(), SHIELD_DISREGARD, turns);
        Strike(area, {Ap() * damage});
    }
};

struct BeActive_Stun_Paralysis_By_Stun : ActiveSkill {
    int& turns = Number(0);
    float& damage = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {STUN, PARALYSIS}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            // Must be read before the stun is given, since afterwards the answer would come from
            // this cast. A first cast stuns, and a cast on an enemy that is still stunned also
            // paralyses it.
            const bool was_stunned = Holds(enemy, STUN);
            Before().Give(enemy, STUN, turns);
            if (was_stunned) Before().Give(enemy, PARALYSIS, turns);
            Strike(enemy, {Ap() * damage});
        }
    }
};

struct BeActive_Target_With_DelTarget_Ally : ActiveSkill {
    float& damage = Percentage(0);
    int& turns = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {TARGET}; }
    void Perform() override {
        Strike(area, {Ap() * damage});
        // Takes the status from the other allies before the owner gets it, so that it moves to him
        // instead of being held by several.
        After().Remove(Allies().Without(Self()), TARGET);
        After().Give(Self(), TARGET, turns);
    }
};

struct BeActive_Weaken : ActiveSkill {
    int& turns = Number(0);
    float& damage = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {WEAKEN}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            Before().Give(enemy, WEAKEN, turns);
            Strike(enemy, {Ap() * damage});
        }
    }
};

struct BeActive_Weaken_ExtraDmg : ActiveSkill {
    float& damage = Percentage(0);
    float& extra = Percentage(1, AWAKENED);
    int& turns = Number(2);

    StatusTypes appliableAlteredStatus() const override { return {WEAKEN}; }
    void Perform() override {
        for (BeChar& enemy : Enemies()) {
            Before().Give(enemy, WEAKEN, turns);
            Strike(enemy, {Ap() * damage});
            // The follow-up grows with the owner's critical value: with 0.5, an attack of 1000 and
            // extra 0.2 it is 0.2 * 1.5 * 1000 = 300.
            if (isFirstAwaken) After().Strike(enemy, Extra(extra * ((Cri() + 1) * Ap())));
        }
    }
};

// A new skill has to be entered here, as this table is all that ActiveFamily() hands out. An alias
// gets an entry of its own, even when another entry has the same type behind it.
constexpr SkillEntry MEMBERS[] = {
    SKILL(BeActive_ActiveCoolTime),
    SKILL(BeActive_ActiveCoolTime_Recovery),
    SKILL(BeActive_ActiveLimbo),
    SKILL(BeActive_AddDmg),
    SKILL(BeActive_AddDmg_IgnoreShield),
    SKILL(BeActive_AddDmg_With_Aoe_By_EnemyCount_Stun),
    SKILL(BeActive_AddDmg_With_EnemyCount),
    SKILL(BeActive_AddDmg_With_MaxHP_NotHide),
    SKILL(BeActive_Apbuff),
    SKILL(BeActive_Apbuff_Ally),
    SKILL(BeActive_BanCounterEnemy_After),
    SKILL(BeActive_BanCounterEnemy_Before),
    SKILL(BeActive_BanCounterEnemy_ExtraDmg),
    SKILL(BeActive_BanCounterEnemy_IncAp),
    SKILL(BeActive_BanCounterEnemy_IncDpP_ExtraDmg),
    SKILL(BeActive_BanDebuff_BanDot),
    SKILL(BeActive_Basic),
    SKILL(BeActive_Bleeding),
    SKILL(BeActive_Bleeding_AddDmg_By_Bleeding),
    SKILL(BeActive_Bleeding_Shock),
    SKILL(BeActive_Bleeding_With_Cri),
    SKILL(BeActive_Blind_Silence_Sleep_AllEnemy_IncReceiveDmgHide),
    SKILL(BeActive_Burn_Bleeding_By_Burn),
    SKILL(BeActive_Burn_BurnEx),
    SKILL(BeActive_BurnEx_BanHeal),
    SKILL(BeActive_ClosestEnemy),
    SKILL(BeActive_ClosestEnemy_Burn_BurnEx),
    SKILL(BeActive_ClosestEnemy_Curse_By_Random_InitASkill),
    SKILL(BeActive_CounterDpBuff_Ally),
    SKILL(BeActive_CounterHeal),
    SKILL(BeActive_CountShield_IncReceiveDmg),
    SKILL(BeActive_Cribuff_CriDmgbuff_Ally),
    SKILL(BeActive_Curse_By_Rand_InitASkill_All),
    SKILL(BeActive_Curse_By_Random_InitASkill_AllEnemy),
    SKILL(BeActive_DeathHeal),
    SKILL(BeActive_DecDotImmunity),
    SKILL(BeActive_DecShield_AddDmg),
    SKILL(BeActive_DecShield_AddDmg_BanHeal_Freezing),
    SKILL(BeActive_DecTurnCount_Except_Debuff_Dot_Mez_Bad),
    SKILL(BeActive_DelAllGood_BanCounterEnemy_InitAllASkill),
    SKILL(BeActive_DelAllShield_AddDmg_BanHeal_Freezing),
    SKILL(BeActive_DelConnect),
    SKILL(BeActive_DelConnect_AddDmg),
    SKILL(BeActive_DelConnect_AddDmg_DecShield),
    SKILL(BeActive_DelConnect_AddDmg_DelDebuffDot_SameY_Ally),
    SKILL(BeActive_DelConnect_BanCounterEnemy_Heal),
    SKILL(BeActive_DelDebuff_DelDot_Ally),
    SKILL(BeActive_DelDebuff_DelDot_ExtraHpShield_Ally),
    SKILL(BeActive_DelDebuff_Dot_Mez_Bad_AddDmg),
    SKILL(BeActive_DelDebuff_TurnLess),
    SKILL(BeActive_DelShield_AddDmg),
    SKILL(BeActive_Dmg_With_Hp_RecoveryBoss),
    SKILL(BeActive_DmgAll_By_Dead),
    SKILL(BeActive_DmgAll_By_EnemyDecHp),
    SKILL(BeActive_DmgAllEnemy_PureDmg_By_Freezing),
    SKILL(BeActive_DmgAllEnemy_With_AllyCount),
    SKILL(BeActive_Dpbuff),
    SKILL(BeActive_Dpdebuff),
    SKILL(BeActive_Dpdebuff_AddDmg_With_DecHpRate_DecTurnCount),
    SKILL(BeActive_Dpdebuff_DmgIncbuff),
    SKILL(BeActive_DpPbuff_Ally),
    SKILL(BeActive_Excution_With_NonBerserker),
    SKILL(BeActive_ExtraDmg),
    SKILL(BeActive_ExtraDmg_IgnoreDp_DelAllGood_Shock),
    SKILL(BeActive_ExtraDmg_With_DeathCount),
    SKILL(BeActive_ExtraDmg_With_DeathCount_ExtraDmg),
    SKILL(BeActive_ExtraDmg_With_EnemyCount),
    SKILL(BeActive_ExtraHpShield),
    SKILL(BeActive_FarthestEnemy),
    SKILL(BeActive_FarthestEnemy_Recovery_Curse_By_Random_InitASkill),
    SKILL(BeActive_FarthestMainTarget_Cribuff_Enemy),
    SKILL(BeActive_Freezing),
    SKILL(BeActive_Heal),
    SKILL(BeActive_Heal_Ally),
    SKILL(BeActive_Hide_MainTarget),
    SKILL(BeActive_IncAp_IncDpP_IncDmgInc_IncCri_IncCriDmg),
    SKILL(BeActive_IncDmgDec_Ally),
    SKILL(BeActive_IncDmgDec_Ally_ExtraHpShield),
    SKILL(BeActive_IncDmgInc_Ally),
    SKILL(BeActive_IncDmgInc_Ally_DecDp_AddDmg),
    SKILL(BeActive_IncDmgInc_Ally_DecShield_AddDmg),
    SKILL(BeActive_IncDp_By_SameY_Ally_Before),
    SKILL(BeActive_IncDp_IncDmgDec),
    SKILL(BeActive_IncDp_SameY_Ally_DelBuffHeal_IncDp),
    SKILL(BeActive_IncDp_SameY_Count),
    SKILL(BeActive_Infection_AddDmg_IgnoreShield),
    SKILL(BeActive_Link_By_SameY),
    SKILL(BeActive_Link_By_SameY_IncDp),
    SKILL(BeActive_Link_SameY),
    SKILL(BeActive_Provoke),
    SKILL(BeActive_PureDmg_By_Alive_Ally_Ap),
    SKILL(BeActive_PureDmg_Excution_With_MaxHp),
    SKILL(BeActive_PureDmg_With_MaxHp_Curse_By_Random_InitASkill),
    SKILL(BeActive_Recovery),
    SKILL(BeActive_Recovery_Ally),
    SKILL(BeActive_Recovery_CounterReflect_Ally),
    SKILL(BeActive_Recovery_Dpbuff_By_CrossAoe),
    SKILL(BeActive_Recovery_ExtraHpShield_Ally),
    SKILL(BeActive_Recovery_ExtraHpShield_By_SameY_Ally),
    SKILL(BeActive_Recovery_SameX_Ally_By_SameY_Count),
    SKILL(BeActive_SelfDmg_By_StatusCount),
    SKILL(BeActive_ShieldDisregard_Ally),
    SKILL(BeActive_Stun_Paralysis_By_Stun),
    SKILL(BeActive_Target_With_DelTarget_Ally),
    SKILL(BeActive_Weaken),
    SKILL(BeActive_Weaken_ExtraDmg),
};

}  // namespace

// The one name here that other files can link to, since the rest sits in the unnamed namespace.
// The span only points at the table, which has static storage, so it stays valid for the whole run
// and nothing needs to be freed.
std::span<const SkillEntry> ActiveFamily() {
    return MEMBERS;
}

}  // namespace BattleEngine::Skills
