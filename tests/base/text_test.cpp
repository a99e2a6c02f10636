/*
 * Pins down how UTF-8 text is counted in UTF-16 units, cut, trimmed, parsed and filled in. The
 * tests share no state, so they can run in any order. Broken bytes and placeholders without an
 * argument are to be counted or kept, not rejected.
 */
#include "base/text.h"

#include <gmock/gmock.h>

namespace {

TEST(Text, CountsAndCutsInUtf16Units) {
    EXPECT_EQ(Text::Utf16Length("a한😀"), 4u);
    // The units are 1 + 1 + 2, so a cut at 3 would split the emoji's surrogate pair and drops it
    // whole.
    EXPECT_EQ(Text::Utf16Prefix("a한😀", 3), "a한");
    EXPECT_EQ(Text::Utf16Prefix("a한😀", 4), "a한😀");
    EXPECT_EQ(Text::Utf16Length("\xE2\x82z\xFF"), 3u);
}

TEST(Text, CharactersSurviveTheRoundTrip) {
    // These are the ends of each UTF-8 length, and the literal's closing null joins the loop as
    // one more character.
    for (const char32_t character : U"\x7F\x80\x7FF\x800\xFFFF\x10000\x10FFFF") {
        std::string text;
        Text::AppendCharacter(text, character);
        std::string_view rest = text;
        EXPECT_EQ(Text::TakeCharacter(rest), character);
        EXPECT_EQ(rest, "");
    }
}

TEST(Text, TrimsSpaceOfEveryScript) {
    EXPECT_EQ(Text::Trim("\u3000 a 한\t\u00A0\n"), "a 한");
    EXPECT_EQ(Text::Trim(" \r\n"), "");
    EXPECT_EQ(Text::Trim("a \x80"), "a \x80");
}

TEST(Text, ParsesWholeNumbersOnly) {
    EXPECT_EQ(Text::Parse<int32_t>(" +12 "), 12);
    EXPECT_EQ(Text::Parse<float>("-1.5e1"), -15.0f);
    for (const char* text : {"", "1x", "1.0", "+-1", "2147483648"}) EXPECT_FALSE(Text::Parse<int32_t>(text)) << text;
    EXPECT_FALSE(Text::Parse<float>("nan"));
}

TEST(Text, FormatsNumbers) {
    // 2.675f lies just under 2.675 in binary yet gives 2.68, so rounding has to go by the short
    // decimal form.
    const struct {
        Text::Argument number;
        const char* format;
        const char* expected;
    } cases[] = {
        {0, "", "0"},
        {INT64_MIN, "", "-9223372036854775808"},
        {0.1f + 0.2f, "", "0.3"},
        {0.00125, "", "0.00125"},
        {7, "D2", "07"},
        {-123, "D2", "-123"},
        {5, "00", "05"},
        {-1234567, "#,##0", "-1,234,567"},
        {0, "#,##0", "0"},
        {999.5, "N0", "1,000"},
        {2.675f, "f2", "2.68"},
        {0.005, "F2", "0.01"},
        {-0.001, "0.##", "0"},
        {9.996f, "0.##", "10"},
        {0.125f, "#0.##%", "12.5%"},
        {0.0f, "0.##%", "0%"},
    };
    for (const auto& one : cases) EXPECT_EQ(Text::Format(one.number, one.format), one.expected) << one.format;
}

TEST(Text, FillTakesDataAsData) {
    // The inserted "{1}" is not searched for placeholders again.
    EXPECT_EQ(Text::Fill("{1:D2}:{0} {0}", "{1}", 5), "05:{1} {1}");
    EXPECT_EQ(Text::Fill("{0} {1} {name} {} {{0}} {", true), "True {1} {name} {} {0} {");
}

TEST(Text, FillChoosesTheKoreanParticleThatFits) {
    const auto fill = [](auto value) { return Text::Fill("{0}을(를) {0}이(가) {0}은(는) {0}과(와) {0}(으)로", value); };
    EXPECT_EQ(fill("렌"), "렌을 렌이 렌은 렌과 렌으로");
    EXPECT_EQ(fill("골드"), "골드를 골드가 골드는 골드와 골드로");
    // A final ㄹ takes 을 like other consonants but 로 like a vowel.
    EXPECT_EQ(fill("이슬"), "이슬을 이슬이 이슬은 이슬과 이슬로");
    EXPECT_EQ(fill(10), "10을 10이 10은 10과 10으로");
    EXPECT_EQ(fill("Wren"), "Wren을(를) Wren이(가) Wren은(는) Wren과(와) Wren(으)로");
    EXPECT_EQ(fill(""), "을(를) 이(가) 은(는) 과(와) (으)로");
}

}  // namespace
