// The timers.
#include "core/view_timer.h"
#include "platform/loop/clock.h"
#include "tests/support/platform_test.h"

namespace {

class Timers : public PlatformTest {
protected:
    // A handler that notes its letter.
    auto Note(char letter) {
        return [this, letter] { calls += letter; };
    }
    // Gives the letters of the handlers called in this time, in order, and forgets them.
    std::string After(double seconds) {
        calls.clear();
        StepSeconds(seconds);
        return std::exchange(calls, "");
    }

    Ref<Kiln::ScheduleMgr> timers = Node::Create("ScheduleMgr")->Add<Kiln::ScheduleMgr>();
    std::string calls;
};

TEST_F(Timers, BringTheStateUpToDateBeforeTheScreens) {
    // Added first, yet it must come after the data handler of the same period. The handlers of
    // period 2 follow those of period 1, hence "axb".
    timers->ViewHandlers(1).Add(Note('x'));
    timers->DataHandlers(1).Add(Note('a'));
    timers->DataHandlers(2).Add(Note('b'));
    EXPECT_EQ(After(0.98), "");
    EXPECT_EQ(After(0.02), "ax");
    EXPECT_EQ(After(1), "axb");
    timers->ClearAllViewEvents();
    EXPECT_EQ(After(1), "a");
}

TEST_F(Timers, CountRealTimeAndMakeNothingUp) {
    timers->DataHandlers(1).Add(Note('a'));
    Clock::SetTimeScale(4);
    // Two calls, not eight, because the time scale does not count.
    EXPECT_EQ(After(2.1), "aa");
    Clock::SetTimeScale(0);
    EXPECT_EQ(After(10), "");
    Clock::SetTimeScale(1);
    // The ten seconds at scale 0 have passed for the timer, but they bring one call, not ten.
    EXPECT_EQ(After(0.5), "a");

    // The clock is past this period already, until all is cleared.
    timers->DataHandlers(10).Add(Note('t'));
    EXPECT_EQ(After(0.02), "t");
    timers->Pause();
    EXPECT_EQ(After(10), "");
    // Also ends the pause and sets the clock back, so the new handler waits its full ten seconds.
    timers->ClearAllSchedules();
    timers->DataHandlers(10).Add(Note('t'));
    EXPECT_EQ(After(9.9), "");
    EXPECT_EQ(After(0.2), "t");
}

TEST_F(Timers, HandlersMayChangeEverythingDuringATick) {
    // A handler added during the tick still gets its turn in it, after those of the longer period.
    // Handlers that are cleared are not called any more, even if they were due in this tick.
    const std::pair<std::function<void()>, std::string> CASES[] = {
        {[&] { timers->DataHandlers(1).Add(Note('n')); }, "sxn"},
        {[&] { timers->ClearAllViewEvents(); }, "s"},
        {[&] { timers->ClearAllSchedules(); }, ""},
    };
    for (const auto& [meddle, expected] : CASES) {
        timers->ClearAllSchedules();
        timers->DataHandlers(2).Add(meddle);
        timers->DataHandlers(2).Add(Note('s'));
        timers->ViewHandlers(2).Add(Note('x'));
        EXPECT_EQ(After(2), expected);
    }
}

TEST_F(Timers, AScreensOwnCallsAtOnceAndEndsWithIt) {
    struct Clockface : Object {
        explicit Clockface(std::string& calls) : calls(calls) {}
        void Tick() { calls += 'i'; }
        std::string& calls;
        ViewTimer timer{1, this, &Clockface::Tick};
    };
    auto face = std::make_unique<Clockface>(calls);
    // Each start calls at once, but the second replaces the first, so one call follows a second
    // later.
    for (int i = 0; i < 2; ++i) face->timer.Start();
    EXPECT_EQ(calls, "ii");
    EXPECT_EQ(After(1), "i");
    face->timer.Stop();
    EXPECT_EQ(After(1), "");
    face->timer.Start();
    // Destroyed while running. A later call would reach a dead object.
    face.reset();
    EXPECT_EQ(After(1), "");
}

}  // namespace
