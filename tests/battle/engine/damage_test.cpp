// The damage formulas, shields and heals, with amounts worked out by hand.
#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

class Damage : public EngineTest {
protected:
    // Lets character 1 heal the target through a fresh desc and returns what that desc recorded.
    std::string Heal(int target_id, int amount) {
        MSkillDesc& desc = NewDesc();
        SkillOf(1).AddDamageDescForRecovery(Char(target_id), amount, desc);
        return Describe(desc);
    }
};

TEST_F(Damage, FollowsTheStatsOfBothCharacters) {
    struct Case {
        Fighter attacker;
        Fighter victim;
        Hit hit;
        std::string record;
    };
    // Damage is divided by 1 + dp / 100 after dp_p and extra_dp_p are taken off: 400 - 60 - 40
    // leaves 300, so 200 / 4 = 50. dmg_inc and dmg_dec add up before they multiply, 1 + 0.75 -
    // 0.25 = 1.5, and a reduction of 5 still leaves a quarter. Amounts round up, to at least 1
    // here and at most INT_MAX; 1 + 0.2f lies just above 1.2, which makes 121 of 100.
    const Case cases[] = {
        {{}, {.dp = 100}, {.base = 200}, "hit(101 100)"},
        {{.dp_p = 60}, {.dp = 400}, {.base = 200, .extra_dp_p = 40}, "hit(101 50)"},
        {{.dp_p = 200}, {.dp = 100}, {.base = 200}, "hit(101 200)"},
        {{}, {.dp = 100}, {.base = 200, .ignore_dp = true}, "hit(101 200)"},
        {{.dmg_inc = 0.75f}, {.dmg_dec = 0.25f}, {.base = 200}, "hit(101 300)"},
        {{}, {.dmg_dec = 5}, {.base = 200}, "hit(101 50)"},
        {{.cri = 1, .cri_dmg = 0.75f}, {}, {.base = 200}, "hit(101 350 crit)"},
        {{}, {.dp = 100}, {.base = 120, .add = 60}, "hit(101 90 added=30)"},
        {{}, {}, {.base = 0.2f}, "hit(101 1)"},
        {{}, {}, {.base = -40}, "hit(101 1)"},
        {{}, {}, {.base = 1e30f}, "hit(101 2147483647 dead)"},
        {{.cri = 1}, {.dp = 300, .dmg_dec = 0.5f}, {.base = 149.5f, .add = 50, .pure = true}, "hit(101 200 added=51)"},
        // In double precision this product would lie above 300.
        {{}, {}, {.base = 1000 * 0.3f}, "hit(101 300)"},
        {{.dmg_inc = 0.2f}, {}, {.base = 100}, "hit(101 121)"},
        {{.battle_type = CharBattleType::JUMP_ATTACK},
         {.battle_type = CharBattleType::JUMP_ATTACK_DEFENCE},
         {.base = 200},
         "hit(101 150 JUMP_ATTACK_DEFENCE parried)"},
        {{.battle_type = CharBattleType::JUMP_ATTACK | CharBattleType::BACK_ATTACK},
         {.battle_type = CharBattleType::JUMP_ATTACK_DEFENCE | CharBattleType::BACK_ATTACK_DEFENCE},
         {.base = 200},
         "hit(101 125 BACK_ATTACK_DEFENCE parried)"},
    };
    for (const Case& c : cases) {
        OpenDuel(c.attacker, c.victim);
        EXPECT_EQ(Strike(1, 101, c.hit), c.record) << "case " << &c - cases;
    }
}

