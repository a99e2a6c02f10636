// When the events of the schedule table run.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

// The sample's schedules begin with the account, and last so many days. The first is day 1.
int64_t EventDay(const Call& call);
// False for none.
bool IsRunning(const Call& call, const GameData::JoEventScheduleRow* schedule);
// The row of a schedule; refuses unless it runs.
const GameData::JoEventScheduleRow& RequireRunning(const Call& call, int schedule_id,
                                                   ResultCode code = ResultCode::EVENT_NOT_SCHEDULED);

}  // namespace StandIn
