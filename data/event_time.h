// The dates of the schedules.
#pragma once

#include <compare>

#include "base/record.h"

struct DateTime;

namespace GameData {

// A day of the calendar; earlier days compare less. The year 0 marks a date that is not set, or that has only a month
// and a day; with the month 0 too, `day` is a length in days.
struct EventTime {
    RECORD(EventTime);

    EventTime() = default;
    EventTime(int year, int month, int day) : year(year), month(month), day(day) {}
    explicit EventTime(const DateTime& date);

    // "2020-03-05", and "03-05" in the year 0. An empty cell gives three zeros.
    static EventTime FullDate(std::string_view text);
    static EventTime MonthAndDay(std::string_view text);
    // "14" as a length.
    static EventTime Days(std::string_view text);

    auto operator<=>(const EventTime&) const = default;

    int FIELD(year);
    int FIELD(month);
    int FIELD(day);
};

}  // namespace GameData
