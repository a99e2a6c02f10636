// The goals of events: their missions, the general festival and that of newcomers. A festival's goal gives one point.
#include "standin/game/missions.h"

#include <algorithm>

#include "protocol/event_mission.h"
#include "standin/game/quest_book.h"
#include "standin/game/routes.h"
#include "standin/game/schedules.h"

namespace StandIn {
namespace {

using GameData::EventSheetType;
using GameData::FestivalRowData;
using GameData::JoEventScheduleRow;

// Of one schedule.
struct GoalProgress {
    RECORD(GoalProgress);

    // Points are not stored. They are the length of the list of collected goals, so a goal listed
    // twice would count twice; TakeGoal refuses such a repeat.
    int Points() const { return static_cast<int>(collected.size()); }

    using Counts = std::map<EventClearTermID, int64_t>;
    // How often a term was met while the schedule ran, raised by CountMission. The opening
    // festival's goals are not judged by these counts but by the quest book.
    Counts FIELD(counts);
    // The ids of goals whose reward was taken, in the order of taking.
    std::vector<int> FIELD(collected);
    // Set once the reward for points is taken, so that TakePointReward refuses it a second time.
    bool FIELD(point_reward);
};

struct GoalRecord {
    RECORD(GoalRecord);

    using BySchedule = std::map<int, GoalProgress>;
    // By the schedule's n_id, so two events that share a term still count it apart.
    BySchedule FIELD(events);
};

// A schedule without progress gets an empty one here, with no counts and no points. The reference
// stays good when other schedules are added, because a map does not move its entries.
GoalProgress& ProgressOf(Call& call, int schedule_id) {
    return call.Part<GoalRecord>().events[schedule_id];
}

// Most terms are called as the quests' deeds are, with an E in place of the Q.
std::optional<EventClearTermID> TermOf(QuestEventID deed) {
    // The cases listed are those where the two names differ by more than the first letter, such as
    // ARTI against ARTIFACT.
    switch (deed) {
        case QuestEventID::Q_RUNE_AWAKE: return EventClearTermID::E_RUNE_AWAKEN;
        case QuestEventID::Q_ARTI_LEVEL_UP: return EventClearTermID::E_ARTIFACT_LEVEL_UP;
        case QuestEventID::Q_ARTI_STAR_UP: return EventClearTermID::E_ARTIFACT_STAR_UP;
        case QuestEventID::Q_ARTI_STAR_UP_5: return EventClearTermID::E_ARTIFACT_STAR_UP_5;
        case QuestEventID::Q_ARTI_STAR_UP_6: return EventClearTermID::E_ARTIFACT_STAR_UP_6;
        // Swaps the first letter: Q_STAR_UP becomes E_STAR_UP, which is then looked up by name. A
        // deed without a term of that name gives an empty result, and HearDeed drops it.
        default: return ParseEnum<EventClearTermID>("E" + std::string(NameOf(deed)).substr(1));
    }
}

// CountQuest calls this through DEEDS for the deeds it counts, after it has raised the quest book.
// That is how a quest's deed also reaches the events.
void HearDeed(Call& call, QuestEventID deed, int count) {
    if (const std::optional<EventClearTermID> term = TermOf(deed)) CountMission(call, *term, count);
}

// Among the days that have come.
template <class Day>
const FestivalRowData& RequireGoal(const Call& call, const std::vector<Day>& days, int goal_id) {
    for (const Day& day : days) {
        for (const GameData::FestivalData& category : day.m_l_festival) {
            const auto goal = std::ranges::find(category.m_l_festival, goal_id, &FestivalRowData::id);
            // A goal of a day still to come is passed over like an unknown id, so both end in the
            // refusal below.
            if (goal != category.m_l_festival.end() && day.open_date <= EventDay(call)) return *goal;
        }
    }
    throw Refusal{ResultCode::QUEST_NOT_SCHEDULED};
}

void TakeGoal(GoalProgress& progress, int goal_id, bool is_reached) {
    // The repeat is checked first, so a goal already taken is reported as collected whether or not
    // it is reached. Both checks stand before the push, which is what gives the point.
    Require(std::ranges::count(progress.collected, goal_id) == 0, ResultCode::QUEST_ALREADY_COLLECTED);
    Require(is_reached, ResultCode::QUEST_NOT_SCHEDULED);
    progress.collected.push_back(goal_id);
}

void TakePointReward(Call& call, const JoEventScheduleRow& festival, Optional<InventoryDelta>& drops) {
    // There are two such rewards, and the flag picks the one of the opening festival over that of
    // the general one.
    const auto& reward = call.tables.GetFestivalPointReward(festival.sheet_type == EventSheetType::OPEN_FESTIVAL);
    GoalProgress& progress = ProgressOf(call, festival.n_id);
    // The points are checked before the flag is touched, so a claim made too early leaves the
    // reward open for later.
    Require(progress.Points() >= reward.m_n_festival_point, ResultCode::QUEST_NOT_SCHEDULED);
    // The exchange sets the flag and gives its old value: the first claim sees false and passes,
    // the second sees true and is refused.
    Require(!std::exchange(progress.point_reward, true), ResultCode::QUEST_ALREADY_COLLECTED);
    call.Grant(reward.m_l_reward, drops);
}

void Info(Call& call, const EventMissionInfoRequest& request, EventMissionInfoResponse& reply) {
    for (const int id : request.schedule_ids) {
        // An id without progress is answered with zero points and no counts.
        const GoalProgress& progress = ProgressOf(call, id);
        auto& told = reply.missions.emplace_back();
        told = {.id = id,
                .collected = progress.collected,
                .point = progress.Points(),
                .point_reward = progress.point_reward};
        // Counts are told by term and not by goal, so goals that share a term are measured against
        // the same number.
        for (const auto& [term, count] : progress.counts) told.progress.push_back({.event = term, .count = count});
    }
}

void Collect(Call& call, const EventMissionRewardRequest& request, EventMissionRewardResponse& reply) {
    const JoEventScheduleRow& event = RequireRunning(call, request.schedule_id);
    GoalProgress& progress = ProgressOf(call, event.n_id);
    if (event.sheet_type == EventSheetType::FESTIVAL) {
        const FestivalRowData& goal = RequireGoal(call, call.tables.GetFestivalDatas(), request.quest_id);
        // A term not yet counted reads as zero here. TakeGoal comes before the grant, so a goal
        // that is refused pays nothing.
        TakeGoal(progress, goal.id, progress.counts[goal.m_event_clear_terms] >= goal.terms_value);
        call.Grant(goal.reward, reply.drops);
        reply.point = progress.Points();
        return;
    }
    // What is no general festival must be an event with missions. The opening festival is refused
    // here, since its goals are taken through CollectOpening.
    Require(event.sheet_type == EventSheetType::EVENT_MISSION);
    // The missions belong to the schedule's sheet group, while the progress belongs to the
    // schedule itself.
    const std::vector<GameData::MissionData>& missions = call.tables.GetEventMissionDatas(event.sheet_group_no);
    const auto mission = std::ranges::find(missions, request.quest_id, &GameData::MissionData::id);
    Require(mission != missions.end());
    TakeGoal(progress, mission->id, progress.counts[mission->event_terms_id] >= mission->terms_value);
    call.Grant(mission->rewards, reply.drops);
}

void CollectPoints(Call& call, const EventMissionPointRewardRequest& request, EventMissionPointRewardResponse& reply) {
    const JoEventScheduleRow& event = RequireRunning(call, request.schedule_id);
    // Missions of events have no reward for points, and the opening festival's is taken through
    // CollectOpeningPoints.
    Require(event.sheet_type == EventSheetType::FESTIVAL);
    TakePointReward(call, event, reply.drops);
}

const JoEventScheduleRow& Opening(const Call& call) {
    return Require(call.tables.GetEventScheduleInfo(EventSheetType::OPEN_FESTIVAL), ResultCode::EVENT_NOT_SCHEDULED);
}

void OpeningInfo(Call& call, const OpenFestivalInfoRequest&, OpenFestivalInfoResponse& reply) {
    // Unlike the two collecting handlers below, this one does not ask that the opening festival be
    // running, only that it has a schedule.
    const GoalProgress& progress = ProgressOf(call, Opening(call).n_id);
    Made(reply.info) = {
        .point = progress.Points(), .completed = progress.collected, .point_reward = progress.point_reward};
}

// These goals go by the counts of the main quests.
void CollectOpening(Call& call, const OpenFestivalCompleteRequest& request, OpenFestivalCompleteResponse& reply) {
    GoalProgress& progress = ProgressOf(call, RequireRunning(call, Opening(call).n_id).n_id);
    const FestivalRowData& goal = RequireGoal(call, call.tables.GetOpenFestivalDatas(), request.id);
    // The main counts go on whether or not a festival runs, so deeds done before this one opened
    // count too. With 7 of 10 done earlier, 3 more reach the goal.
    TakeGoal(progress, goal.id, QuestBook::Of(call).main[goal.m_quest_clear_terms].count >= goal.terms_value);
    call.Grant(goal.reward, reply.drops);
    reply.point = progress.Points();
}

void CollectOpeningPoints(Call& call, const OpenFestivalPointRewardRequest&, OpenFestivalPointRewardResponse& reply) {
    TakePointReward(call, RequireRunning(call, Opening(call).n_id), reply.drops);
}

// mission TERM COUNT: for a term that is no quest's deed.
void Mission(Call& call, const Words& words) {
    const std::optional<EventClearTermID> term = ParseEnum<EventClearTermID>(words.Text(0));
    Require(term.has_value());
    // This goes straight to the events and leaves the quest book as it is.
    CountMission(call, *term, words.Number(1));
}

const Routes ROUTES(Info, Collect, CollectPoints, OpeningInfo, CollectOpening, CollectOpeningPoints);
const DeedListener DEEDS(HearDeed);
const Verb MISSION("mission", Mission);

}  // namespace

void CountMission(Call& call, EventClearTermID term, int count) {
    // The opening festival is left out, as its goals read the quest book instead.
    for (const EventSheetType kind : {EventSheetType::FESTIVAL, EventSheetType::EVENT_MISSION}) {
        for (const JoEventScheduleRow* event : call.tables.GetEventScheduleInfos(kind)) {
            // The whole count goes to every running event of these kinds: with one festival and
            // two mission events running, a count of 3 adds 3 in three places. Events that are not
            // running gain nothing, so earlier deeds are not made up for.
            if (IsRunning(call, event)) ProgressOf(call, event->n_id).counts[term] += count;
        }
    }
}

}  // namespace StandIn
