// Small sheets for the converter's tests, and the sample world's exports.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include <gtest/gtest.h>

#include "base/text.h"
#include "data/converter/export_file.h"
#include "tests/support/paths.h"

// A sheet from its lines, the column names first, with "|" between the cells.
inline GameData::Sheet SheetOf(const std::string& name, const std::vector<std::string_view>& lines) {
    GameData::Sheet sheet{name, {}, {}};
    for (const std::string_view column : Text::Split(lines.front(), '|')) sheet.columns.emplace_back(column);
    for (size_t line = 1; line < lines.size(); ++line) {
        GameData::SheetRow& row = sheet.rows.emplace_back();
        for (const std::string_view text : Text::Split(lines[line], '|')) {
            const std::string column = row.size() < sheet.columns.size() ? sheet.columns[row.size()] : "";
            row.push_back(GameData::Cell::Text(std::string(text), {name, static_cast<int>(line), column}));
        }
    }
    return sheet;
}

inline GameData::Export ExportOf(std::vector<GameData::Sheet> sheets) {
    return {"test", "today", "tester", std::move(sheets)};
}

// The lines of a sheet in the same form. Nested cells show as JSON without its quotes.
inline std::vector<std::string> LinesOf(const GameData::Sheet& sheet) {
    std::vector<std::string> lines{Text::Join(sheet.columns, "|")};
    for (const GameData::SheetRow& row : sheet.rows) {
        std::vector<std::string> cells;
        for (const GameData::Cell& cell : row) cells.push_back(Text::Replace(cell.ToString(), "\"", ""));
        lines.push_back(Text::Join(cells, "|"));
    }
    return lines;
}

// The place that an operation's failure names.
inline std::string PlaceOfFailure(const auto& operation) {
    try {
        operation();
    } catch (const GameData::ExportError& error) {
        return error.Origin().ToString();
    }
    return "no failure";
}

inline std::filesystem::path SampleFile(std::string_view name) {
    return BuildDir() / "exports" / name;
}
