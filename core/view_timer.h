// A timer of a screen.
#pragma once

#include "core/schedule_mgr.h"
#include "platform/scene/guarded.h"

// Calls one function every so many seconds while it runs, and ends with its owner.
class ViewTimer {
public:
    template <class Owner>
    ViewTimer(int seconds, Owner* owner, void (Owner::*method)())
        : m_seconds(seconds), m_owner(owner), m_call([=] { (owner->*method)(); }) {}
    // Without an owner.
    ViewTimer(int seconds, void (*function)()) : m_seconds(seconds), m_call(function) {}

    // The first call comes at once.
    void Start() const {
        Stop();
        m_entry = Kiln::ScheduleMgr::inst()->ViewHandlers(m_seconds).Add(m_owner, m_call);
        Guarded(m_call);
    }
    // It need not be running.
    void Stop() const {
        if (const Ref<Kiln::ScheduleMgr> timers = Kiln::ScheduleMgr::inst())
            timers->ViewHandlers(m_seconds).Remove(m_entry);
    }

private:
    int m_seconds;
    Object* m_owner = nullptr;
    std::function<void()> m_call;
    mutable HandlerId m_entry = HandlerId::None;
};
