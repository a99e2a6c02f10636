/*
 * Checks what one frame of the loop does and in which order, and how the clock deals out time. A
 * probe component writes each call it gets into a shared record, which the tests take and compare
 * as one string after stepping the loop. Routines, posted work and callbacks set with When add to
 * that record or change nodes and clock in the middle of a frame. Other tests step by chosen
 * amounts of time and read the real time told to each fixed step.
 */
#include "platform/loop/loop.h"

#include <optional>
#include <thread>

#include <gmock/gmock.h>

#include "platform/device/prefs.h"
#include "platform/loop/clock.h"
#include "platform/routine/wait.h"
#include "tests/platform/scene_probe.h"
#include "tests/support/platform_test.h"

namespace {

using testing::ElementsAre;
using testing::FloatNear;

class FrameProbe : public SceneProbe {
public:
    COMPONENT(FrameProbe, SceneProbe);

    // The real time reported in each fixed step, in order, until a test takes it.
    std::vector<float> real_steps;

private:
    void OnStart() override { Note("start"); }
    void OnFixedStep() override {
        real_steps.push_back(Clock::FixedRealDelta());
        Note("fixed");
    }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
};
REGISTER_COMPONENT(FrameProbe);

// Drops whatever the record holds after the probe is made, so a test starts with an empty one.
Ref<FrameProbe> MakeProbe(std::string name) {
    const Ref<FrameProbe> probe = Node::Create(std::move(name))->Add<FrameProbe>();
    SceneProbe::Take();
    return probe;
}

auto Seconds(float seconds) {
    return FloatNear(seconds, 1e-4f);
}

using FrameLoop = PlatformTest;

TEST_F(FrameLoop, KeepsItsOrder) {
    const Ref<FrameProbe> a = MakeProbe("a");
    // The node is passed as a parameter because a coroutine keeps copies of its parameters,
    // whereas captures would die with this temporary lambda at the first wait.
    Start(*a, [](Node* node) -> Routine {
        co_await Wait::NextFrame();
        SceneProbe::Write("routine");
        co_await Wait::EndOfFrame();
        // Switches the node off at once but destroys it only later, so the routine can still write
        // its last entry in between.
        node->Destroy();
        SceneProbe::Write("end");
    }(&a->GetNode()));
    std::thread([] { Loop::Post([] { SceneProbe::Write("posted"); }); }).join();
    Step();
    EXPECT_EQ(SceneProbe::Take(), "posted a.start a.fixed a.frame routine a.late a.off end a.destroy");
}

TEST_F(FrameLoop, CallsLiveComponentsInOrderOfCreationWhileTheyChange) {
    const Ref<FrameProbe> a = MakeProbe("a"), b = MakeProbe("b"), c = MakeProbe("c");
    // Stops game time, which keeps fixed steps out of the record.
    Clock::SetTimeScale(0);
    a->SetEnabled(false);
    Step();
    EXPECT_EQ(SceneProbe::Take(), "a.off b.start c.start b.frame c.frame b.late c.late");

    // Changes the set of components while it is being called. The turn of a has passed, so it
    // starts in this frame but gets only the late call; c is switched off before its turn and gets
    // no frame call; and b still gets its late call despite the error.
    b->When("frame", [&] {
        a->SetEnabled(true);
        b->SetEnabled(false);
        b->SetEnabled(true);
        c->Destroy();
        throw std::runtime_error("broken");
    });
    Step();
    EXPECT_EQ(SceneProbe::Take(), "b.frame a.on b.off b.on c.off a.start a.late b.late c.destroy");
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(FrameLoop, FixedStepsTellTheRealTimeBetweenThem) {
    const Ref<FrameProbe> probe = MakeProbe("a");
    const auto steps_of = [&](float scale, double seconds) {
        Clock::SetTimeScale(scale);
        Loop::Step(seconds);
        return std::exchange(probe->real_steps, {});
    };
    // Three steps of 0.02 leave a rest of 0.01, which the next 0.01 completes to a fourth.
    EXPECT_THAT(steps_of(1, 0.07), ElementsAre(Seconds(0.02f), Seconds(0.02f), Seconds(0.02f)));
    EXPECT_THAT(steps_of(1, 0.01), ElementsAre(Seconds(0.02f)));
    // At double speed 0.02 seconds of real time hold two steps, each 0.01 long in real time.
    EXPECT_THAT(steps_of(2, 0.02), ElementsAre(Seconds(0.01f), Seconds(0.01f)));
    EXPECT_THAT(steps_of(0, 3), ElementsAre());
    // The 3 seconds that passed at a scale of 0 are added to the first step after them.
    EXPECT_THAT(steps_of(1, 0.04), ElementsAre(Seconds(3.02f), Seconds(0.02f)));

    const std::vector<float> after_sleep = steps_of(1, 3600);
    // One frame runs at most 250 steps, or 5 seconds of game time; the other 3595 seconds are told
    // to the first step.
    ASSERT_EQ(after_sleep.size(), 250u);
    EXPECT_NEAR(after_sleep[0], 3595.02f, 1e-2f);
}

TEST_F(FrameLoop, ANewTimeScaleCountsFromTheNextFrame) {
    const Ref<FrameProbe> probe = MakeProbe("a");
    // Set in the first of five steps, the new scale changes neither the steps left nor the delta
    // of this frame.
    probe->When("fixed", [] { Clock::SetTimeScale(0); });
    Loop::Step(0.1);
    EXPECT_EQ(probe->real_steps.size(), 5u);
    EXPECT_FLOAT_EQ(Clock::Delta(), 0.1f);
    Loop::Step(0.1);
    EXPECT_DOUBLE_EQ(Clock::GameTime(), 0.1);
    EXPECT_DOUBLE_EQ(Clock::RealTime(), 0.2);
}

TEST_F(FrameLoop, GameTimeStandsStillUntilTheLastHaltIsGone) {
    const Ref<FrameProbe> probe = MakeProbe("a");
    std::optional<Clock::Halt> first(std::in_place), second(std::in_place);
    // In the second round the first halt is already gone, and the other alone must still hold the
    // time. The scale stays readable as 2 and takes effect once both are gone.
    for (std::optional<Clock::Halt>* halt : {&first, &second}) {
        Clock::SetTimeScale(2);
        Loop::Step(0.1);
        EXPECT_EQ(Clock::Delta(), 0);
        EXPECT_EQ(Clock::TimeScale(), 2);
        halt->reset();
    }
    EXPECT_THAT(probe->real_steps, ElementsAre());
    Loop::Step(0.1);
    EXPECT_FLOAT_EQ(Clock::Delta(), 0.2f);
}

TEST_F(FrameLoop, PauseAndResumeStrictlyAlternate) {
    std::string heard;
    Loop::On(AppEvent::Pause).Add([&] { heard += 'p'; });
    Loop::On(AppEvent::Resume).Add([&] { heard += 'r'; });
    using enum AppEvent;
    // The first Resume has no Pause before it and is dropped, as is each event that repeats the
    // one before.
    for (const AppEvent event : {Resume, Pause, Pause, Resume, Resume, Pause}) Loop::Raise(event);
    EXPECT_EQ(heard, "prp");
}

TEST_F(FrameLoop, TheQuitComesOnceAndSaves) {
    Loop::On(AppEvent::Quit).Add([] { Prefs::SetInt("quits", Prefs::GetInt("quits") + 1); });
    Loop::SetTargetFrameRate(1000);
    MakeProbe("a")->When("frame", Loop::Quit);
    Loop::Run(100);
    EXPECT_EQ(Clock::Frame(), 2);
    // Reads the stored values back, so the count shows that the quit handler's change was saved.
    Prefs::Load();
    EXPECT_EQ(Prefs::GetInt("quits"), 1);
}

}  // namespace
