// Reading, joining, filtering and grouping the rows of a sheet.
#include "data/converter/sheet_edits.h"

#include <algorithm>
#include <utility>

#include "base/text.h"

namespace GameData {

namespace {

// Reads sheets through SourceRow, which resolves a Place to a position and checks that a cell is
// there; lists, maps, joins, appended columns, filters and groupings are built on it. Group
// collects its new rows apart from the sheet, with StartGroup laying out each one and RecordList
// finding where a record goes, and swaps them in at the end. A SourceRow holds pointers, and
// RowsByKey holds such rows, so neither may be used after the rows it points to have been moved or
// replaced.
SheetRow StartGroup(const SourceRow& first, const Grouping& grouping) {
    SheetRow group{first.At(grouping.key)};
    for (const Place place : grouping.carried) group.push_back(first.At(place));
    group.push_back(grouping.inner_key ? Cell::Map(first.Origin()) : Cell::List({}, first.Origin()));
    return group;
}

// The list of a group that takes this row's record.
Cell& RecordList(SheetRow& group, const SourceRow& row, const Grouping& grouping) {
    // StartGroup puts the records last, so back() finds them however many cells are carried.
    Cell& records = group.back();
    if (!grouping.inner_key) return records;
    std::string key = grouping.inner_key(row);
    Cell* list = records.Find(key);
    return list ? *list : records.Add(std::move(key), Cell::List({}, row.Origin()));
}

}  // namespace

Sheet& RequireSheet(Export& data, std::string_view name) {
    if (Sheet* sheet = data.Find(name)) return *sheet;
    throw ExportError("The sheet is missing", {std::string(name), 0, ""});
}

int SourceRow::PositionOf(Place place) const {
    // An empty name marks a place given by number. The number is not checked here; At does that.
    if (place.name.empty()) return place.position;
    const auto found = std::ranges::find(m_sheet->columns, place.name);
    if (found != m_sheet->columns.end()) return static_cast<int>(found - m_sheet->columns.begin());
    throw ExportError("The column is missing", {m_sheet->name, 0, std::string(place.name)});
}

const Cell& SourceRow::At(Place place) const {
    const auto position = static_cast<size_t>(PositionOf(place));
    // Comes before the check of the row, whose message needs the column's name. Position 5 in a
    // sheet of five columns reports that six are needed.
    if (position >= m_sheet->columns.size()) {
        throw ExportError(Text::Fill("The sheet needs {0} columns, notes not counted", position + 1), Origin());
    }
    if (position >= m_row->size()) {
        throw ExportError("The cell is missing", {m_sheet->name, Origin().row, m_sheet->columns[position]});
    }
    return (*m_row)[position];
}

// The row number comes from the first cell, not from the row's present index, so it still points
// into the export after other rows were dropped.
CellOrigin SourceRow::Origin() const {
    if (m_row->empty()) return {m_sheet->name, 0, ""};
    return {m_row->front().origin.sheet, m_row->front().origin.row, ""};
}

Cell SourceRow::List(const PositionTest& is_taken) const {
    Cell list = Cell::List({}, Origin());
    // Goes by the columns, not by the row's own length: a chosen position that a short row lacks
    // makes At throw.
    for (int position = 0; position < Width(); ++position) {
        if (is_taken(position)) list.items.push_back(At(position));
    }
    return list;
}

Cell SourceRow::ListWithout(std::initializer_list<Place> places) const {
    return List([&](int position) { return !IsAmong(position, places); });
}

Cell SourceRow::MapWithout(std::initializer_list<Place> places) const {
    Cell map = Cell::Map(Origin());
    for (int position = 0; position < Width(); ++position) {
        if (IsAmong(position, places)) continue;
        const std::string& column = m_sheet->columns[static_cast<size_t>(position)];
        // Only columns that are kept are compared, so a name that occurs twice passes if one of
        // the two is left out.
        if (map.Find(column)) throw ExportError("Two columns have this name", {m_sheet->name, 0, column});
        map.Add(column, At(position));
    }
    return map;
}

bool SourceRow::IsAmong(int position, std::initializer_list<Place> places) const {
    // A named place is looked up in the columns, so leaving out a column that the sheet lacks is
    // an error, not a no-op.
    return std::ranges::any_of(places, [&](Place place) { return PositionOf(place) == position; });
}

std::vector<SourceRow> RowsOf(const Sheet& sheet) {
    std::vector<SourceRow> rows;
    // The loop variable must stay a reference: each view stores the row's address, and that of a
    // copy would dangle.
    for (const SheetRow& row : sheet.rows) rows.emplace_back(sheet, row);
    return rows;
}

RowsByKey::RowsByKey(const Sheet& sheet, Place key) {
    for (const SourceRow& row : RowsOf(sheet)) m_rows[row.TextAt(key)].push_back(row);
}

std::span<const SourceRow> RowsByKey::operator[](std::string_view key) const {
    const auto found = m_rows.find(key);
    // An unknown key gives an empty span, so it is up to the caller whether a missing partner is
    // an error.
    return found == m_rows.end() ? std::span<const SourceRow>() : found->second;
}

void AppendColumn(Sheet& sheet, std::string name, const CellMaker& make_cell) {
    for (SheetRow& row : sheet.rows) {
        const SourceRow source(sheet, row);
        // Made before the row is altered, and the column's name is added only after the loop, so
        // the maker sees the old layout for every row.
        Cell cell = make_cell(source);
        // The new cell must come to stand under its column: a row that is too short fails, one too long is cut.
        if (row.size() < sheet.columns.size()) source.At(static_cast<int>(row.size()));
        // With three columns, a row of five cells is cut to three, and the new cell lands at index
        // 3, where the new column will stand.
        row.resize(sheet.columns.size());
        row.push_back(std::move(cell));
    }
    sheet.columns.push_back(std::move(name));
}

void KeepEnabledRows(Sheet& sheet) {
    // The text is compared, not a number, so "01" or an empty cell drops the row too. A missing
    // "enable" column throws as soon as there is a row to test.
    std::erase_if(sheet.rows, [&](const SheetRow& row) { return SourceRow(sheet, row).TextAt("enable") != "1"; });
}

void Group(Sheet& sheet, const Grouping& grouping) {
    std::vector<SheetRow> groups;
    std::map<std::string, size_t> group_of_key;
    for (const SourceRow& row : RowsOf(sheet)) {
        // The next free index is stored only if the key is new. Keys 7, 9, 7 give the indexes 0, 1
        // and 0 again. The map sorts its keys, but the output order comes from the vector.
        const auto [entry, is_new] = group_of_key.emplace(row.TextAt(grouping.key), groups.size());
        if (is_new) groups.push_back(StartGroup(row, grouping));
        Cell record = grouping.record ? grouping.record(row) : row.ListWithout({grouping.key});
        RecordList(groups[entry->second], row, grouping).items.push_back(std::move(record));
    }
    // Only now, because the views in the loop point into the old rows.
    sheet.rows = std::move(groups);
    // The names are taken as given: they must match the layout of StartGroup, which is the key,
    // each carried cell, then the records.
    sheet.columns = grouping.columns;
}

}  // namespace GameData
