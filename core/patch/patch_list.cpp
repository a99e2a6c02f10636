/*
 * Reads, writes and compares lists of archives. Read splits a text with LinesOf, checks each line
 * with ReadLine and stores the result through Add. m_places maps a name to its index in
 * m_archives, so the two must change together, which Add sees to. Without and MissingFrom build
 * new results and leave both lists untouched.
 */
#include "core/patch/patch_list.h"

#include <algorithm>
#include <optional>

#include "base/text.h"
#include "core/patch/patch_files.h"

namespace Kiln {
namespace {

std::optional<PatchInfo> ReadLine(std::string_view line) {
    const std::vector<std::string_view> fields = Text::Split(line, '|');
    if (fields.size() != 3) return std::nullopt;
    const std::optional<std::filesystem::path> path = PatchFiles::SafePath(fields[0]);
    const std::optional<int64_t> length = Text::Parse<int64_t>(fields[2]);
    // The name "." passes SafePath as an empty path, which would mean the folder itself. A length
    // of 0 is accepted.
    if (!path || path->empty() || !length || *length < 0) return std::nullopt;
    return PatchInfo{std::string(fields[0]), std::string(fields[1]), *length};
}

}  // namespace

// The lines are views into `text`, which has to outlive them.
std::vector<std::string_view> PatchList::LinesOf(std::string_view text) {
    constexpr std::string_view BYTE_ORDER_MARK = "\uFEFF";
    // Left in place, the mark would become part of the first line's name.
    if (text.starts_with(BYTE_ORDER_MARK)) text.remove_prefix(BYTE_ORDER_MARK.size());
    std::vector<std::string_view> lines = Text::Split(text, '\n');
    for (std::string_view& line : lines) {
        if (line.ends_with('\r')) line.remove_suffix(1);
    }
    return lines;
}

// Adds to what the list already holds, so when several texts are read in turn, a later one wins
// for a name they share.
std::vector<std::string> PatchList::Read(std::string_view text) {
    std::vector<std::string> wrong_lines;
    for (const std::string_view line : LinesOf(text)) {
        if (std::optional<PatchInfo> info = ReadLine(line)) {
            Add(std::move(*info));
        } else if (!line.empty()) {
            wrong_lines.emplace_back(line);
        }
    }
    return wrong_lines;
}

std::string PatchList::ToText() const {
    std::string text;
    for (const PatchInfo& info : m_archives) text += Text::Fill("{0}|{1}|{2}\n", info.fileName, info.md5, info.length);
    return text;
}

void PatchList::Add(PatchInfo info) {
    // For a known name emplace changes nothing and gives back the old index, so the archive is
    // overwritten in its place. With two archives held, a new name gets index 2 and a slot is
    // appended for it.
    const auto [place, is_new] = m_places.emplace(info.fileName, m_archives.size());
    if (is_new) m_archives.emplace_back();
    m_archives[place->second] = std::move(info);
}

PatchList PatchList::Without(const std::vector<PatchInfo>& archives) const {
    PatchList rest;
    for (const PatchInfo& info : m_archives) {
        if (std::ranges::count(archives, info.fileName, &PatchInfo::fileName) == 0) rest.Add(info);
    }
    return rest;
}

std::vector<PatchInfo> PatchList::MissingFrom(const PatchList& other) const {
    std::vector<PatchInfo> missing;
    for (const PatchInfo& info : m_archives) {
        const auto place = other.m_places.find(info.fileName);
        // The MD5 is compared as plain text, so a difference in letter case counts as another
        // edition. The length is not compared.
        if (place == other.m_places.end() || other.m_archives[place->second].md5 != info.md5) missing.push_back(info);
    }
    return missing;
}

}  // namespace Kiln
