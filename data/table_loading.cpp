// Filling the container from an export. Every row's reader is compiled here, once.
#include "base/log.h"
#include "data/local_game_data.h"
#include "data/row_reader.h"

namespace GameData {

namespace {

// The constants' sheet has a name and a value in each row; together they are read as one row.
Cell NamesAndValues(const Sheet& sheet) {
    Cell constants = Cell::Map({sheet.name, 0, ""});
    for (const SheetRow& row : sheet.rows) {
        const CellOrigin& origin = row.empty() ? constants.origin : row[0].origin;
        if (row.size() < 2) throw CellError(CellError::Kind::Shape, "A constant needs a name and a value", origin);
        if (constants.Find(row[0].text)) {
            Log::Error("같은 이름의 변수가 존재합니다. variable with the same name exists");
            throw CellError(CellError::Kind::Shape, Text::Fill("'{0}' is given twice", row[0].text), origin);
        }
        constants.Add(row[0].text, row[1]);
    }
    return constants;
}

void FillTable(JoConstData& table, const Sheet& sheet, bool wants_atlas_names) {
    table.m_row = ReadRow<JoConstDataRow>(Cells(NamesAndValues(sheet), wants_atlas_names));
}

template <class T>
void FillTable(T& table, const Sheet& sheet, bool wants_atlas_names) {
    table = ReadTable<T>(sheet, wants_atlas_names);
}

}  // namespace

void LocalGameData::Load(const Export& source, bool setAtlasName) {
    m_b_load_complete = false;
    m_identity = source.git_sha1.value_or("");
    for (const Sheet& sheet : source.sheets) {
        ForEachField<LocalGameData>([&](std::string_view, [[maybe_unused]] auto field, const auto&... from_sheet) {
            if constexpr (sizeof...(from_sheet) > 0) {
                if (((from_sheet.name == sheet.name) && ...)) FillTable(this->*field, sheet, setAtlasName);
            }
        });
    }
    m_b_load_complete = true;
}

}  // namespace GameData
