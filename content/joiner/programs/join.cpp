// thornwake-join rows|texts CONTENT EXPORTS ASSETS
//
// Joins the rows or the texts below CONTENT into an export in the folder EXPORTS, and has the converter make the data
// assets of it in the folder ASSETS. What the converter can't read is told with the file and line that it came from.
#include <cstdio>

#include "content/joiner/sheet_joiner.h"
#include "data/converter/convert_json.h"

namespace fs = std::filesystem;
using Kiln::ConvertJson;
using DataType = ConvertJson::DataType;

namespace {

void Convert(const SheetJoiner& joiner, const fs::path& export_file,
             const std::map<DataType, ConvertJson::Output>& outputs) {
    try {
        ConvertJson::WriteAsset(export_file, joiner.Export());
        for (const auto& [type, output] : outputs) ConvertJson().ConvertFile(type, export_file, output);
    } catch (const GameData::ExportError& error) {
        const GameData::CellOrigin& origin = error.Origin();
        const std::string place = joiner.PlaceOf(origin);
        throw std::runtime_error(Text::Fill("{0}: {1}{2}", place.empty() ? export_file.string() : place,
                                            origin.column.empty() ? "" : origin.column + ": ", error.what()));
    }
}

}  // namespace

int main(int count, char** arguments) {
    const std::string kind = count == 5 ? arguments[1] : "";
    if (kind != "rows" && kind != "texts") {
        std::fputs("Usage: thornwake-join rows|texts CONTENT_FOLDER EXPORTS_FOLDER ASSETS_FOLDER\n", stderr);
        return 2;
    }
    const fs::path content = arguments[2], exports = arguments[3], assets = arguments[4];
    try {
        const SheetJoiner joiner = SheetJoiner::Gather(content, kind);
        if (kind == "rows") {
            Convert(joiner, exports / "game.gdat",
                    {{DataType::GAME, {assets / "dat_game.bytes", content}},
                     {DataType::SLANG, {assets / "dat_slang.bytes"}}});
        } else {
            Convert(joiner, exports / "locale.gdat",
                    {{DataType::LOCALE, {assets / "dat_locale.bytes"}},
                     {DataType::IMPORTED, {assets / "builtin/dat_locale_imported.bytes"}}});
        }
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
