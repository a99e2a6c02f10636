#include "battle/view/figure/hosted_panel.h"

#include "battle/view/figure/host_figure.h"
#include "net/http_req_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(HostedPanel);

namespace {

constexpr UiText SEASON_OVER_TITLE{3449};
constexpr UiText SEASON_IS_OVER{3450};

}  // namespace

void HostedPanel::LoadChar() const {
    m_host->LoadChar();
}

void HostedPanel::SelectTab(Toggle& tab) {
    tab.SetSilently(false);
    tab.Set(true);
}

void HostedPanel::Appear() {
    m_has_arrived = false;
    AssistantPanel::Appear();
    m_clock.Start();
}

Routine HostedPanel::CoEnter() {
    co_await CoArrive();
    co_await CoSlideIn();
}

// Whoever has brought the screen up gets a frame to take away its own cover.
Routine HostedPanel::CoArrive() {
    const InputHold hold;
    co_await Wait::NextFrame();
    if (m_host) co_await m_host->LoadChar();
    co_await HideLoading();
    m_has_arrived = true;
}

Routine HostedPanel::CoSlideIn() {
    if (m_host) m_host->PlayEntrance();
    co_await AssistantPanel::CoSlideIn();
}

Routine HostedPanel::CoSlideOut() {
    if (m_host) m_host->Hush();
    co_await AssistantPanel::CoSlideOut();
}

// The lobby has more to fetch than any other screen below.
Routine HostedPanel::CoLeave() {
    m_has_arrived = false;
    co_await CoSlideOut();
    const GAME_PANEL_TYPE below = PreviousPanelType();
    if (below == GAME_PANEL_TYPE::LOBBY || below == GAME_PANEL_TYPE::None) co_await CoverWayOut();
}

// The season doesn't end in the middle of a motion or a request, which would go on behind the warning.
void HostedPanel::Tick() {
    const bool is_over = IsShown() && IsSeasonOver();
    const bool is_busy = KUCamera::ignoreAllEvents() || HttpReqMgr::inst()->IsInTrouble();
    const bool ends = is_over && m_has_arrived && !is_busy;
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
    Dialog::Warn(warning.title, warning.message).Then(this, [] { GotoPanel(GAME_PANEL_TYPE::LOBBY); });
}
