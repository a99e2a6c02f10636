/*
 * Adds the event counts of server replies to the player's quest records and announces the terms
 * they reach. ApplyQuestDelta hands an entry to the counter of each board that takes its event, so
 * one entry can move several boards. A counter finds the table row, adds to the record and
 * compares the count with the row's term, which raises the board's mark and may run the notice
 * hook. Daily and weekly records restart when they are looked up in a later period, while main
 * records go on counting. ApplyQuestReceive notes a collected reward.
 */
#include "state/progress/quests.h"

#include <algorithm>

#include "base/locale_ruler.h"
#include "base/numbers.h"
#include "base/texts.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/global_app.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"

using GameData::QuestType;
using protos::QuestEventID;

namespace {

using enum QuestEventID;

constexpr int MEAL_HOURS = 2;
constexpr QuestEventID LAST_EVENT = Q_USE_STAMINA;
// This list excludes, while the two below include: a new event up to LAST_EVENT counts as a main
// event unless it is added here, but as a daily or weekly one only when it is listed there.
constexpr QuestEventID NOT_MAIN_EVENTS[] = {Q_NULL,  Q_DAILY_QUEST_CLEAR, Q_GACHA_FREE, Q_MEAL_1, Q_MEAL_2, Q_MEAL_3,
                                            Q_MEAL_4};
constexpr QuestEventID DAILY_EVENTS[] = {Q_NULL,    Q_ARENA_JOIN, Q_CRUSADE_JOIN,   Q_DAILY_QUEST_CLEAR,
                                         Q_EXPLORE, Q_GACHA_CHAR, Q_MEAL_1,         Q_MEAL_2,
                                         Q_MEAL_3,  Q_MEAL_4,     Q_SOLO_RAID_JOIN, Q_USE_STAMINA};
constexpr QuestEventID WEEKLY_EVENTS[] = {Q_ARENA_JOIN, Q_CHAR_N_GET, Q_CRUSADE_CLEAR,
                                          Q_GACHA_FREE, Q_RUNE_GET,   Q_STAR_UP_4};

// The title of a notice, and the sheet that names its quests.
struct NoticeTexts {
    UiText title;
    LocaleSheet names;
};

NoticeTexts TextsOf(QuestType type) {
    switch (type) {
        case QuestType::DAILY: return {UiText(1043), LocaleSheet::QUEST_DAILY_NAME};
        case QuestType::WEEKLY: return {UiText(2108), LocaleSheet::QUEST_WEEK_NAME};
        case QuestType::MAIN: return {UiText(1045), LocaleSheet::QUEST_MAIN_NAME};
        case QuestType::PACT: return {UiText(3298), LocaleSheet::QUEST_PACT_TEXT};
        case QuestType::GUILD: return {UiText(3191), LocaleSheet::QUEST_GUILD_NAME};
        case QuestType::EVENT: return {UiText(3301), LocaleSheet::QUEST_EVENT_NAME};
        case QuestType::GUIDE: return {UiText(2418), LocaleSheet::QUEST_GUIDE_NAME};
        default: return {UiText(0), LocaleSheet::UI_TEXT};
    }
}

// Finds only the first row in table order, so a second row for the same event would not advance.
template <class Row>
const Row* RowThatCounts(const std::vector<Row>& rows, QuestEventID event_id) {
    const auto row = std::ranges::find(rows, event_id, &Row::m_clear_term);
    return row == rows.end() ? nullptr : &*row;
}

// A record of an earlier day or week begins anew.
RecurringQuest& QuestOn(std::vector<RecurringQuest>& board, int quest_id, auto is_over) {
    // Stamped with the present time, so that the next lookup in the same period finds the record
    // current and keeps it.
    const RecurringQuest fresh{quest_id, UtilityTime::curUnixTime()};
    const auto quest = std::ranges::find(board, quest_id, &RecurringQuest::m_n_id);
    if (quest == board.end()) return board.emplace_back(fresh);
    return is_over(quest->m_n_last) ? *quest = fresh : *quest;
}

// Answers whether the reward can be collected now.
bool Advance(RecurringQuest& quest, int64_t amount, int term) {
    quest.m_n_count += amount;
    quest.m_n_last = UtilityTime::curUnixTime();
    // With a term of 3 and a count of 2, an amount of 1 answers true, and so does each later one
    // until the reward is collected. After that the count still grows, but the answer stays false
    // until QuestOn restarts the record.
    return !quest.m_b_rewarded && quest.m_n_count >= term;
}

void MarkRewarded(RecurringQuest& quest) {
    quest.m_n_last = UtilityTime::curUnixTime();
    quest.m_b_rewardable = false;
    quest.m_b_rewarded = true;
}

}  // namespace

