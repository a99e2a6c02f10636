/*
 * Turns content files into bundle files, a file of built-in resources and a manifest. Add queues
 * each source as a task; Write then gets every task's output from the cache or its step, sorts the
 * assets into groups and checks the references between them before it touches the target folders.
 * Asset names form one space across built-in resources and bundles, and the map from asset to
 * bundle serves both the checks and the manifest. Write moves data out of the tasks and members,
 * so a packer is good for one call of it, after all calls of Add.
 */
#include "content/packer/packer.h"

#include <algorithm>
#include <thread>

#include <sys/wait.h>
#include <unistd.h>

#include "base/files.h"
#include "base/record_json.h"
#include "base/text.h"
#include "platform/content/bundle.h"
#include "platform/content/manifest.h"
#include "platform/draw/atlas.h"

namespace fs = std::filesystem;

namespace {

// The key under which built-in resources share the maps with real bundles; Write, CheckNeeds and
// the manifest single it out.
const std::string BUILTIN;

constexpr std::string_view TOOL_FOLDERS[] = {"accounts", "checker", "joiner", "packer"};
constexpr std::string_view EXTENSIONS_WITHOUT_STEP[] = {".account", ".json",    ".md",    ".moves", ".palette", ".rig",
                                                        ".rows",    ".sprites", ".style", ".svg",   ".texts"};

[[noreturn]] void Fail(const fs::path& path, std::string_view complaint) {
    throw ContentError(Text::Fill("{0}: {1}", path.string(), complaint));
}

// The outermost folder "x.bundle" decides; without one the file's own stem does.
// "art/Shop.bundle/icon.atlas" gives "shop", and "art/Icon.atlas" gives "icon".
std::string BundleNameOf(const fs::path& relative) {
    const auto shared = std::ranges::find(relative.begin(), relative.end(), ".bundle", &fs::path::extension);
    return Text::Lower((shared == relative.end() ? relative : *shared).stem().string());
}

PackOutput RunStep(const Source& source) {
    const PackStep::Function step = PackStep::For(source.path.extension().string());
    if (!step) Fail(source.path, "no step packs files of this extension");
    PackOutput output;
    InFile(source.path, [&] { step(source, output); });
    return output;
}

// Each job runs in a process of its own, so that no step has to be safe for threads. What it raises is lost.
void RunSideBySide(const std::vector<std::function<void()>>& jobs) {
    unsigned running = 0;
    for (const std::function<void()>& job : jobs) {
        // At the limit, one child must end before the next starts. Should the number of threads be
        // unknown, and so 0, the jobs run one after another.
        if (running >= std::thread::hardware_concurrency() && wait(nullptr) > 0) --running;
        const pid_t child = fork();
        if (child > 0) ++running;
        // The parent goes on, also when fork fails with -1. That job is then skipped, and RunSteps
        // makes up for it.
        if (child != 0) continue;
        try {
            job();
        } catch (const std::exception&) {
            _exit(1);
        }
        // Without leaving here the child would go on with the loop and fork jobs of its own. _exit
        // also skips the flushing of buffers copied from the parent.
        _exit(0);
    }
    while (running > 0 && wait(nullptr) > 0) --running;
}

// A stored atlas opens with an outline that a zero byte ends; each of its top lines starts with a
// sprite's name.
std::set<std::string> SpritesOf(std::string_view stored_atlas) {
    std::set<std::string> names;
    for (const OutlineLine& line : ParseOutline(stored_atlas.substr(0, stored_atlas.find('\0')))) {
        names.insert(line.words[0].text);
    }
    return names;
}

void FillFolder(const fs::path& folder, const std::map<std::string, std::string>& files) {
    for (const fs::path& old : FilesBelow(folder)) {
        if (!files.contains(old.lexically_relative(folder))) fs::remove(old);
    }
    for (const auto& [name, bytes] : files) {
        // A file that can't be read gives an empty optional, which equals no string, so a missing
        // file is written.
        if (Files::Read(folder / name) == bytes) continue;
        if (const std::error_code error = Files::Write(folder / name, bytes)) Fail(folder / name, error.message());
    }
}

}  // namespace

Packer::Packer(fs::path root, PackCache cache) : m_root(std::move(root)), m_cache(std::move(cache)) {}

bool Packer::IsSource(const fs::path& relative) {
    // Tool folders count only as the first folder, but "parts" counts at any depth. A file of an
    // unknown extension passes as a source and fails later in RunStep. The path must not be empty,
    // as its first component is read.
    return relative != "CMakeLists.txt" && std::ranges::count(TOOL_FOLDERS, relative.begin()->native()) == 0 &&
           std::ranges::count(EXTENSIONS_WITHOUT_STEP, relative.extension().native()) == 0 &&
           std::count(relative.begin(), relative.end(), "parts") == 0;
}

void Packer::Add(const fs::path& folder) {
    for (const fs::path& path : FilesBelow(folder)) {
        const fs::path relative = path.lexically_relative(folder);
        if (!IsSource(relative)) continue;
        std::error_code error;
        std::optional<std::string> bytes = Files::Read(path, &error);
        if (!bytes) Fail(path, error.message());
        const bool builtin = *relative.begin() == "builtin";
        // "builtin/a/b/icon.atlas" gets the prefix "a/b", so its asset "icon" is stored as
        // "a/b/icon". Other sources have no prefix.
        m_tasks.push_back({{path, path.stem(), std::move(*bytes), builtin, m_root},
                           builtin ? BUILTIN : BundleNameOf(relative),
                           builtin ? relative.lexically_relative("builtin").parent_path() : ""});
    }
}

