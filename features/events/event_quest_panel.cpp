/*
 * Shows the quests of one of two sources in a shared pop-up, where a row can collect its reward or
 * lead to the content it is about. UpdateView stores the source, and the later steps branch on it:
 * which list is fetched, which coroutine a row starts and whether the timer runs. Rows read
 * m_quests by index, so FillDataList replaces the list and refreshes the rows together. Both
 * collecting coroutines check first, then send the request, and rebuild the list before the
 * rewards are shown.
 */
#include "features/events/event_quest_panel.h"

#include "base/utility_time.h"
#include "features/common/shared_texts.h"
#include "features/events/collecting.h"
#include "features/events/quest_lists.h"
#include "features/events/si_quest_wdgt.h"
#include "features/guild/door.h"
#include "features/lobby/door.h"
#include "features/stage/door.h"
#include "net/modes/dungeon_requests.h"
#include "net/social/guild_requests.h"
#include "protocol/result_codes.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(EventQuestPanel);

using GameData::ContentsType;

namespace {

constexpr UiText EVENT_TITLE{3100};
constexpr UiText GUILD_TITLE{3191};
constexpr UiText GUILD_WEEK_IS_OVER{1110};

constexpr std::string_view GUILD_ATL_NAME = "atl_quest_obj";
constexpr std::string_view GUILD_SPR_NAME = "guild_banner";
constexpr std::string_view EVENT_SPR_NAME = "ed_banner";

// What the list shows is out of date. The dialog's OK leads to the lobby.
void TellAndLeave(std::string message) {
    Dialog::Show({.msg = std::move(message), .act_yes = [] { Lobby::Route(ContentsType::LOBBY); }});
}

}  // namespace

void EventQuestPanel::Init() {
    m_wrap_quest->Initialize<SiQuestWdgt>([this](SiQuestWdgt& row, int index) {
        row.UpdateView(
            m_quests[index],
            [this](QuestEntry quest) {
                // The quest travels by value, because FillDataList replaces m_quests while the
                // coroutine started here is still running.
                Start(*this, m_source == Source::EVENT ? CollectEventQuest(quest) : CollectGuildQuest(quest));
            },
            [this](QuestEntry quest) { MoveTo(quest.target); });
    });
}

void EventQuestPanel::UpdateView(Source source, int schedule_id) {
    m_source = source;
    m_n_schedule_id = schedule_id;
    const bool is_event = source == Source::EVENT;
    SetText(m_title, is_event ? EVENT_TITLE : GUILD_TITLE);
    SetShown(m_event_name, is_event);
    SetShown(m_count_frame, is_event);
    SetShown(m_time_group, !is_event);
    // Must come before UpdateEventQuestCount, which counts what this puts into m_quests.
    FillDataList();
    // The guild's banner is fixed. All that follows needs a schedule number, which the guild does
    // not have.
    if (!is_event) return SetAtlasToSprite(*m_banner, GUILD_ATL_NAME, GUILD_SPR_NAME);

    SetText(m_event_name, TextKey{LocaleSheet::EVENT_DUNGEON_NAME, schedule_id});
    UpdateEventQuestCount();
    const GameData::JoChapterScheduleRow* schedule = Tables().GetChapterScheduleInfo(schedule_id);
    SetAtlasToSprite(*m_banner, schedule ? schedule->m_atlas_name : "", EVENT_SPR_NAME);
}

void EventQuestPanel::OnEnableProcess() {
    // Only the guild's list has a countdown, so the source must be set before the panel is enabled
    // for the timer to start.
    if (m_source == Source::GUILD) m_timer.Start();
}

void EventQuestPanel::FillDataList() {
    m_quests = m_source == Source::EVENT ? QuestLists::OfEventDungeon(m_n_schedule_id) : QuestLists::OfGuild();
    m_wrap_quest->Refresh(m_quests.size(), true);
}

void EventQuestPanel::UpdateEventQuestCount() {
    // With 8 quests in the list and 3 of them DONE this gives "3 / 8". It works only for the
    // event, whose list keeps the collected quests.
    const auto collected = std::ranges::count(m_quests, QuestEntry::State::DONE, &QuestEntry::state);
    SetText(m_count, Text::Fill("{0} / {1}", collected, m_quests.size()));
}

void EventQuestPanel::UpdateRefreshTime() {
    SetText(m_time, UtilityTime::GetRemainTime(ResetTimeType::WEEKLY, Player().m_guilds.m_n_last_guild_attend_time));
}

Routine EventQuestPanel::CollectEventQuest(QuestEntry quest) {
    // Held in a local, so that it lasts over all the awaits below and ends with the coroutine on
    // whichever path it leaves.
    const auto tap = KUCamera::ClickHold();
    if (!Chapters::CheckEventEntrance(true)) co_return TellAndLeave(EVENT_HAS_ENDED);
    if (!co_await CheckMaxItemCountPopup(quest.rewards)) co_return;
    const auto gain = co_await Busy(ReqDungeonQuestReward(m_n_schedule_id, quest.id));
    // A result for which IsTold holds ends here without a dialog. After that, each code but OK is
    // treated as the end of the event.
    if (gain.IsTold()) co_return;
    if (gain.TakeCode() != ResultCode::OK) co_return TellAndLeave(EVENT_HAS_ENDED);
    // The row and the quest dot change before the rewards come up, while the count follows once
    // ShowRewards has finished.
    FillDataList();
    Stage::RedrawQuestDot();
    co_await ShowRewards(*gain, ReceiveRewardType::EVENT_DUNGEON_REWARD);
    UpdateEventQuestCount();
}

Routine EventQuestPanel::CollectGuildQuest(QuestEntry quest) {
    const auto tap = KUCamera::ClickHold();
    if (Lobby::CheckDaySpan()) co_return;
    if (Player().m_guild_quests.CheckGuildQuestWeekOver()) co_return TellAndLeave(GUILD_WEEK_IS_OVER);
    if (!co_await CheckMaxItemCountPopup(quest.rewards)) co_return;
    const auto gain = co_await Busy(ReqGuildCollect(quest.id), LoadingImgType::loading_blur);
    if (gain.Take(ResultCode::QUEST_OLD_RECORD)) TellAndLeave(QUEST_IS_STALE);
    // The dereference below needs a reply with content, so a failure of whatever kind ends here,
    // with or without the dialog above.
    if (!gain) co_return;
    FillDataList();
    Guilds::UpdateGuildPoint();
    co_await ShowRewards(*gain);
}

// What lies in the guild's hall is only a tab away.
void EventQuestPanel::MoveTo(ContentsType target) {
    if (!Lobby::CheckContents(target)) return;
    const bool is_in_hall = target == ContentsType::GUILD || target == ContentsType::GUILD_SHOP;
    // Both conditions count: the guild's shop opened from the guild's panel is a change of tab,
    // but from elsewhere it goes through the lobby's route.
    if (!is_in_hall || PreviousPanelType() != GAME_PANEL_TYPE::GUILD) return Lobby::Route(target);
    Close();
    Guilds::ShowTabOf(target);
}
