// The forms in which designers write cells. Each parser takes a cell's text and raises a CellError when the text is
// not of its form. They run while the export is converted; the asset holds the parsed values.
//
// Numbers may have a sign and blanks around them. A form is "strict" when it does not take an empty cell for 0.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/utility_time.h"
#include "data/delta_stat.h"
#include "data/item_info.h"

namespace GameData {

// "12"; empty is 0.
int GetIntFromString(std::string_view text);
int64_t GetLongFromString(std::string_view text);
// "1.5" or "2e3"; empty is 0.
float GetFloatFromString(std::string_view text);

// The same three, but an empty cell fails.
int StrictInt(std::string_view text);
int64_t StrictLong(std::string_view text);
float StrictFloat(std::string_view text);

// "30" is 1800; empty is 0.
int MinutesAsSeconds(std::string_view text);

// "35%" is 35 × 0.01 and "35" is 35; an empty cell fails.
float GetFloatFromPercentOrValueString(std::string_view text);
// "35%" and "35" are both 35 / 100; empty is 0.
float GetProbFromString(std::string_view text);

// Three kinds of flag: the integer 1 (empty is false), the same but strict, and any text at all.
bool IsOne(std::string_view text);
bool StrictIsOne(std::string_view text);
bool IsFilled(std::string_view text);

// "[1,2,3]"; an empty cell has no elements, but "[]" fails.
std::vector<int> GetIntListFromString(std::string_view text);
// [a,"b"]; an empty cell and "[]" have no elements.
std::vector<std::string> GetStringListFromString(std::string_view text);
// The first element of an integer list, which must have one.
int FirstInt(std::string_view text);
// "[1,3]" is bits 1 and 3; an empty cell fails.
Tier TierList(std::string_view text);
// "[1,3]" is Monday and Wednesday. Any seven days are ALL and nothing else; an empty cell is no day.
Week Weekdays(std::string_view text);

// A class's name; empty is NONE.
ClassType GetClassTypeFromString(std::string_view text);
// "[80%,120%]", attack first; empty is two zeros.
BalanceInfo GetBalanceInfosFromString(std::string_view text);

// {"GOLD:0":1000,"DIA:0":5}, in the order written; an empty cell has no items.
std::vector<ItemInfo> GetItemInfosFromString(std::string_view text);
// The only item of such a list. An empty cell is the empty item, further items are logged, and "{}" fails.
ItemInfo GetItemInfoFromString(std::string_view text);
// The first item of such a list, which must have one.
ItemInfo FirstItem(std::string_view text);
// The first item of such a list, or the empty item.
ItemInfo FirstItemIfAny(std::string_view text);

// {"AP":"10%","HP":500}, in the order written; an empty cell has no changes.
std::vector<DeltaStat> GetDeltaStatFromString(std::string_view text);
// The first change of such a list, which must have one.
DeltaStat FirstDeltaStat(std::string_view text);
// The last change of such a list, or no change.
DeltaStat LastDeltaStatIfAny(std::string_view text);

// "03-01" is the seconds from the start of 1970 to that day of 1970; empty is 0.
int64_t GetDateTimeBinaryFromString(std::string_view text);

// For forms that are made of others:

// The pieces of a text between separators; fewer than `at_least` fail.
std::vector<std::string_view> Pieces(std::string_view text, char separator, size_t at_least);
// Midnight of a day, which must be in the calendar.
DateTime CalendarDay(int year, int month, int day);

// The value that a text names, or numbers; blanks around it don't count. Flags take several, with commas between.
enum class Letters { ExactCase, AnyCase };
int32_t EnumNumber(const EnumTable& table, std::string_view text, Letters letters, bool is_flags);

template <NamedEnum E>
E EnumName(std::string_view text, Letters letters = Letters::ExactCase) {
    return E{EnumNumber(EnumTableOf<E>(), text, letters, FlagEnum<E>)};
}

}  // namespace GameData