bool Quests::IsQuestMain(QuestEventID event_id) {
    return event_id > Q_NULL && event_id <= LAST_EVENT && std::ranges::count(NOT_MAIN_EVENTS, event_id) == 0;
}

bool Quests::IsQuestDaily(QuestEventID event_id) {
    return std::ranges::count(DAILY_EVENTS, event_id) > 0;
}

bool Quests::IsQuestWeekly(QuestEventID event_id) {
    return std::ranges::count(WEEKLY_EVENTS, event_id) > 0;
}

// Relies on the four meal events having adjacent values; another event numbered between them would
// pass as a meal.
bool Quests::IsMeal(const GameData::JoQuestDailyRow& quest) {
    return quest.m_clear_term >= Q_MEAL_1 && quest.m_clear_term <= Q_MEAL_4;
}

bool Quests::IsServed(const GameData::JoQuestDailyRow& meal) {
    return UtilityTime::CheckInTimeIgnoreDay(meal.m_n_time_set, meal.m_n_time_set + MEAL_HOURS);
}

QuestMain& Quests::GetMainQuest(QuestEventID event_id) {
    const auto quest = std::ranges::find(m_l_main_quest, event_id, &QuestMain::m_event_id);
    return quest != m_l_main_quest.end() ? *quest : m_l_main_quest.emplace_back(QuestMain{event_id});
}

RecurringQuest& Quests::GetDailyQuest(int quest_id) {
    return QuestOn(m_l_daily_quest, quest_id, [](int64_t last) { return UtilityTime::CheckDaysOver(last); });
}

RecurringQuest& Quests::GetWeeklyQuest(int quest_id) {
    // CheckInWeek tells whether the stamp is still current, the opposite of CheckDaysOver, hence
    // the negation.
    return QuestOn(m_l_weekly_quest, quest_id, [](int64_t last) { return !UtilityTime::CheckInWeek(last); });
}

// Goes through the lookup by id, so even a caller that only wants to read makes a missing record
// or restarts an old one.
RecurringQuest* Quests::GetDailyQuest(QuestEventID event_id) {
    const auto* row = RowThatCounts(Tables().m_quest_daily.Rows(), event_id);
    return row ? &GetDailyQuest(row->m_n_id) : nullptr;
}

RecurringQuest* Quests::GetWeeklyQuest(QuestEventID event_id) {
    const auto* row = RowThatCounts(Tables().m_quest_weekly.Rows(), event_id);
    return row ? &GetWeeklyQuest(row->m_n_id) : nullptr;
}

void Quests::ApplyQuestDelta(const Optional<protos::QuestDelta>& delta, bool b_show_notice) {
    // An absent delta skips the pacts as well, whereas a present one without entries still
    // refreshes them.
    if (!delta) return;
    std::vector<QuestEventID> main_events;
    for (const protos::QuestDelta::Count& entry : delta->count) {
        if (IsQuestMain(entry.event_)) {
            CountMain(entry.event_, entry.count, b_show_notice);
            Player().m_open_festival.UpdateOpenFestivalInfo();
            main_events.push_back(entry.event_);
        }
        if (IsQuestDaily(entry.event_)) CountDaily(entry.event_, entry.count, b_show_notice);
        if (IsQuestWeekly(entry.event_)) CountWeekly(entry.event_, entry.count, b_show_notice);
    }
    // Runs once after the loop, when the counts of all entries are in place, with the main events
    // gathered on the way.
    Player().m_pacts.RefreshPactInfo(Pacts::NONE_SUMMONED, main_events, {}, b_show_notice);
}

