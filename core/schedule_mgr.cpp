#include "core/schedule_mgr.h"

#include <algorithm>

#include "platform/loop/clock.h"
#include "platform/scene/guarded.h"

namespace Kiln {

REGISTER_COMPONENT(ScheduleMgr);
namespace {

// Fifty steps of 0.02 s are one second, though that number is not exact.
constexpr double TIME_TOLERANCE = 1e-5;

}  // namespace

TimerHandler::TimerHandler(std::function<void()> call)
    : m_call(std::make_shared<const std::function<void()>>(std::move(call))), m_target(m_call.get()) {}

bool TimerHandler::operator==(const TimerHandler& other) const {
    return m_target == other.m_target && m_method == other.m_method && m_owner == other.m_owner;
}

// The copy lets the call outlive its own removal.
void TimerHandler::operator()() const {
    if (const auto call = m_call; !IsOver()) Guarded(*call);
}

void ScheduleMgr::AddHandler(bool b_data, int n_duration, TimerHandler add_hander) {
    if (!Find(n_duration)) m_l_schedule.emplace_back(std::make_shared<Schedule>())->m_n_invoke_duration = n_duration;
    std::vector<Entry>& entries = Find(n_duration)->Handlers(b_data);
    std::erase_if(entries, [](const Entry& entry) { return entry.handler.IsOver(); });
    if (b_data || std::ranges::count(entries, add_hander, &Entry::handler) == 0) {
        entries.push_back({++m_last_serial, add_hander});
    }
    add_hander();
}

void ScheduleMgr::RemoveHandler(bool b_data, int n_duration, const TimerHandler& remove_hander) {
    Schedule* schedule = Find(n_duration);
    if (!schedule) return;
    std::vector<Entry>& entries = schedule->Handlers(b_data);
    const auto last = std::ranges::find(entries.rbegin(), entries.rend(), remove_hander, &Entry::handler);
    if (last != entries.rend()) entries.erase(std::prev(last.base()));
}

void ScheduleMgr::ClearAllViewEvents() {
    for (const auto& schedule : m_l_schedule) schedule->m_l_evt_view.clear();
}

void ScheduleMgr::ClearAllSchedules() {
    for (const auto& schedule : std::exchange(m_l_schedule, {})) *schedule = {};
    m_f_add_time = 0;
    m_paused = false;
}

void ScheduleMgr::Schedule::CallEventData(uint64_t newest) const {
    for (uint64_t called = 0;;) {
        const auto next = std::ranges::upper_bound(m_evt_data, called, {}, &Entry::serial);
        if (next == m_evt_data.end() || next->serial > newest) return;
        called = next->serial;
        next->handler();
    }
}

void ScheduleMgr::Schedule::CallEventView(uint64_t newest) const {
    for (uint64_t called = newest + 1;;) {
        auto next = std::ranges::lower_bound(m_l_evt_view, called, {}, &Entry::serial);
        if (next == m_l_evt_view.begin()) return;
        called = (--next)->serial;
        next->handler();
    }
}

void ScheduleMgr::OnFixedStep() {
    if (m_paused) return;
    m_f_add_time += Clock::FixedRealDelta();
    for (size_t i = 0; i < m_l_schedule.size(); ++i) {
        const std::shared_ptr<Schedule> schedule = m_l_schedule[i];
        if (m_f_add_time + TIME_TOLERANCE < schedule->m_f_last_invoke_time + schedule->m_n_invoke_duration) continue;
        schedule->m_f_last_invoke_time = m_f_add_time;
        schedule->CallEventData(m_last_serial);
        schedule->CallEventView(m_last_serial);
    }
}

ScheduleMgr::Schedule* ScheduleMgr::Find(int n_duration) const {
    const auto found = std::ranges::find(m_l_schedule, n_duration, &Schedule::m_n_invoke_duration);
    return found == m_l_schedule.end() ? nullptr : found->get();
}

}  // namespace Kiln
