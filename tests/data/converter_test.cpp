// Whole conversions: the command, the places that its failures name, the hooks and the text assets.
#include <cstdlib>

#include <sys/wait.h>

#include "base/crypto.h"
#include "base/files.h"
#include "base/json.h"
#include "base/record_json.h"
#include "data/converter/corvane_convert_json.h"
#include "data/converter/text_assets.h"
#include "data/dormant/asset_list.h"
#include "data/local_game_data.h"
#include "tests/data/sheet_fixtures.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_dir.h"

using namespace GameData;
using Kiln::ConvertJson;

namespace {

using Texts = std::vector<std::string>;

// What one run of the command leaves: its exit status and the text that it wrote to the error
// stream.
struct Outcome {
    int exit_code;
    std::string complaint;
};

// The shell changes into the folder first, so relative paths in the arguments, the complaint file
// and the file names in the complaints all refer to it. The two paths stand in single quotes, but
// the arguments don't, so that the shell splits them into words.
Outcome RunConverter(const TempDir& folder, const std::string& arguments) {
    const int status = std::system(Text::Fill("cd '{0}' && '{1}' {2} 2>complaint", folder.Path().string(),
                                              (BuildDir() / "bin/thornwake-convert").string(), arguments)
                                       .c_str());
    // std::system gives a wait status, from which WEXITSTATUS takes the exit code. The redirection
    // creates the complaint file even if nothing is written to it, so a run without complaints
    // reads as an empty text.
    return {WEXITSTATUS(status), Files::Read(folder / "complaint").value()};
}

// Undoes the writing of an asset from the outside in: the file's bytes are decrypted first, and
// the plain text is then parsed as JSON into T.
template <class T>
T ReadAsset(const std::filesystem::path& path) {
    return FromJson<T>(Crypto::AESDecrypt256(Files::Read(path).value()).value()).value();
}

TEST(ConvertCommand, WritesTablesAndScriptsAndFindsTheStoryFigures) {
    const TempDir folder;
    std::filesystem::copy(SampleFile("game.gdat"), folder.Path());
    // Only the names matter, since the files are empty. The first two end in a number, one of them
    // in a subfolder. The third has the prefix without a number, and the fourth has another
    // prefix.
    for (const char* name :
         {"wdgt_char_story_19.tree", "a/wdgt_char_story_7.tree", "wdgt_char_story_x.tree", "pnl_3"}) {
        // Files::Write gives something true when it fails, hence ASSERT_FALSE.
        ASSERT_FALSE(Files::Write(folder / "templates" / name, ""));
    }
    const Outcome outcome = RunConverter(folder, "game.gdat out/tables --templates templates");
    EXPECT_EQ(outcome.exit_code, 0);
    EXPECT_EQ(outcome.complaint, "");

    const auto tables = ReadAsset<LocalGameData>(folder / "out/tables");
    // The figures are sorted as numbers; as texts, 19 would come before 7.
    EXPECT_EQ(tables.m_l_story_wdgt_id, (std::vector{7, 19}));
    EXPECT_EQ(tables.m_char_ally_master.m_rows.front().thumb_atlas_name, "atl_char_thumb_1");
    // The command names only out/tables, and the scripts are put into the same folder under names
    // of their own.
    EXPECT_TRUE(std::filesystem::exists(folder / "out/dat_story.bytes"));
    EXPECT_TRUE(std::filesystem::exists(folder / "out/dat_manual.bytes"));
}

TEST(ConvertCommand, FailsWithAnExitCodeAndWritesNothing) {
    const TempDir folder;
    const std::string sample = Files::Read(SampleFile("game.gdat")).value();
    // Each of these exports is the good sample with one text replaced, so a failure can come only
    // from that spot.
    ASSERT_FALSE(Files::Write(folder / "bad.gdat", Text::Replace(sample, "\"2h30m\"", "\"xh\"")));
    // The escape ends at the n, which is no hex digit. The lone byte E9 before an n is not valid
    // UTF-8.
    ASSERT_FALSE(Files::Write(folder / "latin.gdat", Text::Replace(sample, "\"Wren\"", "\"Wr\xE9n\"")));
    // The row with the key 20003 now repeats the key 20002.
    ASSERT_FALSE(Files::Write(folder / "twice.gdat", Text::Replace(sample, "[\"20003\"", "[\"20002\"")));
    ASSERT_FALSE(Files::Write(folder / "list.gdat", "[]"));
    // The first row has a blank id and the second an id that is no number. The complaint must name
    // row 2, so the blank row is passed over but still counted.
    ASSERT_FALSE(Files::Write(folder / "texts.gdat", R"({"Meta": {"GitSha1": ""}, "Sheets": [{"Name": "LOC_IMPORTED",
        "Columns": ["id", "kor"], "Rows": [["", "blank"], ["one", "text"]]}]})"));
    // Code 1 stands for an export that can't be converted, code 2 for a wrong command line: a
    // missing output path, or two modes at once. Only the start of each complaint is compared,
    // which is the part that names the place.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"bad.gdat out/asset", 1, "bad.gdat: sheet EXPLORE, row 5, column explore_time: "},
        {"--imported texts.gdat out/asset", 1, "texts.gdat: sheet LOC_IMPORTED, row 2, column id: "},
        {"latin.gdat out/asset", 1, "latin.gdat: sheet CHAR_ALLY, row "},
        {"twice.gdat out/asset", 1, "twice.gdat: Two JoSkillDataRow have the key 20002"},
        {"list.gdat out/asset", 1, "list.gdat: \"Meta\" is missing"},
        {"absent.gdat out/asset", 1, "absent.gdat: The export can't be read"},
        {"bad.gdat", 2, "Usage"},
        {"--locale --slang bad.gdat out/asset", 2, "Usage"},
    };
    for (const auto& [arguments, exit_code, start] : cases) {
        const Outcome outcome = RunConverter(folder, arguments);
        EXPECT_EQ(outcome.exit_code, exit_code) << arguments;
        EXPECT_TRUE(outcome.complaint.starts_with(start)) << outcome.complaint;
    }
    // One check serves all the cases, because each output path lies below this folder. Not even
    // the folder itself may be created by a run that fails.
    EXPECT_FALSE(std::filesystem::exists(folder / "out"));
}

