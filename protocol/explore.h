// Expeditions, on which a party is away for a while. `party` is the slot, 1 to 4.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Sends a party away.
struct ExploreStartRequest {
    MESSAGE(ExploreStartRequest);
    POSTED_TO("api/explore/start", ExploreStartResponse);
    int FIELD(party, 1);
    std::vector<int64_t> FIELD(member, 2);
    int FIELD(explore_id, 3);
};

// The reply: when the expedition began and when it ends.
struct ExploreStartResponse {
    MESSAGE(ExploreStartResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(start, 2);
    Optional<Timestamp> FIELD(finish, 3);
};

// Calls a party back early.
struct ExploreCancelRequest {
    MESSAGE(ExploreCancelRequest);
    POSTED_TO("api/explore/cancel", ExploreCancelResponse);
    int FIELD(party, 1);
};

// The reply: whether it was called back.
struct ExploreCancelResponse {
    MESSAGE(ExploreCancelResponse);
    ResultCode FIELD(result, 1);
};

// Ends an expedition whose time is up.
struct ExploreFinishRequest {
    MESSAGE(ExploreFinishRequest);
    POSTED_TO("api/explore/finish", ExploreFinishResponse);
    int FIELD(party, 1);
};

// The reply: the rewards and the experience.
struct ExploreFinishResponse {
    MESSAGE(ExploreFinishResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    std::vector<CharacterExpUpVerbose> FIELD(char_, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
    int FIELD(quality, 6);  // 0 success, 1 great, 2 best
};

}  // namespace protos
