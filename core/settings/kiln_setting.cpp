/*
 * Loads the settings once, keeps that copy until the platform layer closes, and looks up in it how
 * a kind of asset is stored.
 */
#include "core/settings/kiln_setting.h"

#include <algorithm>
#include <optional>

#include "platform/content/bundle.h"
#include "platform/content/text_asset.h"
#include "platform/loop/loop.h"

namespace Kiln {
namespace {

std::optional<KilnSetting> loaded;

// Pointers from inst() lead into `loaded`, so none may be used after this.
const PhaseHook FORGET(Phase::Close, [] { loaded.reset(); });

}  // namespace

KilnSetting* KilnSetting::inst() {
    if (loaded) return &*loaded;
    if (const AssetRef<RecordAsset> asset = Builtin::Load(RECORD_NAME).As<RecordAsset>()) {
        loaded = asset->Value<KilnSetting>();
    }
    if (loaded) return &*loaded;
    // A failure is not remembered, so the next call tries to load again.
    Log::Error("KilnSetting.asset이 없습니다. Tools/LarchEssential/Setting/CreateKilnSetting를 실행 하십시오");
    return nullptr;
}

const BundleProcess& KilnSetting::RuleFor(std::string_view kind) const {
    // Static, because the caller gets a reference to it.
    static const BundleProcess PLAIN;
    const auto rule = std::ranges::find(m_l_bundle_process, kind, &BundleProcess::m_asset_prefix);
    return rule == m_l_bundle_process.end() ? PLAIN : *rule;
}

}  // namespace Kiln