// The lookup restarts a record of an earlier day or week before it is marked, so the mark falls on
// the current period.
void Quests::ApplyQuestReceive(Board board, int quest_id, QuestEventID event_id) {
    if (board == Board::Daily) MarkRewarded(GetDailyQuest(quest_id));
    if (board == Board::Weekly) MarkRewarded(GetWeeklyQuest(quest_id));
    if (board == Board::Main) {
        QuestMain& quest = GetMainQuest(event_id);
        // For a main quest the id is that of the collected row. The count stays, because the later
        // rows of the chain are measured against the same running total.
        quest.m_n_rewarded_until = quest_id;
        quest.m_b_rewardable = false;
    }
}

// One entry completes at most one row. Whoever hears a notice may add records, so none is held across one.
void Quests::CountMain(QuestEventID event_id, int64_t amount, bool b_show_notice) {
    QuestMain& quest = GetMainQuest(event_id);
    quest.m_n_count += amount;

    // Read before the completed row is noted below; otherwise an entry that completes the first
    // row would no longer count as first and would skip the guide's notice.
    const bool is_first = quest.m_n_completed_until == 0;
    const GameData::JoQuestMainRow* row = is_first
                                              ? Tables().GetMainQuest(event_id)
                                              : Tables().GetMainQuest(event_id, WrapAdd(quest.m_n_completed_until, 1));
    // The count is not reset between rows. With terms of 10 and 30 and a count of 8, an entry of
    // 30 makes 38 and completes only the first row; the next entry, even of 1, completes the
    // second.
    const bool is_reached = row && quest.m_n_count >= row->m_n_clear_terms_value;
    if (is_reached) {
        quest.m_n_completed_until = row->m_n_id;
        m_b_main_quest_noti_mark = true;
    }

    const GuideQuests::Step step = GuideQuests::GetHardcodingQuest(event_id);
    if (is_first && step != GuideQuests::Step::GQ_NULL) Player().m_guide.ShowGuideNoticeMsg(step);
    if (is_reached) ShowQuestNoticeMsg(row->m_n_id, QuestType::MAIN, b_show_notice);
}

// Stamina is spent in lumps, so its quest is announced also when the count jumps over the term.
void Quests::CountDaily(QuestEventID event_id, int64_t amount, bool b_show_notice) {
    const auto* row = RowThatCounts(Tables().m_quest_daily.Rows(), event_id);
    if (!row) return;
    const int term = row->m_n_clear_terms_value;
    RecurringQuest& quest = GetDailyQuest(row->m_n_id);
    // Must be read after GetDailyQuest, which may restart the count, and before Advance, which
    // adds to it.
    const bool was_reached = quest.m_n_count >= term;
    if (!Advance(quest, amount, term)) return;

    m_b_daily_quest_noti_mark = true;
    // With a term of 3, going from 2 to 3 is announced, and from 3 to 4 it is not. A jump from 1
    // to 4 raises only the mark, unless the event is Q_USE_STAMINA.
    if (was_reached || (quest.m_n_count != term && event_id != Q_USE_STAMINA)) return;
    ShowQuestNoticeMsg(row->m_n_id, QuestType::DAILY, b_show_notice);
    // Sent when the term is first met, whatever b_show_notice says.
    if (event_id == Q_CRUSADE_JOIN) GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_CRUSADE_ENTER, false);
}

void Quests::CountWeekly(QuestEventID event_id, int64_t amount, bool b_show_notice) {
    const auto* row = RowThatCounts(Tables().m_quest_weekly.Rows(), event_id);
    if (!row) return;
    RecurringQuest& quest = GetWeeklyQuest(row->m_n_id);
    if (!Advance(quest, amount, row->m_n_clear_terms_value)) return;

    m_b_weekly_quest_noti_mark = true;
    // Only an exact hit is announced here: with a term of 5, a step from 4 to 6 raises the mark
    // alone.
    if (quest.m_n_count == row->m_n_clear_terms_value)
        ShowQuestNoticeMsg(row->m_n_id, QuestType::WEEKLY, b_show_notice);
}

void ShowQuestNoticeMsg(int quest_id, QuestType type, bool b_show_notice) {
    if (quest_id == 0 || type == QuestType::NONE || !b_show_notice) return;
    StateHooks::on_quest_notice.Run({type, GetQuestTitleLocale(type), GetQuestMsgLocale(type, quest_id)});
}

std::string GetQuestTitleLocale(QuestType type) {
    return TextsOf(type).title;
}

std::string GetQuestMsgLocale(QuestType type, int quest_id) {
    return LocaleText(TextsOf(type).names, quest_id);
}
