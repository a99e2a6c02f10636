#include "core/patch/patch_mgr.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <stdexcept>
#include <tuple>

#include "base/digest.h"
#include "base/files.h"
#include "base/log.h"
#include "base/version.h"
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_files.h"
#include "core/patch/tar_unpacker.h"
#include "platform/loop/loop.h"
#include "platform/routine/beside.h"
#include "platform/routine/wait.h"

namespace Kiln {

REGISTER_COMPONENT(PatchMgr);
namespace {

namespace fs = std::filesystem;
using enum PatchMgr::PatchErrorType;

constexpr size_t CHECK_BUILD_VERSION_LENGTH = 2;
constexpr size_t PATCH_VERSION_LENGTH = 4;
constexpr int MAX_RETRY_COUNT = 3;
constexpr size_t MD5_LENGTH = 32;
// How long one frame works on files: about a frame's own length, so that neither the disk nor the screen stands still.
// When headless there is no limit, so that a run can be repeated.
constexpr std::chrono::milliseconds WORK_PER_FRAME{20};

constexpr const char* NO_SPACE = "There is No Available Space";

// Each archive lies beside what is unpacked from it. The server's numbers may be of any size.
int64_t SpaceFor(std::span<const PatchInfo> archives) {
    int64_t sum = 0;
    for (const PatchInfo& info : archives) sum += std::min(info.length, INT64_MAX / 2 - sum);
    return 2 * sum;
}

// The longest archive that still passes for the listed one. A list that knows no length has 0.
uint64_t LongestOf(const PatchInfo& info) {
    const uint64_t listed = info.length;
    return listed > 0 ? listed + listed / 10 : UINT64_MAX;
}

// A list may tell editions apart by other texts, which say nothing about an archive's bytes.
bool IsDigest(std::string_view md5) {
    return md5.size() == MD5_LENGTH && md5.find_first_not_of("0123456789abcdefABCDEF") == md5.npos;
}

// How a disk says that it is full, and that it takes nothing at all.
constexpr int FULL[] = {ENOSPC, EDQUOT};
constexpr int CLOSED[] = {EROFS, EACCES, EPERM, EFBIG, EIO};

bool IsOneOf(std::error_code error, std::span<const int> numbers) {
    return std::ranges::any_of(numbers,
                               [&](int each) { return error == std::error_condition(each, std::generic_category()); });
}

}  // namespace

void PatchMgr::Open(std::string application_version, int part_count) {
    if (application_version.empty()) {
        throw std::invalid_argument("PatchMgr::Open Failed, ApplicationVersion Shouldn't Null or Empty");
    }
    if (std::cmp_not_equal(Version::PartCount(application_version), part_count)) {
        throw std::invalid_argument("BuildVersion wrong format : " + application_version);
    }
    m_application_version = std::move(application_version);
    m_l_need_patch.clear();
    if (m_downloader) return;

    m_downloader = Node::Create("DownLoader", &GetNode())->Add<DownLoader>();
    m_downloader->OnUpdateProgress.Add(
        this, [this](const std::string& name, float share) { OnUpdateProgress.Run(name, share); });
    m_patch_dst_path = Device::DataFolder();
    AssetMgr::inst()->on_damaged_file.Add(this, &PatchMgr::ForgetApplied);
}

void PatchMgr::Patch(std::string address, DownLoader::DownLoaderType type, bool need_ready) {
    if (!m_downloader) throw std::logic_error("PatchMgr is not open");
    // Two runs at once would write the same files.
    StopRoutines(*this);
    m_is_started = m_is_complete = m_is_ready = false;
    m_b_need_ready = need_ready;
    m_downloader_type = type;
    m_progress_index = 0;
    m_patch_src_path = std::move(address);

    switch (AssetMgr::inst()->m_location_type) {
        case AssetMgr::AssetLocation::Resources: return Complete();
        case AssetMgr::AssetLocation::LocalAssetBundle: return CopyBundleFromStreamingAssetToPatchFolder();
        case AssetMgr::AssetLocation::RemoteAssetBundle: return DownLoadPatch();
    }
}

void PatchMgr::DownLoadPatch() {
    Start(*this, PatchProcess());
}

void PatchMgr::CopyBundleFromStreamingAssetToPatchFolder() {
    Start(*this, CopyProcess());
}

void PatchMgr::Complete() {
    EndRun();
    OnComplete.Run();
    ResetTotals();
    Forget();
}

void PatchMgr::ErrorProcess(PatchErrorType type, std::string message) {
    EndRun();
    ResetTotals();
    Log::Error("PATCH ERROR : {0} MSG : {1}", type, message);
    OnError.Run(type, message);
    Forget();
}

void PatchMgr::ErrorProcess(PatchErrorType type) {
    ErrorProcess(type, Text::Format(type));
}

// Where the system won't tell, the writing itself will.
bool PatchMgr::CheckAvailableSpace(int64_t bytes) {
    return std::cmp_less(bytes, Device::FreeSpace().value_or(UINT64_MAX));
}

Routine PatchMgr::PatchProcess() {
    if (!m_b_ignore_version_missmatch_once) co_await CheckPatchVersion();
    std::string list_text;
    PatchList server_list;
    co_await GetPatchListFromServer(list_text, server_list);

    m_l_need_patch =
        server_list.MissingFrom(GetPatchListFromLocalListTxt({PatchFiles::LOCAL_LIST, PatchFiles::TEMP_LIST}));
    if (!m_l_need_patch.empty()) {
        co_await AnnounceNeeds();
        if (!StrikeOffOldEditions()) co_return;
        co_await DownLoadPatchFilesAndUnCompress();
    }
    if (UpdateLocalPatchListTxtAndRemoveTemp(list_text, server_list)) Complete();
}

Routine PatchMgr::CheckPatchVersion() {
    std::string text;
    co_await DownLoadText(PatchFiles::VERSION, PatchFiles::VERSION, text);

    const std::string_view line = PatchList::LinesOf(text).front();
    const std::string_view version = Version::FindIn(line);
    if (Version::PartCount(version) != PATCH_VERSION_LENGTH) {
        ErrorProcess(VersionNotMatch, Text::Fill("patchloc.txt context wrong format : {0}", line));
    } else if (!Version::SameLeadingParts(version, m_application_version, CHECK_BUILD_VERSION_LENGTH)) {
        ErrorProcess(VersionNotMatch,
                     Text::Fill("Patch Version Not Match With Build Version. BUILD_VERSION : {0} , PATCH_VERSION : {1}",
                                m_application_version, line));
    }
}

Routine PatchMgr::GetPatchListFromServer(std::string& text, PatchList& list) {
    co_await DownLoadText(PatchFiles::LIST, PatchFiles::SERVER_LIST, text);
    const std::vector<std::string> wrong_lines = list.Read(text);
    if (!wrong_lines.empty()) ErrorProcess(DownloadFail, "patchlist.txt is Wrong format : " + wrong_lines.front());
}

// Nothing shows while these short texts come, so their time is limited. The copies are only for people to look at: a
// disk that takes no more must not keep anybody from data that is up to date.
Routine PatchMgr::DownLoadText(std::string_view name, std::string_view stored_as, std::string& text) {
    co_await m_downloader->DownloadData(DownLoader::DownLoaderType::timedHttp, m_patch_src_path + std::string(name));
    if (!m_downloader->isDone()) co_return ErrorProcess(DownloadFail, m_downloader->errMsg());
    text = std::move(m_downloader->resultBytes);
    if (Files::Read(InDataFolder(stored_as)) == text) co_return;
    if (const std::error_code error = Files::Write(InDataFolder(stored_as), text)) {
        Log::Warning("{0} can't be kept: {1}", stored_as, error.message());
    }
}

// A damaged line only means that its archive is fetched again. To fail on it would be to fail for ever.
PatchList PatchMgr::GetPatchListFromLocalListTxt(std::initializer_list<std::string_view> names) const {
    PatchList list;
    for (const std::string_view name : names) {
        const size_t damaged = list.Read(Files::Read(InDataFolder(name)).value_or("")).size();
        if (damaged > 0) Log::Warning("{0} has {1} damaged lines", name, damaged);
    }
    return list;
}

Routine PatchMgr::AnnounceNeeds() {
    m_total_file_count = static_cast<int>(m_l_need_patch.size());
    m_total_need_space = SpaceFor(m_l_need_patch);
    OnStart.Run();
    if (m_is_complete) co_return;
    m_is_started = true;
    co_await Wait::Until([this] { return m_is_ready || !m_b_need_ready; });
    if (!CheckAvailableSpace(m_total_need_space)) ErrorProcess(NotEnoughSpace, NO_SPACE);
}

// An edition that is about to be written over counts as applied no longer. Otherwise a server that goes back to it
// after a broken run would leave a mix of both for good. The temporary list is written in any case, which shows before
// the first download whether anything can be saved.
bool PatchMgr::StrikeOffOldEditions() {
    for (const std::string_view name : {PatchFiles::TEMP_LIST, PatchFiles::LOCAL_LIST}) {
        const PatchList applied = GetPatchListFromLocalListTxt({name});
        const PatchList rest = applied.Without(m_l_need_patch);
        const bool is_same = rest.Archives().size() == applied.Archives().size();
        if (is_same && name == PatchFiles::LOCAL_LIST) continue;
        if (!Succeeded(Files::Write(InDataFolder(name), rest.ToText()), name)) return false;
    }
    return true;
}

// The list of what is applied is replaced whole each time, so that no cut can leave half a line in it.
Routine PatchMgr::DownLoadPatchFilesAndUnCompress() {
    PatchList applied = GetPatchListFromLocalListTxt({PatchFiles::TEMP_LIST});
    for (const PatchInfo& info : std::vector(m_l_need_patch)) {
        if (!CheckAvailableSpace(SpaceFor({&info, 1}))) co_return ErrorProcess(NotEnoughSpace, NO_SPACE);
        co_await DownLoadAndUnCompress(info);
        applied.Add(info);
        if (!Succeeded(Files::Write(InDataFolder(PatchFiles::TEMP_LIST), applied.ToText()), PatchFiles::TEMP_LIST)) {
            co_return;
        }
        ++m_progress_index;
    }
}

Routine PatchMgr::DownLoadAndUnCompress(PatchInfo info) {
    const fs::path path = InDataFolder(info.fileName);
    std::string digest, error;
    std::error_code disk_error;
    for (int attempt = 1; attempt <= MAX_RETRY_COUNT; ++attempt) {
        co_await DownLoadArchive(info);
        if (m_downloader->isError()) continue;
        const std::string last_digest = std::exchange(digest, {});
        digest = co_await Beside([path] { return Md5Of(path); });
        // Without a digest it is enough that the same bytes come twice. With one they may still be another edition's:
        // the list changes before the archives on some servers, and while they are fetched.
        if (digest != Text::Lower(info.md5) && (IsDigest(info.md5) || digest != last_digest)) {
            m_downloader->ErrorProcess(info.fileName + " is damaged or another edition");
            continue;
        }
        co_await UnCompressFile(path, error, disk_error);
        if (!error.empty()) continue;
        // What is noted as applied is never fetched again, so it must be on the disk before that. The archive
        // goes first, which spares the disk half the work.
        std::ignore = Files::Delete(path);
        disk_error = co_await Beside([path] { return Files::SyncDisk(path.parent_path()); });
        if (!disk_error) co_return;
    }
    const bool has_arrived = !m_downloader->isError();
    if (!has_arrived) disk_error = m_downloader->diskError();
    if (IsOneOf(disk_error, FULL)) co_return ErrorProcess(NotEnoughSpace, NO_SPACE);
    if (IsOneOf(disk_error, CLOSED)) {
        co_return ErrorProcess(SaveFail, Text::Fill("{0} : {1}", info.fileName, disk_error.message()));
    }
    if (!has_arrived) co_return ErrorProcess(DownloadFail, m_downloader->errMsg());
    ErrorProcess(UntarFail, "UnCompress Tar is Fail  file :" + path.string());
}

// An archive that is cut off between two entries still reads as a good one. Only its length gives it away.
Routine PatchMgr::DownLoadArchive(PatchInfo info) {
    const fs::path path = InDataFolder(info.fileName);
    PatchFiles::MakeWayFor(m_patch_dst_path, PatchFiles::SafePath(info.fileName).value());
    co_await m_downloader->DownloadFile(m_downloader_type, m_patch_src_path + info.fileName, path, LongestOf(info));
    std::error_code unknown;
    const uintmax_t length = fs::file_size(path, unknown);
    if (m_downloader->isDone() && std::cmp_less(length, info.length)) {
        m_downloader->ErrorProcess(Text::Fill("{0} ended after {1} of {2} bytes", info.fileName, length, info.length));
    }
}

Routine PatchMgr::UnCompressFile(fs::path path, std::string& error, std::error_code& disk_error) {
    TarUnpacker unpacker(path);
    for (auto start = std::chrono::steady_clock::now(); unpacker.Step();) {
        if (Device::IsHeadless() || std::chrono::steady_clock::now() - start < WORK_PER_FRAME) continue;
        co_await Wait::NextFrame();
        start = std::chrono::steady_clock::now();
    }
    error = unpacker.Error();
    disk_error = unpacker.DiskError();
    if (!error.empty()) Log::Error("Can't unpack {0}: {1}", path.string(), error);
}

// The temporary list goes last: for as long as it is there, the next run knows that this clearing up is still owed.
bool PatchMgr::UpdateLocalPatchListTxtAndRemoveTemp(const std::string& list_text, const PatchList& server_list) {
    if (Files::IsMissing(InDataFolder(PatchFiles::TEMP_LIST))) return true;

    // An archive that stays behind costs only room. They go first, which makes some for the list.
    for (const PatchInfo& info : server_list.Archives()) std::ignore = Files::Delete(InDataFolder(info.fileName));
    const std::error_code error = Files::Write(InDataFolder(PatchFiles::LOCAL_LIST), list_text);
    if (!Succeeded(error, PatchFiles::LOCAL_LIST)) return false;
    std::ignore = Files::Delete(InDataFolder(PatchFiles::SERVER_LIST));
    return Succeeded(Files::Delete(InDataFolder(PatchFiles::TEMP_LIST)), PatchFiles::TEMP_LIST);
}

Routine PatchMgr::CopyProcess() {
    const fs::path package = Device::BuiltinFolder();
    std::error_code error;
    const std::string list = Files::Read(package / PatchFiles::BUNDLE_LIST, &error).value_or("");
    if (!Succeeded(error, PatchFiles::BUNDLE_LIST, DownloadFail)) co_return;

    for (const std::string_view name : PatchList::LinesOf(list)) {
        if (name.empty()) continue;
        co_await Wait::NextFrame();
        if (!PatchFiles::SafePath(name)) {
            co_return ErrorProcess(DownloadFail, Text::Fill("bundleList.txt is Wrong format : {0}", name));
        }
        const std::optional<std::string> bytes = Files::Read(package / name, &error);
        if (!Succeeded(error, name, DownloadFail)) co_return;
        if (!Succeeded(Files::Write(InDataFolder(name), *bytes), name)) co_return;
        OnUpdateProgress.Run(std::string(name), 1);
    }
    if (!m_is_complete) Complete();
}

// Nothing tells which archive brought a file, and one archive may write over another's, so all are fetched again. While
// a patch is unfinished, files may be missing by right.
void PatchMgr::ForgetApplied() {
    const fs::path applied = InDataFolder(PatchFiles::LOCAL_LIST);
    if (m_is_started || Files::IsMissing(applied) || !Files::IsMissing(InDataFolder(PatchFiles::TEMP_LIST))) return;
    if (const std::error_code error = Files::Delete(applied)) {
        return Log::Error("{0} : {1}", PatchFiles::LOCAL_LIST, error.message());
    }
    on_repair_due.Run();
}

// Ends the run if the work on a file has failed.
bool PatchMgr::Succeeded(std::error_code error, std::string_view file_name, PatchErrorType type) {
    if (IsOneOf(error, FULL)) {
        ErrorProcess(NotEnoughSpace, NO_SPACE);
    } else if (error) {
        ErrorProcess(type, Text::Fill("{0} : {1}", file_name, error.message()));
    }
    return !error;
}

void PatchMgr::EndRun() {
    m_is_started = m_is_ready = m_b_need_ready = false;
    m_is_complete = true;
    m_l_need_patch.clear();
    StopRoutines(*this);
}

void PatchMgr::ResetTotals() {
    m_total_file_count = 0;
    m_total_need_space = 0;
}

void PatchMgr::Forget() {
    m_b_ignore_version_missmatch_once = false;
    OnStart.Clear();
    OnUpdateProgress.Clear();
    OnComplete.Clear();
    OnError.Clear();
}

}  // namespace Kiln
