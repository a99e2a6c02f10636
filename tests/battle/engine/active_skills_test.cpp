// Mana, reservations, the queue and cool times.
#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

class ActiveSkills : public EngineTest {
protected:
    // Every character has an active skill of its own, whose id is its instance id. The enemy is a player too.
    void OpenTeams(std::vector<int> ally_costs, std::vector<int> enemy_costs, bool enemy_is_ai = false) {
        // Allies are numbered from 1 and enemies from 101 in row order, and the skill of each row
        // costs the entry of that row.
        const auto team = [&](BE_CHAR_SIDE side, const std::vector<int>& costs) {
            std::vector<Fighter> fighters;
            for (int row = 0; row < std::ssize(costs); ++row) {
                const int id = NumberOf(side) + row + 1;
                AddTrialSkill(tables, id, Trigger::ACTIVE, "Trial_Strike", Status::NONE, 0, 0, costs[row]);
                fighters.push_back({.at = {side == ALLY ? 4 : 5, row}, .ap = 10, .skills = {id}});
            }
            return fighters;
        };
        // Runs before the tables change, because a test may open teams twice and the second battle
        // reuses the skill ids of the first.
        caster.Recycle();
        const std::shared_ptr<BeUser> enemy = std::make_shared<BeUser>();
        enemy->m_side = ENEMY;
        enemy->m_b_is_ai = enemy_is_ai;
        param.l_users = Share(std::vector{enemy});
        // Built in a statement of its own: team() writes to the shared tables, and the order in
        // which arguments are evaluated is unspecified.
        const std::vector<Fighter> allies = team(ALLY, ally_costs);
        Open(allies, team(ENEMY, enemy_costs));
    }

    void Reserve(std::initializer_list<int> owner_ids) {
        for (int id : owner_ids) caster.ReserveActiveSkill(Char(id).m_side, id);
    }

    static std::vector<int> Owners(const auto& skills) {
        std::vector<int> ids;
        for (const BeASkillBase* skill : skills) ids.push_back(skill->m_n_inst_id);
        return ids;
    }
    std::vector<int> Queue() { return Owners(caster.Rule().m_l_reserve_active_skills); }

    std::vector<int> AllyManaOfNextTurns(size_t count) {
        std::vector<int> mana(count);
        for (int& amount : mana) {
            NextTurns(1);
            amount = caster.m_n_cur_mana();
        }
        return mana;
    }
};

// Every second turn brings 4. The third gain finds 8 and only 2 fit under the cap of 10, while
// totalEarnManaAlly still counts 4 + 4 + 4 = 12.
TEST_F(ActiveSkills, RegenerateManaByTurnsOfBothSidesUpToTheCap) {
    param.manaRegenDuration = 2;
    param.manaRegenCount = 4;
    OpenTeams({1}, {1});
    EXPECT_THAT(AllyManaOfNextTurns(6), ElementsAre(0, 4, 4, 8, 8, 10));
    EXPECT_EQ(caster.m_world.totalEarnManaAlly, 12);
}

// The last argument of AddExtraManaRegen is a place in a line of coming gains. The 3 at place 1
// wait behind the empty place 0 while mana grows by 1 a turn; once place 0 holds 1, the next turns
// add 1 + 1, 1 + 3 and 1.
TEST_F(ActiveSkills, HoldExtraManaBehindAnEmptyPlace) {
    OpenTeams({1}, {1});
    caster.AddExtraManaRegen(3, ALLY, 1);
    EXPECT_THAT(AllyManaOfNextTurns(2), ElementsAre(1, 2));
    caster.AddExtraManaRegen(1, ALLY, 0);
    EXPECT_THAT(AllyManaOfNextTurns(3), ElementsAre(4, 8, 9));
    EXPECT_EQ(caster.GetCurrentMana(ENEMY), 5);
}

TEST_F(ActiveSkills, ArePaidAtOnceAndCastWhenTheTurnHasEnded) {
    param.allyManaStartCount = 2;
    OpenTeams({1, 5}, {1});
    RunUntil("1 begins");
    // Naming 2 twice reserves it once: it pays 5 and casts a single time. The ally list takes the
    // order of reservation before either cast.
    Reserve({2, 2, 1});
    EXPECT_EQ(caster.m_n_cur_mana(), 0);
    EXPECT_THAT(Owners(caster.m_l_ally_active_skills()), ElementsAre(2, 1));
    EXPECT_THAT(NextSteps(5), ElementsAre("1 casts NORMAL 0: hit(101 10)", "1 ends", "2 casts ACTIVE 2: hit(101 10)",
                                          "1 casts ACTIVE 1: hit(101 10)", "101 begins"));
    EXPECT_EQ(Active(2).totalUsedMana, 5);
    EXPECT_EQ(Active(2).totalCastedCount, 1);
}

