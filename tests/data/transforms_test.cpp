// The converter's clean-up, joins and groupings, each on a few rows.
#include "data/converter/convert_json.h"
#include "data/converter/sheet_groupings.h"
#include "data/converter/sheet_joins.h"
#include "tests/data/sheet_fixtures.h"
#include "tests/support/log_capture.h"

using namespace CorvaneConvertJson;
using namespace GameData;
using Kiln::ConvertJson;

namespace {

using Lines = std::vector<std::string>;

// A transform, the sheets before it, and what becomes of the first of them.
struct Case {
    void (*transform)(Export&);
    // The first sheet is the one compared afterwards, so the list can't be empty and the transform
    // has to leave that sheet at the front.
    std::vector<Sheet> sheets;
    Lines expected;
};

// Each case gets a fresh Export, which the transform changes in place. A mismatch is labelled with
// the name of the first input sheet, the one clue to which case it was.
void Check(const std::vector<Case>& cases) {
    for (const Case& one : cases) {
        Export data = ExportOf(one.sheets);
        one.transform(data);
        EXPECT_EQ(LinesOf(data.sheets.front()), one.expected) << one.sheets.front().name;
    }
}

// Stage codes in the join tests count chapters by row, not by id: N-1-3 is the third stage of the
// first row, 13, though that row's id is 50, and N-2-1 is 21. The blank last cell leaves N-2-3
// with nothing to find.
Sheet Chapters() {
    return SheetOf("CHAPTER", {"id|stage1_id:CHAPTER_STAGE|stage2|stage3", "50|11|12|13", "1|21|22|"});
}

TEST(CleanUp, DropsNotesAndRowsByTheirFirstCellAsExported) {
    // Columns with an underscored or empty name go. Rows are judged by the note column before it
    // is dropped: the second row has an empty note and goes although its id is 2, while the third
    // stays without an id. The short last row isn't padded.
    Export data = ExportOf({SheetOf("A", {"_note|id||value", "x|1|y|one", "|2|y|two", "x||y|three", "x|4"})});
    ConvertJson::RemoveUnnecessaryData(ConvertJson::DataType::GAME, data);
    EXPECT_EQ(LinesOf(data.sheets[0]), (Lines{"id|value", "1|one", "|three", "4"}));
    // Cells keep their place in the export, so the second row left still reports itself as row 3.
    EXPECT_EQ(data.sheets[0].rows[1][1].origin.ToString(), "sheet A, row 3, column value");
}

TEST(CleanUp, KeepsTheSheetsOfOneKind) {
    using enum ConvertJson::DataType;
    // Each text lists the sheets left with their row counts. Prefixes are matched with their case,
    // so loc_b counts as a game sheet, and LOC_IMPORTED belongs to two kinds. The one row has an
    // empty first cell, which removes it everywhere but in the slang sheet.
    const std::pair<ConvertJson::DataType, const char*> cases[] = {
        {GAME, "A:0 loc_b:0"}, {LOCALE, "LOC_C:0 LOC_IMPORTED:0"}, {SLANG, "SLANG_D:1"}, {IMPORTED, "LOC_IMPORTED:0"}};
    for (const auto& [type, expected] : cases) {
        Export data;
        for (const char* name : {"A", "loc_b", "LOC_C", "SLANG_D", "LOC_IMPORTED"}) {
            data.sheets.push_back(SheetOf(name, {"a|b", "|word"}));
        }
        ConvertJson::RemoveUnnecessaryData(type, data);
        Lines kept;
        for (const Sheet& sheet : data.sheets) kept.push_back(Text::Fill("{0}:{1}", sheet.name, sheet.rows.size()));
        EXPECT_EQ(Text::Join(kept, " "), expected);
    }
}

TEST(Groupings, FilterKeepsOnlyTheExactTextOne) {
    // The texts 01, a padded 1 and true don't pass for 1, and neither does an empty cell. A cell
    // beyond the header survives in a row that is kept.
    Check({{PreDefineShop,
            {SheetOf("SHOP", {"id|enable", "1|1|extra", "2|", "3|01", "4| 1", "5|true", "6|1"})},
            {"id|enable", "1|1|extra", "6|1"}}});
}

TEST(Groupings, KeysAreExactTextsInOrderOfAppearance) {
    // Missions 7 and 07 stay two groups, and a sheet without rows still gets its new header. The
    // middle key of a guide is the exception: it is read as a number, so 02 and 2 share group 2.
    // Festivals are grouped by day and then by kind, where 02 and 2 stay apart. The grouping
    // columns are left out of the lists, except for the kind of a festival.
    Check({
        {PreDefineEventMission,
         {SheetOf("EVENT_MISSION", {"id|terms|group|value", "1|a|7|x|extra", "2|b|07|y", "3|c|7|z"})},
         {"group_no|mission_data", "7|[[1,a,x],[3,c,z]]", "07|[[2,b,y]]"}},
        {PreDefineEventMission, {SheetOf("EVENT_MISSION", {"id"})}, {"group_no|mission_data"}},
        {PreDefineGuide,
         {SheetOf("GUIDE", {"id|major|middle|minor|x", "1|A|02|p|q", "2|A|1|r|s", "3|A|2|t|u"})},
         {"category_type|menu_group", "A|{2:[[p,q],[t,u]],1:[[r,s]]}"}},
        {PreDefineOpenFestival,
         {SheetOf("OPEN_FESTIVAL", {"id|terms|kind|day|x", "1|a|02|1|p", "2|b|2|1|q", "3|c|2|2|r"})},
         {"open_date|category", "1|{02:[[1,a,02,p]],2:[[2,b,2,q]]}", "2|{2:[[3,c,2,r]]}"}},
    });
}

TEST(Groupings, RecordsTakeTheShapeOfTheirTable) {
    // Outer fields such as prf_name and loc_event come from the first row of a group. Motions are
    // a list of one-key objects because type A may come twice. Shops skip empty goods and move the
    // last column up behind the id; trades do the same with the tenth column, but only if there is
    // an eleventh. In an enemy row the lists in columns 4 and 15 are joined by an underscore and
    // the one in 13 by a plus, while column 5 stays a list.
    Check({
        {PreDefineCharPrfMotion,
         {SheetOf("CHAR_PRF_MOTION", {"no|name|type|hit", "1|wren|A|x", "1|other|B|y", "1|other|A|z"})},
         {"id|prf_name|data", "1|wren|[{A:{hit:x}},{B:{hit:y}},{A:{hit:z}}]"}},
        {PreDefineLevelUpPackage,
         {SheetOf("LEVEL_UP_PACKAGE", {"id|loc_event|product_id|level", "1|10|p|5", "2|20|p|9"})},
         {"product_id|loc_event|data", "p|10|[{id:1,level:5},{id:2,level:9}]"}},
        {PreDefineEventShop,
         {SheetOf("EVENT_SHOP", {"0|1|2|3|4|5|6|7", "1|g|a||b||c|n", "2|g||||||m"})},
         {"group_no|event_shop_data", "g|[[1,n,[a,b,c]],[2,m,[]]]"}},
        {PreDefineEventTrade,
         {SheetOf("EVENT_TRADE", {"0|1|2|3|4|5|6|7|8|9", "1|g|a||||||b|r"})},
         {"group_no|event_trade_data", "g|[[1,[a,b,r]]]"}},
        {PreDefineEventTrade,
         {SheetOf("EVENT_TRADE", {"0|1|2|3|4|5|6|7|8|9|10", "1|g|a||||||b|n|r"})},
         {"group_no|event_trade_data", "g|[[1,n,[a,b,r]]]"}},
        {PreDefineEnemyGroup,
         {SheetOf("ENEMY_GROUP", {"0|1|2|3|4|5|6|7|8|9|10|11|12|13|14|15", "9||||[1,2]|[3,4]||||||||[A,B]|[]|[5,6]"})},
         {"id|enemy_data", "9|[[9,,,,1_2,[3,4],,,,,,,,A+B,,5_6]]"}},
    });
}

TEST(Joins, ConstantsComeFromOtherSheets) {
    // The constants stand first in each case because the other sheet's values are appended to
    // them. The quest id is that of the last row, 3, not the highest, 9. The story count is 2:
    // logout_1 counts twice, while column x and the capitalised Logout_3 don't count.
    const Sheet constants = SheetOf("DATA_CONST", {"name|value", "A|1"});
    Check({
        {PreDefineDataConstDiaCost,
         {constants, SheetOf("DATA_CONST_DIA_COST", {"k|v", "B|2"})},
         {"name|value", "A|1", "B|2"}},
        {PreDefineQuestGuide,
         {constants, SheetOf("QUEST_GUIDE", {"id|step", "9|1", "8|2", "3|1"})},
         {"name|value", "A|1", "LAST_GUIDE_QUEST_ID|3"}},
        {PreDefineStoryLogout,
         {constants, SheetOf("STORY_INFO", {"id|x", "logout_1|logout_9", "logout_1|", "a|logout_2", "Logout_3|"})},
         {"name|value", "A|1", "MAX_LOGOUT_STORY|2"}},
    });
}

TEST(Joins, RowsGetAColumnFromOtherSheets) {
    // Keys match as exact text, so the skin of 01 doesn't reach character 1. The new column
    // replaces a stray cell beyond the header. Without a match, skins leave an empty cell but
    // pacts an empty list. Of two constants with one name the later wins. In the stage lists E-2-1
    // and X-1 are passed over, and a goto that isn't a list leaves the cell empty.
    Check({
        {PreDefineCharSkinToCharAlly,
         {SheetOf("CHAR_ALLY", {"id", "1", "2|stray"}), SheetOf("CHAR_SKIN", {"skin|char_no", "8|1", "7|01", "6|1"})},
         {"id|skin_data", "1|[{skin:8,char_no:1},{skin:6,char_no:1}]", "2|"}},
        {PreDefinePact,
         {SheetOf("PACT", {"id", "1", "2"}), SheetOf("PACT_TERM", {"id|pact", "5|1", "6|1"})},
         {"id|pact_term", "1|[[5,1],[6,1]]", "2|[]"}},
        {PreDefineCharSkin,
         {SheetOf("CHAR_SKIN", {"id|type", "1|MODEL", "2|COLOR", "3|20000"}),
          SheetOf("DATA_CONST", {"name|value", "SKIN_MODEL_STAT|old", "SKIN_MODEL_STAT|new"})},
         {"id|type|skin_stat", "1|MODEL|new", "2|COLOR|", "3|20000|new"}},
        {PreDefineStageIdForInventory,
         {SheetOf("ITEM_INFO",
                  {"rcode|goto", R"(a|["N-1-3","E-2-1","X-1","N-2-1"])", R"(b|["E-1-1"])", "c|ARENA", "d|"}),
          Chapters()},
         {"rcode|goto|goto_stage_id", "a|[N-1-3,E-2-1,X-1,N-2-1]|[13,21]", "b|[E-1-1]|[]", "c|ARENA|", "d||"}},
    });
}

TEST(Joins, StagesShowTheirBestFiveDropsOrTheirRuneSigns) {
    // Drops rank by sort order first and rarity second: e has 10, then d, f and c share 5 and fall
    // in the order SR, R, N, and g beats b at 2. The SSR item a has order 1 and misses the five.
    // Item f is in both groups but is listed once. Stages 20000 and 29999 lie in the range that
    // shows rune categories instead, each named once.
    Check({{PreDefineStageDropRewards,
            {SheetOf("CHAPTER_STAGE", {"id|drop_reward", "19999|[1,2]", "20000|[3]", "29999|[4]", R"(30000|["3"])"}),
             SheetOf("ITEM_DROP", {"drop_item|drop_group", "a|1", "b|1", "c|1", "f|1", "f|2", "d|2", "e|2", "g|2",
                                   "R:1|3", "R:2|3", "R:3|3", "unknown|4"}),
             SheetOf("ITEM_INFO", {"rcode|item_rarity|sort_order", "a|SSR|1", "b|N|2", "c|N|5", "d|SR|5", "e|N|10",
                                   "f|R|5", "g|R|2", "R:1|N|1", "R:2|N|2", "R:3|N|3"}),
             SheetOf("RUNE", {"no|category", "1|LEO", "2|ARIES", "3|LEO"})},
            {"id|drop_reward|drop_reward_rcodes|drop_reward_runes", "19999|[1,2]|[e,d,f,c,g]|",
             "20000|[3]||[LEO,ARIES]", "29999|[4]||", "30000|[3]|[R:3,R:2,R:1]|"}}});
}

TEST(Transforms, FailuresNameTheirPlace) {
    struct Failure {
        void (*transform)(Export&);
        std::vector<Sheet> sheets;
        const char* place;
    };
    const auto item = [](std::string_view row) { return SheetOf("ITEM_INFO", {"rcode|goto", row}); };
    // A sheet may be optional, as for the hot deals, or required, as for the packages. The missing
    // enable column matters only once there is a row to filter. The last four cases are a third
    // chapter that doesn't exist, a stage 0 although stages count from 1, a blank stage cell and
    // an entry that isn't text.
    const Failure cases[] = {
        {PreDefineHotdealShop, {}, "no failure"},
        {PreDefinePackageShop, {}, "sheet PACKAGE_SHOP"},
        {PreDefineShop, {SheetOf("SHOP", {"id"})}, "no failure"},
        {PreDefineShop, {SheetOf("SHOP", {"id", "1"})}, "sheet SHOP, column enable"},
        {PreDefineHotTime, {SheetOf("HOT_TIME", {"id|group|x", "1|1|x", "2|1"})}, "sheet HOT_TIME, row 2, column x"},
        {PreDefineExplore, {SheetOf("EXPLORE", {"id|explore_area|id", "1|1|1"})}, "sheet EXPLORE, column id"},
        {PreDefineGuide, {SheetOf("GUIDE", {"id|a|b", "1|1|x"})}, "sheet GUIDE, row 1, column b"},
        {PreDefineGachaPickup,
         {SheetOf("GACHA_PICKUP", {"0|1|2|3|4|5", "||||7|"})},
         "sheet GACHA_PICKUP, row 1, column 4"},
        {PreDefineQuestGuide, {SheetOf("QUEST_GUIDE", {"id|step"})}, "sheet QUEST_GUIDE"},
        {PreDefineCharSkin,
         {SheetOf("CHAR_SKIN", {"id|type", "1|7"}), SheetOf("DATA_CONST", {"name|value"})},
         "sheet CHAR_SKIN, row 1, column type"},
        {PreDefineStageIdForInventory, {item(R"(a|["N-3-1"])"), Chapters()}, "sheet ITEM_INFO, row 1, column goto"},
        {PreDefineStageIdForInventory, {item(R"(a|["N-1-0"])"), Chapters()}, "sheet ITEM_INFO, row 1, column goto"},
        {PreDefineStageIdForInventory, {item(R"(a|["N-2-3"])"), Chapters()}, "sheet ITEM_INFO, row 1, column goto"},
        {PreDefineStageIdForInventory, {item("a|[7]"), Chapters()}, "sheet ITEM_INFO, row 1, column goto"},
    };
    for (const Failure& one : cases) {
        Export data = ExportOf(one.sheets);
        EXPECT_EQ(PlaceOfFailure([&] { one.transform(data); }), one.place);
    }
}

TEST(SkillTexts, MarkersCutOutOneVariant) {
    // With four markers the text between the pairs, b, is left out. No marker gives an empty text,
    // but a single one gives no value at all, which tells a broken text from a plain one.
    const std::pair<const char*, std::optional<std::string>> cases[] = {
        {"x!a!y", "a"}, {"!a!b!", "a|b"}, {"!a!b!c!", "a|c"}, {"plain", ""}, {"!!", ""}, {"one!", std::nullopt}};
    for (const auto& [text, variant] : cases) EXPECT_EQ(GetSubstringByString("!", "!", text), variant) << text;
}

TEST(SkillTexts, EachAwakeningStageGetsASheet) {
    const LogCapture log;
    Export data = ExportOf({SheetOf("LOC_SKILL_TEXT_DETAIL", {"id|eng"}),
                            SheetOf("LOC_SKILL_TEXT_SIMPLE", {"id|eng", "1|！a！@b@#c#", "2|plain", "3|!a!@b#c#"})});
    PreDefineSkillLocale(data);
    EXPECT_EQ(LinesOf(*data.Find("LOC_SKILL_TEXT_SIMPLE_AWAKEN_0")), (Lines{"id|eng", "1|a", "2|", "3|a"}));
    // The full-width marks of the first row work like the plain ones. The third row has a lone @,
    // so this stage gets the whole text even though its own #c# is closed, and the row is logged
    // once.
    EXPECT_EQ(LinesOf(*data.Find("LOC_SKILL_TEXT_SIMPLE_AWAKEN_2")), (Lines{"id|eng", "1|c", "2|", "3|!a!@b#c#"}));
    EXPECT_EQ(log.errors, Lines{R"(["3","!a!@b#c#"])"});
}

}  // namespace
