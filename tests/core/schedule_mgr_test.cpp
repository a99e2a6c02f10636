// The timers.
#include "core/schedule_mgr.h"

#include "platform/loop/clock.h"
#include "tests/support/platform_test.h"

namespace {

using Kiln::TimerHandler;

constexpr bool DATA = true;
constexpr bool VIEW = false;

class Timers : public PlatformTest {
protected:
    // A handler that notes its letter and then does something more.
    TimerHandler Note(char letter, std::function<void()> more = {}) {
        return TimerHandler([=, this] {
            calls += letter;
            if (more && is_armed) more();
        });
    }
    std::string Take() { return std::exchange(calls, ""); }
    std::string After(double seconds) {
        calls.clear();
        is_armed = true;
        StepSeconds(seconds);
        return Take();
    }

    Ref<Kiln::ScheduleMgr> timers = Node::Create("ScheduleMgr")->Add<Kiln::ScheduleMgr>();
    std::string calls;
    bool is_armed = false;
};

TEST_F(Timers, CallAtOnceThenDataForwardAndViewsBackward) {
    const TimerHandler a = Note('a'), b = Note('b'), x = Note('x'), y = Note('y');
    for (const TimerHandler& view : {x, y, x}) timers->AddHandler(VIEW, 1, view);
    for (const TimerHandler& data : {a, b, a}) timers->AddHandler(DATA, 1, data);
    EXPECT_EQ(Take(), "xyxaba");
    EXPECT_EQ(After(0.98), "");
    EXPECT_EQ(After(0.02), "abayx");

    timers->RemoveHandler(DATA, 1, a);
    timers->RemoveHandler(VIEW, 1, x);
    timers->RemoveHandler(VIEW, 1, b);
    timers->RemoveHandler(VIEW, 7, y);
    EXPECT_EQ(After(1), "aby");
    timers->ClearAllViewEvents();
    EXPECT_EQ(After(1), "ab");
}

TEST_F(Timers, CountRealTimeAndMakeNothingUp) {
    timers->AddHandler(DATA, 1, Note('a'));
    Clock::SetTimeScale(4);
    EXPECT_EQ(After(2.1), "aa");
    Clock::SetTimeScale(0);
    EXPECT_EQ(After(10), "");
    Clock::SetTimeScale(1);
    EXPECT_EQ(After(0.5), "a");

    timers->Pause();
    EXPECT_EQ(After(10), "");
    timers->Resume();
    EXPECT_EQ(After(0.4), "");
    EXPECT_EQ(After(0.2), "a");

    // The clock is past this period already, until all is cleared.
    timers->AddHandler(DATA, 10, Note('t'));
    EXPECT_EQ(After(0.02), "t");
    timers->Pause();
    timers->ClearAllSchedules();
    timers->AddHandler(DATA, 10, Note('t'));
    EXPECT_EQ(After(9.9), "");
    EXPECT_EQ(After(0.2), "t");
}

TEST_F(Timers, HandlersMayChangeEverythingDuringATick) {
    const TimerHandler victim = Note('v');
    std::optional<TimerHandler> self;
    const std::pair<std::function<void()>, std::string> CASES[] = {
        {[&] { timers->RemoveHandler(DATA, 2, *self); }, "msvyx"},
        {[&] { timers->RemoveHandler(DATA, 2, victim); }, "msyx"},
        {[&] { timers->AddHandler(DATA, 2, Note('n')); }, "mnsvyx"},
        {[&] { timers->AddHandler(DATA, 1, Note('n')); }, "mnsvyxn"},
        {[&] { timers->ClearAllViewEvents(); }, "msv"},
        {[&] { timers->ClearAllSchedules(); }, "m"},
        {[&] { throw std::runtime_error("careless"); }, "msvyx"},
    };
    for (const auto& [meddle, expected] : CASES) {
        is_armed = false;
        timers->ClearAllSchedules();
        self = Note('m', meddle);
        for (const TimerHandler& data : {*self, Note('s'), victim}) timers->AddHandler(DATA, 2, data);
        for (const char letter : {'x', 'y'}) timers->AddHandler(VIEW, 2, Note(letter));
        EXPECT_EQ(After(2), expected);
    }
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Timers, MemberFunctionsAreKnownAgainAndEndWithTheirObject) {
    struct Clockface : Object {
        explicit Clockface(std::string& calls) : calls(calls) {}
        void Tick() { calls += 'i'; }
        void Tock() { calls += 'o'; }
        std::string& calls;
    };
    Clockface stays(calls);
    auto goes = std::make_unique<Clockface>(calls);
    for (Clockface* face : {&stays, goes.get(), &stays}) {
        timers->AddHandler(VIEW, 1, {face, &Clockface::Tick});
        timers->AddHandler(VIEW, 1, {face, &Clockface::Tock});
    }
    EXPECT_EQ(After(1), "oioi");
    timers->RemoveHandler(VIEW, 1, {&stays, &Clockface::Tock});
    goes.reset();
    EXPECT_EQ(After(1), "i");
}

}  // namespace
