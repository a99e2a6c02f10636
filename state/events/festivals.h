// The two festivals: rows of goals that pay points, and one reward for enough points.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "state/events/event_schedule.h"

// The festival of new players. Its goals open day by day, and go by the counts of the main quests.
class OpenFestival {
public:
    // After this day the goals keep their states.
    static constexpr int MAX_DAY_COUNT = 15;

    // The festival's day, which is 1 on its start date; 0 when the schedule has no such festival.
    static int Today();

    // Brings the goals of the days so far up to date.
    void UpdateOpenFestivalInfo(std::span<const int> collected = {});
    // The reward of a goal has been collected.
    void NoteCollected(int goal_id);

    std::vector<EventEntry> m_l_total_open_festival_infos;
    bool m_b_active_open_festival_red_dot = false;
    int m_n_event_point = 0;
    // The reward for the points has been collected.
    bool m_b_open_festival_reward = false;
};

// The festival of an event. Its goals go by the counts that EventMissions keeps. Only tests enter them today.
class Festival {
public:
    // The reward of a goal has been collected.
    void NoteCollected(int schedule_id, int goal_id);

    std::vector<EventEntry> m_l_total_festival_infos;
    bool m_b_active_festival_red_dot = false;
    int m_n_mission_point = 0;
    // The reward for the points has been collected.
    bool m_b_festival_reward = false;
};
