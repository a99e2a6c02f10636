// Numbers as text. A number is first written out in decimal digits and rounded there, so 2.675f shows as 2.68.
#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/text.h"

namespace Text {
namespace {

// The value 0.digits * 10^point.
struct Decimal {
    bool is_negative = false;
    std::string digits;
    // 1234.5 has the digits "12345" and point 4; 0.05 has "5" and point -1.
    int point = 0;

    // Positions outside the stored digits read as '0', so zeros at either end need not be stored.
    char DigitAt(int index) const { return index >= 0 && index < std::ssize(digits) ? digits[index] : '0'; }
};

// What a format asks for.
struct Layout {
    std::string_view prefix = "";
    std::string_view suffix = "";
    int least_whole_digits = 1;
    int least_decimals = 0;
    int most_decimals = 0;
    bool has_groups = false;
    bool is_percent = false;
};

// More decimals than a double with 15 significant digits can have, so Round cuts nothing off.
constexpr int ALL_DECIMALS = 400;

template <std::integral Integer>
Decimal ToDecimal(Integer number) {
    Decimal decimal{.digits = std::to_string(number)};
    // The sign is taken off the text, not the number, because the smallest int64_t has no positive
    // counterpart.
    decimal.is_negative = std::erase(decimal.digits, '-') > 0;
    decimal.point = static_cast<int>(decimal.digits.size());
    return decimal;
}

template <std::floating_point Real>
Decimal ToDecimal(Real number) {
    // The number must be finite, which Append checks beforehand. 1234.5f is written as
    // "1.234500e+03", which gives the digits "1234500" and point 3 + 1 = 4. Parse accepts the plus
    // sign of the exponent.
    constexpr int SIGNIFICANT = std::same_as<Real, float> ? 7 : 15;
    char buffer[32];
    char* end =
        std::to_chars(buffer, std::end(buffer), std::abs(number), std::chars_format::scientific, SIGNIFICANT - 1).ptr;
    char* exponent = std::find(buffer, end, 'e');
    Decimal decimal{number < 0, std::string(buffer, exponent), *Parse<int32_t>({exponent + 1, end}) + 1};
    std::erase(decimal.digits, '.');
    return decimal;
}

// 1.25 to one decimal keeps two digits; the next is '5', so "12" becomes "13". If the cut lies
// before a gap of zeros, the digit there reads '0' and nothing goes up.
void Round(Decimal& decimal, int decimals) {
    const int kept = decimal.point + decimals;
    if (kept >= std::ssize(decimal.digits)) return;
    const bool goes_up = decimal.DigitAt(kept) >= '5';
    decimal.digits.resize(std::max(kept, 0));
    if (!goes_up) return;

    while (decimal.digits.ends_with('9')) decimal.digits.pop_back();
    // Each kept digit was a nine, or none was kept, so the carry needs a new place in front: 9.99
    // to one decimal becomes "1" with point 2, which is 10.
    if (decimal.digits.empty()) {
        decimal.digits.push_back('0');
        ++decimal.point;
    }
    ++decimal.digits.back();
}

// A letter and a count, such as "D2".
std::optional<Layout> ReadLetterFormat(std::string_view format) {
    const std::optional<uint32_t> given = Parse<uint32_t>(format.substr(1));
    // Needs a format that is not empty. Anything but a letter with at most two digits is left for
    // the picture reader.
    if (format.size() > 3 || (format.size() > 1 && !given)) return std::nullopt;
    const int decimals = static_cast<int>(given.value_or(2));
    switch (Upper(format).front()) {
        // At least one digit, so "D0" still shows a zero.
        case 'D': return Layout{.least_whole_digits = static_cast<int>(std::max(given.value_or(1), 1u))};
        case 'F': return Layout{.least_decimals = decimals, .most_decimals = decimals};
        case 'N': return Layout{.least_decimals = decimals, .most_decimals = decimals, .has_groups = true};
        default: return std::nullopt;
    }
}

// A picture of the result, such as "#,##0.0#%": '0' is a digit that always shows, '#' one that may.
Layout ReadPictureFormat(std::string_view format) {
    // Without any picture character both ends fall on the format's size, and the whole format
    // becomes the prefix.
    const size_t start = std::min(format.find_first_of("#0."), format.size());
    const size_t end = std::min(format.find_first_not_of("#0.,", start), format.size());
    const std::string_view picture = format.substr(start, end - start);
    const std::string_view whole = picture.substr(0, picture.find('.'));
    // Skips the point; without one the fraction is empty.
    const std::string_view fraction = picture.substr(std::min(whole.size() + 1, picture.size()));
    return {.prefix = format.substr(0, start),
            .suffix = format.substr(end),
            .least_whole_digits = static_cast<int>(std::ranges::count(whole, '0')),
            .least_decimals = static_cast<int>(std::ranges::count(fraction, '0')),
            .most_decimals = static_cast<int>(fraction.size()),
            .has_groups = whole.find(',') != std::string_view::npos,
            .is_percent = format.find('%') != std::string_view::npos};
}

Layout ReadFormat(std::string_view format) {
    if (format.empty()) return {.most_decimals = ALL_DECIMALS};
    if (const std::optional<Layout> layout = ReadLetterFormat(format)) return *layout;
    return ReadPictureFormat(format);
}

void AppendDecimal(std::string& text, Decimal decimal, const Layout& layout) {
    // Moves the point instead of multiplying, so no new rounding error arises. It precedes Round
    // because the decimals count in the percentage: 0.125 becomes 12.5.
    if (layout.is_percent) decimal.point += 2;
    Round(decimal, layout.most_decimals);
    while (decimal.digits.ends_with('0')) decimal.digits.pop_back();
    // A number that rounds to nothing loses its sign too, so -0.001 with "F2" shows as 0.00.
    if (decimal.digits.empty()) decimal = {};

    if (decimal.is_negative) text += '-';
    text += layout.prefix;
    // Counts the whole digits still to write. 7 with "D2" starts at 2, reads position -1 as '0',
    // then writes the 7.
    for (int left = std::max(decimal.point, layout.least_whole_digits); left > 0; --left) {
        text += decimal.DigitAt(decimal.point - left);
        // A comma follows when a multiple of three digits remains: 1234567 gets one at 7 and at 4.
        if (layout.has_groups && left > 1 && left % 3 == 1) text += ',';
    }
    // The difference is negative for 1200, stored as "12" with point 4; the least count then wins.
    const int decimals = std::max(static_cast<int>(decimal.digits.size()) - decimal.point, layout.least_decimals);
    if (decimals > 0) text += '.';
    for (int i = 0; i < decimals; ++i) text += decimal.DigitAt(decimal.point + i);
    text += layout.suffix;
}

void Append(std::string& text, std::string_view value, std::string_view) {
    text += value;
}

template <class Number>
void Append(std::string& text, Number number, std::string_view format) {
    if (std::isfinite(number)) {
        AppendDecimal(text, ToDecimal(number), ReadFormat(format));
    } else {
        // Infinities and NaN have no digits to lay out, so the format is ignored.
        text += std::isnan(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
    }
}

}  // namespace

void Argument::AppendTo(std::string& text, std::string_view format) const {
    std::visit([&](auto value) { Append(text, value, format); }, m_value);
}

std::string Format(Argument number, std::string_view format) {
    std::string text;
    number.AppendTo(text, format);
    return text;
}

}  // namespace Text
