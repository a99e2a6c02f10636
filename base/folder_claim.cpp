/*
 * Holds an flock on the folder itself for the life of the object; closing the descriptor gives it
 * up.
 */
#include "base/folder_claim.h"

#include <cerrno>
#include <system_error>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

FolderClaim::FolderClaim(const std::filesystem::path& folder) {
    std::error_code unusable;
    std::filesystem::create_directories(folder, unusable);
    m_folder = open(folder.c_str(), O_RDONLY | O_CLOEXEC);
    // Only EWOULDBLOCK means another holder. Other failures, such as a folder that didn't open,
    // count as granted.
    const auto is_taken = [this] { return flock(m_folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; };
    m_is_granted = !is_taken() || (sleep(1), !is_taken());
}

FolderClaim::~FolderClaim() {
    if (m_folder >= 0) close(m_folder);
}
