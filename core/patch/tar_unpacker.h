// Unpacking an archive of the patch.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <system_error>
#include <vector>

#include "base/draft_file.h"

struct archive;
struct archive_entry;

namespace Kiln {

// Unpacks a tar archive into the folder that holds it, in steps so small that frames can go on between them and memory
// stays the same for any size. It takes plain files and folders with safe names; anything else is a failure. Each file
// appears whole or not at all, but a cut of power may still undo it.
class TarUnpacker {
public:
    explicit TarUnpacker(const std::filesystem::path& path);

    // Does the next bit of work. False when there is none left.
    bool Step();
    // Why it has ended early; empty when it has not.
    const std::string& Error() const { return m_error; }
    // Set when a file or folder could not be written.
    std::error_code DiskError() const { return m_disk_error; }

private:
    enum class Stage { Entry, Contents, Ended };

    void ReadEntry();
    void OpenEntry(archive_entry& entry);
    void CopyContents();
    void Fail(std::string error);
    void FailToRead();
    void FailToWrite(std::error_code error);

    std::filesystem::path m_folder;
    std::unique_ptr<archive, int (*)(archive*)> m_archive;
    Stage m_stage = Stage::Entry;
    std::optional<DraftFile> m_file;
    std::vector<char> m_buffer;
    // How much more may be written.
    uintmax_t m_bytes_allowed = 0;
    std::string m_error;
    std::error_code m_disk_error;
};

}  // namespace Kiln
