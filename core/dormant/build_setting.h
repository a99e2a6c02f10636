// The settings of those who publish the application and its patches.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"

namespace Kiln {

// One way of naming and signing the application.
struct PubOption {
    RECORD(PubOption);

    std::string FIELD(m_name);
    std::string FIELD(m_prebuild_func_name);
    std::string FIELD(m_postbuild_func_name);
    std::string FIELD_DEFAULT(m_product_name, "Corvane");
    std::string FIELD_DEFAULT(m_identifier, "com.kelvgames.corvane");
    std::string FIELD(m_ios_team_id);
    std::string FIELD(m_ios_certificate_path);
    std::string FIELD(m_ios_certificate_password, SECRET);
    std::string FIELD(m_ios_provisioning_path);
    std::string FIELD(m_ios_build_options_path);
    std::string FIELD(m_aos_keystore_path);
    std::string FIELD(m_aos_key_alias);
    std::string FIELD(m_aos_keystore_password, SECRET);
};

// A machine that builds patches and puts them on a server.
struct BuildFarm {
    RECORD(BuildFarm);

    NESTED_ENUM(MachineType, TIGER, FOX, RABBIT);

    MachineType FIELD(m_type);
    std::string FIELD(m_patch_url);
    std::string FIELD(m_ftp_url);
    std::string FIELD(m_ftp_id);
    std::string FIELD(m_ftp_pw, SECRET);
    std::string FIELD(m_ssh_dir);
};

// A JSON file that only a build machine has. It holds passwords, so it is neither checked in nor packed, and the
// running client never reads it.
struct BuildSetting {
    RECORD(BuildSetting);

    // In the project's root folder.
    static constexpr std::string_view FILE_NAME = "build-setting.json";
    static constexpr std::string_view m_default_prebuild_func_name = "Kiln.BuildAppEdtBase.PreBuild";
    static constexpr std::string_view m_default_postbuild_func_name = "Kiln.BuildAppEdtBase.PostBuild";

    // The folders that the tools expect there, and the scene that boots.
    static constexpr std::string_view ASSET_RESOURCES_PATH = "Assets/Resources";
    static constexpr std::string_view EXPORT_ASSET_PATH = "Assets/Host/@ExportedAssets/Resources/";
    static constexpr std::string_view OPTIMIZE_DST_PATH = "Assets/Host/@ExportedAssets/PvrtcMaskedTextures";
    static constexpr std::string_view PROTO_PATH = "Assets/Host/proto";
    static constexpr std::string_view JSON_SCR_FILE_PATH = "data/json/";
    static constexpr std::string_view JSON_DST_FILE_PATH = "Assets/data/";
    static constexpr std::string_view HOST_SCRIPT_COMMON_PATH = "Assets/Host/Script/Common/";
    static constexpr std::string_view BOOTSTRAP_SCENE_PATH = "content/builtin/scenes/boot.tree";
    // The project's code name, and the keys under which its tools keep their preferences.
    static constexpr std::string_view m_code_name = "corvane";
    static constexpr std::string_view m_assetload_location_key = "corvaneAssetLoadLocation";
    static constexpr std::string_view m_patch_type_key = "PatchType";
    static constexpr std::string_view m_patch_locale_key = "PatchLocale";

    // The settings of a project. A missing or damaged file is logged and gives none.
    static std::optional<BuildSetting> Load(const std::filesystem::path& project_root);

    // Makes the folders of a project that are missing. A failure raises an exception.
    static void CheckPredefinedPath(const std::filesystem::path& project_root);

    // Selects a copy of a profile.
    void CopyPubOption(const PubOption& option) { m_selected_puboption = option; }
    // Sets up the development profile and the three machines, all without addresses and passwords.
    void SetDefaultSetting();

    PubOption FIELD(m_selected_puboption);
    PubOption FIELD(m_default_puboption);
    std::vector<PubOption> FIELD(m_l_pub_options);
    std::string FIELD(m_prebuild_func_name);
    std::string FIELD(m_postbuild_func_name);
    std::string FIELD(m_engine_version);
    std::string FIELD(m_aos_platform_version);
    std::string FIELD(m_aos_buildtools_version);
    std::string FIELD(m_ios_xcode_version);
    std::vector<BuildFarm> FIELD(m_l_build_farm);
    BuildFarm::MachineType FIELD(m_curr_machine_type);
};

}  // namespace Kiln
