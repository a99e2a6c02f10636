/*
 * Keeps the open bundles and hands out their assets, each decoded when it is first asked for. Open
 * reads a bundle's index and lists the bundle in open_bundles and, under the last name of each
 * asset, in holders; Close takes both listings back. An asset that refers to others calls back
 * through Links while it is decoded, which looks in its own bundle first and then through
 * FindAnywhere. These lists and the nesting count are shared by all bundles.
 */
#include "platform/content/bundle.h"

#include <algorithm>
#include <fstream>
#include <map>

#include "base/files.h"
#include "base/log.h"
#include "platform/content/authored.h"
#include "platform/loop/loop.h"
#include "platform/routine/later.h"

namespace {

// An asset is read inside the reading of the one that refers to it. Honest content goes a handful deep.
constexpr int MAX_NESTED_LOADS = 64;

int nested_loads = 0;
// In the order of opening.
std::vector<Bundle*> open_bundles;
// Those of them that hold an asset of a name.
std::map<std::string, std::vector<Bundle*>, std::less<>> holders;
Ref<Bundle> builtin_bundle;

Ref<Bundle> BuiltinBundle() {
    // Opens the bundle at the first need, and again after it was closed, since the handle then
    // reads as none. If opening fails, the next call tries again.
    if (!builtin_bundle) {
        builtin_bundle = Bundle::Open(Device::BuiltinFolder() + Device::SEPARATOR + std::string(Builtin::FILE_NAME));
    }
    return builtin_bundle;
}

// The built-in resources have folders before their names.
std::string_view LastName(std::string_view path) {
    // Without a slash rfind gives npos, and npos + 1 wraps round to 0, so the whole path is the
    // name. "ui/icons/ok" gives "ok".
    return path.substr(path.rfind('/') + 1);
}

void LogDamage(const std::string& path, const ContentError& error) {
    Log::Error("The bundle {0} is damaged: {1}", path, error.what());
    Bundle::OnDamage().Run(path);
}

}  // namespace

Ref<Bundle> Bundle::Open(const std::string& path) {
    auto file = std::make_unique<std::ifstream>(path, std::ios::binary);
    if (!*file) {
        if (!Files::IsMissing(path)) Log::Error("The bundle {0} can't be opened.", path);
        return nullptr;
    }
    try {
        // The constructor reads the index and throws before emplace_back runs, so a damaged bundle
        // is never listed.
        Bundle* bundle = open_bundles.emplace_back(new Bundle(path, std::move(file)));
        for (const Entry& entry : bundle->m_entries) {
            holders[std::string(LastName(entry.stored.name))].push_back(bundle);
        }
        return bundle;
    } catch (const ContentError& error) {
        LogDamage(path, error);
        return nullptr;
    }
}

Job<Ref<Bundle>> Bundle::OpenLater(std::string path) {
    return Later([path = std::move(path)] { return Open(path); });
}

AssetRef<Asset> Bundle::FindAnywhere(std::string_view name) {
    // Puts the built-in bundle among the holders before they are searched. Where several bundles
    // have the name, the one opened first wins.
    BuiltinBundle();
    const auto found = holders.find(name);
    if (found == holders.end()) return Asset::FindLoaded(name);
    Bundle* first = found->second.front();
    // A bundle stands in holders only while it has an entry of that name, so the pointer isn't
    // null here.
    return first->Load(*first->FindByLastName(name));
}

Job<> Bundle::ReleaseUnused() {
    const Job<> job;
    ReleaseUnused(job);
    return job;
}

void Bundle::CloseAll() {
    while (!open_bundles.empty()) open_bundles.back()->Close();
}

HandlerList<const std::string&>& Bundle::OnDamage() {
    static HandlerList<const std::string&> handlers;
    return handlers;
}

Bundle::~Bundle() = default;

AssetRef<Asset> Bundle::Load(std::string_view name) {
    // Compares the whole stored name, folders included, unlike FindByLastName.
    const auto found = std::ranges::find_if(m_entries, [&](const Entry& entry) { return entry.stored.name == name; });
    return found == m_entries.end() ? nullptr : Load(*found);
}

