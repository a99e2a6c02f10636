// The one door through which content is loaded.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "platform/content/bundle.h"

namespace Kiln {

struct BundleProcess;

// Loads an asset by its name and the name of its bundle, which as a rule is the same. The text before the bundle's
// first "_" is its kind, and the settings tell for each kind whether it lies in bundles or in loose files. The bundles
// that a bundle depends on are opened with it and counted, once for each load.
//
// What is missing gives none. A name that is not plain is logged and never becomes a path.
class AssetMgr : public SingleTon<AssetMgr> {
public:
    COMPONENT(AssetMgr, SingleTon);

    // The built-in resources; bundles copied from the application's package; bundles fetched from the patch server.
    NESTED_ENUM(AssetLocation, Resources, LocalAssetBundle, RemoteAssetBundle);

    // Called exactly once, with none on failure, and perhaps inside the call that asks.
    using OnLoad = std::function<void(const AssetRef<Asset>&)>;

    // From now on assets come from the patched data folder.
    void Open();
    // The folder of bundles, manifest and loose files, with a slash at its end. Empty for the built-in resources.
    const std::string& loadPath() const { return m_str_location_path; }
    // What that folder is for the present location.
    std::string GetLocationPath() const;

    AssetRef<Asset> GetAsset(std::string_view asset_name, std::string_view bundle_name);
    void GetAssetAsync(std::string asset_name, std::string_view bundle_name, OnLoad onAfterLoad);

    // Closes the bundle of this name. A full unload drops its assets too, for all who hold them.
    void UnLoadMainAssetBundle(std::string_view asset_name, bool b_need_full_unload);
    // Takes back one load's count from each of its dependencies. Those that nobody needs any more are unloaded fully.
    void UnLoadDependencies(std::string_view asset_name);

    // Reads the manifest, as the first load from a bundle does by itself. A failure is logged and gives false.
    bool LoadRootDna();

    // For whoever finds that an asset which every patch must hold is missing or unreadable.
    void ReportDamage();

    AssetLocation m_location_type = AssetLocation::Resources;
    // A file of the patch is damaged, or the manifest names it and it is missing, or has lost it.
    HandlerList<> on_damaged_file;

private:
    // One bundle file, open or not.
    struct AssetBundleInfo {
        void Load(Ref<Bundle> opened);
        void Unload(bool b_need_full_unload);
        // Its asset is out. A bundle of a short-lived kind closes now, or when its last reader is done.
        void NoteServed(std::string_view bundle_name);
        void CloseIfDone();

        Ref<Bundle> m_asset_bundle;
        std::vector<std::string> m_l_dependencies;
        // The manifest names it, if only as a dependency.
        bool m_b_is_expected = false;
        // The last opening over frames. All who need the bundle meanwhile wait for the same one.
        std::optional<Job<Ref<Bundle>>> m_opening;
        // The loads over frames that still have to read from it.
        int m_n_readers = 0;
        bool m_b_is_to_close = false;
    };

    // The ways to load, each at once and over frames.
    AssetRef<Asset> LoadFromAssetBundle(std::string_view asset_name, const std::string& bundle_name, bool b_is_singly);
    AssetRef<Asset> LoadFromFile(std::string_view asset_name, const BundleProcess& rule) const;
    void LoadDependencies(const std::vector<std::string>& keys);
    static Routine LoadFromResourcesAsync(std::string asset_name, OnLoad on_load);
    Routine LoadFromAssetBundleAsync(std::string asset_name, std::string bundle_name, bool b_is_singly, OnLoad on_load);
    static Routine LoadFromFileAsync(std::string address, OnLoad on_load);
    Routine CoLoadDependenciesAsync(std::vector<std::string> keys);

    void OnWake() override;

    AssetBundleInfo* FindBundle(const std::string& bundle_name, bool b_is_singly);
    void ReportUnlisted(const std::string& path);
    AssetBundleInfo& BundleOfDependency(const std::string& key);
    void OpenFile(AssetBundleInfo& info, std::string_view file_name);
    Routine OpenFileAsync(AssetBundleInfo& info, std::string file_name);
    void TakeOpened(AssetBundleInfo& info, Ref<Bundle> opened);
    void CountReader(AssetBundleInfo& main, int change);
    std::string AddressOf(std::string_view asset_name, const BundleProcess& rule) const;

    std::string m_str_location_path;
    bool m_b_has_manifest = false;
    // By key: the bundles of the manifest, and the dependencies for which it has no entry. None ever leaves, so a
    // routine may keep a reference to one.
    std::map<std::string, AssetBundleInfo> m_d_assetbundles;
    std::map<std::string, AssetBundleInfo> m_d_unlisted;
    // How many loads use each dependency.
    std::map<std::string, int> m_d_ref_counts;
};

}  // namespace Kiln
