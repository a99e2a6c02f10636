// What routines and idle parts of the scene cost. The counter "allocations" is per round, once the pools are warm.
#include <benchmark/benchmark.h>

#include "platform/loop/loop.h"
#include "platform/routine/wait.h"
#include "platform/scene/node.h"
#include "tests/support/allocations.h"
#include "tests/support/temp_dir.h"

namespace {

constexpr int COUNT = 100'000;
constexpr double FRAME_SECONDS = 0.02;

Routine WaitOneFrame(int* finished) {
    co_await Wait::NextFrame();
    ++*finished;
}

// At 0.02 seconds a frame this wait spans 5e10 frames, so no routine finishes while FrameOfWaiting
// is timed.
Routine WaitLong() {
    co_await Wait::Seconds(1e9f);
}

class Busy : public Component {
public:
    COMPONENT(Busy, Component);

private:
    // A compiler barrier that emits no instructions, so the time measured is that of reaching the
    // component.
    void OnFrame() override { benchmark::ClobberMemory(); }
};
REGISTER_COMPONENT(Busy);

// Opens a world, fills it, and measures a round that ends with a frame.
void Measure(benchmark::State& state, const std::function<void(Object&)>& fill,
             const std::function<void(Object&)>& round) {
    const TempDir data;
    Loop::Open({.headless = true, .data_folder = data.Path(), .builtin_folder = data.Path()});
    Object owner;
    fill(owner);
    // One whole round runs untimed to warm the pools; otherwise its allocations would be spread
    // over the average below.
    round(owner);
    Loop::Step(FRAME_SECONDS);
    size_t allocations = 0;
    for (auto _ : state) {
        const size_t before = AllocationCount();
        round(owner);
        Loop::Step(FRAME_SECONDS);
        allocations += AllocationCount() - before;
    }
    // kAvgIterations divides the sum by the number of iterations: 500 allocations in 10 rounds
    // show as 50.
    state.counters["allocations"] = {static_cast<double>(allocations), benchmark::Counter::kAvgIterations};
    Loop::Close();
}

void Nothing(Object&) {}

void StartAndFinish(benchmark::State& state) {
    int finished = 0;
    Measure(state, Nothing, [&](Object& owner) {
        // Reset in each round, so the check after Measure sees just the last one: 100,000 starts,
        // one Loop::Step, 100,000 increments.
        finished = 0;
        for (int i = 0; i < COUNT; ++i) Start(owner, WaitOneFrame(&finished));
    });
    if (finished != COUNT) state.SkipWithError("Not all routines have finished.");
}

void FrameOfWaiting(benchmark::State& state) {
    // Passed as the fill, so it runs once before the warm-up; the timed part is then Loop::Step
    // alone, with all routines asleep.
    const auto start_all = [](Object& owner) {
        for (int i = 0; i < COUNT; ++i) Start(owner, WaitLong());
    };
    Measure(state, start_all, Nothing);
}

// The case "none" gives the bare frame to subtract from "hidden" and "shown", which differ only in
// the root's state.
void FrameOfComponents(benchmark::State& state, int count, bool shown) {
    const auto add_all = [=](Object&) {
        const Ref<Node> root = Node::Create("root");
        root->SetActive(shown);
        for (int i = 0; i < count; ++i) Node::Create("child", root)->Add<Busy>();
    };
    Measure(state, add_all, Nothing);
}

BENCHMARK(StartAndFinish)->Unit(benchmark::kMillisecond);
BENCHMARK(FrameOfWaiting)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameOfComponents, none, 0, true);
BENCHMARK_CAPTURE(FrameOfComponents, hidden, COUNT, false);
BENCHMARK_CAPTURE(FrameOfComponents, shown, COUNT, true);

}  // namespace

BENCHMARK_MAIN();
