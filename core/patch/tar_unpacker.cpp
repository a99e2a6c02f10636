#include "core/patch/tar_unpacker.h"

#include <utility>

#include <archive.h>
#include <archive_entry.h>

#include "base/text.h"
#include "core/patch/patch_files.h"

namespace Kiln {
namespace {

constexpr size_t BUFFER_SIZE = 256 * 1024;

}  // namespace

TarUnpacker::TarUnpacker(const std::filesystem::path& path)
    : m_folder(path.parent_path()), m_archive(archive_read_new(), archive_read_free), m_buffer(BUFFER_SIZE) {
    std::error_code unknown;
    m_bytes_allowed = std::filesystem::file_size(path, unknown);
    archive_read_support_format_tar(m_archive.get());
    if (archive_read_open_filename(m_archive.get(), path.c_str(), BUFFER_SIZE) != ARCHIVE_OK) FailToRead();
}

bool TarUnpacker::Step() {
    switch (m_stage) {
        case Stage::Entry: ReadEntry(); break;
        case Stage::Contents: CopyContents(); break;
        case Stage::Ended: break;
    }
    return m_stage != Stage::Ended;
}

// A warning means no more than that a name is not in the process's locale; its bytes are there all the same.
void TarUnpacker::ReadEntry() {
    archive_entry* entry = nullptr;
    switch (archive_read_next_header(m_archive.get(), &entry)) {
        case ARCHIVE_OK:
        case ARCHIVE_WARN: return OpenEntry(*entry);
        case ARCHIVE_EOF: m_stage = Stage::Ended; return;
        default: return FailToRead();
    }
}

void TarUnpacker::OpenEntry(archive_entry& entry) {
    const std::string_view name = archive_entry_pathname(&entry) ? archive_entry_pathname(&entry) : "";
    const std::optional<std::filesystem::path> path = PatchFiles::SafePath(name);
    const bool is_folder = archive_entry_filetype(&entry) == AE_IFDIR;
    const bool is_file = archive_entry_filetype(&entry) == AE_IFREG && !archive_entry_hardlink(&entry);

    if (path && is_folder) {
        PatchFiles::MakeWayForFolder(m_folder, *path);
        std::error_code error;
        std::filesystem::create_directories(m_folder / *path, error);
        if (error) FailToWrite(error);
    } else if (path && !path->empty() && is_file) {
        PatchFiles::MakeWayFor(m_folder, *path);
        m_file.emplace(m_folder / *path);
        m_stage = Stage::Contents;
    } else {
        Fail(Text::Fill("The entry {0} is not allowed", name));
    }
}

void TarUnpacker::CopyContents() {
    const la_ssize_t size = archive_read_data(m_archive.get(), m_buffer.data(), m_buffer.size());
    if (size < 0) return FailToRead();
    // The holes of a sparse entry take no room in the archive, and the check for free space went by its length.
    if (std::cmp_greater(size, m_bytes_allowed)) return Fail("The archive holds more than its own length");
    m_bytes_allowed -= size;
    // The disk catches up while the unpacking goes on, which leaves little to wait for at the end.
    if (size > 0 && m_file->Write({m_buffer.data(), static_cast<size_t>(size)})) return m_file->BeginSync();

    if (const std::error_code error = m_file->Publish()) return FailToWrite(error);
    m_stage = Stage::Entry;
}

void TarUnpacker::Fail(std::string error) {
    m_error = std::move(error);
    m_file.reset();
    m_stage = Stage::Ended;
}

void TarUnpacker::FailToRead() {
    const char* error = archive_error_string(m_archive.get());
    Fail(error && *error ? error : "The archive is damaged");
}

void TarUnpacker::FailToWrite(std::error_code error) {
    m_disk_error = error;
    Fail(error.message());
}

}  // namespace Kiln
