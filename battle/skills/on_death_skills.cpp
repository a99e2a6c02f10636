// The skills that fire at their owner's death.
// The shapes that several of them share come first, then the members in the order of their names.
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/triggers.h"

namespace BattleEngine::Skills {
namespace {

// Equal X means the same column and equal Y the same row. (1,2) and (1,0) share a line, while
// (1,2) and (2,1) do not. A character shares a line with itself, so callers take the owner out
// first.
bool SharesLine(const BeChar& one, const BeChar& other) {
    return one.position().X == other.position().X || one.position().Y == other.position().Y;
}

// Bans the healing of the others in the owner's row or column.
template <Line LINE>
struct BansHealInLine : DeathSkill {
    // A reference, so writing to it changes the stored parameter itself, which TakeLoan relies on
    // in the skills that can be lent. Numbers and percentages count in one sequence: no index is
    // used twice within a skill.
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {BAN_HEAL}; }
    // LINE is a pointer to a member function of the list, fixed at compile time, and the inner
    // parentheses are needed because a call binds tighter than .* does. The owner leaves the list
    // but is still passed as the one whose line is meant.
    void Perform() override { Give((Allies().Without(Self()).*LINE)(Self()), BAN_HEAL, turns); }
};

// Shields the others in the owner's row or column.
template <Line LINE>
struct ShieldsLine : DeathSkill {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    void Perform() override {
        Give((Allies().Without(Self()).*LINE)(Self()), {SHIELD_ADD_HP, OfMyMaxHp(shield)}, turns);
    }
};

// Makes the allies of a class take more damage.
template <ClassType CLASS>
struct ExposesClass : DeathSkill {
    int& turns = Number(0);
    float& exposure = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_RECEIVE_DMG}; }
    // Unlike the line shapes above, this does not take the owner out of the list.
    void Perform() override { Give(Allies().OfClass(CLASS), {INC_RECEIVE_DMG, exposure}, turns); }
};

// For skills that need a killer who stands, and an owner who will not revive.
struct NeedsKiller : DeathSkill {
    // The last attacker counts as the killer. It can be null, so both conditions below test it
    // before anything else.
    BeChar* Killer() const { return Self().LastAttacker(); }
    bool IsEmittable() const override { return Killer() && DeathSkill::IsEmittable(); }
    // The null test must stay first, since the next term dereferences the killer. Whether the
    // killer still stands is asked only here, not in IsEmittable.
    bool IsDue() const override { return Killer() && !Killer()->isCompletelyDead() && Self().isCompletelyDead(); }
};

// For those of them that also need their side's boss.
struct NeedsKillerAndBoss : NeedsKiller {
    float& damage = Percentage(0);

    // Searched anew at each call among those of the own side who stand, and null when no boss is
    // found.
    BeChar* Boss() const { return OwnList().Standing().Boss(); }
    // The skills built on this dereference Killer() and Boss() in Perform without a test of their
    // own, so Perform must run only after this has held.
    bool IsDue() const override { return NeedsKiller::IsDue() && Boss(); }
};

// For skills that bring their owner back. While one may fire, the dying owner counts as standing.
struct Revives : DeathSkill {
    // The flag belongs to a base class, so it can't go in the initializer list and is set in the
    // body instead.
    Revives() { isReviveSkill = true; }
    // Ends all finite statuses, also those that earlier skills gave at this death.
    void ReviveWith(int hp) { AddReviveDesc(Self(), hp, CastDesc()); }
};

// Revives, with more defence and attack.
struct RevivesStronger : Revives {
    float& hp = Percentage(0);
    int& turns = Number(1);
    int& defence = Number(2);
    float& attack = Percentage(3);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP, INC_AP}; }
    void Perform() override {
        // The revival has to come first. It ends finite statuses, so a defence or attack bonus
        // given before it would be lost at once.
        ReviveWith(OfMyMaxHp(hp));
        Give(Self(), {INC_DP, defence}, turns);
        Give(Self(), {INC_AP, OfBaseAp(attack)}, turns);
    }
};

