/*
 * Checks names from lists and archives before they are used as paths, and clears what stands where
 * a file or folder has to go. SafePath judges the name alone, while the two MakeWay functions
 * change the disk and ignore errors.
 */
#include "core/patch/patch_files.h"

#include <algorithm>

#include "base/draft_file.h"
#include "base/files.h"
#include "base/text.h"
#include "platform/device/device.h"
#include "platform/device/prefs.h"

namespace Kiln::PatchFiles {
namespace {

namespace fs = std::filesystem;

// IsOwnFile compares these with a lower-cased name, so an entry with a capital letter would never
// match.
constexpr std::string_view OWN_FILES[] = {
    "lsd.dat", "rsd.dat", "log.dat",   Prefs::FILE_NAME, Device::IDENTIFIER_FILE_NAME,
    VERSION,   LIST,      SERVER_LIST, LOCAL_LIST,       TEMP_LIST};

// Some file systems take no notice of letter case. A draft's name could keep its file from being written.
bool IsOwnFile(std::string_view step) {
    const std::string name = Text::Lower(step);
    return std::ranges::count(OWN_FILES, name) > 0 || name.ends_with(DraftFile::SUFFIX);
}

}  // namespace

std::optional<fs::path> SafePath(std::string_view name) {
    if (name.empty() || name.starts_with('/')) return std::nullopt;
    fs::path path;
    for (const std::string_view step : Text::Split(name, '/')) {
        if (step.empty() || step == ".") continue;
        // Own names are refused only as the first step: "./LOG.DAT" is refused, "a/log.dat" is
        // not.
        if (!Files::IsPlainName(step) || (path.empty() && IsOwnFile(step))) return std::nullopt;
        path /= step;
    }
    return path;
}

void MakeWayFor(const fs::path& folder, const fs::path& file) {
    MakeWayForFolder(folder, file.parent_path());
    std::error_code ignored;
    for (const fs::path& place : {folder / file, (folder / file).concat(DraftFile::SUFFIX)}) {
        if (fs::is_directory(place, ignored)) fs::remove_all(place, ignored);
    }
}

void MakeWayForFolder(const fs::path& folder, const fs::path& below) {
    std::error_code ignored;
    for (fs::path place = folder; const fs::path& step : below) {
        // `place` grows by a step each time: for "a/b" it is folder/a, then folder/a/b. The folder
        // itself is not tested.
        if (fs::is_regular_file(place /= step, ignored)) fs::remove(place, ignored);
    }
}

}  // namespace Kiln::PatchFiles
