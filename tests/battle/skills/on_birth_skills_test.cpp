// The birth skills. The field and the wording of outcomes are explained in skill_cases.h.
#include <gtest/gtest.h>

#include "tests/battle/skills/skill_cases.h"

namespace BattleEngine::SkillCases {
namespace {

// Adding gives 100 + 50 + 50 = 200, while compounding gives 150 and then half of that again, 225.
// A status counts as part of the current value: with INC_AP at 50 the second hook takes half of
// 150, and the stat itself ends at 100 + 75. Fighters 2 and 3 have their ids cleared and so get no
// buff from the first hook.
TEST(OnBirthSkills, RaiseStats) {
    CheckOpenings({
        // Shares of the birth value add up; shares of the base or the current value compound.
        {"BeOnBirth_Inc_Ap 50% & BeOnBirth_Inc_Ap 50%", "1.ap=200"},
        {"BeOnBirth_Inc_Ap 50% & BeOnBirth_IncAp_EnemyCount_More 3 50%", "1.ap=225"},
        {"BeOnBirth_IncAp_Ally_By_EnemyTanker 2 50% & BeOnBirth_Apbuff 50%",
         {With(2, &Fighter::id, 0), With(3, &Fighter::id, 0)},
         "+INC_AP@1 +INC_AP@4 => 1: INC_AP(50)x2, 1.ap=175, 4: INC_AP(200)x2"},
        {"BeOnBirth_Inc_Hp_Ally 25%", "1.max_hp=1250, 2.max_hp=2500, 3.max_hp=3750, 4.max_hp=5000"},
        {"BeOnBirth_Inc_CriDmg 25% & BeOnBirth_Inc_Dp_Inc_DmgDec 30", "1.dp=30, 1.cri_dmg=0.75"},
        {"BeOnBirth_Inc_Dp_Dp_By_Awaken 30 5", {Awakened()}, "1.dp=35"},
        {"BeOnBirth_Inc_Dp_Lv 1 10 5 20", {With(1, &Fighter::level, 14)}, "1.dp=1"},
        {"BeOnBirth_Inc_Dp_Lv 1 10 5 20", {With(1, &Fighter::level, 20)}, "1.dp=41"},
        {"BeOnBirth_Inc_Dp_Lv 1 10 0 20 & BeOnBirth_Inc_Dp_Lv 2 30 5 20", {With(1, &Fighter::level, 20)}, "1.dp=3"},
        {"BeOnBirth_Inc_DmgDec_By_SupporterCount 25%", {With(1, &Fighter::id, SUPPORTER)}, "1.dmg_dec=0.5"},
        {"BeOnBirth_IncRecovery_Inc_Hp 150% 25%", "+INC_RECOVERY@1 => 1: INC_RECOVERY(1.5)x10000, 1.max_hp=1250"},
    });
}

// Three enemies face the owner, so a bound of 3 gives nothing and one of 4 does, even for the
// hooks that speak of being over a count. The bound of DecHp_EnemyCount_Below is inclusive
// instead: 3 applies and 2 does not. The cut of 6.25% leaves 937.5, which is cut down to 937. A
// count that multiplies is the argument itself, as 5 x 10 DP shows.
TEST(OnBirthSkills, RaiseStatsByTheOtherSide) {
    CheckOpenings({
        {"BeOnBirth_Inc_Ap_By_OverCount 3 50% & BeOnBirth_IncHp_EnemyCount_Under 3 50%", "nothing"},
        {"BeOnBirth_Inc_Ap_By_OverCount 4 50% & BeOnBirth_IncHp_EnemyCount_Under 4 50%", "1.max_hp=1500, 1.ap=150"},
        // These two multiply by their own count.
        {"BeOnBirth_Inc_Dp_By_OverCount 5 10 & BeOnBirth_Inc_Hp_By_OverCount 6 25%", "1.max_hp=2500, 1.dp=50"},
        {"BeOnBirth_Inc_Hp_By_Count 25% & BeOnBirth_IncHp_By_Attacker 50%",
         {With(103, &Fighter::id, DEALER)},
         "1.max_hp=3500"},
        {"BeOnBirth_DecHp_EnemyCount_Below 3 6.25% & BeOnBirth_DecHp_EnemyCount_Below 2 50%", "1.max_hp=937"},
        {"BeOnBirth_IncAp_By_Tanker 12.5% & BeOnBirth_IncDp_By_Supporter 30",
         {With(101, &Fighter::id, TANKER)},
         "1.ap=125, 1.dp=30"},
        {"BeOnBirth_IncAp_IncHp_Arrange_Supporter 1 25% 50% & BeOnBirth_IncAp_With_Arrange_Tanker 2 50%",
         "1.max_hp=1500, 1.ap=125"},
        {"BeOnBirth_IncHp_By_SupporterCount_Below 1 25% & BeOnBirth_IncHp_With_Arrange_Dealer 1 50%", "1.max_hp=1500"},
        // It takes two in the columns for the first, and the second raises once for any number.
        {"BeOnBirth_IncAp_ArrangeX 25% [1,4] & BeOnBirth_IncAp_With_ArrangeX_Enemy [1,2] 50%", "1.ap=150"},
        {"BeOnBirth_IncAp_ArrangeX 25% [1,3] & BeOnBirth_Inc_DmgDec_ArrangeX 50% [4,5]", "1.ap=125"},
        {"BeOnBirth_IncHp_With_ArrangeY_Enemy [2] 25% & BeOnBirth_IncHp_With_ArrangeY_Enemy [3] 50%", "1.max_hp=1250"},
    });
}

// Columns are counted on the owner's side, where 2 stands in the first, 1 and 3 in the second and
// 4 in the fourth. With two shares, the first is for the owner and the second for whoever stands
// in the columns. An owner who stands there gets both from its birth value: 1000 + 250 + 500 =
// 1750. An owner among the enemies raises its own side.
TEST(OnBirthSkills, RaiseColumns) {
    CheckOpenings({
        {"BeOnBirth_IncDpP [1,4] 30", "2.dp_p=30, 4.dp_p=30"},
        {"BeOnBirth_IncDp [1,3] 30", {OwnedBy(103)}, "101.dp=30, 102.dp=30"},
        {"BeOnBirth_IncHp_IncHp [2] 25% 50%", "1.max_hp=1750, 3.max_hp=4500"},
        {"BeOnBirth_IncCri_IncAp [1] 25% 50%", "1.cri=0.25, 2.ap=300"},
        {"BeOnBirth_IncAp_Inc_CriDmg [1] 25% 50%", "1.ap=125, 2.cri_dmg=1"},
    });
}

// The flat raise for the columns needs no awakening, the middle part needs one and the last part
// two. Arguments for a part that is not reached may be left out, as the first two cases do. A
// column of 5 holds nobody, which leaves just the awakened parts to be seen. The INC_AP counts the
// flat raise when the owner stands in the columns: half of 120 is 60, otherwise half of 100 is 50.
TEST(OnBirthSkills, GrowWithEachAwakening) {
    CheckOpenings({
        {"BeOnBirth_IncAp_Inc_Ap_IncDmgInc [2] 20", "1.ap=120, 3.ap=320"},
        {"BeOnBirth_IncAp_Inc_Ap_IncDmgInc [2] 20 3 50%",
         {With(1, &Fighter::awaken, 6)},
         "+INC_AP@1 => 1: INC_AP(60)x3, 1.ap=120, 3.ap=320"},
        {"BeOnBirth_IncAp_Inc_Ap_IncDmgInc [1] 20 3 50% 25%",
         {TwiceAwakened()},
         "+INC_AP@1 => 1: INC_AP(50)x3, 1.dmg_inc=0.25, 2.ap=220"},
        {"BeOnBirth_IncDp_BanDebuff_BanDot [1] 30 2 [4] 25%",
         {TwiceAwakened()},
         "+BAN_DEBUFF@1 +BAN_DOT@1 => 1: BAN_DEBUFF()x2 BAN_DOT()x2, 2.dp=30, 4.dmg_dec=0.25"},
        {"BeOnBirth_IncHp_Dpbuff_IncDmgDec [1] 500 2 30 25%",
         {TwiceAwakened()},
         "+INC_DP@1 => 1: INC_DP(30)x2, 1.dmg_dec=0.25, 2.max_hp=2500"},
        // A shield is sized by the birth HP.
        {"BeOnBirth_IncHp_ExtraHpShield [2] 500 2 25%",
         {Awakened()},
         "+SHIELD_ADD_HP@1 => 1: SHIELD_ADD_HP(250)x2, 1.max_hp=1500, 3.max_hp=3500"},
        {"BeOnBirth_IncDp_Revive [5] 30 2 25%", {Awakened(), Die()}, "as 20017 revive(1) => 1: none, 1.hp=250"},
        {"BeOnBirth_IncAp_EarnMana_IncDmgInc [5] 20 2 25%",
         {TwiceAwakened(), Opening(), Regenerate()},
         "1.dmg_inc=0.25 | mana=2:0"},
        {"BeOnBirth_IncDpP_GiveBurnEx_IncDmgInc [5] 30 2 3 25% 10 [1] 50%",
         {TwiceAwakened(), Opening(), Attack()},
         "+GIVE_BURN_EX@1 => 1: GIVE_BURN_EX(3)x2, 2.dmg_inc=0.5 | hit(101 100) after{+BURN_EX@101} => 101: "
         "BURN_EX(25)x3, 101.drain=10"},
        {"BeOnBirth_IncAp_GiveDecDotImmunity_IncDmgInc [5] 20 2 3 25%",
         {Awakened(), Attack()},
         "hit(101 100) after{+DEC_DOT_IMMUNITY@101} => 101: DEC_DOT_IMMUNITY(0.25)x3"},
        {"BeOnBirth_IncAp_GiveInfection_IncDmgInc [5] 20 2 3 25%",
         {Awakened(), Attack()},
         "hit(101 100) after{+INFECTION@101} => 101: INFECTION(25)x3"},
    });
}

// Appending leaves the enemies that the setting already has, with their places in the list, and
// adds four more behind them.
void FillEnemyParty(Setting& setting) {
    // The loop stops before 9 and so fills columns 5 to 8 of row 2.
    for (int column = 5; column < 9; ++column) setting.enemies.push_back({.at = {column, 2}});
}

// A raise after SetHp works on the tiny value it leaves, since 25% of the birth HP would add 250.
// One enemy in the named row is enough to halve the HP of the whole side. The order of casts
// decides the rest: 101 is halved to 800 and then gains 25% of its birth 1600, which makes 1200,
// while the ally's 1250 is halved to 625.
TEST(OnBirthSkills, SetHp) {
    CheckOpenings({
        {"BeOnBirth_SetHp & BeOnBirth_IncHp_EnemyCount_Under 4 25%", "1.max_hp=2"},
        {"BeOnBirth_SetHp_By_ArrangeY [2] 50%", "101.max_hp=800, 102.max_hp=1200, 103.max_hp=1600"},
        {"BeOnBirth_SetHp_By_ArrangeY [3] 50%", "nothing"},
        {"BeOnBirth_SetHp_With_ArrangeCount 50%", {Step{.arrange = FillEnemyParty}}, "nothing"},
        // Allies cast first: an enemy raises what is left, and an ally's raise is halved too.
        {"BeOnBirth_SetHp_With_ArrangeCount 50%",
         {Also(101, "BeOnBirth_Inc_Hp 25%")},
         "101.max_hp=1200, 102.max_hp=1200, 103.max_hp=1600"},
        {"BeOnBirth_SetHp_With_ArrangeCount 50%",
         {OwnedBy(101), Also(1, "BeOnBirth_Inc_Hp 25%")},
         "1.max_hp=625, 2.max_hp=1000, 3.max_hp=1500, 4.max_hp=2000"},
    });
}

// The ban also works against what the owner does to itself, so its own sleep is kept away. The
// shield for the row is 25% of the owner's birth HP for both holders: 250, although its HP has
// doubled by then and 2 has 2000 of its own.
TEST(OnBirthSkills, GiveStatusesToTheirSide) {
    CheckOpenings({
        {"BeOnBirth_BanMez_BanDebuff", "+BAN_DEBUFF@1 +BAN_MEZ@1 => 1: BAN_DEBUFF()x10000 BAN_MEZ()x10000"},
        // A ban keeps a finite status of its category away, and an infinite one only when it names its type.
        {"BeOnBirth_BanMez & BeOnBirth_Sleep 2", "+BAN_MEZ@1 => 1: BAN_MEZ()x10000"},
        {"BeOnBirth_BanMez & BeOnBirth_Stun_Infinite", "+BAN_MEZ@1; +STUN@1 => 1: BAN_MEZ()x10000 STUN()x10000"},
        {"BeOnBirth_Stun_Infinite", {FiledAs(ON_HIT), Has(1, BAN_STUN), TakeHit()}, "nothing"},
        {"BeOnBirth_Hide_SameX_Ally 2", "+HIDE@1 +HIDE@3 => 1: HIDE()x2, 3: HIDE()x2"},
        {"BeOnBirth_Inc_Hp 100% & BeOnBirth_ExtraHpShield_SameY_Ally 2 25%",
         "+SHIELD_ADD_HP@1 +SHIELD_ADD_HP@2 => 1: SHIELD_ADD_HP(250)x2, 1.max_hp=2000, 2: SHIELD_ADD_HP(250)x2"},
        {"BeOnBirth_Dpdebuff_Cridebuff_Bleeding_Burn_IncDmgDec 2 30 12.5% 25% 50% 10 75%",
         "+DEC_DP@1 +DEC_CRI@1 +BLEEDING@1 +BURN@1 +INC_DMG_DEC@1 => 1: DEC_DP(30)x2 DEC_CRI(0.125)x2 BLEEDING(25)x2 "
         "BURN(50)x2 INC_DMG_DEC(0.75)x2, 1.drain=10"},
    });
}

// Each cut in AP is a quarter of the victim's own AP, from 160, 240 and 320. No enemy stands in
// column 4 or 5, so the hooks that name these do nothing. The infinite burn passes over 1, who is
// banned from it, and over the two whose ids are cleared, and takes 25% of 101's 160 AP.
TEST(OnBirthSkills, AfflictTheOtherSide) {
    CheckOpenings({
        // One in the columns brings these on all, while the burn takes only those who stand there.
        {"BeOnBirth_Apdebuff_By_ArrangeX [3] 2 25%",
         "+DEC_AP@101 +DEC_AP@102 +DEC_AP@103 => 101: DEC_AP(40)x2, 102: DEC_AP(60)x2, 103: DEC_AP(80)x2"},
        {"BeOnBirth_Bleeding_By_ArrangeX [4,5] 2 25% & BeOnBirth_Dpdebuff_By_ArrangeX [4] 2 30", "nothing"},
        {"BeOnBirth_BurnEx_ArrangeX [3] 2 25% 10", "+BURN_EX@102 => 102: BURN_EX(25)x2, 102.drain=10"},
        {"BeOnBirth_BurnEx_Infinite 25% 10",
         {OwnedBy(101), With(3, &Fighter::id, 0), With(4, &Fighter::id, 0), Also(1, "BeOnBirth_BanDot")},
         "+BAN_DOT@1; +BURN_EX@2 => 1: BAN_DOT()x10000, 2: BURN_EX(40)x99, 2.drain=10"},
    });
}

// The opening itself shows nothing, because what is taught acts later, at an attack or a hit
// taken. The hide bonus needs both the lesson and the status, so the attack without HIDE stays at
// 100. Awakening adds a second counter or a further amount: 150 + 50 passes as much DP as the
// plain 200, and both answers deal 65. The debuff in that answer lands after its hit and does not
// help it.
TEST(OnBirthSkills, TeachOtherSkills) {
    CheckAnswers({
        {"BeOnBirth_AddDmg_With_Hide 100%",
         {Opening(), Attack(), Has(1, HIDE), Attack()},
         "nothing | hit(101 100) | hit(101 200 added=100)"},
        {"BeOnBirth_BanDot_CounterRecovery 25%", "as 20018 heal(1 250)"},
        {"BeOnBirth_CounterReflect 25%", {Opening(), TakeHit()}, "nothing | as 20008 hit(101 50 REFLECT)"},
        {"BeOnBirth_CounterShieldAddHp_CounterHeal 2 3 25% 50%",
         {Awakened()},
         "as 20024 +SHIELD_ADD_HP@1 +HEAL@1 => 1: SHIELD_ADD_HP(250)x2 HEAL(500)x3"},
        {"BeOnBirth_CounterAttackIgnoreDp 200 50%", {With(101, &Fighter::dp, 300)}, "as 20033 hit(101 65 COUNTER)"},
        {"BeOnBirth_CounterDecDp_CounterIgnoreDp 2 150 50% 50",
         {Awakened(), With(101, &Fighter::dp, 300)},
         "as 20046 hit(101 65 COUNTER) +DEC_DP@101 => 101: DEC_DP(150)x2"},
        {"BeOnBirth_CounterPoison 2 50% 25%", "as 20007 +POISON@101 => 101: POISON(50)x2, 101.drain=40"},
    });
}

// LINK_MAIN sits on the caster with its share, and LINK_SUB on each companion with the number of
// the fighter it is tied to. When 3 takes over 2, the old ends on 2 and 1 are both removed. With
// 1000 turns the first link is infinite and holds: the attack on 2 is borne by 1, who takes 160
// less 25%, 120.
TEST(OnBirthSkills, Link) {
    // A second caster that looks for its companion in the column and not in the row, with a share
    // of its own, so that the winner can be told by it.
    const Step rival = Also(3, "BeOnBirth_Link_By_SameX 2 50%");
    // This puts 3 into the column of 2, so that 1 reaches 2 by the row and 3 reaches it by the
    // column.
    const Step above_2 = With(3, &Fighter::at, {4, 0});
    CheckOpenings({
        {"BeOnBirth_Link_X_Ally 2 25%",
         "+LINK_SUB@2 +LINK_SUB@3 +LINK_MAIN@1 => 1: LINK_MAIN(0.25)x2, 2: LINK_SUB(1)x2, 3: LINK_SUB(1)x2"},
        {"BeOnBirth_Link_By_SameY 2 25%", {OwnedBy(4)}, "nothing"},
        {"BeOnBirth_IncHp_Link_By_SameY [4] 500 2 25%",
         {Awakened()},
         "+LINK_SUB@2 +LINK_MAIN@1 => 1: LINK_MAIN(0.25)x2, 2: LINK_SUB(1)x2, 4.max_hp=4500"},
        // The later of two links wins, unless the earlier one is infinite.
        {"BeOnBirth_Link_By_SameY 2 25%",
         {rival, above_2},
         "+LINK_SUB@2 +LINK_MAIN@1; +LINK_SUB@2 +LINK_MAIN@3 after{x:LINK_SUB@2 x:LINK_MAIN@1} => 2: LINK_SUB(3)x2, 3: "
         "LINK_MAIN(0.5)x2"},
        {"BeOnBirth_Link_By_SameY 1000 25%", {rival, above_2, Attack(101)}, "hit(1 120 LINK for=2)"},
    });
}

// The Opposite hook pays the other side, so the owner's 2 and the 1 from 101 make 3, against the 3
// given to the enemies. The number in the name of a cost hook picks the enemy by its place: 2
// means 102 and 3 means 103, and there is no fourth to change. Level 30 is not yet enough for the
// arguments used here, while 45 is.
TEST(OnBirthSkills, ChangeMana) {
    CheckOpenings({
        {"BeOnBirth_EarnMana 2 & BeOnBirth_EarnMana_Opposite 3",
         {Also(101, "BeOnBirth_EarnMana_Opposite 1"), Regenerate()},
         "mana=3:3"},
        {"BeOnBirth_Reduce_Need_ManaCount_2 1 10 3 30", {With(1, &Fighter::level, 30)}, "nothing"},
        {"BeOnBirth_Reduce_Need_ManaCount_2 1 10 3 30", {With(1, &Fighter::level, 45)}, "102.cost=2"},
        {"BeOnBirth_Reduce_Need_ManaCount_3 1 10 3 30", {With(1, &Fighter::level, 90)}, "103.cost=1"},
        {"BeOnBirth_Reduce_Need_ManaCount_4 1 10 3 0", "nothing"},
        // It is the enemies' skill whoever owns this one, and its cost may come to mean all mana.
        {"BeOnBirth_Reduce_Need_ManaCount_1 5 0 9 0", {OwnedBy(103)}, "101.cost=-1"},
    });
}

// The type of the row decides when a birth skill runs. Filed for another moment it is skipped at
// the opening, and filed for hits it runs again at each one. Both raises are half of the birth
// value, so the AP goes from 100 to 150 and 200 and not to 225.
TEST(OnBirthSkills, RunWhenTheirRowSays) {
    CheckOpenings({
        {"BeOnBirth_Inc_Ap 50%", {FiledAs(ON_APPEAR)}, "nothing"},
        {"BeOnBirth_Inc_Ap 50%", {FiledAs(ON_HIT), Opening(), TakeHit(), TakeHit()}, "nothing | 1.ap=150 | 1.ap=200"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
