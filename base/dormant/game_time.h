// Questions about the game's time that nobody asks today.
#pragma once

#include <cstdint>

namespace UtilityTime {

// Game time now, in Unix seconds.
int64_t curUnixGamedayTime();
// Whether now lies in today's window of hours, which may end tomorrow; or in the one that began yesterday and ends
// today.
bool CheckInTime(int start_hour, int end_hour, bool start_yesterday = false);

}  // namespace UtilityTime
