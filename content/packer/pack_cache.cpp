// A source has two files, both in the form of a bundle: the list of what its step read the last time, and, under a key
// that also covers what those inputs hold, the output.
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

constexpr auto DAY = std::chrono::days(1);
constexpr auto LIFETIME = std::chrono::days(21);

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
    for (const std::string& name : output.bundles) items.push_back({name, BUNDLE, ""});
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
            output.bundles.insert(item.name);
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
    const std::optional<std::vector<Item>> listed = ReadItems(m_folder / KeyOf(source));
    if (!listed) return std::nullopt;
    std::set<StepInput> inputs;
    for (const Item& item : *listed) inputs.insert({item.kind == INPUT_LIST, item.name, item.bytes});
    std::optional<std::vector<Item>> items = ReadItems(m_folder / KeyOf(source, inputs));
    return items ? std::optional(OutputOf(std::move(*items))) : std::nullopt;
}

void PackCache::Keep(const Source& source, const PackOutput& output) const {
    std::vector<Item> listed;
    for (const auto& [is_list, path, ending] : source.inputs) {
        listed.push_back({path, is_list ? INPUT_LIST : INPUT_FILE, ending});
    }
    WriteItems(m_folder / KeyOf(source, source.inputs), ItemsOf(output));
    WriteItems(m_folder / KeyOf(source), listed);
}

void PackCache::Sweep() const {
    const auto now = fs::file_time_type::clock::now();
    const fs::path mark = m_folder / ".swept";
    std::error_code ignored;
    if (fs::last_write_time(mark, ignored) > now - DAY) return;
    WriteItems(mark, {});
    for (const fs::path& file : fs::directory_iterator(m_folder, ignored)) {
        if (fs::last_write_time(file, ignored) < now - LIFETIME) fs::remove(file, ignored);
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
