/*
 * Turns the summon, quest, attendance and event parts of a lobby reply into the player's state,
 * and works out which marks for waiting rewards go up. The quest step empties the boards and lets
 * one helper for each board fill them. Weekly and daily quests share AddRecurringQuest and differ
 * in how they tell whether a counter is still current. UpdateGuide runs later and relies on the
 * availability that the quest step has found.
 */
#include "net/lobby/lobby_events.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using namespace protos;
using GameData::TutorialType;

namespace {

// The previews that the two summon tutorials show.
constexpr int FIRST_TUTORIAL_PREVIEW = 1;
constexpr int SECOND_TUTORIAL_PREVIEW = 2;
// The guide begins after this stage.
constexpr int LAST_STAGE_WITHOUT_GUIDE = 3;
// In these hours of UTC a meal that has not been counted today raises the daily mark.
constexpr int MEAL_MARK_FROM = 0;
constexpr int MEAL_MARK_UNTIL = 2;
constexpr QuestEventID MEALS[] = {QuestEventID::Q_MEAL_1, QuestEventID::Q_MEAL_2, QuestEventID::Q_MEAL_3,
                                  QuestEventID::Q_MEAL_4};

// A preview other than these two has no tutorial here, so the answer for it is false.
bool IsTutorialOpenFor(int preview_id) {
    if (preview_id == FIRST_TUTORIAL_PREVIEW)
        return !Player().m_save_points.CheckTutorial(TutorialType::LOBBY_GACHA_1_3);
    return preview_id == SECOND_TUTORIAL_PREVIEW &&
           !Player().m_save_points.CheckTutorial(TutorialType::LOBBY_GACHA_1_10);
}

// All but the free ones start again every game month.
Summons::GachaPreviewInfo PreviewOf(const GameData::JoGachaPreviewRow& row, const GachaPreviewInfo& info) {
    Summons::GachaPreviewInfo preview{info.id};
    preview.SetValueFromServer(info);
    const bool is_monthly = row.m_preview_type != GameData::GachaPreviewType::FREE;
    // The told values are set first and then taken back where they are out of date: 7 rolls whose
    // last one fell in an earlier month become 0. Without a last roll there is nothing to date
    // them by, and they stand as told.
    if (is_monthly && info.last_roll && !UtilityTime::CheckInMonth(info.last_roll->seconds)) {
        preview.m_n_roll_used = preview.m_n_collect_count = 0;
    }
    return preview;
}

void AddMainQuest(Quests& quests, const LobbyResponse::MainQuest& entry) {
    const int collected = entry.collected_until;
    // The completed mark starts level with the collected one, and moves on only if a rewardable
    // row is found below.
    QuestMain& quest = quests.m_l_main_quest.emplace_back(QuestMain{entry.event_, entry.counter, collected, collected});
    const GuideQuests::Step step = GuideQuests::GetHardcodingQuest(entry.event_);
    if (collected != 0 && step != GuideQuests::Step::GQ_NULL) Player().m_guide.CompleteGuideQuest(step);

    // A collected id of 1004 asks for the quest with 1005; with 0, the event alone selects the
    // row. Without a next row the entry stays on the board as it is and raises no mark.
    const GameData::JoQuestMainRow* next = collected == 0 ? Tables().GetMainQuest(entry.event_)
                                                          : Tables().GetMainQuest(entry.event_, WrapAdd(collected, 1));
    if (!next) return;
    // With nothing collected the search begins at the next quest itself, otherwise at the last
    // collected one. It may find nothing, and then the completed mark stays where it is.
    const GameData::JoQuestMainRow* furthest =
        Tables().GetRewardableMainQuest(collected == 0 ? next->m_n_id : collected, entry.counter);
    if (furthest) quest.m_n_completed_until = furthest->m_n_id;
    if (entry.counter >= next->m_n_clear_terms_value) quests.m_b_main_quest_noti_mark = true;
}

// Enters a daily or weekly quest, and answers whether its reward waits. A counter of an earlier period stands for 0.
bool AddRecurringQuest(std::vector<RecurringQuest>& board, const auto& entry, const auto* row, bool is_current) {
    if (!row) {
        Log::Error("The lobby reply names the unknown quest {0}", entry.id);
        return false;
    }
    // The entry still gets its place on the board, but with the present time and without its old
    // counter. It can't raise the mark, even if that counter had reached the term.
    if (!is_current) {
        board.push_back({entry.id, UtilityTime::curUnixTime()});
        return false;
    }
    const DailyOccur counter = OrEmpty(entry.counter);
    board.push_back({entry.id, SecondsOf(counter.last), counter.daily, entry.collected});
    // Reaching the term is enough: 5 of 5 gives true, 4 of 5 false, and 5 of 5 already collected
    // false as well.
    return !entry.collected && counter.daily >= row->m_n_clear_terms_value;
}

// An entry without a counter is dated by an empty one, so that it passes through the same period
// check as the others.
int LastChangeOf(const auto& entry) {
    return SecondsOf(OrEmpty(entry.counter).last);
}

void AddWeeklyQuests(Quests& quests, const std::vector<LobbyResponse::WeeklyQuest>& entries) {
    for (const LobbyResponse::WeeklyQuest& entry : entries) {
        const bool is_current = UtilityTime::CheckInWeek(LastChangeOf(entry));
        // The right side of |= is evaluated in any case, so each entry reaches the board even when
        // the mark is already up. A short-circuiting || would leave out the rest.
        quests.m_b_weekly_quest_noti_mark |=
            AddRecurringQuest(quests.m_l_weekly_quest, entry, Tables().GetWeeklyQuest(entry.id), is_current);
    }
}

// The quest without a term and the meals are there for the taking, so they raise the mark by not being counted yet.
bool HasGiftWaiting(const GameData::RowList<GameData::JoQuestDailyRow>& counted_today) {
    // A meal counts only through a row that has a time set; the quest without a term needs none.
    const auto is_counted = [&](QuestEventID term) {
        return std::ranges::any_of(counted_today, [&](const GameData::JoQuestDailyRow* row) {
            return row->m_clear_term == term && (term == QuestEventID::Q_NULL || row->m_n_time_set != 0);
        });
    };
    // This comes before the hours are looked at, so the quest without a term raises the mark at
    // any time of day. For the meals one gap is enough: with three of the four counted, the mark
    // still goes up within the hours.
    if (!is_counted(QuestEventID::Q_NULL)) return true;
    return UtilityTime::CheckInTimeIgnoreDay(MEAL_MARK_FROM, MEAL_MARK_UNTIL) &&
           !std::ranges::all_of(MEALS, is_counted);
}

void AddDailyQuests(Quests& quests, const std::vector<LobbyResponse::DailyQuest>& entries) {
    GameData::RowList<GameData::JoQuestDailyRow> counted_today;
    for (const LobbyResponse::DailyQuest& entry : entries) {
        const GameData::JoQuestDailyRow* row = Tables().GetDailyQuest(entry.id);
        const bool is_current = !UtilityTime::CheckDaysOver(LastChangeOf(entry));
        quests.m_b_daily_quest_noti_mark |= AddRecurringQuest(quests.m_l_daily_quest, entry, row, is_current);
        // Only rows with a counter of today are gathered, so a meal last counted yesterday is
        // waiting again.
        if (row && is_current) counted_today.push_back(row);
    }
    // This has to follow the loop, which fills the list. If the reply has no daily entries, the
    // list is empty and the mark goes up.
    quests.m_b_daily_quest_noti_mark |= HasGiftWaiting(counted_today);
}

}  // namespace

