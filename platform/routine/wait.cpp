/*
 * Turns each wait into a record on the routine's run: the kind, plus the seconds or the condition.
 */
#include "platform/routine/wait.h"

#include "platform/routine/routine_run.h"

namespace {

RoutineRun::Awaits AwaitsOf(Wait::Time::Kind kind) {
    switch (kind) {
        case Wait::Time::Kind::EndOfFrame: return RoutineRun::Awaits::EndOfFrame;
        case Wait::Time::Kind::GameSeconds: return RoutineRun::Awaits::GameSeconds;
        case Wait::Time::Kind::RealSeconds: return RoutineRun::Awaits::RealSeconds;
        default: return RoutineRun::Awaits::NextFrame;
    }
}

Routine CallLater(ObjectId owner, float seconds, std::function<void()> call) {
    co_await Wait::Seconds(seconds);
    if (Object::WithId(owner)) call();
}

}  // namespace

void Wait::Time::await_suspend(Routine::Frame waiter) const {
    RoutineRun& run = *waiter.promise().run;
    run.BeginWait(AwaitsOf(kind));
    run.seconds_left = seconds;
}

bool Wait::Condition::await_suspend(Routine::Frame waiter) {
    RoutineRun& run = *waiter.promise().run;
    // True keeps the routine suspended, so one that is over never asks its condition.
    if (run.IsOver()) return true;
    // Holds may itself end the run; otherwise the false returned here resumes the routine at once.
    if (Holds()) return run.IsOver();
    run.BeginWait(RoutineRun::Awaits::Condition);
    run.condition = this;
    return true;
}

RoutineHandle CallAfter(const Object& owner, float seconds, std::function<void()> call) {
    // Started on a keeper, so that the owner's inactive node doesn't stop it; CallLater checks the
    // owner instead.
    static Object keeper;
    return Start(keeper, CallLater(owner.Id(), seconds, std::move(call)));
}
