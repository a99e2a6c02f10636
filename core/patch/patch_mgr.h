// Bringing the data folder up to date.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "core/patch/down_loader.h"
#include "core/patch/patch_list.h"
#include "core/single_ton.h"

namespace Kiln {

// A run checks the patch version, compares the server's list of archives with what has been applied, and fetches and
// unpacks the rest. It may be cut off at any moment; the next one goes on from the last archive that was finished.
//
// Every run ends in OnComplete or OnError and then drops all four subscriptions. So subscribe before each run, and
// start the next one in a later frame, never inside those handlers.
class PatchMgr : public SingleTon<PatchMgr> {
public:
    COMPONENT(PatchMgr, SingleTon);

    NESTED_ENUM(PatchErrorType, DownloadFail = 100, NotEnoughSpace = 200, UntarFail = 300, Unknown = 400,
                VersionNotMatch = 500, SaveFail = 600);

    // Takes the application's version. One that is empty or has another number of parts raises an exception.
    void Open(std::string application_version, int part_count);
    // Starts a run against an address that ends in "/". With `need_ready` it waits for SetReady after OnStart.
    void Patch(std::string address, DownLoader::DownLoaderType type, bool need_ready);
    // The two kinds of run, of which Patch picks one by the location of the assets.
    void DownLoadPatch();
    void CopyBundleFromStreamingAssetToPatchFolder();
    // The two ends of a run.
    void Complete();
    void ErrorProcess(PatchErrorType type, std::string message);
    void ErrorProcess(PatchErrorType type);

    // Whether more than so many bytes are free.
    static bool CheckAvailableSpace(int64_t bytes);

    // From the announcement of the archives to the end of the run.
    bool isStarted() const { return m_is_started; }
    // The run has ended, well or not.
    bool isComplete() const { return m_is_complete; }
    // The player has agreed to the download.
    void SetReady(bool ready) { m_is_ready = ready; }
    int totalPatchFileCount() const { return m_total_file_count; }
    // Room for the archives and for what is in them.
    int64_t totalPatchNeedSpace() const { return m_total_need_space; }
    // The archives that this run has finished.
    int patchProgressIndex() const { return m_progress_index; }
    void SetPatchProgressIndex(int index) { m_progress_index = index; }

    // It is known what has to be fetched, and that is something.
    HandlerList<> OnStart;
    // A file's name and the share of it that has arrived.
    HandlerList<const std::string&, float> OnUpdateProgress;
    HandlerList<> OnComplete;
    HandlerList<PatchErrorType, const std::string&> OnError;
    // A patched file has turned out missing or damaged, and the next run will fetch it again. This one outlasts a run.
    HandlerList<> on_repair_due;

    // The next run doesn't look at the patch version.
    bool m_b_ignore_version_missmatch_once = false;

private:
    // A step that fails calls ErrorProcess and returns; the routines that await it never go on.
    Routine PatchProcess();
    Routine CheckPatchVersion();
    Routine GetPatchListFromServer(std::string& text, PatchList& list);
    Routine DownLoadText(std::string_view name, std::string_view stored_as, std::string& text);
    PatchList GetPatchListFromLocalListTxt(std::initializer_list<std::string_view> names) const;
    Routine AnnounceNeeds();
    bool StrikeOffOldEditions();
    Routine DownLoadPatchFilesAndUnCompress();
    Routine DownLoadAndUnCompress(PatchInfo info);
    Routine DownLoadArchive(PatchInfo info);
    static Routine UnCompressFile(std::filesystem::path path, std::string& error, std::error_code& disk_error);
    bool UpdateLocalPatchListTxtAndRemoveTemp(const std::string& list_text, const PatchList& server_list);
    Routine CopyProcess();
    void ForgetApplied();

    std::filesystem::path InDataFolder(std::string_view name) const { return m_patch_dst_path / name; }
    bool Succeeded(std::error_code error, std::string_view file_name, PatchErrorType type = PatchErrorType::SaveFail);
    void EndRun();
    void ResetTotals();
    void Forget();

    std::string m_application_version;
    std::string m_patch_src_path;
    std::filesystem::path m_patch_dst_path;
    Ref<DownLoader> m_downloader;
    DownLoader::DownLoaderType m_downloader_type = DownLoader::DownLoaderType::webClient;

    std::vector<PatchInfo> m_l_need_patch;
    bool m_b_need_ready = false;
    bool m_is_started = false;
    bool m_is_complete = false;
    bool m_is_ready = false;
    int m_total_file_count = 0;
    int64_t m_total_need_space = 0;
    int m_progress_index = 0;
};

}  // namespace Kiln
