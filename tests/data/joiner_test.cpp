/*
 * Joins small source texts held in memory and reads the result back with the parser for exports,
 * so that the joiner is tested by what a conversion would see. A source's name decides how it is
 * added, and sources are added in the order given, which settles the row order and which of two
 * equal keys is the repeated one. Mistakes surface as exceptions whose message begins with the
 * file and line.
 */
#include <gmock/gmock.h>

#include "content/joiner/sheet_joiner.h"
#include "data/converter/export_file.h"

namespace {

using Files = std::vector<std::pair<std::string, std::string>>;

SheetJoiner Joined(const Files& files) {
    SheetJoiner joiner;
    for (const auto& [name, text] : files) {
        name.ends_with(".rows") ? joiner.AddRows(name, text) : joiner.AddTexts(name, text);
    }
    return joiner;
}

// Gives each row as the text of a JSON list. The sheet must exist, as the result of Find is used
// unchecked.
std::vector<std::string> RowsOf(const SheetJoiner& joiner, std::string_view sheet) {
    const GameData::Export joined = GameData::ParseExport(joiner.Export());
    std::vector<std::string> rows;
    for (const GameData::SheetRow& row : joined.Find(sheet)->rows) rows.push_back(GameData::Cell::List(row).ToString());
    return rows;
}

TEST(SheetJoiner, JoinsTheRowsAndTextsOfSeveralFiles) {
    const SheetJoiner joiner = Joined({{"a.rows", "[ITEM]\nsize | id\n=[\"s\"] | 2"},
                                       {"b.rows", "// note\n[ITEM]\nid | name | size\n\n1 | a\\|b | ` m`"},
                                       {"c.texts", "[UI_TEXT]\n7 | [c]Yes | 예 | はい"}});
    // Cells are matched by column name, so the files may order their columns differently, and
    // a.rows, which has no name column, gets a blank. A leading = makes a cell JSON, \| is a plain
    // bar, and backquotes keep the outer blank.
    EXPECT_THAT(RowsOf(joiner, "ITEM"), testing::ElementsAre(R"(["2","",["s"]])", R"(["1","a|b"," m"])"));
    // Korean moves before English, and the two languages that the source doesn't give are filled
    // with the English text.
    EXPECT_THAT(RowsOf(joiner, "LOC_UI_TEXT"), testing::ElementsAre(R"(["7","예","[c]Yes","はい","[c]Yes","[c]Yes"])"));
    EXPECT_EQ(joiner.PlaceOf({"ITEM", 2, "name"}), "b.rows:5");
}

TEST(SheetJoiner, AMistakeNamesItsFileAndLine) {
    // Keys of texts compare as numbers, so 07 repeats 7. With key=2 the first two cells form the
    // key, so 1|1 and 1|2 differ. A grouped sheet may repeat a key within one file, but not in
    // another.
    const std::pair<Files, const char*> cases[] = {
        {{{"a.texts", "[UI_TEXT]\n7|a|b|c"}, {"b.texts", "\n[UI_TEXT]\n07|d|e|f"}},
         "b.texts:3: the key 7 stands twice; see a.texts:2"},
        {{{"a.rows", "[A] key=2\nx|y\n1|1\n1|2\n1|1"}}, "a.rows:5: the key 1 | 1 stands twice"},
        {{{"a.rows", "[A] grouped\nx\n1\n1"}, {"b.rows", "[A]\nx\n1"}}, "b.rows:3: the key 1 stands twice"},
        {{{"a.rows", "[A]\nx|y"}, {"b.rows", "[A]\nz"}}, "b.rows:2: the column z"},
        {{{"a.rows", "[A]\nx|y\n1"}}, "a.rows:3: the row has 1 cells"},
        {{{"a.rows", "1|2"}}, "a.rows:1: a sheet's [NAME]"},
        {{{"a.texts", "[UI_TXT]"}}, "a.texts:1: UI_TXT is no sheet"},
        {{{"a.texts", "[UI_TEXT]\n7|a||c"}}, "a.texts:2: a text is written"},
    };
    for (const auto& [files, complaint] : cases) {
        // Export is part of the operation, so a mistake may be found either while adding or while
        // joining.
        EXPECT_THAT([&] { Joined(files).Export(); },
                    testing::ThrowsMessage<std::runtime_error>(testing::StartsWith(complaint)));
    }
}

}  // namespace
