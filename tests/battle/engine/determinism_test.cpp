// A battle is a function of its record: the same in every build, shown or not, and whatever was played before it.
#include <climits>
#include <cmath>

#include "tests/battle/engine/engine_test.h"
#include "tests/battle/support/stored_log.h"
#include "tests/support/allocations.h"

namespace BattleEngine {
namespace {

// A presentation as far as the engine can tell: it keeps each cast, and ends its motion before the next step.
class Stage : public EventLog {
public:
    explicit Stage(BattleCaster& caster) : EventLog(caster), m_caster(caster) {}

    void OnSkill(MSkillDesc& desc) override {
        EventLog::OnSkill(desc);
        m_playing = &desc;
    }

    // Takes the parameters by value, as it sets its own handle, and plays step by step until the
    // phase is NONE. The text is read after Close, so anything logged while closing is part of it.
    std::string Show(BattleOpenParam param) {
        events.clear();
        param.handle = this;
        m_caster.Open(param);
        m_caster.Rule().TakeBirthAppearSkillDescs();
        while (m_caster.m_be_phase() != BE_PHASE::NONE) {
            m_caster.TokenOver();
            // Emptied before EndMotion is called, so a cast reported from inside it would be kept
            // for the next step, not lost.
            if (std::exchange(m_playing, nullptr)) m_caster.EndMotion();
        }
        m_caster.Close();
        return Text();
    }

private:
    BattleCaster& m_caster;
    Kept<MSkillDesc> m_playing;
};

BattleOpenParam WithSeed(BattleOpenParam param, int seed) {
    param.randomSeed = seed;
    return param;
}

class Determinism : public EngineTest {
protected:
    // Lets the allies choose their own active skills, so no input from outside the record is
    // needed.
    Determinism() { caster.m_b_is_auto_battle() = true; }

    void PlayUnseen(const BattleOpenParam& record) {
        caster.GetOnlyResult(record);
        caster.Close();
    }

    // Declared before raid, whose initialiser needs it: members are built in the order of
    // declaration.
    TestTables raid_tables;
    const BattleOpenParam lane = TrialLaneBattle(tables);
    const BattleOpenParam raid = TrialRaidBattle(raid_tables);
    Stage stage{caster};
};

TEST_F(Determinism, BattlesMatchTheirStoredLogs) {
    EXPECT_EQ(DifferenceFromStoredLog("engine/logs/lane_1.log", stage.Show(lane)), "");
    EXPECT_EQ(DifferenceFromStoredLog("engine/logs/lane_2000000000.log", stage.Show(WithSeed(lane, 2000000000))), "");
    EXPECT_EQ(DifferenceFromStoredLog("engine/logs/raid_1.log", stage.Show(raid)), "");
}

TEST_F(Determinism, ABareResultGoesTheSameWayAsTheShownBattle) {
    for (int seed = 1; seed <= 6; ++seed) {
        BattleOpenParam record = WithSeed(seed % 2 ? lane : raid, seed);
        const std::string shown = stage.Show(record);

        log.events.clear();
        record.handle = &log;
        const BATTLE_RESULT result = caster.GetOnlyResult(record);
        // Read before the extra TokenOver, since the later run without a handle takes no such step
        // and has to match this count.
        const int draws = caster.DrawCount();
        caster.TokenOver();
        caster.Close();
        EXPECT_EQ(log.Text(), shown);

        record.handle = nullptr;
        EXPECT_EQ(caster.GetOnlyResult(record), result);
        EXPECT_EQ(caster.DrawCount(), draws);
    }
}

TEST_F(Determinism, NothingLeaksFromAThousandOtherBattles) {
    const std::string first_lane = stage.Show(lane);
    const std::string first_raid = stage.Show(raid);
    for (int seed = 0; seed < 1000; ++seed) {
        // Most are broken off, at some point of their first rounds.
        caster.Open(WithSeed(seed % 3 ? lane : raid, seed));
        // Every fiftieth battle gets 9999 steps; the others stop after 0 to 60, so Close is tried
        // at many points, even right after Open.
        for (int steps = seed % 50 == 0 ? 9999 : seed % 61; steps > 0; --steps) caster.TokenOver();
        caster.Close();
        ASSERT_EQ(caster.pool().LiveCount(), 0);
    }
    EXPECT_EQ(stage.Show(lane), first_lane);
    EXPECT_EQ(stage.Show(raid), first_raid);
}

TEST_F(Determinism, AWarmBattleAllocatesNothing) {
    for (const BattleOpenParam& record : {lane, raid}) {
        // Pooled characters change places from one battle to the next.
        for (int i = 0; i < 2; ++i) PlayUnseen(record);
        // Counted after two battles of the same record have warmed up the pools; a single
        // allocation in the third fails the test.
        const size_t before = AllocationCount();
        PlayUnseen(record);
        EXPECT_EQ(AllocationCount(), before);
    }
}

// HP of 99999 keeps the duel going to round 30 while counters and inflicted statuses come and go.
// If some stayed held each round, the live count would have grown since round 3.
TEST_F(Determinism, ThePoolTakesBackWhatARunningBattleNoLongerHolds) {
    tables.AddSkill(50, Trigger::ON_HIT, "Trial_Counter", {"1%"});
    AddTrialSkill(tables, 51, Trigger::AFTER_NORMAL, "Trial_Inflict", Status::COUNTER_ATTACK, 1, 9);
    OpenDuel({.hp = 99999, .skills = {0, 50, 51}}, {.hp = 99999});
    RunUntil("round 3");
    const int live = caster.pool().LiveCount();
    RunUntil("round 30");
    EXPECT_EQ(caster.pool().LiveCount(), live);
}

// The sanitizers watch this one: another player's party may hold any numbers.
TEST_F(Determinism, AbsurdStatsStillComeToAResult) {
    const std::pair<int, float> absurdities[] = {{INT_MAX, 3e38f}, {INT_MIN, -3e38f}, {-1, std::nanf("")}};
    for (const auto& [whole, real] : absurdities) {
        for (Stat stat : ValuesOf<Stat>()) {
            BattleOpenParam record = lane;
            // The copied record still shares its enemies with lane, so they get a list of their
            // own before they are changed.
            record.l_enemies_param = Share(*lane.l_enemies_param);
            for (BCharOpenParam& enemy : *record.l_enemies_param) {
                enemy.m_l_stat_param.emplace(enemy.m_l_stat_param.begin(), stat, whole)->m_f_value = real;
                enemy.m_n_skill_order = enemy.m_n_lv = whole;
                // The remainder stays between -999 and 999: 647 for INT_MAX and -648 for INT_MIN.
                enemy.m_l_arti_param = {{whole % 1000, whole % 1000}};
                // These two fields are spoilt in the run of one stat each, so the other runs test
                // the stats without them.
                if (stat == Stat::MAX) enemy.m_f_cur_hp_perc = real;
                if (stat == Stat::FIRST_ATTACK_POINT) enemy.m_n_awaken = whole % 1000;
            }
            // Any result but NONE will do: the battle has to come to an end, whoever wins.
            EXPECT_NE(caster.GetOnlyResult(record), BATTLE_RESULT::NONE);
        }
    }
}

}  // namespace
}  // namespace BattleEngine
