// Downloads of any size.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <system_error>

#include "platform/net/http.h"

struct Transfer;

// One GET into memory or into a file, which appears only when it is complete. It begins when it is made, ends at the
// start of a frame, and is cancelled when it is dropped. A status outside 200 to 299 is a failure.
class Download {
public:
    // Only a server that has fallen silent ends a download, or all but that for four times as long; the total time has
    // no limit.
    static constexpr HttpLimits PATIENT{.connect = 0, .total = 0, .silence = 15};

    // More than `longest` bytes for the file are a failure.
    explicit Download(std::string address, std::optional<std::filesystem::path> file = {}, HttpLimits limits = PATIENT,
                      uint64_t longest = UINT64_MAX);
    Download(const Download&) = delete;
    Download& operator=(const Download&) = delete;
    ~Download() { Cancel(); }

    // Ends it now, as a failure. Whatever it still reports is dropped.
    void Cancel();

    uint64_t Number() const { return m_number; }
    bool IsDone() const { return m_done; }
    // The share that has arrived; 0 for as long as the server keeps the length to itself.
    float Progress() const;
    // Why it failed, such as "404 Not Found"; empty while it runs and after a success.
    const std::string& Error() const { return m_error; }
    // Set when it failed because its file could not be written.
    std::error_code DiskError() const { return m_disk_error; }
    // Hands over the body of a download into memory.
    std::string TakeBytes() { return std::move(m_bytes); }

private:
    void End(HttpResult result);

    std::shared_ptr<Transfer> m_transfer;
    uint64_t m_number = 0;
    bool m_done = false;
    std::string m_error;
    std::error_code m_disk_error;
    std::string m_bytes;
};
