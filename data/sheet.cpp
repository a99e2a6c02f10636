// Cells, sheets and their places in the export.
#include "data/sheet.h"

#include <algorithm>
#include <utility>

#include "base/json.h"

namespace GameData {

namespace {

// Works through nested cells by calling itself. Every text becomes a JSON string, even one that
// looks like a number: a list of the texts 1 and 2 gives ["1","2"].
Json AsJson(const Cell& cell) {
    if (cell.kind == Cell::Kind::Text) return cell.text;
    if (cell.kind == Cell::Kind::List) {
        Json::Array items;
        for (const Cell& item : cell.items) items.push_back(AsJson(item));
        return items;
    }
    Json::Object members;
    // Relies on keys and items having the same length. Members keep the order in which they were
    // added.
    for (size_t i = 0; i < cell.keys.size(); ++i) members.emplace_back(cell.keys[i], AsJson(cell.items[i]));
    return members;
}

}  // namespace

std::string CellOrigin::ToString() const {
    // Without a sheet the row and column say nothing useful, so the whole place is empty. A row of
    // 0 means unknown: SKILL with row 0 and column arg_0 gives "sheet SKILL, column arg_0".
    if (sheet.empty()) return "";
    std::string place = "sheet " + sheet;
    if (row > 0) place += ", row " + std::to_string(row);
    if (!column.empty()) place += ", column " + column;
    return place;
}

Cell Cell::Text(std::string text, CellOrigin origin) {
    // The braces fill the fields by position, as the struct declares them: kind, text, items,
    // keys, origin. Changing that order means changing all three makers.
    return {Kind::Text, std::move(text), {}, {}, std::move(origin)};
}

Cell Cell::List(std::vector<Cell> items, CellOrigin origin) {
    return {Kind::List, {}, std::move(items), {}, std::move(origin)};
}

Cell Cell::Map(CellOrigin origin) {
    return {Kind::Map, {}, {}, {}, std::move(origin)};
}

Cell Cell::FromJson(const Json& json, const CellOrigin& origin) {
    // Anything that is neither an array nor an object ends the recursion as a text, so the
    // difference between 7 and "7" is gone afterwards.
    if (!json.IsArray() && !json.IsObject()) return Text(json.IsBool() ? json.ToString() : json.AsText(), origin);
    Cell cell = json.IsArray() ? List({}, origin) : Map(origin);
    for (const Json& item : json.Items()) cell.items.push_back(FromJson(item, origin));
    for (const auto& [key, value] : json.Members()) cell.Add(key, FromJson(value, origin));
    return cell;
}

// Searches the keys in order, so the first of two equal keys wins. Texts and lists have no keys
// and give null.
const Cell* Cell::Find(std::string_view key) const {
    const auto found = std::ranges::find(keys, key);
    return found == keys.end() ? nullptr : &items[static_cast<size_t>(found - keys.begin())];
}

Cell* Cell::Find(std::string_view key) {
    return const_cast<Cell*>(std::as_const(*this).Find(key));
}

// Extends keys and items together, which Find and AsJson depend on. An existing key is not
// replaced. The returned reference holds only until items grows again.
Cell& Cell::Add(std::string key, Cell value) {
    keys.push_back(std::move(key));
    return items.emplace_back(std::move(value));
}

std::string Cell::ToString() const {
    return kind == Kind::Text ? text : AsJson(*this).ToString();
}

const Sheet* Export::Find(std::string_view name) const {
    const auto found = std::ranges::find(sheets, name, &Sheet::name);
    return found == sheets.end() ? nullptr : &*found;
}

Sheet* Export::Find(std::string_view name) {
    // Casting const away is allowed here because this export is itself not const.
    return const_cast<Sheet*>(std::as_const(*this).Find(name));
}

// The message is passed on without the place, so what() does not contain it; Origin() has to be
// asked separately.
ExportError::ExportError(const std::string& message, CellOrigin origin)
    : std::runtime_error(message), m_origin(std::move(origin)) {}

}  // namespace GameData
