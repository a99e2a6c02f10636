// The calendar of events: which of them run now, and the entries of the event screen.
#pragma once

#include <span>
#include <vector>

#include "data/tables/event_tables.h"

// An entry of the event screen, or a goal of a festival or mission.
struct EventEntry {
    // In the order of display. A COMPLETE goal is collected; a COMPLETE event is over, but its rewards are still open.
    NESTED_ENUM(EventState, RECEIVE, ING, COMPLETE, PREPARE, END);

    // A goal only moves on: to RECEIVE when it is reached, to COMPLETE when it is among the collected.
    void UpdateGoal(bool is_reached, std::span<const int> collected = {});

    int m_n_id = 0;
    int m_n_sort_order = 0;
    // The schedule of the event to which a goal belongs.
    int m_n_banner_id = 0;
    EventState m_state = EventState::ING;
};

// The entry with an id, or none.
EventEntry* FindEntry(std::vector<EventEntry>& entries, int id);
// The entry with the id of `fresh`, which is appended when there is none.
EventEntry& FindOrAddEntry(std::vector<EventEntry>& entries, const EventEntry& fresh);
// Whether one of the goals waits to be collected.
bool HasGoalToReceive(const std::vector<EventEntry>& goals);

// Reads the schedule table by the server's clock, and keeps the entries of the event screen.
class EventSchedule {
public:
    // The moment at which the game day of a date begins, which is 20:00 UTC of the day before; with `b_gameday` the
    // date's own midnight, for reckoning with the calendar. A date that is not set lies before every moment.
    static DateTime GetTime(const GameData::EventTime& date, bool b_gameday = false);
    // Turns the table's lengths in days into dates; a row without a start begins with the account. What is
    // a date already stays as it is.
    static void UpdateEventScheduleTime();

    // Whether an event runs: from its start to its end, or to its reward date if that is later.
    static bool CheckActiveEvent(const GameData::JoEventScheduleRow& row);
    static bool CheckActiveEvent(int schedule_id);
    // Whether any enabled event of a kind runs, or the first of them with a group.
    static bool CheckActiveEvent(GameData::EventType type);
    static bool CheckActiveEvent(GameData::EventSheetType sheet_type);
    static bool CheckActiveEvent(GameData::EventType type, int group_no);

    // Brings the entries' states up to now, and sorts them for display.
    void UpdateEventScheduleInfo();

    std::vector<EventEntry> m_l_sorted_event_info;
};
