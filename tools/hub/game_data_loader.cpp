/*
 * Loads the game tables from the spreadsheet if that file exists, or else from the client's own
 * data. The spreadsheet's way runs through files in the tools' folder: the exporter writes
 * output.gdat, which is renamed to game.gdat, converted, and read back as dat_game.bytes. Only
 * when that has worked are the tables in use touched, after before_change has let the caller clean
 * up.
 */
#include "tools/hub/game_data_loader.h"

#include "base/files.h"
#include "base/log.h"
#include "base/text.h"
#include "battle/view/m_skill_mgr.h"
#include "data/converter/convert_json.h"
#include "platform/debug/tool_services.h"
#include "platform/device/device.h"
#include "platform/scene/guarded.h"
#include "state/global_app.h"
#include "state/present.h"
#include "tools/tool_scenes.h"

namespace fs = std::filesystem;
using GameData::LocalGameData;

namespace {

constexpr std::string_view EXPORTED = "output.gdat";
constexpr std::string_view EXPORT = "game.gdat";
constexpr std::string_view CONVERTED = "dat_game.bytes";

// Turns an error code into an exception that names the file. For the steps of an outside load,
// Guarded takes it.
void Require(std::error_code error, const fs::path& file) {
    if (error) throw std::system_error(error, file.string());
}

}  // namespace

bool GameDataLoader::HasTables() {
    return GlobalApp::inst()->m_lgd && Tables().m_b_load_complete;
}

GameDataLoader::Source GameDataLoader::LoadGameData(bool b_only_char_prf_motion,
                                                    const std::function<void()>& before_change) const {
    // An empty path gives the folder itself, which is no regular file, so the built-in tables are
    // loaded.
    const fs::path spreadsheet = ToolScenes::Folder() / m_outside_xlsx_path;
    const bool is_outside = fs::is_regular_file(spreadsheet);
    if (is_outside) {
        std::optional<LocalGameData> tables = LoadOutsideGameData(spreadsheet);
        // Leaves before before_change, so a failed export costs the caller nothing that is open.
        if (!tables) return Source::NONE;
        before_change();
        // Swaps only the motions and keeps every other table. Without loaded tables there is
        // nothing to put them into, so the whole set is taken.
        if (b_only_char_prf_motion && HasTables()) {
            Tables().m_prf_motion = std::move(tables->m_prf_motion);
        } else {
            // Which characters have a standing figure is known from the templates, not from the spreadsheet.
            if (HasTables()) tables->m_l_story_wdgt_id = Tables().m_l_story_wdgt_id;
            GlobalApp::inst()->ReplaceTables(std::move(*tables));
        }
    } else {
        if (!m_outside_xlsx_path.empty()) Log::Info("There is no {0}; loading dat_game.", spreadsheet.string());
        // Here it runs before the load is tried, and so also when that fails.
        before_change();
        if (!GlobalApp::inst()->LoadLocalGameData()) return Source::NONE;
    }
    // Reached after each successful load, even if only the motions were swapped.
    MSkillMgr::inst()->Open();
    return is_outside ? Source::OUTSIDE : Source::BUILT_IN;
}

// The old output is deleted first, unless it is itself the input: a path to output.gdat in the
// tools' folder would otherwise lose its file before the exporter reads it.
void GameDataLoader::MakeGDat(const fs::path& spreadsheet) const {
    const fs::path folder = ToolScenes::Folder();
    // "exporter" stays as it is, "bin/exporter" is put behind the built-in folder, and an absolute
    // path replaces that folder.
    const fs::path program =
        exporter.find('/') == std::string::npos ? fs::path(exporter) : fs::absolute(Device::BuiltinFolder()) / exporter;
    // What an earlier run has left must not pass for this one's.
    if (spreadsheet != folder / EXPORTED) Require(Files::Delete(folder / EXPORTED), folder / EXPORTED);
    if (const int code = RunProgram(program, {spreadsheet}, folder); code != 0) {
        throw std::runtime_error(Text::Fill("{0} has ended with the exit code {1}", exporter, code));
    }
    Log::Info(folder.string());
    Require(Files::Move(folder / EXPORTED, folder / EXPORT), folder / EXPORTED);
    Kiln::ConvertJson().Convert(folder, folder);
}

// The tables are assigned in the last step, so a throw in any earlier one leaves the result empty.
std::optional<LocalGameData> GameDataLoader::LoadOutsideGameData(const fs::path& spreadsheet) const {
    std::optional<LocalGameData> tables;
    Guarded([&] {
        MakeGDat(spreadsheet);
        std::error_code why;
        const std::optional<std::string> asset = Files::Read(ToolScenes::Folder() / CONVERTED, &why);
        // Comes before value(), so that a failed read is reported with its file and cause.
        Require(why, CONVERTED);
        tables = LocalGameData::FromAsset(asset.value());
    });
    return tables;
}
