/*
 * Does the calendar and clock arithmetic on a single count of ticks. DateTime counts them from
 * 0001-01-01, and std::chrono supplies the calendar when a date is split into year, month and day
 * or put together. AtTick is where results are held within the calendar, and sums pass through it.
 * TimeSpan is a bare signed count, which FromSeconds limits to the calendar's length.
 */
#include "base/date_time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "base/numbers.h"
#include "base/text.h"

namespace {

namespace chrono = std::chrono;

constexpr int LAST_YEAR = 9999;
constexpr chrono::sys_days ZERO_DATE = chrono::year(1) / 1 / 1;

constexpr int64_t TicksAt(chrono::sys_days date) {
    return (date - ZERO_DATE).count() * TimeSpan::TICKS_PER_DAY;
}

// One tick before the year 10000 would begin.
constexpr int64_t LAST_TICK = TicksAt(chrono::year(LAST_YEAR + 1) / 1 / 1) - 1;

DateTime AtTick(int64_t ticks) {
    DateTime moment;
    moment.ticks = std::clamp<int64_t>(ticks, 0, LAST_TICK);
    return moment;
}

chrono::sys_days DayOf(DateTime moment) {
    // The ticks are clamped first, as the field is open to any number. They are then not negative,
    // so the division rounds down to the day.
    return ZERO_DATE + chrono::days(AtTick(moment.ticks).ticks / TimeSpan::TICKS_PER_DAY);
}

chrono::year_month_day CalendarDate(DateTime moment) {
    return DayOf(moment);
}

bool Within(int value, int least, int most) {
    return value >= least && value <= most;
}

}  // namespace

TimeSpan TimeSpan::FromDays(double days) {
    return FromSeconds(days * 86400);
}

TimeSpan TimeSpan::FromSeconds(double seconds) {
    constexpr int64_t LONGEST = LAST_TICK / TICKS_PER_SECOND + 1;
    // Whole seconds and the rest are scaled apart: a double can't hold the ticks of a Unix time exactly.
    double whole = 0;
    const double rest = std::modf(std::clamp<double>(seconds, -LONGEST, LONGEST), &whole);
    // Both parts carry the sign: -1.5 seconds splits into -1 and -0.5, which makes -10,000,000 -
    // 5,000,000 = -15,000,000 ticks.
    return {Truncate<int64_t>(whole) * TICKS_PER_SECOND + RoundHalfEven(rest * TICKS_PER_SECOND)};
}

double TimeSpan::TotalSeconds() const {
    return static_cast<double>(ticks / TICKS_PER_SECOND) +
           static_cast<double>(ticks % TICKS_PER_SECOND) / TICKS_PER_SECOND;
}

std::string TimeSpan::ToString() const {
    // The parts of a negative span are all negative, so the sign is written once and the parts
    // without it: -90 minutes is "-01:30:00".
    std::string text = ticks < 0 ? "-" : "";
    if (Days() != 0) text += std::to_string(std::abs(Days())) + ".";
    return text + Text::Fill("{0:D2}:{1:D2}:{2:D2}", std::abs(Hours()), std::abs(Minutes()), std::abs(Seconds()));
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    // DaysInMonth comes first and itself raises for a wrong year or month, so the date below is
    // built from checked numbers.
    if (!Within(day, 1, DaysInMonth(year, month)) || !Within(hour, 0, 23) || !Within(minute, 0, 59) ||
        !Within(second, 0, 59)) {
        throw std::out_of_range("No such day or time of day");
    }
    ticks =
        TicksAt(chrono::year(year) / month / day) + ((hour * 60 + minute) * 60 + second) * TimeSpan::TICKS_PER_SECOND;
}

DateTime DateTime::UnixEpoch() {
    // A default sys_days is 1970-01-01, which lies 719,162 days after the zero date.
    return AtTick(TicksAt(chrono::sys_days()));
}

DateTime DateTime::UtcNow() {
    using Ticks = chrono::duration<int64_t, std::ratio<1, TimeSpan::TICKS_PER_SECOND>>;
    return UnixEpoch() + TimeSpan{chrono::floor<Ticks>(chrono::system_clock::now().time_since_epoch()).count()};
}

int DateTime::DaysInMonth(int year, int month) {
    if (!Within(year, 1, LAST_YEAR) || !Within(month, 1, 12)) throw std::out_of_range("No such year or month");
    return static_cast<int>(unsigned{(chrono::year(year) / month / chrono::last).day()});
}

int DateTime::Year() const {
    return int{CalendarDate(*this).year()};
}

int DateTime::Month() const {
    return static_cast<int>(unsigned{CalendarDate(*this).month()});
}

int DateTime::Day() const {
    return static_cast<int>(unsigned{CalendarDate(*this).day()});
}

DayOfWeek DateTime::Weekday() const {
    // Both count from Sunday as 0, so the order of DayOfWeek must not change.
    return static_cast<DayOfWeek>(chrono::weekday(DayOf(*this)).c_encoding());
}

DateTime DateTime::AddYears(int years) const {
    return AddMonths(int64_t{years} * 12);
}

DateTime DateTime::AddMonths(int64_t months) const {
    // Months since a year 0, with January as 0: March 2024 is 2024 * 12 + 2 = 24290.
    const int64_t count = Year() * 12 + (Month() - 1) + months;
    // Less than 12 lies before the year 1 and gives the zero date. Past this line the count is
    // positive, so the division and the remainder below are plain.
    if (count < 12) return {};
    if (count / 12 > LAST_YEAR) return AtTick(LAST_TICK);
    const int year = static_cast<int>(count / 12);
    const int month = static_cast<int>(count % 12) + 1;
    // A day that the month lacks becomes its last: January 31, 2024 plus one month is February 29,
    // at the same time of day.
    return DateTime(year, month, std::min(Day(), DaysInMonth(year, month))) + TimeOfDay();
}

std::string DateTime::ToString() const {
    return Text::Fill("{0:D4}-{1:D2}-{2:D2} {3}", Year(), Month(), Day(), TimeOfDay().ToString());
}

DateTime operator+(DateTime moment, TimeSpan span) {
    // Both operands are cut to the calendar's length before they are added. Each is then at most
    // about 3.2e18, so the sum fits in 64 bits and the outer AtTick can bring it back into range.
    return AtTick(AtTick(moment.ticks).ticks + std::clamp(span.ticks, -LAST_TICK, LAST_TICK));
}
