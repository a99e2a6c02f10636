// The panel manager: opening and leaving panels, and what follows the one on top.
#include <algorithm>

#include "net/http_req_mgr.h"
#include "net/lobby/lobby_requests.h"
#include "platform/draw/render_texture.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "ui/base/layering.h"
#include "ui/dialog.h"
#include "ui/dialogs/common_modal_panel.h"
#include "ui/hooks.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"
#include "ui/top_bar/common_top_bar_panel.h"

namespace {

using enum GAME_PANEL_TYPE;

constexpr Vec3 PUNCH(0.1f, 0.1f, 0);
constexpr float PUNCH_SECONDS = 0.3f;
// The modal layer lies halfway between a pop-up and the panel below.
constexpr int MODAL_GAP = Layering::PANEL_STEP / 2;

// A fade that is up stays up: the blur would bare the screen behind it.
LoadingImgType LoadingCover() {
    const LoadingImgMgr& screens = *LoadingImgMgr::inst();
    // Both tests are needed, because loadingImgType keeps the last type even after the screen has
    // gone.
    const bool is_faded = screens.isLoadingImgActive() && screens.loadingImgType() == LoadingImgType::TransitionFade;
    return is_faded ? LoadingImgType::TransitionFade : LoadingImgType::loading_blur;
}

bool IsSlowDevice() {
    return GlobalApp::inst()->m_rqs.qualityLv() == Kiln::QUALITY_LV::LOW;
}

}  // namespace

Job<Ref<AssistantPanel>> GuiMgr::PreRegistPanel(GAME_PANEL_TYPE kind, bool b_need_check_asset) {
    const Job<Ref<AssistantPanel>> job;
    // Looks the panel up again at the end, so the job gives none if it could not be made.
    const auto finish = [this, job, kind] { job.Finish(GetPanel(kind)); };
    const AssistantPanel* panel = GetPanel(kind);
    // Counts only if the caller asked for it. A panel that exists without its assets is otherwise
    // prepared without a cover on a fast device, although NeedsLoading says true for it.
    const bool lacks_assets = b_need_check_asset && panel && !panel->IsLoadedAssets();
    if (lacks_assets || !panel || IsSlowDevice()) {
        ShowLoading(LoadingCover()).Then(this, [this, kind, finish] {
            // The job ends after the cover has gone, not when the panel is ready, so whoever waits
            // never acts behind the loading screen.
            m_panel_ruler.RegistPanelAsync(kind).Then(this, [this, finish] { HideLoading().Then(this, finish); });
        });
    } else {
        m_panel_ruler.RegistPanelAsync(kind).Then(this, finish);
    }
    return job;
}

bool GuiMgr::NeedsLoading(GAME_PANEL_TYPE kind) const {
    return !GetPanel(kind) || !GetPanel(kind)->IsLoadedAssets() || IsSlowDevice();
}

WhenClosed GuiMgr::PushPanel(GAME_PANEL_TYPE kind, Showing showing) {
    // The hold is given back in OnAfterShowPanel, which the ruler calls at the end of a push even
    // if the panel fails to load.
    KUCamera::Hold();
    // Must come before the history changes: it takes the backdrop of the panel now on top, which
    // the next steps may hide.
    BgDetachProcess();
    // Cuts the history down to the lobby and clears the flag. Pushing C onto lobby, A and B then
    // gives lobby and C.
    if (showing.hides_previous && m_leaves_with_next_screen) GotoPanelOnlyHistory(LOBBY);
    return m_panel_ruler.PushPanel(kind, showing)->closed;
}

// A dialog over one of its kind is another matter for the back key.
WhenClosed GuiMgr::PushPanel(GAME_PANEL_TYPE kind, DialogParam dialog) {
    KUCamera::Hold();
    // The record is shared with the entry, because OnAfterShowPanel shows it again on each return
    // to the top, and a lifted urgent dialog passes it on to its new entry.
    return m_panel_ruler.PushPanel(kind, As::POP_UP, std::make_shared<DialogParam>(std::move(dialog)))->closed;
}

void GuiMgr::ClosePanel(GAME_PANEL_TYPE kind, int outcome) {
    const std::vector<Entry>& history = m_panel_ruler.History();
    const auto found = std::ranges::find(history.rbegin(), history.rend(), kind, &PanelStackParam::panel_type);
    // Closing the lobby, a kind that isn't open or an entry already on its way out does nothing.
    if (kind == LOBBY || found == history.rend() || (*found)->is_leaving) return;
    const Entry entry = *found;
    const bool is_on_top = found == history.rbegin();
    entry->outcome = outcome;
    // The outcome is set by now, so the old entry still ends with it when the lobby takes its
    // place.
    if (history.size() == 1) return GotoPanel(LOBBY);

    // The refresh below may take time. Until the pop, this mark stops a second close of the entry
    // and keeps KeepUrgentInReach from lifting it.
    entry->is_leaving = true;
    KUCamera::Hold();
    if (is_on_top) BgDetachProcess();
    if (is_on_top && entry->showing.is_modal) {
        entry->DropBlur();
        HideModalPanel();
    }
    const auto pop = [this, entry] {
        // The pop refuses to empty the history. That can happen if other entries went while the
        // lobby was being refreshed, and the lobby then replaces this one.
        if (!m_panel_ruler.PopPanel(entry)) m_panel_ruler.GotoPanel(LOBBY);
    };
    if (is_on_top && PeekPrevPanel() == LOBBY) {
        RefreshLobby([pop](const Outcome&) { pop(); });
    } else {
        pop();
    }
}

