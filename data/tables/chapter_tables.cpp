/*
 * Turns the chapter sheets into stage lists, star rewards, schedules and clear conditions. A
 * schedule row's start date goes through UpdateStartDateTime, which derives the end and reward
 * times, and CheckChapterAvailable then compares a date with them. End times are exclusive: the
 * day named is the first one outside.
 */
#include "data/tables/chapter_tables.h"

#include <algorithm>
#include <tuple>

#include "data/row_reader.h"

namespace GameData {

namespace {

constexpr int STAGES_IN_CHAPTER = 10;
constexpr int STAR_REWARDS = 3;

// The opening event's dungeon runs so many days, and its rewards wait so many.
constexpr int OPENING_DAYS = 30;
constexpr int OPENING_REWARD_DAYS = 45;

// Any other schedule that starts on the 1st runs half a month; the rest run to the end of their month.
EventTime EndOfSchedule(DateTime start) {
    // A start on 1 May ends on 16 May, one on 16 May ends on 1 June. Taking the year from the next
    // month carries a December start into January.
    if (start.Day() == 1) return {start.Year(), start.Month(), 16};
    const DateTime next_month = start.AddMonths(1);
    return {next_month.Year(), next_month.Month(), 1};
}

std::vector<int> IntPair(std::string_view text) {
    std::vector<int> pair = GetIntListFromString(text);
    // Callers read entries 0 and 1 unchecked, so fewer than two must raise here.
    if (pair.size() < 2) throw CellError(CellError::Kind::Shape, Text::Fill("'{0}' is not a pair", text));
    return pair;
}

}  // namespace

void JoChapterMasterRow::Complete(const Cells& cells) {
    for (int number = 1; number <= STAGES_IN_CHAPTER; ++number) {
        const Cells stage = cells.At(Text::Fill("stage{0}_id:CHAPTER_STAGE", number));
        // The first empty cell ends the list, so stages must be filled in without gaps.
        if (stage.IsEmpty()) break;
        m_l_stage_ids.push_back(stage.As<int>());
    }
    // Blank rewards and zero counts are both skipped, so a reward and its count must be given or
    // left out together for the two lists to share an index.
    for (int i = 0; i < STAR_REWARDS; ++i) {
        cells.At(Text::Fill("clear_star_reward{0}", i)).Parse([&](std::string_view text) {
            SetReward(text, l_clear_star_rewards);
        });
        const int stars = cells.At(Text::Fill("reward{0}_star_count", i)).As<int>();
        if (stars != 0) m_l_clear_star_count.push_back(stars);
    }
}

DataDungeonType JoChapterMasterRow::DungeonType(std::string_view text) {
    const std::string name = text.starts_with("OPEN") ? Text::Replace(text, "OPEN", "EVENT") : std::string(text);
    return ParseEnum<DataDungeonType>(name).value_or(DataDungeonType::NONE);
}

void JoChapterMasterRow::SetReward(std::string_view text, std::vector<ItemInfo>& rewards) {
    if (text.empty()) return;
    const std::vector<ItemInfo> items = GetItemInfosFromString(text);
    // One cell gives one entry, the last of its items.
    rewards.push_back(items.empty() ? ItemInfo() : items.back());
}

void JoChapterScheduleRow::Complete(const Cells& cells) {
    cells.At("start_date").Parse([&](std::string_view text) {
        if (text.empty()) return;
        const EventTime start = EventTime::FullDate(text);
        UpdateStartDateTime(CalendarDay(start.year, start.month, start.day), false, 0);
    });
}

bool JoChapterScheduleRow::SortsBefore(const JoChapterScheduleRow& other) const {
    // The start times are swapped: the latest start stands first, and equal starts go by rising
    // id.
    return std::tie(other.m_start_time, m_n_id) < std::tie(m_start_time, other.m_n_id);
}

void JoChapterScheduleRow::UpdateStartDateTime(DateTime start, bool open_dungeon, int lock_days) {
    m_b_open_dungeon = open_dungeon;
    m_start_time = EventTime(start);
    // Only an opening dungeon sets the lock time. Started on 1 June, it ends on 1 July and its
    // rewards on 16 July.
    if (open_dungeon) {
        m_lock_time = EventTime(start.AddDays(lock_days));
        m_end_time = EventTime(start.AddDays(OPENING_DAYS));
        m_reward_time = EventTime(start.AddDays(OPENING_REWARD_DAYS));
    } else {
        m_end_time = EndOfSchedule(start);
        m_reward_time = EventTime(start.AddMonths(1));
    }
}

bool JoChapterScheduleRow::CheckChapterAvailable(DateTime date, bool check_reward, bool check_start,
                                                 bool check_lock) const {
    const EventTime day(date);
    if (check_start && day < m_start_time) return false;
    // The lock check takes the place of the end and reward checks.
    if (check_lock) return day < m_lock_time;
    return day < (check_reward ? m_reward_time : m_end_time);
}

void JoChapterStageRow::Complete(const Cells& cells) {
    const auto conditions = cells.At("stage_clear_terms").As<std::vector<int>>(IfEmpty(std::vector{0, 0}, IntPair));
    m_n_two_star_clear_condition = conditions[0];
    m_n_three_star_clear_condition = conditions[1];
    for (ClassType type : cells.At("class_limit").As<std::vector<ClassType>>()) m_class_limit |= type;
}

std::vector<NPoint> JoChapterStageRow::GetNPointList(std::string_view text) {
    if (text.empty()) return {};
    text = Text::Trim(text);
    if (text.size() < 2) throw CellError(CellError::Kind::Shape, Text::Fill("'{0}' is not a list", text));
    std::string_view rest = Text::Trim(text.substr(1, text.size() - 2));

    std::vector<NPoint> points;
    // For "[[1,2],[3,4]]" the outer brackets are gone already. Each round reads up to a "]" and
    // skips to the next "["; without one, the rest is emptied and the loop ends.
    for (size_t close = rest.find(']'); close != std::string_view::npos; close = rest.find(']')) {
        const std::vector<int> pair = IntPair(rest.substr(0, close + 1));
        points.emplace_back(pair[0], pair[1]);
        rest.remove_prefix(std::min(rest.find('[', close), rest.size()));
    }
    return points;
}

}  // namespace GameData
