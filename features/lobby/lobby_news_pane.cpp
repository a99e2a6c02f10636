/*
 * Runs the lobby's news: the banner, the event buttons, the hot time mark, the clock and the
 * button for the selected summons. UpdateView renews them from the player's data, while
 * StartTimers sets the banner, the clock and the hot time check going until OnDisableProcess stops
 * them. Progress in previews, tutorials and stages decides both whether the summons button is
 * shown and what a click on it does.
 */
#include "features/lobby/lobby_news_pane.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "features/common/tutorials_done.h"
#include "features/events/door.h"
#include "features/lobby/door.h"
#include "features/lobby/entrances.h"
#include "features/lobby/entry_sequence.h"
#include "features/lobby/routing.h"
#include "features/mail/door.h"
#include "features/profile/door.h"
#include "features/summons/door.h"
#include "flow/door.h"
#include "state/game_states.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyNewsPane);

using GameData::ContentsType;
using GameData::EventSheetType;
using GameData::TutorialType;

namespace {

// This is just the number in the label. ConvertTimeToShowTime does the shifting, and the two have
// to agree.
constexpr int SHOWN_UTC_OFFSET = 9;
// The preview summons after the first chapter, and after the last.
constexpr int SECOND_PREVIEW = 2;
constexpr int THIRD_PREVIEW = 4;

int LastStage() {
    return Player().m_dungeons.m_n_last_dungeon_stage_id;
}

// A preview the player has no record of counts as not collected.
bool IsCollected(int preview_id) {
    const Summons::GachaPreviewInfo* preview = Player().m_summons.GetGachaPreviewInfo(preview_id);
    return preview && preview->m_n_collect_count > 0;
}

// True from collecting preview 2 until preview 4 is collected as well.
bool IsThirdPreviewNext() {
    return IsCollected(SECOND_PREVIEW) && !IsCollected(THIRD_PREVIEW);
}

// Each tutorial popup opens a stretch of stages. After GACHA_POPUP_1_3 the button shows up to last
// stage 2; from stage 3 on it needs GACHA_POPUP_1_10, which carries it until the last stage equals
// one full chapter. The third preview does not depend on the stage here.
bool IsSelectedGachaAhead() {
    return IsThirdPreviewNext() ||
           (IsDone(TutorialType::GACHA_POPUP_1_10) && LastStage() < Chapters::STAGES_PER_CHAPTER) ||
           (IsDone(TutorialType::GACHA_POPUP_1_3) && LastStage() <= 2);
}

// The third preview is earned once the last stage reaches the number of chapters times the stages
// in each. The earlier one is earned between two tutorials: GACHA_1_10 is done and
// LOBBY_GACHA_1_10 is not.
bool IsSelectedGachaEarned() {
    const int last_of_story = Chapters::ChaptersPerDifficulty() * Chapters::STAGES_PER_CHAPTER;
    return (IsThirdPreviewNext() && LastStage() >= last_of_story) ||
           (IsDone(TutorialType::GACHA_1_10) && !IsDone(TutorialType::LOBBY_GACHA_1_10));
}

}  // namespace

void LobbyNewsPane::UpdateView() {
    UpdateEvent();
    UpdateServerTime();
    // During a tutorial the button is left as it is, so a state set through UpdateSelectedGachaBtn
    // is not overwritten.
    if (!GameStates::Get().IsTutorialPlaying()) UpdateSelectedGachaBtn(IsSelectedGachaAhead());
    SetShown(m_mail_dot, Lobby::ConditionOf(ContentsType::MAILBOX).has_red_dot);
    SetShown(m_setting_dot, Player().profile().m_b_free_change_nick);
}

void LobbyNewsPane::StartTimers() {
    // UpdateHotTime skips its work while the clock still shows this second, so a tick right at the
    // start changes nothing.
    m_n_last_reserved_hottime_utctime = UtilityTime::curUnixTime();
    m_banner->StartTimers();
    m_hot_time_timer.Start();
    m_clock.Start();
}

void LobbyNewsPane::UpdateSelectedGachaBtn(bool shown) const {
    SetShown(m_selected_gacha, shown);
}

void LobbyNewsPane::OnDisableProcess() {
    if (m_banner) m_banner->StopTimers();
    m_hot_time_timer.Stop();
    m_clock.Stop();
    if (m_info_group) m_info_group->Fold();
}

