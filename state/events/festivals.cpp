/*
 * Moves festival goals through their states and keeps the red dot in step with them. An update
 * compares the main quests' counts with the goals of the days opened so far, while NoteCollected
 * closes a single goal between updates.
 */
#include "state/events/festivals.h"

#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::FestivalRowData;
using enum EventEntry::EventState;

int OpenFestival::Today() {
    const GameData::JoEventScheduleRow* row = Tables().GetEventScheduleInfo(GameData::EventSheetType::OPEN_FESTIVAL);
    return row ? UtilityTime::GetDaySpan(EventSchedule::GetTime(row->start_time)) + 1 : 0;
}

void OpenFestival::UpdateOpenFestivalInfo(std::span<const int> collected) {
    // Cleared before the early return, so once the goals are frozen the dot stays off even if some
    // still wait.
    m_b_active_open_festival_red_dot = false;
    const int today = Today();
    // From day 16 a filled list is left alone and `collected` is not read. An empty list is still
    // filled once, so that there are states to show.
    if (today > MAX_DAY_COUNT && !m_l_total_open_festival_infos.empty()) return;

    const std::vector<GameData::JoOpenFestivalRow>& days = Tables().GetOpenFestivalDatas();
    // `day` counts from 0: on day 3 the rows 0, 1 and 2 are read. Earlier days are included
    // because their goals can still be reached.
    for (int day = 0; day < today && day < std::ssize(days); ++day) {
        for (const GameData::FestivalData& category : days[day].m_l_festival) {
            for (const FestivalRowData& goal : category.m_l_festival) {
                const int64_t count = Player().m_quests.GetMainQuest(goal.m_quest_clear_terms).m_n_count;
                FindOrAddEntry(m_l_total_open_festival_infos, {goal.id, goal.sort_order})
                    .UpdateGoal(count >= goal.terms_value, collected);
            }
        }
    }
    m_b_active_open_festival_red_dot = HasGoalToReceive(m_l_total_open_festival_infos);
}

void OpenFestival::NoteCollected(int goal_id) {
    FindOrAddEntry(m_l_total_open_festival_infos, {goal_id}).m_state = COMPLETE;
    // The &= can only put the dot out, when the last waiting goal is collected; it never lights
    // one that an update left off.
    m_b_active_open_festival_red_dot &= HasGoalToReceive(m_l_total_open_festival_infos);
}

void Festival::NoteCollected(int schedule_id, int goal_id) {
    // The schedule id is used only if the goal has no entry yet.
    FindOrAddEntry(m_l_total_festival_infos, {.m_n_id = goal_id, .m_n_banner_id = schedule_id}).m_state = COMPLETE;
    m_b_active_festival_red_dot &= HasGoalToReceive(m_l_total_festival_infos);
}
