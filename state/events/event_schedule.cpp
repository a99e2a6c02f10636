/*
 * Turns the dates of the schedule table into moments and compares them with the clock, both to
 * tell whether an event runs and to order the event screen. Rows may hold lengths or lack a start,
 * so UpdateEventScheduleTime has to run, with the player's profile present, before the other
 * methods can judge such rows. The helpers for entries at the top are shared with the missions and
 * festivals, which use the same states for their goals.
 */
#include "state/events/event_schedule.h"

#include <algorithm>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::EventTime;
using GameData::JoEventScheduleRow;
using enum EventEntry::EventState;

namespace {

// Later years in the table are read as this one.
constexpr int LAST_YEAR = 9999;

bool AnyRuns(const GameData::RowList<JoEventScheduleRow>& rows) {
    return std::ranges::any_of(rows, [](const auto* row) { return EventSchedule::CheckActiveEvent(*row); });
}

EventEntry::EventState StateOf(const JoEventScheduleRow& row) {
    const DateTime now = UtilityTime::Now();
    const DateTime end = EventSchedule::GetTime(row.end_time);
    // Both dates must have passed. A reward date that is not set counts as passed, so the end date
    // then decides alone.
    if (end < now && EventSchedule::GetTime(row.reward_time) < now) return END;
    if (now < EventSchedule::GetTime(row.start_time)) return PREPARE;
    return now < end ? ING : COMPLETE;
}

}  // namespace

void EventEntry::UpdateGoal(bool is_reached, std::span<const int> collected) {
    // The collected list is read first, so that a goal both reached and collected ends as COMPLETE
    // and not as RECEIVE.
    if (std::ranges::count(collected, m_n_id) > 0) m_state = COMPLETE;
    if (is_reached && m_state != COMPLETE) m_state = RECEIVE;
}

EventEntry* FindEntry(std::vector<EventEntry>& entries, int id) {
    const auto entry = std::ranges::find(entries, id, &EventEntry::m_n_id);
    return entry == entries.end() ? nullptr : &*entry;
}

EventEntry& FindOrAddEntry(std::vector<EventEntry>& entries, const EventEntry& fresh) {
    EventEntry* entry = FindEntry(entries, fresh.m_n_id);
    // An entry that is found is returned untouched; the other fields of `fresh` matter only for a
    // new one. The reference holds until the next entry is appended.
    return entry ? *entry : entries.emplace_back(fresh);
}

bool HasGoalToReceive(const std::vector<EventEntry>& goals) {
    return std::ranges::count(goals, RECEIVE, &EventEntry::m_state) > 0;
}

// Counted from New Year, so that a day which the month lacks, such as a yearly 29 February, runs over into the next.
DateTime EventSchedule::GetTime(const EventTime& date, bool b_gameday) {
    if (date.year <= 0) return {};
    const DateTime new_year(std::min(date.year, LAST_YEAR), 1, 1);
    const DateTime midnight = new_year.AddMonths(int64_t{date.month} - 1).AddDays(date.day - 1.0);
    return b_gameday ? midnight : midnight.AddHours(UtilityTime::DAY_CHANGE_HOUR);
}

void EventSchedule::UpdateEventScheduleTime() {
    const DateTime registered = UtilityTime::ConvertFromUnixTimestamp(Player().profile().register_time);
    for (JoEventScheduleRow& row : Tables().m_event_schedule.Rows()) {
        // Undoes the shift of the game day. With the change at 20:00 UTC, an account made on 5
        // March at 21:00 belongs to 6 March, and GetTime later leads back to 5 March, 20:00.
        if (row.start_time.year == 0) row.start_time = EventTime(registered.AddHours(-UtilityTime::DAY_CHANGE_HOUR));
        // Midnight is needed because only the date is kept: 6 March and a length of 7 give 13
        // March, while counting from 20:00 of the day before would give 12 March.
        const DateTime start = GetTime(row.start_time, true);
        for (EventTime* length : {&row.end_time, &row.reward_time}) {
            // A second run changes nothing here, since a length that was turned into a date has a
            // year. With neither year nor day the date stays unset.
            if (length->year == 0 && length->day != 0) *length = EventTime(start.AddDays(length->day));
        }
    }
}

bool EventSchedule::CheckActiveEvent(const JoEventScheduleRow& row) {
    const DateTime now = UtilityTime::Now();
    return GetTime(row.start_time) <= now && now < std::max(GetTime(row.end_time), GetTime(row.reward_time));
}

bool EventSchedule::CheckActiveEvent(int schedule_id) {
    const JoEventScheduleRow* row = Tables().GetEventScheduleInfo(schedule_id);
    if (!row) Log::Error("There is no event {0} in the schedule", schedule_id);
    return row && CheckActiveEvent(*row);
}

bool EventSchedule::CheckActiveEvent(GameData::EventType type) {
    return AnyRuns(Tables().GetEventScheduleInfos(type));
}

bool EventSchedule::CheckActiveEvent(GameData::EventSheetType sheet_type) {
    return AnyRuns(Tables().GetEventScheduleInfos(sheet_type));
}

bool EventSchedule::CheckActiveEvent(GameData::EventType type, int group_no) {
    for (const JoEventScheduleRow* row : Tables().GetEventScheduleInfos(type)) {
        // The first row of the group decides, even if a later row of the same group runs.
        if (row->sheet_group_no == group_no) return CheckActiveEvent(*row);
    }
    return false;
}

void EventSchedule::UpdateEventScheduleInfo() {
    for (const JoEventScheduleRow* row : Tables().GetEventScheduleInfos(GameData::EventType::EVENT_UI)) {
        // For a known event only the state is renewed; its sort order stays as first entered.
        FindOrAddEntry(m_l_sorted_event_info, {row->n_id, row->n_sort_order}).m_state = StateOf(*row);
    }
    // The state's place in the enum comes first and the sort order only breaks ties, so a running
    // event precedes one that is over.
    std::ranges::stable_sort(m_l_sorted_event_info, {},
                             [](const EventEntry& entry) { return std::pair(entry.m_state, entry.m_n_sort_order); });
}
