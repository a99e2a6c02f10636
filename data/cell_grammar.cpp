/*
 * Turns the text of one cell into a number, list, enumeration value, item, stat change or date.
 * The strict number parsers do the basic work: the lenient ones answer an empty cell themselves
 * and pass the rest on, and the lists cut their text into pieces and hand those over. Items and
 * stat changes share one JSON reader, with small pickers on top for the first or last element.
 * Nothing is kept between calls, and a text of the wrong form leaves as a CellError whose kind
 * decides how a row's guard treats it.
 */
#include "data/cell_grammar.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

#include "base/json.h"
#include "base/log.h"
#include "base/numbers.h"
#include "base/text.h"
#include "data/cell_error.h"

namespace GameData {

namespace {

using Kind = CellError::Kind;

[[noreturn]] void Fail(Kind kind, std::string_view pattern, std::string_view text) {
    throw CellError(kind, Text::Fill(pattern, text));
}

bool IsSignAndDigits(std::string_view text) {
    text = Text::Trim(text);
    if (text.starts_with('+') || text.starts_with('-')) text.remove_prefix(1);
    return !text.empty() && text.find_first_not_of("0123456789") == std::string_view::npos;
}

template <class Integer>
Integer StrictInteger(std::string_view text) {
    if (const std::optional<Integer> number = Text::Parse<Integer>(text)) return *number;
    // Sign and digits that still don't parse are taken as an overflow: "3000000000" as int32_t is
    // Range, while "1.5" is Format.
    if (IsSignAndDigits(text)) Fail(Kind::Range, "'{0}' is out of range", text);
    Fail(Kind::Format, "'{0}' is not an integer", text);
}

float WithoutPercentSigns(std::string_view text) {
    return StrictFloat(Text::Replace(text, "%", ""));
}

// The brackets of a list are whatever stands first and last.
std::string_view WithoutBrackets(std::string_view text) {
    // With fewer than two characters the size() - 2 below would wrap round. "[]" passes and leaves
    // an empty text.
    if (text.size() < 2) Fail(Kind::Shape, "'{0}' is not a list", text);
    return text.substr(1, text.size() - 2);
}

int32_t Bits(const std::vector<int>& positions) {
    uint32_t bits = 0;
    // The mask keeps the shift within 32 bits, so position 33 lands on bit 1. Positions 1 and 3
    // give 2 | 8 = 10, and a repeated position changes nothing.
    for (int position : positions) bits |= 1u << (position & 31);
    return static_cast<int32_t>(bits);
}

// One element for each member of a JSON object, made from its key and the text of its value.
template <class Element, class Make>
std::vector<Element> FromJsonObject(std::string_view text, Make make) {
    if (text.empty()) return {};
    const std::optional<Json> json = Json::Parse(std::string(text));
    if (!json || !json->IsObject()) Fail(Kind::Shape, "'{0}' is not a JSON object", text);
    std::vector<Element> elements;
    // The value goes on as text, so 500 and "10%" in one object take the same path.
    for (const auto& [key, value] : json->Members()) elements.push_back(make(key, value.AsText()));
    return elements;
}

template <class Element>
Element First(const std::vector<Element>& elements, std::string_view text) {
    if (elements.empty()) Fail(Kind::Shape, "'{0}' has no first element", text);
    return elements.front();
}

int32_t OneEnumNumber(const EnumTable& table, std::string_view text, Letters letters) {
    const std::string_view name = Text::Trim(text);
    const std::optional<int32_t> number = Text::Parse<int32_t>(name);
    // A number is looked up among the members' values, not just cast, so one that no member has
    // fails like an unknown name.
    if (const EnumTable::Member* member = number ? table.Find(*number) : table.Find(name)) return member->value;
    if (letters == Letters::AnyCase) {
        // This runs only after the exact look-up has failed, so an exact spelling wins over one
        // that differs in case.
        for (const EnumTable::Member& member : table.Members()) {
            if (Text::Lower(member.name) == Text::Lower(name)) return member.value;
        }
    }
    throw CellError(Kind::Name, Text::Fill("'{0}' is no value of {1}", text, table.Name()));
}

}  // namespace

int GetIntFromString(std::string_view text) {
    return text.empty() ? 0 : StrictInt(text);
}

int64_t GetLongFromString(std::string_view text) {
    return text.empty() ? 0 : StrictLong(text);
}

float GetFloatFromString(std::string_view text) {
    return text.empty() ? 0 : StrictFloat(text);
}

int StrictInt(std::string_view text) {
    return StrictInteger<int32_t>(text);
}

int64_t StrictLong(std::string_view text) {
    return StrictInteger<int64_t>(text);
}

float StrictFloat(std::string_view text) {
    const std::optional<double> wide = Text::Parse<double>(text);
    // Reading as a double first tells the two failures apart: "1e300" is a finite number that
    // doesn't fit a float, so it is Range, while an infinity or a word is Format.
    if (!wide || !std::isfinite(*wide)) Fail(Kind::Format, "'{0}' is not a number", text);
    const std::optional<float> number = Text::Parse<float>(text);
    if (!number) Fail(Kind::Range, "'{0}' is out of range", text);
    return *number;
}

int MinutesAsSeconds(std::string_view text) {
    return WrapMul(GetIntFromString(text), 60);
}

// Multiplying by 0.01 here and dividing by 100 below differ in the last bit, and battles show it.
float GetFloatFromPercentOrValueString(std::string_view text) {
    // The sign must be the very last character. With a blank after it the text goes to StrictFloat
    // as it is.
    return text.ends_with('%') ? WithoutPercentSigns(text) * 0.01f : StrictFloat(text);
}

float GetProbFromString(std::string_view text) {
    return text.empty() ? 0 : WithoutPercentSigns(text) / 100;
}

bool IsOne(std::string_view text) {
    return GetIntFromString(text) == 1;
}

bool StrictIsOne(std::string_view text) {
    return StrictInt(text) == 1;
}

bool IsFilled(std::string_view text) {
    return !text.empty();
}

std::vector<int> GetIntListFromString(std::string_view text) {
    if (text.empty()) return {};
    std::vector<int> numbers;
    // For "[]" the split still yields one empty piece, which StrictInt refuses.
    for (std::string_view piece : Text::Split(WithoutBrackets(text), ',')) numbers.push_back(StrictInt(piece));
    return numbers;
}

std::vector<std::string> GetStringListFromString(std::string_view text) {
    if (text.empty()) return {};
    // The blanks must go first, because WithoutBrackets drops the outermost characters whatever
    // they are: " [a]" would lose the blank and keep the bracket.
    const std::string_view inside = WithoutBrackets(Text::Trim(text));
    if (inside.empty()) return {};
    std::vector<std::string> texts;
    for (std::string_view piece : Text::Split(inside, ',')) {
        // The split comes before the quotes are dropped, so a comma inside quotes still separates:
        // ["a,b"] gives a and b.
        texts.emplace_back(Text::Trim(Text::Replace(piece, "\"", "")));
    }
    return texts;
}

int FirstInt(std::string_view text) {
    return First(GetIntListFromString(text), text);
}

Tier TierList(std::string_view text) {
    if (text.empty()) throw CellError(Kind::Shape, "At least one tier is needed");
    return Tier{Bits(GetIntListFromString(text))};
}

Week Weekdays(std::string_view text) {
    const std::vector<int> days = GetIntListFromString(text);
    // The entries are counted, not compared, so repeated days count towards the seven. Otherwise
    // "[1,3]" gives 2 | 8 = 10.
    return days.size() == 7 ? Week::ALL : Week{Bits(days)};
}

ClassType GetClassTypeFromString(std::string_view text) {
    return text.empty() ? ClassType::NONE : EnumName<ClassType>(text);
}

BalanceInfo GetBalanceInfosFromString(std::string_view text) {
    if (text.empty()) return {};
    const std::vector<std::string> shares = GetStringListFromString(text);
    if (shares.size() < 2) Fail(Kind::Shape, "'{0}' is not a pair of shares", text);
    // "[80%,120%]" gives 0.8 and 1.2. Shares after the second are ignored.
    return {GetProbFromString(shares[0]), GetProbFromString(shares[1])};
}

std::vector<ItemInfo> GetItemInfosFromString(std::string_view text) {
    return FromJsonObject<ItemInfo>(
        text, [](std::string_view rcode, std::string_view amount) { return ItemInfo(rcode, StrictInt(amount)); });
}

ItemInfo GetItemInfoFromString(std::string_view text) {
    // The empty cell is answered here because First would raise an error for it, as it does for
    // "{}".
    if (text.empty()) return {};
    const std::vector<ItemInfo> items = GetItemInfosFromString(text);
    if (items.size() > 1) {
        Log::Error("해당 리스트에 인스턴스가 1개 이상 존재합니다. GetItemInfosFromString 함수를 사용하세요");
    }
    return First(items, text);
}

ItemInfo FirstItem(std::string_view text) {
    return First(GetItemInfosFromString(text), text);
}

ItemInfo FirstItemIfAny(std::string_view text) {
    const std::vector<ItemInfo> items = GetItemInfosFromString(text);
    return items.empty() ? ItemInfo() : items.front();
}

std::vector<DeltaStat> GetDeltaStatFromString(std::string_view text) {
    return FromJsonObject<DeltaStat>(
        text, [](std::string_view stat, std::string_view value) { return DeltaStat(stat, value); });
}

DeltaStat FirstDeltaStat(std::string_view text) {
    return First(GetDeltaStatFromString(text), text);
}

DeltaStat LastDeltaStatIfAny(std::string_view text) {
    const std::vector<DeltaStat> changes = GetDeltaStatFromString(text);
    return changes.empty() ? DeltaStat() : changes.back();
}

int64_t GetDateTimeBinaryFromString(std::string_view text) {
    if (text.empty()) return 0;
    const std::vector<std::string_view> pieces = Pieces(text, '-', 2);
    // "03-01" is 31 + 28 = 59 days, or 5097600 seconds. As 1970 is no leap year, "02-29" fails in
    // CalendarDay.
    return UtilityTime::ConvertToUnixTimestamp(CalendarDay(1970, StrictInt(pieces[0]), StrictInt(pieces[1])));
}

std::vector<std::string_view> Pieces(std::string_view text, char separator, size_t at_least) {
    std::vector<std::string_view> pieces = Text::Split(text, separator);
    // Extra pieces are no failure and are returned too. All are views into the caller's text and
    // must not outlive it.
    if (pieces.size() < at_least) {
        throw CellError(Kind::Shape, Text::Fill("'{0}' needs {1} pieces joined by '{2}'", text, at_least,
                                                std::string(1, separator)));
    }
    return pieces;
}

DateTime CalendarDay(int year, int month, int day) {
    try {
        return {year, month, day};
    } catch (const std::out_of_range&) {
        // Changed to a CellError, the failure can be given its cell's place and be caught by a
        // row's guard.
        throw CellError(Kind::Range, Text::Fill("The calendar has no day {0}-{1:D2}-{2:D2}", year, month, day));
    }
}

int32_t EnumNumber(const EnumTable& table, std::string_view text, Letters letters, bool is_flags) {
    if (!is_flags) return OneEnumNumber(table, text, letters);
    int32_t flags = 0;
    // Each piece must be a member by itself: "1,4" gives 5 when 1 and 4 are members, but "5" fails
    // unless some member has that value.
    for (std::string_view name : Text::Split(text, ',')) flags |= OneEnumNumber(table, name, letters);
    return flags;
}

}  // namespace GameData
