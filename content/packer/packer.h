// The packer, which turns content into what the client loads.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "content/packer/pack_cache.h"
#include "content/packer/pack_step.h"

// Gathers source files, then writes the built-in resources, the bundles and their manifest. A file's extension picks
// its step. No two assets may bear one name, so that `$name` is never in doubt. Every mistake raises an exception that
// names the file.
class Packer {
public:
    // `root` is the content's folder, in which steps find what they share.
    Packer(std::filesystem::path root, PackCache cache);

    // Whether a path below the content's folder is for a step. Tools, tables, texts and accounts are not, nor is what
    // steps only read: styles, palettes, drawings and all in a folder "parts".
    static bool IsSource(const std::filesystem::path& relative);

    // Each file below the sub-folder "builtin" becomes the built-in resource "sub/folders/name". Each other file gets a
    // bundle of its own name, wherever it lies; the files in a folder "x.bundle" share the bundle x.
    void Add(const std::filesystem::path& folder);
    // Runs the steps whose output is not in the cache, side by side, and fills the folders "builtin" and "bundles"
    // below `share`. Files that are right already are not touched, and those that belong there no longer are removed.
    void Write(const std::filesystem::path& share);

private:
    using FileMap = std::map<std::string, std::string>;

    struct Task {
        Source source;
        std::string bundle;
        // The folders before the names of its assets.
        std::filesystem::path prefix;
        std::optional<PackOutput> output = {};
    };

    // The assets of one bundle file.
    struct Group {
        std::vector<BundleFile::Item> items;
        // The names of the assets that they refer to.
        std::set<std::string> needs;
    };

    void RunSteps();
    void Gather(Task& task);
    void CheckNeeds(const Task& task) const;
    void AddDependencies(const std::string& bundle, std::vector<std::string>& found) const;
    std::string Manifest() const;

    std::filesystem::path m_root;
    PackCache m_cache;
    std::vector<Task> m_tasks;
    // By bundle name, which is empty for the built-in resources.
    std::map<std::string, Group> m_groups{{"", {}}};
    std::map<std::string, std::string> m_bundle_of_asset;
    std::map<std::string, std::set<std::string>> m_sprites_of_atlas;
    FileMap m_loose_builtin;
    FileMap m_loose_bundled;
};
