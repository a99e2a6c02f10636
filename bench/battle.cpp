// How fast whole battles are computed without a presentation, from Open to Close, and what they allocate.
#include <benchmark/benchmark.h>

#include "battle/engine/battle_caster.h"
#include "battle/skills/all_skills.h"
#include "tests/battle/support/skilled_battles.h"
#include "tests/battle/support/trial_battles.h"
#include "tests/support/allocations.h"

namespace BattleEngine {
namespace {

// The battles go round this many seeds.
constexpr int SEEDS = 64;

// Plays one battle and returns how many character turns it took.
int Play(BattleCaster& caster, BattleOpenParam param, int seed) {
    param.randomSeed = seed;
    benchmark::DoNotOptimize(caster.GetOnlyResult(param));
    const int turns = caster.Rule().totalPassedTurn;
    caster.Close();
    return turns;
}

void Battles(benchmark::State& state, const SkillRegistry& skills, BattleOpenParam (*set_up)(TestTables&)) {
    TestTables tables;
    const BattleOpenParam param = set_up(tables);
    BattleCaster caster(skills);
    caster.m_b_is_auto_battle() = true;
    // Pooled characters change places from one battle to the next, so warming takes each seed twice in a row.
    for (int i = 0; i < 2 * SEEDS; ++i) Play(caster, param, 1 + i / 2);

    double turns = 0;
    double allocations = 0;
    int seed = 0;
    for ([[maybe_unused]] auto battle : state) {
        seed = seed % SEEDS + 1;
        const size_t allocations_before = AllocationCount();
        turns += Play(caster, param, seed);
        allocations += static_cast<double>(AllocationCount() - allocations_before);
    }

    using benchmark::Counter;
    state.counters["turns_per_second"] = Counter(turns, Counter::kIsRate);
    state.counters["battles_per_second"] = Counter(1, Counter::kIsIterationInvariantRate);
    state.counters["allocations_per_battle"] = Counter(allocations, Counter::kAvgIterations);
}

BENCHMARK_CAPTURE(Battles, lane, AllSkills(), SkilledLaneBattle);
BENCHMARK_CAPTURE(Battles, raid, AllSkills(), SkilledRaidBattle);
BENCHMARK_CAPTURE(Battles, trial_lane, TrialSkills(), TrialLaneBattle);
BENCHMARK_CAPTURE(Battles, trial_raid, TrialSkills(), TrialRaidBattle);

}  // namespace
}  // namespace BattleEngine

BENCHMARK_MAIN();