void GuiMgr::GotoPanel(GAME_PANEL_TYPE kind) {
    m_leaves_with_next_screen = false;
    m_n_topbar_hide_count = 0;
    KUCamera::Hold();
    BgDetachProcess();
    if (kind != LOBBY) return m_panel_ruler.GotoPanel(kind);
    // A request that is given up has sent the game another way.
    RefreshLobby([this](const Outcome& outcome) {
        // When given up, the history stays as it is, but the call is still needed to put the
        // backdrop back and release the hold.
        outcome.IsGivenUp() ? OnAfterShowPanel(nullptr, nullptr, false) : m_panel_ruler.GotoPanel(LOBBY);
    });
}

void GuiMgr::GotoPanelOnlyHistory(GAME_PANEL_TYPE kind, GAME_PANEL_TYPE stays_shown) {
    // Takes no hold: the ruler shows nothing here, so OnAfterShowPanel would not come to release
    // it. For the same reason the modal layer is hidden by hand.
    m_leaves_with_next_screen = false;
    m_n_topbar_hide_count = 0;
    HideModalPanel();
    m_panel_ruler.GotoPanelOnlyHistory(kind, GetPanel(stays_shown));
}

Ref<CommonTopBarPanel> GuiMgr::topBar() const {
    return GetPanel(COMMON_TOP_BAR).As<CommonTopBarPanel>();
}

void GuiMgr::ShowTopBar(TopBarShowing showing) {
    // After two hides, one show leaves the count at 1 and the bar is not brought back; the second
    // show does that. The count stops at 0, so surplus shows don't outweigh a later hide.
    m_n_topbar_hide_count = showing.clears_hides ? 0 : std::max(m_n_topbar_hide_count - 1, 0);
    RegistAboveHistory(COMMON_TOP_BAR, Layering::TOP_BAR_DEPTH);
    CommonTopBarPanel* bar = topBar();
    if (!bar) return;
    if (m_n_topbar_hide_count == 0) {
        // Frees those waiting for the bar to slide out, since it is now coming back.
        m_top_bar_gone.Finish();
        if (showing.plays_tween) bar->ResetTween(true);
        bar->Refresh();
        SetShown(bar, true);
        if (showing.plays_tween || showing.immediately) bar->PlayTween(true, {}, !showing.plays_tween);
    }
    if (bar->isSummonStone() != showing.summon_stone) bar->UpdateGachaStone(showing.summon_stone);
}

Job<> GuiMgr::HideTopBar() {
    ++m_n_topbar_hide_count;
    // A new job only if the last has ended, so hides that overlap share one wait. Without a bar
    // the job is finished before it is returned.
    if (m_top_bar_gone.IsDone()) m_top_bar_gone = {};
    const auto hide = [this] {
        SetShown(topBar(), false);
        m_top_bar_gone.Finish();
    };
    if (const Ref<CommonTopBarPanel> bar = topBar()) {
        bar->PlayTween(false, hide, false);
    } else {
        hide();
    }
    return m_top_bar_gone;
}

bool GuiMgr::isModalActive() const {
    return m_modal_panel && m_modal_panel->IsShown();
}

void GuiMgr::HideModalPanel() const {
    SetShown(m_modal_panel, false);
}

bool GuiMgr::ToggleBlurInModalPanel(bool on) const {
    // Gives the former setting, so that the caller can put it back. Without a modal layer it just
    // echoes the argument.
    return m_modal_panel ? std::exchange(m_modal_panel->useBlur, on) : on;
}

void GuiMgr::SetModalDepthMandatory(int depth) const {
    if (isModalActive()) Layering::SetDepth(*m_modal_panel->uiPanel(), depth);
}

// A punch that began within another would end where that one stood.
void GuiMgr::ModalPanelOnMotion(Node& node) {
    Tweens::KillOn(&node, true);
    Tweens::PunchScale(&node, PUNCH, PUNCH_SECONDS).SetEase(Ease::Linear).SetRealTime();
}

void GuiMgr::BgDetachProcess() {
    // Keeps the first backdrop if one is already detached; taking another would lose the record of
    // where the first belongs.
    if (m_panel_bg_object || !GetCurrentPanel()) return;
    m_panel_bg_object = GetCurrentPanel()->GetPanelBackground();
    if (!m_panel_bg_object) return;
    m_panel_bg_parent = m_panel_bg_object->Parent();
    m_panel_bg_index = m_panel_bg_object->SiblingIndex();
    m_panel_bg_object->SetParent(m_detach_bg_parent);
}

