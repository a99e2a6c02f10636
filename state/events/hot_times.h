// The hours in which a content gives double or is unlocked.
#pragma once

#include <vector>

#include "data/tables/event_tables.h"
#include "protocol/lobby.h"

// Hot times come from the tables and, for the crusade and the arena, from the server. Every lobby reply looks at both
// anew; a window that ends between two replies stays active until the next.
class HotTimes {
public:
    using Type = GameData::HotTimeType;

    // The state of one kind.
    struct HotTime {
        Type m_type{};
        bool m_b_active = false;
        // Today's window, in hours of UTC. One that runs past midnight ends at 24 or later.
        int m_n_start_hour = 99;
        int m_n_end_hour = 0;
        // The schedule or period that the window belongs to.
        DateTime m_start_date{};
        int64_t m_n_duration_seconds = 0;

        // Puts it out once that schedule or period is over.
        void EndWhenOver();
    };

    // Makes a record for each kind, none of them active.
    HotTimes();

    // Whether the game day's weekday is one of these.
    static bool CheckHotTimeDay(Week days);

    // Finds out what is active now.
    void UpdateHotTime(const Optional<protos::HotTimeEvents>& from_server);

    // In the order of the kinds.
    std::vector<HotTime> m_l_hot_time;

private:
    HotTime& Of(Type type) { return m_l_hot_time.at(NumberOf(type)); }
    void TakeWindows(const GameData::JoEventScheduleRow& schedule, const GameData::HotTime& entry);
    void TakePeriod(Type type, const Optional<protos::Period>& period);
};
