// The game day and the rules that follow from it: resets, windows, remaining times.
#pragma once

#include <cstdint>
#include <string>

#include "base/date_time.h"
#include "base/enum.h"

// Weekdays as flags. Tables store open days as a sum of them.
FLAG_ENUM(Week, MON = 2, TUE = 4, WED = 8, THU = 16, FRI = 32, SAT = 64, SUN = 128, ALL = 256);

// How often something starts anew. Only DAILY to HALF_MONTHLY have a reset rule.
ENUM(ResetTimeType, NONE, DAILY, WEEKLY, MONTHLY, HALF_MONTHLY, HALF_MONTH, ONE_MONTH, ONE_WEEK);

// Three frames of time meet here. Server time is UTC on the server's clock. Game time is four hours ahead of it, so
// game days, weeks and months turn at 20:00 UTC. Players are shown server time plus nine hours.
// A target time is server time in Unix seconds; a negative one means "never".
namespace UtilityTime {

// The hour at which the game day turns, counted from UTC midnight.
inline constexpr int DAY_CHANGE_HOUR = -4;

// Server time and game time now.
int64_t curUnixTime();
DateTime Now();
DateTime GamedayNow();

// Between moments and Unix seconds, which are rounded down.
DateTime ConvertFromUnixTimestamp(double timestamp);
int64_t ConvertToUnixTimestamp(DateTime date);

// Server time as it is shown to the player.
DateTime ConvertTimeToShowTime(DateTime cur_time);
DateTime ConvertTimeToShowTime(double timestamp);

// An hour of the day; a negative one counts back from midnight.
int GetHour(int hour);

// Whole days from the target's day to today, where days turn at `date_change_hour`.
int GetDaySpan(DateTime target_time, int date_change_hour = DAY_CHANGE_HOUR);
int GetDaySpan(int64_t target_time, int date_change_hour = DAY_CHANGE_HOUR);

// The time since the target.
double GetMinuteSpan(int64_t target_time);
double GetSecondSpan(int64_t target_time);

// Whether the first day boundary after the target has passed. True for "never".
bool CheckDaysOver(int64_t target_time, int start_hour = DAY_CHANGE_HOUR, int end_hour = DAY_CHANGE_HOUR);

// Whether the present hour lies in a daily window. Equal hours mean always.
bool CheckInTimeIgnoreDay(int start_hour, int end_hour);

// What is left of the seven days for which a mail is kept; negative afterwards, zero for "never".
TimeSpan CheckMailTime(int64_t target_time);

// Whether so many seconds have passed since the target. False for "never".
bool CheckSecondsOver(int64_t target_time, int64_t seconds);

// Whether a window of that length from the target on has not begun or is over. False for "never".
bool CheckInactiveHottime(int64_t target_time, int64_t seconds);

// Whether now lies in the target's game week (Monday to Sunday) or game month.
bool CheckInWeek(int64_t target_time);
bool CheckInMonth(int64_t target_time);

// Game time now, moved back to this week's Monday.
DateTime GetMondayTime();

// The flag of the game day's weekday.
Week NowDayOfWeek();

// Whole hours of the game month, or of its half, that come after the present hour.
int GetRemainHoursInMonth(bool half_month = false);

// The first reset after the target, in server time. Raises std::out_of_range for a type without a reset rule.
DateTime GetRemainTimeToDateTime(ResetTimeType type, int64_t target_time);
int64_t GetRemainTimeToInt(ResetTimeType type, int64_t target_time);

// The time until the target; negative when it is past.
TimeSpan GetRemainTimeSpan(double target_time);

// The text for what remains: whole days from one day on, a clock below that, nothing when the time is past.
std::string GetRemainTime(TimeSpan span);
std::string GetRemainTime(DateTime until);
std::string GetRemainTime(double target_time);
std::string GetRemainTime(ResetTimeType type, int64_t target_time);

}  // namespace UtilityTime
