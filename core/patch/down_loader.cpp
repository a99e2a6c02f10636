/*
 * Runs a transfer as a routine and leaves its outcome in the component's fields. DownloadFile and
 * DownloadData both go through DownLoad, which resets the flags, polls the transfer once a frame,
 * and ends with either m_is_done set or a recorded error.
 */
#include "core/patch/down_loader.h"

#include "base/files.h"
#include "base/log.h"
#include "base/numbers.h"
#include "platform/device/device.h"
#include "platform/routine/wait.h"

namespace Kiln {

REGISTER_COMPONENT(DownLoader);

Routine DownLoader::DownloadFile(DownLoaderType type, std::string address, std::string destination, uint64_t longest) {
    return DownLoad(type, ResultType::File, std::move(address), std::move(destination), longest);
}

Routine DownLoader::DownloadData(DownLoaderType type, std::string address) {
    return DownLoad(type, ResultType::Data, std::move(address), {});
}

Routine DownLoader::DownLoad(DownLoaderType type, ResultType result, std::string address, std::string destination,
                             uint64_t longest) {
    m_is_done = m_is_error = false;
    m_disk_error.clear();
    // Without a slash, rfind gives npos and npos + 1 wraps to 0, so the whole address serves as
    // the name.
    m_current_file_name = address.substr(address.rfind('/') + 1);
    if (type == DownLoaderType::webClient && result == ResultType::File && destination.empty()) {
        m_str_err_message = " is NULL";
        m_is_error = true;
        co_return;
    }

    // The caller's routine may outlive this component.
    const Ref<DownLoader> self = this;
    Download download(address, result == ResultType::File ? std::optional(destination) : std::nullopt,
                      type == DownLoaderType::timedHttp ? timed_limits : patient_limits, longest);
    while (!download.IsDone()) {
        if (!Device::IsNetworkReachable()) co_return ErrorProcess("internetReachability is NOT REACHABLE");
        co_await Wait::NextFrame();
        // `self` is tested first, because m_is_error can't be read once the component is gone. The
        // flag is set here when ErrorProcess was called from outside during the wait.
        if (!self || m_is_error) co_return;
        ReportProgress(type, download.Progress());
    }
    // Stored before the error check, so that a caller who finds isError() can still tell a disk
    // failure from a network one.
    m_disk_error = download.DiskError();
    if (!download.Error().empty()) co_return ErrorProcess(download.Error());
    resultBytes = download.TakeBytes();
    m_is_done = true;
}

void DownLoader::ErrorProcess(std::string message) {
    Log::Error("Raise Error : {0}", message);
    m_str_err_message = std::move(message);
    // A caller may also reject a transfer that has already finished, so the done flag is taken
    // back.
    m_is_done = false;
    m_is_error = true;
    Clear();
}

void DownLoader::ReportProgress(DownLoaderType type, float progress) const {
    // Cuts to whole percent: 0.4567 becomes 45.67, then 45, then 0.45.
    const float whole_percent = static_cast<float>(RoundDown(progress * 100)) / 100;
    OnUpdateProgress.Run(m_current_file_name, type == DownLoaderType::webClient ? whole_percent : progress);
}

}  // namespace Kiln
