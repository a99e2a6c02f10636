/*
 * Turns the rows of a sheet into maps of named cells and reads typed values out of them. Cells is
 * a light handle on one cell of such a tree: At, Items and PairEntries lead to further handles,
 * and a text is parsed as JSON when its inner structure is asked for. The Read functions parse a
 * single cell, while the Fill functions put a value together from cells that they look up by
 * place. Failures travel as CellError with their origin, and RunGuarded decides whether one goes
 * on as it is or becomes a GameDataException.
 */
#include "data/row_reader.h"

#include <optional>
#include <utility>

#include "base/json.h"

namespace GameData {

namespace {

// A row stands where its first cell stood in the export, though in no column.
CellOrigin OriginOfRow(const Sheet& sheet, size_t row) {
    const SheetRow& cells = sheet.rows[row];
    const bool is_known = !cells.empty() && !cells.front().origin.sheet.empty();
    // Without a recorded origin the row is named by its position, counted from 1: index 0 becomes
    // row 1.
    if (!is_known) return {sheet.name, static_cast<int>(row) + 1, ""};
    return {cells.front().origin.sheet, cells.front().origin.row, ""};
}

// The columns lead, so cells beyond the last column are not read, while a row with too few cells
// is an error.
Cell RowAsMap(const Sheet& sheet, size_t row) {
    Cell map = Cell::Map(OriginOfRow(sheet, row));
    for (size_t i = 0; i < sheet.columns.size(); ++i) {
        const std::string& column = sheet.columns[i];
        const CellOrigin origin{map.origin.sheet, map.origin.row, column};
        // Cells are found by name later, so two columns with one name would be ambiguous.
        if (map.Find(column)) throw CellError(CellError::Kind::Shape, "Two columns have this name", origin);
        if (i >= sheet.rows[row].size()) throw CellError(CellError::Kind::Shape, "The row ends too early", origin);
        Cell& cell = map.Add(column, sheet.rows[row][i]);
        // A cell that brings its own origin keeps it; the others get the place worked out here, so
        // that later errors can name the column.
        if (cell.origin.sheet.empty()) cell.origin = origin;
    }
    return map;
}

// Builds the second line of a guarded error. Which parts it has, and in which order, depends on
// `told` alone.
std::string Wording(Tell told, const CellError& error, std::string_view row_name, const Cells& cells) {
    const std::string trace = "  at " + error.Origin().ToString();
    const std::string name = "GameData::" + std::string(row_name);
    switch (told) {
        case Tell::Cells: return cells.Describe();
        case Tell::Name: return name;
        case Tell::NameAndCells: return name + cells.Describe();
        case Tell::Trace: return trace;
        case Tell::TraceAndCells: return trace + "\n" + cells.Describe();
        case Tell::TraceNameAndCells: return trace + "\n" + name + cells.Describe();
    }
    return {};
}

}  // namespace

// The cell is shared and const, so copying a handle copies no cells, and handles to parts can keep
// the whole tree alive.
Cells::Cells(std::shared_ptr<const Cell> cell, bool wants_atlas_names)
    : m_cell(std::move(cell)), m_wants_atlas_names(wants_atlas_names) {}

Cells::Cells(Cell cell, bool wants_atlas_names)
    : Cells(std::make_shared<const Cell>(std::move(cell)), wants_atlas_names) {}

Cells::Cells(const Sheet& sheet, size_t row, bool wants_atlas_names) : Cells(RowAsMap(sheet, row), wants_atlas_names) {}

// A place is a name or, if the name is empty, a position in a list. Either way the result shares
// this tree or the one parsed from its text.
Cells Cells::At(Place place) const {
    if (place.name.empty()) {
        const Cells list = Nested();
        // A negative position turns into a huge number here and so fails the test against the
        // size.
        const auto position = static_cast<size_t>(place.position);
        if (!list.IsList() || position >= list.m_cell->items.size()) {
            Fail(Text::Fill("A list with an element at position {0} is needed", place.position));
        }
        return list.Item(position);
    }
    const Cell* found = m_cell->Find(place.name);
    if (!found) {
        // The error names the missing column as its place, which the row's own origin could not
        // tell.
        throw CellError(CellError::Kind::Shape, Text::Fill("'{0}' is missing", place.name),
                        {Origin().sheet, Origin().row, std::string(place.name)});
    }
    // Find gives a pointer into `items`; the difference turns it back into a position, so that
    // Item can tie the new handle to the tree.
    return Item(static_cast<size_t>(found - m_cell->items.data()));
}

// The text is parsed once, and all elements share the result.
std::vector<Cells> Cells::Items() const {
    const Cells list = Nested();
    if (!list.IsList()) Fail("A list is needed");
    std::vector<Cells> items;
    for (size_t i = 0; i < list.m_cell->items.size(); ++i) items.push_back(list.Item(i));
    return items;
}

// Makes one entry of each key and its value: {"a": 1, "b": 2} gives two entries, the first with
// "a" under PAIR_KEY and 1 under PAIR_VALUE. A list of maps gives the entries of all its maps in
// one flat list.
std::vector<Cells> Cells::PairEntries() const {
    const Cells nested = Nested();
    std::vector<Cells> entries;
    // A single map is wrapped in a list, so that both forms run through the same loop.
    for (const Cells& map : nested.IsList() ? nested.Items() : std::vector{nested}) {
        if (map.m_cell->kind != Cell::Kind::Map) map.Fail("A map is needed");
        for (size_t i = 0; i < map.m_cell->keys.size(); ++i) {
            // The handle from Item is gone after this line, but `map` still owns the tree, so the
            // reference stays valid.
            const Cell& value = *map.Item(i).m_cell;
            // A value that is a map keeps its own fields in the entry, next to the key and the
            // whole value. Other values start from an empty map.
            Cell entry = value.kind == Cell::Kind::Map ? value : Cell::Map(value.origin);
            entry.Add(PAIR_KEY, Cell::Text(map.m_cell->keys[i], value.origin));
            entry.Add(PAIR_VALUE, value);
            entries.emplace_back(std::move(entry), m_wants_atlas_names);
        }
    }
    return entries;
}

// The new text keeps this cell's origin, so an error in it still points to the place in the
// export.
Cells Cells::Derived(std::string text) const {
    return {Cell::Text(std::move(text), Origin()), m_wants_atlas_names};
}

// Does not return; At, Items and Nested go on as if the tested condition held.
void Cells::Fail(const std::string& message) const {
    throw CellError(CellError::Kind::Shape, message, Origin());
}

// Pairs each key with the item at the same position, as in "{id=7,name=x}". A cell without keys
// gives "{}".
std::string Cells::Describe() const {
    std::vector<std::string> pairs;
    for (size_t i = 0; i < m_cell->keys.size(); ++i) {
        pairs.push_back(m_cell->keys[i] + "=" + m_cell->items[i].ToString());
    }
    return "{" + Text::Join(pairs, ",") + "}";
}

// Only a text is parsed; a list or a map is returned as it is. Each call parses anew, so callers
// keep the result while they walk it.
Cells Cells::Nested() const {
    if (m_cell->kind != Cell::Kind::Text) return *this;
    const std::optional<Json> parsed = Json::Parse(m_cell->text);
    if (!parsed) Fail(Text::Fill("'{0}' is not JSON", m_cell->text));
    return {Cell::FromJson(*parsed, Origin()), m_wants_atlas_names};
}

// The new pointer leads to the part but shares ownership of the whole tree, so the part is not
// copied and cannot outlive its owner. The position is not checked here; callers must keep it in
// range.
Cells Cells::Item(size_t position) const {
    return {std::shared_ptr<const Cell>(m_cell, &m_cell->items[position]), m_wants_atlas_names};
}

void RunGuarded(Guard guard, std::string_view row_name, const Cells& cells, const std::function<void()>& read) {
    try {
        read();
    } catch (const CellError& raised) {
        // The row's origin is applied before the choice below, so that both outcomes use the same
        // error.
        const CellError error = raised.At(cells.Origin());
        const bool is_bad_number = error.GetKind() == CellError::Kind::Format;
        // With Catch::BadNumbers a Format error is converted, while a missing column, which is a
        // Shape error, goes on as a CellError.
        const bool is_caught = guard.caught == Catch::Any || (guard.caught == Catch::BadNumbers && is_bad_number);
        if (!is_caught) throw error;
        throw GameDataException(error.what() + ("\n" + Wording(guard.told, error, row_name, cells)), error.Origin());
    }
}

namespace Reading {

// The type of `value` picks the overload and thereby the parser; a new type needs its own.
void Read(int& value, const Cells& cell, UsualForm) {
    value = cell.Parse(GetIntFromString);
}

void Read(int64_t& value, const Cells& cell, UsualForm) {
    value = cell.Parse(GetLongFromString);
}

void Read(float& value, const Cells& cell, UsualForm) {
    value = cell.Parse(GetFloatFromString);
}

void Read(std::string& value, const Cells& cell, UsualForm) {
    value = cell.Text();
}

void Read(BalanceInfo& value, const Cells& cell, UsualForm) {
    value = cell.Parse(GetBalanceInfosFromString);
}

void Read(std::vector<int>& values, const Cells& cell, UsualForm) {
    values = cell.Parse(GetIntListFromString);
}

void Read(std::vector<std::string>& values, const Cells& cell, UsualForm) {
    values = cell.Parse(GetStringListFromString);
}

void Read(std::vector<ItemInfo>& values, const Cells& cell, UsualForm) {
    values = cell.Parse(GetItemInfosFromString);
}

void Read(std::vector<DeltaStat>& values, const Cells& cell, UsualForm) {
    values = cell.Parse(GetDeltaStatFromString);
}

// When atlas names are not wanted, the value stays as it was and the cell is not even looked up,
// so its absence is no error.
void Fill(std::string& value, const Cells& cells, Atlas source) {
    if (cells.WantsAtlasNames()) value = cells.At(source.place).Text();
}

void Fill(ItemInfo& value, const Cells& cells, ItemCells source) {
    const std::string rcode = cells.At(source.rcode).Text();
    value = {rcode, cells.At(source.amount).As<int>()};
}

// The code's cell must exist but may be empty. Then the item keeps its former value and the amount
// is not read.
void Fill(ItemInfo& value, const Cells& cells, ItemCellsIfAny source) {
    if (!cells.At(source.rcode).IsEmpty()) Fill(value, cells, ItemCells(source));
}

// The stat's name is read first because DeltaStat needs it to take in the text of the value.
void Fill(DeltaStat& value, const Cells& cells, StatCells source) {
    const std::string stat = cells.At(source.stat).Text();
    value = cells.At(source.value).Parse([&](std::string_view text) { return DeltaStat(stat, text); });
}

}  // namespace Reading

}  // namespace GameData