TEST_F(Damage, FollowsTheStatusesOfTheVictim) {
    struct Case {
        std::vector<std::pair<Status, float>> statuses;
        std::string plain;
        std::string from_hidden_critical_jumper;
    };
    // Two increases of 0.25 add up to 150, but 3 and -0.5 give 150 as well, not 350. A critical
    // multiplies by 1.5, and the statuses for criticals and for hidden attackers multiply too: 100
    // * 2 * 1.5 * 1.5 = 450. DEFENSE_UP touches only the jumper's hit and leaves a quarter of its
    // 150, 37.5, rounded up to 38.
    const Case cases[] = {
        {{{Status::INC_RECEIVE_DMG, 0.25f}, {Status::INC_RECEIVE_DMG, 0.25f}}, "hit(101 150)", "hit(101 225 crit)"},
        {{{Status::INC_RECEIVE_DMG, 3}, {Status::INC_RECEIVE_DMG, -0.5f}}, "hit(101 150)", "hit(101 225 crit)"},
        {{{Status::INC_RECEIVE_DMG_CRI, 1}, {Status::INC_RECEIVE_DMG_HIDE, 0.5f}}, "hit(101 100)", "hit(101 450 crit)"},
        {{{Status::INC_RECEIVE_DMG_HIDE_NONE, 1}}, "hit(101 200)", "hit(101 150 crit)"},
        {{{Status::DEFENSE_UP, 0.5f}, {Status::DEFENSE_UP, 0.5f}}, "hit(101 100)", "hit(101 38 crit)"},
        {{{Status::WEAKEN, 0}}, "hit(101 150 crit)", "hit(101 150 crit)"},
        {{{Status::TARGET_ONLY, 0}}, "hit(101 0)", "hit(101 0)"},
        {{{Status::TARGET_ONLY, 0}, {Status::TARGET, 0}}, "hit(101 100)", "hit(101 150 crit)"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        Open({{.at = {4, 1}}, {.at = {4, 0}, .cri = 1, .battle_type = CharBattleType::JUMP_ATTACK}}, {{.at = {5, 1}}});
        Give(2, Status::HIDE);
        for (const auto& [type, share] : c.statuses) Give(101, type, share, WHOLE_BATTLE);
        EXPECT_EQ(Strike(1, 101, {.base = 100}), c.plain);
        EXPECT_EQ(Strike(2, 101, {.base = 100}), c.from_hidden_critical_jumper);
    }
}

// A banned extra hit leaves no record at all, while ACTIVE_ONLY still records ACTIVE_2 as a hit of
// 0.
TEST_F(Damage, SparesThoseThatAreImmuneToItsKind) {
    OpenDuel({}, {.dp = 100});
    Give(101, Status::BAN_EXTRADMG);
    EXPECT_EQ(Strike(1, 101, {.base = 100, .is_extra = true}), "");
    Give(101, Status::ACTIVE_ONLY);
    EXPECT_EQ(Strike(1, 101, {.base = 100}, Trigger::ACTIVE_2), "hit(101 0)");
    EXPECT_EQ(Strike(1, 101, {.base = 100}, Trigger::ACTIVE), "hit(101 50)");
}

// Marked pure, a hit in an order passes over the victim's dp but not dmg_inc: 100 * 2 = 200. The
// second order takes its victim from the entry the first left in the same desc, and dp halves it:
// 10 * 2 / 2 = 10.
TEST_F(Damage, OfAnOrderIsNeverPure) {
    OpenDuel({.dmg_inc = 1}, {.dp = 100});
    MSkillDesc& desc = NewDesc();
    SkillOf(1).AddDamageOrder(Char(101), {.base = 100, .pure = true}, desc);
    SkillOf(1).AddDamageOrder(desc.m_dmg_order.m_l_dmgs, {.base = 10}, desc);
    EXPECT_EQ(Describe(desc), "hit(101 200) hit(101 10)");
}

TEST_F(Damage, GrowsWithTheRoundsAndGoesByTheColumn) {
    tables.Constants().battle_buff_round = 2;
    tables.Constants().battle_buff_amounts = {0.5f, 1};
    // The bonus goes by the attacker's distance from the middle: column 3 is second on its side
    // and column 9 fifth, so 10 becomes 20 or 50. Round 2 multiplies by 1.5 and round 3 by 2,
    // which then holds; in a raid the hit is back at 20.
    tables.Constants().field_dmg_bonus = {1, 2, 3, 4, 5};
    Open({{.at = {3, 1}}}, {{.at = {9, 1}, .hp = 9999}});
    EXPECT_EQ(Strike(101, 1, {.base = 10}), "hit(1 50)");
    for (const auto& [round, amount] : {std::pair{1, 20}, {2, 30}, {3, 40}, {9, 40}}) {
        caster.m_world.m_n_cur_round = round;
        EXPECT_EQ(Strike(1, 101, {.base = 10}), Text::Fill("hit(101 {0})", amount));
    }
    caster.m_world.m_battle_type = BATTLE_TYPE::RAID;
    EXPECT_EQ(Strike(1, 101, {.base = 10}), "hit(101 20)");
    // A tick goes by the column of its victim.
    EXPECT_EQ(Describe(*Give(101, Status::BLEEDING, 10)->OnTurnStart()), "hit(101 50 BLEEDING)");
}

// A draw moves the random sequence on, so a needless one would change what is drawn later. A
// chance of 0.25 - 0.25 = 0 draws nothing, and neither does the certain critical against a stunned
// victim.
TEST_F(Damage, DrawsForACriticalOnlyWhenTheChanceIsOpen) {
    OpenDuel({.cri = 0.25f}, {.cri_r = 0.25f});
    Strike(1, 101, {.base = 1});
    EXPECT_EQ(caster.DrawCount(), 0);
    Give(1, Status::STUN);
    EXPECT_EQ(Strike(101, 1, {.base = 2}), "hit(1 3 crit)");
    EXPECT_EQ(caster.DrawCount(), 0);

    // Added and taken back in this order, the two leave a trace, and the trace is drawn for.
    OpenDuel();
    AlteredStatus* first = Give(1, Status::INC_CRI, 0.1f, 9, 1);
    AlteredStatus* second = Give(1, Status::INC_CRI, 0.2f, 9, 101);
    Char(1).DelAlteredStatus(*first, false, false);
    Char(1).DelAlteredStatus(*second, false, false);
    Strike(1, 101, {.base = 1});
    EXPECT_EQ(caster.DrawCount(), 1);
}

TEST_F(Damage, MeetsCountShieldsFirstAndHpShieldsInOrder) {
    OpenDuel();
    Give(101, Status::SHIELD_ADD_HP, 30, 9, 1);
    Give(101, Status::SHIELD_ADD_HP, 50, 9, 101);
    Give(101, Status::SHIELD_COUNT, 2);
    Give(101, Status::SLEEP);
    // Even a fully blocked hit ends the sleep.
    EXPECT_EQ(Strike(1, 101, {.base = 40, .add = 20}), "hit(101 0 guarded) after{x:SLEEP@101}");
    EXPECT_EQ(Char(101).m_damaged_info.m_n_dmg_amount_bef_shield, 60);
    // Neither this hit nor the pure one spends a charge of SHIELD_COUNT, so the second charge goes
    // with the plain hit after them.
    EXPECT_EQ(Strike(1, 101, {.base = 40, .add = 20, .ignore_shield = true}), "hit(101 60 guarded)");
    EXPECT_EQ(Strike(1, 101, {.base = 60, .pure = true}), "hit(101 60)");
    EXPECT_EQ(Strike(1, 101, {.base = 60}), "hit(101 0 guarded) after{x:SHIELD_COUNT@101}");
    // The first shield gives its 30 and the next one 30 of its 50, which leaves 20 for the
    // following hit. HP ends at 1000 - 60 - 60 - 40 = 840.
    EXPECT_EQ(Strike(1, 101, {.base = 60}), "hit(101 0 absorbed=60 guarded) after{x:SHIELD_ADD_HP@101}");
    EXPECT_EQ(Statuses(101), "SHIELD_ADD_HP(20)x9");
    EXPECT_EQ(Strike(1, 101, {.base = 60}), "hit(101 40 absorbed=20) after{x:SHIELD_ADD_HP@101}");
    EXPECT_EQ(Char(101).m_stat_cur_HP, 840);
}

// 99.5 rounds up to 100, dp 300 is passed over, and the shield takes 30. A reflected hit does not
// make its dealer the last attacker.
TEST_F(Damage, IsReflectedPastAllButShields) {
    OpenDuel({}, {.dp = 300});
    Give(101, Status::SHIELD_ADD_HP, 30);
    MSkillDesc& desc = NewDesc();
    SkillOf(1, Trigger::ON_HIT).AddDamageDescForReflect(Char(101), 99.5f, desc);
    EXPECT_EQ(Describe(desc), "hit(101 70 REFLECT) after{x:SHIELD_ADD_HP@101}");
    EXPECT_EQ(Char(101).LastAttacker(), nullptr);
}

// Both strikes are of 500, but totalDamage counts no more than the 200 HP there were.
TEST_F(Damage, LeavesTheImmortalOneHp) {
    OpenDuel({}, {.hp = 200});
    Give(101, Status::IMMORTAL);
    EXPECT_EQ(Strike(1, 101, {.base = 500}), "hit(101 500)");
    Strike(1, 101, {.base = 500});
    EXPECT_EQ(Char(101).m_stat_cur_HP, 1);
    EXPECT_EQ(Char(1).totalDamage, 200);
}

TEST_F(Damage, OfAnAttackAndItsFollowUpIsRememberedAsOneHit) {
    Open({{.at = {4, 1}}, {.at = {4, 0}}}, {{.at = {5, 1}}});
    const DamagedInfo& last = Char(101).m_damaged_info;
    Strike(1, 101, {.base = 30});
    // A follow-up by the same attacker adds to the hit before it and keeps the type NORMAL, 30 +
    // 20 = 50; one by another attacker starts anew.
    Strike(1, 101, {.base = 20}, Trigger::AFTER_NORMAL);
    EXPECT_EQ(std::pair(last.m_skill_type, last.m_n_dmg_amount), std::pair(Trigger::NORMAL, 50));
    Strike(2, 101, {.base = 20}, Trigger::AFTER_NORMAL);
    EXPECT_EQ(std::pair(last.m_skill_type, last.m_n_dmg_amount), std::pair(Trigger::AFTER_NORMAL, 20));
}

// 401 * 1.5 = 601.5 is recorded as 602, while totalHeal counts the 500 that fitted. DEATH_HEAL
// turns 100 * 1.5 = 150 into a hit, which dp 100 halves to 75; under FREEZING nothing is recorded.
TEST_F(Damage, IsHealedUpToTheMaximumUnlessAStatusIntervenes) {
    OpenDuel({}, {.dp = 100, .hp_share = 0.5f});
    Give(101, Status::INC_RECOVERY, 1.5f);
    EXPECT_EQ(Heal(101, 401), "heal(101 602)");
    EXPECT_EQ(Char(101).m_stat_cur_HP, 1000);
    EXPECT_EQ(Char(101).totalHeal, 500);
    Give(101, Status::DEATH_HEAL);
    EXPECT_EQ(Heal(101, 100), "hit(101 75 DEATH_HEAL)");
    Give(101, Status::FREEZING);
    EXPECT_EQ(Heal(101, 100), "");
}

// Gains stop at 400 and losses at 25. The enemy in RUNE_DUNGEON may pass the upper limit, but the
// lower one still binds it.
TEST_F(Damage, RestsOnAnApWithinLimitsThatDungeonEnemiesMayPass) {
    for (const auto& [type, most] : {std::pair{BATTLE_TYPE::ARENA, 400}, {BATTLE_TYPE::RUNE_DUNGEON, 1000}}) {
        param.battle_type = type;
        OpenDuel();
        Give(1, Status::INC_AP, 900);
        Give(101, Status::INC_AP, 900);
        EXPECT_EQ(Char(1).m_stat_cur_AP(), 400);
        EXPECT_EQ(Char(101).m_stat_cur_AP(), most);
        Give(101, Status::DEC_AP, 990);
        EXPECT_EQ(Char(101).m_stat_cur_AP(), 25);
        EXPECT_EQ(SkillOf(101).GetCalculatedDmgByEnemyHp(999), 250);
    }
}

}  // namespace
}  // namespace BattleEngine