// Goes through the table and not the reply, so the previews stand in the order of the rows, and an
// entry without a row is dropped. The save points must be up to date, since the tutorial check
// asks them.
void FillSummonPreviews(const LobbyResponse& reply) {
    Summons& summons = Player().m_summons;
    summons.m_l_gacha_preview_info.clear();
    for (const GameData::JoGachaPreviewRow& row : Tables().m_gacha_preview.Rows()) {
        const auto info = std::ranges::find(reply.gacha_preview_infos, row.m_n_id, &GachaPreviewInfo::id);
        if (info == reply.gacha_preview_infos.end()) continue;
        // This looks at the count as told, before PreviewOf may set it to 0 for a new month. The
        // flag is only raised here; the event process takes it down when it reports the step.
        if (info->collect_count != 0 && IsTutorialOpenFor(info->id)) summons.m_b_need_tutorial_complete = true;
        summons.m_l_gacha_preview_info.push_back(PreviewOf(row, *info));
    }
    summons.m_n_gacha_preview_info_time = UtilityTime::curUnixTime();
    summons.UpdateGachaPreviewReddot();
}

// One summon with a free pull left is enough: 0 of 1 used sets the dot, 1 of 1 doesn't. Without
// any entries the dot goes off.
void FillSummonMark(const LobbyResponse& reply) {
    Player().m_summons.m_b_gacha_char_reddot = std::ranges::any_of(
        reply.gacha_normal_infos, [](const GachaNormalInfo& info) { return info.free_count < info.free_max; });
}

