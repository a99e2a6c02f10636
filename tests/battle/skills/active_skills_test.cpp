// The active skills. The field and the wording of outcomes are explained in skill_cases.h.
#include <gtest/gtest.h>

#include "tests/battle/skills/skill_cases.h"

namespace BattleEngine::SkillCases {
namespace {

// Wide() brings in 102 beside 101, so a provoking 102 is hit twice: once in place of 101 and once
// on its own account. A status meant for the main target then lands on 102 as well, and only once.
// With every enemy hidden, an aimed skill is not cast at all, whereas a skill that strikes the
// whole side still reaches the hidden 103. That last case also shows how allies are counted: with
// 4 gone, three stand, the owner among them, and 3 x 50% of 100 makes 150.
TEST(ActiveSkills, Aim) {
    CheckCasts({
        {"BeActive_Basic 150%", "hit(101 150)"},
        {"BeActive_Basic 100%", {Wide(), Has(102, PROVOKE)}, "hit(102 100 PROVOKE for=101) hit(102 100)"},
        // A nearer column goes before the owner's row, and the hidden are passed over.
        {"BeActive_ClosestEnemy 100%", {Has(101, HIDE)}, "hit(103 100)"},
        {"BeActive_ClosestEnemy 100%", {With(101, &Fighter::at, {6, 2})}, "hit(103 100)"},
        {"BeActive_ClosestEnemy 100%", {OwnedBy(103), With(3, &Fighter::at, {4, 2})}, "hit(3 320)"},
        {"BeActive_ClosestEnemy 100%", {Has(101, HIDE), Has(102, HIDE), Has(103, HIDE)}, "not cast"},
        {"BeActive_FarthestEnemy 100%", {With(103, &Fighter::at, {7, 0})}, "hit(102 100)"},
        {"BeActive_FarthestMainTarget_Cribuff_Enemy 100% 2 25%",
         {Wide()},
         "hit(102 100) after{+INC_CRI@101 +INC_CRI@102} => 101: INC_CRI(0.25)x2, 102: INC_CRI(0.25)x2"},
        {"BeActive_Hide_MainTarget 100% 2",
         {Wide(), Has(102, PROVOKE)},
         "hit(102 100 PROVOKE for=101) hit(102 100) after{+HIDE@102} => 102: PROVOKE()x9 HIDE()x2"},
        {"BeActive_DmgAllEnemy_With_AllyCount 50%", {Gone(4), Gone(102), Has(103, HIDE)}, "hit(101 150) hit(103 150)"},
    });
}

// The figure of a hit includes its added part: 150 + 50 is written as 200 added=50. Shares of HP
// depend on whose HP is meant. The 250 added against 101 is a quarter of the owner's 1000, not of
// the victim's 1600. An execution deals exactly the HP that is left. Full HP is a strict test:
// 1599 of 1600 and 2399 of 2400 already count as hurt. Where damage is shared between two victims,
// 100% and 300% become 50 + 150 each. Pure damage of 250 passes the defence of 100 that halves the
// ordinary hit to 50.
TEST(ActiveSkills, Damage) {
    CheckCasts({
        {"BeActive_AddDmg 100%+50% 25%+25%", {Awakened()}, "hit(101 200 added=50)"},
        {"BeActive_AddDmg_IgnoreShield 100% 100%", {Has(101, {SHIELD_COUNT, 1})}, "hit(101 200 added=100)"},
        {"BeActive_AddDmg_With_Aoe_By_EnemyCount_Stun 100% 2 300%",
         {Wide()},
         "hit(101 200 added=150) hit(102 200 added=150)"},
        {"BeActive_AddDmg_With_Aoe_By_EnemyCount_Stun 100% 2 300% 3",
         {Awakened()},
         "hit(101 100) after{+STUN@101} => 101: STUN()x3"},
        {"BeActive_AddDmg_With_EnemyCount 100% 25%", {Gone(103)}, "hit(101 200 added=100)"},
        {"BeActive_AddDmg_With_MaxHP_NotHide 250% 25%",
         {Wide(), Has(102, HIDE)},
         "hit(101 500 added=250) hit(102 250)"},
        {"BeActive_DmgAll_By_EnemyDecHp 50% 100%", "hit(101 100)"},
        {"BeActive_DmgAll_By_EnemyDecHp 50% 100%", {Hp(101, 1599)}, "hit(101 50) hit(102 50) hit(103 50) hit(101 100)"},
        {"BeActive_DmgAllEnemy_PureDmg_By_Freezing 100% 25%",
         {With(101, &Fighter::dp, 100), Has(102, FREEZING), Has(103, BAN_EXTRADMG)},
         "hit(101 50) hit(101 250) hit(102 100) hit(103 100)"},
        {"BeActive_PureDmg_By_Alive_Ally_Ap 50%", {Gone(4), Gone(102)}, "hit(101 300) hit(103 300)"},
        {"BeActive_Excution_With_NonBerserker 100%",
         {Has(101, BERSERKER), Hp(103, 1)},
         "hit(102 2400 dead) hit(103 1 dead) hit(101 100)"},
        {"BeActive_PureDmg_Excution_With_MaxHp 2 25% 100%",
         {Wide(), Hp(102, 2399)},
         "hit(101 100) hit(102 2399 dead) after{+INC_DMG_DEC@1} => 1: INC_DMG_DEC(0.25)x2"},
        {"BeActive_PureDmg_Excution_With_MaxHp 2 25% 100%", {Hp(101, 500)}, "hit(101 500 dead)"},
    });
}

// BAN_EXTRADMG stops the extra hit on its bearer alone. In the case with INC_DP 101, the main hit
// is 100 x 100 / 201, rounded to 50. The extra hit is half of the owner's 1000 HP, halved again by
// the defence of 100 that remains, so 250. It has to land before the good effects are removed, or
// it would meet no defence. The plain DeathCount skill counts the fallen of the owner's side: 103
// gone adds nothing, 3 and 4 gone give 2 x 25. A victim killed by the main hit still receives its
// extra hits.
TEST(ActiveSkills, ExtraDamage) {
    CheckCasts({
        {"BeActive_ExtraDmg 100% 50%",
         {Wide(), Has(102, BAN_EXTRADMG)},
         "hit(101 100) hit(102 100) after{hit(101 50)}"},
        // The extra hit has 1 point of penetration: it meets a defence of 100, and the first 101.
        {"BeActive_ExtraDmg_IgnoreDp_DelAllGood_Shock 100% 50% 2 25%",
         {Awakened(), Has(101, {INC_DP, 101})},
         "hit(101 50) after{hit(101 250) x:INC_DP@101 x:all-GOOD_EFFECT@101 +ELECTRIC_SHOCK@101} => 101: "
         "ELECTRIC_SHOCK(25)x2"},
        {"BeActive_ExtraDmg_With_DeathCount 100% 25%", {Gone(103)}, "hit(101 100)"},
        {"BeActive_ExtraDmg_With_DeathCount 100% 25%", {Gone(3), Gone(4)}, "hit(101 100) after{hit(101 50)}"},
        // Whom the cast itself kills is not counted.
        {"BeActive_ExtraDmg_With_DeathCount_ExtraDmg 100% 25% 50%",
         {Awakened(), Wide(), Gone(4), Gone(103), Hp(101, 1)},
         "hit(101 100 dead) hit(102 100) after{hit(101 75) hit(101 50) hit(102 75) hit(102 50)}"},
        {"BeActive_ExtraDmg_With_EnemyCount 100% 5 50%", "hit(101 100) after{hit(101 50) hit(101 50)}"},
        {"BeActive_BanCounterEnemy_ExtraDmg 100% 2",
         "hit(101 100) after{+BAN_COUNTER_ENEMY@101} => 101: BAN_COUNTER_ENEMY()x2"},
        {"BeActive_BanCounterEnemy_IncDpP_ExtraDmg 100% 2 30 50%",
         {Awakened()},
         "hit(101 100) after{hit(101 50) +BAN_COUNTER_ENEMY@101} => 101: BAN_COUNTER_ENEMY()x2"},
        {"BeActive_Weaken_ExtraDmg 100% 50% 2",
         {Awakened(), With(1, &Fighter::cri, 1)},
         "before{+WEAKEN@101} hit(101 150 crit) after{hit(101 150 crit)} => 101: WEAKEN()x2"},
    });
}

// The price paid by the owner's side hangs on different conditions. The blow to all four allies
// needs a kill, so 101 is given exactly the 100 HP that the hit takes. The skill that heals the
// boss takes 25% of the owner's 1000 HP before the hit, and takes it even when 3 is gone and
// nobody can be healed; the heal is half of the boss's own 3000. A single status on the owner is
// enough for the blow to itself, which stays at 50 although INC_DP 100 would halve an ordinary
// hit.
TEST(ActiveSkills, HarmTheirOwnSide) {
    CheckCasts({
        {"BeActive_DmgAll_By_Dead 100% 50%", "hit(101 100)"},
        {"BeActive_DmgAll_By_Dead 100% 50%",
         {Hp(101, 100)},
         "hit(101 100 dead) hit(1 50) hit(2 50) hit(3 50) hit(4 50)"},
        {"BeActive_Dmg_With_Hp_RecoveryBoss 100% 25% 50%", {Boss(3)}, "hit(1 250) hit(101 100) after{heal(3 1500)}"},
        {"BeActive_Dmg_With_Hp_RecoveryBoss 100% 25% 50%", {Boss(3), Gone(3)}, "hit(1 250) hit(101 100)"},
        {"BeActive_SelfDmg_By_StatusCount 100% 1 50%", {Has(1, {INC_DP, 100})}, "hit(101 100) hit(1 50)"},
        {"BeActive_SelfDmg_By_StatusCount 100% 1 50%", "hit(101 100)"},
    });
}

// Order decides most of these numbers. DEC_DP goes on first, so a defence of 300 less 200 halves
// the hit to 50, and a cut of 10000 stops at zero defence and leaves 100 x 1.5 = 150. A STUN put
// on before the hit makes it critical, but PARALYSIS asks for a stun that was there earlier.
// Bleeding that adds damage is likewise looked up before the new one is put on. Where hits come
// one by one, 102 with 150 HP survives the first and is frozen for it, while with 1 HP it falls at
// once and no second hit follows. Fractions are rounded: 12.5 becomes 13.
TEST(ActiveSkills, AfflictEnemies) {
    CheckCasts({
        // Hits that are dealt one by one bear no mark of the provoke, and the dead take no status.
        {"BeActive_Freezing 100% 2",
         {Wide(), Has(102, PROVOKE), Hp(102, 150)},
         "hit(102 100) hit(102 100 dead) after{+FREEZING@102} => 102: PROVOKE()x9 FREEZING()x2"},
        {"BeActive_Bleeding 100% 2 12.5%",
         {Linked(102, 101)},
         "hit(102 100 LINK for=101) after{+BLEEDING@102} => 102: LINK_MAIN()x9 BLEEDING(13)x2"},
        {"BeActive_Bleeding_AddDmg_By_Bleeding 100% 2 100% 25%",
         {Wide(), Has(102, {BLEEDING, 1})},
         "hit(101 100) hit(102 200 added=100) after{+BLEEDING@101 +BLEEDING@102} => 101: BLEEDING(25)x2, 102: "
         "BLEEDING(1)x9 BLEEDING(25)x2"},
        {"BeActive_Bleeding_Shock 100% 2 25% 50%",
         {Wide(), Has(102, PROVOKE)},
         "hit(102 100) hit(102 100) after{+BLEEDING@102 +ELECTRIC_SHOCK@102} => 102: PROVOKE()x9 BLEEDING(25)x2 "
         "ELECTRIC_SHOCK(50)x2"},
        {"BeActive_Bleeding_With_Cri 100% 2 25%",
         {Wide(), Has(101, STUN)},
         "hit(101 150 crit) hit(102 100) after{+BLEEDING@101} => 101: STUN()x9 BLEEDING(25)x2"},
        {"BeActive_Burn_Bleeding_By_Burn 100% 2 25% 50% 10",
         {Cast(), Cast()},
         "hit(101 100) after{+BURN@101} => 101: BURN(50)x2, 101.drain=10 | hit(101 100) after{+BLEEDING@101} => 101: "
         "BURN(50)x2 BLEEDING(25)x2"},
        {"BeActive_Burn_BurnEx 100% 2 25% 10 50% 20",
         {Wide(), Has(102, PROVOKE)},
         "hit(102 100) hit(102 100) after{+BURN@102 +BURN_EX@102} => 102: PROVOKE()x9 BURN(25)x2 BURN_EX(50)x2, "
         "102.drain=10, 102.drain=20"},
        {"BeActive_Burn_BurnEx 100% 2 25% 10 50% 20", {Wide(), Has(102, PROVOKE), Hp(102, 1)}, "hit(102 100 dead)"},
        {"BeActive_BurnEx_BanHeal 2 3 100% 25% 10",
         {Awakened()},
         "before{+BURN_EX@101 +BAN_HEAL@101} hit(101 100) => 101: BURN_EX(25)x2 BAN_HEAL()x3, 101.drain=10"},
        {"BeActive_Infection_AddDmg_IgnoreShield 100% 2 100% 25%",
         {Has(101, {SHIELD_COUNT, 2})},
         "hit(101 0 guarded) after{+INFECTION@101} => 101: SHIELD_COUNT(1)x9 INFECTION(25)x2"},
        {"BeActive_Infection_AddDmg_IgnoreShield 100% 2 100% 25%",
         {Awakened(), Has(101, {SHIELD_COUNT, 2})},
         "hit(101 200 added=100) after{+INFECTION@101} => 101: SHIELD_COUNT(2)x9 INFECTION(25)x2"},
        {"BeActive_Blind_Silence_Sleep_AllEnemy_IncReceiveDmgHide 100% 4 2 25%",
         {Gone(102), Hp(101, 1)},
         "hit(101 100 dead) after{+INC_RECEIVE_DMG_HIDE@1 +BLIND@103 +SILENCE@103 +SLEEP@103} => 1: "
         "INC_RECEIVE_DMG_HIDE(0.25)x2, 103: BLIND()x3 SILENCE()x3 SLEEP()x3"},
        {"BeActive_Stun_Paralysis_By_Stun 2 100%",
         {Wide(), Has(102, STUN)},
         "before{+STUN@101 +STUN@102 +PARALYSIS@102} hit(101 150 crit) hit(102 150 crit) => 101: STUN()x2, 102: "
         "STUN()x9 STUN()x2 PARALYSIS()x2"},
        {"BeActive_Dpdebuff 2 200 100%",
         {With(101, &Fighter::dp, 300)},
         "before{+DEC_DP@101} hit(101 50) => 101: DEC_DP(200)x2"},
        {"BeActive_Dpdebuff_DmgIncbuff 100% 2 3 50%",
         {Awakened(), With(101, &Fighter::dp, 300)},
         "before{+DEC_DP@101 +INC_DMG_INC@1} hit(101 150) => 1: INC_DMG_INC(0.5)x3, 101: DEC_DP(10000)x2"},
        // A raid cell has no HP to measure, and no connection of its own to lose.
        {"BeActive_Dpdebuff_AddDmg_With_DecHpRate_DecTurnCount 1 2 30 100% 1 50%",
         {InRaid(), Cast(), Has(101, {SHIELD_ADD_HP, 50}), Cast()},
         "before{+DEC_DP@101} hit(101 1) => 101: DEC_DP(30)x2 | hit(101 0 absorbed=1 guarded) => 101: DEC_DP(30)x2 "
         "SHIELD_ADD_HP(49)x9"},
        {"BeActive_DelConnect_AddDmg 100% 50%", {InRaid(), Has(101, {DMG_SPREAD, 0.5f})}, "hit(101 150 added=50)"},
        // 50% x (1 + three quarters lost) x 100 is added to 262.5.
        {"BeActive_Dpdebuff_AddDmg_With_DecHpRate_DecTurnCount 1 2 30 262.5% 1 50%",
         {Awakened(), Hp(101, 400), Has(101, BAN_HEAL, 1), Has(101, BAN_DOT, 1)},
         "before{-BAN_HEAL@101 +DEC_DP@101} hit(101 350 added=88) => 101: BAN_DOT()x1 DEC_DP(30)x2"},
    });
}

// Shields are cut by a share of the victim's HP: 25% of 1600 takes 400 from 450, and the last 50
// absorb part of a hit of 200. The added part shrinks in the same proportion, from 100 to 75.
// Losing turns spares debuffs: by 2, INC_AP at 2 ends and BAN_DOT falls from 3 to 1, but DEC_AP
// keeps its 2. A status of 1000 turns outlasts the removal of good effects. A removal of a whole
// group works before the hit, though the end of the single status is reported after it.
TEST(ActiveSkills, StripEnemies) {
    CheckCasts({
        {"BeActive_DecShield_AddDmg 25% 100% 100%",
         {Has(101, {SHIELD_ADD_HP, 450})},
         "hit(101 150 added=75 absorbed=50) after{x:SHIELD_ADD_HP@101} => 101: none"},
        {"BeActive_DecShield_AddDmg_BanHeal_Freezing 25% 100% 0% 2 3",
         {Awakened(), Cast(), Cast()},
         "before{+BAN_HEAL@101} hit(101 100) => 101: BAN_HEAL()x2 | before{+FREEZING@101} hit(101 100) => 101: "
         "BAN_HEAL()x2 FREEZING()x3"},
        {"BeActive_DelAllShield_AddDmg_BanHeal_Freezing 100% 100%",
         {Has(101, {SHIELD_COUNT, 5})},
         "before{x:all-SHIELD@101} hit(101 200 added=100) after{x:SHIELD_COUNT@101} => 101: none"},
        {"BeActive_DecTurnCount_Except_Debuff_Dot_Mez_Bad 2 100%",
         {Has(101, {INC_AP, 5}, 2), Has(101, BAN_DOT, 3), Has(101, {DEC_AP, 5}, 2)},
         "before{-INC_AP@101 redraw@101} hit(101 100) => 101: BAN_DOT()x1 DEC_AP(5)x2"},
        {"BeActive_DelAllGood_BanCounterEnemy_InitAllASkill 25% 2",
         {Gone(102), Gone(103), Has(101, {INC_DP, 100}), Has(101, {SHIELD_COUNT, 1}, 1000), Cooling(101)},
         "before{x:all-GOOD_EFFECT@101 +BAN_COUNTER_ENEMY@101} hit(101 400) after{x:INC_DP@101} => 101: "
         "SHIELD_COUNT(1)x1000 BAN_COUNTER_ENEMY()x2, 101.ACTIVE=ready"},
    });
}

// The added damage goes to whoever had no connection to lose: 101 is cut loose and takes 100,
// while the unconnected 102 takes 200. The cut comes before the hit, so 101 takes its own blow and
// 103 no longer stands in for it. With nothing to cut, the awakened form uses both of its pairs of
// values: 25% + 12.5% of 1600 removes the whole shield of 600, and 100% + 200% adds 300 to the
// hit.
TEST(ActiveSkills, CutConnections) {
    CheckCasts({
        {"BeActive_DelConnect_AddDmg 100% 100%",
         {Wide(), Linked(103, 101)},
         "before{x:all-CONNECT@101} hit(101 100) hit(102 200 added=100) after{x:LINK_SUB@101 x:LINK_MAIN@103} => 101: "
         "none, 103: none"},
        {"BeActive_DelConnect_AddDmg_DecShield 100% 25% 100% 12.5% 200%",
         {Awakened(), Has(101, {SHIELD_ADD_HP, 600})},
         "hit(101 400 added=300) after{x:SHIELD_ADD_HP@101} => 101: none"},
        // It is the one who would take the hit that loses its link.
        {"BeActive_DelConnect_BanCounterEnemy_Heal 100% 2 3 25%",
         {Awakened(), Linked(103, 101)},
         "before{x:all-CONNECT@103} hit(101 100) after{x:LINK_MAIN@103 x:LINK_SUB@101 +BAN_COUNTER_ENEMY@101 +HEAL@1} "
         "=> 1: HEAL(250)x3, 101: BAN_COUNTER_ENEMY()x2, 103: none"},
    });
}

// Forcing an active skill to cool costs the opposing side the mana of that skill, here 9 down to
// 5, and it is charged once even if the same victim is hit twice. A skill that is cooling already
// is left alone: no mana is lost and no thumb is shown, but the Recovery form heals its owner by
// 250 in that case. The Limbo form stops the skill without touching mana, and passes over a victim
// who died from the hit.
TEST(ActiveSkills, StopAndReadyActiveSkills) {
    CheckCasts({
        {"BeActive_ActiveCoolTime 100%",
         {Wide(), Has(102, PROVOKE), Mana(9, 9), Staged()},
         "hit(102 100 PROVOKE for=101) hit(102 100) shown(thumbs) => 102.ACTIVE=cooling, mana=9:5"},
        {"BeActive_ActiveCoolTime 100%", {Cooling(101), Mana(9, 9), Staged()}, "hit(101 100) shown()"},
        {"BeActive_ActiveCoolTime 100%",
         {InRaid(), Wide(), Mana(9, 9)},
         "hit(101 100) hit(101 100) => 101.ACTIVE=cooling, mana=9:5"},
        {"BeActive_ActiveCoolTime_Recovery 100% 25%",
         {Awakened(), Cooling(101), Mana(9, 9), Staged()},
         "hit(101 100) after{heal(1 250)} shown(thumbs)"},
        {"BeActive_ActiveLimbo 100%",
         {Wide(), Hp(101, 1), Mana(9, 9)},
         "hit(101 100 dead) hit(102 100) => 102.ACTIVE=cooling"},
    });
}

// Each draw picks one enemy, and a repeated pick costs a draw without a second curse, so draws can
// exceed the number of cursed. A skill that draws after the hits sees survivors alone: with 101
// dead, its one draw gives 102. Readying differs too: the plain form readies enemies and leaves 2
// cooling, the All form readies both sides. Pure damage is 25% of each victim's own HP, so 400,
// 600 and 800; 102 dies with exactly 600 left, and the shield on 101 is not used up. The Recovery
// form heals and curses only if an enemy already bears a curse.
TEST(ActiveSkills, CurseAtRandom) {
    CheckCasts({
        // Five are wanted and two stand. The draws pick the first, the first again, and the second.
        {"BeActive_ClosestEnemy_Curse_By_Random_InitASkill 100% 5 25% 3 50%",
         {Gone(102), Cooling(2), Cooling(103)},
         "hit(101 100) after{+CURSE@101 +CURSE@103} => 101: CURSE(50)x3, 101.backlash=0.25, 103: CURSE(50)x3, "
         "103.backlash=0.25, 103.ACTIVE=ready, draws=3"},
        {"BeActive_Curse_By_Rand_InitASkill_All 100% 1 25% 3 50%",
         {Hp(101, 1), Cooling(2), Cooling(103)},
         "hit(101 100 dead) after{+CURSE@102} => 2.ACTIVE=ready, 102: CURSE(50)x3, 102.backlash=0.25, "
         "103.ACTIVE=ready, draws=1"},
        // These two draw among those who stood before the hits, and lose the draw that falls on 102.
        {"BeActive_Curse_By_Random_InitASkill_AllEnemy 100% 1 25% 3 50%",
         {Hp(102, 1), Staged()},
         "hit(101 100) hit(102 100 dead) hit(103 100) shown(global thumbs) => draws=1"},
        {"BeActive_PureDmg_With_MaxHp_Curse_By_Random_InitASkill 25% 1 25% 3 50%",
         {Hp(102, 600), Has(101, {SHIELD_COUNT, 1})},
         "hit(101 400) hit(102 600 dead) hit(103 800) => draws=1"},
        {"BeActive_FarthestEnemy_Recovery_Curse_By_Random_InitASkill 100% 50% 1 25% 3 75%",
         {Cooling(101)},
         "hit(102 100) => 101.ACTIVE=ready"},
        {"BeActive_FarthestEnemy_Recovery_Curse_By_Random_InitASkill 100% 50% 1 25% 3 75%",
         {Has(103, CURSE)},
         "hit(102 100) after{heal(1 500) +CURSE@102} => 102: CURSE(75)x3, 102.backlash=0.25, draws=1"},
    });
}

// An earlier INC_AP does not swell a later one: 50% is taken from the base 100, giving 100 + 100 +
// 50 = 250. AP and damage bonuses multiply, so 200 x 1.5 makes 300. A second status of the same
// kind stands beside the first with its own turns, as TARGET x9 and x2 do; the skill takes TARGET
// from the ally, not from the owner. The removal by turns has a limit between 2 and 3: DEC_AP at 1
// and DEC_CRI at 2 go, DEC_DP at 3 stays. BAN_DOT survives the broader removal.
TEST(ActiveSkills, StrengthenTheirOwner) {
    CheckCasts({
        // The buff is a share of the base AP, and counts for the hit.
        {"BeActive_Apbuff 100% 50% 2",
         {Has(1, {INC_AP, 100}), Staged()},
         "before{+INC_AP@1} hit(101 250) shown(allies=3,1) => 1: INC_AP(100)x9 INC_AP(50)x2"},
        {"BeActive_BanCounterEnemy_IncAp 100% 2 3 50%",
         {Awakened()},
         "before{+INC_AP@1 +BAN_COUNTER_ENEMY@101} hit(101 150) => 1: INC_AP(50)x3, 101: BAN_COUNTER_ENEMY()x2"},
        {"BeActive_IncAp_IncDpP_IncDmgInc_IncCri_IncCriDmg 100% 2 100% 30 50%",
         "before{+INC_AP@1 +INC_DP_P@1 +INC_DMG_INC@1} hit(101 300) => 1: INC_AP(100)x2 INC_DP_P(30)x2 "
         "INC_DMG_INC(0.5)x2"},
        {"BeActive_ExtraHpShield 100% 2 25%", "hit(101 100) after{+SHIELD_ADD_HP@1} => 1: SHIELD_ADD_HP(250)x2"},
        {"BeActive_CountShield_IncReceiveDmg 100% 2 3 25%",
         "hit(101 100) after{+SHIELD_COUNT@1 +INC_RECEIVE_DMG@1} => 1: SHIELD_COUNT(3)x2 INC_RECEIVE_DMG(0.25)x2"},
        // One counts a companion who is dying, the other does not.
        {"BeActive_IncDp_By_SameY_Ally_Before 2 30 100%",
         {Hp(2, 0)},
         "before{+INC_DP@1} hit(101 100) => 1: INC_DP(30)x2"},
        {"BeActive_IncDp_SameY_Count 2 30 100%", {Hp(2, 0)}, "before{+INC_DP@1} hit(101 100) => 1: INC_DP()x2"},
        {"BeActive_DelDebuff_Dot_Mez_Bad_AddDmg 100% 100%",
         {Has(1, {BLEEDING, 1}), Has(1, BAN_HEAL), Has(1, BAN_DOT), Has(1, SILENCE)},
         "before{-SILENCE@1 -BAN_HEAL@1 -BLEEDING@1} hit(101 200 added=100) => 1: BAN_DOT()x9"},
        {"BeActive_DelDebuff_TurnLess 100%",
         {Has(1, DEC_AP, 1), Has(1, DEC_DP, 3), Has(1, DEC_CRI, 2)},
         "before{-DEC_AP@1 -DEC_CRI@1} hit(101 100) => 1: DEC_DP()x3"},
        {"BeActive_Target_With_DelTarget_Ally 100% 2",
         {Has(1, TARGET), Has(4, TARGET)},
         "hit(101 100) after{-TARGET@4 +TARGET@1} => 1: TARGET()x9 TARGET()x2, 4: none"},
    });
}

// Whose base is used matters: INC_AP is a share of the receiver's AP, 50 for the owner and 100 for
// 2, while a shield given to 2 is 25% of the owner's 1000. A defence of 11 is shared by the two in
// the row in whole numbers, 5 each, and the awakened owner gets 20 more in the same status, 25.
// With Order SELF the bonus already raises the hit to 150, though the status is reported
// afterwards. A link moves 101's blow from 2 to the owner and cuts it by 25%, from 160 to 120;
// with nobody in the row to link, only INC_DP is given.
TEST(ActiveSkills, HelpAllies) {
    CheckCasts({
        {"BeActive_Apbuff_Ally 100% 2 50%",
         {AllyArea(WHOLE_ROW), Staged()},
         "before{+INC_AP@1 +INC_AP@2} hit(101 150) shown(allies=4,1) => 1: INC_AP(50)x2, 2: INC_AP(100)x2"},
        {"BeActive_Apbuff_Ally 100% 2 50%", {AllyArea(0)}, "hit(101 100)"},
        {"BeActive_Heal_Ally 100% 2 25%", "hit(101 100) after{+HEAL@2} => 2: HEAL(250)x2"},
        {"BeActive_IncDmgInc_Ally 2 50% 100%",
         {Order(TargetOrder::SELF)},
         "hit(101 150) after{+INC_DMG_INC@1} => 1: INC_DMG_INC(0.5)x2"},
        {"BeActive_IncDmgInc_Ally_DecDp_AddDmg 2 50% 3 30 100% 100%",
         {Awakened()},
         "before{+INC_DMG_INC@2 +DEC_DP@101} hit(101 200 added=100) => 2: INC_DMG_INC(0.5)x2, 101: DEC_DP(30)x3"},
        {"BeActive_IncDmgDec_Ally_ExtraHpShield 2 25% 100% 3 50%",
         {Awakened()},
         "before{+INC_DMG_DEC@2} hit(101 100) after{+SHIELD_ADD_HP@1} => 1: SHIELD_ADD_HP(500)x3, 2: "
         "INC_DMG_DEC(0.25)x2"},
        {"BeActive_CounterDpBuff_Ally 100% 2 3 30",
         {Order(TargetOrder::BACK), Cast(), TakeHit()},
         "hit(101 100) after{+COUNTER_INC_DP_TURN@1} => 1: COUNTER_INC_DP_TURN(3)x2 | as 20020 +INC_DP@1 => 1: "
         "COUNTER_INC_DP_TURN(3)x2 INC_DP(30)x3"},
        {"BeActive_IncDp_SameY_Ally_DelBuffHeal_IncDp 100% 2 11",
         {Has(101, {HEAL, 5}), Has(101, {INC_DP, 100})},
         "before{+INC_DP@1 +INC_DP@2 -INC_DP@101 -HEAL@101} hit(101 100) => 1: INC_DP(5)x2, 2: INC_DP(5)x2, 101: none"},
        {"BeActive_IncDp_SameY_Ally_DelBuffHeal_IncDp 100% 2 11 3 20",
         {Awakened()},
         "before{+INC_DP@2 +INC_DP@1} hit(101 100) => 1: INC_DP(25)x3, 2: INC_DP(5)x2"},
        {"BeActive_DelDebuff_DelDot_Ally 100%",
         {Has(2, {BLEEDING, 1}), Has(2, DEC_DP), Has(2, STUN)},
         "before{x:all-DEBUFF@2 x:all-DOT@2} hit(101 100) after{x:DEC_DP@2} => 2: STUN()x9"},
        {"BeActive_DelDebuff_DelDot_ExtraHpShield_Ally 100% 2 25%",
         {AllyArea(WHOLE_ROW), Has(1, {DEC_AP, 50})},
         "before{-DEC_AP@1 +SHIELD_ADD_HP@2} hit(101 100) => 1: none, 2: SHIELD_ADD_HP(250)x2"},
        {"BeActive_Link_By_SameY 100% 2 25%",
         {Cast(), Attack(101)},
         "hit(101 100) after{+LINK_SUB@2 +LINK_MAIN@1} => 1: LINK_MAIN(0.25)x2, 2: LINK_SUB(1)x2 | hit(1 120 LINK "
         "for=2)"},
        {"BeActive_Link_By_SameY_IncDp 100% 2 25% 3 30",
         {Awakened(), Gone(2)},
         "hit(101 100) after{+INC_DP@1} => 1: INC_DP(30)x3"},
    });
}

// A heal for an ally is sized by the owner: 2 receives 25% of 1000, not of its own 2000. In the
// CrossAoe pair, 750 + 250 reaches full HP and gives the whole 30, whereas 999 of 1000 gives a
// quotient of 0 and an empty INC_DP. The shield is the overflow of the heal: 850 + 250 passes 1000
// by 100, and both in the row get that 100. DEATH_HEAL turns the heal into a hit of 250, which
// leaves no overflow and so no shield. The last heal is 25% + 12.5% of 1000.
TEST(ActiveSkills, Heal) {
    CheckCasts({
        {"BeActive_Recovery_CounterReflect_Ally 25% 2 100% 50%",
         "hit(101 100) after{heal(2 250) +COUNTER_REFLECT@2} => 2: COUNTER_REFLECT(0.5)x2"},
        // The share of HP is a whole-number quotient, taken after the heal.
        {"BeActive_Recovery_Dpbuff_By_CrossAoe 100% 25% 2 30",
         {Awakened(), Gone(2), Hp(1, 750)},
         "hit(101 100) after{heal(1 250) +INC_DP@1 +INC_DP@3} => 1: INC_DP(30)x2, 3: INC_DP(30)x2"},
        {"BeActive_Recovery_Dpbuff_By_CrossAoe 100% 25% 2 30",
         {Awakened(), Gone(3), Hp(1, 749)},
         "hit(101 100) after{heal(1 250) +INC_DP@1 +INC_DP@2} => 1: INC_DP()x2, 2: INC_DP()x2"},
        {"BeActive_Recovery_ExtraHpShield_By_SameY_Ally 100% 25% 2",
         {Awakened(), Hp(1, 850)},
         "hit(101 100) after{heal(1 250) +SHIELD_ADD_HP@1 +SHIELD_ADD_HP@2} => 1: SHIELD_ADD_HP(100)x2, 2: "
         "SHIELD_ADD_HP(100)x2"},
        {"BeActive_Recovery_ExtraHpShield_By_SameY_Ally 100% 25% 2",
         {Awakened(), Has(1, DEATH_HEAL)},
         "hit(101 100) after{hit(1 250 DEATH_HEAL)}"},
        {"BeActive_Recovery_SameX_Ally_By_SameY_Count 100% 25% 12.5%",
         {Awakened()},
         "hit(101 100) after{heal(1 375) heal(3 375)}"},
    });
}

// Here nothing is cast; the outcome is the list of statuses that a skill names in advance. The
// list follows the state of the owner: BAN_HEAL and INC_DP_P appear only when it is awakened, as
// the added effects do in a cast. INC_DP_P is named although the cast of the same skill above
// leaves no such status on the owner, so the list cannot be derived from what remains after a
// cast.
TEST(ActiveSkills, DeclareStatuses) {
    CheckCasts({
        {"BeActive_BurnEx_BanHeal 2 3 100% 25% 10", {Declares()}, "BURN_EX"},
        {"BeActive_BurnEx_BanHeal 2 3 100% 25% 10", {Awakened(), Declares()}, "BAN_HEAL BURN_EX"},
        {"BeActive_BanCounterEnemy_IncDpP_ExtraDmg 100% 2", {Declares()}, "BAN_COUNTER_ENEMY"},
        {"BeActive_BanCounterEnemy_IncDpP_ExtraDmg 100% 2 30 50%",
         {Awakened(), Declares()},
         "BAN_COUNTER_ENEMY INC_DP_P"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
