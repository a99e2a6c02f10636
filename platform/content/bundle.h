// Bundles: files of assets.
#pragma once

#include <iosfwd>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content/asset.h"
#include "platform/content/bundle_file.h"
#include "platform/routine/job.h"
#include "platform/scene/handler_list.h"

// One opening of a bundle file. It reads each asset when first asked for it, and stays open until it is closed; then
// its handle reads as none. What is missing gives none; what is damaged gives none and one log entry.
class Bundle final : public Object {
public:
    static Ref<Bundle> Open(const std::string& path);
    static Job<Ref<Bundle>> OpenLater(std::string path);
    // The asset that `$name` stands for: from an open bundle, the built-in resources or what is still loaded.
    static AssetRef<Asset> FindAnywhere(std::string_view name);
    // Releases the loaded assets that only their bundles hold.
    static Job<> ReleaseUnused();
    static void CloseAll();
    // Runs with the path of a file in which damage was found.
    static HandlerList<const std::string&>& OnDamage();
    ~Bundle() override;

    AssetRef<Asset> Load(std::string_view name);
    Job<AssetRef<Asset>> LoadLater(std::string name);
    std::vector<AssetRef<Asset>> LoadAll();
    // Its loaded assets live on for those who hold them.
    void Close();
    // Its loaded assets are gone too.
    void CloseAndDrop();

private:
    struct Entry {
        BundleFile::Entry stored;
        AssetRef<Asset> asset;
        bool loading = false;
    };

    Bundle(std::string path, std::unique_ptr<std::istream> file);

    static void ReleaseUnused(Job<> job);
    AssetRef<Asset> Load(Entry& entry);
    Entry* FindByLastName(std::string_view name);

    std::string m_path;
    std::unique_ptr<std::istream> m_file;
    std::vector<Entry> m_entries;
};

// The resources that come with the application. A path is folders and a name with slashes between them.
namespace Builtin {

// Their bundle, in the folder of the application's read-only files.
constexpr std::string_view FILE_NAME = "resources.bndl";

AssetRef<Asset> Load(std::string_view path);
Job<AssetRef<Asset>> LoadLater(std::string path);

}  // namespace Builtin
