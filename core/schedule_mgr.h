// Repeating timers with periods of whole seconds.
//
//     ScheduleMgr::inst()->AddHandler(false, 1, {this, &ShopPanel::UpdateCountdown});
#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "core/single_ton.h"

namespace Kiln {

// Something to call that can be recognised again, and so be removed.
class TimerHandler {
public:
    // A member function. Handlers of the same object and function are equal. Those of an Object end with it; any other
    // target has to remove its own.
    template <class Target, class Class>
    TimerHandler(Target* target, void (Class::*method)()) : TimerHandler([target, method] { (target->*method)(); }) {
        m_target = static_cast<Class*>(target);
        m_method = std::bit_cast<MethodKey>(method);
        if constexpr (std::derived_from<Target, Object>) m_owner = target->Id();
    }
    // Any function. The handler is equal to its own copies only.
    explicit TimerHandler(std::function<void()> call);

    bool operator==(const TimerHandler& other) const;
    bool IsOver() const { return m_owner && !Object::WithId(*m_owner); }
    // An error in the call is logged and ends only the call.
    void operator()() const;

private:
    using MethodKey = std::array<uintptr_t, 2>;

    std::shared_ptr<const std::function<void()>> m_call;
    const void* m_target;
    MethodKey m_method{};
    std::optional<ObjectId> m_owner;
};

// All handlers of one period share one timer. When it fires, the data handlers run in the order of adding, and then the
// view handlers from the last to the first, so that labels show what the data has just become. The clock counts real
// time, but stands still at time scale 0; a timer that is late fires once.
//
// Handlers may add, remove and clear during a tick. A removed one is skipped, and a new timer is still reached.
class ScheduleMgr : public SingleTon<ScheduleMgr> {
public:
    COMPONENT(ScheduleMgr, SingleTon);

    // Adds a handler and calls it at once. A data handler runs as often as it was added; a view handler is held once.
    void AddHandler(bool b_data, int n_duration, TimerHandler add_hander);
    // Takes back the last addition of a handler, if there was one.
    void RemoveHandler(bool b_data, int n_duration, const TimerHandler& remove_hander);
    // Removes the view handlers of all timers.
    void ClearAllViewEvents();
    // Back to the start: no timers, the clock at 0, not paused.
    void ClearAllSchedules();

    // A pause stops the clock. Nothing is made up for afterwards.
    void Pause() { m_paused = true; }
    void Resume() { m_paused = false; }
    bool paused() const { return m_paused; }

private:
    struct Entry {
        // Counts up in the order of adding. A tick finds its place by it, however the list has changed.
        uint64_t serial;
        TimerHandler handler;
    };

    // One timer.
    struct Schedule {
        std::vector<Entry>& Handlers(bool b_data) { return b_data ? m_evt_data : m_l_evt_view; }
        void CallEventData(uint64_t newest) const;
        void CallEventView(uint64_t newest) const;

        int m_n_invoke_duration = 0;
        double m_f_last_invoke_time = 0;
        std::vector<Entry> m_evt_data;
        std::vector<Entry> m_l_evt_view;
    };

    void OnFixedStep() override;
    Schedule* Find(int n_duration) const;

    bool m_paused = false;
    double m_f_add_time = 0;
    uint64_t m_last_serial = 0;
    // Shared with the tick under way, so that a handler may clear them all.
    std::vector<std::shared_ptr<Schedule>> m_l_schedule;
};

}  // namespace Kiln
