// Moments and lengths of time. Both are records, so they can be fields of tables and caches.
#pragma once

#include <cstdint>
#include <string>

#include "base/record.h"

// A length of time, counted in ticks of 100 ns. It may be negative; then all its parts are.
struct TimeSpan {
    RECORD(TimeSpan);

    static constexpr int64_t TICKS_PER_MILLISECOND = 10'000;
    static constexpr int64_t TICKS_PER_SECOND = 1000 * TICKS_PER_MILLISECOND;
    static constexpr int64_t TICKS_PER_MINUTE = 60 * TICKS_PER_SECOND;
    static constexpr int64_t TICKS_PER_HOUR = 60 * TICKS_PER_MINUTE;
    static constexpr int64_t TICKS_PER_DAY = 24 * TICKS_PER_HOUR;

    // Spans of so many units. What is longer than the whole calendar is cut to that length.
    static TimeSpan FromDays(double days);
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromSeconds(double seconds);

    // The parts of the span, as a clock shows them.
    int Days() const { return static_cast<int>(ticks / TICKS_PER_DAY); }
    int Hours() const { return static_cast<int>(ticks / TICKS_PER_HOUR % 24); }
    int Minutes() const { return static_cast<int>(ticks / TICKS_PER_MINUTE % 60); }
    int Seconds() const { return static_cast<int>(ticks / TICKS_PER_SECOND % 60); }

    // The whole span in one unit.
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalSeconds() const;

    // "02:03:04", with the days and a point in front from one day on: "1.02:03:04".
    std::string ToString() const;

    friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
    friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
    friend auto operator<=>(const TimeSpan&, const TimeSpan&) = default;

    int64_t FIELD(ticks, 1);
};

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A moment of the years 1 to 9999, without a time zone. A fresh one is the zero date, 0001-01-01 00:00, which lies
// before every real moment. Arithmetic stops at the ends of the calendar, so no number from outside can overflow it.
struct DateTime {
    RECORD(DateTime);

    DateTime() = default;
    // Raises std::out_of_range when the calendar or the clock has no such moment.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    // 1970-01-01 00:00.
    static DateTime UnixEpoch();
    // The device's own clock. Game rules ask UtilityTime instead.
    static DateTime UtcNow();
    static int DaysInMonth(int year, int month);

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    DayOfWeek Weekday() const;

    // The midnight at which this day began, and the time since.
    DateTime Date() const { return *this - TimeOfDay(); }
    TimeSpan TimeOfDay() const { return {ticks % TimeSpan::TICKS_PER_DAY}; }

    // The same day of another month or year, or that month's last day when it is shorter.
    DateTime AddYears(int years) const;
    DateTime AddMonths(int64_t months) const;

    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

    // "2024-03-01 19:59:00".
    std::string ToString() const;

    friend DateTime operator+(DateTime moment, TimeSpan span);
    friend DateTime operator-(DateTime moment, TimeSpan span) { return moment + TimeSpan{-span.ticks}; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
    friend auto operator<=>(const DateTime&, const DateTime&) = default;

    // Ticks since the zero date.
    int64_t FIELD(ticks, 1);
};
