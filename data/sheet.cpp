// Cells, sheets and their places in the export.
#include "data/sheet.h"

#include <algorithm>
#include <utility>

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace GameData {

namespace {

void WriteJson(const Cell& cell, rapidjson::Writer<rapidjson::StringBuffer>& writer) {
    const auto write_text = [&](const std::string& text) {
        writer.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
    };
    switch (cell.kind) {
        case Cell::Kind::Text: write_text(cell.text); break;
        case Cell::Kind::List:
            writer.StartArray();
            for (const Cell& item : cell.items) WriteJson(item, writer);
            writer.EndArray();
            break;
        case Cell::Kind::Map:
            writer.StartObject();
            for (size_t i = 0; i < cell.keys.size(); ++i) {
                write_text(cell.keys[i]);
                WriteJson(cell.items[i], writer);
            }
            writer.EndObject();
            break;
    }
}

}  // namespace

std::string CellOrigin::ToString() const {
    if (sheet.empty()) return "";
    std::string place = "sheet " + sheet;
    if (row > 0) place += ", row " + std::to_string(row);
    if (!column.empty()) place += ", column " + column;
    return place;
}

Cell Cell::Text(std::string text, CellOrigin origin) {
    return {Kind::Text, std::move(text), {}, {}, std::move(origin)};
}

Cell Cell::List(std::vector<Cell> items, CellOrigin origin) {
    return {Kind::List, {}, std::move(items), {}, std::move(origin)};
}

Cell Cell::Map(CellOrigin origin) {
    return {Kind::Map, {}, {}, {}, std::move(origin)};
}

const Cell* Cell::Find(std::string_view key) const {
    const auto found = std::ranges::find(keys, key);
    return found == keys.end() ? nullptr : &items[static_cast<size_t>(found - keys.begin())];
}

Cell* Cell::Find(std::string_view key) {
    return const_cast<Cell*>(std::as_const(*this).Find(key));
}

Cell& Cell::Add(std::string key, Cell value) {
    keys.push_back(std::move(key));
    return items.emplace_back(std::move(value));
}

std::string Cell::ToString() const {
    if (kind == Kind::Text) return text;
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    WriteJson(*this, writer);
    return {buffer.GetString(), buffer.GetSize()};
}

const Sheet* Export::Find(std::string_view name) const {
    const auto found = std::ranges::find(sheets, name, &Sheet::name);
    return found == sheets.end() ? nullptr : &*found;
}

Sheet* Export::Find(std::string_view name) {
    return const_cast<Sheet*>(std::as_const(*this).Find(name));
}

ExportError::ExportError(const std::string& message, CellOrigin origin)
    : std::runtime_error(message), m_origin(std::move(origin)) {}

}  // namespace GameData
