// The steps of a conversion: read, clean up, transform, write.
#include "data/converter/convert_json.h"

#include <algorithm>

#include "base/crypto.h"
#include "base/files.h"
#include "base/log.h"
#include "base/record_json.h"
#include "data/converter/export_file.h"
#include "data/converter/text_assets.h"
#include "data/tutorial_script.h"

using namespace GameData;

namespace Kiln {

namespace {

using DataType = ConvertJson::DataType;

// Turns an export into one asset in a fixed sequence: ReadExport parses it, RemoveUnnecessaryData
// trims the sheets, the transform hook edits them in place, and a switch on the kind decides who
// writes the result. Game tables go to the game hook, while the other kinds are enciphered and
// written here. ConvertProcess reads the folder members, so Convert, CheckPaths or a direct
// assignment has to set them first. Files that can't be read or written raise an ExportError,
// whereas a wrong hook name is only logged.
constexpr std::string_view EXPORT_FILE_NAME = "game.gdat";
// By DataType.
constexpr std::string_view ASSET_FILE_NAMES[] = {"dat_game.bytes", "dat_locale.bytes", "dat_slang.bytes",
                                                 "dat_locale_imported.bytes"};

// The imported sheet also starts with "LOC_", so its kind has to be settled before the prefixes
// are tried. "LOC_IMPORTED" is thus kept for both LOCALE and IMPORTED, a "SLANG_" sheet for SLANG
// alone, and a name without either prefix, such as "SHOP", for GAME alone.
bool IsUnnecessarySheet(DataType type, std::string_view name) {
    if (type == DataType::IMPORTED) return name != "LOC_IMPORTED";
    if (name.starts_with("LOC_")) return type != DataType::LOCALE;
    if (name.starts_with("SLANG_")) return type != DataType::SLANG;
    return type != DataType::GAME;
}

bool IsUnnecessary(std::string_view column) {
    return column.empty() || column.starts_with('_');
}

void RemoveEmptyRows(Sheet& sheet) {
    // A row without cells has no first cell to judge, and front() on it would be undefined, so it
    // is ruled out before the erasing below.
    const auto bare = std::ranges::find_if(sheet.rows, &SheetRow::empty);
    if (bare != sheet.rows.end()) {
        // Rows are counted from 1, as in ReadSheet: index 2 is reported as row 3. This holds
        // because nothing has been erased from the sheet yet.
        throw ExportError("The row has no cells", {sheet.name, static_cast<int>(bare - sheet.rows.begin()) + 1, ""});
    }
    std::erase_if(sheet.rows, [](const SheetRow& row) { return row.front().ToString().empty(); });
}

void RemoveNotes(Sheet& sheet) {
    // Runs from the back, so that an erasure moves only columns already looked at: with id, _a,
    // _b, name it removes position 2, then 1. The index is signed because the loop ends at -1.
    for (auto position = std::ssize(sheet.columns) - 1; position >= 0; --position) {
        if (!IsUnnecessary(sheet.columns[static_cast<size_t>(position)])) continue;
        sheet.columns.erase(sheet.columns.begin() + position);
        for (SheetRow& row : sheet.rows) {
            // A row may be shorter than the column list and then has no cell to erase here.
            if (position < std::ssize(row)) row.erase(row.begin() + position);
        }
    }
}

std::string Enciphered(const auto& record) {
    return Crypto::AESEncrypt256(ToJson(record));
}

// Why a setting names no hook.
template <class Hook>
std::string HookComplaint(const Registry<Hook>& hooks, std::string_view name) {
    // The last point divides the name, so "A.B.Run" has the class "A.B" and the function "Run".
    const size_t point = name.rfind('.');
    if (point == std::string_view::npos) return "String value Not Correct";
    for (const auto& [known, hook] : hooks) {
        // The compared prefix keeps its point: "Shop.Load" counts as a known class beside
        // "Shop.Save", but not beside "Shopping.Load".
        if (known.starts_with(name.substr(0, point + 1))) return "method name is wrong";
    }
    return Text::Fill("class name or method name is wrong, {0}, {1}", name.substr(0, point), name.substr(point + 1));
}

// Calls the hook that a setting names. An empty setting asks for none; a wrong one is logged.
template <class Hook, class... Arguments>
void StringCallMethod(const Registry<Hook>& hooks, std::string_view name, Arguments&... arguments) {
    if (name.empty()) return;
    const Hook* hook = hooks.Find(name);
    // Nothing is thrown, so the caller goes on: after a wrong transform name the sheets stay
    // untransformed, and after a wrong game hook name no asset is written.
    if (!hook) return Log::Error(HookComplaint(hooks, name));
    (*hook)(arguments...);
}

}  // namespace

// The registry is built on the first call. Hooks are added while other files' static objects are
// initialized, in an order that C++ does not fix between files, so a plain global might not exist
// yet.
Registry<ConvertJson::TransformHook>& ConvertJson::TransformHooks() {
    static Registry<TransformHook> hooks;
    return hooks;
}

Registry<ConvertJson::GameHook>& ConvertJson::GameHooks() {
    static Registry<GameHook> hooks;
    return hooks;
}

void ConvertJson::ConvertTutorialScript(const std::filesystem::path& script, const std::filesystem::path& asset) {
    // This reason stands when the read fails, because FromJson is then not called.
    std::string why = "it can't be read";
    const std::optional<std::string> text = Files::Read(script);
    const auto file = text ? FromJson<Tutorial::TutorialFileData>(*text, &why) : std::nullopt;
    if (!file) throw ExportError(Text::Fill("The script {0} is of no use: {1}", script.string(), why));
    WriteAsset(asset, file->ToAsset());
}

void ConvertJson::ConvertFile(DataType type, const std::filesystem::path& export_file, const Output& output) const {
    Export data = ReadExport(export_file);
    RemoveUnnecessaryData(type, data);
    // Has to follow the clean-up, since the transforms address columns by positions that count no
    // notes.
    StringCallMethod(TransformHooks(), m_json_option.m_pre_define_func, type, data);
    switch (type) {
        case DataType::GAME: return StringCallMethod(GameHooks(), m_json_option.m_game_func, output, data);
        case DataType::LOCALE: return WriteAsset(output.asset, Enciphered(ConvertLocaleData(data, false)));
        case DataType::SLANG: return WriteAsset(output.asset, Enciphered(SettingSlangInfo(data)));
        case DataType::IMPORTED: return WriteAsset(output.asset, Enciphered(ConvertLocaleData(data, true)));
    }
}

void ConvertJson::ConvertProcess(DataType type) const {
    // The kind's number picks the file name, so a new DataType needs an entry at the same place in
    // ASSET_FILE_NAMES, and a case in ConvertFile.
    ConvertFile(type, m_src_file_path / EXPORT_FILE_NAME,
                {m_dst_file_path / ASSET_FILE_NAMES[NumberOf(type)], m_template_path});
}

void ConvertJson::Convert(const std::filesystem::path& source, const std::filesystem::path& destination) {
    if (!source.empty()) m_src_file_path = source;
    if (!destination.empty()) m_dst_file_path = destination;
    ConvertProcess(DataType::GAME);
}

bool ConvertJson::CheckPaths(const std::string& project_root, const std::string& source,
                             const std::string& destination) {
    if (source.empty() || destination.empty()) {
        Log::Error("경로 세팅이 제대로 되어있지 않습니다.");
        return false;
    }
    // The two strings are joined as they are, with no separator added: "/work/" and "export" give
    // "/work/export". The destination is not placed below the root.
    m_src_file_path = project_root + source;
    const std::filesystem::path export_file = m_src_file_path / EXPORT_FILE_NAME;
    // The overload with an error code does not throw for a path that can't be queried; such an
    // export counts as missing.
    if (std::error_code ignored; !std::filesystem::exists(export_file, ignored)) {
        Log::Error("Can't Find GameData gdat File : {0}", export_file.string());
        return false;
    }
    m_dst_file_path = destination;
    return true;
}

void ConvertJson::RemoveUnnecessaryData(DataType type, Export& data) {
    // Foreign sheets go first, so a row without cells in one of them can't stop this conversion.
    std::erase_if(data.sheets, [&](const Sheet& sheet) { return IsUnnecessarySheet(type, sheet.name); });
    for (Sheet& sheet : data.sheets) {
        // A row's first cell decides even when it is a note, so the rows go first.
        if (type != DataType::SLANG) RemoveEmptyRows(sheet);
        RemoveNotes(sheet);
    }
}

void ConvertJson::WriteAsset(const std::filesystem::path& path, std::string_view text) {
    if (const std::error_code why = Files::Write(path, text)) {
        throw ExportError(Text::Fill("{0} can't be written: {1}", path.string(), why.message()));
    }
}

}  // namespace Kiln
