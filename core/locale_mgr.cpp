/*
 * Merges text assets into the shared LocaleRuler table, which also holds the current language.
 * Load and LoadImported differ only in where the asset comes from; both pass through Merge, which
 * touches the table only if the data could be read.
 */
#include "core/locale_mgr.h"

#include "base/log.h"
#include "core/assets/asset_mgr.h"
#include "core/assets/data_asset.h"
#include "platform/loop/loop.h"

REGISTER_COMPONENT(LocaleMgr);

using namespace Kiln;

namespace {

constexpr std::string_view PATCHED_TEXTS = "dat_locale";
constexpr std::string_view BUILTIN_TEXTS = "dat_locale_imported";

// Empties the shared table when the loop closes.
const PhaseHook FORGET(Phase::Close, [] { LocaleRuler::Shared() = {}; });

bool Merge(const AssetRef<Asset>& asset, LANG language) {
    const std::optional<LocaleStaticData> data = TakeDataAsset<LocaleStaticData>(asset);
    if (data) {
        LocaleRuler::Shared().Load(*data, language);
    } else {
        Log::Error("Can't Load Locale Data");
    }
    return data.has_value();
}

}  // namespace

bool LocaleMgr::Load(LANG language) {
    return Merge(AssetMgr::inst()->GetAsset(PATCHED_TEXTS, PATCHED_TEXTS), language);
}

bool LocaleMgr::LoadImported(LANG language) {
    return Merge(Builtin::Load(BUILTIN_TEXTS), language);
}