// The festival's button stands beside the store's, or in its place.
void LobbyNewsPane::UpdateEvent() const {
    const bool has_packages = Player().m_banners.CheckActiveEvent(BannerType::PACKAGE);
    m_banner->UpdateView();
    SetShown(m_store, has_packages);
    SetShown(m_open_festival, EventSchedule::CheckActiveEvent(EventSheetType::OPEN_FESTIVAL));
    // Hidden for now; the next UpdateHotTime that is not skipped shows it again if a hot time is
    // active.
    SetShown(m_hot_time, false);
    // With packages the store is visible, so the festival takes the place of m_mission. Without
    // them the store is hidden and its place is free.
    m_open_festival->SetLocalPosition((has_packages ? m_mission : m_store)->LocalPosition());
}

void LobbyNewsPane::UpdateServerTime() {
    const DateTime now = UtilityTime::ConvertTimeToShowTime(UtilityTime::Now());
    SetText(m_date, Text::Fill("{0}/{1}/{2}", now.Year(), now.Month(), now.Day()));
    SetText(m_time,
            Text::Fill("(UTC+{0}) {1:D2}:{2:D2}:{3:D2}", SHOWN_UTC_OFFSET, now.Hour(), now.Minute(), now.Second()));
}

void LobbyNewsPane::UpdateHotTime() {
    if (UtilityTime::curUnixTime() == m_n_last_reserved_hottime_utctime) return;
    std::vector<HotTimes::HotTime>& hot_times = Player().m_hot_times.m_l_hot_time;
    // Those that are over are ended first, so that the check below no longer counts them as
    // active.
    for (HotTimes::HotTime& hot_time : hot_times) hot_time.EndWhenOver();
    SetShown(m_hot_time, std::ranges::any_of(hot_times, &HotTimes::HotTime::m_b_active));
}

void LobbyNewsPane::OnClick_btn_mail() {
    Post::OpenMailbox();
}

void LobbyNewsPane::OnClick_btn_setting() {
    Profile::Open();
}

void LobbyNewsPane::OnClick_btn_community() {
    ShowBrowser(Flow::WebPageUrl());
}

void LobbyNewsPane::OnClick_btn_main_help() {
    Events::OpenGuide();
}

void LobbyNewsPane::OnClick_btn_story() {
    m_info_group->Fold();
    Lobby::Open(ContentsType::STORY);
}

void LobbyNewsPane::OnClick_btn_book() {
    m_info_group->Fold();
    Lobby::Open(ContentsType::BOOK);
}

void LobbyNewsPane::OnClick_btn_attend() {
    m_info_group->Fold();
    // This is the same routine as on entry, but it takes the attendance flags as they stand,
    // without CheckAttendance. If nothing is due, the boards open without a request.
    Start(*this, Lobby::CoAttend());
}

void LobbyNewsPane::OnClick_btn_help() {
    m_info_group->Fold();
    Events::OpenGuide();
}

void LobbyNewsPane::OnClick_btn_store() {
    Lobby::PushEventPanel(BannerType::PACKAGE);
}

void LobbyNewsPane::OnClick_btn_mission() {
    Lobby::PushEventPanel(BannerType::EVENT);
}

void LobbyNewsPane::OnClick_btn_festival_open() {
    Lobby::OpenFestival(EventSheetType::OPEN_FESTIVAL);
}

void LobbyNewsPane::OnClick_btn_festival() {
    Lobby::OpenFestival(EventSheetType::FESTIVAL);
}

void LobbyNewsPane::OnClick_btn_hottime() {
    Events::OpenHotTime();
}

void LobbyNewsPane::OnClick_btn_image_select_gacha() {
    using Summoning::Selection;
    // What is earned leads straight to the selection. Otherwise the click announces what is ahead:
    // GACHA_12_10 if preview 2 is collected and preview 4 is not, and GACHA_1_10 in the remaining
    // cases.
    if (IsSelectedGachaEarned()) return Lobby::GoToContents(ContentsType::GACHA_SELECT);
    Summoning::AnnounceSelection(IsThirdPreviewNext() ? Selection::GACHA_12_10 : Selection::GACHA_1_10);
}
