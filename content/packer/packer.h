// The packer, which turns content into what the client loads.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "content/packer/pack_step.h"

// Gathers source files, then writes the built-in resources, the bundles and their manifest. A file's extension picks
// its step. No two assets may bear one name, so that `$name` is never in doubt. Every mistake raises an exception that
// names the file.
class Packer {
public:
    // Each file below the folder becomes the built-in resource "sub/folders/name".
    void AddBuiltin(const std::filesystem::path& folder);
    // Each file below the folder gets a bundle of its own name; the files in a folder "x.bundle" share the bundle x.
    // A sub-folder "builtin" is left out.
    void AddBundled(const std::filesystem::path& folder);
    // Fills the folders "builtin" and "bundles" below `share`. Files that are right already are not touched, and those
    // that belong there no longer are removed.
    void Write(const std::filesystem::path& share) const;

private:
    using FileMap = std::map<std::string, std::string>;

    // The assets of one bundle file.
    struct Group {
        std::vector<BundleFile::Item> items;
        // The names of the assets that they refer to, each with a file that does.
        std::map<std::string, std::filesystem::path> needs;
    };

    void Pack(const std::filesystem::path& path, const std::string& bundle, const std::filesystem::path& prefix);
    void AddDependencies(const std::string& bundle, std::vector<std::string>& found) const;
    std::string Manifest() const;

    // By bundle name, which is empty for the built-in resources.
    std::map<std::string, Group> m_groups{{"", {}}};
    std::map<std::string, std::string> m_bundle_of_asset;
    FileMap m_loose_builtin;
    FileMap m_loose_bundled;
};
