// The designers' export in memory: sheets of cells, each of which remembers where it stood in the file.
#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

class Json;

namespace GameData {

// A place in the export as its author sees it: the row counts from 1 among all rows of the sheet, blank ones included.
// It stays with a cell however the converter moves it about.
struct CellOrigin {
    // Reads "sheet SKILL, row 3, column arg_0"; the parts that are not known are left out.
    std::string ToString() const;

    std::string sheet;
    int row = 0;
    std::string column;
};

// One cell. In the export every cell is a text; the converter's joins and groupings also make lists and maps of cells.
// They hand those to the tables as they are, never as JSON text, so that each inner cell keeps its origin.
struct Cell {
    enum class Kind { Text, List, Map };

    static Cell Text(std::string text, CellOrigin origin = {});
    static Cell List(std::vector<Cell> items = {}, CellOrigin origin = {});
    static Cell Map(CellOrigin origin = {});
    // Arrays as lists, objects as maps, texts and numbers as written, all with this one origin.
    static Cell FromJson(const Json& json, const CellOrigin& origin);

    // The value of a map under this key, or null.
    const Cell* Find(std::string_view key) const;
    Cell* Find(std::string_view key);
    // Appends an entry to a map and returns its value.
    Cell& Add(std::string key, Cell value);
    // A text as it is; a list or a map as JSON.
    std::string ToString() const;

    Kind kind = Kind::Text;
    std::string text;
    std::vector<Cell> items;        // the elements of a list, or the values of a map
    std::vector<std::string> keys;  // the keys of a map, in step with the items
    CellOrigin origin;
};

using SheetRow = std::vector<Cell>;

// One sheet: the cell at position i of a row belongs to column i.
struct Sheet {
    std::string name;
    std::vector<std::string> columns;
    std::vector<SheetRow> rows;
};

// A whole export: its sheets in file order, and who made it from what.
struct Export {
    // The first sheet of this name, or null.
    const Sheet* Find(std::string_view name) const;
    Sheet* Find(std::string_view name);

    std::optional<std::string> git_sha1;
    std::string when;
    std::string user_name;
    std::vector<Sheet> sheets;
};

// A failure that can be pinned to a place in the export. The converter prints the place before the message.
class ExportError : public std::runtime_error {
public:
    explicit ExportError(const std::string& message, CellOrigin origin = {});

    const CellOrigin& Origin() const { return m_origin; }

private:
    CellOrigin m_origin;
};

}  // namespace GameData
