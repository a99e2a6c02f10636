/*
 * Turns schedule cells or a DateTime into year, month and day, leaving 0 in the parts that a cell
 * does not give.
 */
#include "data/event_time.h"

#include <vector>

#include "base/date_time.h"
#include "data/cell_grammar.h"

namespace GameData {

EventTime::EventTime(const DateTime& date) : EventTime(date.Year(), date.Month(), date.Day()) {}

EventTime EventTime::FullDate(std::string_view text) {
    if (text.empty()) return {};
    const std::vector<std::string_view> pieces = Pieces(text, '-', 3);
    return {StrictInt(pieces[0]), StrictInt(pieces[1]), StrictInt(pieces[2])};
}

EventTime EventTime::MonthAndDay(std::string_view text) {
    if (text.empty()) return {};
    const std::vector<std::string_view> pieces = Pieces(text, '-', 2);
    // "03-05" becomes {0, 3, 5}, which compares less than any date with a positive year.
    return {0, GetIntFromString(pieces[0]), GetIntFromString(pieces[1])};
}

EventTime EventTime::Days(std::string_view text) {
    return {0, 0, GetIntFromString(text)};
}

}  // namespace GameData
