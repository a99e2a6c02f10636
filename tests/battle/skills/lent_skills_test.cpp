// The skills that counter, give and revival statuses lend. The field and the wording of outcomes are explained in
// skill_cases.h.
#include <gtest/gtest.h>

#include "battle/engine/statuses/special_statuses.h"
#include "tests/battle/skills/skill_cases.h"

namespace BattleEngine::SkillCases {
namespace {

// The owner has no skill of its own, and holds this status for 9 turns.
Case Holding(const Status& status, std::string_view outcome, std::vector<Step> steps = {}) {
    // The status goes in front of the caller's steps because steps run in order, and an attack
    // among them must find it in place. The vector is taken by value, so the caller's own list
    // does not change.
    steps.insert(steps.begin(), Has(1, status));
    // A case wants its steps before its outcome; the helper takes them last so that they can be
    // left out.
    return {"", steps, outcome};
}

// The DP counter multiplies AP by DP + 1: 100 x 4 x 0.5 is 200. The product is 32 bits wide, so
// the wrapped case gives 65536 / 64 = 1024. The HP counter takes a quarter of the owner's own
// 1000. Healing rounds to the nearest, so a quarter of 50 heals 13. With two counters the heal is
// a quarter of the first hit's 200 and not of the 50 that its own counter dealt.
TEST(LentSkills, CountersStrikeBack) {
    // A DP of 3 makes the factor DP + 1 equal to 4, which keeps the expected damage round.
    const Step armoured = With(1, &Fighter::dp, 3);
    // The second share counts only against a tanker, where it adds the owner's whole AP: 100 + 100
    // instead of 100.
    const Status against_tankers = Status(COUNTER_ATTACK_DP_TANKER, 0.25f, {.second_share = 1});
    CheckAnswers({
        Holding({COUNTER_ATTACK, 0.5f}, "as 20005 hit(101 50 COUNTER)"),
        Holding({COUNTER_ATTACK_DP, 0.5f}, "as 20035 hit(101 200 COUNTER)", {armoured}),
        // 65536 x 65537 wraps to 65536.
        Holding({COUNTER_ATTACK_DP, 1 / 64.0f}, "as 20035 hit(101 1024 COUNTER)",
                {With(1, &Fighter::ap, 65536), With(1, &Fighter::dp, 65536)}),
        Holding(against_tankers, "as 20034 hit(101 100 COUNTER)", {armoured}),
        Holding(against_tankers, "as 20034 hit(101 200 COUNTER added=100)",
                {armoured, With(101, &Fighter::id, TANKER)}),
        Holding(Status(COUNTER_ATTACK_IGNOREDP, 0.5f, {.amount = 200}), "as 20033 hit(101 65 COUNTER)",
                {With(101, &Fighter::dp, 300)}),
        Holding({COUNTER_ATTACK_MAX_HP, 0.25f}, "as 20009 hit(101 250 COUNTER)"),
        Holding({COUNTER_REFLECT, 0.25f}, "as 20008 hit(101 50 REFLECT)", {With(101, &Fighter::dp, 300)}),
        Holding(Status(COUNTER_ATTACK_BLOODSUCKING, 0.5f, {.second_share = 0.25f}),
                "as 20006 hit(101 50 COUNTER) after{heal(1 13)}"),
        // It heals by the first damage of the answer, whoever dealt it.
        Holding({COUNTER_ATTACK, 2.0f}, "as 20005 hit(101 200 COUNTER) hit(101 50 COUNTER) after{heal(1 50)}",
                {Has(1, Status(COUNTER_ATTACK_BLOODSUCKING, 0.5f, {.second_share = 0.25f}))}),
    });
}

// The payload of these counters is the number of turns, and the strength comes from the share or
// the amount beside it. The poison is half of the owner's 100 AP, while its second share sets the
// drain. The two deleting counters divide the good statuses between them: one takes INC_DP and
// leaves HEAL, the other does the reverse.
TEST(LentSkills, CountersAfflictTheAttacker) {
    CheckAnswers({
        Holding({COUNTER_SILENCE, 2}, "as 20003 +SILENCE@101 => 101: SILENCE()x2"),
        Holding({COUNTER_BLIND, 2}, "as 20031 +BLIND@101 => 101: BLIND()x2"),
        Holding({COUNTER_CHARM, 2}, "as 20002 +CHARM@101 => 101: CHARM()x2"),
        Holding(Status(COUNTER_POISON, 2, {.share = 0.5f, .second_share = 0.25f}),
                "as 20007 +POISON@101 => 101: POISON(50)x2, 101.drain=40"),
        Holding(Status(COUNTER_DEC_DOT_IMMUNITY, 2, {.share = 0.25f}),
                "as 20030 +DEC_DOT_IMMUNITY@101 => 101: DEC_DOT_IMMUNITY(0.25)x2"),
        Holding(Status(COUNTER_DEBUFF_DEC_DP, 2, {.amount = 30}), "as 20046 +DEC_DP@101 => 101: DEC_DP(30)x2"),
        Holding(COUNTER_DEL_BUFF, "as 20044 x:all-BUFF@101 after{x:INC_DP@101} => 101: HEAL(5)x9",
                {Has(101, INC_DP), Has(101, {HEAL, 5})}),
        Holding(COUNTER_DEL_DOT_HEAL, "as 20045 -HEAL@101 => 101: INC_DP()x9", {Has(101, INC_DP), Has(101, {HEAL, 5})}),
    });
}

// The area recovery is sized by its owner, so 2 gets a quarter of 1000 and not of its own 2000,
// while the enemy is healed by a quarter of its own 1600. An AP buff for the ally is a share of
// the ally's AP, 50 of 200. COUNTER_HEAL lacks one value whichever payload it has: 2 gives turns
// without an amount, and 0.25 gives 250 with no turns. The critical buffs include the owner, who
// is still served when 2 is gone.
TEST(LentSkills, CountersHelp) {
    CheckAnswers({
        Holding({COUNTER_RECOVERY, 0.25f}, "as 20018 heal(1 250)"),
        Holding({COUNTER_RECOVERY_AOE, 0.25f}, "as 20018 heal(2 250)"),
        Holding({COUNTER_RECOVERY_ENEMY, 0.25f}, "as 20018 heal(101 400)"),
        // Its turns and its share are the two payloads, of which a status has only one.
        Holding({COUNTER_HEAL, 2}, "as 20028 +HEAL@1 => 1: COUNTER_HEAL(2)x9 HEAL()x2"),
        Holding({COUNTER_HEAL, 0.25f}, "as 20028 +HEAL@1 => 1: COUNTER_HEAL(0.25)x9 HEAL(250)x0"),
        Holding(Status(COUNTER_INC_DP_TURN, 2, {.amount = 30}),
                "as 20020 +INC_DP@1 => 1: COUNTER_INC_DP_TURN(2)x9 INC_DP(30)x2"),
        Holding(Status(COUNTER_SHIELD_ADD_HP, 2, {.share = 0.25f}),
                "as 20024 +SHIELD_ADD_HP@1 => 1: COUNTER_SHIELD_ADD_HP(2)x9 SHIELD_ADD_HP(250)x2"),
        // This buff lasts as long as the counter itself.
        Holding(Status(COUNTER_INC_AP, 2, {.share = 0.25f}), "as 20010 +INC_AP@2 => 2: INC_AP(50)x9"),
        Holding(Status(COUNTER_SHIELD_COUNT, 2, {.amount = 3}), "as 20016 +SHIELD_COUNT@2 => 2: SHIELD_COUNT(3)x2"),
        Holding(Status(COUNTER_INC_DMG_DEC_ALLY, 2, {.share = 0.25f}),
                "as 20019 +INC_DMG_DEC@2 => 2: INC_DMG_DEC(0.25)x2"),
        Holding(Status(COUNTER_INC_CRI_ALLY, 2, {.share = 0.25f}),
                "as 20027 +INC_CRI@1 +INC_CRI@2 => 1: COUNTER_INC_CRI_ALLY(2)x9 INC_CRI(0.25)x2, 2: INC_CRI(0.25)x2"),
        Holding(Status(COUNTER_INC_CRI_DMG_ALLY, 2, {.share = 0.25f}),
                "as 20026 +INC_CRI_DMG@1 => 1: COUNTER_INC_CRI_DMG_ALLY(2)x9 INC_CRI_DMG(0.25)x2", {Gone(2)}),
    });
}

// The lent skill runs after the hits, so a stun given here does not make the same attack critical.
// Blood sucking heals by the sum of the hits: a quarter of 100 + 100 is 50. Skills that put a
// status on the victim show 0 as their after part and only their lent id, while those that heal or
// delete show the same id in both places.
TEST(LentSkills, FollowAttacks) {
    // The share is taken of the owner's AP, 25 of 100, and the amount is the fixed drain of 10.
    const Loan burn = {.share = 0.25f, .amount = 10};
    // Without an amount these statuses bring no drain, and the outcomes list none.
    const Loan quarter = {.share = 0.25f};
    CheckAttacks({
        Holding({GIVE_BLOODSUCKING, 0.25f}, "hit(101 100) hit(102 100) after{heal(1 50)} shown(after=20014 lent=20014)",
                {Staged(), Wide()}),
        Holding(Status(GIVE_BURN, 2, burn),
                "hit(101 100) after{+BURN@101} shown(after=0 lent=20013) => 101: BURN(25)x2, 101.drain=10", {Staged()}),
        Holding(Status(GIVE_BURN_EX, 2, burn),
                "hit(101 100) after{+BURN_EX@101} shown(after=0 lent=20037) => 101: BURN_EX(25)x2, 101.drain=10",
                {Staged()}),
        Holding({GIVE_STUN, 2}, "hit(101 100) after{+STUN@101} shown(after=0 lent=20012) => 101: STUN()x2", {Staged()}),
        Holding(Status(GIVE_BLEEDING, 2, quarter),
                "hit(101 100) after{+BLEEDING@101} shown(after=0 lent=20012) => 101: BLEEDING(25)x2", {Staged()}),
        Holding(Status(GIVE_ELECTRIC_SHOCK, 2, quarter),
                "hit(101 100) after{+ELECTRIC_SHOCK@101} shown(after=0 lent=20021) => 101: ELECTRIC_SHOCK(25)x2",
                {Staged()}),
        Holding(Status(GIVE_INFECTION, 2, quarter),
                "hit(101 100) after{+INFECTION@101} shown(after=0 lent=20048) => 101: INFECTION(25)x2", {Staged()}),
        Holding(Status(GIVE_DEC_DOT_IMMUNITY, 2, quarter),
                "hit(101 100) after{+DEC_DOT_IMMUNITY@101} shown(after=0 lent=20049) => 101: DEC_DOT_IMMUNITY(0.25)x2",
                {Staged()}),
        Holding({GIVE_WEAKEN, 2}, "hit(101 100) after{+WEAKEN@101} shown(after=0 lent=20040) => 101: WEAKEN()x2",
                {Staged()}),
        Holding({GIVE_SHIELD_DISREGARD, 2},
                "hit(101 100) after{+SHIELD_DISREGARD@101} shown(after=0 lent=20041) => 101: SHIELD_DISREGARD()x2",
                {Staged()}),
        Holding(GIVE_DEL_BUFF,
                "hit(101 100) after{x:INC_AP@101 x:all-BUFF@101} shown(after=20042 lent=20042) => 101: none",
                {Staged(), Has(101, INC_AP)}),
        Holding(GIVE_DEL_DOT_HEAL, "hit(101 100) after{-HEAL@101} shown(after=20043 lent=20043) => 101: none",
                {Staged(), Has(101, {HEAL, 5})}),
    });
}

// Immortality leaves its holder at 1 HP in place of a revival. In the second case the status
// revives first with 250 HP, the hit that follows gets no answer because the counter is gone, and
// the next death falls to the owner's own skill with 500. Two infinite revivals are used in the
// order they were given, and the third death finds neither.
TEST(LentSkills, BringBack) {
    CheckDeaths({
        Holding({GIVE_IMMORTAL, 2}, "as 1041 +IMMORTAL@1 => 1: GIVE_IMMORTAL(2)x9 IMMORTAL()x2, 1.hp=1"),
        // The revival goes before the owner's own skills, and ends the counter with its skill.
        {"BeOnDeath_Revive 50%",
         {Has(1, {RESURRECTION, 0.25f}), Has(1, {COUNTER_ATTACK, 0.5f}), Die(), TakeHit(), Die()},
         "as 20017 revive(1) => 1: none, 1.hp=250 | no answer | revive(1) => 1.hp=500"},
        // Infinite ones outlast a revival, and work once each.
        {"",
         {Has(1, {RESURRECTION, 0.25f}, 1000), Has(1, {RESURRECTION, 0.5f}, 1000), Die(), Die(), Die()},
         "as 20017 revive(1) => 1.hp=250 | as 20017 revive(1) => 1.hp=500 | no answer"},
    });
}

}  // namespace
}  // namespace BattleEngine::SkillCases
