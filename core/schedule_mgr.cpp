/*
 * Adds the real length of each fixed step to one clock and runs the handlers of the timers that
 * have come due, data before views; TimerOf makes a timer when its period is first asked for.
 */
#include "core/schedule_mgr.h"

#include <algorithm>

#include "platform/loop/clock.h"

namespace Kiln {

REGISTER_COMPONENT(ScheduleMgr);
namespace {

// Fifty steps of 0.02 s are one second, though that number is not exact.
constexpr double TIME_TOLERANCE = 1e-5;

}  // namespace

void ScheduleMgr::ClearAllViewEvents() {
    for (Schedule& schedule : m_l_schedule) schedule.m_l_evt_view.Clear();
}

void ScheduleMgr::ClearAllSchedules() {
    ClearAllViewEvents();
    for (Schedule& schedule : m_l_schedule) {
        schedule.m_evt_data.Clear();
        // Must go back together with the clock, or a timer last run at 500 would stay silent until
        // the clock got there again.
        schedule.m_f_last_invoke_time = 0;
    }
    m_f_add_time = 0;
    m_paused = false;
}

void ScheduleMgr::OnFixedStep() {
    if (m_paused) return;
    m_f_add_time += Clock::FixedRealDelta();
    // By index, as a handler may ask for a new period: the growing deque then invalidates
    // iterators, but not the reference `schedule`.
    for (size_t i = 0; i < m_l_schedule.size(); ++i) {
        Schedule& schedule = m_l_schedule[i];
        if (m_f_add_time + TIME_TOLERANCE < schedule.m_f_last_invoke_time + schedule.m_n_invoke_duration) continue;
        schedule.m_f_last_invoke_time = m_f_add_time;
        schedule.m_evt_data.Run();
        schedule.m_l_evt_view.Run();
    }
}

ScheduleMgr::Schedule& ScheduleMgr::TimerOf(int n_duration) {
    const auto found = std::ranges::find(m_l_schedule, n_duration, &Schedule::m_n_invoke_duration);
    return found == m_l_schedule.end() ? m_l_schedule.emplace_back(n_duration) : *found;
}

}  // namespace Kiln
