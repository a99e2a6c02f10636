// The text table, the order of names and the word filter.
#include <algorithm>

#include <gtest/gtest.h>

#include "base/locale_ruler.h"
#include "base/name_order.h"
#include "base/record_json.h"
#include "base/slang_data.h"

namespace {

using Kiln::LANG;

TEST(TextTable, MergesLanguagesAndNamesWhatIsMissing) {
    const auto data = FromJson<Kiln::LocaleStaticData>(R"({"m_l_data": [
        {"m_sheet_name": "UI_TEXT", "m_l_kor_key": [1, 2], "m_l_kor_value": ["하나", "둘"],
         "m_l_eng_key": [1, 3, 100005, 9], "m_l_eng_value": ["one\\ntwo", "", "far"]},
        {"m_sheet_name": "UI_TEXT", "m_l_eng_key": [1], "m_l_eng_value": ["second sheet"]},
        {"m_sheet_name": "SERVER", "m_l_eng_key": [1], "m_l_eng_value": ["last sheet"]}]})");
    ASSERT_TRUE(data);
    Kiln::LocaleRuler& table = Kiln::LocaleRuler::Shared();
    table.Load(*data, LANG::kor);
    table.Load(*data, LANG::eng);
    table.Load(*data, LANG::max);

    EXPECT_EQ(LocaleText(LocaleSheet::UI_TEXT, 1), "one\ntwo");
    EXPECT_EQ(LocaleText(LocaleSheet::UI_TEXT, 2), "둘");
    EXPECT_EQ(LocaleText(LocaleSheet::UI_TEXT, 3), "UI_TEXT : 3");
    EXPECT_EQ(LocaleText(LocaleSheet::UI_TEXT, 9), "UI_TEXT : 9");
    EXPECT_EQ(LocaleText(static_cast<LocaleSheet>(35), 5), "far");
    EXPECT_EQ(LocaleText(static_cast<LocaleSheet>(66), 1), "last sheet");
    EXPECT_EQ(LocaleText(LocaleSheet::NONE, 1), "NONE : 1");
    table.Clear();
}

TEST(Names, StandWherePeopleLookForThem) {
    const std::pair<LANG, std::vector<std::string>> orders[] = {
        {LANG::eng, {"1st Oaks", "elan", "Elan", "Élan", "elm", "Zinnia", "가람", "あひる"}},
        {LANG::kor, {"1st Oaks", "가람", "나무", "elm", "Zinnia"}},
        {LANG::jpn, {"1st Oaks", "elm", "あひる", "アリ", "いぬ", "木"}},
    };
    for (const auto& [language, in_order] : orders) {
        Kiln::LocaleRuler::Shared().Load({}, language);
        std::vector<std::string> names(in_order.rbegin(), in_order.rend());
        std::ranges::stable_sort(names, NameOrder());
        EXPECT_EQ(names, in_order);
    }
}

TEST(WordFilter, FindsTheFirstForbiddenWord) {
    const struct {
        std::vector<std::string> listed;
        std::string text, found;
    } cases[] = {
        {{}, "anything", ""},
        {{"x"}, " x ", ""},
        {{"x"}, "xy", "x"},
        {{"bad"}, "BAD", ""},
        {{"bc", "ax"}, "abcd", "bc"},
        {{"abcd", "bc"}, "abcx", "bc"},
        {{"abcd", "bc"}, "abc", ""},
        {{"aab"}, "aaab", "aab"},
        {{"bad", "worse"}, "so   worse bad", "worse"},
        {{"bad"}, "ba d", ""},
        {{"바보"}, "너는 바보야", "바보"},
        {{"abcd", "bc"}, "abc\u3000x", ""},
        {{"바"}, "바", ""},
        {{"", "bad"}, "so bad", "bad"},
    };
    for (const auto& test : cases) {
        Kiln::PatternNode root;
        root.InsertRange(test.listed);
        EXPECT_EQ(root.FindFirstMatchPattern(test.text), test.found) << test.text;
    }
}

TEST(Slang, AWordOfCountlessLettersFitsTheStack) {
    const std::string word(300'000, 'x');
    Kiln::PatternNode root;
    root.InsertRange({word});
    EXPECT_EQ(root.FindFirstMatchPattern(word), word);
}

}  // namespace
