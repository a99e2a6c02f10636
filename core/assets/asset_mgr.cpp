/*
 * Turns a request for an asset into a read from the built-in resources, a loose file or a bundle,
 * as the present location and the settings for the bundle's kind decide. Loads from bundles share
 * one table of entries, filled from the manifest, which the first of them reads. An entry holds
 * the open bundle, its dependencies and the number of loads over frames that still read from it.
 * Such a load counts itself before its first wait, so that the early closing of short-lived
 * bundles waits for it. Failures that point to a damaged patch also run on_damaged_file.
 */
#include "core/assets/asset_mgr.h"

#include <algorithm>
#include <tuple>

#include "base/files.h"
#include "base/log.h"
#include "base/record_json.h"
#include "core/settings/kiln_setting.h"
#include "platform/content/manifest.h"
#include "platform/device/device.h"
#include "platform/routine/later.h"
#include "platform/sound/sound_clip.h"

namespace Kiln {

REGISTER_COMPONENT(AssetMgr);
namespace {

// The bundles of these kinds close as soon as their asset is out.
constexpr std::string_view SHORT_LIVED_KINDS[] = {"dat", "pnl", "wdgt", "eff"};
constexpr std::string_view DYNAMIC_FONT_KEY = "fnt/fnt_dyn_";

// "snd_bgm" gives "snd". A name without "_" is its own kind, since substr then takes the whole of
// it.
std::string_view KindOf(std::string_view bundle_name) {
    return bundle_name.substr(0, bundle_name.find('_'));
}

std::string FileOf(std::string_view bundle_name) {
    return std::string(bundle_name).append(RootDna::BUNDLE_EXTENSION);
}

// A key without a slash comes back whole: rfind gives npos, and npos + 1 is 0.
std::string FileOfKey(const std::string& key) {
    return key.substr(key.rfind('/') + 1);
}

std::string KeyOf(std::string_view bundle_name, bool b_is_singly) {
    return b_is_singly ? FileOf(bundle_name) : RootDna::KeyOf(std::string(bundle_name));
}

// An empty name is refused without a word in the log, any other bad one with an error.
bool CheckName(std::string_view name) {
    if (Files::IsPlainName(name)) return true;
    if (!name.empty()) Log::Error("\"{0}\" is no plain name for an asset or a bundle.", name);
    return false;
}

// None without the settings, and for a name that is not plain.
const BundleProcess* RuleOf(std::string_view bundle_name) {
    const KilnSetting* setting = CheckName(bundle_name) ? KilnSetting::inst() : nullptr;
    return setting ? &setting->RuleFor(KindOf(bundle_name)) : nullptr;
}

// The reader passes over a key that it doesn't know, and so over a damaged one.
bool IsWhole(const RootDna& manifest) {
    // A list of dependencies may be empty but must be there, since LoadRootDna dereferences it.
    return std::ranges::all_of(manifest.m_l_assets, [](const RootDnaInfo& entry) {
        return !entry.asset_name.empty() && entry.m_l_dependency;
    });
}

// The interface loads the dynamic font by itself.
std::vector<std::string> WithoutFirstDynamicFont(std::vector<std::string> keys) {
    // Removes one key at most. A second dynamic font stays and is loaded like other dependencies.
    const auto font = std::ranges::find_if(keys, [](const auto& key) { return key.starts_with(DYNAMIC_FONT_KEY); });
    if (font != keys.end()) keys.erase(font);
    return keys;
}

AssetRef<Asset> WithSoundData(AssetRef<Asset> asset) {
    if (const AssetRef<SoundClip> clip = asset.As<SoundClip>()) clip->LoadData();
    return asset;
}

// No list names the loose files, so one that is missing may never have been part of the patch.
AssetRef<Asset> ClipOf(const LoadedSound& loaded, const std::string& address) {
    if (!loaded.clip) Log::Error("Can't Load File : {0}, ERROR : {1}", address, loaded.error);
    return WithSoundData(loaded.clip);
}

// Only logs. The load goes on without the dependency, and its asset may still come out.
void CheckDependency(const Bundle* opened, const std::string& key) {
    if (!opened) Log::Error("Can't Load Dependency Bundle : {0}", FileOfKey(key));
}

// A plain name can't tell in which of the built-in folders its asset lies.
AssetRef<Asset> LoadBuiltin(std::string_view name) {
    const AssetRef<Asset> asset = Builtin::Load(name);
    return asset ? asset : Bundle::FindAnywhere(name);
}

}  // namespace

void AssetMgr::Open() {
    // The type must be set before the path is asked for, which depends on it. The path is then
    // kept, so a later change of the type alone would leave loadPath() as it was.
    m_location_type = AssetLocation::RemoteAssetBundle;
    m_str_location_path = GetLocationPath();
}

std::string AssetMgr::GetLocationPath() const {
    return m_location_type == AssetLocation::Resources ? "" : Device::DataFolder() + '/';
}

AssetRef<Asset> AssetMgr::GetAsset(std::string_view asset_name, std::string_view bundle_name) {
    if (!CheckName(asset_name)) return nullptr;
    if (m_location_type == AssetLocation::Resources) return LoadBuiltin(asset_name);

    // Kinds and keys are compared exactly, so the bundle's name is lowered first. The asset's name
    // keeps its case.
    const std::string bundle = Text::Lower(bundle_name);
    const BundleProcess* rule = RuleOf(bundle);
    if (!rule) return nullptr;
    if (rule->m_b_not_zip_in_assetbundle) return LoadFromFile(asset_name, *rule);
    return LoadFromAssetBundle(asset_name, bundle, rule->m_b_use_singly);
}

void AssetMgr::GetAssetAsync(std::string asset_name, std::string_view bundle_name, OnLoad onAfterLoad) {
    // Every early way out calls back too, as the caller is promised one answer even when no
    // routine starts.
    if (!CheckName(asset_name) || !TakesRoutines()) return onAfterLoad(nullptr);
    if (m_location_type == AssetLocation::Resources) {
        Start(*this, LoadFromResourcesAsync(asset_name, std::move(onAfterLoad)));
        return;
    }

    const std::string bundle = Text::Lower(bundle_name);
    const BundleProcess* rule = RuleOf(bundle);
    if (!rule) return onAfterLoad(nullptr);
    Start(*this, rule->m_b_not_zip_in_assetbundle
                     ? LoadFromFileAsync(AddressOf(asset_name, *rule), std::move(onAfterLoad))
                     : LoadFromAssetBundleAsync(asset_name, bundle, rule->m_b_use_singly, std::move(onAfterLoad)));
}

// Leaves the counts of the dependencies alone; UnLoadDependencies takes those back. The name is
// used as given, where GetAsset lowers it first.
void AssetMgr::UnLoadMainAssetBundle(std::string_view asset_name, bool b_need_full_unload) {
    const BundleProcess* rule = m_location_type == AssetLocation::Resources ? nullptr : RuleOf(asset_name);
    if (!rule) return;
    const auto entry = m_d_assetbundles.find(KeyOf(asset_name, rule->m_b_use_singly));
    if (entry != m_d_assetbundles.end()) entry->second.Unload(b_need_full_unload);
}

void AssetMgr::UnLoadDependencies(std::string_view asset_name) {
    const auto entry = m_d_assetbundles.find(KeyOf(asset_name, false));
    if (m_location_type == AssetLocation::Resources || entry == m_d_assetbundles.end()) return;
    for (const std::string& key : entry->second.m_l_dependencies) {
        const auto count = m_d_ref_counts.find(key);
        // After two loads the count is 2: the first call leaves 1 and goes on to the next key, the
        // second reaches 0, forgets the count and unloads the bundle. A key without a count is
        // passed over.
        if (count == m_d_ref_counts.end() || --count->second > 0) continue;
        m_d_ref_counts.erase(count);
        BundleOfDependency(key).Unload(true);
    }
}

bool AssetMgr::LoadRootDna() {
    std::error_code error;
    std::optional<std::string> text = Files::Read(loadPath() + std::string(RootDna::FILE_NAME), &error);
    std::string why = error.message();
    std::optional<RootDna> manifest = text ? FromJson<RootDna>(std::move(*text), &why) : std::nullopt;
    if (manifest && !IsWhole(*manifest)) {
        manifest.reset();
        why = "An entry is not whole";
    }
    if (!manifest) {
        Log::Error("The manifest {0} can't be read: {1}", RootDna::FILE_NAME, why);
        ReportDamage();
        return false;
    }
    // Backward, so that of two entries with one key the first wins.
    for (auto entry = manifest->m_l_assets.rbegin(); entry != manifest->m_l_assets.rend(); ++entry) {
        // Only the dependencies and the mark are replaced, so reading the manifest again keeps
        // bundles that are already open and their readers.
        AssetBundleInfo& info = m_d_assetbundles[entry->asset_name];
        info.m_l_dependencies = WithoutFirstDynamicFont(*entry->m_l_dependency);
        info.m_b_is_expected = true;
    }
    m_b_has_manifest = true;
    return true;
}

void AssetMgr::ReportDamage() {
    // Only patched files can be repaired by a new patch, so the other locations stay silent here.
    if (m_location_type == AssetLocation::RemoteAssetBundle) on_damaged_file.Run();
}

void AssetMgr::OnWake() {
    Bundle::OnDamage().Add(this, [this](const std::string& path) {
        // Damage is told for all bundles, hence the check of the path. Before Open() the path is
        // empty and every bundle passes, but then ReportDamage does nothing for the built-in
        // resources.
        if (path.starts_with(loadPath())) ReportDamage();
    });
}

// A load at once may have come first while the file was being opened over frames.
void AssetMgr::AssetBundleInfo::Load(Ref<Bundle> opened) {
    if (!m_asset_bundle) {
        m_asset_bundle = opened;
    } else if (opened) {
        opened->Close();
    }
}

// The entry itself stays in its map, with its dependencies, so the bundle can be opened again.
// Readers are not looked at here; only CloseIfDone waits for them.
void AssetMgr::AssetBundleInfo::Unload(bool b_need_full_unload) {
    if (m_asset_bundle) b_need_full_unload ? m_asset_bundle->CloseAndDrop() : m_asset_bundle->Close();
}

void AssetMgr::AssetBundleInfo::NoteServed(std::string_view bundle_name) {
    m_b_is_to_close = std::ranges::count(SHORT_LIVED_KINDS, KindOf(bundle_name)) > 0;
    CloseIfDone();
}

void AssetMgr::AssetBundleInfo::CloseIfDone() {
    // While there are readers the exchange is not reached, so the mark survives until the last one
    // leaves. Then it is cleared, and the bundle closes once.
    if (m_n_readers == 0 && std::exchange(m_b_is_to_close, false)) Unload(false);
}

AssetRef<Asset> AssetMgr::LoadFromAssetBundle(std::string_view asset_name, const std::string& bundle_name,
                                              bool b_is_singly) {
    AssetBundleInfo* info = FindBundle(bundle_name, b_is_singly);
    if (info) OpenFile(*info, FileOf(bundle_name));
    if (!info || !info->m_asset_bundle) return nullptr;

    // The dependencies open before the asset is read, as it may refer to what lies in them. A main
    // bundle that didn't open has ended the load before any of them is counted.
    LoadDependencies(info->m_l_dependencies);
    const AssetRef<Asset> asset = info->m_asset_bundle->Load(asset_name);
    // Must follow the reading of the asset, because it may close the bundle at once.
    info->NoteServed(bundle_name);
    return WithSoundData(asset);
}

AssetRef<Asset> AssetMgr::LoadFromFile(std::string_view asset_name, const BundleProcess& rule) const {
    const std::string address = AddressOf(asset_name, rule);
    return ClipOf(SoundClip::LoadFile(address), address);
}

// A dependency that is counted need not be open: it may have failed to open, or have been closed as a main bundle.
void AssetMgr::LoadDependencies(const std::vector<std::string>& keys) {
    for (const std::string& key : keys) {
        ++m_d_ref_counts[key];
        AssetBundleInfo& info = BundleOfDependency(key);
        OpenFile(info, FileOfKey(key));
        CheckDependency(info.m_asset_bundle, key);
    }
}

Routine AssetMgr::LoadFromResourcesAsync(std::string asset_name, OnLoad on_load) {
    on_load(co_await Later([asset_name] { return LoadBuiltin(asset_name); }));
}

// The names are taken by value, since the routine outlives the call that starts it and a reference
// could dangle after the first wait.
Routine AssetMgr::LoadFromAssetBundleAsync(std::string asset_name, std::string bundle_name, bool b_is_singly,
                                           OnLoad on_load) {
    AssetBundleInfo* info = FindBundle(bundle_name, b_is_singly);
    if (!info) co_return on_load(nullptr);

    // Counted before the first wait, so that another load that finishes meanwhile doesn't close
    // these bundles as short-lived.
    CountReader(*info, +1);
    co_await CoLoadDependenciesAsync(info->m_l_dependencies);
    co_await OpenFileAsync(*info, FileOf(bundle_name));
    AssetRef<Asset> asset;
    if (info->m_asset_bundle) asset = co_await info->m_asset_bundle->LoadLater(asset_name);
    // This load is still a reader here, so a short-lived bundle is only marked. With a single
    // reader, the next line brings the count from 1 to 0 and closes it.
    info->NoteServed(bundle_name);
    CountReader(*info, -1);
    // Comes last, so that a callback which loads or unloads again finds the counts settled.
    on_load(WithSoundData(asset));
}

Routine AssetMgr::LoadFromFileAsync(std::string address, OnLoad on_load) {
    on_load(ClipOf(co_await SoundClip::LoadFileLater(address), address));
}

// All are counted before the first wait, so that no other's release takes one away meanwhile.
Routine AssetMgr::CoLoadDependenciesAsync(std::vector<std::string> keys) {
    // The keys are a copy, so a new reading of the manifest during a wait can't change the list
    // under the loop.
    for (const std::string& key : keys) ++m_d_ref_counts[key];
    for (const std::string& key : keys) {
        AssetBundleInfo& info = BundleOfDependency(key);
        co_await OpenFileAsync(info, FileOfKey(key));
        CheckDependency(info.m_asset_bundle, key);
    }
}

AssetMgr::AssetBundleInfo* AssetMgr::FindBundle(const std::string& bundle_name, bool b_is_singly) {
    if (!m_b_has_manifest && !LoadRootDna()) return nullptr;
    const std::string key = KeyOf(bundle_name, b_is_singly);
    // A singly bundle needs no entry in the manifest: the lookup creates one, without dependencies
    // and not expected, so a file that fails to open is not reported as damage by TakeOpened.
    if (b_is_singly || m_d_assetbundles.contains(key)) return &m_d_assetbundles[key];
    ReportUnlisted(loadPath() + FileOf(bundle_name));
    return nullptr;
}

// Either the manifest is damaged, or an older patch has left the file. Without it the repair tells which, and a
// leftover is met only once.
void AssetMgr::ReportUnlisted(const std::string& path) {
    // A name that is neither listed nor on the disk is just a miss and gives none quietly. Only
    // files of the patch are ever deleted.
    if (m_location_type != AssetLocation::RemoteAssetBundle || Files::IsMissing(path)) return;
    Log::Error("The manifest doesn't list {0}", path);
    std::ignore = Files::Delete(path);
    ReportDamage();
}

AssetMgr::AssetBundleInfo& AssetMgr::BundleOfDependency(const std::string& key) {
    if (m_d_assetbundles.contains(key)) return m_d_assetbundles[key];
    // Kept apart from the listed bundles, so that FindBundle doesn't take a mere dependency for a
    // main bundle that the manifest lists.
    AssetBundleInfo& info = m_d_unlisted[key];
    info.m_b_is_expected = true;
    return info;
}

void AssetMgr::OpenFile(AssetBundleInfo& info, std::string_view file_name) {
    // Keys from the manifest end up here as file names, so they are checked before they become
    // part of a path.
    if (!info.m_asset_bundle && CheckName(file_name)) {
        TakeOpened(info, Bundle::Open(loadPath() + std::string(file_name)));
    }
}

Routine AssetMgr::OpenFileAsync(AssetBundleInfo& info, std::string file_name) {
    if (info.m_asset_bundle || !CheckName(file_name)) co_return;
    // Joins an opening that is still under way. A finished one is replaced, since the bundle is
    // not open now: it failed, or was closed again.
    if (!info.m_opening || info.m_opening->IsDone()) {
        info.m_opening = Bundle::OpenLater(loadPath() + file_name);
        // Added once for each opening, however many loads wait for it, and before the wait, as
        // those loads look at m_asset_bundle next. The reference to the entry holds because
        // entries never leave their map.
        info.m_opening->Then(this, [this, &info](Ref<Bundle> opened) { TakeOpened(info, opened); });
    }
    co_await *info.m_opening;
}

void AssetMgr::TakeOpened(AssetBundleInfo& info, Ref<Bundle> opened) {
    if (!opened && info.m_b_is_expected) ReportDamage();
    info.Load(opened);
}

// A load reads from its dependencies too, and any of them may be another load's main bundle.
void AssetMgr::CountReader(AssetBundleInfo& main, int change) {
    // Calls come in pairs, +1 and later -1. After +1 the count is above 0 and nothing closes;
    // after -1 a dependency may close too, if it was served as a main bundle meanwhile.
    const auto count = [change](AssetBundleInfo& info) {
        info.m_n_readers += change;
        info.CloseIfDone();
    };
    count(main);
    for (const std::string& key : main.m_l_dependencies) count(BundleOfDependency(key));
}

std::string AssetMgr::AddressOf(std::string_view asset_name, const BundleProcess& rule) const {
    // With the prefix "snd", a name such as "snd_bgm_a" gets ".ogg" and "snd_hit" gets ".wav". For
    // other prefixes nothing is added, so the name must already hold its extension.
    const std::string_view sound_extension = asset_name.starts_with("snd_bgm") ? ".ogg" : ".wav";
    return Text::Fill("file://{0}{1}{2}", loadPath(), asset_name, rule.m_asset_prefix == "snd" ? sound_extension : "");
}

}  // namespace Kiln
