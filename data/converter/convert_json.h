// The converter: turns the designers' export into the data assets that the client ships.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "base/enum.h"
#include "base/record.h"
#include "base/registry.h"
#include "data/sheet.h"

namespace Kiln {

// The game's two hooks into the converter, each as a class name, a point and a function name. An empty one is skipped.
struct JsonOption {
    RECORD(JsonOption);

    std::string FIELD_DEFAULT(m_pre_define_func, "CorvaneConvertJson.PreDefineFunction");
    std::string FIELD_DEFAULT(m_game_func, "CorvaneConvertJson.LoadGameDataFunction");
};

// Reads an export, drops what one kind of asset does not need, lets the game's hooks transform the sheets and writes
// the asset. The first thing that can't be read ends the conversion with a GameData::ExportError, before anything is
// written. The command names its files; the developer tools name two folders, which stay set between conversions.
class ConvertJson {
public:
    // IMPORTED is the locale asset that is built into the application.
    NESTED_ENUM(DataType, GAME, LOCALE, SLANG, IMPORTED);

    // Where a conversion writes, and where it looks for the templates of the story's standing figures, if anywhere.
    struct Output {
        std::filesystem::path asset;
        std::filesystem::path templates = {};
    };

    using TransformHook = void (*)(DataType type, GameData::Export& data);
    using GameHook = void (*)(const Output& output, const GameData::Export& data);

    // The hooks that a JsonOption can name.
    static Registry<TransformHook>& TransformHooks();
    static Registry<GameHook>& GameHooks();

    // Converts one file.
    void ConvertFile(DataType type, const std::filesystem::path& export_file, const Output& output) const;
    // Converts "game.gdat" of the source folder into the kind's usual file in the destination folder.
    void ConvertProcess(DataType type) const;
    // Stores the folders that are not empty, and converts the game tables.
    void Convert(const std::filesystem::path& source, const std::filesystem::path& destination);
    // Takes the folders from the settings, where the source lies below the project's root. Logs why, and answers
    // false, when a setting is empty or there is no export.
    bool CheckPaths(const std::string& project_root, const std::string& source, const std::string& destination);

    // Makes the asset "dat_tutorial" of the script's plain JSON.
    static void ConvertTutorialScript(const std::filesystem::path& script, const std::filesystem::path& asset);

    // Drops the sheets of other kinds, the designers' notes (columns without a name or with "_" before it) and, but
    // for word lists, the rows whose first cell is empty.
    static void RemoveUnnecessaryData(DataType type, GameData::Export& data);

    // Writes an asset's text, or raises an ExportError.
    static void WriteAsset(const std::filesystem::path& path, std::string_view text);

    JsonOption m_json_option;
    std::filesystem::path m_src_file_path;
    std::filesystem::path m_dst_file_path;
    std::filesystem::path m_template_path;
};

}  // namespace Kiln
