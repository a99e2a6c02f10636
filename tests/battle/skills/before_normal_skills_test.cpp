// The hooks before a normal attack. The field and the wording of outcomes are explained in skill_cases.h.
#include <gtest/gtest.h>

#include "battle/skills/all_skills.h"
#include "tests/battle/skills/skill_cases.h"
#include "tests/support/log_capture.h"

namespace BattleEngine::SkillCases {
namespace {

// A plain hit here is 100, the AP of fighter 1, and what a hook adds comes on top. Counted shares
// multiply: round 3 at 100% adds 300, and two statuses at 50% add 100, a ban and a debuff alike.
// The HP bound is inclusive, for 500 of 1000 still earns the bonus at 50% and 499 does not. The
// negative share takes nothing off the plain hit, and a silenced owner gets no bonus.
TEST(BeforeNormalSkills, AddDamage) {
    CheckAttacks({
        {"BeBefNor_AddDmg 100%", {Wide()}, "hit(101 200 added=100) hit(102 200 added=100)"},
        {"BeBefNor_AddDmg -50%", "hit(101 100)"},
        {"BeBefNor_AddDmg 100%", {Has(1, SILENCE)}, "hit(101 100)"},
        {"BeBefNor_AddDmg_With_Round 100%", {InRound(3)}, "hit(101 400 added=300)"},
        {"BeBefNor_AddDmg_By_Immortal 100%",
         {Attack(), Has(1, IMMORTAL), Attack()},
         "hit(101 100) | hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_By_RemainHp 50% 100%",
         {Hp(1, 500), Attack(), Hp(1, 499), Attack()},
         "hit(101 200 added=100) | hit(101 100)"},
        {"BeBefNor_AddDmg_With_StatusCount 50%", {Has(1, BAN_DOT), Has(1, DEC_DP)}, "hit(101 200 added=100)"},
        // It has no share unless a birth skill gives it one.
        {"BeBefNor_AddDmg_With_Hide 100%", {Has(1, HIDE)}, "hit(101 100)"},
        {"BeBefNor_IncDmgInc_Ally_AddDmg 2 25% 1 50%",
         {Awakened(), With(1, &Fighter::cri, 1), With(101, &Fighter::cri_r, 1)},
         "before{+INC_DMG_INC@2} hit(101 200 added=100) => 2: INC_DMG_INC(0.25)x2"},
    });
}

// What is counted differs between hooks that look alike. Shields count by status and not by
// payload, so three of them at 100% add 300 though each holds 5. The AP of the living includes the
// owner's: with 4 gone, half of 100 + 200 + 300 adds 300. Of the two death counts, the one at 100%
// leaves out the fallen enemy and adds one share, while the one at 50% counts both sides and adds
// two.
TEST(BeforeNormalSkills, AddDamageByTheirSide) {
    CheckAttacks({
        {"BeBefNor_AddDmg_AllEnemy_With_EnemyCount 25%", "hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_AllyShieldCount 900% 100%",
         {Has(2, {SHIELD_COUNT, 5}), Has(2, {SHIELD_ADD_HP, 5}), Has(4, {SHIELD_ADD_HP, 5})},
         "hit(101 400 added=300)"},
        {"BeBefNor_AddDmg_By_Alive_Ally_Ap 50%", {Gone(4)}, "hit(101 400 added=300)"},
        {"BeBefNor_AddDmg_By_Ally_Death_Count 100%", {Gone(4), Gone(103)}, "hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_By_Ally_DeathCount 50%", {Gone(4), Gone(103)}, "hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_By_TankerCount 100%", {Attack(), Gone(2), Attack()}, "hit(101 200 added=100) | hit(101 100)"},
    });
}

// Conditions are checked for each victim, so one wide attack can add to a single hit. One missing
// HP makes 102 damaged, and the share is of its full HP: 12.5% of 2400 adds 300. A hidden
// companion still keeps 101 from being alone. A rate written as 1 and a share adds (1 + rate) x
// share: at a quarter of its HP left, 101 has lost 0.75, and 1.75 x 400% adds 700. The stun lands
// before the hit and makes it critical, which turns 200 into 300.
TEST(BeforeNormalSkills, AddDamageByTheVictim) {
    CheckAttacks({
        {"BeBefNor_AddDmg_With_Ap_By_Burn 100%",
         {Wide(), Has(101, {BURN_EX, 1}), Has(102, {BURN, 1})},
         "hit(101 100) hit(102 200 added=100)"},
        {"BeBefNor_AddDmg_By_Damaged 12.5%", {Wide(), Hp(102, 2399)}, "hit(101 100) hit(102 400 added=300)"},
        // Damage by the victim's HP ends at ten times the owner's AP.
        {"BeBefNor_AddDmg_With_MaxHp_By_BurnEx 100%", {Has(101, {BURN_EX, 1})}, "hit(101 1100 added=1000)"},
        {"BeBefNor_AddDmg_With_ArrangeY [1,3] 100%",
         {With(1, &Fighter::area, WHOLE_SIDE)},
         "hit(101 100) hit(102 100) hit(103 200 added=100)"},
        {"BeBefNor_AddDmg_With_ArrangeY_Alone 100%",
         {Has(102, HIDE), Attack(), Gone(102), Attack()},
         "hit(101 100) | hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_Stun 1 200%", {Hp(101, 800)}, "hit(101 400 added=300)"},
        {"BeBefNor_AddDmg_Stun 1 50% 2",
         {Awakened()},
         "before{+STUN@101} hit(101 300 added=150 crit) => 101: STUN()x2"},
        {"BeBefNor_DpDebuff_AddDmg_With_DecHpRate 2 30 1 400%",
         {Hp(101, 400)},
         "before{+DEC_DP@101} hit(101 800 added=700 dead) => 101: DEC_DP(30)x2"},
        {"BeBefNor_DecShield_AddDmg_With_EnemyHpRemainRate 25% 50% 1 200%",
         {Awakened(), Hp(101, 400)},
         "hit(101 400 added=300 dead)"},
        {"BeBefNor_DecShield_AddDmg_With_EnemyHpRemainRate 25% -50% 1 200%", "hit(101 50)"},
    });
}

// These hooks carry something from one moment to a later one. The two deleted debuffs still add
// 100 at the second attack, when there is nothing left to delete, and the bonus for an unused
// active skill stays after 101 has used its own. An enemy without skills earns no such bonus. One
// user among the victims is enough to raise both hits. The area's 200% is split by two and gives
// 100 each, then goes whole to 102 once 101 is dead.
TEST(BeforeNormalSkills, Remember) {
    CheckAttacks({
        {"BeBefNor_AddDmg_By_DelDebuff_Mez_Dot_Count 50%",
         {Has(1, DEC_DP), Has(1, DEC_DP), Attack(), Attack()},
         "before{-DEC_DP@1 -DEC_DP@1} hit(101 200 added=100) => 1: none | hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_With_ActiveNonUse 100%",
         {Attack(), Cooling(101), Attack()},
         "hit(101 200 added=100) | hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_With_ActiveNonUse 100%", {With(101, &Fighter::skills, {})}, "hit(101 100)"},
        {"BeBefNor_AddDmg_With_ActiveUse 100%",
         {Wide(), With(101, &Fighter::skills, {}), Attack(), Cooling(102), Attack()},
         "hit(101 100) hit(102 100) | hit(101 200 added=100) hit(102 200 added=100)"},
        // The area is counted at the first hit of each attack.
        {"BeBefNor_AddDmg_With_Aoe_By_EnemyCount_Stun 200% 2",
         {Wide(), Hp(101, 1), Attack(), Attack()},
         "hit(101 200 added=100 dead) hit(102 200 added=100) | hit(102 300 added=200)"},
    });
}

// A raid boss attacks with the area of its season, while its hooks may have none.
TEST(BeforeNormalSkills, ShareNoDamageOutOverAnEmptyArea) {
    // Locals are destroyed in reverse order, so this one, declared first, outlives the battle.
    const LogCapture log;
    TestBattle battle(AllSkills());
    // The hook splits its 200% by the number of enemies in its area, so an area that holds nobody
    // would make the divisor zero. The row has to be in the tables before the battle opens,
    // because opening builds the fighters' skills from it.
    battle.tables.AddSkill(7, BE_SKILL_TYPE::BEFORE_NORMAL, "BeBefNor_AddDmg_With_Aoe_By_EnemyCount_Stun",
                           {"200%", "2"});
    battle.Open({{.at = {4, 1}, .skills = {0, 7}}}, {{.at = {5, 1}}});
    // Only the hook loses its area, while the normal attack keeps its own and still finds a
    // target. The hook must already be in the list here, since front() on an empty one is
    // undefined.
    battle.Char(1).m_l_appendix_skill.front()->m_n_enemy_aoe_id = 0;

    // The hit is the plain 100 with no added part, so the share is dropped and the attack goes on.
    EXPECT_EQ(battle.RunUntil("1 casts"), "1 casts NORMAL 0: hit(101 100)");
}

// An INC_DP of 100 halves a hit, which the 0% case shows: without a bonus the hook does not pass
// the DP either, and 50 is left. A shield that is ignored stays on its holder, while a guarded hit
// uses up one charge. The shield of 700 first loses 25% of the victim's 1600 HP, then absorbs the
// hit of 200, and 100 remains. A provocation deleted before the attack no longer redirects it, so
// both targets are hit.
TEST(BeforeNormalSkills, PassDefences) {
    CheckAttacks({
        {"BeBefNor_IgnoreDp & BeBefNor_IgnoreShield",
         {Has(101, {INC_DP, 100}), Has(101, {SHIELD_COUNT, 1})},
         "hit(101 100)"},
        {"BeBefNor_AddDmg_IgnoreDp 100%", {Has(101, {INC_DP, 100})}, "hit(101 200 added=100)"},
        {"BeBefNor_AddDmg_IgnoreDp 0%", {Has(101, {INC_DP, 100})}, "hit(101 50)"},
        {"BeBefNor_Cri_By_Bleeding", {Wide(), Has(102, {BLEEDING, 1})}, "hit(101 100) hit(102 150 crit)"},
        {"BeBefNor_DecShield_AddDmg_BanHeal 25% 100% 2",
         {Awakened(), Has(101, {SHIELD_ADD_HP, 700})},
         "before{+BAN_HEAL@101} hit(101 0 absorbed=200 guarded) => 101: SHIELD_ADD_HP(100)x9 BAN_HEAL()x2"},
        {"BeBefNor_DelShield_IgnoreDp",
         {Has(101, {INC_DP, 100}), Has(101, {SHIELD_COUNT, 1})},
         "before{x:all-SHIELD@101} hit(101 100) after{x:SHIELD_COUNT@101} => 101: INC_DP(100)x9"},
        {"BeBefNor_DelShield_AddDmg_BanHeal 100% 2",
         {Has(101, {SHIELD_COUNT, 2})},
         "hit(101 0 guarded) => 101: SHIELD_COUNT(1)x9"},
        {"BeBefNor_DelProvokeLink_AddDmg 100%",
         {Wide(), Has(102, PROVOKE)},
         "before{-PROVOKE@102} hit(101 200 added=100) hit(102 200 added=100) => 102: none"},
        {"BeBefNor_DelProvokeLink_AddDmg_IgnoreShield 100%",
         {Linked(102, 101), Has(102, {SHIELD_COUNT, 1})},
         "hit(102 200 LINK for=101 added=100)"},
        {"BeBefNor_DelConnect_AddDmg_IgnoreDp_Freezing 25% 2 100 75%",
         {Awakened(), With(101, &Fighter::dp, 100), Linked(102, 101)},
         "before{x:all-CONNECT@101 +FREEZING@101} hit(101 200 added=100) after{x:LINK_SUB@101 x:LINK_MAIN@102} => 101: "
         "FREEZING()x2, 102: none"},
    });
}

// The buff is given before the damage is worked out and so counts for the same attack. Infinite
// buffs pile up: four allies give 100, the three left later give 75, and the hit is 100 + 100 +
// 75. Each share is rounded before it is multiplied, so three shield charges at 12.5% give 3 x 13
// = 39 and not 38. A hidden enemy is not counted, and the count must be below the 3 in the
// arguments. Two targets remain two even when a provocation leads both hits to 101.
TEST(BeforeNormalSkills, RaiseAp) {
    CheckAttacks({
        // A repeat replaces the buff, unless that is infinite.
        {"BeBefNor_Apbuff 2 50%",
         {Attack(), Attack()},
         "before{+INC_AP@1} hit(101 150) => 1: INC_AP(50)x2 | before{+INC_AP@1} hit(101 150) after{x:INC_AP@1}"},
        {"BeBefNor_Apbuff_AllyCount 25%",
         {Attack(), Gone(4), Attack()},
         "before{+INC_AP@1} hit(101 200) => 1: INC_AP(100)x10000 | before{+INC_AP@1} hit(101 275) => 1: "
         "INC_AP(100)x10000 INC_AP(75)x10000"},
        {"BeBefNor_Apbuff_AllyDeathCount 2 50%",
         {Gone(103), Attack(), Gone(4), Attack()},
         "hit(101 100) | before{+INC_AP@1} hit(101 150) => 1: INC_AP(50)x2"},
        {"BeBefNor_Apbuff_Dpbuff_With_DeathCount 2 25% 10",
         {Gone(4), Gone(102), Gone(103)},
         "before{+INC_AP@1 +INC_DP@1} hit(101 175) => 1: INC_AP(75)x2 INC_DP(30)x2"},
        {"BeBefNor_Apbuff_EnemyCount 2 3 25%",
         {Attack(), Has(103, HIDE), Attack()},
         "hit(101 100) | before{+INC_AP@1} hit(101 125) => 1: INC_AP(25)x2"},
        {"BeBefNor_Apbuff_UseActive 2 50%",
         {Attack(), Cooling(1), Attack()},
         "hit(101 100) | before{+INC_AP@1} hit(101 150) => 1: INC_AP(50)x2"},
        {"BeBefNor_Apbuff_With_ShieldCount 2 12.5%",
         {Has(1, {SHIELD_COUNT, 3})},
         "before{+INC_AP@1} hit(101 139) => 1: SHIELD_COUNT(3)x9 INC_AP(39)x2"},
        {"BeBefNor_Apbuff_With_TargetAlone 2 50%",
         {Wide(), Has(101, PROVOKE)},
         "hit(101 100) hit(101 100 PROVOKE for=102)"},
        {"BeBefNor_Apbuff_Recovery_With_Round 2 25% 12.5%",
         {InRound(2)},
         "before{heal(1 250) +INC_AP@1} hit(101 150) => 1: INC_AP(50)x2"},
        {"BeBefNor_Apbuff_Recovery_With_Round 2 25% 12.5%", {Has(1, BAN_BUFF)}, "before{heal(1 125)} hit(101 100)"},
    });
}

// A critical hit has half again as its base, so 25% more makes 175. A count of zero ends the plain
// DP hook without a status, but the one with recovery still heals and leaves an INC_DP with no
// amount. The boss's HP sizes the recovery: 25% of 3000 heals 750. A buff is stolen before the
// hit, so the INC_AP of 50 already serves the thief. An infinite one is taken from the enemy
// without passing to the owner.
TEST(BeforeNormalSkills, StrengthenTheirOwner) {
    CheckAttacks({
        {"BeBefNor_CriDmgbuff_Cribuff 2 25% 100%",
         {Awakened()},
         "before{+INC_CRI_DMG@1 +INC_CRI@1} hit(101 175 crit) => 1: INC_CRI_DMG(0.25)x2 INC_CRI(1)x2, draws=1"},
        {"BeBefNor_DmgIncbuff_With_BuffCount 2 25%",
         {Has(1, INC_DP), Has(1, INC_DP_P), Has(1, BAN_DOT)},
         "before{+INC_DMG_INC@1} hit(101 150) => 1: INC_DP()x9 INC_DP_P()x9 BAN_DOT()x9 INC_DMG_INC(0.5)x2"},
        {"BeBefNor_Dpbuff_AllyDeathCount 2 30",
         {Gone(3), Gone(4)},
         "before{+INC_DP@1} hit(101 100) => 1: INC_DP(60)x2"},
        {"BeBefNor_Inc_Dp_SameY_Count 2 30", {Gone(2), Staged()}, "hit(101 100) shown()"},
        {"BeBefNor_Inc_Dp_SameY_Count_Recovery 2 30 25%",
         {Awakened(), Gone(2)},
         "before{heal(1 250) +INC_DP@1} hit(101 100) => 1: INC_DP()x2"},
        {"BeBefNor_Recovery_Boss 25%", {Boss(3)}, "before{heal(1 750)} hit(101 100)"},
        {"BeBefNor_EarnMana_By_Target_None_AllyCount",
         {Gone(3), Attack(), Has(1, TARGET), Attack(), Regenerate()},
         "hit(101 100) | hit(101 100) | mana=3:0"},
        // The first two go, with all their turns again.
        {"BeBefNor_Steal_Buff_Heal",
         {Has(101, BAN_DOT), Has(101, {HEAL, 5}, 2), Has(101, {INC_AP, 50}, 3), Has(101, INC_DP)},
         "before{-HEAL@101 +HEAL@1 -INC_AP@101 +INC_AP@1} hit(101 150) => 1: HEAL(5)x2 INC_AP(50)x3, 101: BAN_DOT()x9 "
         "INC_DP()x9"},
        {"BeBefNor_Steal_Buff_Heal", {Has(101, {HEAL, 5}, 1000)}, "before{-HEAL@101} hit(101 100)"},
    });
}

// A cut in AP is a share of the victim's own AP, 40 of 160 and 60 of 240, while bleeding and burns
// are shares of the owner's. Hooks that lengthen or strengthen such statuses must act first: 4
// turns of infection become 7, and a burn of 25 becomes 50 while its drain stays 10. Turns are
// added for each hit, so a provoker struck twice goes from 1 turn to 1 + 2 + 2 = 5. BURN and
// BURN_EX are told apart by the conditions.
TEST(BeforeNormalSkills, AfflictEnemies) {
    CheckAttacks({
        {"BeBefNor_Apdebuff 2 25%",
         {Wide()},
         "before{+DEC_AP@101 +DEC_AP@102} hit(101 100) hit(102 100) => 101: DEC_AP(40)x2, 102: DEC_AP(60)x2"},
        {"BeBefNor_Bleeding_DecDotImmunity 2 25% 50% 3",
         {Awakened()},
         "before{+BLEEDING@101 +DEC_DOT_IMMUNITY@101} hit(101 100) => 101: BLEEDING(25)x2 DEC_DOT_IMMUNITY(0.5)x3"},
        {"BeBefNor_BurnEx_By_Burn 2 25% 10",
         {Wide(), Has(102, {BURN, 1})},
         "before{+BURN_EX@102} hit(101 100) hit(102 100) => 102: BURN(1)x9 BURN_EX(25)x2, 102.drain=10"},
        {"BeBefNor_BurnEx_IncDotDmg 2 3 25% 10 100%",
         {Awakened()},
         "before{+INC_DOT_DMG@1 +BURN_EX@101} hit(101 100) => 1: INC_DOT_DMG(1)x3, 101: BURN_EX(50)x2, 101.drain=10"},
        {"BeBefNor_IncDotTime 2 3 & BeBefNor_Infection 4 25%",
         "before{+INC_DOT_TIME@1 +INFECTION@101} hit(101 100) => 1: INC_DOT_TIME(3)x2, 101: INFECTION(25)x7"},
        {"BeBefNor_AddDotTurn_With_Dot 2",
         {Wide(), Has(102, PROVOKE), Has(102, {BLEEDING, 1}, 1)},
         "hit(102 100 PROVOKE for=101) hit(102 100) => 102: PROVOKE()x9 BLEEDING(1)x5"},
        {"BeBefNor_Freezing_By_Dot 2",
         {Wide(), Has(102, {BLEEDING, 1})},
         "before{+FREEZING@102} hit(101 100) hit(102 100) => 102: BLEEDING(1)x9 FREEZING()x2"},
        {"BeBefNor_Stun_By_Burn 2",
         {Wide(), Has(101, {BURN_EX, 1}), Has(102, {BURN, 1})},
         "before{+STUN@102} hit(101 100) hit(102 150 crit) => 102: BURN(1)x9 STUN()x2"},
        {"BeBefNor_Inc_DmgDec 2 25%", "before{+INC_DMG_DEC@101} hit(101 75) => 101: INC_DMG_DEC(0.25)x2"},
    });
}

// The number given to the AllGood hook is the turns that remain and not the turns taken away: from
// 3 turns, 1 leaves 1 and 2 leaves 2. It reaches 103, which is hidden and not attacked. Before its
// round comes, the berserker hook changes nothing and shows no part either.
TEST(BeforeNormalSkills, StripEnemies) {
    CheckAttacks({
        // A heal over time is not shortened, but has its holder drawn again.
        {"BeBefNor_DecTurnCount 2",
         {Has(101, INC_AP, 1), Has(101, {HEAL, 5}, 1), Has(101, BAN_DOT, 1)},
         "before{-INC_AP@101 redraw@101} hit(101 100) => 101: HEAL(5)x1 BAN_DOT()x1"},
        {"BeBefNor_DecreaseTurnCount_AllGood 1",
         {Has(103, HIDE, 3)},
         "before{redraw@103} hit(101 100) => 103: HIDE()x1"},
        {"BeBefNor_DecreaseTurnCount_AllGood 2",
         {Has(103, HIDE, 3)},
         "before{redraw@103} hit(101 100) => 103: HIDE()x2"},
        {"BeBefNor_DelBerserker_By_Round 2",
         {Has(103, BERSERKER), Staged(), Attack(), InRound(2), Attack()},
         "hit(101 100) shown() | before{-BERSERKER@103} hit(101 100) shown(before=7) => 103: none"},
    });
}

// The first attack lays no curse, the second does. Its size is half of the owner's AP of 100,
// while the backlash is a quarter of the boss's 3000 HP and deals 750 once the cursed 101 casts.
// Dismissing deals each curse's own damage, 30 and then 40, before the normal hit lands.
TEST(BeforeNormalSkills, Curse) {
    CheckAttacks({
        // The curse is the boss's, who takes its backlash.
        {"BeBefNor_Curse_With_MaxHp_InitASkill 2 25% 50%",
         {Boss(3), Cooling(103), Attack(), Attack(), Cast(101)},
         "hit(101 100) | before{+CURSE@101} hit(101 100) => 101: CURSE(50)x2, 101.backlash=0.25, 103.ACTIVE=ready | "
         "hit(2 160) after{hit(3 750) -CURSE@101} => 101: none"},
        {"BeBefNor_Dismiss_Curse",
         {Gone(102), Gone(103), Has(101, {CURSE, 30}), Has(101, {CURSE, 40})},
         "before{hit(101 30) hit(101 40) -CURSE@101 -CURSE@101} hit(101 100) => 101: none"},
    });
}

// The charmed owner attacks its own side, and the debuff follows the attack: 2 loses 25% of its
// own 200 AP. The owner's DP of 100 halves the self damage of the dealer hook, 250 to 125, but not
// that of the curse hook. A stun that the owner gives itself before the attack does not stop that
// attack.
TEST(BeforeNormalSkills, HarmTheirOwnSide) {
    CheckAttacks({
        {"BeBefNor_Apdebuff_With_Supporter 2 25%",
         {Attack(), Gone(101), Gone(102), Attack()},
         "hit(101 100) | before{+DEC_AP@1} hit(103 75) => 1: DEC_AP(25)x2"},
        {"BeBefNor_Apdebuff 2 25%", {Has(1, CHARM)}, "before{+DEC_AP@2} hit(2 100) => 2: DEC_AP(50)x2"},
        {"BeBefNor_Burn_Ally 2 25% 10", "before{+BURN@2} hit(101 100) => 2: BURN(25)x2, 2.drain=10"},
        {"BeBefNor_SelfDmg_By_MaxHp_With_Dealer 25%",
         {Wide(), With(102, &Fighter::id, DEALER), With(1, &Fighter::dp, 100)},
         "hit(1 125) hit(101 100) hit(102 100)"},
        {"BeBefNor_SelfDmg_With_Curse 25%", {Has(101, CURSE), With(1, &Fighter::dp, 100)}, "hit(1 250) hit(101 100)"},
        // Who falls to its own hand turns against its killer, and so the attack hits nobody.
        {"BeBefNor_SelfDmg_With_Curse 100% & BeOnDeath_Revive 50%",
         {Has(101, CURSE), Attack(), Answer()},
         "hit(1 1000) | as 8 revive(1) => 1.hp=500"},
        {"BeBefNor_Stun_Ally_With_Supporter 2",
         {Wide(), Gone(3), Gone(4)},
         "before{+STUN@1 +STUN@2} hit(101 100) hit(102 100) => 1: STUN()x2, 2: STUN()x2"},
    });
}

// Effects are sized by different fighters. The INC_AP is half of the ally's own 200, and the burn
// it later gives is 25% of its raised 300, while the heal over time is 12.5% of the owner's 1000
// HP. That hook heals from 75% HP up and gives AP below 25%, so exactly 250 of 1000 does neither.
// The extra shield is the healing that finds no room: 2 lacks 100 of its 2000 HP, and 400 of the
// 500 become a shield.
TEST(BeforeNormalSkills, HelpAllies) {
    CheckAttacks({
        {"BeBefNor_Apbuff_GiveBurn_Ally 2 50% 3 25% 10 4",
         {Awakened(), Attack(), Attack(2)},
         "before{+INC_AP@2 +GIVE_BURN@2} hit(101 100) => 2: INC_AP(100)x2 GIVE_BURN(4)x3 | hit(101 300) "
         "after{+BURN@101} => 101: BURN(75)x4, 101.drain=10"},
        // A hook that is lent before the attack runs after that same attack.
        {"BeBefNor_GiveBurnEx_Ally 2 3 25% 10",
         {Order(TargetOrder::SELF)},
         "before{+GIVE_BURN_EX@1} hit(101 100) after{+BURN_EX@101} => 1: GIVE_BURN_EX(3)x2, 101: BURN_EX(25)x3, "
         "101.drain=10"},
        {"BeBefNor_GiveInfection_Ally 2 3 25%",
         {Order(TargetOrder::SELF)},
         "before{+GIVE_INFECTION@1} hit(101 100) after{+INFECTION@101} => 1: GIVE_INFECTION(3)x2, 101: "
         "INFECTION(25)x3"},
        {"BeBefNor_Heal_Apbuff_By_RemainHp 75% 2 25% 12.5% 50%",
         {Hp(1, 750), Attack(), Hp(1, 250), Attack(), Hp(1, 249), Attack()},
         "before{+HEAL@2} hit(101 100) => 2: HEAL(125)x2 | hit(101 100) | before{+INC_AP@2} hit(101 100) => 2: "
         "HEAL(125)x2 INC_AP(100)x2"},
        // The frozen are not healed, but shielded all the same.
        {"BeBefNor_Recovery_With_ExtraHpShield_Ally 25% 2",
         {Awakened(), AllyArea(WHOLE_ROW), Hp(1, 750), Hp(2, 1900), Has(2, FREEZING)},
         "before{heal(1 250) +SHIELD_ADD_HP@2} hit(101 100) => 2: FREEZING()x9 SHIELD_ADD_HP(400)x2"},
        {"BeBefNor_DelDebuff_Dot_Mez_With_ExtraHpShield 2 25%",
         {Has(2, STUN), Attack(), Attack()},
         "before{-STUN@2} hit(101 100) => 2: none | before{+SHIELD_ADD_HP@1} hit(101 100) => 1: SHIELD_ADD_HP(250)x2"},
        {"BeBefNor_DmgSpread_By_SameX_Ally_DpPbuff 2 3 30",
         "before{+DMG_SPREAD@1 +DMG_SPREAD@3 +INC_DP_P@1} hit(101 100) => 1: DMG_SPREAD()x2 INC_DP_P(30)x3, 3: "
         "DMG_SPREAD()x2"},
        // The buff comes too late to count for the attack.
        {"BeBefNor_IncDmgDec_Ally_IncDp 2 25% 3 30 & BeBefNor_AddDmg_With_StatusCount 100%",
         {Awakened(), Staged()},
         "before{+INC_DMG_DEC@2 +INC_DP@1} hit(101 100) shown(before=7 allies=4,1) => 1: INC_DP(30)x3, 2: "
         "INC_DMG_DEC(0.25)x2"},
    });
}

// A new link breaks the one its partner was in, and both ends of the old one go, here the statuses
// on 3 and 4. Without a companion in the row, the shield hook still gives its status to the owner,
// with no amount.
TEST(BeforeNormalSkills, Link) {
    CheckAttacks({
        {"BeBefNor_Link_SameX 2 25%",
         {Linked(3, 4)},
         "before{+LINK_SUB@3 +LINK_MAIN@1} hit(101 100) after{x:LINK_MAIN@3 x:LINK_SUB@4} => 1: LINK_MAIN(0.25)x2, 3: "
         "LINK_SUB(1)x2, 4: none"},
        {"BeBefNor_Link_By_SameY_ExtraHpShield 2 25%",
         {Gone(2)},
         "before{+SHIELD_ADD_HP@1} hit(101 100) => 1: SHIELD_ADD_HP()x2"},
        // The second hook has no companion of its own, and links the first one's again.
        {"BeBefNor_Link_SameY 2 25% & BeBefNor_Link_SameX 3 50%",
         {Gone(3)},
         "before{+LINK_SUB@2 +LINK_MAIN@1 +LINK_MAIN@1} hit(101 100) => 1: LINK_MAIN(0.25)x2 LINK_MAIN(0.5)x3, 2: "
         "LINK_SUB(1)x2"},
    });
}

// One own DP buff names the hook's part, while two hooks together, or a buff for an ally, show 0.
// In the last case the stun is listed after the attack, yet the hit is already critical at 150, so
// the status was in force before it.
TEST(BeforeNormalSkills, NameThePartBeforeTheAttack) {
    CheckAttacks({
        {"BeBefNor_Inc_Dp 2 30", {Staged()}, "before{+INC_DP@1} hit(101 100) shown(before=7) => 1: INC_DP(30)x2"},
        {"BeBefNor_Dpbuff 2 30 & BeBefNor_BanHeal 3",
         {Staged()},
         "before{+INC_DP@1 +BAN_HEAL@101} hit(101 100) shown(before=0) => 1: INC_DP(30)x2, 101: BAN_HEAL()x3"},
        {"BeBefNor_Immortal_Ally 2",
         {Staged()},
         "before{+IMMORTAL@2} hit(101 100) shown(before=0 allies=4,1) => 2: IMMORTAL()x2"},
        // A deletion is shown only in a part that an earlier hook has made.
        {"BeBefNor_DelDebuff_DelDot_Ally", {Has(2, DEC_DP)}, "hit(101 100) after{x:DEC_DP@2} => 2: none"},
        {"BeBefNor_DelBuff & BeBefNor_DelDebuff_DelDot_Ally",
         {Has(2, DEC_DP)},
         "before{x:all-DEBUFF@2} hit(101 100) after{x:DEC_DP@2} => 2: none"},
        // The row's type chooses the part of a status, and the class the moment.
        {"BeBefNor_Stun 2", {FiledAs(AFTER_NORMAL)}, "hit(101 150 crit) after{+STUN@101} => 101: STUN()x2"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
