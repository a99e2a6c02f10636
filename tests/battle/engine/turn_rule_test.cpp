// The order of steps, turns and rounds, deaths in the middle of them, and the ways in which a battle ends.
#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

// Unless a test says otherwise, a fighter has 1000 health and strikes for 100. The turn counts and
// damage sums below are worked out from these two numbers.
class TurnRule : public EngineTest {
protected:
    // A stage on which two stars allow no death, and three ask for fewer than 20 turns.
    void PlayStage(GameData::StageClearType term, int term_value = 0) {
        // Each call takes a new stage id, so one test can play several stages in a row without
        // changing an earlier one.
        GameData::JoChapterStageRow& stage = tables.AddStage(++param.stage_db_id);
        stage.m_clear_term_type = term;
        stage.m_n_clear_term_value = term_value;
        stage.m_n_two_star_clear_condition = 1;
        stage.m_n_three_star_clear_condition = 20;
        param.battle_type = BATTLE_TYPE::NORMAL_DUNGEON;
    }

    // The boss is listed first and so is 101; helpers follow from 102. The three cells passed with
    // it can be hit in its place. Its skills and areas are matched by index: slot 0 stays empty,
    // so the only active skill sits in the second slot, with the whole side as its area.
    void OpenRaid(const std::vector<Fighter>& allies, const std::vector<Fighter>& helpers = {}) {
        GameData::JoSoloRaidSeasonRow& season = tables.AddRaidBoss(900, {{6, 0}, {6, 1}, {6, 2}});
        season.m_active_skill_ids = {0, 1};
        season.m_active_aoe_ids = {0, WHOLE_SIDE};
        AddTrialSkill(tables, 1, Trigger::ACTIVE, "Trial_Strike", Status::NONE, 0, 0, 99);
        param.rule = BattleRule::RAID;
        param.firstTurn = FirstTurn::ENEMY;
        std::vector<Fighter> enemies = {{.at = {7, 1}, .id = 900, .ap = 1, .is_raid_boss = true}};
        enemies.insert(enemies.end(), helpers.begin(), helpers.end());
        Open(allies, enemies);
    }
};

// The duel takes 20 steps, and the 21st call returns an empty text because the battle is over. The
// two hits of 600 count as 1000 in totalDamage, since the second finds only 400 health left.
TEST_F(TurnRule, ReportsOneStepForEachToken) {
    OpenDuel({.ap = 600});
    std::vector<std::string> steps(21);
    for (std::string& step : steps) step = Step();
    EXPECT_THAT(steps, ElementsAre("start", "round 1", "1 begins", "ticks", "1 casts NORMAL 0: hit(101 600)", "1 ends",
                                   "skip", "101 begins", "ticks", "101 casts NORMAL 0: hit(1 100)", "101 ends", "skip",
                                   "skip", "round 2", "1 begins", "ticks", "1 casts NORMAL 0: hit(101 600 dead)",
                                   "gone 101", "skip", "finish WIN", ""));
    EXPECT_EQ(std::ranges::count(log.events, true, &EventLog::Event::is_step), 20);
    EXPECT_EQ(Char(1).totalDamage, 1000);
}

// Sides take turns until the smaller one has no one left: after 1, 101, 2, 102 come 103 and 104 in
// a row, and then the next round. RANDOM falls to the enemies in this setup.
TEST_F(TurnRule, AlternatesTheSidesAndLetsTheLargerOneFinish) {
    const std::vector<Fighter> allies = {{.at = {4, 0}}, {.at = {4, 1}}};
    const std::vector<Fighter> enemies = {{.at = {5, 0}}, {.at = {5, 1}}, {.at = {5, 2}}, {.at = {6, 2}}};
    Open(allies, enemies);
    EXPECT_THAT(NextTurns(8), ElementsAre(1, 101, 2, 102, 103, 104, 1, 101));
    for (FirstTurn first : {FirstTurn::ENEMY, FirstTurn::RANDOM}) {
        param.firstTurn = first;
        Open(allies, enemies);
        EXPECT_THAT(NextTurns(8), ElementsAre(101, 1, 102, 2, 103, 104, 101, 1));
    }
}

