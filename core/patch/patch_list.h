// Lists of archives: one a line, as "name|MD5|length".
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

// One archive of a patch. Its MD5 tells one edition from another, and as a rule a damaged archive from a whole one.
struct PatchInfo {
    std::string fileName;
    std::string md5;
    // In bytes.
    int64_t length = 0;
};

// Archives in the order of their first mention, each name once. All names are safe as paths.
class PatchList {
public:
    // The lines of a list or of a version file, whichever system wrote it.
    static std::vector<std::string_view> LinesOf(std::string_view text);

    // Adds the lines of a text that have the right form, and gives back those that don't.
    std::vector<std::string> Read(std::string_view text);
    std::string ToText() const;

    // Appends an archive, or replaces the one of its name.
    void Add(PatchInfo info);
    // This list without any edition of some archives.
    PatchList Without(const std::vector<PatchInfo>& archives) const;
    // The archives of this list of which the other lacks this edition.
    std::vector<PatchInfo> MissingFrom(const PatchList& other) const;

    const std::vector<PatchInfo>& Archives() const { return m_archives; }

private:
    std::vector<PatchInfo> m_archives;
    std::map<std::string, size_t> m_places;
};

}  // namespace Kiln
