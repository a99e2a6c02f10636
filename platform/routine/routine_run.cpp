/*
 * Schedules started routines and owns their coroutine frames. Start links a record into its chains
 * and steps it to its first wait; from then on the Scheduler's passes walk all runs and step those
 * whose wait is over. End marks a run as over and unlinks it, but its frames are freed only once
 * none of its code is running.
 */
#include "platform/routine/routine_run.h"

#include <deque>

#include "platform/loop/clock.h"
#include "platform/routine/scheduler.h"
#include "platform/scene/guarded.h"

namespace {

// Five frames of 0.02 s are a wait of 0.1 s, though neither number is exact.
constexpr double TIME_TOLERANCE = 1e-5;

RoutineRun* first_run = nullptr;
RoutineRun* last_run = nullptr;
// The run that the pass under way visits next.
RoutineRun* next_to_visit = nullptr;
RoutineRun* first_free_run = nullptr;
uint64_t last_serial = 0;

int64_t end_of_frame_pass = 0;
bool any_waits_for_end_of_frame = false;
bool any_waiter_released = false;

template <class IsDue>
void ResumeEach(IsDue is_due) {
    // A step may end the run that comes next, so that place is kept where Unlink can move it on.
    next_to_visit = first_run;
    while (RoutineRun* run = next_to_visit) {
        next_to_visit = run->among_all.next;
        if (is_due(*run)) run->Step();
    }
}

}  // namespace

RoutineHandle RoutineRun::Start(Object& owner, Routine routine) {
    RoutineRun& run = Take();
    run.serial = ++last_serial;
    run.owner = &owner;
    // Emptying the Routine keeps its destructor from destroying the frame that the run now owns.
    run.outermost = run.innermost = std::exchange(routine.m_frame, nullptr);
    run.outermost.promise().run = &run;
    run.Link();
    // Taken before the step, which may end the run and set its serial to zero.
    const RoutineHandle handle = run.Handle();
    run.Step();
    return handle;
}

void RoutineRun::StopAllOf(Object& owner) {
    while (owner.m_routines) owner.m_routines->End(false);
}

RoutineHandle RoutineRun::Handle() {
    RoutineHandle handle;
    handle.m_run = this;
    handle.m_serial = serial;
    return handle;
}

void RoutineRun::BeginWait(Awaits what) {
    awaits = what;
    since = what == Awaits::EndOfFrame ? end_of_frame_pass : Clock::Frame();
    if (what == Awaits::EndOfFrame) any_waits_for_end_of_frame = true;
}

bool RoutineRun::TakeFrame() {
    // The frame in which a wait began does not count. A run started during a pass stands at the
    // chain's end, where the pass may still reach it, and must not be resumed yet.
    if (since == Clock::Frame()) return false;
    switch (awaits) {
        case Awaits::NextFrame:
        case Awaits::Nothing: return true;
        case Awaits::EndOfFrame:
        case Awaits::OtherRun: return false;
        // Each call takes time off, so a run may be asked only once a frame. The extra passes in
        // ResumeDue look at awaits instead.
        case Awaits::GameSeconds: return (seconds_left -= Clock::Delta()) < TIME_TOLERANCE;
        case Awaits::RealSeconds: return (seconds_left -= Clock::RealDelta()) < TIME_TOLERANCE;
        case Awaits::Condition: break;
    }
    bool holds = false;
    // Holds may stop this very run. Being busy keeps the frames until it has returned, and the
    // false at the end keeps ResumeEach from stepping a freed run.
    busy = true;
    if (!Guarded([&] { holds = condition->Holds(); })) End(true);
    busy = false;
    if (!IsOver()) return holds;
    FreeIfOver();
    return false;
}

void RoutineRun::Step() {
    busy = true;
    while (innermost) {
        innermost.resume();
        if (IsOver() || !innermost.done()) break;
        innermost = innermost.promise().outer;
    }
    if (!innermost) End(true);
    busy = false;
    FreeIfOver();
}

void RoutineRun::End(bool finished) {
    if (IsOver()) return;
    serial = 0;
    Unlink();
    for (const RoutineHandle& waiter : waiters) {
        if (!finished || !waiter.IsRunning()) continue;
        // The waiter is only marked here; a pass steps it.
        waiter.m_run->awaits = Awaits::Nothing;
        any_waiter_released = true;
    }
    waiters.clear();
    FreeIfOver();
}

// A deque leaves records in place as it grows, which the pointers in handles and chains rely on.
RoutineRun& RoutineRun::Take() {
    // Never destroyed: handles in static variables may outlive everything else.
    static auto& pool = *new std::deque<RoutineRun>;
    if (!first_free_run) return pool.emplace_back();
    return *std::exchange(first_free_run, first_free_run->among_all.next);
}

void RoutineRun::Link() {
    among_all = {last_run, nullptr};
    (last_run ? last_run->among_all.next : first_run) = this;
    last_run = this;

    among_owned = {nullptr, owner->m_routines};
    if (among_owned.next) among_owned.next->among_owned.previous = this;
    owner->m_routines = this;
}

void RoutineRun::Unlink() {
    if (next_to_visit == this) next_to_visit = among_all.next;
    (among_all.previous ? among_all.previous->among_all.next : first_run) = among_all.next;
    (among_all.next ? among_all.next->among_all.previous : last_run) = among_all.previous;

    (among_owned.previous ? among_owned.previous->among_owned.next : owner->m_routines) = among_owned.next;
    if (among_owned.next) among_owned.next->among_owned.previous = among_owned.previous;
}

void RoutineRun::FreeIfOver() {
    if (!IsOver() || busy) return;
    // The inner routines are locals of the outermost one, and go with it.
    outermost.destroy();
    // Only now, since destroying the frames runs destructors, and a routine started by one must
    // not take this record.
    among_all.next = std::exchange(first_free_run, this);
}

void Scheduler::ResumeDue() {
    any_waiter_released = false;
    ResumeEach([](RoutineRun& run) { return run.TakeFrame(); });
    // A waiter is mostly older than what it waits for, so the pass has gone by it. It need not lose a frame for that.
    while (std::exchange(any_waiter_released, false)) {
        // Chains take a pass for each link. If A, B and C were started in that order, A awaits B
        // and B awaits C, then C ends in the first pass, B in the second, and A goes on in the
        // third.
        ResumeEach([](RoutineRun& run) { return run.awaits == RoutineRun::Awaits::Nothing; });
    }
}

void Scheduler::ResumeAtEndOfFrame() {
    ++end_of_frame_pass;
    // Cleared before the pass, so that a wait begun during it sets the flag again. When the count
    // goes from 6 to 7, an earlier wait has a since of 6 at most and is due; one begun now has 7
    // and stays.
    if (!std::exchange(any_waits_for_end_of_frame, false)) return;
    ResumeEach(
        [](RoutineRun& run) { return run.awaits == RoutineRun::Awaits::EndOfFrame && run.since < end_of_frame_pass; });
}

void Scheduler::StopAll() {
    while (first_run) first_run->End(false);
}