void GuiMgr::OnAfterShowPanel(PanelStackParam* entry, AssistantPanel* panel, bool was_active) {
    if (panel) {
        if (entry->dialog) Guarded([&] { panel->ShowDialog(*entry->dialog); });
        // Whatever was hidden fills itself as it appears.
        if (!entry->b_set_active) Guarded([&] { panel->OnUncovered(); });
        // A passing panel leaves the top bar, the modal layer and a detached backdrop as they are
        // until the next show.
        if (!entry->showing.is_passing) Guarded([&] { Surround(*entry, *panel, was_active); });
    } else {
        ReturnBackground();
        // The only entry could not be loaded.
        if (m_panel_ruler.History().empty() && GetPanel(LOBBY)) GotoPanel(LOBBY);
    }
    KUCamera::EndClickHold();
    KUCamera::Release();
}

void GuiMgr::Surround(PanelStackParam& entry, AssistantPanel& panel, bool was_active) {
    ReturnBackground();
    FollowWithTopBar(entry, panel);
    entry.showing.is_modal ? ShowModalPanel(entry, panel) : HideModalPanel();
    // A pop-up that is merely uncovered has b_set_active false and doesn't punch again.
    const bool is_new_pop_up = entry.b_set_active && !was_active && entry.showing.is_modal;
    if (is_new_pop_up && !entry.showing.is_still && !GameStates::Get().IsTutorialPlaying())
        ModalPanelOnMotion(panel.GetNode());
}

// The bar lies above the deepest screen, and notifications above the bar.
void GuiMgr::FollowWithTopBar(const PanelStackParam& entry, const AssistantPanel& panel) {
    CommonTopBarPanel* bar = topBar();
    if (!bar) return;
    // The bar keeps its usual depth unless the panel reaches higher, and then goes above it.
    bar->SetDepthRecursive(std::max(Layering::TOP_BAR_DEPTH - Layering::PANEL_STEP, panel.GetMaxDepth()));
    if (AssistantPanel* strip = GetPanel(INGAME_PUSH)) strip->SetDepthRecursive(bar->Depth());
    bar->UpdateGroup(entry.panel_type, !entry.b_set_active && panel.enableTopbar());
    SetShown(bar, panel.enableTopbar());
    // ShowTopBar takes back one hide, so a panel that is only uncovered must not call it.
    if (panel.enableTopbar() && entry.b_set_active) ShowTopBar();
}

// The picture is taken once, without the pop-up itself, and stays with the entry.
void GuiMgr::ShowModalPanel(PanelStackParam& entry, const AssistantPanel& panel) const {
    if (!m_modal_panel) return;
    if (!entry.modal_blur_texture) {
        Panel& own = *panel.uiPanel();
        // Kept so that the pop-up returns to its own alpha, which need not be 1.
        const float alpha = own.Alpha();
        own.SetAlpha(0);
        entry.modal_blur_texture = m_modal_panel->ResetBlur();
        own.SetAlpha(alpha);
    }
    m_modal_panel->SetBlurTexture(entry.modal_blur_texture);
    // The call takes the level beneath the wanted one. For a pop-up at three steps it gets one and
    // a half, and the layer lies at two and a half.
    m_modal_panel->SetDepthRecursive(panel.Depth() - MODAL_GAP - Layering::PANEL_STEP);
    SetShown(m_modal_panel, true);
}

void GuiMgr::ReturnBackground() {
    const Ref<Node> background = std::exchange(m_panel_bg_object, nullptr);
    if (!background) return;
    // The panel it belonged to has been destroyed, so nothing else would remove the backdrop.
    if (!m_panel_bg_parent) return background->Destroy();
    background->SetParent(m_panel_bg_parent);
    background->SetSiblingIndex(m_panel_bg_index);
}

// Without anything to wait for, all of it happens inside the call. The action runs however the request ends.
void GuiMgr::RefreshLobby(std::function<void(const Outcome&)> then) {
    // Made before the request, so that there is a lobby to refresh when the answer comes.
    if (!GetPanel(LOBBY)) RegisterSinglePanel(LOBBY);
    const GameStates::Lobby& lobby = GameStates::Get().lobby;
    // The close of a failure's dialog is no return to the lobby, and a request of its own could fail beside the retry.
    const bool is_return =
        lobby.m_b_request_quick && lobby.m_b_enable_lobby_quick && !HttpReqMgr::inst()->IsInTrouble();
    const Request<> request = is_return ? RequestLobbyQuick() : Request<>::Done();
    request.Then(this, [this, then](const Outcome& outcome) {
        // A request that failed without being given up still refreshes the lobby. The panel is
        // looked up again because it may have gone during the wait.
        if (GetPanel(LOBBY) && !outcome.IsGivenUp()) Guarded([] { UiHooks::refresh_lobby(); });
        then(outcome);
    });
}