// A cell carries its origin with it. The steps before loading may drop or rearrange rows and
// columns, and the error must still give the place in the export.
TEST(Conversion, ABadCellIsNamedWhereItStoodWhateverMovedIt) {
    // Rows count from 1, as they do in the complaints.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"SKILL", 3, "need_mana"},
        {"SHOP", 2, "currency"},
        {"DATA_CONST_DIA_COST", 2, "value"},
        {"ITEM_INFO", 1, "sort_order"},
        {"CHAR_SKIN", 2, "skin_terms"},
        {"SOLO_RAID_SEASON", 1, "aoe_enemy_id:AOE"},
        {"PACT_TERM", 2, "terms_value"},
        {"CHAR_PRF_MOTION", 4, "anim_decision_time"},
        {"CHAR_PRF_MOTION", 4, "skill_type"},
        {"ENEMY_GROUP", 4, "position"},
        {"EVENT_SHOP", 1, "product_2"},
        {"FESTIVAL", 4, "reward"},
        {"GACHA_PICKUP", 5, "rotation_type"},
        {"GUIDE", 3, "minor_category"},
        {"LEVEL_UP_PACKAGE", 3, "require_level"},
        {"QUEST_GUIDE", 3, "clear_terms"},
        {"STORY_INFO", 10, "stand_motion"},
        {"TUTORIAL", 3, "stand_position"},
    };
    const TempDir folder;
    const Export sample = ReadExport(SampleFile("game.gdat"));
    for (const auto& [sheet, row, column] : cases) {
        // Each case starts from a fresh copy, so that exactly one place is bad and the steps
        // below, which change the data, don't affect the next case.
        Export data = sample;
        for (Cell& cell : data.Find(sheet)->rows[row - 1]) {
            // The column is matched by the cell's origin. A name that fits no cell would leave the
            // data good, and the comparison below would then fail.
            if (cell.origin.column == column) cell.text = "(bad)";
        }
        // The three steps run in the order of a conversion, as loading expects the data that the
        // first two have prepared.
        const std::string place = PlaceOfFailure([&] {
            ConvertJson::RemoveUnnecessaryData(ConvertJson::DataType::GAME, data);
            CorvaneConvertJson::PreDefineFunction(ConvertJson::DataType::GAME, data);
            CorvaneConvertJson::LoadGameDataFunction({folder / "asset"}, data);
        });
        EXPECT_EQ(place, (CellOrigin{sheet, row, column}.ToString()));
    }
}

TEST(Conversion, AScriptThatCannotBeWrittenFailsItAfterTheTables) {
    const TempDir folder;
    const LogCapture log;
    // A folder that isn't empty takes the script's path, so a file can be neither opened there nor
    // renamed over it.
    std::filesystem::create_directories(folder / "dat_story.bytes/in_the_way");
    EXPECT_THROW(ConvertJson().Convert(SampleFile(""), folder.Path()), ExportError);
    ASSERT_EQ(log.errors.size(), 1u);
    EXPECT_TRUE(log.errors[0].starts_with("Can't Save Data!! Path : "));
    // The tables are there in spite of the exception, which shows that they are written before the
    // scripts.
    EXPECT_TRUE(std::filesystem::exists(folder / "dat_game.bytes"));
}

