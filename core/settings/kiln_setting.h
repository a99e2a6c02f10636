// The framework's settings.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"
#include "core/patch/patch_files.h"
#include "data/converter/json_option.h"

namespace Kiln {

// How the assets of one kind are stored.
struct BundleProcess {
    RECORD(BundleProcess);

    // The text before the first "_" of their names.
    std::string FIELD(m_asset_prefix);
    // For the tools that build bundles.
    std::string FIELD(m_bundle_processor);
    // They are loose files in the data folder.
    bool FIELD(m_b_not_zip_in_assetbundle);
    // Their bundles go by file name and need no entry in the manifest.
    bool FIELD(m_b_use_singly);
};

// The built-in record "KilnSetting". The client reads it and never changes it. It ships with every copy of the
// application, so whatever holds a password belongs in BuildSetting instead.
struct KilnSetting {
    RECORD(KilnSetting);

    // The project's layout, for the tools.
    static constexpr std::string_view ASSET_RESOURCES_PATH = "Assets/Resources";
    static constexpr std::string_view HOST_SCRIPT_COMMON_PATH = "Assets/Host/Script/Common/";
    static constexpr std::string_view EXPORT_ASSET_PATH = "Assets/Host/@ExportedAssets/Resources/";
    static constexpr std::string_view OPTIMIZE_DST_PATH = "Assets/Host/@ExportedAssets/PvrtcMaskedTextures";
    static constexpr std::string_view PROTO_PATH = "Assets/Host/proto";
    static inline std::string JSON_SCR_FILE_PATH = "/data/json/";
    static inline std::string JSON_DST_FILE_PATH = "Assets/data/";
    static inline std::string BOOTSTRAP_SCENE_PATH = "content/builtin/scenes/boot.tree";
    static inline std::string s_prj_root;

    static constexpr std::string_view PATCH_LOC_NAME = PatchFiles::VERSION;
    static constexpr std::string_view PATCH_LIST_NAME = PatchFiles::LIST;

    // The settings, loaded on first use. Missing ones are logged and give none.
    static KilnSetting* inst();

    // The rule for a kind of asset. A kind without one lies in plain bundles, which the manifest lists.
    const BundleProcess& RuleFor(std::string_view kind) const;
    // Lists the project's folders and makes those that are missing below `s_prj_root`. A failure raises an exception.
    void CheckPredefinedPath();

    // The keys under which the tools keep their preferences.
    std::string m_assetload_location_key() const { return m_code_name + "AssetLoadLocation"; }
    static constexpr std::string_view m_patch_type_key = "PatchType";
    static constexpr std::string_view m_patch_locale_key = "PatchLocale";

    JsonOption FIELD(m_json_option);
    std::string FIELD_DEFAULT(m_code_name, "corvane");
    std::vector<BundleProcess> FIELD(m_l_bundle_process);
    std::vector<std::string> FIELD(m_l_folder_paths);
    // The application's page in the store. Empty means that it has none.
    std::string FIELD(m_store_page);
    // Where reports of exceptions go, and those of everything else. Empty means nowhere.
    std::string FIELD(m_exception_webhook, SECRET);
    std::string FIELD(m_error_webhook, SECRET);
};

}  // namespace Kiln
