// The missions of events, and the server's counts by which they and the festival go.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "state/events/event_schedule.h"

// Only the server's answer to a request for them moves the counts. A mission has an entry once an event banner shows
// its group.
class EventMissions {
public:
    // The count of one deed in one event.
    struct EventMission {
        protos::EventClearTermID m_event_id{};
        // The event's schedule.
        int m_n_banner_id = 0;
        int64_t m_n_count = 0;
    };

    // Makes the record when it is missing, which moves the others.
    EventMission& GetEventMission(protos::EventClearTermID event_id, int schedule_id);
    // Brings the missions of all event banners up to date.
    void UpdateMissionInfo(std::span<const int> collected = {});
    // The reward of a mission has been collected.
    void NoteCollected(int schedule_id, int mission_id);

    std::vector<EventMission> m_l_event_mission;
    std::vector<EventEntry> m_l_total_mission_infos;
};
