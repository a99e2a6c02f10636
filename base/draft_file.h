// Files that are written piece by piece and appear whole or not at all.
#pragma once

#include <filesystem>
#include <string_view>
#include <system_error>

// Writes under a second name until Publish gives the file its real one. A draft that is dropped is removed; one that
// a killed process left behind is written over by the next. The first error sticks, and Publish reports it.
class DraftFile {
public:
    // What the second name adds to the real one.
    static constexpr std::string_view SUFFIX = ".writing";

    // Makes missing folders.
    explicit DraftFile(std::filesystem::path path);
    DraftFile(const DraftFile&) = delete;
    DraftFile& operator=(const DraftFile&) = delete;
    ~DraftFile();

    // Adds to the end. False from the first error on.
    bool Write(std::string_view bytes);
    // Waits until all that was written is on the disk.
    void Sync();
    // Has the disk begin with what was written, without waiting for it.
    void BeginSync();
    // Replaces whatever has the real name.
    [[nodiscard]] std::error_code Publish();

    std::error_code Error() const { return m_error; }

    // Writes a whole file that only its owner may read, and waits for the disk.
    [[nodiscard]] static std::error_code WritePrivate(std::filesystem::path path, std::string_view bytes);

private:
    void Check(bool succeeded);

    std::filesystem::path m_path;
    std::filesystem::path m_draft;
    int m_file = -1;
    std::error_code m_error;
};