TEST(Conversion, SettingsReachOnlyTheRegisteredHooks) {
    // An empty setting is silent, one without a dot is malformed, and an unknown class is named in
    // the error. The last one is a function that exists and is called directly above, yet a
    // setting can't reach it.
    const std::pair<const char*, Texts> cases[] = {
        {"", {}},
        {"system", {"String value Not Correct"}},
        {"Other.Function", {"class name or method name is wrong, Other, Function"}},
        {"CorvaneConvertJson.PreDefineFunction", {"method name is wrong"}},
    };
    const TempDir folder;
    ConvertJson converter;
    ASSERT_TRUE(converter.CheckPaths(BuildDir(), "/exports/", folder.Path()));
    for (const auto& [setting, errors] : cases) {
        // A new capture for each setting keeps the errors of the earlier ones out of the
        // comparison.
        const LogCapture log;
        converter.m_json_option.m_game_func = setting;
        converter.Convert("", "");
        EXPECT_EQ(log.errors, errors);
        EXPECT_TRUE(std::filesystem::is_empty(folder.Path()));
    }
}

TEST(TextAssets, LocaleTextsGoByLanguageAndMarkTheirFirstWord) {
    const LogCapture log;
    const Export data =
        ExportOf({SheetOf("LOC_IMPORTED", {"id|kor|eng|jpn|twn|chn", "1|a|b|c|d|e"}),
                  SheetOf("LOC_UI_TEXT", {"id|eng|kor|jpn|twn", "7|Title\nBody|제목\n본문|a b\nc|x y"})});
    const Kiln::LocaleStaticData locale = Kiln::ConvertLocaleData(data, false);
    // With false as the second argument LOC_IMPORTED is left out, and the sheet that remains loses
    // its LOC_ prefix.
    ASSERT_EQ(locale.m_l_data.size(), 1u);
    const Kiln::LocaleSheetData& texts = locale.m_l_data[0];
    EXPECT_EQ(texts.m_sheet_name, "UI_TEXT");
    EXPECT_EQ(texts.m_l_eng_key, std::vector{7});
    // In English the line break becomes a blank, and the mark goes in before the first blank.
    // Korean keeps its break and gets no mark, Japanese gets the mark but keeps its break, and the
    // twn text stays as it is.
    EXPECT_EQ(texts.m_l_eng_value, Texts{"Title[c][/c] Body"});
    EXPECT_EQ(texts.m_l_kor_value, Texts{"제목\n본문"});
    EXPECT_EQ(texts.m_l_jpn_value, Texts{"a[c][/c] b\nc"});
    EXPECT_EQ(texts.m_l_twn_value, Texts{"x y"});
    // chn is a column of LOC_IMPORTED alone, yet the error names UI_TEXT, the sheet that is
    // converted.
    EXPECT_EQ(log.errors, Texts{"Language is NOT Defined in Enum LANG, Language : chn, SheetName : UI_TEXT"});
}

TEST(TextAssets, WordsAreTrimmedAndLoweredIntoTheirList) {
    // Only the exact name SLANG_Name fills the list of names; SLANG_NAMES goes to the chat list.
    // Blank cells give no word, and a word that stands twice, as x does, is kept twice.
    const Kiln::SlangData slang = Kiln::SettingSlangInfo(
        ExportOf({SheetOf("SLANG_Name", {"a|b", " Admin |\\", "| "}), SheetOf("SLANG_NAMES", {"a|b", "x|y", "|x"})}));
    EXPECT_EQ(slang.m_l_slang_name, Texts{"admin"});
    EXPECT_EQ(slang.m_l_slang_chat, (Texts{"x", "y", "x"}));
}

TEST(AssetList, NamesEachEffectOnceInDictionaryOrder) {
    const TempDir folder;
    // Cells count by their prefix: snd_a is left out, and so is eff_column, which is a heading.
    // prj_a stands in both sheets and is listed once.
    CorvaneConvertJson::GenerateAssetListInGameData(
        ExportOf(
            {SheetOf("A", {"eff_column|b", "prj_a|eff_B", "eff_a1|snd_a"}), SheetOf("B", {"a", "eff_a_2", "prj_a"})}),
        folder.Path());
    // The order is not that of the bytes, which would put eff_B first and eff_a1 before eff_a_2.
    // Here case is ignored and the underscore comes before digits.
    EXPECT_EQ(Files::Read(folder / "media/script/Validate/Editor/AssetUseListInData.txt"),
              "Generated By GameData [ [GitSha1 : test], [When : today], [UserName : tester]]\n"
              "eff_a_2\neff_a1\neff_B\nprj_a\n");
}

}  // namespace
