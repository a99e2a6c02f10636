/*
 * Collects bytes in a draft file and renames it over the real path on Publish. All steps share
 * m_error: once it is set, they do nothing more. A caller that needs the bytes to survive a power
 * cut calls Sync between the last Write and Publish.
 */
#include "base/draft_file.h"

#include <cerrno>
#include <utility>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

DraftFile::DraftFile(std::filesystem::path path) : m_path(std::move(path)), m_draft(m_path) {
    m_draft += SUFFIX;
    if (m_path.empty()) m_error = std::make_error_code(std::errc::no_such_file_or_directory);
    // This call resets m_error when it succeeds. An empty path has no parent, so its error is
    // kept.
    if (m_path.has_parent_path()) std::filesystem::create_directories(m_path.parent_path(), m_error);
    if (m_error) return;
    m_file = open(m_draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    Check(m_file >= 0);
}

DraftFile::~DraftFile() {
    if (m_file < 0) return;
    close(m_file);
    unlink(m_draft.c_str());
}

bool DraftFile::Write(std::string_view bytes) {
    while (!m_error && !bytes.empty()) {
        const ssize_t written = write(m_file, bytes.data(), bytes.size());
        // An interrupted write put nothing out and is tried again; a short one goes on with the
        // rest.
        Check(written >= 0 || errno == EINTR);
        if (written > 0) bytes.remove_prefix(written);
    }
    return !m_error;
}

void DraftFile::Sync() {
    if (!m_error) Check(fdatasync(m_file) == 0);
}

void DraftFile::BeginSync() {
    if (!m_error) sync_file_range(m_file, 0, 0, SYNC_FILE_RANGE_WRITE);
}

std::error_code DraftFile::Publish() {
    if (m_error) return m_error;
    // With -1 in m_file the destructor neither closes again nor unlinks.
    Check(close(std::exchange(m_file, -1)) == 0);
    if (!m_error) std::filesystem::rename(m_draft, m_path, m_error);
    if (m_error) unlink(m_draft.c_str());
    return m_error;
}

std::error_code DraftFile::WritePrivate(std::filesystem::path path, std::string_view bytes) {
    DraftFile file(std::move(path));
    // The rights are narrowed before the first byte is written.
    if (!file.m_error) file.Check(fchmod(file.m_file, S_IRUSR | S_IWUSR) == 0);
    file.Write(bytes);
    file.Sync();
    return file.Publish();
}

// Reads errno, so it must directly follow the system call it judges.
void DraftFile::Check(bool succeeded) {
    if (!succeeded) m_error.assign(errno, std::generic_category());
}
