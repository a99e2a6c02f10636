#include "core/dormant/build_setting.h"

#include "base/files.h"
#include "base/log.h"
#include "base/record_json.h"

namespace Kiln {

// The reason is left out of the log, since it may quote the file.
std::optional<BuildSetting> BuildSetting::Load(const std::filesystem::path& project_root) {
    std::optional<BuildSetting> setting = FromJson<BuildSetting>(Files::Read(project_root / FILE_NAME).value_or(""));
    if (!setting) Log::Error("{0} is missing or damaged.", FILE_NAME);
    return setting;
}

void BuildSetting::SetDefaultSetting() {
    using enum BuildFarm::MachineType;
    m_default_puboption = {.m_name = "Development",
                           .m_prebuild_func_name = std::string(m_default_prebuild_func_name),
                           .m_postbuild_func_name = std::string(m_default_postbuild_func_name)};
    m_l_build_farm = {{TIGER}, {FOX}, {RABBIT, "Empty", "Empty", "Empty", "Empty", "Empty"}};
}

}  // namespace Kiln
