// Repeating timers with periods of whole seconds. Screens have a ViewTimer for them.
#pragma once

#include <deque>

#include "core/single_ton.h"
#include "platform/scene/handler_list.h"

namespace Kiln {

// All handlers of one period share one timer. Its clock counts real time, but stands still at time scale 0; a timer
// that is late fires once.
class ScheduleMgr : public SingleTon<ScheduleMgr> {
public:
    COMPONENT(ScheduleMgr, SingleTon);

    // What runs every so many seconds: first what brings the player's state up to date, then what redraws the screens.
    HandlerList<>& DataHandlers(int n_duration) { return TimerOf(n_duration).m_evt_data; }
    HandlerList<>& ViewHandlers(int n_duration) { return TimerOf(n_duration).m_l_evt_view; }
    void ClearAllViewEvents();
    // Back to the start: no handlers, the clock at 0, not paused.
    void ClearAllSchedules();

    // A pause stops the clock. Nothing is made up for afterwards.
    void Pause() { m_paused = true; }
    void Resume() { m_paused = false; }
    bool paused() const { return m_paused; }

private:
    struct Schedule {
        int m_n_invoke_duration = 0;
        double m_f_last_invoke_time = 0;
        HandlerList<> m_evt_data = {};
        HandlerList<> m_l_evt_view = {};
    };

    void OnFixedStep() override;
    Schedule& TimerOf(int n_duration);

    bool m_paused = false;
    double m_f_add_time = 0;
    // None ever leaves, and none moves while a tick is under way.
    std::deque<Schedule> m_l_schedule;
};

}  // namespace Kiln
