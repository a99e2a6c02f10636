/*
 * Brings the data up to date and loads it, as one routine that reports on a bar and in a status
 * line. Run first waits for Patch, whose callbacks leave an error in m_patch_error, and loads the
 * data only if there is none. OnPatchProgress and Run both draw through Show. m_is_ready becomes
 * true only when all the loading has succeeded, so after an error or with damaged data it stays
 * false.
 */
#include "app/start_up.h"

#include "base/log.h"
#include "core/locale_mgr.h"
#include "core/settings/current_bundle_version.h"
#include "platform/routine/wait.h"
#include "platform/widgets/label.h"
#include "platform/widgets/sprite.h"
#include "state/global_app.h"
#include "ui/gui_mgr.h"

REGISTER_COMPONENT(StartUp);

using Kiln::PatchMgr;

namespace {

// Keys of the built-in texts.
constexpr int NO_SPACE = 37;
constexpr int DOWNLOAD_FAILED = 47;
constexpr int DOWNLOADING = 61;
constexpr int WRONG_VERSION = 93;
constexpr int CHECKING = 201;
constexpr int LOADING = 202;
constexpr int READY = 203;
constexpr int DATA_DAMAGED = 204;

// Lack of space and a wrong version have texts of their own; the other errors share the one for a
// failed download.
int TextOf(PatchMgr::PatchErrorType error) {
    if (error == PatchMgr::PatchErrorType::NotEnoughSpace) return NO_SPACE;
    return error == PatchMgr::PatchErrorType::VersionNotMatch ? WRONG_VERSION : DOWNLOAD_FAILED;
}

// The room that a run needs is twice what it fetches.
void LogPatchSize() {
    const Ref<PatchMgr> patch = PatchMgr::inst();
    Log::Info("Patch: {0} archives with {1:N0} bytes to fetch", patch->totalPatchFileCount(),
              patch->totalPatchNeedSpace() / 2);
}

}  // namespace

Routine StartUp::Run() {
    m_version->SetText(CurrentBundleVersion::bundleVersion);
    Show(CHECKING, 0);
    co_await Patch();
    // The bar stays where the download stopped, and m_is_ready stays false.
    if (m_patch_error) co_return Show(TextOf(*m_patch_error), m_bar->FillShare());

    Show(LOADING, 1);
    // LoadData runs in one go and holds up the frame, so a frame is let through first to show the
    // new text.
    co_await Wait::NextFrame();
    m_is_ready = LoadData();
    if (m_is_ready) GuiMgr::inst()->RegistExportedPanels();
    Show(m_is_ready ? READY : DATA_DAMAGED, m_is_ready ? 1 : 0);
    if (m_is_ready) Log::Info("Ready: tables, texts ({0}) and word list are loaded", LocaleMgr::inst()->language());
}

Routine StartUp::Patch() {
    // This sets no error, so Run goes on to load the data that is there.
    if (patch_address.empty()) co_return Log::Info("Patch: no server is known");
    const Ref<PatchMgr> patch = PatchMgr::inst();
    // The callbacks are added before the patch starts, so that none of its reports is missed.
    patch->OnStart.Add(this, LogPatchSize);
    patch->OnUpdateProgress.Add(this, &StartUp::OnPatchProgress);
    patch->OnError.Add(this, [this](PatchMgr::PatchErrorType error, const std::string&) { m_patch_error = error; });
    patch->Patch(patch_address, Kiln::DownLoader::DownLoaderType::webClient, false);
    // The wait looks at isComplete alone. An error is only noted by its callback and is read once
    // the wait is over.
    co_await Wait::Until([patch] { return patch->isComplete(); });
    if (!m_patch_error) Log::Info(patch->patchProgressIndex() > 0 ? "Patch: complete" : "Patch: nothing to fetch");
}

void StartUp::OnPatchProgress(const std::string& file_name, float share) {
    const Ref<PatchMgr> patch = PatchMgr::inst();
    if (!patch->isStarted()) return;
    const int finished = patch->patchProgressIndex();
    // The exchange stores the new name and returns the old one, so a file is logged at its first
    // report and not at each later one.
    if (std::exchange(m_last_file_name, file_name) != file_name) {
        Log::Info("Patch: {0} of {1}, {2}", finished + 1, patch->totalPatchFileCount(), file_name);
    }
    // The current file counts by its share: with 2 of 10 finished and the third half done, the bar
    // stands at 2.5 / 10 = 0.25.
    Show(DOWNLOADING, (finished + share) / patch->totalPatchFileCount());
}

bool StartUp::LoadData() {
    const Ref<GlobalApp> app = GlobalApp::inst();
    // The chain stops at the first step that fails, and Run then shows the data as damaged.
    return app->LoadLocalGameData() && app->LoadLocaleData(LocaleMgr::inst()->language()) &&
           app->GenerateSlangCheckers();
}

void StartUp::Show(int text_key, float share) {
    m_status->SetText(Text::Fill(LocaleText(LocaleSheet::IMPORTED, text_key), Text::Format(share, "0%")));
    m_bar->SetFillShare(share);
}
