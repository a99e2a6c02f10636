// The generator's known values, and when the caster draws from it.
#include <climits>

#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

// Seeds fix the whole course of a battle, so these tests pin the raw samples, the whole numbers
// made from them and the number of draws the caster spends. The helpers build a fresh generator
// for each call, which makes equal seeds comparable.
std::vector<double> Samples(int seed, size_t count) {
    BattleRandom random(seed);
    std::vector<double> samples(count);
    for (double& sample : samples) sample = random.NextDouble();
    return samples;
}

std::vector<int> Percents(int seed) {
    BattleRandom random(seed);
    std::vector<int> numbers(5);
    // Each number is a sample scaled and cut off: 0.3668 becomes 36 and 0.2079 becomes 20.
    for (int& number : numbers) number = random.Next(0, 100);
    return numbers;
}

TEST(BattleRandom, GivesTheSequenceThatTheServerCountsOn) {
    // The doubles are compared exactly, so even a reordered calculation that changes the last bit
    // fails.
    EXPECT_THAT(Samples(1, 3), ElementsAre(0.3668545910002918, 0.20793473031741322, 0.9534165486476461));
    EXPECT_THAT(Samples(0, 2), ElementsAre(0.920463917274244, 0.2566517648550923));
    EXPECT_THAT(Samples(5, 2), ElementsAre(0.1524172859044826, 0.013066592166696952));
    EXPECT_THAT(Percents(1), ElementsAre(36, 20, 95, 25, 90));
    EXPECT_THAT(Percents(12345), ElementsAre(61, 84, 72, 45, 16));
}

TEST(BattleRandom, TakesTheMagnitudeOfItsSeed) {
    EXPECT_EQ(Samples(-5, 200), Samples(5, 200));
    // INT_MIN has no positive counterpart in an int, so it has to share the sequence of INT_MAX.
    EXPECT_EQ(Samples(INT_MIN, 200), Samples(INT_MAX, 200));
}

using Chance = EngineTest;

TEST_F(Chance, IsNotDrawnWhenNothingIsOpen) {
    EXPECT_THROW(caster.IsPassProbability(0), std::logic_error);
    OpenDuel();
    EXPECT_FALSE(caster.IsPassProbability(0));
    EXPECT_EQ(caster.GetRandomNumberInRange(4, 4), 4);
    // The upper bound is exclusive, so 4 is the only candidate and no draw is spent.
    EXPECT_EQ(caster.GetRandomNumberInRange(4, 5), 4);
    EXPECT_THROW(caster.GetRandomNumberInRange(5, 4), std::invalid_argument);
    EXPECT_EQ(caster.DrawCount(), 0);

    // Only a probability of exactly zero skips the draw. A negative one and a certain one each use
    // a sample.
    EXPECT_FALSE(caster.IsPassProbability(-0.5f));
    EXPECT_TRUE(caster.IsPassProbability(1));
    EXPECT_EQ(caster.DrawCount(), 2);
}

TEST_F(Chance, DrawsAgainForANumberThatItHas) {
    OpenDuel();
    // The samples of seed 1 give 1, 0 and 2 among three.
    EXPECT_THAT(caster.GetRandomNumbers(0, 3, 9), ElementsAre(1, 0, 2));
    // Opening again restarts both the sequence and the draw count.
    OpenDuel();
    // Among two they give 0, 0 and 1.
    EXPECT_THAT(caster.GetRandomNumbers(0, 2, 2), ElementsAre(0, 1));
    EXPECT_EQ(caster.DrawCount(), 3);
}

}  // namespace
}  // namespace BattleEngine
