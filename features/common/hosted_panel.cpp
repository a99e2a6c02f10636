/*
 * Runs a panel with a host figure through its arrival, its leaving and the end of its season.
 * Coming in, it waits a frame, loads the figure, lifts the loading cover and slides in; going out,
 * it slides away before the panel is popped. The flag m_has_arrived joins these routines to Tick,
 * which ends a season only while the flag is set.
 */
#include "features/common/hosted_panel.h"

#include <algorithm>

#include "features/common/host_figure.h"
#include "ui/gui_mgr.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/screen.h"

REGISTER_COMPONENT(HostedPanel);

namespace {

constexpr UiText SEASON_OVER_TITLE{3449};
constexpr UiText SEASON_IS_OVER{3450};

// Searches from the back, so the last entry of the kind counts. With a history of A, own, B, C it
// closes C and then B; when the kind isn't there it closes nothing.
void CloseAllAbove(GAME_PANEL_TYPE kind) {
    const auto history = GuiMgr::inst()->Ruler().History();
    const auto own = std::ranges::find(history.rbegin(), history.rend(), kind, &Kiln::PanelStackParam::panel_type);
    if (own == history.rend()) return;
    for (auto above = history.rbegin(); above != own; ++above) GuiMgr::inst()->ClosePanel((*above)->panel_type);
}

}  // namespace

void HostedPanel::LoadChar() const {
    m_host->LoadChar();
}

void HostedPanel::SelectTab(Toggle& tab) {
    // Switched off silently first, so that switching it on is a change even for a tab that was on
    // already.
    tab.SetSilently(false);
    tab.Set(true);
}

void HostedPanel::StartBeginDirect() {
    m_has_arrived = m_b_enable_topbar = false;
    PlayBasicTween({.forward = false, .immediately = true});
    m_clock.Start();
    Start(*this, CoEnter());
}

Routine HostedPanel::CoEnter() {
    co_await CoArrive();
    co_await CoSlideIn();
}

// Whoever has brought the screen up gets a frame to take away its own cover.
Routine HostedPanel::CoArrive() {
    // Lives as long as the routine does, across its waits.
    const InputHold hold;
    co_await Wait::NextFrame();
    if (m_host) co_await m_host->LoadChar();
    if (LoadingImgMgr::inst()->isLoadingImgActive()) co_await HideLoading();
    m_has_arrived = true;
}

Routine HostedPanel::CoSlideIn() {
    const InputHold hold;
    if (m_host) m_host->PlayEntrance();
    co_await PlayBasicTween({.with_top_bar = true});
}

Routine HostedPanel::CoSlideOut() {
    const InputHold hold;
    if (m_host) m_host->Hush();
    co_await PlayBasicTween({.forward = false, .with_top_bar = true});
}

void HostedPanel::StartEndDirect(std::function<void()> action) {
    Start(*this, CoLeave(std::move(action)));
}

Routine HostedPanel::CoLeave(std::function<void()> pop) {
    // Cleared before the first wait, so that Tick can't end the season while the panel is leaving.
    m_has_arrived = false;
    co_await CoSlideOut();
    const GAME_PANEL_TYPE below = PreviousPanelType();
    if (below == GAME_PANEL_TYPE::LOBBY || below == GAME_PANEL_TYPE::None)
        co_await ShowLoading(LoadingImgType::loading_blur_force);
    Leave(pop);
}

// The season doesn't end in the middle of a motion or a request, which would go on behind the warning.
void HostedPanel::Tick() {
    const bool is_over = IsShown() && IsSeasonOver();
    // If the season is over but this isn't the moment, nothing is lost: the clock keeps running
    // and a later tick tries again, with OnSecond left out meanwhile.
    const bool ends = is_over && m_has_arrived && !KUCamera::ignoreAllEvents();
    // A hidden panel stops its clock too; StartBeginDirect starts it again.
    if (ends || !IsShown()) m_clock.Stop();
    if (ends) EndSeason();
    if (IsShown() && !is_over) OnSecond();
}

HostedPanel::Warning HostedPanel::SeasonEndWarning() const {
    return {SEASON_OVER_TITLE, SEASON_IS_OVER};
}

void HostedPanel::EndSeason() {
    CloseAllAbove(Kind());
    const Warning warning = SeasonEndWarning();
    Dialog::Warn(warning.title, warning.message).Then(this, [] { GuiMgr::inst()->GotoPanel(GAME_PANEL_TYPE::LOBBY); });
}
