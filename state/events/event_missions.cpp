/*
 * Works out which event missions have reached their goal. The path runs from the mission table
 * through the event banner that shows a group to the count stored for that banner's schedule, and
 * ends in the state of the mission's entry. Counts and entries live in two separate vectors, and
 * entries are found by mission id alone.
 */
#include "state/events/event_missions.h"

#include <algorithm>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::JoEventMissionRow;
using GameData::MissionData;

namespace {

const Banner* BannerOfGroup(int group_no) {
    const BannerList* banners = Player().m_banners.GetListBannerBytype(BannerType::EVENT);
    if (!banners) return nullptr;
    // Looks through the whole list, not just the available banners, so missions of a banner
    // outside its window are still updated.
    for (const std::shared_ptr<Banner>& banner : *banners) {
        const auto* event = dynamic_cast<const EventBanner*>(banner.get());
        if (event && event->m_n_group_no == group_no) return event;
    }
    return nullptr;
}

}  // namespace

EventMissions::EventMission& EventMissions::GetEventMission(protos::EventClearTermID event_id, int schedule_id) {
    for (EventMission& progress : m_l_event_mission) {
        // Both ids must match, so the same deed is counted separately for two events.
        if (progress.m_event_id == event_id && progress.m_n_banner_id == schedule_id) return progress;
    }
    return m_l_event_mission.emplace_back(EventMission{event_id, schedule_id});
}

void EventMissions::UpdateMissionInfo(std::span<const int> collected) {
    for (const JoEventMissionRow& group : Tables().GetEventMissionDatas()) {
        const Banner* banner = BannerOfGroup(group.group_no);
        if (!banner) continue;
        for (const MissionData& mission : group.l_mission_data) {
            EventEntry& entry =
                FindOrAddEntry(m_l_total_mission_infos, {.m_n_id = mission.id, .m_n_banner_id = banner->m_n_id});
            // An entry met before keeps the schedule it was first made with, and its count is
            // sought there. The count is copied at once, as a later call may move the records;
            // `entry` is unaffected, being in the other vector.
            const int64_t count = GetEventMission(mission.event_terms_id, entry.m_n_banner_id).m_n_count;
            entry.UpdateGoal(count >= mission.terms_value, collected);
        }
    }
}

void EventMissions::NoteCollected(int schedule_id, int mission_id) {
    EventEntry& entry = FindOrAddEntry(m_l_total_mission_infos, {.m_n_id = mission_id, .m_n_banner_id = schedule_id});
    // An entry made here is COMPLETE from the start, so a later update cannot offer the reward
    // again.
    entry.m_state = EventEntry::EventState::COMPLETE;
}
