// The record of one started routine. Only the sources of this folder see it.
#pragma once

#include <vector>

#include "platform/routine/wait.h"

// A started routine with those that it runs inside itself. It stands in two chains: that of all runs, in the order of
// starting, and that of its owner. Records come from a pool.
struct RoutineRun {
    enum class Awaits { NextFrame, EndOfFrame, GameSeconds, RealSeconds, Condition, OtherRun, Nothing };

    struct Chain {
        RoutineRun* previous = nullptr;
        RoutineRun* next = nullptr;
    };

    static RoutineHandle Start(Object& owner, Routine routine);
    static void StopAllOf(Object& owner);

    bool IsOver() const { return serial == 0; }
    RoutineHandle Handle();
    void BeginWait(Awaits what);
    // Counts this frame off its wait, and tells whether that is over.
    bool TakeFrame();
    // Runs on to the next wait.
    void Step();
    // Only the end of a routine that `finished` lets its waiters go on.
    void End(bool finished);

    // Counts up with each start; zero when the run is over.
    uint64_t serial = 0;
    Chain among_all;
    Awaits awaits = Awaits::Nothing;
    // Its code is running, so its frames must not be freed.
    bool busy = false;
    // The frame, or for the end of a frame the pass, in which the wait began.
    int64_t since = 0;
    double seconds_left = 0;
    Wait::Condition* condition = nullptr;
    Routine::Frame outermost;
    Routine::Frame innermost;
    Object* owner = nullptr;
    Chain among_owned;
    std::vector<RoutineHandle> waiters;

private:
    static RoutineRun& Take();

    void Link();
    void Unlink();
    void FreeIfOver();
};