// The same, but only in even or only in odd rounds.
template <int REMAINDER>
struct RevivesInEveryOtherRound : RevivesStronger {
    // Round 4 leaves 0 and fires the skill with REMAINDER 0; round 5 leaves 1 and fires the other.
    bool IsDue() const override { return Round() % 2 == REMAINDER; }
    // Asks for the round here too, so that in the wrong rounds the skill does not pass as one that
    // may fire and the dying owner is not taken for standing.
    bool IsEmittable() const override { return IsDue() && DeathSkill::IsEmittable(); }
};

struct BeOnDeath_Apbuff_SameY : DeathSkill {
    int& turns = Number(0);
    float& attack = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_AP}; }
    void Perform() override { Give(Allies().InRowOf(Self()), {INC_AP, OfBaseAp(attack)}, turns); }
};

struct BeOnDeath_Apdebuff_AllEnemy : DeathSkill {
    int& turns = Number(0);
    float& attack = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {DEC_AP}; }
    void Perform() override { Give(OtherList(), {DEC_AP, OfBaseAp(attack)}, turns); }
};

using BeOnDeath_BanHeal_SameX_Ally = BansHealInLine<COLUMN>;
using BeOnDeath_BanHeal_SameY_Ally = BansHealInLine<ROW>;

struct BeOnDeath_DeathHeal_Ally : DeathSkill {
    int& turns = Number(0);

    void Perform() override { Give(OwnList().Without(Self()), DEATH_HEAL, turns); }
};

struct BeOnDeath_DelAll_All : DeathSkill {
    void Perform() override { Remove(TurnOrder(), ANY_STATUS); }
};

struct BeOnDeath_DelDebuff_Dot_Mez_Ally : DeathSkill {
    void Perform() override { Remove(OwnList(), AILMENTS); }
};

// The damage is the rate itself, scaled by the boss's HP: a rate of 500% at half HP deals 3.
struct BeOnDeath_Dmg_With_Boss_HpRemainRate : NeedsKillerAndBoss {
    // A percentage is held as a fraction, so 500% is 5, and 5 * 0.5 gives 2.5, which is dealt as
    // 3. IsDue has made sure that the boss exists.
    void Perform() override { Strike(Killer(), Pure(damage * HpRatio(*Boss()))); }
};

struct BeOnDeath_Dmg_With_BossMaxHp : NeedsKillerAndBoss {
    // The blow falls on the own side's boss, not on the killer, though IsDue still asks for a
    // killer who stands. At a rate of 10% a boss with 2000 maximum HP is struck for 200. A second
    // skill name further down is an alias of this type, so a change here alters both.
    void Perform() override { Strike(Boss(), Pure(Boss()->m_stat_max_HP * damage)); }
};

struct BeOnDeath_Dpbuff_Ally : DeathSkill {
    int& turns = Number(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    void Perform() override { Give(OwnList(), {INC_DP, defence}, turns); }
};

struct BeOnDeath_Dpdebuff_All : DeathSkill {
    // Takes index 0, which is the number of turns in most skills here, because the duration is
    // fixed in Perform.
    int& defence = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    void Perform() override { Give(TurnOrder(), {DEC_DP, defence}, WHOLE_BATTLE); }
};

struct BeOnDeath_Dpdebuff_AllyBoss : DeathSkill {
    int& turns = Number(0);
    int& defence = Number(1);

    StatusTypes appliableAlteredStatus() const override { return {DEC_DP}; }
    void Perform() override { Give(OwnList().Standing().Boss(), {DEC_DP, defence}, turns); }
};

struct BeOnDeath_Excution_Ally : DeathSkill {
    void Perform() override {
        // The owner must be left out by name: if one of its revive skills may fire, it counts as
        // standing and would otherwise execute itself.
        for (BeChar& ally : OwnList().Standing().Without(Self())) Execute(ally);
    }
};

struct BeOnDeath_Excution_SameX_Ally_By_MaxHp : DeathSkill {
    void Perform() override {
        // An ally must pass all the filters: standing, not the owner, in the owner's column, and
        // IsHurt.
        for (BeChar& ally : OwnList().Standing().Without(Self()).InColumnOf(Self()).Where(IsHurt)) Execute(ally);
    }
};

struct BeOnDeath_ExtraHpShield_Boss : DeathSkill {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    void Perform() override { Give(OwnList().Standing().Boss(), {SHIELD_ADD_HP, OfMyMaxHp(shield)}, turns); }
};

using BeOnDeath_ExtraHpShield_By_SameX_Ally = ShieldsLine<COLUMN>;
using BeOnDeath_ExtraHpShield_By_SameY_Ally = ShieldsLine<ROW>;

// The owner's column counts as well as its row.
struct BeOnDeath_ExtraHpShield_IncDmgDec_SameY_Ally : DeathSkill {
    int& turns = Number(0);
    float& shield = Percentage(1);
    // Used only when isFirstAwaken is set.
    float& decrease = Percentage(2, AWAKENED);

