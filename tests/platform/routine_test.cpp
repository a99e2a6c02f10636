/*
 * Tests in which order and in which frame routines start, wait, resume and end. Small helper
 * routines write an entry before and after a wait into the journal of SceneProbe; a test starts
 * them on an owner, steps the loop and compares what was written. A start runs the routine up to
 * its first wait, so entries can be there before any step. The journal is shared by the whole
 * program, so leftovers are taken out first.
 */
#include "platform/loop/clock.h"
#include "platform/routine/job.h"
#include "platform/routine/later.h"
#include "tests/platform/scene_probe.h"
#include "tests/support/platform_test.h"

namespace {

// Writes "<name" and, after the wait, "name>" into the journal.
template <class Awaited>
Routine Around(std::string name, Awaited wait) {
    SceneProbe::Write('<' + name);
    co_await wait;
    SceneProbe::Write(name + '>');
}

// As co_await makes this a coroutine, even the throw at once happens inside the routine and not in
// the call that creates it.
Routine Fail(bool at_once) {
    if (!at_once) co_await Wait::NextFrame();
    throw std::runtime_error("broken");
}

Routine Nothing() {
    co_return;
}

Ref<SceneProbe> MakeOwner() {
    const Ref<SceneProbe> owner = Node::Create("owner")->Add<SceneProbe>();
    SceneProbe::Take();
    return owner;
}

// The number of frames after which a routine has ended, up to a limit.
int FramesUntilEnd(RoutineHandle routine, int limit = 100) {
    int frames = 0;
    // A frame is 0.02 seconds, so a wait of 0.1 takes 5. The limit ends the count for a routine
    // that goes on and on.
    for (; routine.IsRunning() && frames < limit; ++frames) Loop::Step(0.02);
    SceneProbe::Take();
    return frames;
}

class Routines : public PlatformTest {
protected:
    Routines() { SceneProbe::Take(); }

