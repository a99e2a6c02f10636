// Rewards for coming back day after day, and those that are given only once.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

// A day of the monthly board.
struct JoAttendanceRewardMonthRow {
    RECORD(JoAttendanceRewardMonthRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_id, KEY, Column("daily", StrictInt));
    ItemInfo FIELD(m_reward, Column("reward", FirstItemIfAny));
};
using JoAttendRewardMonth = Table<JoAttendanceRewardMonthRow>;

// A day of the board for players who return.
using JoAttendanceRewardComebackRow = JoAttendanceRewardMonthRow;
using JoAttendanceRewardComeback = Table<JoAttendanceRewardComebackRow>;

// A day of the opening period's attendance.
struct JoAttendanceRewardOpenRow {
    RECORD(JoAttendanceRewardOpenRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(daily, KEY, Column("daily"));
    ItemInfo FIELD(reward, Column("reward", FirstItemIfAny));
};
using JoAttendanceRewardOpen = Table<JoAttendanceRewardOpenRow>;

// A day of an event's attendance.
struct JoAttendanceRewardEventnRow : JoAttendanceRewardOpenRow {
    RECORD(JoAttendanceRewardEventnRow, JoAttendanceRewardOpenRow);
};
using JoAttendanceRewardEvent = Table<JoAttendanceRewardEventnRow>;

ENUM(ONETIME_REWARD_TYPE, REVIEW = 1);

struct JoOnetimeRewardRow {
    RECORD(JoOnetimeRewardRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(id, KEY, Column("id"));  // a ONETIME_REWARD_TYPE
    ItemInfo FIELD(reward, Column("reward", FirstItemIfAny));
    int FIELD(locale_id, Column("loc_id:LOC_UI_TEXT"));
};
using JoOnetimeReward = Table<JoOnetimeRewardRow>;

}  // namespace GameData
