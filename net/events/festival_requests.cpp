/*
 * Fetches the progress of event goals and collects their rewards. Missions and festivals share the
 * same messages, and EventGoals decides which sheet is asked for and which state is written. The
 * open festival has messages and state of its own. Collected goals are noted when the reply comes,
 * and festival points are taken from the reply, not added up here.
 */
#include "net/events/festival_requests.h"

#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/event_mission.h"
#include "state/remote_save_data.h"

using namespace protos;
using GameData::EventSheetType;

namespace {

// Progress counts go to the missions' store for both kinds of goals, found by goal and schedule.
// Then the ways part: missions hand over their collected goals and leave, while a festival takes
// its points and the mark of its point reward.
void TakeProgress(EventGoals goals, const EventMissionInfoResponse::EventMission& event) {
    for (const auto& progress : event.progress) {
        Player().m_missions.GetEventMission(progress.event, event.id).m_n_count = progress.count;
    }
    if (goals == EventGoals::Missions) return Player().m_missions.UpdateMissionInfo(event.collected);
    Player().m_festival.m_n_mission_point = event.point;
    Player().m_festival.m_b_festival_reward = event.point_reward;
}

}  // namespace

Request<> ReqFestivalAndMissionInfo(EventGoals goals) {
    const EventSheetType sheet =
        goals == EventGoals::Festival ? EventSheetType::FESTIVAL : EventSheetType::EVENT_MISSION;
    // When no event of this sheet is running, the stored state is left alone and nothing is sent.
    if (!EventSchedule::CheckActiveEvent(sheet)) return Request<>::Done();

    EventMissionInfoRequest message;
    for (const GameData::JoEventScheduleRow* row : Tables().GetEventScheduleInfos(sheet))
        message.schedule_ids.push_back(row->n_id);
    return Send(message, [=](EventMissionInfoResponse& reply) {
        // An empty reply is treated as one blank event, so that old festival points and the reward
        // mark don't linger. Progress counts stay as they are, since a blank event lists none.
        if (reply.missions.empty()) TakeProgress(goals, {});
        for (const EventMissionInfoResponse::EventMission& event : reply.missions) TakeProgress(goals, event);
    });
}

Request<InventoryDelta> ReqFestivalAndMissionReward(EventGoals goals, int schedule_id, int goal_id) {
    const EventMissionRewardRequest message{.schedule_id = schedule_id, .quest_id = goal_id};
    return Send(message, [=](EventMissionRewardResponse& reply) {
        // The reply's points are stored for a festival alone; for missions just the collected goal
        // is noted.
        if (goals == EventGoals::Festival) {
            Player().m_festival.m_n_mission_point = reply.point;
            Player().m_festival.NoteCollected(schedule_id, goal_id);
        } else {
            Player().m_missions.NoteCollected(schedule_id, goal_id);
        }
        ApplyDeltas(reply, reply.drops);
        // Taken after the deltas, which may have cut the goods, so the caller can show what was
        // really received.
        return OrEmpty(reply.drops);
    });
}

Request<> ReqFestivalPointReward(int schedule_id) {
    return Send(EventMissionPointRewardRequest{.schedule_id = schedule_id}, [](EventMissionPointRewardResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        // True means that the reward has been taken, as with `point_reward` in TakeProgress. It is
        // set here so that no new fetch is needed.
        Player().m_festival.m_b_festival_reward = true;
    });
}

Request<> ReqOpenFestivalInfo() {
    return Send(OpenFestivalInfoRequest(), [](OpenFestivalInfoResponse& reply) {
        // Without info in the reply, an empty one overwrites the old points and the reward mark.
        const OpenFestivalInfo info = OrEmpty(reply.info);
        OpenFestival& festival = Player().m_open_festival;
        festival.m_n_event_point = info.point;
        festival.m_b_open_festival_reward = info.point_reward;
        festival.UpdateOpenFestivalInfo(info.completed);
    });
}

Request<InventoryDelta> ReqOpenFestivalComplete(int goal_id) {
    return Send(OpenFestivalCompleteRequest{.id = goal_id}, [=](OpenFestivalCompleteResponse& reply) {
        // The reply tells the new total: if 30 points were held and it says 40, then 40 is stored,
        // not 70.
        Player().m_open_festival.m_n_event_point = reply.point;
        Player().m_open_festival.NoteCollected(goal_id);
        ApplyDeltas(reply, reply.drops);
        return OrEmpty(reply.drops);
    });
}

Request<> ReqOpenFestivalPointReward() {
    return Send(OpenFestivalPointRewardRequest(), [](OpenFestivalPointRewardResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        // Marks the point reward as taken, in the same field that ReqOpenFestivalInfo fills from
        // the server.
        Player().m_open_festival.m_b_open_festival_reward = true;
    });
}
