// Odds and ends: colours, files and folders, copies, and mirrored nodes.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "base/record_graph.h"
#include "platform/math/color.h"
#include "platform/scene/node.h"

// A wrong argument raises std::invalid_argument, and a failure of the file system its filesystem_error.
namespace Kiln::Utility {

// Each from 0 to 255.
constexpr Color ColorFromInt(int r, int g, int b, int a = 255) {
    return Color::FromBytes(r, g, b, a);
}
// The opaque colour of the first six digits after any "#".
Color FromHex(std::string_view color);
int HexToInt(char hexValue);

bool FileOrDirectoryExists(const std::filesystem::path& name);
// For a path that exists: whether it is no folder.
bool IsFile(const std::filesystem::path& path);
// Copies a file over its target, or a folder with all in it.
void CopyFileOrDirectory(const std::filesystem::path& src_full_path, const std::filesystem::path& dst_full_path);
// Copies a folder's files into another, which is made if need be. A file that is there already is a failure.
void DirectoryCopy(const std::filesystem::path& sourceDirName, const std::filesystem::path& destDirName,
                   bool copySubDirs);
// Deletes whatever is there.
void DeleteFileOrDirectory(const std::filesystem::path& tgt_full_path);
// Makes sure that a folder exists and, on request, that it is empty.
void EnsureDir(const std::filesystem::path& path, bool delIfExists = false);

// A record as it comes back from a cache file: all its fields, and nothing shared with the source.
template <Record T>
T DeepClone(const T& obj) {
    return FromGraph<T>(ToGraph(obj)).value();
}

// Mirrors a node along its z axis, and back.
void InverseScale(Node& node);

}  // namespace Kiln::Utility

namespace Kiln::MediaUtility {

// Whether this program is the game client, and not a tool that only shares its code.
bool InClient();

}  // namespace Kiln::MediaUtility
