// A source has a folder with two kinds of file, both in the form of a bundle: each list of inputs that its step has
// read, since checkouts may differ in that, and each output, under a key that also covers what those inputs held.
#include "content/packer/pack_cache.h"

#include <fstream>

#include <openssl/sha.h>
#include <unistd.h>

#include "base/text.h"

namespace fs = std::filesystem;
using BundleFile::Item;

namespace {

// The kinds of the items that are no assets.
const std::string LOOSE_FILE = "+loose", NEED = "+need", BUNDLE = "+bundle", INPUT_FILE = "+file", INPUT_LIST = "+list";

const std::string LIST_EXTENSION = ".inputs";

constexpr auto SWEEP_INTERVAL = std::chrono::hours(1);
constexpr uintmax_t MAX_BYTES = 2'000'000'000;

std::string Digest(std::string_view bytes) {
    constexpr std::string_view DIGITS = "0123456789abcdef";
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest);
    std::string text;
    for (const unsigned char byte : digest) text += {DIGITS[byte >> 4], DIGITS[byte & 15]};
    return text;
}

std::optional<std::vector<Item>> ReadItems(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    try {
        std::vector<Item> items;
        for (const BundleFile::Entry& entry : BundleFile::ReadIndex(file)) {
            items.push_back({entry.name, entry.kind, BundleFile::ReadBytes(file, entry)});
        }
        return items;
    } catch (const ContentError&) {
        return std::nullopt;
    }
}

// Nothing waits for the disk, and a failure only means that the step runs again.
void WriteItems(const fs::path& path, const std::vector<Item>& items) {
    const fs::path draft = Text::Fill("{0}.{1}", path.string(), getpid());
    std::error_code ignored;
    fs::create_directories(path.parent_path(), ignored);
    std::ofstream(draft, std::ios::binary) << BundleFile::Write(items);
    fs::rename(draft, path, ignored);
}

std::vector<Item> ItemsOf(const PackOutput& output) {
    std::vector<Item> items = output.assets;
    for (const auto& [name, bytes] : output.loose_files) items.push_back({name, LOOSE_FILE, bytes});
    for (const auto& [name, bundle] : output.bundles) items.push_back({name, BUNDLE, bundle});
    for (const auto& [asset, sprite, line] : output.needs) {
        items.push_back({asset, NEED, Text::Fill("{0} {1}", line, sprite)});
    }
    return items;
}

PackOutput OutputOf(std::vector<Item> items) {
    PackOutput output;
    for (Item& item : items) {
        if (item.kind == LOOSE_FILE) {
            output.loose_files.push_back({item.name, std::move(item.bytes)});
        } else if (item.kind == BUNDLE) {
            output.bundles[item.name] = item.bytes;
        } else if (item.kind == NEED) {
            output.needs.push_back({item.name, item.bytes.substr(item.bytes.find(' ') + 1), std::stoi(item.bytes)});
        } else {
            output.assets.push_back(std::move(item));
        }
    }
    return output;
}

}  // namespace

PackCache::PackCache(fs::path folder, const std::string& code) : m_folder(std::move(folder)), m_code(Digest(code)) {}

std::optional<PackOutput> PackCache::Find(const Source& source) const {
    std::error_code ignored;
    for (const fs::path& list : fs::directory_iterator(m_folder / KeyOf(source), ignored)) {
        if (list.extension() != LIST_EXTENSION) continue;
        std::set<StepInput> inputs;
        for (const Item& item : ReadItems(list).value_or(std::vector<Item>())) {
            inputs.insert({item.kind == INPUT_LIST, item.name, item.bytes});
        }
        std::optional<std::vector<Item>> items = ReadItems(list.parent_path() / KeyOf(source, inputs));
        if (items) return OutputOf(std::move(*items));
    }
    return std::nullopt;
}

void PackCache::Keep(const Source& source, const PackOutput& output) const {
    std::vector<Item> listed;
    for (const auto& [is_list, path, ending] : source.inputs) {
        listed.push_back({path, is_list ? INPUT_LIST : INPUT_FILE, ending});
    }
    const fs::path folder = m_folder / KeyOf(source);
    WriteItems(folder / KeyOf(source, source.inputs), ItemsOf(output));
    WriteItems(folder / (Digest(BundleFile::Write(listed)) + LIST_EXTENSION), listed);
}

void PackCache::Sweep() const {
    const fs::path mark = m_folder / ".swept";
    std::error_code error;
    if (fs::last_write_time(mark, error) > fs::file_time_type::clock::now() - SWEEP_INTERVAL) return;
    WriteItems(mark, {});

    std::multimap<fs::file_time_type, fs::path, std::greater<>> newest_first;
    for (const fs::path& folder : fs::directory_iterator(m_folder, error)) {
        newest_first.emplace(fs::last_write_time(folder, error), folder);
    }
    uintmax_t total = 0;
    for (const auto& [time, folder] : newest_first) {
        for (const fs::directory_entry& file : fs::directory_iterator(folder, error)) {
            if (const uintmax_t size = file.file_size(error); !error) total += size;
        }
        if (total > MAX_BYTES) fs::remove_all(folder, error);
    }
}

std::string PackCache::KeyOf(const Source& source) const {
    // What a file may read depends on its folder, and a generated one has none in the content.
    const fs::path relative = source.path.lexically_relative(source.root);
    const fs::path name = relative.native().starts_with("..") ? source.path.filename() : relative;
    return Digest(Text::Fill("{0} {1} {2} {3}", m_code, name.string(), source.builtin, Digest(source.bytes)));
}

std::string PackCache::KeyOf(const Source& source, const std::set<StepInput>& inputs) const {
    std::string all = KeyOf(source);
    for (const StepInput& input : inputs) {
        std::string& digest = m_digests[input];
        if (digest.empty()) digest = Digest(input.Look(source.root).value_or("missing"));
        all += input.path + input.ending + digest;
    }
    return Digest(all);
}