// ALLY or ENEMY moves that side's reservations ahead and keeps their own order; RANDOM leaves the
// order of arrival. The skills cost 0 so that mana plays no part.
TEST_F(ActiveSkills, OfTheSideWithTheFirstTurnGoAhead) {
    const std::pair<FirstTurn, std::vector<int>> cases[] = {{FirstTurn::ALLY, {1, 2, 101, 102}},
                                                            {FirstTurn::ENEMY, {101, 102, 1, 2}},
                                                            {FirstTurn::RANDOM, {1, 101, 2, 102}}};
    for (const auto& [first, queue] : cases) {
        param.firstTurn = first;
        OpenTeams({0, 0}, {0, 0});
        Reserve({1, 101, 2, 102});
        EXPECT_EQ(Queue(), queue);
    }
}

TEST_F(ActiveSkills, FailForADeadOwnerButFindANewTarget) {
    param.allyManaStartCount = 9;
    OpenTeams({0, 4, 3}, {1, 1});
    RunUntil("1 begins");
    Reserve({2, 3});
    // Aims skill 3 at 102, which dies before the cast, so 101 is hit instead.
    Active(3).UpdateMainTargetChar(Char(102));
    Strike(101, 2, {.base = 9999});
    Strike(1, 102, {.base = 9999});
    RunUntil("1 ends");
    EXPECT_THAT(NextSteps(2), ElementsAre("2 fails to cast 2", "3 casts ACTIVE 3: hit(101 10)"));
    // The failed cast is not refunded: 10 - 4 - 3 = 3.
    EXPECT_EQ(caster.m_n_cur_mana(), 3);
}

// A skill that was cast goes to the back of its side's list and fails if reserved again; the cast
// of 2 completes the side and clears both flags.
TEST_F(ActiveSkills, CoolDownUntilAllOfTheirSideHave) {
    OpenTeams({0, 0}, {1});
    RunUntil("1 begins");
    Reserve({1});
    RunUntil("101 begins");
    EXPECT_TRUE(Active(1).inCoolTime);
    EXPECT_THAT(Owners(caster.m_l_ally_active_skills()), ElementsAre(2, 1));
    Reserve({1, 2});
    EXPECT_EQ(RunUntil("1 fails"), "1 fails to cast 1");
    RunUntil("2 casts ACTIVE");
    EXPECT_FALSE(Active(1).inCoolTime || Active(2).inCoolTime);
}

TEST_F(ActiveSkills, StayFirstInTheirListUntilTheirMotionEnds) {
    OpenTeams({0, 0}, {1});
    Reserve({1});
    RunUntil("1 casts ACTIVE");
    EXPECT_THAT(Owners(caster.m_l_ally_active_skills()), ElementsAre(1, 2));
    EXPECT_TRUE(Active(1).m_b_is_motion_playing);
    caster.EndMotion();
    EXPECT_FALSE(Active(1).m_b_is_motion_playing);
    EXPECT_EQ(caster.m_current_desc, nullptr);
}

// The choice stops at the first skill that cannot be paid: with 4 mana 101 takes 2, 102 would need
// 3, and 103 is not tried although it costs 1. The allies' 2 + 1 + 1 then uses exactly 4.
TEST_F(ActiveSkills, AreChosenInOrderUpToTheFirstThatIsTooDear) {
    param.allyManaStartCount = param.enemyManaStartCount = 3;
    OpenTeams({2, 3, 1}, {2, 3, 1}, true);
    RunUntil("1 begins");
    EXPECT_THAT(Queue(), ElementsAre(101));

    caster.m_b_is_auto_battle() = true;
    OpenTeams({2, 1, 1}, {2, 3, 1});
    RunUntil("1 begins");
    EXPECT_THAT(Queue(), ElementsAre(1, 2, 3));
}

TEST_F(ActiveSkills, MayCostAllManaOrBeSwitchedOff) {
    param.allyManaStartCount = 2;
    param.b_disable_enemy_active = true;
    OpenTeams({1}, {3});
    // The switch does not remove the skill but raises its price by 50.
    EXPECT_EQ(Active(101).NeedMana(), 53);
    // A price pushed below zero, 1 - 2, becomes all the mana there is but at least 3: 3 while the
    // side has 2, and 7 once it has 7.
    Active(1).ReduceManaPoint(2);
    EXPECT_EQ(Active(1).NeedMana(), 3);
    EXPECT_FALSE(Active(1).IsManaEnough());
    caster.RecoveryMana(ALLY, 5);
    EXPECT_EQ(Active(1).NeedMana(), 7);

    param.b_use_custom_activeskills = true;
    OpenTeams({1}, {3});
    EXPECT_THAT(caster.m_l_ally_active_skills(), IsEmpty());
    EXPECT_THAT(caster.m_l_enemy_active_skills(), IsEmpty());
}

}  // namespace
}  // namespace BattleEngine
