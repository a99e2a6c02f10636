/*
 * Finds out which bonus periods are in force. An update switches them all off, lets the running
 * schedule rows switch on those whose day and hours fit, and then lets the server's own periods
 * replace two of them. That order matters, because the last writer wins. Between updates,
 * EndWhenOver can only switch a period off.
 */
#include "state/events/hot_times.h"

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/events/event_schedule.h"
#include "state/remote_save_data.h"

using GameData::JoEventScheduleRow;

namespace {

constexpr int SECONDS_PER_HOUR = 3600;
constexpr int END_OF_DAY = 24;

}  // namespace

void HotTimes::HotTime::EndWhenOver() {
    const int64_t start = UtilityTime::ConvertToUnixTimestamp(m_start_date);
    // Judges by the start date and the duration, not by the daily hours.
    m_b_active = m_b_active && !UtilityTime::CheckInactiveHottime(start, m_n_duration_seconds);
}

HotTimes::HotTimes() {
    for (const Type type : ValuesOf<Type>()) m_l_hot_time.push_back({type});
}

// ALL means every day only when it stands alone.
bool HotTimes::CheckHotTimeDay(Week days) {
    return days == Week::ALL || HasAny(days, UtilityTime::NowDayOfWeek());
}

// A schedule row counts here whether it is enabled or not.
void HotTimes::UpdateHotTime(const Optional<protos::HotTimeEvents>& from_server) {
    // Only the flag is reset, so a type that no row renews keeps its former hours and dates but is
    // inactive.
    for (HotTime& hot_time : m_l_hot_time) hot_time.m_b_active = false;
    for (const JoEventScheduleRow& row : Tables().GetEventScheduleInfos()) {
        if (row.event_type != GameData::EventType::HOT_TIME || !EventSchedule::CheckActiveEvent(row)) continue;
        const std::vector<GameData::HotTime>& entries = Tables().GetHotTimeInfos(row.sheet_group_no);
        if (entries.empty()) Log::Error("There is no hot-time group {0}", row.sheet_group_no);
        for (const GameData::HotTime& entry : entries) {
            if (CheckHotTimeDay(entry.hot_time_day)) TakeWindows(row, entry);
        }
    }
    if (!from_server) return;
    TakePeriod(Type::DOUBLE_CRUSADE_POINT, from_server->DoubleCrusadePoint);
    TakePeriod(Type::DOUBLE_ARENA_POINT, from_server->DoubleArenaPoint);
}

void HotTimes::TakeWindows(const JoEventScheduleRow& schedule, const GameData::HotTime& entry) {
    HotTime& hot_time = Of(entry.event_type);
    for (const GameData::ActiveTime& window : entry.l_active_time) {
        // The dates are set even when no window fits the present hour. They span the whole event,
        // not the daily window.
        hot_time.m_start_date = EventSchedule::GetTime(schedule.start_time);
        const TimeSpan length = EventSchedule::GetTime(schedule.end_time) - hot_time.m_start_date;
        hot_time.m_n_duration_seconds = Truncate<int64_t>(length.TotalSeconds());

        const int end_hour = WrapAdd(window.start_hour, window.duration_hour);
        // The first window that fits ends the search. With windows 12 to 14 and 20 to 22, at hour
        // 21 the first is passed over and the second is stored. If none fits, the flag is left as
        // an earlier entry set it.
        if (!UtilityTime::CheckInTimeIgnoreDay(window.start_hour, end_hour)) continue;
        hot_time.m_n_start_hour = window.start_hour;
        hot_time.m_n_end_hour = end_hour;
        hot_time.m_b_active = true;
        return;
    }
}

void HotTimes::TakePeriod(Type type, const Optional<protos::Period>& period) {
    if (!period) return;
    const int begin_seconds = SecondsOf(period->begin);
    // A period that is missing or not in force leaves what the schedule gave.
    if (UtilityTime::CheckInactiveHottime(begin_seconds, period->duration)) return;

    const DateTime now = UtilityTime::Now();
    const DateTime begin = UtilityTime::ConvertFromUnixTimestamp(begin_seconds);
    // Whole hours only: 5400 seconds put this end one hour after the start, while the stored
    // duration stays 5400.
    const DateTime end = begin.AddHours(period->duration / SECONDS_PER_HOUR);
    // The hours describe today's part of the period. For one from 6 March 18:00 to 9 March 18:00,
    // on 8 March at 10:00 the start is 40 hours back and the end 32 hours ahead, giving 0 to 24;
    // on 9 March at 10:00 it gives 0 to 18.
    Of(type) = {.m_type = type,
                .m_b_active = true,
                .m_n_start_hour = (now - begin).Days() >= 1 ? 0 : begin.Hour(),
                .m_n_end_hour = (end - now).Days() >= 1 ? END_OF_DAY : end.Hour(),
                .m_start_date = begin,
                .m_n_duration_seconds = period->duration};
}
