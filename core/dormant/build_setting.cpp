/*
 * Reads the publishing settings from the project's root, makes the folders that the tools need,
 * and fills in defaults.
 */
#include "core/dormant/build_setting.h"

#include <stdexcept>

#include "base/files.h"
#include "base/log.h"
#include "base/record_json.h"

namespace Kiln {

// The reason is left out of the log, since it may quote the file.
std::optional<BuildSetting> BuildSetting::Load(const std::filesystem::path& project_root) {
    // A file that can't be read becomes an empty text, so it fails in parsing just as a damaged
    // one does.
    std::optional<BuildSetting> setting = FromJson<BuildSetting>(Files::Read(project_root / FILE_NAME).value_or(""));
    if (!setting) Log::Error("{0} is missing or damaged.", FILE_NAME);
    return setting;
}

// Without a root the folders would lie beside the program.
void BuildSetting::CheckPredefinedPath(const std::filesystem::path& project_root) {
    if (project_root.empty()) throw std::logic_error("The project's root folder is not set");
    // The paths must stay relative, since joining an absolute one would discard the root. Folders
    // that exist are left alone.
    for (const std::string_view folder : {ASSET_RESOURCES_PATH, EXPORT_ASSET_PATH, OPTIMIZE_DST_PATH, PROTO_PATH,
                                          JSON_SCR_FILE_PATH, JSON_DST_FILE_PATH, HOST_SCRIPT_COMMON_PATH}) {
        std::filesystem::create_directories(project_root / folder);
    }
}

void BuildSetting::SetDefaultSetting() {
    using enum BuildFarm::MachineType;
    m_default_puboption = {.m_name = "Development",
                           .m_prebuild_func_name = std::string(m_default_prebuild_func_name),
                           .m_postbuild_func_name = std::string(m_default_postbuild_func_name)};
    // The five texts fill the fields after the type in order of declaration, so reordering
    // BuildFarm would shift them.
    m_l_build_farm = {{TIGER}, {FOX}, {RABBIT, "Empty", "Empty", "Empty", "Empty", "Empty"}};
}

}  // namespace Kiln
