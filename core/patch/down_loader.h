// Fetching one address at a time.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <system_error>

#include "platform/net/download.h"
#include "platform/routine/routine.h"
#include "platform/scene/component.h"

namespace Kiln {

// Await DownloadFile or DownloadData, then read the outcome; each call resets that of the one before. It fails at once
// when the device loses its network, and for a file with more bytes than `longest`. A routine that is stopped takes its
// transfer with it.
class DownLoader : public Component {
public:
    COMPONENT(DownLoader, Component);

    // All three judge an answer alike. `webClient` reports its progress in whole percent, and `timedHttp` alone has a
    // limit on the total time.
    NESTED_ENUM(DownLoaderType, webClient, engineWeb, timedHttp);
    enum class ResultType { File, Data };

    Routine DownloadFile(DownLoaderType type, std::string address, std::string destination,
                         uint64_t longest = UINT64_MAX);
    Routine DownloadData(DownLoaderType type, std::string address);
    Routine DownLoad(DownLoaderType type, ResultType result, std::string address, std::string destination,
                     uint64_t longest = UINT64_MAX);

    bool isDone() const { return m_is_done; }
    bool isError() const { return m_is_error; }
    const std::string& errMsg() const { return m_str_err_message; }
    // Set when the file could not be written.
    std::error_code diskError() const { return m_disk_error; }

    // Logs and records a failure, which ends the transfer in hand.
    void ErrorProcess(std::string message);
    // Drops the result.
    void Clear() { resultBytes = std::string(); }

    // The body of a data result.
    std::string resultBytes;
    // The file's name and the share that has arrived, once per frame.
    HandlerList<const std::string&, float> OnUpdateProgress;

    HttpLimits patient_limits = Download::PATIENT;
    HttpLimits timed_limits{.connect = 5, .total = 15};

private:
    void ReportProgress(DownLoaderType type, float progress) const;

    bool m_is_done = false;
    bool m_is_error = false;
    std::string m_str_err_message;
    std::error_code m_disk_error;
    std::string m_current_file_name;
};

}  // namespace Kiln
