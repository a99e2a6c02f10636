// Joins the rows and texts of all features into the designers' export.
//
// A file *.rows holds sheets, each with its columns and then one row a line. A file *.texts holds one text a line:
//
//     [RUNE_GROW] key=2                          [UI_TEXT]
//     stat_type | rarity | base_value            5600 | Collect | 받기 | 受け取る
//     AP        | R      | 12                    5601 | Two\nlines | 두\n줄 | 二\n行
//
// Any number of files may add to one sheet, in the order of their paths. Its columns are those of its widest header;
// another may name just some of them. A row's key is its first cell, or the first `key=` cells of the sheet, and may
// stand once. In a `grouped` sheet rows share keys, within one file. One header's option holds for the whole sheet.
//
// Blanks around a cell are dropped, unless it stands in `backticks`. "\|" is a bar inside a cell, a cell that opens
// with "=" is JSON, and a line that opens with "//" is a comment.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/json.h"
#include "data/sheet.h"

// Takes files, and gives the export. Every mistake raises a std::runtime_error that opens with "file:line: ".
class SheetJoiner {
public:
    // With all files "rows" or "texts" below a folder.
    static SheetJoiner Gather(const std::filesystem::path& folder, const std::string& kind);

    // Each takes the text of one file.
    void AddRows(const std::string& file, std::string_view text);
    void AddTexts(const std::string& file, std::string_view text);

    // The export as JSON, one row a line.
    std::string Export() const;
    // "file:line" of a row of the export, or of its sheet's header. Empty when there is no such sheet.
    std::string PlaceOf(const GameData::CellOrigin& origin) const;

private:
    using Cells = std::vector<std::string>;

    struct Line {
        std::string Place() const;
        [[noreturn]] void Fail(std::string_view complaint) const;

        std::string file;
        int number = 0;
        Cells cells;
    };

    // What one file says below one name in brackets.
    struct Section {
        Line title;
        Line header;
        std::vector<Line> rows;
    };

    struct Sheet {
        const Line& Header() const;
        std::vector<Line> Rows() const;
        void CheckKeys(const std::vector<Line>& rows) const;

        std::vector<Section> sections;
        size_t key_size = 1;
        bool grouped = false;
    };

    static std::vector<Section> ReadSections(const std::string& file, std::string_view text);
    static Json CellsAsJson(const Line& line);
    void Add(const std::string& name, Section section);

    std::map<std::string, Sheet> m_sheets;
};
