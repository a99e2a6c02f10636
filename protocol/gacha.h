// Summons: the normal ones, paid or free, and the preview ones, which are rolled until the player keeps a roll.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// One line of a list of chances: `count` in `total`.
struct GachaProbability {
    MESSAGE(GachaProbability);
    std::string FIELD(rcode, 1);  // empty for the sum of a rarity
    int FIELD(total, 2);
    int FIELD(count, 3);
    std::string FIELD(rarity, 4);  // by name, such as "SSR"
};

// The free pulls of one normal summon in a game day.
struct GachaNormalInfo {
    MESSAGE(GachaNormalInfo);
    int FIELD(id, 1);
    int FIELD(free_count, 2);  // used
    int FIELD(free_max, 3);
};

// Asks for the free pulls of some summons.
struct GachaNormalInfoRequest {
    MESSAGE(GachaNormalInfoRequest);
    POSTED_TO("api/gacha/normal/info", GachaNormalInfoResponse);
    std::vector<int> FIELD(ids, 1);
};

// The reply: a record for each.
struct GachaNormalInfoResponse {
    MESSAGE(GachaNormalInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<GachaNormalInfo> FIELD(gachas, 2);
    int FIELD(point, 3);
    Optional<Timestamp> FIELD(when, 4);  // the game day that the counts belong to
};

// Pulls once or ten times.
struct GachaNormalBuyRequest {
    MESSAGE(GachaNormalBuyRequest);
    POSTED_TO("api/gacha/normal/buy", GachaNormalBuyResponse);
    int FIELD(id, 1);
    int64_t FIELD(cost, 2);  // 0 for a free pull
    int64_t FIELD(has, 3);
    int FIELD(pickup_id, 4);
};

// The reply: what was pulled, in the order of the reveal.
struct GachaNormalBuyResponse {
    MESSAGE(GachaNormalBuyResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(remains, 2);
    Optional<InventoryDelta> FIELD(drops, 3);
    int FIELD(point, 4);
    Optional<QuestDelta> FIELD(quest, 5);
    Optional<EventMissionDelta> FIELD(event_mission, 6);
};

// Asks for the chances of a summon.
struct GachaNormalProbabilityRequest {
    MESSAGE(GachaNormalProbabilityRequest);
    POSTED_TO("api/gacha/normal/probability", GachaNormalProbabilityResponse);
    int FIELD(id, 1);
};

// The reply: the chances, in any order.
struct GachaNormalProbabilityResponse {
    MESSAGE(GachaNormalProbabilityResponse);
    ResultCode FIELD(result, 1);
    std::vector<GachaProbability> FIELD(probs, 2);
};

// No path: trades summon points for a reward.
struct GachaNormalPointRewardRequest {
    MESSAGE(GachaNormalPointRewardRequest);
    int FIELD(cost, 1);
    int FIELD(howmany, 2);
    int FIELD(has, 3);
};

// The reply: what was earned.
struct GachaNormalPointRewardResponse {
    MESSAGE(GachaNormalPointRewardResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(earned, 2);
    int64_t FIELD(mileage, 3);
    int FIELD(point, 4);
};

// The state of one preview summon in a month.
struct GachaPreviewInfo {
    MESSAGE(GachaPreviewInfo);
    int FIELD(id, 1);
    Optional<Timestamp> FIELD(last_roll, 2);
    std::vector<std::string> FIELD(preview, 3);  // the roll that waits for a decision
    int FIELD(roll_count, 4);
    int FIELD(roll_max, 5);
    int FIELD(collect_count, 6);
};

// No path: asks for the state of some preview summons.
struct GachaPreviewInfoRequest {
    MESSAGE(GachaPreviewInfoRequest);
    std::vector<int> FIELD(ids, 1);
};

// The reply: a record for each.
struct GachaPreviewInfoResponse {
    MESSAGE(GachaPreviewInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<GachaPreviewInfo> FIELD(infos, 2);
};

// Rolls, or rolls again.
struct GachaPreviewRollRequest {
    MESSAGE(GachaPreviewRollRequest);
    POSTED_TO("api/gacha/preview/roll", GachaPreviewRollResponse);
    int FIELD(id, 1);
    int FIELD(roll_count, 2);  // rolls used so far
};

// The reply: the state with the new roll.
struct GachaPreviewRollResponse {
    MESSAGE(GachaPreviewRollResponse);
    ResultCode FIELD(result, 1);
    Optional<GachaPreviewInfo> FIELD(info, 2);
};

// Keeps the waiting roll.
struct GachaPreviewCollectRequest {
    MESSAGE(GachaPreviewCollectRequest);
    POSTED_TO("api/gacha/preview/collect", GachaPreviewCollectResponse);
    int FIELD(id, 1);
};

// The reply: its characters.
struct GachaPreviewCollectResponse {
    MESSAGE(GachaPreviewCollectResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    Optional<GachaPreviewInfo> FIELD(info, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

// Asks for the chances of a preview summon.
struct GachaPreviewProbabilityRequest {
    MESSAGE(GachaPreviewProbabilityRequest);
    POSTED_TO("api/gacha/preview/probability", GachaPreviewProbabilityResponse);
    int FIELD(id, 1);
};

// The reply: the chances, in any order.
struct GachaPreviewProbabilityResponse {
    MESSAGE(GachaPreviewProbabilityResponse);
    ResultCode FIELD(result, 1);
    std::vector<GachaProbability> FIELD(probs, 2);
};

}  // namespace protos
