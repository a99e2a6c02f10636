// The sample world makes sensible fights: whoever has come that far wins the first stages, and growth the later ones.
#include <gtest/gtest.h>

#include "battle/engine/battle_caster.h"
#include "battle/skills/all_skills.h"
#include "data/local_game_data.h"
#include "tests/battle/support/sample_battles.h"
#include "tests/support/log_capture.h"

using namespace BattleEngine;
using namespace SampleBattles;

namespace {

constexpr int SEEDS = 20;

// How often automatic play wins. No fight is over in its first round, and none logs an error.
int Wins(BattleOpenParam param) {
    const LogCapture log;
    BattleCaster caster(AllSkills());
    int wins = 0;
    for (param.randomSeed = 1; param.randomSeed <= SEEDS; ++param.randomSeed) {
        caster.m_b_is_auto_battle() = true;
        wins += caster.GetOnlyResult(param) == BATTLE_RESULT::WIN;
        EXPECT_GT(caster.m_n_current_round(), 1);
        caster.Close();
    }
    EXPECT_EQ(log.errors, std::vector<std::string>{});
    return wins;
}

// Each case names a stage, the party and its level. The bar of SEEDS * 9 / 10 is 18 wins out of
// 20, which leaves room for two unlucky seeds.
TEST(SampleFights, ThePartyOfTheMomentClearsTheFirstStages) {
    const std::tuple<int, std::vector<int>, int> cases[] = {{1, {19}, 1},       {2, FIRST_TWO, 1}, {3, {7, 1, 17}, 2},
                                                            {4, {7, 1, 17}, 3}, {5, FOUR, 4},      {20001, SIX, 8},
                                                            {30001, FOUR, 6}};
    for (const auto& [stage, party, level] : cases) {
        EXPECT_GE(Wins(Stage(stage, party, level)), SEEDS * 9 / 10) << stage;
    }
}

// The same party is tried at two levels: at the lower it may win at most 2 of 20, at the higher it
// must win at least 18. Changes to the balance have to keep both ends true.
TEST(SampleFights, TheLaterStagesYieldToGrowth) {
    const std::tuple<int, std::vector<int>, int, int> cases[] = {
        {7, SIX, 2, 7}, {9, SIX, 4, 12}, {10, SIX, 12, 24}, {15, SIX, 20, 30}};
    for (const auto& [stage, party, low, high] : cases) {
        EXPECT_LE(Wins(Stage(stage, party, low)), SEEDS / 10) << stage;
        EXPECT_GE(Wins(Stage(stage, party, high)), SEEDS * 9 / 10) << stage;
    }
}

// Here chance gets no room: all 20 seeds must agree. The last case repeats the bot at level 15
// with the highest awakening, which must not turn the win around.
TEST(SampleFights, RaidAndArenaBotYieldToGrowth) {
    EXPECT_EQ(Wins(Raid(1, FOUR, 4)), SEEDS);
    EXPECT_EQ(Wins(Raid(5, SIX, 10)), SEEDS);
    EXPECT_EQ(Wins(Raid(20, SIX, 8)), 0);
    EXPECT_EQ(Wins(ArenaBot(FOUR, 4)), 0);
    EXPECT_EQ(Wins(ArenaBot(SIX, 8)), SEEDS);
    EXPECT_EQ(Wins(ArenaBot(SIX, 15, Tables().ConstData().max_char_awaken)), SEEDS);
}

}  // namespace
