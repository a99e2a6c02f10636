// The skills that answer a hit. The field and the wording of outcomes are explained in skill_cases.h; those that only a
// status can give their numbers are in lent_skills_test.cpp.
#include <gtest/gtest.h>

#include "tests/battle/skills/skill_cases.h"

namespace BattleEngine::SkillCases {
namespace {

// An answer is worked out from the hit as it came in. In the first case two hits of 100 and 300
// wait before one answer, and only the last counts: half of 300 is 150. The second Answer finds
// nothing left to play. In the next case the 300 comes as AFTER_NORMAL and is added to the 100
// before it, so half of 400 gives 200.
TEST(OnHitSkills, SeeTheLastHitBeforeShields) {
    const std::string_view reflect = "BeOnHit_Reflect_By_Shield 50%";
    // 900 is more than the 400 that the hits of a case add up to, so the shield outlasts them.
    const Step shield = Has(1, {SHIELD_ADD_HP, 900});
    // "no answer" means that the owner never entered its answering phase, while "nothing" means
    // that a skill was played without records or changes. In the last case BAN_REFLECT silences
    // the first skill, and "as 8" shows that the second one taught answers in its place.
    CheckAnswers({
        {reflect, {shield, Struck(100), Struck(300), Answer(), Answer()}, "hit(101 150 REFLECT) | no answer"},
        {reflect, {shield, Struck(100), TakeHit(300, AFTER_NORMAL)}, "hit(101 200 REFLECT)"},
        {reflect, {shield, TakeHit(200, ON_HIT)}, "no answer"},
        {reflect, {shield, Has(101, BAN_REFLECT)}, "no answer"},
        {reflect, {Has(1, {SHIELD_COUNT, 1})}, "nothing"},
        {"BeOnHit_Reflect_By_Shield 50% & BeOnHit_Recovery_With_IncReceiveDmg 25%",
         {shield, Has(101, BAN_REFLECT)},
         "as 8 heal(1 250)"},
    });
}

// Statuses are applied even where their records are dropped: "skip => 1: HIDE()x2" has no +HIDE,
// yet the owner carries it. The order of the skills matters too, as the third case teaches the
// same kind of pair the other way round and keeps its +HIDE. Struck, Gone, Answer removes the
// attacker between the hit and its answer.
TEST(OnHitSkills, DropWhatWasRecordedBeforeThem) {
    CheckAnswers({
        {"BeOnHit_Hide 2 & BeOnHit_Recovery_By_Suporter_Alive 25%", "heal(1 250) +HIDE@1 => 1: HIDE()x2"},
        {"BeOnHit_Hide 2 & BeOnHit_Recovery_By_Suporter_Alive 25%", {Gone(3)}, "skip => 1: HIDE()x2"},
        {"BeOnHit_Recovery_SameY_Ally_Alive 25% & BeOnHit_Hide 2", {Gone(2)}, "as 8 +HIDE@1 => 1: HIDE()x2"},
        {"BeOnHit_Stun_With_MeleeAttack 2", {Struck(), Gone(101), Answer()}, "skip"},
        {"BeOnHit_Burn 2 25% 10", {Struck(), Gone(101), Answer()}, "nothing"},
        {"BeOnHit_PureDmg_NonBerserker 100%", {Hp(101, 100), Has(1, {COUNTER_DEBUFF_DEC_DP, 2})}, "skip"},
    });
}

// The owner has 100 AP, so 50% is 50 pure damage, which the 100 defence of the attacker leaves
// whole. With RemainHp, a hit of 500 leaves half of the HP: 500 x 50% x 50% is 125, of which the
// shield of 25 takes its part and 100 remains. The stun for melee attacks ignores the normal and
// the AFTER_NORMAL hit of a ranged attacker, but answers its active skill.
TEST(OnHitSkills, AnswerTheAttacker) {
    CheckAnswers({
        {"BeOnHit_PureDmg_NonBerserker 50%",
         {With(101, &Fighter::dp, 100), TakeHit(), Has(101, BERSERKER), TakeHit()},
         "hit(101 50 COUNTER) | nothing"},
        {"BeOnHit_Reflect_By_RemainHp 50%",
         {Has(101, {SHIELD_ADD_HP, 25}), TakeHit(500)},
         "hit(101 100 REFLECT) after{x:SHIELD_ADD_HP@101} => 101: none"},
        {"BeOnHit_Burn 2 25% 10", "+BURN@101 => 101: BURN(25)x2, 101.drain=10"},
        {"BeOnHit_Bleeding_By_Shield 2 25%",
         {Has(1, {SHIELD_COUNT, 2}), TakeHit(), TakeHit()},
         "+BLEEDING@101 => 101: BLEEDING(25)x2 | nothing"},
        {"BeOnHit_Stun_With_MeleeAttack 2", "+STUN@101 => 101: STUN()x2"},
        {"BeOnHit_Stun_With_MeleeAttack 2",
         {Ranged(101), TakeHit(), TakeHit(200, AFTER_NORMAL), TakeHit(200, ACTIVE)},
         "nothing | nothing | +STUN@101 => 101: STUN()x2"},
        {"BeOnHit_DelBerserker", {Has(101, BERSERKER)}, "-BERSERKER@101 => 101: none"},
        {"BeOnHit_IncReceiveDmg_By_NoneHide 2", "+HIDE@101 => 101: HIDE()x2"},
    });
}

// A status whose numbers have no source is still given, with an empty payload and 0 turns, and a
// heal or a combo point is still recorded with 0. BeOnHit_BanBuff_BanHeal clears the buffs and
// heals before it gives its bans.
TEST(OnHitSkills, TakeZeroForNumbersWithoutASource) {
    CheckAnswers({
        {"BeOnHit_Apbuff_Enemy", "+INC_AP@101 => 101: INC_AP()x0"},
        {"BeOnHit_BanBuff_BanHeal",
         {Has(101, INC_DP), Has(101, {HEAL, 5})},
         "x:all-BUFF@101 x:all-HEAL@101 +BAN_BUFF@101 +BAN_HEAL@101 after{x:INC_DP@101} => 101: BAN_BUFF()x0 "
         "BAN_HEAL()x0"},
        {"BeOnHit_RecoveryHp_By_Burn", {TakeHit(), Has(101, {BURN_EX, 1}), TakeHit()}, "nothing | heal(1 0)"},
        {"BeOnHit_Earn_ComboPoint", "COMBOPOINT(1 0)"},
    });
}

// The numbers come from the 1000 HP and 100 AP of the owner. Two hits of 200 that a counting
// shield absorbs still accumulate: 25% of 400 adds 100 to the 100 of its attack. A hit of 250
// takes a quarter of the HP, so 50% becomes 0.125 and 50 becomes 12.5, told as 13. A fallen enemy
// does not count as a dead ally. A count of 0 in the parameters gives nothing.
TEST(OnHitSkills, ChangeTheirOwner) {
    CheckAnswers({
        {"BeOnHit_Apbuff_Accum_By_ReceiveDmg 25%",
         {Has(1, {SHIELD_COUNT, 5}), TakeHit(), TakeHit(), Attack()},
         "nothing | nothing | hit(101 200)"},
        {"BeOnHit_Apbuff_Dpbuff_By_Ally_DeathCount 25% 10",
         {Gone(103), TakeHit(), Gone(3), Gone(4), TakeHit()},
         "nothing | +INC_AP@1 +INC_DP@1 => 1: INC_AP(50)x10000 INC_DP(20)x10000"},
        {"BeOnHit_DmgDecbuff_With_Dmg 50% 2 & BeOnHit_Dpbuff_By_HpDecRate 3 50",
         {TakeHit(250)},
         "+INC_DMG_DEC@1 +INC_DP@1 => 1: INC_DMG_DEC(0.125)x2 INC_DP(13)x3"},
        {"BeOnHit_IncReceiveDmg_Apbuff_With_Count 2 3 25% 50%",
         {TakeHit(), TakeHit(), TakeHit()},
         "nothing | +INC_AP@1 +INC_RECEIVE_DMG@1 => 1: INC_AP(50)x3 INC_RECEIVE_DMG(0.25)x3 | nothing"},
        {"BeOnHit_IncReceiveDmg_Apbuff_With_Count 0 3 25% 50%", "nothing"},
        {"BeOnHit_Heal 2 25% & BeOnHit_ShieldAddHp_With_Ally_Count 3 12.5%",
         {Gone(4)},
         "+HEAL@1 +SHIELD_ADD_HP@1 => 1: HEAL(250)x2 SHIELD_ADD_HP(375)x3"},
        {"BeOnHit_DelBuff_With_Debuff_Dot_Mez", {Has(1, INC_AP), Has(1, {BLEEDING, 1})}, "nothing"},
        {"BeOnHit_DelBuff_With_Debuff_Dot_Mez", {Has(1, INC_AP)}, "x:all-BUFF@1 after{x:INC_AP@1} => 1: none"},
        {"BeOnHit_DelDebuff_Dot_Mez_Bad_With_MeleeAttack",
         {Has(1, BAN_HEAL), Has(1, BAN_DOT), Has(1, DEC_AP)},
         "-DEC_AP@1 -BAN_HEAL@1 => 1: BAN_DOT()x9"},
    });
}

// Immortality needs a living ally, whereas the execution waits until the last ally is gone. It
// then takes what two hits of 200 leave of 1000 HP, which is 600. In the revival case the status
// given by the second hit brings its own skill, so the death is answered under another row, and
// the status is gone afterwards.
TEST(OnHitSkills, DecideOverTheirOwnersLife) {
    CheckAnswers({
        {"BeOnHit_Immortal 2", {Has(1, INC_AP), Die()}, "+IMMORTAL@1 => 1: INC_AP()x9 IMMORTAL()x2, 1.hp=1"},
        {"BeOnHit_Immortal 2", {Gone(2), Gone(3), Gone(4), Die()}, "no answer"},
        {"BeOnHit_Excution_None_Ally",
         {Gone(2), Gone(3), TakeHit(), Gone(4), TakeHit()},
         "nothing | hit(1 600 COUNTER dead)"},
        {"BeOnHit_Revive_With_HasFreezing 2 25%",
         {TakeHit(), Has(101, FREEZING), TakeHit(), Die(), TakeHit()},
         "nothing | +RESURRECTION@1 => 1: RESURRECTION(0.25)x2 | as 20017 revive(1) => 1: none, 1.hp=250 | nothing"},
    });
}

// A debuff given as a percentage is taken from the AP of whoever receives it: 25% is 25 for the
// owner and 100 for ally 4 with its 400 AP. The hide skill for a boss works as a switch, giving
// HIDE at one hit and removing it at the next. Of two HIDE statuses on the boss, the one with 2
// turns goes and the one with 5 stays.
TEST(OnHitSkills, ActOnTheirSide) {
    CheckAnswers({
        // The defence is given as a share, and lets the whole of the next hit through.
        {"BeOnHit_Apbuff_By_SameY_Ally_Dpbuff_With_DecHp 2 50% 3 25%",
         {Awakened(), Gone(2), TakeHit(250), Attack(101)},
         "+INC_AP@1 +INC_DP@1 => 1: INC_AP(50)x2 INC_DP(0.5)x3 | hit(1 160)"},
        {"BeOnHit_Apdebuff_DmgDecDebuff_Ally 2 25% 50%",
         {Gone(2), Gone(3)},
         "+DEC_AP@1 +DEC_DMG_DEC@1 +DEC_AP@4 +DEC_DMG_DEC@4 => 1: DEC_AP(25)x2 DEC_DMG_DEC(0.5)x2, 4: DEC_AP(100)x2 "
         "DEC_DMG_DEC(0.5)x2"},
        {"BeOnHit_Dpdebuff_All 30",
         {Gone(2), Gone(3), Gone(102), Gone(103)},
         "+DEC_DP@1 +DEC_DP@101 +DEC_DP@4 => 1: DEC_DP(30)x10000, 4: DEC_DP(30)x10000, 101: DEC_DP(30)x10000"},
        {"BeOnHit_CountShield_SameY_Ally 2 3", "+SHIELD_COUNT@2 => 2: SHIELD_COUNT(3)x2"},
        {"BeOnHit_ShieldCount_Ally 2 3",
         {Order(TargetOrder::SELF), Staged()},
         "+SHIELD_COUNT@1 shown(allies=3,1) => 1: SHIELD_COUNT(3)x2"},
        {"BeOnHit_ExtraHpShield_Aoe_Ally 2 25%",
         {Gone(2), Staged()},
         "+SHIELD_ADD_HP@1 +SHIELD_ADD_HP@3 shown(allies=3,1) => 1: SHIELD_ADD_HP(250)x2, 3: SHIELD_ADD_HP(250)x2"},
        {"BeOnHit_DelMez_Aoe_Ally", {Has(3, STUN), Has(4, STUN)}, "x:all-MEZ@3 after{x:STUN@3} => 3: none"},
        {"BeOnHit_Hide_By_NoneHide 2", {Boss(3), TakeHit(), TakeHit()}, "+HIDE@3 => 3: HIDE()x2 | -HIDE@3 => 3: none"},
        {"BeOnHit_DelHide_With_BossHasHide",
         {Boss(3), Has(3, HIDE, 2), Has(3, HIDE, 5), Has(2, HIDE)},
         "-HIDE@3 => 3: HIDE()x5"},
    });
}

// By_MaxHp heals each ally by its own maximum, the tanker skill heals them all by 250, a quarter
// of the owner's. With ally 4 gone, By_AllyCount counts two allies beside the owner, 2 x 12.5% of
// 1000, unlike the shield by ally count in ChangeTheirOwner, which counts three and gives 375. A
// hit must exceed the 100 AP: 100 heals nothing, 101 heals 101.
TEST(OnHitSkills, Heal) {
    CheckAnswers({
        {"BeOnHit_Recovery_Ally_By_MaxHp 25%", {Gone(3)}, "heal(1 250) heal(2 500) heal(4 1000)"},
        {"BeOnHit_Recovery_Ally_By_Tanker 25%", "no answer"},
        {"BeOnHit_Recovery_Ally_By_Tanker 25%",
         {With(101, &Fighter::id, TANKER), Gone(3)},
         "heal(1 250) heal(2 250) heal(4 250)"},
        {"BeOnHit_Recovery_Aoe_Ally_DelDot 25%",
         {Awakened(), Has(1, {BLEEDING, 1}), Has(2, {BLEEDING, 1})},
         "heal(1 250) heal(2 250) heal(3 250) x:all-DOT@1 after{x:BLEEDING@1} => 1: none"},
        {"BeOnHit_Recovery_By_AllyCount 12.5%", {Gone(4)}, "heal(1 250)"},
        {"BeOnHit_Recovery_With_IncReceiveDmg 25%", {Has(1, INC_RECEIVE_DMG)}, "nothing"},
        {"BeOnHit_Recovery_With_ReceiveDmg_Over_Ap", {TakeHit(100), TakeHit(101)}, "nothing | heal(1 101)"},
        {"BeOnHit_RecoveryBoss_By_Active 25%", {Boss(3), TakeHit(), TakeHit(200, ACTIVE)}, "nothing | heal(3 50)"},
    });
}

// Here the attacker's side gains. Earned mana shows only after Regenerate, and the outcome tells
// it as allies:enemies, so "0:2" belongs to the enemies. Where allies and enemies are both
// cooling, 103 alone becomes ready.
TEST(OnHitSkills, HelpTheOtherSide) {
    CheckAnswers({
        {"BeOnHit_EarnMana_By_Normal 2",
         {TakeHit(200, AFTER_NORMAL), TakeHit(), Regenerate()},
         "nothing | nothing | mana=0:2"},
        {"BeOnHit_EarnMana_InitASkill_By_Target 2",
         {Cooling(103), TakeHit(), Has(1, TARGET), TakeHit(), Regenerate()},
         "no answer | 103.ACTIVE=ready | mana=0:2"},
        {"BeOnHit_InitASkill_By_Active",
         {Cooling(2), Cooling(103), TakeHit(), TakeHit(200, ACTIVE)},
         "nothing | 103.ACTIVE=ready"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
