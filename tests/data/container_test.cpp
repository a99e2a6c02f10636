// Loading an export into the container, its failures, and the way through the asset.
#include <algorithm>

#include <gtest/gtest.h>

#include "base/crypto.h"
#include "base/record_json.h"
#include "tests/data/row_fixtures.h"
#include "tests/data/sheet_fixtures.h"
#include "tests/support/log_capture.h"

using namespace GameData;

namespace {

// Loads a whole export made of just these sheets. A failure of the load passes through to the
// caller, which the tests of bad cells make use of.
LocalGameData Loaded(std::vector<Sheet> sheets) {
    LocalGameData data;
    data.Load(ExportOf(std::move(sheets)), true);
    return data;
}

// Reads one row and gives the wording of its failure, for rows whose guards word it differently.
template <class Row>
std::string MessageOfRow(std::string_view cells) {
    return MessageOf([&] { ReadRows<Row>(OneRow(cells), false); });
}

// The ids of a table whose rows were made from these cells, in the order in which it holds them.
template <class Row>
std::string SortedIds(std::initializer_list<const char*> rows) {
    std::vector<Row> table;
    for (const char* cells : rows) table.push_back(RowOf<Row>(cells));
    // The sort is stable, so rows that SortsBefore holds for equal keep the order in which they
    // were given.
    std::ranges::stable_sort(table, &Row::SortsBefore);
    std::string ids;
    // The ids are joined without a separator, so a test should keep to ids of one digit.
    for (const Row& row : table) ids += std::to_string(row.m_n_id);
    return ids;
}

TEST(Load, FillsTheTablesThatItHasSheetsFor) {
    const LocalGameData data = Loaded({
        SheetOf("GUILD_ICON", {"id|spr_name", "1|old", "2|old"}),
        SheetOf("UNKNOWN", {"x|x", "1"}),
        SheetOf("GUILD_ICON", {"spr_name|id", "new|3|ignored"}),
        SheetOf("USER_INFO", {"user_level|user_exp", "1|0", "2|2000000000", "3|2000000000"}),
        SheetOf("CHAR_EXP",
                {"char_lv|char_exp_normal_delta|char_exp_star_delta|char_exp_n_delta", "1|10|7|1", "2|20|7|0"}),
        SheetOf("CONTENT_OPEN", {"id|content|open_stage_id", "1|ARENA|305", "2|PACT|101", "3|GUILD|305"}),
    });
    EXPECT_TRUE(data.m_b_load_complete);
    EXPECT_EQ(data.m_identity, "test");
    // The later of two sheets with one name replaces the earlier. Columns are found by their
    // heading, whatever their order, and a cell beyond the last heading is dropped, like the sheet
    // that no table knows.
    EXPECT_EQ(Show(data.m_guild_icon.m_rows), "[{3,new}]");
    // The sums run over the rows so far and pass the 32-bit range: twice 2000000000 is 4000000000.
    EXPECT_EQ(Show(data.m_user_info.m_l_accumulate_exp), "[0,2000000000,4000000000]");
    EXPECT_EQ(Show(data.m_char_exp.m_l_accumulate_exp) + Show(data.m_char_exp.m_l_accumulate_exp_n), "[10,30][1,1]");
    // Sorted by stage: 101 comes before 305, and the two rows with 305 keep the order of the
    // sheet.
    EXPECT_EQ(Show(data.m_content_open.m_rows), "[{2,PACT,101},{1,ARENA,305},{3,GUILD,305}]");
    // This table holds a row although the export has no sheet for it.
    EXPECT_EQ(Show(data.m_arena_bot.m_rows), "[{1,3,[3,20,12,22,25,39,37],1}]");
}

TEST(Load, SortsSchedulesAndSummons) {
    // The latest start comes first, equal dates go by rising id, and a row without a date is last.
    EXPECT_EQ(SortedIds<JoChapterScheduleRow>(
                  {"id=9", "id=5|start_date=2020-01-01", "id=2|start_date=2020-02-01", "id=1|start_date=2020-02-01"}),
              "1259");
    // Pickup types go by their name, CHAR_1 before CHAR_2, and the row without one comes last.
    EXPECT_EQ(SortedIds<JoGachaRow>({"id=1", "id=2|pickup_type=CHAR_2", "id=3|pickup_type=CHAR_1"}), "321");
    // LIMIT goes before FREE, and within one type the smaller goods id is first.
    EXPECT_EQ(SortedIds<JoGachaPreviewRow>({"goods_id=2|gacha_preview_type=FREE", "goods_id=5|gacha_preview_type=LIMIT",
                                            "goods_id=1|gacha_preview_type=FREE"}),
              "512");
}

TEST(Load, StopsAtTheFirstBadCellAndNamesItsPlace) {
    const auto place = [](const std::string& name, std::vector<std::string_view> lines) {
        return PlaceOfFailure([&] { Loaded({SheetOf(name, lines)}); });
    };
    // Rows count from 1 below the headings. The bad third row is never reached, as the second
    // stops the load.
    EXPECT_EQ(place("GUILD_ICON", {"id|spr_name", "1|a", "x|b", "y|c"}), "sheet GUILD_ICON, row 2, column id");
    // A column that the row type needs and the sheet lacks is reported at the first row, like a
    // heading without a cell and a column given twice.
    EXPECT_EQ(place("GUILD_ICON", {"id", "1"}), "sheet GUILD_ICON, row 1, column spr_name");
    EXPECT_EQ(place("GUILD_ICON", {"id|spr_name|note", "1|a"}), "sheet GUILD_ICON, row 1, column note");
    EXPECT_EQ(place("GUILD_ICON", {"id|spr_name|id", "1|a|2"}), "sheet GUILD_ICON, row 1, column id");
    EXPECT_EQ(place("AOE", {"id|points", "1|[[0,0],[0,0.5]]"}), "sheet AOE, row 1, column points");
    EXPECT_EQ(PlaceOfFailure([] { RowOf<JoSkillDataRow>("arg_2=5|arg_2_delta_by_awaken=x"); }),
              "sheet TEST, row 1, column arg_2_delta_by_awaken");

    LocalGameData data;
    EXPECT_THROW(
        data.Load(ExportOf({SheetOf("GUILD_ICON", {"id|spr_name", "1|a"}), SheetOf("AOE", {"id", "x"})}), true),
        GameDataException);
    // A failed load takes nothing back: the sheet read before the bad one keeps its row, and only
    // the flag tells that the data is not complete.
    EXPECT_FALSE(data.m_b_load_complete);
    EXPECT_EQ(data.m_guild_icon.m_rows.size(), 1u);
}

TEST(Load, NamesAConstantThatIsMissingOrGivenTwice) {
    const auto message = [](std::vector<std::string_view> lines) {
        return MessageOf([&] { Loaded({SheetOf("DATA_CONST", lines)}); });
    };
    const LogCapture log;
    EXPECT_EQ(message({"key|value", "DP_CONST|1"}), "'BP_CONST' is missing");
    // BP_CONST is missing here as well, but the key given twice is found first.
    EXPECT_EQ(message({"key|value", "MAX_MANA|1", "MAX_MANA|2"}), "'MAX_MANA' is given twice");
    // The two failed loads log one error between them.
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST(Guards, CatchWhatTheirRowSays) {
    using Row = JoCharGradeUpRow;
    const auto outcome = [](const char* cells) { return Outcome([&] { return ReadRows<Row>(OneRow(cells), false); }); };
    // Only the malformed number becomes a failure of the row. A number out of range, a wrong name
    // and a missing column keep their own kind.
    EXPECT_EQ(outcome("rarity=N|grade=1|gold_cost=x"), "!Row");
    EXPECT_EQ(outcome("rarity=N|grade=1|gold_cost=2147483648"), "!Range");
    EXPECT_EQ(outcome("rarity=n|grade=1|gold_cost=1"), "!Name");
    EXPECT_EQ(outcome("rarity=N|grade=1"), "!Shape");
    // Rows differ in what they catch: here even a wrong name comes out as a GameDataException,
    // while the potion row lets the CellError through.
    EXPECT_THROW(RowOf<JoArtiRecycleRow>("rarity=n"), GameDataException);
    EXPECT_THROW(RowOf<JoExpPotionRow>("gold_cost=x"), CellError);
}

TEST(Guards, WordTheirMessagesAsTheirRowSays) {
    // Each message begins with the cause. What follows depends on the row type: its cells, its
    // type name, the place of the cell, or a mixture, so a shared wording would break these.
    const std::string why = "'x' is not an integer\n";
    const std::string trace = "  at sheet TEST, row 1, column char_no";
    EXPECT_EQ(MessageOfRow<JoAoeRow>("id=x|points=[]"), why + "{id=x,points=[]}");
    EXPECT_EQ(MessageOfRow<JoGoalGuideRow>("id=x"), why + "GameData::JoGoalGuideRow");
    EXPECT_EQ(MessageOfRow<JoCharSummonRow>("char_no=x"), why + "GameData::JoCharSummonRow{char_no=x}");
    EXPECT_EQ(MessageOfRow<JoCharSkinRow>("skin_id=1|char_no=x"), why + trace);
    EXPECT_EQ(MessageOfRow<JoCharSellRow>("char_no=x"), why + trace + "\n{char_no=x}");
    EXPECT_EQ(MessageOfRow<JoCharAllyMasterRow>("char_no=x"),
              why + trace + "\nGameData::JoCharAllyMasterRow{char_no=x}");
}

TEST(Asset, CarriesEveryTableUnderItsOwnKeys) {
    // Starts from a load without sheets, so that the few rows set by hand below are easy to find
    // in the asset.
    LocalGameData data = Loaded({});
    data.m_skill_data.m_rows = {{.id = 7}};
    data.m_aoe.m_rows = {{.id = 1, .points = {{2, -1}}}};
    data.m_arti_recycle.m_l_rows = {{Rarity::SR, 5}};
    // Decrypted to look at the keys themselves. They are the names of the members, m_l_rows in one
    // table and m_rows in others, so renaming a member changes the asset's format.
    const std::string json = Crypto::AESDecrypt256(data.ToAsset()).value();
    for (const char* part :
         {R"("m_aoe":{"m_rows":[{"id":1,"points":[{"X":2,"Y":-1}],)", R"("m_skill_data":{"m_rows":[{"id":7,)",
          R"("m_arti_recycle":{"m_l_rows":[{"m_rarity":2,"m_n_arti_profit":5}]})", R"("m_char_replace":{"m_rows":[]})",
          R"("m_const_data":{"m_row":{)"}) {
        EXPECT_NE(json.find(part), std::string::npos) << part;
    }

    const LocalGameData read = LocalGameData::FromAsset(data.ToAsset()).value();
    EXPECT_NE(read.GetSkillData(7), nullptr);
    // Reading moves the skills into the lookup by id and leaves their row list empty, so they must
    // be fetched with GetSkillData.
    EXPECT_TRUE(read.m_skill_data.m_rows.empty());
    EXPECT_EQ(Show(read.m_aoe), Show(data.m_aoe));
    // Like the arena bots, this table has a row without any sheet, and it survives the way through
    // the asset.
    EXPECT_EQ(read.m_formation.m_rows.size(), 1u);
}

TEST(Asset, ThatIsDamagedIsLoggedAndGivesNothing) {
    LocalGameData two_skills = Loaded({});
    // The doubled key 7 is not adjacent, so comparing neighbours alone would miss it.
    two_skills.m_skill_data.m_rows = {{.id = 7}, {.id = 8}, {.id = 7}};
    LocalGameData two_items = Loaded({});
    two_items.m_item_info.m_rows = {{.rcode = "DIA:0"}, {.rcode = "DIA:0"}};

    const LogCapture log;
    // Two assets with a doubled key, one that isn't encrypted at all, and two that decrypt well
    // but hold the wrong JSON. Each must give nothing and log exactly one error, without raising.
    for (const std::string& asset : {two_skills.ToAsset(), two_items.ToAsset(), std::string("not an asset"),
                                     Crypto::AESEncrypt256(std::string_view(R"({"m_aoe":7})")),
                                     Crypto::AESEncrypt256(std::string_view(R"({"m_l_data":[]})"))}) {
        EXPECT_FALSE(LocalGameData::FromAsset(asset));
    }
    // Asserted, since the next line reads the first entry. The order of the log is that of the
    // assets, so this is the one with two skills.
    ASSERT_EQ(log.errors.size(), 5u);
    EXPECT_EQ(log.errors[0], "The game data is damaged: Two JoSkillDataRow have the key 7");
}

}  // namespace
