// The state that brings the game's data up to date.
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_mgr.h"
#include "features/common/states/assistant_game_state.h"
#include "features/common/states/passage.h"
#include "flow/title/patch_panel.h"
#include "flow/title/start_status.h"
#include "flow/title/start_steps.h"
#include "net/http_req_mgr.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/widgets/markup.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

using Kiln::PatchMgr;

// Runs the patch against the chosen country's server, after every sign-in. It asks before anything is fetched, turns
// errors into dialogs, and hands over to the title.
class PatchState : public AssistantGameState {
public:
    COMPONENT(PatchState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE) override;

private:
    void StartPatch();
    void AskToDownload();
    void ShowDownload();
    void OnComplete();
    void OnError(PatchMgr::PatchErrorType type, const std::string& message);
    void PatchWhateverTheVersion();
    static Routine CoPatchComplete(Ref<PatchPanel> panel);

    // When the player agreed to this run's download, on the real clock.
    std::optional<double> m_agreed_at;
};

REGISTER_COMPONENT(PatchState);

namespace {

constexpr ImportedText SIZE_QUESTION{10};
constexpr ImportedText NO_SPACE{37};
constexpr ImportedText DOWNLOAD_FAILED{47};
constexpr ImportedText SAVE_FAILED{48};
constexpr ImportedText WRONG_VERSION{93};
constexpr std::string_view PLATFORM_FOLDER = "Android/";
// A decimal megabyte, not 1,048,576 bytes.
constexpr int64_t MEGABYTE = 1'000'000;

void GoBackToLogin() {
    HttpReqMgr::inst()->GotoLogin();
}

}  // namespace

// The missing slash is added first, so "files" and "files/" both become "files/Android/".
std::string PatchFolderOf(std::string server_address) {
    if (!server_address.ends_with('/')) server_address += '/';
    return server_address += PLATFORM_FOLDER;
}

void PatchState::OnEnter(GAME_STATE_TYPE) {
    // Assets that come from the resources need no patch, so the title follows at once and the
    // address stays as it is.
    if (Kiln::AssetMgr::inst()->m_location_type == Kiln::AssetMgr::AssetLocation::Resources) {
        return ForwardState(GAME_STATE_TYPE::TitleState);
    }
    std::string& address = Player().m_server_urls.PatchServerUrl;
    // The folder is written back into the player's data because StartPatch reads the address from
    // there. A retry calls StartPatch alone, so the folder isn't appended a second time.
    address = PatchFolderOf(address);
    StartPatch();
}

void PatchState::StartPatch() {
    // A retry starts with neither the last run's failure nor its time of agreement.
    StartStatus::SetFailed(false);
    m_agreed_at.reset();
    PatchMgr& patch = *PatchMgr::inst();
    // The handlers are in place before Patch is called, so none of the run's events can come too
    // early for them.
    patch.OnStart.Add(this, &PatchState::AskToDownload);
    patch.OnUpdateProgress.Add(FindPanel<PatchPanel>().Get(), &PatchPanel::OnProgress);
    patch.OnComplete.Add(this, &PatchState::OnComplete);
    patch.OnError.Add(this, &PatchState::OnError);
    patch.Patch(Player().m_server_urls.PatchServerUrl, Kiln::DownLoader::DownLoaderType::webClient, true);
}

// The room that a run needs is twice what it fetches.
void PatchState::AskToDownload() {
    // A need of 300,000,000 bytes is put to the player as 150 to fetch and 300 of room. The
    // division drops fractions, so a fetch below one megabyte reads as 0.
    const int64_t room = PatchMgr::inst()->totalPatchNeedSpace();
    Dialog::Show({.buttons = BTN_TYPE::YES_NO,
                  .msg = SIZE_QUESTION(room / (2 * MEGABYTE), room / MEGABYTE),
                  .act_yes = [this] { ShowDownload(); },
                  .act_no = Loop::Quit});
}

void PatchState::ShowDownload() {
    // Showing the panel starts the routine that calls SetReady(true), so this is where the
    // player's yes reaches the patch.
    ShowPopUp<PatchPanel>();
    m_agreed_at = Clock::RealTime();
}

void PatchState::OnComplete() {
    // Without an agreement there is no starting time, and 0 is reported.
    const double seconds = m_agreed_at ? Clock::RealTime() - *m_agreed_at : 0;
    // The routine is static and works from its own copy of the panel's reference, so it uses no
    // member of this state after moving on to the title.
    Start(*this, CoPatchComplete(FindPanel<PatchPanel>()));
    GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_PATCH_COMPLETE, true, Text::Format(seconds));
}

void PatchState::OnError(PatchMgr::PatchErrorType type, const std::string& message) {
    using enum PatchMgr::PatchErrorType;
    // The panel's routine reads this flag when the patch ends, and then leaves the bar alone.
    StartStatus::SetFailed(true);
    switch (type) {
        // Lack of space and a failed save leave only quitting, while a failed download leads back
        // to the login. Only a wrong version offers to go on.
        case NotEnoughSpace: Dialog::Show({.msg = NO_SPACE, .act_yes = Loop::Quit}); break;
        case SaveFail: Dialog::Show({.msg = SAVE_FAILED, .act_yes = Loop::Quit}); break;
        case DownloadFail: Dialog::Show({.msg = DOWNLOAD_FAILED, .act_yes = GoBackToLogin}); break;
        case VersionNotMatch:
            Dialog::Show({.buttons = BTN_TYPE::YES_NO,
                          .msg = WRONG_VERSION,
                          .act_yes = [this] { PatchWhateverTheVersion(); },
                          .act_no = Loop::Quit});
            break;
        // This text comes with the error and not from the game's own table, so it is escaped, lest
        // its characters be read as markup.
        default: Dialog::Show({.msg = Markup::Escape(message), .act_yes = Loop::Quit});
    }
}

void PatchState::PatchWhateverTheVersion() {
    // Set first, since StartPatch calls Patch right away.
    PatchMgr::inst()->m_b_ignore_version_missmatch_once = true;
    StartPatch();
}

// With nothing to fetch the panel was never shown, and all of this happens at once.
Routine PatchState::CoPatchComplete(Ref<PatchPanel> panel) {
    // A hidden panel counts as done, because its routine may never have run and the flag would
    // then never rise.
    co_await Wait::Until([panel] { return !panel->IsShown() || panel->isProgressDone(); });
    ForwardState(GAME_STATE_TYPE::TitleState);
    // The panel may still be on screen after the change of state, so its assets are kept until it
    // is hidden.
    co_await Wait::Until([panel] { return !panel->IsShown(); });
    panel->UnloadAssets();
}
