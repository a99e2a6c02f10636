/*
 * Wraps C streams, std::filesystem and DraftFile so that failures come back as error codes. Write
 * goes through a draft and a rename, while Append changes the file in place. Append hands its
 * bytes to the system but doesn't wait for the disk; Sync or SyncDisk does that.
 */
#include "base/files.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <memory>

#include <fcntl.h>
#include <unistd.h>

#include "base/draft_file.h"

namespace Files {
namespace {

struct Closer {
    // The result of fclose is dropped here, so a writer must flush and check before its File goes.
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, Closer>;

std::error_code LastError() {
    return {errno, std::generic_category()};
}

std::error_code ReadAll(const std::filesystem::path& path, std::string& bytes) {
    std::error_code error;
    const uintmax_t size = std::filesystem::file_size(path, error);
    if (error) return error;
    const File file(std::fopen(path.c_str(), "rb"));
    if (!file) return LastError();
    bytes.resize(size);
    // If the file shrank after its size was taken, this cuts off the unfilled rest; bytes added
    // since then are not read.
    bytes.resize(std::fread(bytes.data(), 1, bytes.size(), file.get()));
    return std::ferror(file.get()) ? LastError() : std::error_code();
}

}  // namespace

std::optional<std::string> Read(const std::filesystem::path& path, std::error_code* why) {
    std::string bytes;
    const std::error_code error = ReadAll(path, bytes);
    if (why) *why = error;
    // An empty file passes and gives an empty string, which differs from nullopt.
    if (error) return std::nullopt;
    return bytes;
}

std::error_code Write(const std::filesystem::path& path, std::string_view bytes) {
    DraftFile file(path);
    file.Write(bytes);
    // The bytes must be on the disk before the rename is, or a power cut could leave an empty file under the real name.
    file.Sync();
    return file.Publish();
}

std::error_code Append(const std::filesystem::path& path, std::string_view bytes) {
    const File file(std::fopen(path.c_str(), "ab"));
    if (!file) return LastError();
    // fwrite returns 0 for an item of zero bytes, which would look like a failure, so empty input
    // is let through first.
    const bool is_put = bytes.empty() || std::fwrite(bytes.data(), bytes.size(), 1, file.get()) == 1;
    // fwrite may only have filled the stream's buffer; a full disk can first show up in this
    // flush.
    return is_put && std::fflush(file.get()) == 0 ? std::error_code() : LastError();
}

std::error_code Sync(const std::filesystem::path& path) {
    const File file(std::fopen(path.c_str(), "rb"));
    // A descriptor opened for reading is enough for fdatasync. LastError reads errno before the
    // file is closed, whichever of the two calls failed.
    return file && fdatasync(fileno(file.get())) == 0 ? std::error_code() : LastError();
}

std::error_code SyncDisk(const std::filesystem::path& path) {
    const File file(std::fopen(path.c_str(), "rb"));
    return file && syncfs(fileno(file.get())) == 0 ? std::error_code() : LastError();
}

bool IsMissing(const std::filesystem::path& path) {
    std::error_code unknown;
    // symlink_status looks at a link itself, not at its target. When access is denied it gives
    // another type than not_found, so the answer is false.
    return std::filesystem::symlink_status(path, unknown).type() == std::filesystem::file_type::not_found;
}

std::error_code Move(const std::filesystem::path& from, const std::filesystem::path& to) {
    std::error_code error = Sync(from);
    // If the sync fails, both names stay as they were.
    if (!error) std::filesystem::rename(from, to, error);
    return error;
}

std::error_code Delete(const std::filesystem::path& path) {
    std::error_code error;
    std::filesystem::remove(path, error);
    return error;
}

std::optional<std::vector<std::filesystem::path>> List(const std::filesystem::path& folder, std::error_code* why) {
    std::vector<std::filesystem::path> paths;
    std::error_code error;
    // A failed open or increment turns the iterator into the end, so the loop stops and the error
    // is looked at afterwards. Paths gathered until then are dropped.
    for (std::filesystem::directory_iterator next(folder, error), end; next != end; next.increment(error)) {
        paths.push_back(*next);
    }
    if (why) *why = error;
    if (error) return std::nullopt;
    std::ranges::sort(paths);
    return paths;
}

bool IsPlainName(std::string_view name) {
    // As unsigned char, the bytes of UTF-8 letters are above ' '; as signed ones they could be
    // negative and be refused.
    const auto is_forbidden = [](unsigned char letter) { return letter < ' ' || letter == '/' || letter == '\\'; };
    // This also refuses dots inside a name, such as "a..b".
    return !name.empty() && name != "." && name.find("..") == std::string_view::npos &&
           std::ranges::none_of(name, is_forbidden);
}

}  // namespace Files
