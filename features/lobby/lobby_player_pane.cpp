/*
 * Draws the player's profile and counts the expeditions down, collecting those that are due. The
 * intro starts the timer through CoWatchExpeditions and waits there, while the ticks of
 * UpdateExploreTime do the collecting. Both share m_b_show_explore_reward, which is set from the
 * start of a collection until it is done.
 */
#include "features/lobby/lobby_player_pane.h"

#include <algorithm>

#include "features/common/player_plate.h"
#include "features/events/door.h"
#include "features/explore/door.h"
#include "features/lobby/routing.h"
#include "features/profile/door.h"
#include "platform/controls/slider.h"
#include "protocol/proto_ex.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyPlayerPane);

using GameData::ContentsType;

namespace {

// The seconds that are left of each expedition.
std::vector<int64_t> TimesLeft() {
    std::vector<int64_t> times;
    for (const ExploreSlots::Slot& slot : Player().m_explore.m_l_explore) {
        // Slots with the id 0 are left out, so the size of the result is also the number of
        // parties away.
        if (slot.explore_id != 0) times.push_back(ProtoEx::GetExploreSearchingLeftTime(slot));
    }
    return times;
}

// Not in the pause after a collection that has failed.
bool IsExpeditionEnding() {
    // With 90 and 1 seconds left this holds, with 90 and 2 it does not. Before the next collect
    // time it is false whatever is left, so the intro does not wait out the pause.
    return UtilityTime::curUnixTime() >= Player().m_explore.m_n_next_collect_time &&
           std::ranges::any_of(TimesLeft(), [](int64_t left) { return left <= 1; });
}

Color ColorOfParties(bool is_locked, int away, int most) {
    if (is_locked) return ColorPreset::lobby_inactive_content_icon;
    // With room for 3 parties, none away gives white, 1 or 2 orange, and 3 green.
    return away < 1 ? ColorPreset::white : away == most ? ColorPreset::green : ColorPreset::orange;
}

}  // namespace

void LobbyPlayerPane::UpdateView() {
    UpdateUserInfo();
    SetShown(m_guide_group, Player().m_guide.m_b_available_guide);
    SetShown(m_pact_group, Player().m_pacts.m_b_active_pact_btn);
    m_pact->Show(ContentsType::PACT);
    UpdateExploreCondition();
}

void LobbyPlayerPane::UpdateUserInfo() {
    const UserProfile& profile = Player().profile();
    SetText(m_name, profile.nickname);
    ShowPlayerLevel(*m_level, *m_percent, *m_exp);
    m_portrait->UpdateView(profile.avatar);
}

Routine LobbyPlayerPane::CoWatchExpeditions() {
    if (!Player().m_explore.existSearchingExplore()) co_return;
    // Must come before the wait, because the timer's ticks start the collections that the wait is
    // for.
    m_explore_timer.Start();
    // The flag is needed as well, since an expedition may no longer count as ending while its
    // collection is still going on.
    co_await Wait::Until([this] { return !m_b_show_explore_reward && !IsExpeditionEnding(); });
}

void LobbyPlayerPane::UpdateExploreCondition() {
    Lobby::ContentsCondition condition = Lobby::ConditionOf(ContentsType::EXPLORE);
    const std::vector<int64_t> times = TimesLeft();
    const int most = condition.is_locked ? 0 : ExploreSlots::explorePartyMaxCount();
    const int away = condition.is_locked ? 0 : static_cast<int>(times.size());
    // The dot marks parties that could still be sent: 2 of 3 away shows it, 3 of 3 does not. A
    // locked content compares 0 with 0 and shows none.
    condition.has_red_dot = away != most;
    m_explore->Show(condition);
    m_parties_away->Show(away, most, ColorOfParties(condition.is_locked, away, most));

    SetShown(m_explore_clock, !times.empty());
    // The empty case must be caught first, as the minimum of an empty range is undefined.
    ShowText(m_explore_time,
             times.empty() ? "" : UtilityTime::GetRemainTime(TimeSpan::FromSeconds(std::ranges::min(times))));
}

void LobbyPlayerPane::UpdateExploreTime() {
    // On the way back to the login the lobby may be seen once more.
    const bool is_logged_in = GlobalApp::inst()->m_login_state == GlobalApp::LoginState::LOGIN;
    // While a collection goes on the ticks pass without effect, so it is not started twice.
    if (m_b_show_explore_reward || !is_logged_in || CurrentPanelType() != GAME_PANEL_TYPE::LOBBY) return;
    UpdateExploreCondition();
    // The last state is drawn before the timer stops. A later CoWatchExpeditions starts it again.
    if (!Player().m_explore.existSearchingExplore()) return m_explore_timer.Stop();

    // While the input is locked the player is on his way elsewhere.
    ExploreSlots::Slot* due = KUCamera::ignoreAllEvents() ? nullptr : Player().m_explore.FirstDue();
    if (!due) return;
    // Set before the call, so that the next tick and the waiting intro see it at once. When it
    // falls, a later tick can take the next one due, which collects several in turn.
    m_b_show_explore_reward = true;
    Explore::Collect(due->party_id).Then(this, [this] {
        m_b_show_explore_reward = false;
        UpdateExploreCondition();
    });
}

void LobbyPlayerPane::OnClick_btn_user_info() {
    Profile::Open();
}

void LobbyPlayerPane::OnClick_btn_guide() {
    Events::ShowGuideQuests();
}

void LobbyPlayerPane::OnClick_btn_pact() {
    Lobby::Open(ContentsType::PACT);
}

void LobbyPlayerPane::OnClick_btn_explore() {
    Lobby::Open(ContentsType::EXPLORE);
}