    // The two lists mirror Perform: the first holds what is given in any case, the second what
    // depends on isFirstAwaken. A status added to Perform belongs in the matching list.
    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_ADD_HP}, {INC_DMG_DEC}); }
    void Perform() override {
        for (BeChar& ally : Allies().Without(Self())) {
            // Testing row and column in one pass gives each ally the shield once. With the owner
            // at (1,1), those at (1,0) and (2,1) get it and the one at (2,0) is passed over.
            if (!SharesLine(ally, Self())) continue;
            Give(ally, {SHIELD_ADD_HP, OfMyMaxHp(shield)}, turns);
            if (isFirstAwaken) Give(ally, {INC_DMG_DEC, decrease}, turns);
        }
    }
};

struct BeOnDeath_Freezing_AllEnemy : DeathSkill {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {FREEZING}; }
    void Perform() override { Give(Opponents(), FREEZING, turns); }
};

struct BeOnDeath_Heal_Ally : DeathSkill {
    int& turns = Number(0);
    float& heal = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {HEAL}; }
    void Perform() override { Give(Allies(), {HEAL, OfMaxHp(heal)}, turns); }
};

struct BeOnDeath_Immortal : Revives {
    int& turns = Number(0);

    StatusTypes appliableAlteredStatus() const override { return {IMMORTAL}; }
    // Replaces the skill's own number of turns with the lender's. The shares in the loan are not
    // used.
    void TakeLoan(const Loan& loan) override { turns = loan.turns; }
    void Perform() override {
        // Does not go through ReviveWith. The base class is needed for its flag, which keeps the
        // dying owner counted as standing.
        CheatDeath(Self());
        Give(Self(), IMMORTAL, turns);
    }
};

using BeOnDeath_IncReceiveDmg_By_Supporter = ExposesClass<SUPPORTER>;
using BeOnDeath_IncReceiveDmg_By_Tanker = ExposesClass<TANKER>;

struct BeOnDeath_PureDmg_Ally : DeathSkill {
    float& damage = Percentage(0);

    void Perform() override {
        // Each ally loses a share of its own maximum: at 20%, one with 1500 maximum HP is struck
        // for 300, however much it has left.
        for (BeChar& ally : OwnList().Standing().Without(Self())) Strike(ally, Pure(ally.m_stat_max_HP * damage));
    }
};

struct BeOnDeath_PureDmg_By_SameY_Ally_RemainHp : DeathSkill {
    float& damage = Percentage(0);

    void Perform() override {
        for (BeChar& ally : OwnList().Standing().Without(Self()).InRowOf(Self())) {
            // Scaled by what the ally has left, not by its maximum: 50% means 200 for one at 400
            // HP and 50 for one at 100.
            Strike(ally, Pure(ally.m_stat_cur_HP * damage));
        }
    }
};

struct BeOnDeath_PureDmg_By_SameY_Enemy_MaxHp : DeathSkill {
    float& damage = Percentage(0);

    void Perform() override {
        // The owner's row is looked up in the other side's list, so it hits the enemies standing
        // level with the owner.
        for (BeChar& enemy : OtherList().Standing().InRowOf(Self())) Strike(enemy, Pure(enemy.m_stat_max_HP * damage));
    }
};

using BeOnDeath_PureDmg_To_Boss_By_MaxHp = BeOnDeath_Dmg_With_BossMaxHp;

struct BeOnDeath_Revive : Revives {
    float& hp = Percentage(0);

    void Perform() override { ReviveWith(OfMyMaxHp(hp)); }
};

// The defence is given as a share, which raises nothing. RESURRECTION lends this skill.
struct BeOnDeath_Revive_Dpbuff : Revives {
    float& hp = Percentage(0);
    int& turns = Number(1);
    float& defence = Percentage(2);

