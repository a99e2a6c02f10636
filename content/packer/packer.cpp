#include "content/packer/packer.h"

#include <algorithm>

#include "base/files.h"
#include "base/record_json.h"
#include "base/text.h"
#include "platform/content/bundle.h"
#include "platform/content/manifest.h"
#include "platform/content/outline.h"

namespace fs = std::filesystem;

namespace {

const std::string BUILTIN;

[[noreturn]] void Fail(const fs::path& path, std::string_view complaint) {
    throw ContentError(Text::Fill("{0}: {1}", path.string(), complaint));
}

// Sorted, so that the same content always gives the same bytes.
std::vector<fs::path> FilesBelow(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.')) files.push_back(entry);
    }
    std::ranges::sort(files);
    return files;
}

std::string BundleNameOf(const fs::path& relative) {
    const auto shared = std::ranges::find(relative.begin(), relative.end(), ".bundle", &fs::path::extension);
    return Text::Lower((shared == relative.end() ? relative : *shared).stem().string());
}

PackOutput RunStep(const fs::path& path, bool builtin) {
    const PackStep::Function step = PackStep::For(path.extension().string());
    if (!step) Fail(path, "no step packs files of this extension");
    std::error_code error;
    std::optional<std::string> bytes = Files::Read(path, &error);
    if (!bytes) Fail(path, error.message());
    try {
        PackOutput output;
        step({path, path.stem(), std::move(*bytes), builtin}, output);
        return output;
    } catch (const std::exception& mistake) {
        Fail(path, mistake.what());
    }
}

void FillFolder(const fs::path& folder, const std::map<std::string, std::string>& files) {
    for (const fs::path& old : FilesBelow(folder)) {
        if (!files.contains(old.lexically_relative(folder))) fs::remove(old);
    }
    for (const auto& [name, bytes] : files) {
        if (Files::Read(folder / name) == bytes) continue;
        if (const std::error_code error = Files::Write(folder / name, bytes)) Fail(folder / name, error.message());
    }
}

}  // namespace

void Packer::AddBuiltin(const fs::path& folder) {
    for (const fs::path& path : FilesBelow(folder)) Pack(path, BUILTIN, path.lexically_relative(folder).parent_path());
}

void Packer::AddBundled(const fs::path& folder) {
    for (const fs::path& path : FilesBelow(folder)) {
        const fs::path relative = path.lexically_relative(folder);
        if (*relative.begin() != "builtin") Pack(path, BundleNameOf(relative), {});
    }
}

void Packer::Write(const fs::path& share) const {
    FileMap builtin = m_loose_builtin;
    FileMap bundles = m_loose_bundled;
    for (const auto& [name, group] : m_groups) {
        for (const auto& [asset, path] : group.needs) {
            if (!m_bundle_of_asset.contains(asset)) Fail(path, "there is no asset " + asset);
            if (name == BUILTIN && m_bundle_of_asset.at(asset) != BUILTIN) Fail(path, asset + " is not built in");
        }
        (name == BUILTIN ? builtin[std::string(Builtin::FILE_NAME)]
                         : bundles[name + std::string(RootDna::BUNDLE_EXTENSION)]) = BundleFile::Write(group.items);
    }
    bundles[std::string(RootDna::FILE_NAME)] = Manifest();
    FillFolder(share / "builtin", builtin);
    FillFolder(share / "bundles", bundles);
}

void Packer::Pack(const fs::path& path, const std::string& bundle, const fs::path& prefix) {
    PackOutput output = RunStep(path, bundle == BUILTIN);
    for (BundleFile::Item& item : output.assets) {
        if (!m_bundle_of_asset.emplace(item.name, bundle).second) Fail(path, "another asset is named " + item.name);
        item.name = prefix / item.name;
        m_groups[bundle].items.push_back(std::move(item));
    }
    for (const std::string& asset : output.needs) m_groups[bundle].needs.emplace(asset, path);
    FileMap& loose = bundle == BUILTIN ? m_loose_builtin : m_loose_bundled;
    for (PackOutput::LooseFile& file : output.loose_files) {
        if (!loose.emplace(file.file_name, std::move(file.bytes)).second) {
            Fail(path, "another file is named " + file.file_name);
        }
    }
}

// The client opens only what the manifest lists for a bundle, so that list reaches to any depth.
void Packer::AddDependencies(const std::string& bundle, std::vector<std::string>& found) const {
    for (const auto& [asset, path] : m_groups.at(bundle).needs) {
        const std::string& needed = m_bundle_of_asset.at(asset);
        if (needed == BUILTIN || std::ranges::find(found, needed) != found.end()) continue;
        found.push_back(needed);
        AddDependencies(needed, found);
    }
}

std::string Packer::Manifest() const {
    RootDna manifest;
    for (const auto& [name, group] : m_groups) {
        if (name == BUILTIN) continue;
        std::vector<std::string> found{name};
        AddDependencies(name, found);
        RootDnaInfo& info = manifest.m_l_assets.emplace_back();
        info.asset_name = RootDna::KeyOf(name);
        for (const std::string& needed : std::span(found).subspan(1)) {
            info.m_l_dependency.push_back(RootDna::KeyOf(needed));
        }
    }
    return ToJson(manifest);
}
