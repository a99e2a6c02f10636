// Collecting the rewards of quests and pacts.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Collects a quest's reward.
struct QuestCollectRewardRequest {
    // The board that the quest stands on.
    NESTED_ENUM(QuestType, Daily, Main, Weekly, Guide);

    MESSAGE(QuestCollectRewardRequest);
    POSTED_TO("api/quest/collect", QuestCollectRewardResponse);
    QuestType FIELD(typ, 1);
    int FIELD(quest_id, 2);
};

// The reply: the reward.
struct QuestCollectRewardResponse {
    MESSAGE(QuestCollectRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    Optional<QuestDelta> FIELD(quest, 3);
    int FIELD(quest_point, 5);
    Optional<InventoryDelta> FIELD(point_drops, 6);
    int FIELD(point_nth, 7);
    Optional<ExpDelta> FIELD(user_exp, 9);
    Optional<EventMissionDelta> FIELD(event_mission, 10);
    std::vector<Item> FIELD(from_clear, 15);  // a guide quest's own reward, for show
    std::vector<Item> FIELD(from_step, 16);   // the reward of a guide step that it completed, for show
};

// Completes one term of a pact.
struct PactCompleteRequest {
    MESSAGE(PactCompleteRequest);
    POSTED_TO("api/pact/complete", PactCompleteResponse);
    int FIELD(pact_id, 1);
    int FIELD(term_id, 2);
    std::string FIELD(item_id, 3);  // this and the rest only for a term that asks for a gift
    int FIELD(howmany, 4);
    int FIELD(has, 5);
};

// The reply: what the term took.
struct PactCompleteResponse {
    MESSAGE(PactCompleteResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(consumed, 2);
};

// Claims the character of a completed pact.
struct PactRewardRequest {
    MESSAGE(PactRewardRequest);
    POSTED_TO("api/pact/reward", PactRewardResponse);
    int FIELD(id, 1);
};

// The reply: what the pact grants.
struct PactRewardResponse {
    MESSAGE(PactRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
};

}  // namespace protos