    StatusTypes appliableAlteredStatus() const override { return {INC_DP}; }
    // A loan overwrites all three parameters, so Perform runs the same way for a lent skill as for
    // an owned one.
    void TakeLoan(const Loan& loan) override {
        hp = loan.share;
        turns = loan.turns;
        defence = loan.second_share;
    }
    void Perform() override {
        ReviveWith(OfMyMaxHp(hp));
        // With 0 turns only the revival happens. The status comes after it, since the revival
        // would end it.
        if (turns > 0) Give(Self(), {INC_DP, defence}, turns);
    }
};

using BeOnDeath_Revive_Dpbuff_Apbuff = RevivesStronger;

struct BeOnDeath_Revive_Dpbuff_Apbuff_Infinite : RevivesStronger {
    void Perform() override {
        RevivesStronger::Perform();
        // Clears the mark that the skill has been cast, so that it can fire again at a later
        // death. This is the only difference from the base. A caller that set the mark after
        // Perform would undo it.
        alreadyCastedSkill = false;
    }
};

struct BeOnDeath_Revive_Dpbuff_Apbuff_Recovery_Mana : BeOnDeath_Revive_Dpbuff {
    // The indices go on from the base, which holds 0 to 2.
    float& attack = Percentage(3);
    int& least_level = Number(4);
    int& mana = Number(5);

    // Replaces the base's list instead of adding to it, so INC_DP has to be named again.
    StatusTypes appliableAlteredStatus() const override { return {INC_DP, INC_AP}; }
    void Perform() override {
        // The base revives the owner, so the attack bonus below must stay after this call.
        BeOnDeath_Revive_Dpbuff::Perform();
        Give(Self(), {INC_AP, OfBaseAp(attack)}, turns);
        // The limit is inclusive: with a least level of 30, an owner at level 30 earns the mana
        // and one at 29 does not.
        if (Self().m_stat_lv >= least_level) EarnMana(mana);
    }
};

struct BeOnDeath_Revive_ExtraHpShield : Revives {
    int& turns = Number(0);
    float& shield = Percentage(1);

    StatusTypes appliableAlteredStatus() const override { return {SHIELD_ADD_HP}; }
    void Perform() override {
        // The owner returns with a single HP and relies on the shield, which must follow the
        // revival to outlast it.
        ReviveWith(1);
        Give(Self(), {SHIELD_ADD_HP, OfMaxHp(shield)}, turns);
    }
};

struct BeOnDeath_Revive_With_ArrangeX_Back : BeOnDeath_Revive {
    bool IsDue() const override {
        // The sign turns the X axis so that a positive product means behind for either side. An
        // ally at X 2 has a friend at X 1 behind it: (1 - 2) * -1 = 1. An enemy at X 4 has one at
        // X 5 behind it: (5 - 4) * 1 = 1.
        const int backward = Self().m_side == BE_CHAR_SIDE::ALLY ? -1 : 1;
        const auto is_behind = [&](const BeChar& ally) {
            return (ally.position().X - Self().position().X) * backward > 0;
        };
        // One standing character behind is enough, in whatever row. The owner and others in its
        // column give 0 and do not count, so the owner need not be left out.
        return OwnList().Standing().Where(is_behind).Any();
    }
};

using BeOnDeath_Revive_With_EvenRound_Apbuff_Dpbuff = RevivesInEveryOtherRound<0>;
using BeOnDeath_Revive_With_OddRound_Apbuff_Dpbuff = RevivesInEveryOtherRound<1>;

// No hit deals less than 1, so a killer with 1 HP dies.
struct BeOnDeath_SetHp_Attacker : NeedsKiller {
    // Aims to leave 1 HP: a killer at 250 is struck for 249.
    void Perform() override { Strike(Killer(), Pure(Killer()->m_stat_cur_HP - 1)); }
};

// Takes the next one toward the enemies' end of the field, which for an ally is the one in front.
struct BeOnDeath_SetHp_Behind_Ally : DeathSkill {
    void Perform() override {
        const auto column = [](const BeChar& ally) { return ally.position().X; };
        // The comparison is strict, which also rules out the owner. It does not depend on the
        // side, unlike the test for who stands behind in the revive skill above.
        const auto is_beyond = [&](const BeChar& ally) { return column(ally) > column(Self()); };
        // Least picks the nearest of those beyond: with the owner in column 1 and others in 0, 2
        // and 3, it is the one in 2. With nobody beyond, the result is null and nothing happens.
        if (BeChar* next = Allies().InRowOf(Self()).Where(is_beyond).Least(column)) {
            Strike(next, Pure(next->m_stat_cur_HP - 1));
        }
    }
};

