// The few verbs of which all the converter's transforms are made: read a row, index a sheet, append a column, keep
// some rows, group rows. Each failure is an ExportError that tells the place in the export.
#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "data/cell_error.h"
#include "data/columns.h"
#include "data/sheet.h"

namespace GameData {

// The first sheet of this name, which must exist.
Sheet& RequireSheet(Export& data, std::string_view name);

// A cell's text in one form of the cell grammar. A failure gets the cell's place.
template <class Form>
auto ParseCell(const Cell& cell, Form form) {
    try {
        return form(cell.text);
    } catch (const CellError& error) {
        throw error.At(cell.origin);
    }
}

// One row seen through its sheet's columns. It is a view: sheet and row must stay where they are.
class SourceRow {
public:
    using PositionTest = std::function<bool(int position)>;

    SourceRow(const Sheet& sheet, const SheetRow& row) : m_sheet(&sheet), m_row(&row) {}

    // The number of columns; cells beyond them are never read.
    int Width() const { return static_cast<int>(m_sheet->columns.size()); }
    // The position that a place stands for. Of two columns with one name, the first counts.
    int PositionOf(Place place) const;
    // The cell at a place, which must exist.
    const Cell& At(Place place) const;
    const std::string& TextAt(Place place) const { return At(place).text; }
    // Where the row stands in the export.
    CellOrigin Origin() const;

    // The cells at the positions that pass the test, as a list.
    Cell List(const PositionTest& is_taken) const;
    // All cells but those at these places: as a list, or as a map from column name to cell.
    Cell ListWithout(std::initializer_list<Place> places) const;
    Cell MapWithout(std::initializer_list<Place> places) const;

private:
    bool IsAmong(int position, std::initializer_list<Place> places) const;

    const Sheet* m_sheet;
    const SheetRow* m_row;
};

// The rows of a sheet, in order.
std::vector<SourceRow> RowsOf(const Sheet& sheet);

// The rows of a sheet by the exact text of one cell: the other side of a join.
class RowsByKey {
public:
    RowsByKey(const Sheet& sheet, Place key);

    // The rows with this key, in sheet order.
    std::span<const SourceRow> operator[](std::string_view key) const;

private:
    std::map<std::string, std::vector<SourceRow>, std::less<>> m_rows;
};

// Makes a cell from a row.
using CellMaker = std::function<Cell(const SourceRow&)>;

// Gives the sheet a last column.
void AppendColumn(Sheet& sheet, std::string name, const CellMaker& make_cell);

// Drops every row whose "enable" cell is not exactly 1.
void KeepEnabledRows(Sheet& sheet);

// How Group folds a sheet.
struct Grouping {
    // Rows whose cells here have the same text form one group.
    Place key;
    // The columns afterwards: the key, what is carried, the records.
    std::vector<std::string> columns;
    // What is kept of each row. Without it: the list of all cells but the key.
    CellMaker record = nullptr;
    // With it, a group's records are a map from this key to a list, not one list.
    std::function<std::string(const SourceRow&)> inner_key = nullptr;
    // Cells of a group's first row that stand between its key and its records.
    std::vector<Place> carried = {};
};

// Replaces the rows by one row for each group. Groups, inner keys and records keep the order in which they first
// appear.
void Group(Sheet& sheet, const Grouping& grouping);

}  // namespace GameData
