// Keeps two processes from writing into one folder.
#pragma once

#include <filesystem>

// The right to write into a folder, which one process has at a time. It ends with the claim or the process.
class FolderClaim {
public:
    // Makes the folder if it is missing. Whoever has it may be about to end, and is given a moment.
    explicit FolderClaim(const std::filesystem::path& folder);
    FolderClaim(const FolderClaim&) = delete;
    FolderClaim& operator=(const FolderClaim&) = delete;
    ~FolderClaim();

    // Also where the system can't tell.
    bool IsGranted() const { return m_is_granted; }

private:
    int m_folder;
    bool m_is_granted;
};
