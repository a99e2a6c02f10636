/*
 * Answers questions about days, weeks, months and time left, from Unix seconds and the server's
 * clock. Two scales are in use: server time, and game time, which is moved back by DAY_CHANGE_HOUR
 * so that its date changes at that hour. Week, month and reset rules work on game dates, and a
 * reset moment is moved back to server time before it is returned. The present is read anew at
 * each call of Now or GamedayNow, so two reads can differ.
 */
#include "base/utility_time.h"

#include <stdexcept>

#include "base/locale_ruler.h"
#include "base/server_clock.h"
#include "base/text.h"

namespace UtilityTime {
namespace {

// Adding this leads from server time to game time, subtracting it leads back.
constexpr int GAME_TIME_HOURS = -DAY_CHANGE_HOUR;
constexpr int SHOW_TIME_HOURS = 9;
constexpr int MAIL_DAYS = 7;
constexpr int LAST_DAY_OF_FIRST_HALF = 15;
constexpr int DAY_OF_NEXT_MON = 8;

constexpr int TEXT_TIME_LEFT = 3436;
constexpr int TEXT_DAYS_LEFT = 3437;

DateTime ServerTimeOf(int64_t unix_seconds) {
    return ConvertFromUnixTimestamp(static_cast<double>(unix_seconds));
}

DateTime GameTimeOf(int64_t unix_seconds) {
    return ServerTimeOf(unix_seconds).AddHours(GAME_TIME_HOURS);
}

// Monday is 1, Sunday 7.
int WeekdayNumber(DateTime moment) {
    return moment.Weekday() == DayOfWeek::Sunday ? 7 : static_cast<int>(moment.Weekday());
}

// Keeps the time of day, so callers that compare weeks take the date of the result.
DateTime BackToMonday(DateTime moment) {
    return moment.AddDays(1 - WeekdayNumber(moment));
}

DateTime FirstOfMonth(DateTime moment) {
    return {moment.Year(), moment.Month(), 1};
}

// Expects the start of a game day and gives the start of the first day of the next period, still
// in game time.
DateTime NextResetDay(ResetTimeType type, DateTime day) {
    switch (type) {
        case ResetTimeType::DAILY: return day.AddDays(1);
        // From a Wednesday, number 3, it is 8 - 3 = 5 days to Monday; from a Monday it is a full
        // week.
        case ResetTimeType::WEEKLY: return day.AddDays(DAY_OF_NEXT_MON - WeekdayNumber(day));
        case ResetTimeType::MONTHLY: return FirstOfMonth(day).AddMonths(1);
        case ResetTimeType::HALF_MONTHLY:
            // The first plus 15 days is the 16th, where the second half begins.
            if (day.Day() <= LAST_DAY_OF_FIRST_HALF) return FirstOfMonth(day).AddDays(LAST_DAY_OF_FIRST_HALF);
            return FirstOfMonth(day).AddMonths(1);
        default: throw std::out_of_range("This reset type has no reset rule");
    }
}

}  // namespace

int64_t curUnixTime() {
    return ServerClock::UnixSeconds();
}

DateTime Now() {
    return ServerTimeOf(curUnixTime());
}

DateTime GamedayNow() {
    return GameTimeOf(curUnixTime());
}

DateTime ConvertFromUnixTimestamp(double timestamp) {
    return DateTime::UnixEpoch().AddSeconds(timestamp);
}

int64_t ConvertToUnixTimestamp(DateTime date) {
    return date.ticks / TimeSpan::TICKS_PER_SECOND - DateTime::UnixEpoch().ticks / TimeSpan::TICKS_PER_SECOND;
}

// The result is for display. Turned back into a Unix timestamp, it would be nine hours ahead.
DateTime ConvertTimeToShowTime(DateTime cur_time) {
    return cur_time.AddHours(SHOW_TIME_HOURS);
}

DateTime ConvertTimeToShowTime(double timestamp) {
    return ConvertTimeToShowTime(ConvertFromUnixTimestamp(timestamp));
}

// Brings hours from -24 upwards into 0 to 23: -3 gives 21, and 24 gives 0.
int GetHour(int hour) {
    return (hour < 0 ? hour + 24 : hour) % 24;
}

int GetDaySpan(DateTime target_time, int date_change_hour) {
    // Both moments are moved back before their dates are taken, so a day begins at the change
    // hour. With hour 5, Monday 06:00 to Tuesday 04:00 spans 0 days, and to Tuesday 05:00 spans 1.
    return (Now().AddHours(-date_change_hour).Date() - target_time.AddHours(-date_change_hour).Date()).Days();
}

int GetDaySpan(int64_t target_time, int date_change_hour) {
    return GetDaySpan(ServerTimeOf(target_time), date_change_hour);
}

double GetMinuteSpan(int64_t target_time) {
    return GetSecondSpan(target_time) / 60;
}

// Positive once the target has passed, negative while it lies ahead.
double GetSecondSpan(int64_t target_time) {
    return (Now() - ServerTimeOf(target_time)).TotalSeconds();
}

bool CheckDaysOver(int64_t target_time, int start_hour, int end_hour) {
    if (target_time < 0) return true;
    const DateTime target = ServerTimeOf(target_time);
    // The deadline is the first end hour after the target's window. With 22 and 5, a target at
    // 23:00 is over at 05:00 the next day, one at 02:00 at 05:00 the same day.
    const DateTime day = target.Date().AddDays(target.Hour() >= GetHour(start_hour) ? 1 : 0);
    return Now() >= day.AddHours(GetHour(end_hour));
}

bool CheckInTimeIgnoreDay(int start_hour, int end_hour) {
    const int start = GetHour(start_hour);
    const int end = GetHour(end_hour);
    const int hour = Now().Hour();
    // A window such as 22 to 5 runs over midnight, so either side of it suffices. The end hour is
    // outside, and equal hours mean the whole day.
    return start < end ? hour >= start && hour < end : hour >= start || hour < end;
}

// Turns negative once the seven days are up, which GetRemainTime shows as an empty text.
TimeSpan CheckMailTime(int64_t target_time) {
    if (target_time < 0) return {};
    return ServerTimeOf(target_time).AddDays(MAIL_DAYS) - Now();
}

// A negative target is never over here, whereas CheckDaysOver counts it as over.
bool CheckSecondsOver(int64_t target_time, int64_t seconds) {
    return target_time >= 0 && curUnixTime() - target_time >= seconds;
}

// True before the target and again once the seconds have run out; in between it is active. A
// negative target gives false.
bool CheckInactiveHottime(int64_t target_time, int64_t seconds) {
    return target_time >= 0 && (target_time > curUnixTime() || CheckSecondsOver(target_time, seconds));
}

bool CheckInWeek(int64_t target_time) {
    return BackToMonday(GameTimeOf(target_time)).Date() == GetMondayTime().Date();
}

bool CheckInMonth(int64_t target_time) {
    // The first of the month carries the year, so the same month of another year does not match.
    return FirstOfMonth(GameTimeOf(target_time)) == FirstOfMonth(GamedayNow());
}

DateTime GetMondayTime() {
    return BackToMonday(GamedayNow());
}

Week NowDayOfWeek() {
    // One bit for each weekday: Monday is 1 << 1 = 2, Sunday 1 << 7 = 128.
    return static_cast<Week>(1 << WeekdayNumber(GamedayNow()));
}

int GetRemainHoursInMonth(bool half_month) {
    const DateTime now = GamedayNow();
    const bool in_first_half = half_month && now.Day() <= LAST_DAY_OF_FIRST_HALF;
    const int last_day = in_first_half ? LAST_DAY_OF_FIRST_HALF : DateTime::DaysInMonth(now.Year(), now.Month());
    // Counts the full hours after the present one. On the 30th of 31 days at 10:40 that is 24 - 10
    // + 23 = 37, and in the last hour it is 0.
    return (last_day - now.Day()) * 24 - now.Hour() + 23;
}

DateTime GetRemainTimeToDateTime(ResetTimeType type, int64_t target_time) {
    // The date cuts the target down to the start of its game day, so a reset falls exactly on
    // DAY_CHANGE_HOUR in server time.
    return NextResetDay(type, GameTimeOf(target_time).Date()).AddHours(-GAME_TIME_HOURS);
}

int64_t GetRemainTimeToInt(ResetTimeType type, int64_t target_time) {
    return ConvertToUnixTimestamp(GetRemainTimeToDateTime(type, target_time));
}

TimeSpan GetRemainTimeSpan(double target_time) {
    return ConvertFromUnixTimestamp(target_time) - Now();
}

std::string GetRemainTime(TimeSpan span) {
    if (span.ticks < 0) return {};
    // From one day on only the days are shown, and the hours beyond them are dropped.
    if (span.Days() >= 1) return Text::Fill(LocaleText(LocaleSheet::UI_TEXT, TEXT_DAYS_LEFT), span.Days());
    return Text::Fill(LocaleText(LocaleSheet::UI_TEXT, TEXT_TIME_LEFT), span.ToString());
}

std::string GetRemainTime(DateTime until) {
    return GetRemainTime(until - Now());
}

std::string GetRemainTime(double target_time) {
    return GetRemainTime(GetRemainTimeSpan(target_time));
}

std::string GetRemainTime(ResetTimeType type, int64_t target_time) {
    return GetRemainTime(GetRemainTimeToDateTime(type, target_time));
}

}  // namespace UtilityTime
