// Writes what a patch server serves.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

// One member of a tar archive. Real patches hold files only; the other kinds are for seeing what a client makes of
// them.
struct TarEntry {
    enum Kind { File, Folder, Link, HardLink, Device };

    std::string name;
    // For a link, where it leads.
    std::string bytes = {};
    Kind kind = File;
};

// The archive of these members. The same members always give the same bytes.
std::string MakeTar(const std::vector<TarEntry>& entries);

// A folder with the version file, the file list and the archives. It is whole after each call. A file that can't be
// written raises std::system_error.
class PatchFolder {
public:
    // Starts with an empty list.
    PatchFolder(std::filesystem::path folder, const std::string& version);

    // Stores an archive and lists it: last, or where one of that name stood.
    void Put(const std::string& name, const std::string& archive);

private:
    void Write(const std::string& name, const std::string& bytes) const;

    std::filesystem::path m_folder;
    std::vector<std::string> m_lines;
};
