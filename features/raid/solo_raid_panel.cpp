/*
 * Ties the board, the boss tab and the entrance together on one screen. Enabling the panel redraws
 * it from the player's standing, and OnSecond refreshes the clock, the caption and the tickets.
 * The way to the fight is barred first by Lobby::CheckDaySpan and then by VerifyRaidTicket.
 */
#include "features/raid/solo_raid_panel.h"

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "features/common/shared_texts.h"
#include "features/common/states/passage.h"
#include "features/lobby/door.h"
#include "features/raid/boss_info_panel.h"
#include "features/raid/raid_board.h"
#include "features/raid/raid_boss_tab.h"
#include "features/raid/solo_raid_states.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SoloRaidPanel);

using GameData::TutorialType;

namespace {

constexpr UiText HELP_TITLE{1852};
constexpr UiText GET_READY{2034};
constexpr UiText TITLE{3174};
constexpr UiText HELP{3182};
constexpr UiText ABOUT_SEASON_REWARDS{3527};

}  // namespace

void SoloRaidPanel::Init() {
    // Buffs are paid for with tickets, and their count is drawn here, not in the boss tab.
    m_boss->on_ticket_spent = [this] { UpdateEntranceButton(); };
}

std::string SoloRaidPanel::GetPanelTitle() const {
    return TITLE;
}

void SoloRaidPanel::UpdateView() {
    m_board->UpdateView();
    m_boss->UpdateView();
    // Draws the time and the tickets at once instead of leaving them old until the next tick.
    OnSecond();
}

Routine SoloRaidPanel::CoEnter() {
    co_await CoArrive();
    co_await Stories::PlayManualOnce(TutorialType::SOLO_RAID);
    // Asked only after the manual, which may keep the player for a while.
    if (!Lobby::CheckDaySpan()) co_await CoSlideIn();
}

// The lobby opens the selection again from which the raid is entered.
void SoloRaidPanel::Pop(int) {
    GameStates::Get().lobby.m_goto_content_type = GameData::ContentsType::MISSION;
    ForwardState(GAME_STATE_TYPE::LobbyState);
}

bool SoloRaidPanel::IsSeasonOver() const {
    // A season lasts a month, so it is judged by the month in which the standing was last fetched.
    return !UtilityTime::CheckInMonth(Player().m_solo_raid.m_n_last_info_time);
}

void SoloRaidPanel::OnSecond() {
    const int64_t told_at = Player().m_solo_raid.m_n_last_info_time;
    SetText(m_season_time, UtilityTime::GetRemainTime(ResetTimeType::MONTHLY, told_at));
    SetText(m_season_caption, SoloRaid::CheckEntranceTime() ? SEASON_ENDS : NOT_OPEN);
    UpdateEntranceButton();
}

void SoloRaidPanel::UpdateEntranceButton() {
    // Renewed before the count is read, so that tickets just gained are shown.
    Player().m_solo_raid.RenewRaidTicket();
    const int tickets = Player().m_solo_raid.m_n_ticket;
    SetText(m_tickets, tickets);
    m_tickets->SetColor(tickets > 0 ? ColorPreset::font_white : ColorPreset::font_red);
    SetText(m_ticket_limit, Text::Fill("/ {0}", Tables().ConstData().solo_max_enter));
    // Out of hours only the label changes. A press is still answered, by VerifyRaidTicket, which
    // gives the reason.
    SetText(m_entrance_label, SoloRaid::CheckEntranceTime() ? GET_READY : NOT_OPEN);
}

// The editor takes the cover away.
Routine SoloRaidPanel::OnClick_btn_ready_battle() {
    if (Lobby::CheckDaySpan()) co_return;
    // The check renews the tickets even when it refuses, so the count is drawn again.
    if (!VerifyRaidTicket()) co_return UpdateEntranceButton();
    co_await CoSlideOut();
    // The cover has to be up before the state changes, or the change would be seen.
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    ForwardState(GAME_STATE_TYPE::SoloRaidPartyEditState);
}

// The boss has had the viewer, and leaves under a cover.
Routine SoloRaidPanel::OnClick_btn_boss_info() {
    if (Lobby::CheckDaySpan()) co_return;
    co_await ShowPanel<BossInfoPanel>(As::STILL_POP_UP);
    // Asked for before the cover is lifted, since the viewer last held the boss.
    LoadChar();
    HideLoading();
}

void SoloRaidPanel::OnClick_btn_reward_info() {
    Dialog::Tell(NOTICE_TITLE, ABOUT_SEASON_REWARDS);
}

void SoloRaidPanel::OnClick_btn_help() {
    if (!Lobby::CheckDaySpan()) Dialog::Explain(HELP_TITLE, HELP);
}
