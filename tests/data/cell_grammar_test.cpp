// The forms of cells, and the two small records that many of them give.
#include "data/cell_grammar.h"

#include <gtest/gtest.h>

#include "tests/data/row_fixtures.h"
#include "tests/support/log_capture.h"

using namespace GameData;

namespace {

// An outcome is the value written as text, or "!" with the kind of failure, so good and bad cells
// share one table. A failed case prints its cell.
void ExpectForm(const auto& parser, Cases cases) {
    for (const Case& one : cases) EXPECT_EQ(Outcome([&] { return parser(one.text); }), one.outcome) << one.text;
}

TEST(CellGrammar, Numbers) {
    // An empty cell is 0, but one of blanks alone is an error, though blanks around a number are
    // dropped. Both ends of the 32-bit range are tried: 2147483648 is one too many.
    ExpectForm(GetIntFromString, {{"", "0"},
                                  {" -7 ", "-7"},
                                  {"+7", "7"},
                                  {"08", "8"},
                                  {"7.5", "!Format"},
                                  {"1,000", "!Format"},
                                  {" ", "!Format"},
                                  {"-", "!Format"},
                                  {"2147483648", "!Range"},
                                  {"-2147483648", "-2147483648"}});
    // The strict forms differ in the empty cell, which they refuse.
    ExpectForm(StrictInt, {{"", "!Format"}});
    ExpectForm(StrictLong, {{"2147483648", "2147483648"}, {"9223372036854775808", "!Range"}});
    ExpectForm(
        GetFloatFromString,
        {{"", "0"}, {" 2.5e2", "250"}, {"1,5", "!Format"}, {"nan", "!Format"}, {"inf", "!Format"}, {"1e39", "!Range"}});
    // Here a number is always a percentage, with or without the sign. The form below divides only
    // when the sign is there, so "35" stays 35.
    ExpectForm(GetProbFromString, {{"", "0"}, {"35", "0.35"}, {"35%", "0.35"}, {"%", "!Format"}});
    ExpectForm(GetFloatFromPercentOrValueString, {{"", "!Format"}, {"35", "35"}, {"35%", "0.35"}});
}

// One form divides by 100 and the other multiplies, which rounds differently in a float. Of the
// whole percentages from 1 to 100, thirty come out unequal, so replacing one form by the other
// would change values in the game data.
TEST(CellGrammar, OnePercentFormDividesAndTheOtherMultiplies) {
    int differing = 0;
    for (int percent = 1; percent <= 100; ++percent) {
        const std::string text = std::to_string(percent) + "%";
        EXPECT_EQ(GetProbFromString(text), static_cast<float>(percent / 100.0));
        differing += GetProbFromString(text) != GetFloatFromPercentOrValueString(text);
    }
    EXPECT_EQ(differing, 30);
}

TEST(CellGrammar, Lists) {
    // Round and square brackets are both accepted. Every place between commas needs a number, so
    // "[]" and "[5,]" fail, while an empty cell is an empty list.
    ExpectForm(GetIntListFromString, {{"", "[]"},
                                      {"[1, 2,3]", "[1,2,3]"},
                                      {"(5,6)", "[5,6]"},
                                      {"[]", "!Format"},
                                      {"[5,]", "!Format"},
                                      {" [1]", "!Format"},
                                      {"5", "!Shape"}});
    // Unlike the numbers, texts allow "[]". Brackets, quotes and the blanks around each text are
    // stripped.
    ExpectForm(GetStringListFromString,
               {{"", "[]"}, {"[]", "[]"}, {R"( [ "a" ,b] )", "[a,b]"}, {"  ", "!Shape"}, {"a", "!Shape"}});
    // Both values are percentages, with or without the sign: 80% is 0.8 and 120 is 1.2. A third
    // value is ignored, but fewer than two fail.
    ExpectForm(GetBalanceInfosFromString,
               {{"", "{0,0}"}, {"[80%,120,7]", "{0.8,1.2}"}, {"[80]", "!Shape"}, {"[]", "!Shape"}});
    // Each number n sets the bit 1 << n: [1,3] gives 2 + 8 = 10. The bits are joined, not added,
    // so [2,2] is still TWO.
    ExpectForm(TierList, {{"[1,3]", "10"}, {"[2,2]", "TWO"}, {"", "!Shape"}});
    // The same bits for days: 2 + 8 + 32 = 42. Seven entries give ALL, even when each of them is
    // 1.
    ExpectForm(Weekdays, {{"[1,3,5]", "42"}, {"[7]", "SUN"}, {"[1,1,1,1,1,1,1]", "ALL"}, {"", "0"}});
}

TEST(CellGrammar, ItemsAndStatChanges) {
    // An amount may be a number or a text that holds one, but must be whole and not empty.
    ExpectForm(GetItemInfosFromString, {{"", "[]"},
                                        {"{}", "[]"},
                                        {R"({"GOLD:0":100,"DIA:0":"5"})", "[GOLD:0*100,DIA:0*5]"},
                                        {R"({"GOLD:0":1.5})", "!Format"},
                                        {R"({"GOLD:0":""})", "!Format"},
                                        {"[1]", "!Shape"},
                                        {"{", "!Shape"}});
    // FirstItem insists on an item, while FirstItemIfAny gives an empty one with the amount 0.
    ExpectForm(FirstItem, {{"", "!Shape"}, {"{}", "!Shape"}});
    ExpectForm(FirstItemIfAny, {{"{}", "*0"}, {R"({"A":1,"B":2})", "A*1"}});
    // A percentage may have a fraction, a plain amount may not. A name that isn't known, such as
    // "cri" in small letters, comes out as AP.
    ExpectForm(GetDeltaStatFromString,
               {{R"({"HP":" 12.5% ","cri":5})", "[HP 12.5%,AP 5]"}, {R"({"HP":10.5})", "!Format"}});
    // The order in the cell counts: the last entry wins.
    ExpectForm(LastDeltaStatIfAny, {{R"({"AP":100,"HP":200})", "HP 200"}, {"", "AP 0"}});

    const LogCapture log;
    // A cell with two items still gives the first. The four cells together log a single error.
    ExpectForm(GetItemInfoFromString,
               {{"", "*0"}, {"{}", "!Shape"}, {R"({"A":1})", "A*1"}, {R"({"A":1,"B":2})", "A*1"}});
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST(CellGrammar, Names) {
    using BattleEngine::AlteredStatusCategory;
    // A number is accepted when it belongs to a member, so "3" is SSR and "7" fails. Letters must
    // match exactly, and several names don't join here.
    ExpectForm([](auto text) { return EnumName<Rarity>(text); },
               {{" SR ", "SR"}, {"3", "SSR"}, {"sr", "!Name"}, {"", "!Name"}, {"7", "!Name"}, {"R,SR", "!Name"}});
    // Flags may be listed and are joined: BUFF is 8, and with GOOD_EFFECT it makes 9. An empty
    // name behind the last comma fails.
    ExpectForm([](auto text) { return NumberOf(EnumName<AlteredStatusCategory>(text, Letters::AnyCase)); },
               {{"buff", "8"}, {"BUFF, good_effect", "9"}, {"INFINITY", "2048"}, {"BUFF,", "!Name"}});
}

TEST(CellGrammar, Dates) {
    // The value is in seconds since the start of a year without a leap day: 1 March is 31 + 28 =
    // 59 days, or 5097600. 29 February is therefore out of range, and the third part of "12-31-9"
    // adds nothing to its 364 days.
    ExpectForm(GetDateTimeBinaryFromString, {{"", "0"},
                                             {"03-01", "5097600"},
                                             {"12-31-9", "31449600"},
                                             {"02-29", "!Range"},
                                             {"03", "!Shape"},
                                             {"03-", "!Format"}});
    // A fourth part, the hour, is dropped, but the first three must be there.
    ExpectForm(EventTime::FullDate, {{"", "{0,0,0}"}, {"2021-07-01-09", "{2021,7,1}"}, {"2021-07", "!Shape"}});
    // The dash is required, while the day behind it may be empty and is then 0.
    ExpectForm(EventTime::MonthAndDay, {{"12-", "{0,12,0}"}, {"12", "!Shape"}});
    // 2h30m is 7200 + 1800 = 9000 seconds. A number without a unit counts for nothing, and hours
    // must come before minutes.
    ExpectForm(
        ExploreInfo::Duration,
        {{"2h30m", "9000"}, {"45m", "2700"}, {"3h", "10800"}, {"90", "0"}, {"h30m", "!Format"}, {"30m2h", "!Format"}});
}

TEST(ItemInfo, SplitsItsRcodeAtTheFirstColon) {
    const auto halves = [](const char* rcode) {
        const ItemInfo item(rcode, 1);
        return Text::Fill("{0}/{1}", item.m_category, item.m_id);
    };
    // Whatever follows the first colon is the id, further colons included. An unknown category
    // becomes NONE but keeps its id.
    ExpectForm(
        halves,
        {{"GOLD:0", "GOLD/0"}, {"gold:0", "NONE/0"}, {"CHAR", "CHAR/"}, {"CHAR:12:3", "CHAR/12:3"}, {"", "NONE/"}});
    EXPECT_EQ(ItemInfo(ItemCategory::DIA, "0", 5), ItemInfo("DIA:0", 5));
}

TEST(ItemInfo, KnowsTheRandomBoxes) {
    std::vector<int> of_characters;
    std::vector<int> of_artifacts;
    // Walks through every category, so a new one that wrongly counts as a box, or a box that no
    // longer does, changes these lists.
    for (ItemCategory category : ValuesOf<ItemCategory>()) {
        if (ItemInfo(category, "1", 1).IsCharRBox()) of_characters.push_back(NumberOf(category));
        if (ItemInfo(category, "1", 1).IsArtiRBox()) of_artifacts.push_back(NumberOf(category));
    }
    EXPECT_EQ(Show(of_characters), "[33,34,35,36,37,56,57,58]");
    EXPECT_EQ(Show(of_artifacts), "[45,46,47,48,49]");
}

TEST(DeltaStat, AppliesAShareOfTheBaseOnlyToAttackAndHp) {
    // Shares are rounded up: 10% of 1234 is 123.4 and gives 124, and 5% of 101 is 5.05 and gives
    // 6.
    EXPECT_EQ(DeltaStat("HP", "10%").GetDeltaAppliedValue(1234), 124);
    EXPECT_EQ(DeltaStat("AP", "5%").GetDeltaAppliedValue(101), 6);
    // For other stats the base plays no part, and 10% is always 1000, a hundred for each percent.
    EXPECT_EQ(DeltaStat("CRI", "10%").GetDeltaAppliedValue(1234), 1000);
    EXPECT_EQ(DeltaStat("AP", "-5").GetDeltaAppliedValue(1234), -5);
    // A percentage is added to the share, 0.5 + 0.1, while a plain amount is raised by it, 10 *
    // 1.5 = 15.
    EXPECT_FLOAT_EQ(DeltaStat("AP", "10%").GetAppliedValue(0.5f), 0.6f);
    EXPECT_FLOAT_EQ(DeltaStat("AP", "10").GetAppliedValue(0.5f), 15);
}

}  // namespace