// The area hit kills 101 and 103 and leaves 102 alive. The answers come in the order of the
// fighters, before the turn of 1 ends: 10% and 20% of an attack of 100 give 10 and 20. Fighter 1
// also has the counter skill, yet answers neither hit.
TEST_F(TurnRule, AnswersHitsAndDeathsBeforeTheTurnGoesOn) {
    tables.AddSkill(1, Trigger::ON_HIT, "Trial_Counter", {"10%"});
    tables.AddSkill(2, Trigger::ON_DEATH, "Trial_Counter", {"20%"});
    Open({{.at = {4, 1}, .area = WHOLE_SIDE, .skills = {0, 1}}},
         {{.at = {5, 0}, .hp = 9}, {.at = {5, 1}, .skills = {0, 1}}, {.at = {5, 2}, .hp = 9, .skills = {0, 2}}});
    RunUntil("1 casts");
    // The counter is not countered. The one without an on-death skill leaves at once.
    EXPECT_THAT(NextSteps(6), ElementsAre("gone 101", "102 casts ON_HIT 1: hit(1 10 COUNTER)",
                                          "103 casts ON_DEATH 2: hit(1 20)", "gone 103", "1 ends", "102 begins"));
}

// Fighter 1 has 1 health and dies by the counter to its own attack. A turn needs a living host to
// end it, here 102 and not the killer 101. So 102 gets no turn in round 1, which goes on with 101
// and 2; round 2 opens with 2 and 101.
TEST_F(TurnRule, HasAnotherEndTheTurnOfOneThatDiesInIt) {
    tables.AddSkill(1, Trigger::ON_HIT, "Trial_Counter", {"100%"});
    Open({{.at = {4, 1}, .hp = 1}, {.at = {3, 1}}}, {{.at = {5, 1}, .skills = {0, 1}}, {.at = {6, 1}}});
    RunUntil("101 casts ON_HIT");
    // The killer is passed over. Ending a turn counts as the host's own turn of this round.
    EXPECT_THAT(NextSteps(2), ElementsAre("gone 1", "102 ends"));
    EXPECT_THAT(NextTurns(4), ElementsAre(101, 2, 2, 101));

    // One that only hosts the active skills after the turn's end still gets its own.
    Open({{.at = {4, 1}}, {.at = {3, 1}}}, {{.at = {5, 1}}, {.at = {6, 1}}});
    RunUntil("1 ends");
    // The blow falls between the end of the turn and the probe for active skills, so 102 only
    // takes over the probe. That does not use up its turn: it comes third here.
    Strike(101, 1, {.base = 9999});
    EXPECT_EQ(Char(102).m_phase, BE_CHAR_PHASE::ACTIVE_SKILL_PROBE);
    EXPECT_THAT(NextTurns(4), ElementsAre(101, 2, 102, 2));
}

// One percent of 150 is 1.5, which becomes 2 health. The death did not cost 101 its place in the
// round, so it acts right after 1 ends.
TEST_F(TurnRule, GivesTheRevivedTheTurnThatTheyHadNotHad) {
    tables.AddSkill(1, Trigger::ON_DEATH, "Trial_Revive", {"1%"});
    OpenDuel({.ap = 200}, {.hp = 150, .skills = {0, 1}});
    RunUntil("1 casts");
    EXPECT_THAT(NextSteps(3), ElementsAre("101 casts ON_DEATH 1: revive(101)", "1 ends", "101 begins"));
    EXPECT_EQ(Char(101).m_stat_cur_HP, 2);
    EXPECT_EQ(RunUntil("1 casts"), "1 casts NORMAL 0: hit(101 200 dead)");
}

// Both enemies fall by one area hit and leave in one step, without the on-death skill of 101 being
// cast. The last target recorded is 102, the last one hit.
TEST_F(TurnRule, StopsOnDeathSkillsOnceASideIsWipedOut) {
    tables.AddSkill(1, Trigger::ON_DEATH, "Trial_Counter", {"100%"});
    Open({{.at = {4, 1}, .area = WHOLE_SIDE}}, {{.at = {5, 0}, .hp = 9, .skills = {0, 1}}, {.at = {5, 1}, .hp = 9}});
    RunUntil("1 casts");
    EXPECT_THAT(NextSteps(2), ElementsAre("gone 101 102", "finish WIN"));
    EXPECT_EQ(caster.m_n_last_target_instance_id(), 102);
}

