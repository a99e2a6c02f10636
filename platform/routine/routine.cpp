/*
 * Ties awaiting to the run that carries a routine. In both await_suspend methods true leaves the
 * waiter suspended and false lets it go on at once. A waiter whose run is already over gets true,
 * so its code goes no further and its frames can be freed.
 */
#include "platform/routine/routine.h"

#include "base/log.h"
#include "platform/routine/routine_run.h"
#include "platform/scene/guarded.h"

// The frame then reaches its final suspend, so a failed routine counts as finished and whoever
// awaits it goes on.
void Routine::promise_type::unhandled_exception() {
    LogCurrentException();
}

// The inner routine runs inside this call, so any number of them can end at once without growing the stack.
bool Routine::await_suspend(Frame outer) {
    RoutineRun& run = *outer.promise().run;
    if (run.IsOver()) return true;
    if (!m_frame || m_frame.done()) return false;
    m_frame.promise().run = &run;
    m_frame.promise().outer = outer;
    run.innermost = m_frame;
    m_frame.resume();
    if (run.IsOver() || !m_frame.done()) return true;
    run.innermost = outer;
    return false;
}

bool RoutineHandle::IsRunning() const {
    // Records are used again, so the serial tells this routine from a later one in the same
    // record.
    return m_run && m_run->serial == m_serial;
}

void RoutineHandle::Stop() const {
    if (IsRunning()) m_run->End(false);
}

bool RoutineHandle::await_suspend(Routine::Frame waiter) const {
    RoutineRun& run = *waiter.promise().run;
    if (run.IsOver()) return true;
    if (!IsRunning()) return false;
    run.BeginWait(RoutineRun::Awaits::OtherRun);
    m_run->waiters.push_back(run.Handle());
    return true;
}

RoutineHandle Start(Object& owner, Routine routine) {
    if (owner.TakesRoutines()) return RoutineRun::Start(owner, std::move(routine));
    Log::Warning("A routine was not started, since its owner is inactive or gone.");
    return {};
}

void StopRoutines(Object& owner) {
    RoutineRun::StopAllOf(owner);
}
