// The hooks after a normal attack. The field and the wording of outcomes are explained in skill_cases.h.
#include <gtest/gtest.h>

#include "tests/battle/skills/skill_cases.h"

namespace BattleEngine::SkillCases {
namespace {

// Each hook runs after the main hits and goes by what they did. A provoker who took two hits gets
// two extra ones, and BAN_EXTRADMG silences the plain hook but not the one joined to it with
// IncDpP. A guard met by the attack uses up one count, 2 to 1, and the extra hits that ignore
// shields use none. Penetration of 200 leaves 100 of a defence of 300, so 25 becomes 50. Three
// dots make 3 x 25, and a victim without any gets no hit. The INC_AP that the enemy receives is
// 50% of the owner's 100, not of its own 160.
TEST(AfterNormalSkills, DealExtraDamage) {
    CheckAttacks({
        {"BeAftNor_ExtraDmg 50%",
         {Wide(), Has(102, PROVOKE), Staged()},
         "hit(102 100 PROVOKE for=101) hit(102 100) after{hit(102 50) hit(102 50)} shown(after=7)"},
        {"BeAftNor_ExtraDmg 50% & BeAftNor_IncDpP_ExtraDmg 30 25%",
         {Has(101, BAN_EXTRADMG)},
         "hit(101 100) after{hit(101 25)}"},
        {"BeAftNor_ExtraDmg_Multi 50%", "hit(101 100) after{hit(101 50)}"},
        {"BeAftNor_ExtraDmg_Multi_IgnoreShield 50% 25%",
         {Awakened(), Wide(), Has(101, {SHIELD_COUNT, 2})},
         "hit(101 0 guarded) hit(102 100) after{hit(101 50) hit(101 25) hit(102 50) hit(102 25)} => 101: "
         "SHIELD_COUNT(1)x9"},
        {"BeAftNor_ExtraDmg_IgnoreShield_ExtraDmg_By_Random 50% 25% 4",
         {Awakened(), Wide()},
         "hit(101 100) hit(102 100) after{hit(101 50) hit(102 50) hit(101 25) hit(101 25) hit(102 25) hit(101 25)} => "
         "draws=4"},
        {"BeAftNor_ExtraDmg_IgnoreDp_By_Percentage 200 100%",
         {With(101, &Fighter::dp, 300)},
         "hit(101 25) after{hit(101 50)}"},
        {"BeAftNor_ExtraDmg_By_Cri 2 50% & BeAftNor_ExtraDmg_With_Cri_By_Percentage 50% 3",
         {With(1, &Fighter::cri, 0.5f), With(101, &Fighter::cri_r, 0.5f)},
         "hit(101 100) after{hit(101 125) hit(101 175)}"},
        {"BeAftNor_ExtraDmg_With_AllyCount 25%", {Gone(4)}, "hit(101 100) after{hit(101 75)}"},
        {"BeAftNor_ExtraDmg_With_DeathCount_ExtraDmg 25% 50%",
         {Awakened(), Gone(4), Gone(103)},
         "hit(101 100) after{hit(101 75) hit(101 50)}"},
        {"BeAftNor_ExtraDmg_With_Dot 25%",
         {Wide(), Has(102, {BLEEDING, 1}), Has(102, {BURN, 1}), Has(102, {BURN, 1})},
         "hit(101 100) hit(102 100) after{hit(102 75)}"},
        {"BeAftNor_DelBuff_DelHeal_ExtraDmg_Multi 25%",
         {Has(1, INC_DP), Has(1, INC_DP_P), Has(1, {HEAL, 5})},
         "hit(101 100) after{hit(101 100) x:INC_DP_P@1 x:all-BUFF@1 -HEAL@1} => 1: none"},
        {"BeAftNor_ExtraDmg_EnemyApbuff_EnemyDmgIncbuff 25% 2 50% 75%",
         "hit(101 100) after{hit(101 25) +INC_AP@101 +INC_DMG_INC@101} => 101: INC_AP(50)x2 INC_DMG_INC(0.75)x2"},
        // Who was hit critically twice burns once.
        {"BeAftNor_ExtraDmg_Burn_With_Cri 50% 2 25% 10",
         {Awakened(), Wide(), Has(102, PROVOKE), Has(102, STUN)},
         "hit(102 150 PROVOKE for=101 crit) hit(102 150 crit) after{hit(102 75 crit) hit(102 75 crit) +BURN@102} => "
         "102: PROVOKE()x9 STUN()x9 BURN(25)x2, 102.drain=10"},
        {"BeAftNor_ExtraDmg_Dpdebuff_By_Cri 25% 30 3 2",
         {Awakened(), Wide(), Has(102, STUN)},
         "hit(101 100) hit(102 150 crit) after{hit(101 50) hit(102 75 crit) +DEC_DP@102} => 102: STUN()x9 "
         "DEC_DP(30)x3"},
    });
}

// The limits are tested at their edges. INC_DP 30 meets DpAbove 30 exactly, and a defence of 0
// meets DpBelow 0, so equality is enough in both. HP is compared without rounding: 501 of 1001 is
// above half, 500 is not. The base of the damage differs as well: 400 is 25% of the 1600 HP of
// 101, while 1500 is 150% of the owner's 1000 and is not held at ten times its AP. For the frozen
// 102, half of 2400 would be 1200, so the limit brings it to 1000. HealCount 2 needs two HEAL
// statuses at once.
TEST(AfterNormalSkills, DealExtraDamageOnACondition) {
    CheckAttacks({
        {"BeAftNor_ExtraDmg_By_AttackOrder 2 50%", {Wide()}, "hit(101 100) hit(102 100) after{hit(102 50)}"},
        {"BeAftNor_ExtraDmg_By_DpAbove 30 25%",
         {Staged(), Attack(), Has(1, {INC_DP, 30}), Attack()},
         "hit(101 100) shown() | hit(101 100) after{hit(101 400)} shown(after=7)"},
        {"BeAftNor_ExtraDmg_By_DpBelow 0 150%",
         {Wide(), With(101, &Fighter::dp, 100)},
         "hit(101 50) hit(102 100) after{hit(102 1500)}"},
        // Damage by the victim's HP ends at ten times the owner's AP.
        {"BeAftNor_ExtraDmg_By_Freezing 50%",
         {Wide(), Has(102, FREEZING)},
         "hit(101 100) hit(102 100) after{hit(102 1000)}"},
        {"BeAftNor_ExtraDmg_By_Immortal 25%",
         {Attack(), Has(1, IMMORTAL), Attack()},
         "hit(101 100) after{hit(101 400)} | hit(101 100)"},
        {"BeAftNor_ExtraDmg_By_MaxHpAbove 50% 25%",
         {With(1, &Fighter::hp, 1001), Hp(1, 501), Attack(), Hp(1, 500), Attack()},
         "hit(101 100) after{hit(101 400)} | hit(101 100)"},
        {"BeAftNor_ExtraDmg_HealCount 2 50%",
         {Has(1, {HEAL, 5}), Attack(), Has(1, {HEAL, 5}), Attack()},
         "hit(101 100) | hit(101 100) after{hit(101 50)}"},
    });
}

// An execution deals what the attack left, 2400 - 100 = 2300 or 1600 - 100 = 1500, and
// BAN_EXTRADMG does not stop it, though it does stop the extra hit on 102. Hidden enemies are
// struck too. The form for all strikes both sides, the owner included, and skips the 101 that has
// just died. HP is chosen so that a given hit kills: 125 falls to the first extra hit of 25, and
// 175 = 100 + 25 + 50 falls to the second. One ally link is enough to switch off the NoneLink
// hook.
TEST(AfterNormalSkills, ExecuteAndStrikeWholeSides) {
    CheckAttacks({
        {"BeAftNor_Excution_By_BurnEx",
         {Wide(), Has(102, {BURN_EX, 1})},
         "hit(101 100) hit(102 100) after{hit(102 2300 dead)}"},
        {"BeAftNor_Excution_ExtraDmg_AllEnemy_With_Tanker 50%", "hit(101 100)"},
        {"BeAftNor_Excution_ExtraDmg_AllEnemy_With_Dealer 50%",
         {Has(101, BAN_EXTRADMG), Has(102, BAN_EXTRADMG), Has(103, HIDE)},
         "hit(101 100) after{hit(101 1500 dead) hit(103 50)}"},
        {"BeAftNor_ExtraDmg_All 50%",
         {Gone(4), Gone(102), Hp(101, 1)},
         "hit(101 100 dead) after{hit(1 50) hit(2 50) hit(3 50) hit(103 50)}"},
        {"BeAftNor_ExtraDmg_AllEnemy_By_Dead 50%",
         {Attack(), Gone(102), Attack()},
         "hit(101 100) | hit(101 100) after{hit(101 50) hit(102 50) hit(103 50)}"},
        {"BeAftNor_ExtraDmg_AllEnemy_By_NoneLink 50%",
         {Attack(), Linked(2, 1), Attack()},
         "hit(101 100) after{hit(101 50) hit(102 50) hit(103 50)} | hit(101 100)"},
        // Only the death of one of the class strikes the owner's side.
        {"BeAftNor_ExtraDmg_By_Tanker_DmgAll_By_Dead 25% 50% 75%",
         {Wide(), Hp(101, 125)},
         "hit(101 100) hit(102 100) after{hit(101 25 dead) hit(102 25) hit(102 50)}"},
        {"BeAftNor_ExtraDmg_By_Dealer_DmgAll_By_Dead 25% 50% 75%",
         {Hp(101, 175)},
         "hit(101 100) after{hit(101 25) hit(101 50 dead) hit(1 75) hit(2 75) hit(3 75) hit(4 75)}"},
    });
}

// The drain of a poison is a share of the victim's AP, 25% of 160 = 40, while its damage is a
// share of the owner's. CHARM makes the owner hit its own side, itself included, so its own poison
// lowers the next attack from 100 to 80. In the joined hook the poison is worked out victim by
// victim: 40 for the owner, then 50 for 2 once the owner's AP is back, but both bleedings stay at
// 75% of 80 = 60. Poison needs a bleeding from before the attack. Curse 2 works on the first and
// third attacks, Curse 0 on the first alone.
TEST(AfterNormalSkills, AfflictTheirVictims) {
    CheckAttacks({
        {"BeAftNor_Stun 2",
         {Wide(), Hp(101, 1), Staged()},
         "hit(101 100 dead) hit(102 100) after{+STUN@102} shown(after=0) => 102: STUN()x2"},
        {"BeAftNor_Stun 2", {InRaid()}, "hit(101 100) after{+STUN@101} => 101: STUN()x2"},
        {"BeAftNor_Shock 2 12.5%", "hit(101 100) after{+ELECTRIC_SHOCK@101} => 101: ELECTRIC_SHOCK(13)x2"},
        {"BeAftNor_BurnEx 2 25% 10", "hit(101 100) after{+BURN_EX@101} => 101: BURN_EX(25)x2, 101.drain=10"},
        {"BeAftNor_Poison 2 50% 25%", "hit(101 100) after{+POISON@101} => 101: POISON(50)x2, 101.drain=40"},
        // The owner renews its own poison and so gets its attack back, but the value for all victims was set before.
        {"BeAftNor_Poison 2 50% 20%",
         {Has(1, CHARM), Wide(), Attack(), Ticked(1), Attack()},
         "hit(1 100) hit(2 100) after{+POISON@1 +POISON@2} => 1: CHARM()x9 POISON(50)x2, 1.drain=20, 2: POISON(50)x2, "
         "2.drain=40 | hit(1 80) hit(2 80) after{x:POISON@1 +POISON@1 x:POISON@2 +POISON@2} => 1: CHARM()x8 "
         "POISON(40)x2, 2: POISON(40)x2"},
        {"BeAftNor_Bleeding_With_Poison 2 3 75% 50% 20%",
         {Has(1, CHARM), Wide(), Has(1, {BLEEDING, 1}), Attack(), Ticked(1), Attack()},
         "hit(1 100) hit(2 100) after{+POISON@1 +BLEEDING@1 +BLEEDING@2} => 1: CHARM()x9 BLEEDING(1)x9 POISON(50)x3 "
         "BLEEDING(75)x2, 1.drain=20, 2: BLEEDING(75)x2 | hit(1 80) hit(2 80) after{x:POISON@1 +POISON@1 +BLEEDING@1 "
         "+POISON@2 x:BLEEDING@2 +BLEEDING@2} => 1: CHARM()x8 BLEEDING(1)x8 POISON(40)x3 BLEEDING(60)x2, 2: "
         "POISON(50)x3 BLEEDING(60)x2, 2.drain=40"},
        {"BeAftNor_Bleeding_With_Poison 2 3 75% 50% 25%",
         {Attack(), Attack()},
         "hit(101 100) after{+BLEEDING@101} => 101: BLEEDING(75)x2 | hit(101 100) after{+POISON@101 x:BLEEDING@101 "
         "+BLEEDING@101} => 101: POISON(50)x3 BLEEDING(75)x2, 101.drain=40"},
        {"BeAftNor_Curse 2 25% 3 50%",
         {Attack(), Attack(), Attack()},
         "hit(101 100) after{+CURSE@101} => 101: CURSE(50)x3, 101.backlash=0.25 | hit(101 100) | hit(101 100) "
         "after{x:CURSE@101 +CURSE@101}"},
        {"BeAftNor_Curse 0 25% 3 50%",
         {Attack(), Attack()},
         "hit(101 100) after{+CURSE@101} => 101: CURSE(50)x3, 101.backlash=0.25 | hit(101 100)"},
        {"BeAftNor_AddFreezingTurn 2",
         {Has(101, FREEZING, 1), Has(101, FREEZING, 4)},
         "hit(101 100) => 101: FREEZING()x3 FREEZING()x6"},
        {"BeAftNor_AddFreezingTurn_With_HasFreezing 2",
         {Has(101, FREEZING, 1), Has(101, FREEZING, 4)},
         "hit(101 100) => 101: FREEZING()x3 FREEZING()x4"},
        {"BeAftNor_DelAllGood",
         {Has(101, INC_AP), Has(101, {HEAL, 5}), Has(101, COUNTER_DEL_BUFF)},
         "hit(101 100) after{x:INC_AP@101 x:all-BUFF@101 x:all-HEAL@101} => 101: COUNTER_DEL_BUFF()x9"},
    });
}

// Good and bad statuses are both taken, and the thief holds them for the 2 turns of the skill
// instead of the 9 they had left. A status of 1000 turns stays where it is. The victim loses the
// effect with the status: without the stolen 50, its next attack is 160 again. BAN_BUFF on the
// thief does not save the victim's buff; it is removed and nobody receives it. The value 3 of
// GIVE_WEAKEN becomes the turns of the WEAKEN it causes.
TEST(AfterNormalSkills, StealEverything) {
    CheckAttacks({
        {"BeAftNor_Steal_All 2",
         {Has(101, {INC_AP, 50}), Has(101, BAN_MEZ, 1000), Has(101, {BLEEDING, 5}), Attack(), Attack(101)},
         "hit(101 100) after{-BLEEDING@101 +BLEEDING@1 -INC_AP@101 +INC_AP@1} => 1: BLEEDING(5)x2 INC_AP(50)x2, 101: "
         "BAN_MEZ()x1000 | hit(2 160)"},
        {"BeAftNor_Steal_All 2",
         {Has(101, {INC_AP, 50}), Has(1, BAN_BUFF)},
         "hit(101 100) after{-INC_AP@101} => 101: none"},
        // The hook that a stolen status lends runs for the thief at once, and no longer for its first holder.
        {"BeAftNor_Steal_All 2",
         {Has(101, {GIVE_WEAKEN, 3}), Attack(), Attack(101)},
         "hit(101 100) after{-GIVE_WEAKEN@101 +GIVE_WEAKEN@1 +WEAKEN@101} => 1: GIVE_WEAKEN(3)x2, 101: WEAKEN()x3 | "
         "hit(2 160)"},
    });
}

// Conditions are read from the victims, but the effect comes once however many of them meet it:
// two victims with dots give one HIDE and one HEAL. HEAL and the shield are both 25% of the
// owner's 1000, so 250. In COUNTER_INC_DP_TURN the value 4 is how long the INC_DP it grants will
// last, while x2 is how long the counter itself stays; the hit that the owner then takes shows
// both counters at work, with the heal first. Even the harmful statuses of the Dpdebuff hook go to
// the owner, burn drain included.
TEST(AfterNormalSkills, ActOnTheirOwner) {
    CheckAttacks({
        {"BeAftNor_CountShield 2 3", "hit(101 100) after{+SHIELD_COUNT@1} => 1: SHIELD_COUNT(3)x2"},
        {"BeAftNor_Buff_Heal_By_Heal 2 25%",
         {Attack(), Has(101, INC_AP), Attack()},
         "hit(101 100) | hit(101 100) after{+HEAL@1} => 1: HEAL(250)x2"},
        {"BeAftNor_Hide_Heal_With_HasDot 2 25%",
         {Wide(), Has(101, {BLEEDING, 1}), Has(102, {BURN, 1})},
         "hit(101 100) hit(102 100) after{+HIDE@1 +HEAL@1} => 1: HIDE()x2 HEAL(250)x2"},
        {"BeAftNor_ExtraHpShield_Weaken 2 3 25%",
         {Awakened()},
         "hit(101 100) after{+SHIELD_ADD_HP@1 +WEAKEN@101} => 1: SHIELD_ADD_HP(250)x2, 101: WEAKEN()x3"},
        {"BeAftNor_CounterDpBuff_CounterRecovery 2 3 4 30 25%",
         {Awakened(), Attack(), TakeHit()},
         "hit(101 100) after{+COUNTER_INC_DP_TURN@1 +COUNTER_RECOVERY@1} => 1: COUNTER_INC_DP_TURN(4)x2 "
         "COUNTER_RECOVERY(0.25)x3 | as 20020 heal(1 250) +INC_DP@1 => 1: COUNTER_INC_DP_TURN(4)x2 "
         "COUNTER_RECOVERY(0.25)x3 INC_DP(30)x4"},
        {"BeAftNor_Dpdebuff_CriDebuff_Bleeding_Burn_IncDmgDec 2 30 12.5% 25% 50% 10 75%",
         "hit(101 100) after{+DEC_DP@1 +DEC_CRI@1 +BLEEDING@1 +BURN@1 +INC_DMG_DEC@1} => 1: DEC_DP(30)x2 "
         "DEC_CRI(0.125)x2 BLEEDING(25)x2 BURN(50)x2 INC_DMG_DEC(0.75)x2, 1.drain=10"},
        {"BeAftNor_Inc_DmgDec_By_SupporterCount 2 25%",
         {With(4, &Fighter::id, SUPPORTER), Gone(4)},
         "hit(101 100) after{+INC_DMG_DEC@1} => 1: INC_DMG_DEC(0.5)x2"},
    });
}

// The amount comes from the owner's HP even when another is healed: 2 gets 250, a quarter of 1000.
// Two frozen victims bring a single heal. The Tanker hook looks at who was really hit, so it is
// silent for 101 and heals once 101 is gone and the attack falls on 102. In the joined case the
// order of the hooks matters: the second takes 50% of 100 + 250, which is 175, and would give 50
// if it ran before the first heal.
TEST(AfterNormalSkills, Heal) {
    CheckAttacks({
        {"BeAftNor_Recovery_Ally 25%", "hit(101 100) after{heal(2 250)}"},
        {"BeAftNor_Recovery_SameY_Ally 25%",
         {Staged()},
         "hit(101 100) after{heal(1 250) heal(2 250)} shown(after=7 allies=4,1)"},
        {"BeAftNor_Recovery_By_Freezing 25%",
         {Wide(), Has(101, FREEZING), Has(102, FREEZING)},
         "hit(101 100) hit(102 100) after{heal(1 250)}"},
        {"BeAftNor_Recovery_With_Tanker 25%",
         {Attack(), Gone(101), Attack()},
         "hit(101 100) | hit(102 100) after{heal(1 250)}"},
        // An earlier heal counts as damage too.
        {"BeAftNor_Recovery 25% & BeAftNor_Recovery_With_Dmg 50%", "hit(101 100) after{heal(1 250) heal(1 175)}"},
    });
}

// The receivers do not follow the area alone: GiveImmortal and Revive have the whole side to
// choose from, and still 2 is the only one to get the status. The SameY form includes the owner,
// the plain Ally form does not. Revive reports its status one step deeper, after the other effects
// of the hook, while Revive_Ally puts it on at once; what remains is the same. In GIVE_IMMORTAL
// the 3 is the value that is carried and x2 the turns of the status itself.
TEST(AfterNormalSkills, HelpAllies) {
    CheckAttacks({
        {"BeAftNor_BanDot_Ally 2",
         {Staged()},
         "hit(101 100) after{+BAN_DOT@2} shown(after=7 allies=4,1) => 2: BAN_DOT()x2"},
        {"BeAftNor_Dpbuff_Ally 2 30",
         {Staged()},
         "hit(101 100) after{+INC_DP@2} shown(after=0 allies=4,1) => 2: INC_DP(30)x2"},
        {"BeAftNor_Dpbuff_SameY_Ally 30 2",
         {Staged()},
         "hit(101 100) after{+INC_DP@1 +INC_DP@2} shown(after=0) => 1: INC_DP(30)x2, 2: INC_DP(30)x2"},
        // A shield is sized by the owner's HP, a heal by the receiver's.
        {"BeAftNor_ExtraHpShield_Ally 2 25% & BeAftNor_Heal_Ally 3 25%",
         "hit(101 100) after{+SHIELD_ADD_HP@2 +HEAL@2} => 2: SHIELD_ADD_HP(250)x2 HEAL(500)x3"},
        {"BeAftNor_Immortal_X_Ally [1,4] 2",
         "hit(101 100) after{+IMMORTAL@2 +IMMORTAL@4} => 2: IMMORTAL()x2, 4: IMMORTAL()x2"},
        {"BeAftNor_GiveImmortal 2 3",
         {AllyArea(WHOLE_SIDE)},
         "hit(101 100) after{+GIVE_IMMORTAL@2} => 2: GIVE_IMMORTAL(3)x2"},
        {"BeAftNor_Revive 2 25%",
         {AllyArea(WHOLE_SIDE)},
         "hit(101 100) after{after{+RESURRECTION@2}} => 2: RESURRECTION(0.25)x2"},
        {"BeAftNor_Revive_Ally 2 25%", "hit(101 100) after{+RESURRECTION@2} => 2: RESURRECTION(0.25)x2"},
    });
}

// With 2 gone the owner has no one in its row, so no link is made and nothing is shown. The value
// of LINK_SUB is the id of the main one, hence 1 for all three. In the second case 4 has linked
// its allies at birth, and a fighter must leave the old link before it joins the new one.
// LINK_MAIN goes to the owner last, when all the others are in place.
TEST(AfterNormalSkills, Link) {
    CheckAttacks({
        {"BeAftNor_Link_SameY 2 25%", {Gone(2), Staged()}, "hit(101 100) shown()"},
        // When 3 leaves, the old link ends and frees all who were in it, so that 2 has to be linked a second time.
        {"BeAftNor_Link_Ally 2 25%",
         {Also(4, "BeOnBirth_Link_X_Ally 5 0%"), With(1, &Fighter::at, {2, 1})},
         "hit(101 100) after{x:LINK_SUB@2 +LINK_SUB@2 x:LINK_SUB@3 x:LINK_MAIN@4 +LINK_SUB@3 +LINK_SUB@4 +LINK_SUB@2 "
         "+LINK_MAIN@1} => 1: LINK_MAIN(0.25)x2, 2: LINK_SUB(1)x2, 3: LINK_SUB(1)x2, 4: LINK_SUB(1)x2"},
    });
}

// Mana reads as own side, then the other. The NextTurn hooks pay nothing during the attack: the
// first pays 2 at one regeneration, the second 2 at each of two, and after that nothing more
// comes. The Opposite hook serves the other side, readying 103 and giving it 2 while 2 goes on
// cooling. Limbo leaves mana at 9. On a raid cell two hits of one attack stop one skill, and the
// next attack passes over the cooling ACTIVE and stops ACTIVE_2.
TEST(AfterNormalSkills, ChangeManaAndActiveSkills) {
    CheckAttacks({
        {"BeAftNor_EarnMana_NextTurn_EarnMana 2",
         {Attack(), Regenerate(), Regenerate()},
         "hit(101 100) | mana=2:0 | nothing"},
        {"BeAftNor_EarnMana_With_EarnMana_NextTurn 2 5",
         {Attack(), Regenerate(), Regenerate(), Regenerate()},
         "hit(101 100) | mana=2:0 | mana=4:0 | nothing"},
        {"BeAftNor_InitASkill_EarnMana_Opposite 2",
         {Cooling(2), Cooling(103)},
         "hit(101 100) => 103.ACTIVE=ready, mana=0:2"},
        {"BeAftNor_ActiveLimbo",
         {OwnedBy(101), With(101, &Fighter::area, WHOLE_ROW), Mana(9, 9)},
         "hit(1 160) hit(2 160) => 1.ACTIVE=cooling, 2.ACTIVE=cooling"},
        {"BeAftNor_ActiveLimbo",
         {InRaid(), Wide(), Attack(), Attack()},
         "hit(101 100) hit(101 100) => 101.ACTIVE=cooling | hit(101 100) hit(101 100) => 101.ACTIVE_2=cooling"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
