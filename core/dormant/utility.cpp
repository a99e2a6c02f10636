/*
 * Stateless helpers for parsing colours and hex digits, handling files and folders, and mirroring
 * nodes. Bad text and missing paths end in exceptions, except in FileOrDirectoryExists, which
 * answers false.
 */
#include "core/dormant/utility.h"

#include <algorithm>
#include <stdexcept>

#include "base/text.h"
#include "platform/scene/component.h"

namespace fs = std::filesystem;

namespace Kiln::Utility {
namespace {

[[noreturn]] void FailAsMissing(const std::string& message) {
    throw fs::filesystem_error(message, std::make_error_code(std::errc::no_such_file_or_directory));
}

}  // namespace

Color FromHex(std::string_view color) {
    // At most six digits are read, so "#ff8000cc" gives ff8000. In text of nothing but "#" the
    // search yields npos; std::min cuts that to the size, because substr throws beyond the end.
    const std::string_view digits = color.substr(std::min(color.find_first_not_of('#'), color.size()), 6);
    if (const std::optional<Color> read = Color::FromHex(digits)) return *read;
    throw std::invalid_argument(Text::Fill("\"{0}\" is no colour", color));
}

int HexToInt(char hexValue) {
    // A digit's value is its index in this string: 'F' is lowered and found at 15.
    const size_t value = std::string_view("0123456789abcdef").find(Text::Lower({&hexValue, 1}));
    if (value == std::string_view::npos) throw std::invalid_argument("That is no hexadecimal digit");
    return static_cast<int>(value);
}

bool FileOrDirectoryExists(const fs::path& name) {
    std::error_code unreachable;
    // The overload with an error code does not throw, so a path that cannot be examined counts as
    // absent.
    return fs::exists(name, unreachable);
}

bool IsFile(const fs::path& path) {
    if (!fs::exists(path)) FailAsMissing("There is no " + path.string());
    return !fs::is_directory(path);
}

void CopyFileOrDirectory(const fs::path& src_full_path, const fs::path& dst_full_path) {
    // IsFile throws when the source is missing, so neither branch starts on a path that is not
    // there.
    if (!IsFile(src_full_path)) return DirectoryCopy(src_full_path, dst_full_path, true);
    fs::copy_file(src_full_path, dst_full_path, fs::copy_options::overwrite_existing);
}

void DirectoryCopy(const fs::path& sourceDirName, const fs::path& destDirName, bool copySubDirs) {
    if (!fs::is_directory(sourceDirName)) {
        FailAsMissing("Source directory does not exist or could not be found: " + sourceDirName.string());
    }
    fs::create_directories(destDirName);
    // Without the recursive option fs::copy takes only the files directly in the folder and skips
    // its subfolders.
    fs::copy(sourceDirName, destDirName, copySubDirs ? fs::copy_options::recursive : fs::copy_options::none);
}

void DeleteFileOrDirectory(const fs::path& tgt_full_path) {
    fs::remove_all(tgt_full_path);
}

void EnsureDir(const fs::path& path, bool delIfExists) {
    // The folder goes with its contents and is made anew below, which leaves it empty.
    if (delIfExists && fs::is_directory(path)) fs::remove_all(path);
    fs::create_directories(path);
}

void InverseScale(Node& node) {
    // Only the sign of z changes, so a second call restores it: 2 becomes -2, then 2 again.
    // EffectMgr recognises a mirrored parent by that negative z.
    node.SetLocalScale(node.LocalScale() * Vec3(1, 1, -1));
}

}  // namespace Kiln::Utility

bool Kiln::MediaUtility::InClient() {
    return ComponentClass::Find("BootStrap") != nullptr;
}