// A lone fighter still gets its on-death cast, unlike the pair in the test above. It kills 1, both
// leave in one step, and a battle without survivors counts as lost.
TEST_F(TurnRule, LosesWhenBothSidesFallTogether) {
    tables.AddSkill(1, Trigger::ON_DEATH, "Trial_Counter", {"100%"});
    OpenDuel({.hp = 9, .skills = {0, 1}}, {.hp = 9, .skills = {0, 1}});
    RunUntil("1 casts");
    // Death by an on-death skill triggers none.
    EXPECT_THAT(NextSteps(3), ElementsAre("101 casts ON_DEATH 1: hit(1 100 dead)", "gone 1 101", "finish LOSE"));
}

// 101 enters with no health. Although it stands in front, it is no target, is not announced as
// gone, and does not hold up the win.
TEST_F(TurnRule, DoesNotWaitForOneThatEnteredDead) {
    Open({{.at = {4, 1}}}, {{.at = {5, 1}, .hp_share = 0}, {.at = {6, 1}, .hp = 9}});
    EXPECT_EQ(RunUntil("1 casts"), "1 casts NORMAL 0: hit(102 100 dead)");
    EXPECT_THAT(NextSteps(2), ElementsAre("gone 102", "finish WIN"));
}

TEST_F(TurnRule, GoesOnWhenAHealKillsTheActingCharacter) {
    // A negative heal of 1000 takes all the health at the first tick. The turn must then be passed
    // on without a cast, and the loss declared.
    OpenDuel();
    Give(1, Status::HEAL, -1000);
    RunUntil("ticks");
    // Braces evaluate their elements from left to right, so the three steps are taken in this
    // order; arguments of a function would not promise that.
    EXPECT_THAT((std::array{Step(), Step(), Step()}), ElementsAre("gone 1", "skip", "finish LOSE"));
}

// One side keeps being revived and the other cannot die, so the engine itself has to give up on
// the round. The loss must come while the round counter still shows 1.
TEST_F(TurnRule, JudgesARoundThatNeverEnds) {
    tables.AddSkill(1, Trigger::ON_DEATH, "Trial_Revive", {"50%"});
    tables.AddSkill(2, Trigger::ON_HIT, "Trial_Counter", {"100%"});
    param.handle = nullptr;
    OpenDuel({.hp = 1, .skills = {0, 1}}, {.skills = {0, 2}});
    Give(101, Status::IMMORTAL, 0, WHOLE_BATTLE);
    // The bound only keeps a failing run from looping for ever.
    for (int steps = 0; steps < 200'000 && caster.m_result() == BATTLE_RESULT::NONE; ++steps) {
        // The revival works once per battle, so its mark is cleared before each token to let it
        // happen again and again.
        Char(1).m_l_bepskill.back()->alreadyCastedSkill = false;
        caster.TokenOver();
    }
    EXPECT_EQ(caster.m_result(), BATTLE_RESULT::LOSE);
    EXPECT_EQ(caster.m_n_current_round(), 1);
}

// The attack without an area reports an error and is passed over. A single error is expected
// because 101 then strikes for 1000 and ends the battle.
TEST_F(TurnRule, GoesOnAfterAnAttackWithoutAnArea) {
    OpenDuel({.area = 0}, {.ap = 1000});
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::LOSE);
    EXPECT_THAT(TakeErrors(), ElementsAre("AOE key가 0 입니다. CHAR_ID : 1"));
}

// The first attack value is compared before health: 6 against 5 wins with 1 health, and 4 against
// 5 loses with 9999. When it is equal, 1001 health beats 1000 while exactly 1000 loses. Two allies
// with 500 each win where one with 1000 does not.
TEST_F(TurnRule, JudgesPlayersAtTheRoundLimit) {
    struct Case {
        std::vector<Fighter> allies;
        BATTLE_RESULT result;
    };
    const Case cases[] = {
        {{{.hp = 1, .first_attack = 6}}, BATTLE_RESULT::WIN},
        {{{.hp = 9999, .first_attack = 4}}, BATTLE_RESULT::LOSE},
        {{{.hp = 1001, .first_attack = 5}}, BATTLE_RESULT::WIN},
        {{{.hp = 1000, .first_attack = 5}}, BATTLE_RESULT::LOSE},
        {{{.hp = 500, .first_attack = 5}, {.at = {1, 1}, .hp = 500}}, BATTLE_RESULT::WIN},
    };
    tables.Constants().force_pvp_battle_end_round = 1;
    param.battle_type = BATTLE_TYPE::ARENA;
    for (const Case& c : cases) {
        Open(c.allies, {{.at = {5, 1}, .first_attack = 5}});
        // Nine steps are allowed but three are enough: the round that reaches the limit is judged
        // as it begins, before anyone acts.
        EXPECT_THAT(NextSteps(9), ElementsAre("start", "round 1", Text::Fill("finish {0}", c.result)));
    }
}

