// The skills that fire at a death. The field and the wording of outcomes are explained in skill_cases.h.
#include <gtest/gtest.h>

#include "tests/battle/skills/skill_cases.h"

namespace BattleEngine::SkillCases {
namespace {

TEST(OnDeathSkills, GiveStatuses) {
    CheckDeaths({
        {"BeOnDeath_Apbuff_SameY 2 50% & BeOnDeath_BanHeal_SameX_Ally 3",
         "+INC_AP@2 +BAN_HEAL@3 => 2: INC_AP(100)x2, 3: BAN_HEAL()x3"},
        {"BeOnDeath_Apdebuff_AllEnemy 2 25%",
         {Gone(102)},
         "+DEC_AP@101 +DEC_AP@103 => 101: DEC_AP(40)x2, 103: DEC_AP(80)x2"},
        {"BeOnDeath_Freezing_AllEnemy 2",
         {InRaid()},
         "+FREEZING@101 +FREEZING@101 after{x:FREEZING@101} => 101: FREEZING()x2"},
        {"BeOnDeath_Heal_Ally 2 25%", {Gone(3)}, "+HEAL@2 +HEAL@4 => 2: HEAL(500)x2, 4: HEAL(1000)x2"},
        {"BeOnDeath_IncReceiveDmg_By_Tanker 2 25%", "+INC_RECEIVE_DMG@2 => 2: INC_RECEIVE_DMG(0.25)x2"},
        {"BeOnDeath_ExtraHpShield_By_SameY_Ally 2 25%", "+SHIELD_ADD_HP@2 => 2: SHIELD_ADD_HP(250)x2"},
        {"BeOnDeath_ExtraHpShield_Boss 2 25% & BeOnDeath_Dpdebuff_AllyBoss 3 30",
         {Boss(4)},
         "+SHIELD_ADD_HP@4 +DEC_DP@4 => 4: SHIELD_ADD_HP(250)x2 DEC_DP(30)x3"},
        // The owner's column counts as well as its row.
        {"BeOnDeath_ExtraHpShield_IncDmgDec_SameY_Ally 2 25% 50%",
         {Awakened(), Gone(2)},
         "+SHIELD_ADD_HP@3 +INC_DMG_DEC@3 => 3: SHIELD_ADD_HP(250)x2 INC_DMG_DEC(0.5)x2"},
        {"BeOnDeath_Shield_SameXY_Ally_BanDot 2 3",
         "+SHIELD_COUNT@2 +SHIELD_COUNT@3 => 2: SHIELD_COUNT(3)x2, 3: SHIELD_COUNT(3)x2"},
    });
}

TEST(OnDeathSkills, RemoveStatuses) {
    CheckDeaths({
        // An infinite status stays, but is recorded. The dead owner keeps its own.
        {"BeOnDeath_DelAll_All",
         {Has(1, INC_AP), Has(2, INC_AP), Has(101, BAN_DOT, 1000), Has(101, DEC_AP)},
         "-DEC_AP@101 -BAN_DOT@101 -INC_AP@2 => 2: none, 101: BAN_DOT()x1000"},
        {"BeOnDeath_DelDebuff_Dot_Mez_Ally",
         {Has(4, STUN), Has(4, BAN_HEAL), Has(101, STUN)},
         "-STUN@4 => 4: BAN_HEAL()x9"},
    });
}

TEST(OnDeathSkills, DealPureDamage) {
    CheckDeaths({
        {"BeOnDeath_PureDmg_Ally 25%",
         {Gone(3), Has(4, ACTIVE_ONLY), Has(2, {SHIELD_COUNT, 1})},
         "hit(2 500) hit(4 0)"},
        {"BeOnDeath_PureDmg_By_SameY_Ally_RemainHp 25%", {Hp(2, 1001)}, "hit(2 251)"},
        {"BeOnDeath_PureDmg_By_SameY_Enemy_MaxHp 25%", {Hp(101, 400)}, "hit(101 400 dead) hit(102 600)"},
        {"BeOnDeath_Excution_Ally", {Gone(3), Has(4, IMMORTAL)}, "hit(2 2000 dead) hit(4 4000)"},
        {"BeOnDeath_Excution_SameX_Ally_By_MaxHp",
         {With(4, &Fighter::at, {3, 2}), Hp(2, 1), Hp(4, 3999)},
         "hit(4 3999 dead)"},
        // For an ally this is the nearest in front, for an enemy the nearest behind.
        {"BeOnDeath_SetHp_Behind_Ally", {With(1, &Fighter::at, {2, 1}), With(4, &Fighter::at, {3, 1})}, "hit(4 3999)"},
        {"BeOnDeath_SetHp_Behind_Ally", {OwnedBy(101)}, "hit(102 2399)"},
        // The real number nearest to 20000003 is 20000004.
        {"BeOnDeath_SetHp_Behind_Ally", {With(2, &Fighter::hp, 20000004)}, "hit(2 20000004 dead)"},
    });
}

TEST(OnDeathSkills, NeedTheKiller) {
    CheckDeaths({
        {"BeOnDeath_SetHp_Attacker", "hit(101 1599)"},
        {"BeOnDeath_SetHp_Attacker", {Hp(101, 1)}, "hit(101 1 dead)"},
        {"BeOnDeath_SetHp_Attacker", {Struck(1000), Gone(101), Answer()}, "skip"},
        {"BeOnDeath_Dmg_With_Boss_HpRemainRate 500%", {Boss(3), Hp(3, 1500)}, "hit(101 3)"},
        {"BeOnDeath_Dmg_With_BossMaxHp 25%", {Boss(3)}, "hit(3 750)"},
        {"BeOnDeath_Dmg_With_BossMaxHp 25%", "nothing"},
        // It holds back while its owner is about to revive, and stays armed.
        {"BeOnDeath_SetHp_Attacker & BeOnDeath_Revive 25%", {Die(), Die()}, "revive(1) => 1.hp=250 | hit(101 1599)"},
    });
}

TEST(OnDeathSkills, Revive) {
    CheckDeaths({
        {"BeOnDeath_Revive 6.25%",
         {Has(1, INC_AP), Has(1, BAN_DOT, 1000), Die(), Die()},
         "revive(1) => 1: BAN_DOT()x1000, 1.hp=63 | no answer"},
        {"BeOnDeath_Revive 25%", {TakeHit(1000, ON_DEATH)}, "no answer"},
        {"BeOnDeath_Revive_ExtraHpShield 2 25%", "revive(1) +SHIELD_ADD_HP@1 => 1: SHIELD_ADD_HP(250)x2, 1.hp=1"},
        // The defence is given as a share, and lets the whole of the next hit through.
        {"BeOnDeath_Revive_Dpbuff 25% 2 50%",
         {Gone(2), Die(), Attack(101)},
         "revive(1) +INC_DP@1 => 1: INC_DP(0.5)x2, 1.hp=250 | hit(1 160)"},
        {"BeOnDeath_Revive_Dpbuff_Apbuff_Infinite 25% 2 30 50%",
         {Die(), Die()},
         "revive(1) +INC_DP@1 +INC_AP@1 => 1: INC_DP(30)x2 INC_AP(50)x2, 1.hp=250 | revive(1) +INC_DP@1 +INC_AP@1 => "
         "1.hp=250"},
        {"BeOnDeath_Revive_Dpbuff_Apbuff_Recovery_Mana 25% 2 75% 50% 1 3",
         {Die(), Regenerate()},
         "revive(1) +INC_DP@1 +INC_AP@1 => 1: INC_DP(0.75)x2 INC_AP(50)x2, 1.hp=250 | mana=3:0"},
        {"BeOnDeath_Revive_Dpbuff_Apbuff_Recovery_Mana 25% 0 75% 50% 2 3",
         {Die(), Regenerate()},
         "revive(1) +INC_AP@1 => 1: INC_AP(50)x0, 1.hp=250 | nothing"},
        {"BeOnDeath_Revive_With_ArrangeX_Back 25%", "revive(1) => 1.hp=250"},
        {"BeOnDeath_Revive_With_ArrangeX_Back 25%", {Gone(4)}, "nothing"},
        {"BeOnDeath_Revive_With_ArrangeX_Back 25%", {OwnedBy(102)}, "nothing"},
        {"BeOnDeath_Revive_With_EvenRound_Apbuff_Dpbuff 25% 2 30 50% & BeOnDeath_Revive 50%",
         {Die(), InRound(2), Die()},
         "as 8 revive(1) => 1.hp=500 | revive(1) +INC_DP@1 +INC_AP@1 => 1: INC_DP(30)x2 INC_AP(50)x2, 1.hp=250"},
        {"BeOnDeath_Revive_With_OddRound_Apbuff_Dpbuff 25% 2 30 50%", {InRound(2)}, "no answer"},
        {"BeOnDeath_Immortal 2", {Has(1, INC_AP)}, "+IMMORTAL@1 => 1: INC_AP()x9 IMMORTAL()x2, 1.hp=1"},
    });
}

TEST(OnDeathSkills, FireInOrderAndOnce) {
    CheckDeaths({
        // An owner who is about to revive takes statuses; the revival ends the finite ones.
        {"BeOnDeath_Apbuff_SameY 2 50% & BeOnDeath_Revive 25%",
         "revive(1) +INC_AP@1 +INC_AP@2 => 1.hp=250, 2: INC_AP(100)x2"},
        {"BeOnDeath_Dpdebuff_All 30 & BeOnDeath_Revive 25%",
         {Gone(2), Gone(3), Gone(4), Gone(102), Gone(103)},
         "revive(1) +DEC_DP@1 +DEC_DP@101 => 1: DEC_DP(30)x10000, 1.hp=250, 101: DEC_DP(30)x10000"},
        // What stands behind a revival waits for the next death.
        {"BeOnDeath_Revive 25% & BeOnDeath_BanHeal_SameY_Ally 2",
         {Die(), Die()},
         "revive(1) => 1.hp=250 | as 8 +BAN_HEAL@2 => 2: BAN_HEAL()x2"},
        // It is used up although 3 was at full HP.
        {"BeOnDeath_Excution_SameX_Ally_By_MaxHp & BeOnDeath_Revive 25%",
         {Die(), Hp(3, 1), Die()},
         "revive(1) => 1.hp=250 | no answer"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
