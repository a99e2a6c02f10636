/*
 * Answers the same questions for two festivals: which goals a day has, how far the player is, and
 * which request collects a reward. The kind given at construction is the only state, and the
 * methods use it to choose between two sets of tables, player records and requests. Nothing is
 * cached, so each answer reflects the player's data at the time of the call. A goal counts as
 * present only if the player has a record of it, and List filters by that before it builds
 * entries.
 */
#include "features/events/festival_goals.h"

#include <algorithm>

#include "base/texts.h"
#include "data/local_game_data.h"
#include "features/events/quest_lists.h"
#include "net/events/festival_requests.h"
#include "state/remote_save_data.h"

using GameData::FestivalData;
using GameData::FestivalRowData;

namespace {

// A template because the two tables have different row types that share open_date and
// m_l_festival. The span views the row's own list, so it is valid only as long as the table is.
template <class Day>
std::span<const FestivalData> CategoriesIn(const std::vector<Day>& days, int day) {
    const auto row = std::ranges::find(days, day, &Day::open_date);
    if (row == days.end()) return {};
    return row->m_l_festival;
}

}  // namespace

const GameData::JoEventScheduleRow& FestivalGoals::Schedule() const {
    const GameData::JoEventScheduleRow* row = Tables().GetEventScheduleInfo(m_kind);
    // Callers get a reference and use it unchecked, so a missing row has to stop here.
    if (!row) throw std::logic_error("A festival is shown that has no schedule.");
    return *row;
}

std::span<const FestivalData> FestivalGoals::CategoriesOf(int day) const {
    return IsForNewcomers() ? CategoriesIn(Tables().GetOpenFestivalDatas(), day)
                            : CategoriesIn(Tables().GetFestivalDatas(), day);
}

const EventEntry* FestivalGoals::RecordOf(int goal_id) const {
    return FindEntry(IsForNewcomers() ? Player().m_open_festival.m_l_total_open_festival_infos
                                      : Player().m_festival.m_l_total_festival_infos,
                     goal_id);
}

std::vector<QuestEntry> FestivalGoals::List(const FestivalData& category) const {
    // A copy, since the lines below erase and sort, and the table must stay as it is.
    std::vector<FestivalRowData> goals = category.m_l_festival;
    // Must come before the sort, which dereferences the record of each goal that is left.
    std::erase_if(goals, [this](const FestivalRowData& goal) { return !RecordOf(goal.id); });
    // State decides first, then the sort order: of two goals in the same state, order 10 comes
    // before order 20. Full ties keep the order of the table.
    std::ranges::stable_sort(goals, {}, [this](const FestivalRowData& goal) {
        return std::pair(RecordOf(goal.id)->m_state, RecordOf(goal.id)->m_n_sort_order);
    });
    std::vector<QuestEntry> entries;
    for (const FestivalRowData& goal : goals) entries.push_back(EntryOf(goal));
    return entries;
}

QuestEntry FestivalGoals::EntryOf(const FestivalRowData& goal) const {
    // Needs a goal that has a record. List makes sure of it.
    const EventEntry& record = *RecordOf(goal.id);
    QuestEntry entry{
        .id = goal.id, .rewards = {goal.reward}, .goal = goal.terms_value, .state = QuestLists::StateOf(record)};
    if (IsForNewcomers()) {
        // Level-ups are counted, but levels are shown.
        const int first = goal.m_quest_clear_terms == protos::QuestEventID::Q_USER_LEVEL_UP ? 1 : 0;
        entry.icon = NameOf(goal.m_quest_clear_terms);
        // With a terms value of 9 and 4 level-ups counted, first is 1 and the row shows 5 of 10.
        // Both sides move by one, so the distance to the goal stays the same.
        entry.count = first + Player().m_quests.GetMainQuest(goal.m_quest_clear_terms).m_n_count;
        entry.goal += first;
    } else {
        entry.icon = NameOf(goal.m_event_clear_terms);
        entry.count = Player().m_missions.GetEventMission(goal.m_event_clear_terms, record.m_n_banner_id).m_n_count;
    }
    // Filled in last, so that the text names the shifted goal, 10 and not 9 in the example above.
    entry.name = TextKey{LocaleSheet::EVENT_TEXT, goal.m_n_locale_id}(entry.goal);
    return entry;
}

bool FestivalGoals::HasReward(std::span<const FestivalData> categories) const {
    for (const FestivalData& category : categories) {
        for (const FestivalRowData& goal : category.m_l_festival) {
            const EventEntry* record = RecordOf(goal.id);
            if (!record) return false;
            if (record->m_state == EventEntry::EventState::RECEIVE) return true;
        }
    }
    // An empty span also ends here, so a day that the table lacks has nothing to collect.
    return false;
}

int FestivalGoals::Points() const {
    return IsForNewcomers() ? Player().m_open_festival.m_n_event_point : Player().m_festival.m_n_mission_point;
}

const GameData::JoFestivalPointRewardRow& FestivalGoals::PointReward() const {
    return Tables().GetFestivalPointReward(IsForNewcomers());
}

bool FestivalGoals::IsPointRewardCollected() const {
    return IsForNewcomers() ? Player().m_open_festival.m_b_open_festival_reward
                            : Player().m_festival.m_b_festival_reward;
}

Request<protos::InventoryDelta> FestivalGoals::Collect(int goal_id) const {
    if (IsForNewcomers()) return ReqOpenFestivalComplete(goal_id);
    // The general festival's request also needs a banner number. It comes from the goal's record,
    // or from the schedule where there is no record.
    const EventEntry* record = RecordOf(goal_id);
    return ReqFestivalAndMissionReward(EventGoals::Festival, record ? record->m_n_banner_id : Schedule().n_id, goal_id);
}

Request<> FestivalGoals::CollectPointReward() const {
    return IsForNewcomers() ? ReqOpenFestivalPointReward() : ReqFestivalPointReward(Schedule().n_id);
}
