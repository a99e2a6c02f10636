#include "core/settings/kiln_setting.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <stdexcept>

#include "platform/content/bundle.h"
#include "platform/content/text_asset.h"
#include "platform/loop/loop.h"

namespace Kiln {
namespace {

std::optional<KilnSetting> loaded;

const PhaseHook FORGET(Phase::Close, [] { loaded.reset(); });

}  // namespace

KilnSetting* KilnSetting::inst() {
    if (loaded) return &*loaded;
    if (const AssetRef<RecordAsset> asset = Builtin::Load(RECORD_NAME).As<RecordAsset>()) {
        loaded = asset->Value<KilnSetting>();
    }
    if (loaded) return &*loaded;
    Log::Error("KilnSetting.asset이 없습니다. Tools/LarchEssential/Setting/CreateKilnSetting를 실행 하십시오");
    return nullptr;
}

const BundleProcess& KilnSetting::RuleFor(std::string_view kind) const {
    static const BundleProcess PLAIN;
    const auto rule = std::ranges::find(m_l_bundle_process, kind, &BundleProcess::m_asset_prefix);
    return rule == m_l_bundle_process.end() ? PLAIN : *rule;
}

void KilnSetting::CheckPredefinedPath() {
    // Without a root the export's folder would lie at the top of the file system.
    if (s_prj_root.empty()) throw std::logic_error("The project's root folder is not set");
    const std::filesystem::path root = std::filesystem::absolute(s_prj_root);
    m_l_folder_paths = {std::string(ASSET_RESOURCES_PATH),   std::string(EXPORT_ASSET_PATH),
                        std::string(OPTIMIZE_DST_PATH),      std::string(PROTO_PATH),
                        root.string() + JSON_SCR_FILE_PATH,  JSON_DST_FILE_PATH,
                        std::string(HOST_SCRIPT_COMMON_PATH)};
    for (const std::string& folder : m_l_folder_paths) std::filesystem::create_directories(root / folder);
}

}  // namespace Kiln