void FillRsdQuest(const LobbyResponse& reply) {
    const LobbyResponse::Quest boards = OrEmpty(reply.quest);
    GuideQuests& guide = Player().m_guide;
    guide.m_n_guide_quest_id_collected = OrEmpty(boards.guide).collected_until;
    // Stage 3 still keeps the guide shut, stage 4 opens it if quests are left.
    guide.m_b_available_guide =
        Player().m_dungeons.m_n_last_dungeon_stage_id > LAST_STAGE_WITHOUT_GUIDE && guide.HasQuestsLeft();

    // The helpers only add entries and raise marks, so they must start from empty boards with the
    // marks down.
    Quests& quests = Player().m_quests = {};
    for (const LobbyResponse::MainQuest& entry : boards.main) AddMainQuest(quests, entry);
    AddWeeklyQuests(quests, boards.weekly);
    AddDailyQuests(quests, boards.daily);
}

// Does nothing unless FillRsdQuest has found the guide available, so it must run after that step.
void UpdateGuide() {
    if (Player().m_guide.m_b_available_guide) Player().m_guide.UpdateProceedableGuideQuestId();
}

// A player who has never checked in counts as having done so yesterday.
void FillAttendance(const LobbyResponse& reply) {
    Attendance& attendance = Player().m_attendance;
    const LobbyResponse::Attendance daily = OrEmpty(reply.attendance);
    const int64_t yesterday = UtilityTime::ConvertToUnixTimestamp(UtilityTime::Now().AddDays(-1));
    attendance.m_n_attend_day = daily.nth;
    attendance.m_n_total_days = daily.total;
    attendance.m_n_attend_last_date = reply.attendance ? SecondsOf(daily.last) : yesterday;
    // Unlike the daily board, which falls back to empty values, the event's day keeps its old
    // value if the reply has none.
    if (reply.attendance_event) attendance.m_n_attend_event_day = reply.attendance_event->nth;

    attendance.m_b_comeback_user = static_cast<bool>(reply.comeback);
    // The two fields below then keep what they held, so they mean something only while the flag is
    // set.
    if (!reply.comeback) return;
    attendance.m_n_comeback_day = reply.comeback->nth;
    attendance.m_n_comeback_last_date = SecondsOf(reply.comeback->last);
}

void FillEventSchedule(const LobbyResponse& reply) {
    EventSchedule::UpdateEventScheduleTime();
    Player().m_events.UpdateEventScheduleInfo();
    // Emptied first, so that no hot time of an earlier reply stays. The quick reply calls
    // UpdateHotTime without this.
    Player().m_hot_times = {};
    Player().m_hot_times.UpdateHotTime(reply.hot_time);
}
