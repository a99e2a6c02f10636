// Reads the export's JSON into sheets and cells.
#include "data/converter/export_file.h"

#include <utility>

#include "base/files.h"
#include "base/json.h"

namespace GameData {

namespace {

// Of the export as a whole. GCC 14 would take a temporary one for what the functions return.
const CellOrigin NOWHERE;

// The result refers into the owner, so the parsed document must outlive it.
const Json& Member(const Json& owner, std::string_view key, const CellOrigin& origin = NOWHERE) {
    if (const Json* member = owner.Find(key)) return *member;
    throw ExportError(Text::Fill("\"{0}\" is missing", key), origin);
}

const Json::Array& ListMember(const Json& owner, std::string_view key, const CellOrigin& origin = NOWHERE) {
    const Json& member = Member(owner, key, origin);
    if (!member.IsArray()) throw ExportError(Text::Fill("\"{0}\" is not a list", key), origin);
    return member.Items();
}

// The origin is taken by value: the column is rewritten for each cell while the caller's copy
// keeps only sheet and row.
SheetRow ReadRow(const Json& json, const std::vector<std::string>& columns, CellOrigin origin) {
    if (!json.IsArray()) throw ExportError("The row is not a list", origin);
    SheetRow row;
    row.reserve(json.Items().size());
    for (const Json& cell : json.Items()) {
        // The row's size is the index of the cell about to be added. With two columns, a third
        // cell finds size 2 and gets an empty column name; it is kept, not refused.
        origin.column = row.size() < columns.size() ? columns[row.size()] : "";
        row.push_back(Cell::FromJson(cell, origin));
        if (!Text::IsUtf8(row.back().ToString())) throw ExportError("The cell is not UTF-8", origin);
    }
    return row;
}

Sheet ReadSheet(const Json& json) {
    Sheet sheet;
    // Read before the lists, so that their errors can name the sheet.
    sheet.name = Member(json, "Name").AsText();
    // Row 0 stands for the sheet as a whole. It is raised before each row is read, so the first
    // row is number 1.
    CellOrigin origin{sheet.name, 0, ""};
    for (const Json& column : ListMember(json, "Columns", origin)) sheet.columns.push_back(column.AsText());
    for (const Json& row : ListMember(json, "Rows", origin)) {
        ++origin.row;
        sheet.rows.push_back(ReadRow(row, sheet.columns, origin));
    }
    return sheet;
}

}  // namespace

Export ParseExport(std::string text) {
    std::string why;
    const std::optional<Json> json = Json::Parse(std::move(text), &why);
    if (!json) throw ExportError("The export is not JSON: " + why);

    Export data;
    const Json& meta = Member(*json, "Meta");
    // The key must be present, but a value that is not text, such as null, is passed over and
    // leaves the field at its initial value.
    if (const Json& identity = Member(meta, "GitSha1"); identity.IsText()) data.git_sha1 = identity.AsText();
    data.when = meta["When"].AsText();
    data.user_name = meta["UserName"].AsText();
    for (const Json& sheet : ListMember(*json, "Sheets")) data.sheets.push_back(ReadSheet(sheet));
    return data;
}

Export ReadExport(const std::filesystem::path& path) {
    std::error_code why;
    std::optional<std::string> text = Files::Read(path, &why);
    if (!text) throw ExportError("The export can't be read: " + why.message());
    // The text is not needed here any more, so it is moved through to the parser instead of being
    // copied.
    return ParseExport(std::move(*text));
}

}  // namespace GameData