void Packer::Write(const fs::path& share) {
    RunSteps();
    for (Task& task : m_tasks) Gather(task);
    // Needs a loop of its own, since a source may refer to an asset of a later one.
    for (const Task& task : m_tasks) CheckNeeds(task);

    FileMap builtin = std::move(m_loose_builtin);
    FileMap bundles = std::move(m_loose_bundled);
    for (const auto& [name, group] : m_groups) {
        (name == BUILTIN ? builtin[std::string(Builtin::FILE_NAME)]
                         : bundles[name + std::string(RootDna::BUNDLE_EXTENSION)]) = BundleFile::Write(group.items);
    }
    bundles[std::string(RootDna::FILE_NAME)] = Manifest();
    // Mistakes in the content have been raised by now, so they leave the folders below `share` as
    // they were.
    FillFolder(share / "builtin", builtin);
    FillFolder(share / "bundles", bundles);
    m_cache.Sweep();
}

// The workers hand their output over through the cache. A step that left none runs here again, and tells why.
void Packer::RunSteps() {
    std::vector<std::function<void()>> jobs;
    for (Task& task : m_tasks) {
        task.output = m_cache.Find(task.source);
        // The capture refers to the element of m_tasks, so that vector must not grow before the
        // jobs have run.
        if (!task.output) jobs.push_back([&] { m_cache.Keep(task.source, RunStep(task.source)); });
    }
    RunSideBySide(jobs);
    for (Task& task : m_tasks) {
        // What a child changes in memory is lost with it, so the output has to be looked up again.
        if (!task.output) task.output = m_cache.Find(task.source);
        if (!task.output) task.output = RunStep(task.source);
    }
}

void Packer::Gather(Task& task) {
    const fs::path& path = task.source.path;
    for (BundleFile::Item& item : task.output->assets) {
        // A step may send an asset to a bundle of its own choice, but built-in sources stay
        // together whatever it asks for.
        const bool is_apart = !task.source.builtin && task.output->bundles.contains(item.name);
        const std::string bundle = is_apart ? Text::Lower(task.output->bundles.at(item.name)) : task.bundle;
        // The bare name is checked, before the prefix is added. Built-in resources "a/icon" and
        // "b/icon" therefore clash, as a reference holds only "icon".
        if (!m_bundle_of_asset.emplace(item.name, bundle).second) Fail(path, "another asset is named " + item.name);
        // Has to come before the item, with its bytes, is moved into its group.
        if (item.kind == Atlas::KIND) m_sprites_of_atlas[item.name] = SpritesOf(item.bytes);
        item.name = task.prefix / item.name;
        m_groups[bundle].items.push_back(std::move(item));
    }
    for (const PackOutput::Need& need : task.output->needs) m_groups[task.bundle].needs.insert(need.asset);
    FileMap& loose = task.source.builtin ? m_loose_builtin : m_loose_bundled;
    for (PackOutput::LooseFile& file : task.output->loose_files) {
        if (!loose.emplace(file.file_name, std::move(file.bytes)).second) {
            Fail(path, "another file is named " + file.file_name);
        }
    }
}

void Packer::CheckNeeds(const Task& task) const {
    for (const PackOutput::Need& need : task.output->needs) {
        const auto refuse = [&](std::string_view complaint) {
            Fail(task.source.path,
                 Text::Fill("line {0}: {1}", need.line, Text::Fill(complaint, need.asset, need.sprite)));
        };
        // Refusing throws, so the lookup on the next line always finds the asset.
        if (!m_bundle_of_asset.contains(need.asset)) refuse("there is no asset {0}");
        if (task.source.builtin && m_bundle_of_asset.at(need.asset) != BUILTIN) refuse("{0} is not built in");
        const auto atlas = m_sprites_of_atlas.find(need.asset);
        // An asset that is no atlas has no entry here, so a reference to a sprite of it is refused
        // too.
        const bool has_sprite = atlas != m_sprites_of_atlas.end() && atlas->second.contains(need.sprite);
        if (!need.sprite.empty() && !has_sprite) refuse("{0} has no sprite {1}");
    }
}

// The client opens only what the manifest lists for a bundle, so that list reaches to any depth.
void Packer::AddDependencies(const std::string& bundle, std::vector<std::string>& found) const {
    // Both lookups rely on CheckNeeds having passed: each asset needed is known, and its bundle
    // has a group because the asset was put there.
    for (const std::string& asset : m_groups.at(bundle).needs) {
        const std::string& needed = m_bundle_of_asset.at(asset);
        // `found` holds the starting bundle too, which ends cycles. If a and b need each other, a
        // finds b, and b's need of a is skipped.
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
        std::vector<std::string>& keys = info.m_l_dependency.emplace();
        // The first entry is the bundle itself, which is not its own dependency.
        for (const std::string& needed : std::span(found).subspan(1)) keys.push_back(RootDna::KeyOf(needed));
    }
    return ToJson(manifest);
}