// Attacks of 2 and 1 against 1000 health cannot decide a fight within 50 rounds. The higher first
// attack does not help outside the arena.
TEST_F(TurnRule, LosesEveryOtherBattleAsItsLastRoundBegins) {
    const std::pair<BATTLE_TYPE, int> limits[] = {
        {BATTLE_TYPE::EXERCISE, 50}, {BATTLE_TYPE::RUNE_DUNGEON, 30}, {BATTLE_TYPE::EVENT_DUNGEON, 50}};
    tables.AddStage(0);
    for (const auto& [type, round] : limits) {
        param.battle_type = type;
        OpenDuel({.ap = 2, .first_attack = 9}, {.ap = 1});
        EXPECT_EQ(RunToEnd(), BATTLE_RESULT::LOSE);
        EXPECT_EQ(caster.m_n_current_round(), round);
        // The last round is judged before its turns, so a limit of 50 leaves 49 rounds of two
        // turns, which is 98.
        EXPECT_EQ(caster.Rule().totalPassedTurn, 2 * (round - 1));
        EXPECT_EQ(caster.GetStarCount(), 0);
    }
}

// Ten hits of 100 are needed to kill, and the tenth would come in turn 19. With a term of 12 turns
// both fighters are still alive when the stage is judged, so the term alone decides.
TEST_F(TurnRule, FollowsTheClearTermOfAStage) {
    PlayStage(GameData::StageClearType::HOLD, 12);
    OpenDuel();
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::WIN);
    EXPECT_EQ(caster.m_world.m_n_passed_turn_count, 12);
    // Six of the 12 turns are the ally's, worth 600. The win then removes the enemy and adds its
    // full 1000, not the 400 that it had left.
    EXPECT_EQ(Char(1).totalDamage, 600 + 1000);
    EXPECT_EQ(caster.GetStarCount(), 3);

    PlayStage(GameData::StageClearType::LIMIT, 12);
    OpenDuel();
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::LOSE);

    PlayStage(GameData::StageClearType::BOSS);
    // Only the marked boss has to fall: 102 is alive when the battle is won.
    Open({{.at = {4, 1}}}, {{.at = {5, 1}, .hp = 9, .is_world_boss = true}, {.at = {6, 1}}});
    RunUntil("1 casts");
    EXPECT_THAT(NextSteps(2), ElementsAre("gone 101", "finish WIN"));
}

// Round 1 has three turns, in which both allies strike and 1 dies; later rounds have two. The
// tenth hit opens round 9, after 3 + 7 * 2 = 17 passed turns, which is below 20, so just the death
// costs a star. With 1200 health the twelfth hit comes after 3 + 9 * 2 = 21, and the second star
// goes too.
TEST_F(TurnRule, TakesAStarForADeathAndOneForSlowness) {
    PlayStage(GameData::StageClearType::ELIMINATE);
    Open({{.at = {4, 1}, .hp = 1}, {.at = {3, 1}}}, {{.at = {5, 1}, .ap = 1}});
    RunToEnd();
    EXPECT_EQ(caster.m_world.m_n_passed_turn_count, 17);
    EXPECT_EQ(caster.GetStarCount(), 2);
    Open({{.at = {4, 1}, .hp = 1}, {.at = {3, 1}}}, {{.at = {5, 1}, .hp = 1200, .ap = 1}});
    RunToEnd();
    EXPECT_EQ(caster.GetStarCount(), 1);
}