struct BeOnDeath_Shield_SameXY_Ally_BanDot : DeathSkill {
    int& turns = Number(0);
    int& guards = Number(1);

    StatusTypes appliableAlteredStatus() const override { return Awakened({SHIELD_COUNT}, {BAN_DOT}); }
    void Perform() override {
        for (BeChar& ally : Allies().Without(Self())) {
            if (!SharesLine(ally, Self())) continue;
            Give(ally, {SHIELD_COUNT, guards}, turns);
            // Only the ban depends on isFirstAwaken; the guards are given either way.
            if (isFirstAwaken) Give(ally, BAN_DOT, turns);
        }
    }
};

// The types above are local to this unit, so a new skill can be reached from elsewhere only once
// it has an entry here. Names that are aliases need entries of their own.
constexpr SkillEntry MEMBERS[] = {
    SKILL(BeOnDeath_Apbuff_SameY),
    SKILL(BeOnDeath_Apdebuff_AllEnemy),
    SKILL(BeOnDeath_BanHeal_SameX_Ally),
    SKILL(BeOnDeath_BanHeal_SameY_Ally),
    SKILL(BeOnDeath_DeathHeal_Ally),
    SKILL(BeOnDeath_DelAll_All),
    SKILL(BeOnDeath_DelDebuff_Dot_Mez_Ally),
    SKILL(BeOnDeath_Dmg_With_Boss_HpRemainRate),
    SKILL(BeOnDeath_Dmg_With_BossMaxHp),
    SKILL(BeOnDeath_Dpbuff_Ally),
    SKILL(BeOnDeath_Dpdebuff_All),
    SKILL(BeOnDeath_Dpdebuff_AllyBoss),
    SKILL(BeOnDeath_Excution_Ally),
    SKILL(BeOnDeath_Excution_SameX_Ally_By_MaxHp),
    SKILL(BeOnDeath_ExtraHpShield_Boss),
    SKILL(BeOnDeath_ExtraHpShield_By_SameX_Ally),
    SKILL(BeOnDeath_ExtraHpShield_By_SameY_Ally),
    SKILL(BeOnDeath_ExtraHpShield_IncDmgDec_SameY_Ally),
    SKILL(BeOnDeath_Freezing_AllEnemy),
    SKILL(BeOnDeath_Heal_Ally),
    SKILL(BeOnDeath_Immortal),
    SKILL(BeOnDeath_IncReceiveDmg_By_Supporter),
    SKILL(BeOnDeath_IncReceiveDmg_By_Tanker),
    SKILL(BeOnDeath_PureDmg_Ally),
    SKILL(BeOnDeath_PureDmg_By_SameY_Ally_RemainHp),
    SKILL(BeOnDeath_PureDmg_By_SameY_Enemy_MaxHp),
    SKILL(BeOnDeath_PureDmg_To_Boss_By_MaxHp),
    SKILL(BeOnDeath_Revive),
    SKILL(BeOnDeath_Revive_Dpbuff),
    SKILL(BeOnDeath_Revive_Dpbuff_Apbuff),
    SKILL(BeOnDeath_Revive_Dpbuff_Apbuff_Infinite),
    SKILL(BeOnDeath_Revive_Dpbuff_Apbuff_Recovery_Mana),
    SKILL(BeOnDeath_Revive_ExtraHpShield),
    SKILL(BeOnDeath_Revive_With_ArrangeX_Back),
    SKILL(BeOnDeath_Revive_With_EvenRound_Apbuff_Dpbuff),
    SKILL(BeOnDeath_Revive_With_OddRound_Apbuff_Dpbuff),
    SKILL(BeOnDeath_SetHp_Attacker),
    SKILL(BeOnDeath_SetHp_Behind_Ally),
    SKILL(BeOnDeath_Shield_SameXY_Ally_BanDot),
};

}  // namespace

// The span owns nothing. It points at the static table, so it stays valid for as long as the
// program runs.
std::span<const SkillEntry> OnDeathFamily() {
    return MEMBERS;
}

}  // namespace BattleEngine::Skills
