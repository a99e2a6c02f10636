// The files of a patch run, and the names that a patch may give its own.
#pragma once

#include <filesystem>
#include <optional>
#include <string_view>

namespace Kiln::PatchFiles {

// The patch version, on the server and in the data folder.
inline constexpr std::string_view VERSION = "patchloc.txt";
// The list of archives on the server.
inline constexpr std::string_view LIST = "patchlist.txt";
// In the data folder: that list as it was last fetched; as it was at the last complete run; and the archives that an
// unfinished run has applied since.
inline constexpr std::string_view SERVER_LIST = "s_patchlist.txt";
inline constexpr std::string_view LOCAL_LIST = "l_patchlist.txt";
inline constexpr std::string_view TEMP_LIST = "t_patchlist.txt";
// In the application's package: the bundles to copy, one a line.
inline constexpr std::string_view BUNDLE_LIST = "bundleList.txt";

// A name from a list or an archive as a path below its folder; "." gives the empty path. None for a name that could
// lead out of the folder, or that is the name of one of the client's own files.
std::optional<std::filesystem::path> SafePath(std::string_view name);

// Clears the way to a file at a safe path below a folder: an earlier patch may have left a folder in its place, or a
// file in the place of one of its folders. What can't be removed shows when the file is written.
void MakeWayFor(const std::filesystem::path& folder, const std::filesystem::path& file);
// The same for a folder.
void MakeWayForFolder(const std::filesystem::path& folder, const std::filesystem::path& below);

}  // namespace Kiln::PatchFiles
