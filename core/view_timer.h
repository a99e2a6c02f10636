// A timer of a screen.
#pragma once

#include "core/schedule_mgr.h"

// One view handler with its period, so that starting and stopping can't name different ones.
class ViewTimer {
public:
    ViewTimer(int seconds, Kiln::TimerHandler handler) : m_seconds(seconds), m_handler(std::move(handler)) {}

    // Runs the handler at once, and from then on.
    void Start() const { Kiln::ScheduleMgr::inst()->AddHandler(false, m_seconds, m_handler); }
    // It need not be running.
    void Stop() const {
        if (const Ref<Kiln::ScheduleMgr> timers = Kiln::ScheduleMgr::inst())
            timers->RemoveHandler(false, m_seconds, m_handler);
    }

private:
    int m_seconds;
    Kiln::TimerHandler m_handler;
};
