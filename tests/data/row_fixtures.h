// Rows for the tables' tests, made from the few cells that a test is about, and results as short texts.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/text.h"
#include "data/local_game_data.h"
#include "data/row_reader.h"

// The cells "id=1|name=Wren" as a sheet of one row.
inline GameData::Sheet OneRow(std::string_view cells) {
    GameData::Sheet sheet{"TEST", {}, {{}}};
    for (const std::string_view cell : Text::Split(cells, '|')) {
        const size_t equals = cell.find('=');
        sheet.columns.emplace_back(cell.substr(0, equals));
        sheet.rows[0].push_back(GameData::Cell::Text(std::string(cell.substr(equals + 1))));
    }
    return sheet;
}

// The row with these cells. Every other column that it asks for gets the first filler that it accepts.
template <class Row>
Row RowOf(std::string_view cells, bool atlas_names = false) {
    static const std::vector<std::string> FILLERS{"", "1", "0", "[1]", "[1,1]", "[]", R"({"GOLD:0":1})"};
    const std::vector<std::string> given = OneRow(cells).columns;
    std::map<std::string, size_t> fillers;
    while (true) {
        std::string all(cells);
        for (const auto& [column, filler] : fillers) all += "|" + column + "=" + FILLERS[filler];
        try {
            return GameData::ReadRow<Row>(GameData::Cells(OneRow(all), 0, atlas_names));
        } catch (const GameData::ExportError& error) {
            const std::string& column = error.Origin().column;
            if (column.empty() || std::ranges::count(given, column) > 0) throw;
            const auto [filler, is_new] = fillers.try_emplace(column, 0);
            if (!is_new && ++filler->second == FILLERS.size()) throw;
        }
    }
}

// A value as a short text: a record is its fields in braces, a list its elements in brackets, an item "GOLD:0*100".
template <class T>
std::string Show(const T& value) {
    std::vector<std::string> parts;
    if constexpr (std::same_as<T, ItemInfo>) {
        return Text::Fill("{0}*{1}", value.m_rcode, value.m_n_quantity);
    } else if constexpr (std::same_as<T, GameData::DeltaStat>) {
        return Text::Fill("{0} {1}", value.m_stat, value.value());
    } else if constexpr (Record<T>) {
        ForEachField<T>([&](std::string_view, auto field, const auto&...) { parts.push_back(Show(value.*field)); });
        return "{" + Text::Join(parts, ",") + "}";
    } else if constexpr (std::constructible_from<Text::Argument, T>) {
        return Text::Fill("{0}", value);
    } else {
        for (const auto& element : value) parts.push_back(Show(element));
        return "[" + Text::Join(parts, ",") + "]";
    }
}

// What an operation gives, or how it fails: "!Format" and its kin for a CellError, "!Row" when a guard converted it.
inline std::string Outcome(const auto& operation) {
    static const char* const KINDS[] = {"!Format", "!Range", "!Name", "!Shape"};
    try {
        return Show(operation());
    } catch (const GameData::CellError& error) {
        return KINDS[static_cast<int>(error.GetKind())];
    } catch (const GameData::GameDataException&) {
        return "!Row";
    }
}

// The outcome of some fields of the row with these cells, with blanks between them.
template <class Row>
std::string FieldsOfRow(std::string_view cells, auto... fields) {
    return Outcome([&] {
        const Row row = RowOf<Row>(cells);
        return Text::Join(std::vector{Show(row.*fields)...}, " ");
    });
}

// The message of an operation's failure.
inline std::string MessageOf(const auto& operation) {
    try {
        operation();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "no failure";
}

// A text that is read, and its outcome.
struct Case {
    const char* text;
    const char* outcome;
};
using Cases = std::initializer_list<Case>;
