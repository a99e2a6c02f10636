/*
 * Counts an account's age in game days and compares it with the last day of a schedule.
 * RequireRunning looks up the row and leaves a missing one to IsRunning, which checks for null
 * first.
 */
#include "standin/game/schedules.h"

namespace StandIn {

int64_t EventDay(const Call& call) {
    return GameDay(call.now) - GameDay(call.account.profile.register_at->seconds) + 1;
}

bool IsRunning(const Call& call, const GameData::JoEventScheduleRow* schedule) {
    // The end day is included: with an end day of 7, day 7 still runs and day 8 doesn't.
    return schedule && schedule->b_active && EventDay(call) <= schedule->end_time.day;
}

const GameData::JoEventScheduleRow& RequireRunning(const Call& call, int schedule_id, ResultCode code) {
    const GameData::JoEventScheduleRow* schedule = call.tables.GetEventScheduleInfo(schedule_id);
    Require(IsRunning(call, schedule), code);
    return *schedule;
}

}  // namespace StandIn
