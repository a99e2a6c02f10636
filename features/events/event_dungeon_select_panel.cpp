/*
 * Fills the posters from ListEventChapters and keeps them right while the panel is open.
 * UpdateView stores the shown events with their deadlines in m_offers, and the one-second timer
 * compares these with game time; a passed deadline leads to TellOfChange, which redraws and tells
 * the player. UpdateView has to run before the panel is enabled, since OnEnableProcess judges by
 * m_offers. A tap stops the timer, loads the event's progress if needed and changes to the map's
 * state.
 */
#include "features/events/event_dungeon_select_panel.h"

#include "base/utility_time.h"
#include "features/common/shared_texts.h"
#include "features/common/states/passage.h"
#include "features/events/event_chapters.h"
#include "net/modes/dungeon_requests.h"
#include "state/game_states.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(EventDungeonSelectPanel);

namespace {

constexpr UiText DAYS_LEFT{1109};
constexpr UiText BATTLES_ARE_OVER{3187};
constexpr UiText OPENS_IN_DAYS{3518};

constexpr std::string_view POSTER_SPRITE = "ed_poster";

}  // namespace

void EventDungeonSelectPanel::UpdateView() {
    const DateTime now = UtilityTime::GamedayNow();
    m_offers.clear();
    for (const GameData::JoChapterScheduleRow& schedule : ListEventChapters(Tables().m_chapter_schedule.Rows(), now)) {
        // An offer needs a poster of its own, so events beyond the last poster are dropped; the
        // list's order decides which.
        if (m_offers.size() == m_posters.size()) break;
        const bool is_locked = PhaseOf(schedule, now) == EventPhase::LOCKED;
        m_offers.push_back({schedule, is_locked ? std::nullopt : std::optional(EndOfPhase(schedule, now))});
        DrawPoster(m_offers.size() - 1, now);
    }
    ShowFirst(m_posters, static_cast<int>(m_offers.size()));
}

void EventDungeonSelectPanel::DrawPoster(size_t index, DateTime now) {
    const GameData::JoChapterScheduleRow& schedule = m_offers[index].schedule;
    const EventPhase phase = PhaseOf(schedule, now);
    const bool is_locked = phase == EventPhase::LOCKED;
    // Counted from today's date, so the hour doesn't matter: at 18:00 on the 5th, a lock that ends
    // at 0:00 on the 7th is 2 days off.
    const int days = (EndOfPhase(schedule, now) - now.Date()).Days();
    SetAtlasToSprite(*m_posters[index], schedule.m_atlas_name, POSTER_SPRITE);
    ShowText(m_titles[index], is_locked ? "" : LocaleText(LocaleSheet::EVENT_DUNGEON_NAME, schedule.m_n_id));
    SetShown(m_time_groups[index], !is_locked);
    SetShown(m_covers[index], phase != EventPhase::BATTLES);
    SetText(m_reasons[index], is_locked ? OPENS_IN_DAYS(days) : BATTLES_ARE_OVER());
    SetShown(m_dots[index], Player().m_dungeons.CheckEventDungeonReddot(schedule.m_n_id));
}

void EventDungeonSelectPanel::OnEnableProcess() {
    m_offers.empty() ? TellOfChange() : m_timer.Start();
}

void EventDungeonSelectPanel::UpdateEntranceTime() {
    const DateTime now = UtilityTime::GamedayNow();
    for (size_t i = 0; i < m_offers.size(); ++i) {
        const std::optional<DateTime> deadline = m_offers[i].deadline;
        if (!deadline) continue;
        // Has to leave the loop here, because TellOfChange rebuilds the m_offers that the loop
        // runs over.
        if (now >= *deadline) return TellOfChange();
        SetText(m_times[i], DAYS_LEFT((*deadline - now).Days()));
    }
}

// Shows how things stand now. Without any event there is nothing left to choose.
void EventDungeonSelectPanel::TellOfChange() {
    // Stopped while the notice is open, or the next tick could open a second one.
    m_timer.Stop();
    UpdateView();
    Dialog::Tell(NOTICE_TITLE, EVENT_HAS_ENDED).Then(this, [this](int) {
        if (IsShown()) m_offers.empty() ? Close() : m_timer.Start();
    });
}

Routine EventDungeonSelectPanel::OnClick_btn_event_(int number) {
    // Buttons count from 1: number 2 takes m_offers[1].
    const GameData::JoChapterScheduleRow schedule = m_offers.at(number - 1).schedule;
    const EventPhase phase = PhaseOf(schedule, UtilityTime::GamedayNow());
    if (phase == EventPhase::LOCKED) co_return;
    if (phase == EventPhase::OVER) co_return TellOfChange();
    m_timer.Stop();
    co_await CoEntranceProcess(schedule.m_n_id);
}

// Whoever comes back to the same event finds its map as it was left.
Routine EventDungeonSelectPanel::CoEntranceProcess(int schedule_id) {
    std::vector<int> chapter_ids;
    for (const GameData::JoChapterMasterRow* chapter : Tables().GetChapterMasterDataBySchedule(schedule_id)) {
        chapter_ids.push_back(chapter->m_n_id);
    }
    // The first chapter stands for the whole event: if its info is present, no progress is
    // requested.
    const bool is_known = !chapter_ids.empty() && Player().m_dungeons.GetChapterInfo(chapter_ids.front());
    if (chapter_ids.empty() || (!is_known && !co_await Busy(ReqEventDungeonProgressRequest(chapter_ids)))) {
        // The panel stays open, so the countdown that the tap stopped has to go on.
        co_return m_timer.Start();
    }
    // After a fresh request the schedule is chosen even if its id is already the selected one.
    if (!is_known || GameStates::Get().event.m_n_select_schedule_id != schedule_id)
        Chapters::ChooseSchedule(schedule_id);
    // The map takes the loading screen away.
    co_await ShowLoading();
    ForwardState(GAME_STATE_TYPE::EventState);
}
