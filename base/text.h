// Rules for texts. All texts are UTF-8, and nothing here depends on the device's language.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/enum.h"

namespace Text {

// The character that stands in for bytes that are not UTF-8.
inline constexpr char32_t REPLACEMENT = U'\uFFFD';

// Takes the first character off a text that is not empty.
char32_t TakeCharacter(std::string_view& text);
// Whether all bytes of the text belong to well-formed characters.
bool IsUtf8(std::string_view text);
// Adds one character to the end.
void AppendCharacter(std::string& text, char32_t character);
// A text as 16-bit units, and back. Half of a pair gives the replacement character.
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);
// The length in 16-bit units, the measure of every limit on what a player types.
size_t Utf16Length(std::string_view text);
// The longest start of the text that has at most so many 16-bit units. No character is cut in two.
std::string_view Utf16Prefix(std::string_view text, size_t units);

// Whether a character is white space in any script.
bool IsSpace(char32_t character);
// The text without white space at both ends.
std::string_view Trim(std::string_view text);
// The pieces between separators, empty ones included. They point into the text.
std::vector<std::string_view> Split(std::string_view text, char separator);
// The text with every occurrence of `from` replaced.
std::string Replace(std::string_view text, std::string_view from, std::string_view to);
// The text with its Latin letters in one case.
std::string Lower(std::string_view text);
std::string Upper(std::string_view text);

// The pieces with a separator between each two.
template <class Texts>
std::string Join(const Texts& pieces, std::string_view separator) {
    std::string joined;
    std::string_view gap;
    for (const auto& piece : pieces) {
        joined.append(gap).append(piece);
        gap = separator;
    }
    return joined;
}

// The decimal number that fills the whole text, but for white space around it and a plus sign. None when it is
// anything else or does not fit. For int32_t, uint32_t, int64_t, uint64_t, float and double.
template <class Number>
std::optional<Number> Parse(std::string_view text);

// One value on its way into a text: a text, a flag, a number, or an enumeration value, which shows as its name.
class Argument {
public:
    template <std::convertible_to<std::string_view> T>
    Argument(const T& text) : m_value(std::string_view(text)) {}
    template <std::signed_integral T>
    Argument(T number) : m_value(int64_t{number}) {}
    template <std::unsigned_integral T>
    Argument(T number) : m_value(uint64_t{number}) {}
    template <NamedEnum E>
    Argument(E value) : Argument(NameOf(value).empty() ? Argument(NumberOf(value)) : Argument(NameOf(value))) {}
    Argument(bool flag) : m_value(std::string_view(flag ? "True" : "False")) {}
    Argument(char) = delete;
    Argument(float number) : m_value(number) {}
    Argument(double number) : m_value(number) {}

    // Adds the value to a text. Only numbers heed the format; see Format.
    void AppendTo(std::string& text, std::string_view format) const;

private:
    std::variant<std::string_view, int64_t, uint64_t, float, double> m_value;
};

// A number as text. A float counts with 7 significant digits, a double with 15; halves round away from zero.
//
//     ""       1234.5      "D2"  07         "0.##"   1.5      "#,##0"  1,235
//     "F2"     1234.50     "N0"  1,235      "00"     07       "0.##%"  12.5%
std::string Format(Argument number, std::string_view format = {});

// Fills the places "{0}", "{1:D2}", ... of a pattern in one pass, so an argument is never taken for a pattern. A
// place without an argument stays as it is; "{{" and "}}" give one brace.
std::string FillFrom(std::string_view pattern, std::span<const Argument> arguments);

template <class... Arguments>
std::string Fill(std::string_view pattern, const Arguments&... arguments) {
    return FillFrom(pattern, std::initializer_list<Argument>{Argument(arguments)...});
}

}  // namespace Text