// The requested result does not depend on who is alive. A win removes the enemies as it finishes,
// even one that is IMMORTAL.
TEST_F(TurnRule, EndsOnRequestEvenWithoutAWinner) {
    Open({}, {{.at = {5, 1}}});
    Give(101, Status::IMMORTAL, 0, 9, 101);
    caster.ApplyJudgeGame(BATTLE_RESULT::WIN);
    EXPECT_EQ(Step(), "finish WIN");
    EXPECT_TRUE(Char(101).isCompletelyDead());
}

// The pause holds back single steps, while GetOnlyResult plays through it. The bare result reports
// no finish step, so the log ends with the last death.
TEST_F(TurnRule, PausesStepsButNotABareResult) {
    caster.m_b_pause_battle = true;
    OpenDuel();
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(caster.GetOnlyResult(param), BATTLE_RESULT::WIN);
    EXPECT_EQ(log.Steps().back(), "gone 101");
}

// No area has the key 77, so the boss's attack throws, and the error reaches the caller in the
// middle of a step. Close must still return every pooled object, so that the same caster can open
// another battle.
TEST_F(TurnRule, PassesOnAnErrorAndCanBeClosedAfterIt) {
    tables.AddRaidBoss(900, {{6, 1}}).m_n_normal_aoe_id = 77;
    OpenDuel({}, {.id = 900, .is_raid_boss = true});
    EXPECT_THAT([&] { caster.GetOnlyResult(param); },
                testing::ThrowsMessage<std::runtime_error>("AOE Data is Not Exists key : 77"));
    caster.Close();
    EXPECT_EQ(caster.pool().LiveCount(), 0);
    OpenDuel();
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::WIN);
}

// The boss acts again before each ally, so it moves three times in a round of three allies. Its
// normal attack goes through three motions and starts over.
TEST_F(TurnRule, LetsARaidBossActBeforeEveryAlly) {
    OpenRaid({{.at = {4, 0}}, {.at = {4, 1}}, {.at = {4, 2}}});
    EXPECT_THAT(NextTurns(8), ElementsAre(101, 1, 101, 2, 101, 3, 101, 1));
    std::vector<std::string> motions;
    for (const std::string& step : log.Steps()) {
        if (step.starts_with("101 casts")) motions.emplace_back(Text::Split(step, ' ')[2]);
    }
    EXPECT_THAT(motions, ElementsAre("NORMAL", "NORMAL_2", "NORMAL_3", "NORMAL"));
    EXPECT_EQ(Active(101).m_type, Trigger::ACTIVE_2);
    EXPECT_EQ(Active(101).enemyAoeId(), WHOLE_SIDE);
}

TEST_F(TurnRule, PassesHitsAndStatusesButNoHealsFromHitCellsToTheBoss) {
    param.m_n_raid_boss_try_count = 2;
    OpenRaid({{.at = {4, 1}, .ap = 101, .area = WHOLE_SIDE}});
    // With a try count of 2 both health and attack are raised by a tenth: 1000 becomes 1100, and
    // 101 becomes 111.1, rounded up to 112.
    EXPECT_EQ(Char(1).m_stat_max_HP, 1100);
    EXPECT_EQ(caster.GetBeCharInBattle(600), nullptr);
    // The area covers three hit cells, and each passes its hit on, so the boss is struck three
    // times by one attack.
    EXPECT_EQ(RunUntil("1 casts"), "1 casts NORMAL 0: hit(101 112) hit(101 112) hit(101 112)");

    // 601 is one of the hit cells. The stun given to it shows up on the boss.
    Give(601, Status::STUN);
    EXPECT_EQ(Statuses(101), "STUN()x99");
    SkillOf(1).AddDamageDescForRecovery(Char(601), 50, NewDesc());
    // The heal of 50 is not passed on: the boss stays at 1000 - 336 = 664.
    EXPECT_EQ(Char(101).m_stat_cur_HP, 1000 - 3 * 112);
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::WIN);
}

// Fighter 1 kills the boss with one blow, and the raid must go on until the helper has fallen too.
// The area of 3 still covers the cells that belonged to the boss.
TEST_F(TurnRule, GoesOnWithARaidWhoseBossFallsBeforeItsHelpers) {
    OpenRaid({{.at = {4, 1}, .ap = 1000}, {.at = {4, 0}}, {.at = {4, 2}, .area = WHOLE_SIDE}},
             {{.at = {9, 0}, .hp = 200, .ap = 1}});
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::WIN);
}

}  // namespace
}  // namespace BattleEngine
