/*
 * Picks the event rows that are available now and places them on a timeline of lock, battle and
 * reward dates. EndOfPhase asks PhaseOf first and reads the matching date with the same GetTime
 * flag, so a phase and its end agree.
 */
#include "features/events/event_chapters.h"

#include <algorithm>

#include "state/events/event_schedule.h"

using Schedule = GameData::JoChapterScheduleRow;

namespace {

constexpr int OPEN_EVENT_SCHEDULE_ID = 1;

}  // namespace

std::vector<Schedule> ListEventChapters(const std::vector<Schedule>& all, DateTime game_now) {
    std::vector<Schedule> listed;
    for (const Schedule& schedule : all) {
        // Compares only with rows already listed, so an unavailable row doesn't hide a later
        // available one with the same id.
        const bool is_new = std::ranges::count(listed, schedule.m_n_id, &Schedule::m_n_id) == 0;
        if (is_new && schedule.CheckChapterAvailable(game_now, true, true, false)) listed.push_back(schedule);
    }
    std::ranges::stable_sort(listed, {}, [](const Schedule& schedule) {
        // False sorts before true, so the opening event comes first whatever its start.
        return std::pair(schedule.m_n_id != OPEN_EVENT_SCHEDULE_ID, EventSchedule::GetTime(schedule.m_start_time));
    });
    return listed;
}

EventPhase PhaseOf(const Schedule& schedule, DateTime game_now) {
    const auto is_before = [&](const GameData::EventTime& date) {
        return game_now < EventSchedule::GetTime(date, true);
    };
    // The comparison is strict: at the very moment of m_end_time, BATTLES is already over.
    if (schedule.m_b_open_dungeon && is_before(schedule.m_lock_time)) return EventPhase::LOCKED;
    if (is_before(schedule.m_end_time)) return EventPhase::BATTLES;
    return is_before(schedule.m_reward_time) ? EventPhase::REWARDS : EventPhase::OVER;
}

DateTime EndOfPhase(const Schedule& schedule, DateTime game_now) {
    switch (PhaseOf(schedule, game_now)) {
        case EventPhase::LOCKED: return EventSchedule::GetTime(schedule.m_lock_time, true);
        case EventPhase::BATTLES: return EventSchedule::GetTime(schedule.m_end_time, true);
        default: return EventSchedule::GetTime(schedule.m_reward_time, true);
    }
}
