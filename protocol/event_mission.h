// Event missions, the festival, and the festival for new players. A reply's `point` is the new total.

#pragma once

#include "protocol/deltas.h"
#include "protocol/event_ids.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks for the progress in some events.
struct EventMissionInfoRequest {
    MESSAGE(EventMissionInfoRequest);
    POSTED_TO("api/event/mission/info", EventMissionInfoResponse);
    std::vector<int> FIELD(schedule_ids, 1);
};

// The reply: a record for each event.
struct EventMissionInfoResponse {
    // The progress in one event.
    struct EventMission {
        // The count of one deed.
        struct Progress {
            MESSAGE(Progress);
            EventClearTermID FIELD(event, 1);
            int64_t FIELD(count, 2);
        };

        MESSAGE(EventMission);
        int FIELD(id, 1);  // of the event's schedule
        std::vector<int> FIELD(collected, 2);
        std::vector<Progress> FIELD(progress, 3);
        int FIELD(point, 4);
        Optional<Bytes> FIELD(point_rewarded, 5);
        bool FIELD(point_reward, 6);  // it has been collected
    };

    MESSAGE(EventMissionInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<EventMission> FIELD(missions, 2);
};

// Collects a mission or a festival entry.
struct EventMissionRewardRequest {
    MESSAGE(EventMissionRewardRequest);
    POSTED_TO("api/event/mission/reward", EventMissionRewardResponse);
    int FIELD(schedule_id, 1);
    int FIELD(quest_id, 2);
};

// The reply: the reward.
struct EventMissionRewardResponse {
    MESSAGE(EventMissionRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int FIELD(point, 3);
};

// Collects the festival's reward for points.
struct EventMissionPointRewardRequest {
    MESSAGE(EventMissionPointRewardRequest);
    POSTED_TO("api/event/mission/pointreward", EventMissionPointRewardResponse);
    int FIELD(schedule_id, 1);
    int FIELD(id, 2);
};

// The reply: the reward.
struct EventMissionPointRewardResponse {
    MESSAGE(EventMissionPointRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
};

// The progress in the new players' festival.
struct OpenFestivalInfo {
    MESSAGE(OpenFestivalInfo);
    int FIELD(point, 1);
    std::vector<int> FIELD(completed, 2);  // the entries collected
    Optional<Bytes> FIELD(rewarded, 3);
    bool FIELD(point_reward, 4);  // it has been collected
};

// Asks for that progress.
struct OpenFestivalInfoRequest {
    MESSAGE(OpenFestivalInfoRequest);
    POSTED_TO("api/event/openfestival/info", OpenFestivalInfoResponse);
};

// The reply: the progress.
struct OpenFestivalInfoResponse {
    MESSAGE(OpenFestivalInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<OpenFestivalInfo> FIELD(info, 2);
};

// Collects one entry.
struct OpenFestivalCompleteRequest {
    MESSAGE(OpenFestivalCompleteRequest);
    POSTED_TO("api/event/openfestival/complete", OpenFestivalCompleteResponse);
    int FIELD(id, 1);
};

// The reply: the reward.
struct OpenFestivalCompleteResponse {
    MESSAGE(OpenFestivalCompleteResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int FIELD(point, 3);
};

// Collects the reward for points.
struct OpenFestivalPointRewardRequest {
    MESSAGE(OpenFestivalPointRewardRequest);
    POSTED_TO("api/event/openfestival/pointreward", OpenFestivalPointRewardResponse);
    int FIELD(id, 1);
};

// The reply: the reward.
struct OpenFestivalPointRewardResponse {
    MESSAGE(OpenFestivalPointRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
};

}  // namespace protos
