/*
 * Tests the present time against a window built from today's date and two hours, start included,
 * end excluded.
 */
#include "base/dormant/game_time.h"

#include "base/utility_time.h"

namespace UtilityTime {

int64_t curUnixGamedayTime() {
    return ConvertToUnixTimestamp(GamedayNow());
}

bool CheckInTime(int start_hour, int end_hour, bool start_yesterday) {
    const DateTime now = Now();
    DateTime start = now.Date().AddHours(GetHour(start_hour));
    DateTime end = now.Date().AddHours(GetHour(end_hour));
    if (start_yesterday) {
        start = start.AddDays(-1);
    } else if (start >= end) {
        // From 22:00 to 04:00, the end becomes 04:00 tomorrow; equal hours span a whole day.
        end = end.AddDays(1);
    }
    return start <= now && now < end;
}

}  // namespace UtilityTime