Job<AssetRef<Asset>> Bundle::LoadLater(std::string name) {
    // If the bundle is closed before this runs, the handle reads as none and so does the result.
    return Later(
        [bundle = Ref<Bundle>(this), name = std::move(name)] { return bundle ? bundle->Load(name) : nullptr; });
}

std::vector<AssetRef<Asset>> Bundle::LoadAll() {
    std::vector<AssetRef<Asset>> assets;
    for (Entry& entry : m_entries) {
        if (AssetRef<Asset> asset = Load(entry)) assets.push_back(std::move(asset));
    }
    return assets;
}

void Bundle::Close() {
    if (IsGone()) return;
    std::erase(open_bundles, this);
    // Needs the names, so it must come before m_entries is cleared. A last name that occurs twice
    // was pushed twice, and erase takes out both.
    for (const Entry& entry : m_entries) std::erase(holders[std::string(LastName(entry.stored.name))], this);
    std::erase_if(holders, [](const auto& holder) { return holder.second.empty(); });
    m_entries.clear();
    m_file.reset();
    MarkGone();
    Discard(std::unique_ptr<Object>(this));
}

void Bundle::CloseAndDrop() {
    // Close empties m_entries, so the assets have to be released before it.
    for (const Entry& entry : m_entries) {
        if (entry.asset) entry.asset->Release();
    }
    Close();
}

Bundle::Bundle(std::string path, std::unique_ptr<std::istream> file)
    : m_path(std::move(path)), m_file(std::move(file)) {
    for (BundleFile::Entry& stored : BundleFile::ReadIndex(*m_file)) {
        m_entries.emplace_back().stored = std::move(stored);
    }
}

// A released asset lets go of others at the end of its frame, so this takes one round a frame until nothing is left.
void Bundle::ReleaseUnused(Job<> job) {
    // The entry itself counts as one holder. If A refers to B and nothing else holds either, the
    // first round frees A while B still has two holders; once A has let go, a later round frees B,
    // and the round that finds nothing finishes the job.
    Loop::Post([job] {
        bool released = false;
        for (Bundle* bundle : open_bundles) {
            for (Entry& entry : bundle->m_entries) {
                if (!entry.asset || entry.asset->Holders() > 1) continue;
                entry.asset = nullptr;
                released = true;
            }
        }
        released ? ReleaseUnused(job) : job.Finish();
    });
}

AssetRef<Asset> Bundle::Load(Entry& entry) {
    // An asset that refers to itself, by whatever way, finds itself missing.
    if (entry.asset || entry.loading) return entry.asset;
    // The count runs across all bundles, since references can lead from one to another. With 64
    // loads under way the next one is refused.
    if (nested_loads == MAX_NESTED_LOADS) {
        Log::Error("The references that lead to {0} in {1} are nested too deeply.", entry.stored.name, m_path);
        return nullptr;
    }
    const Links links{.assets = [this](std::string_view name) {
        Entry* own = FindByLastName(name);
        return own ? Load(*own) : FindAnywhere(name);
    }};
    entry.loading = true;
    ++nested_loads;
    try {
        entry.asset = Asset::Decode(entry.stored.kind, std::string(LastName(entry.stored.name)),
                                    BundleFile::ReadBytes(*m_file, entry.stored), links);
    } catch (const ContentError& error) {
        LogDamage(m_path, error);
    }
    // This is reached after a ContentError too, as it is caught above. The entry then stays empty,
    // and the next request reads it again.
    --nested_loads;
    entry.loading = false;
    return entry.asset;
}

Bundle::Entry* Bundle::FindByLastName(std::string_view name) {
    const auto found =
        std::ranges::find_if(m_entries, [&](const Entry& entry) { return LastName(entry.stored.name) == name; });
    return found == m_entries.end() ? nullptr : &*found;
}

AssetRef<Asset> Builtin::Load(std::string_view path) {
    const Ref<Bundle> bundle = BuiltinBundle();
    return bundle ? bundle->Load(path) : nullptr;
}

Job<AssetRef<Asset>> Builtin::LoadLater(std::string path) {
    return Later([path = std::move(path)] { return Load(path); });
}
