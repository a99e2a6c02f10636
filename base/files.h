// Whole files, read and written so that a failure is never taken for an empty file and never leaves half of one.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace Files {

// All bytes of a file, or none; `why` then tells the reason.
std::optional<std::string> Read(const std::filesystem::path& path, std::error_code* why = nullptr);
// Writes to a second name and renames, so that the old file stays whole if anything fails. Makes missing folders.
[[nodiscard]] std::error_code Write(const std::filesystem::path& path, std::string_view bytes);
// Adds to the end of a file, which is made if it is missing.
[[nodiscard]] std::error_code Append(const std::filesystem::path& path, std::string_view bytes);
// Waits until all that was written to a file is on the disk.
[[nodiscard]] std::error_code Sync(const std::filesystem::path& path);
// Waits until the disk that holds a path has all that was written to it, the files' names included. For many files that
// is far quicker than one by one.
[[nodiscard]] std::error_code SyncDisk(const std::filesystem::path& path);

// Whether it is certain that nothing bears this name, not even a broken link. What can't be looked at is not missing;
// using it tells why.
bool IsMissing(const std::filesystem::path& path);
// Gives a file another name in one step, in place of whatever had it. Its bytes are on the disk before that.
[[nodiscard]] std::error_code Move(const std::filesystem::path& from, const std::filesystem::path& to);
// Removes a file or an empty folder. One that is missing already is no error.
[[nodiscard]] std::error_code Delete(const std::filesystem::path& path);
// The paths of all that stands in a folder, sorted, or none; `why` then tells the reason.
std::optional<std::vector<std::filesystem::path>> List(const std::filesystem::path& folder,
                                                       std::error_code* why = nullptr);

// Whether a name from outside may become one step of a path: not empty, no separator, no "..", no control character.
bool IsPlainName(std::string_view name);

}  // namespace Files