    Object owner;
};

TEST_F(Trap, ARoutineRunsInsideItsStartAndEndsForGoodWithItsNode) {
    const Ref<SceneProbe> owner = MakeOwner();
    const RoutineHandle routine = Start(*owner, Around("a", Wait::Seconds(1)));
    EXPECT_EQ(SceneProbe::Take(), "<a");
    owner->SetEnabled(false);
    EXPECT_TRUE(routine.IsRunning());

    owner->GetNode().SetActive(false);
    // On a hidden node the body does not even begin: the journal below has no "<b".
    EXPECT_FALSE(Start(*owner, Around("b", Wait::NextFrame())).IsRunning());
    owner->GetNode().SetActive(true);
    StepSeconds(2);
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_EQ(SceneProbe::Take(), "owner.off");
}

TEST_F(Trap, ARoutineThatStopsItselfRunsOnToItsNextWait) {
    const Ref<SceneProbe> probe = MakeOwner();
    const auto stop_self = [](Object* owner, std::string local) -> Routine {
        co_await Wait::NextFrame();
        // This stops outer and other, and this routine too, which runs on only as far as its next
        // wait. The heir starts after the stop and so is spared.
        StopRoutines(*owner);
        Start(*owner, Around("heir", Wait::NextFrame()));
        SceneProbe::Write(local);
        co_await Wait::Until([] { return true; });
        SceneProbe::Write("resumed");
    };
    Start(*probe, Around("outer", stop_self(probe, "a_local_that_must_still_live")));
    Start(*probe, Around("other", Wait::NextFrame()));
    Step(3);
    EXPECT_EQ(SceneProbe::Take(), "<outer <other <heir a_local_that_must_still_live heir>");
}

TEST_F(Trap, AnAnswerMayComeInsideTheAskingCall) {
    const Ref<SceneProbe> owner = MakeOwner();
    const Job<int> ready, later;
    ready.Finish(1);
    int sum = 0;
    // The list holds copies, and finishing the original still reaches their handlers, so copies of
    // a job share one answer.
    for (const Job<int>& job : {ready, later}) job.Then([&](int answer) { sum += answer; });
    EXPECT_EQ(sum, 1);
    Start(*owner, Around("ready", ready));
    Start(*owner, Around("later", later));
    EXPECT_EQ(SceneProbe::Take(), "<ready ready> <later");

    Loop::Post([&] {
        later.Finish(10);
        later.Finish(100);
    });
    Step();
    EXPECT_EQ(sum, 11);
    EXPECT_EQ(SceneProbe::Take(), "later>");
}

TEST_F(Trap, WaitsCountScaledTimeFrameByFrame) {
    Object owner;
    const auto wait = [&](Wait::Time time) { return Start(owner, Around("a", time)); };
    EXPECT_EQ(FramesUntilEnd(wait(Wait::Seconds(0))), 1);
    EXPECT_EQ(FramesUntilEnd(wait(Wait::Seconds(0.1f))), 5);

    const RoutineHandle stretched = wait(Wait::Seconds(1));
    Step(25);
    Clock::SetTimeScale(0);
    EXPECT_EQ(FramesUntilEnd(wait(Wait::RealSeconds(1))), 50);
    EXPECT_EQ(FramesUntilEnd(wait(Wait::Seconds(-1))), 1);
    Clock::SetTimeScale(5);
    // Half a second was left and stood still at scale 0; at scale 5 a frame counts 0.1, hence 5
    // frames.
    EXPECT_EQ(FramesUntilEnd(stretched), 5);
}

TEST_F(Routines, ResumeInTheOrderOfStartingAndNeverInTheFrameOfTheirWait) {
    Start(owner, Around("end", Around("inner", Wait::EndOfFrame())));
    Start(owner, Around("old", Wait::Seconds(0.04f)));
    // The owner comes as a parameter because this lambda is gone after the statement: captures
    // would die with it, while parameters live in the routine's frame.
    Start(owner, [](Object* self) -> Routine {
        co_await Wait::EndOfFrame();
        Start(*self, Around("again", Wait::EndOfFrame()));
    }(&owner));
    Loop::Post([&] { Start(owner, Around("young", Wait::NextFrame())); });
    Step();
    // The wait of "again" begins while the end of this frame is being served, and so holds until
    // the end of the next.
    EXPECT_EQ(SceneProbe::Take(), "<end <inner <old <young inner> end> <again");
    Step();
    EXPECT_EQ(SceneProbe::Take(), "old> young> again>");
}

TEST_F(Routines, AWaiterGoesOnAfterAnEndOrAFailureButNotAfterAStop) {
    const RoutineHandle stopped = Start(owner, Around("a", Wait::NextFrame()));
    Start(owner, Around("stopped", stopped));
    Start(owner, Around("ended", RoutineHandle()));
    Start(owner, Around("failed_at_once", Fail(true)));
    Start(owner, Around("failed_inside", Fail(false)));
    Start(owner, [](Object* self) -> Routine { co_await Around("failed_beside", Start(*self, Fail(false))); }(&owner));
    stopped.Stop();
    EXPECT_EQ(SceneProbe::Take(),
              "<a <stopped <ended ended> <failed_at_once failed_at_once> <failed_inside <failed_beside");
    Step();
    EXPECT_EQ(SceneProbe::Take(), "failed_inside> failed_beside>");
    Step(3);
    EXPECT_EQ(SceneProbe::Take(), "");
    EXPECT_EQ(TakeErrors().size(), 3u);
}

TEST_F(Routines, StoppingRunsTheDestructorsOfInnerRoutinesToo) {
    const auto held = std::make_shared<int>();
    const auto hold = [](std::shared_ptr<int>) -> Routine { co_await Wait::Seconds(1); };
    auto plain = std::make_unique<Object>();
    const RoutineHandle routine = Start(*plain, Around("outer", hold(held)));
    // One count is the test's, the other that of the parameter in the inner routine's frame.
    EXPECT_EQ(held.use_count(), 2);
    plain.reset();
    EXPECT_EQ(held.use_count(), 1);

    const RoutineHandle successor = Start(owner, hold(held));
    // A handle to an ended routine must not reach one that was started later.
    routine.Stop();
    EXPECT_TRUE(successor.IsRunning());
}

TEST_F(Routines, AConditionIsTestedAtOnceAndThenOncePerFrame) {
    int tests = 0;
    // Test 1 comes at the start and tests 2 to 4 in three frames.
    EXPECT_EQ(FramesUntilEnd(Start(owner, Around("a", Wait::Until([&] { return ++tests == 4; })))), 3);

    const auto breaks = [&] { return ++tests == 6 ? throw std::runtime_error("broken") : false; };
    // The counting goes on: 5 is false at the start, 6 throws in the first frame and ends the
    // wait.
    EXPECT_EQ(FramesUntilEnd(Start(owner, Around("a", Wait::Until(breaks)))), 1);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Routines, ALongChainDoesNotGrowTheStack) {
    const auto chain = []() -> Routine {
        // Were each inner routine to resume this one from within its own end, 200,000 rounds would
        // nest that many calls.
        for (int i = 0; i < 200'000; ++i) co_await Nothing();
    };
    EXPECT_FALSE(Start(owner, chain()).IsRunning());
}

TEST_F(Routines, ADelayedCallOutlastsHidingButNotItsOwner) {
    const Ref<SceneProbe> hidden = MakeOwner(), gone = MakeOwner();
    int calls = 0;
    CallAfter(*hidden, 1, [&] { calls += 1; });
    CallAfter(*gone, 1, [&] { calls += 10; });
    hidden->GetNode().SetActive(false);
    gone->Destroy();
    Step(49);
    // At 0.02 seconds a frame, 49 frames are 0.98 seconds, and the 50th completes the second.
    EXPECT_EQ(calls, 0);
    Step();
    EXPECT_EQ(calls, 1);
}

TEST_F(Routines, WorkThatIsPutOffAnswersAlsoWhenItFails) {
    const Job<int> job = Later([]() -> int { throw std::runtime_error("It failed."); });
    Step();
    // Whoever waits for the job would hang if a failure left it open.
    EXPECT_TRUE(job.IsDone());
    EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
