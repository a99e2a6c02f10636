// Rewards for coming back day after day and for reaching account levels.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Checks in for today.
struct AttendanceRequest {
    MESSAGE(AttendanceRequest);
    POSTED_TO("api/attendance", AttendanceResponse);
};

// The reply: the day reached and its rewards.
struct AttendanceResponse {
    MESSAGE(AttendanceResponse);
    ResultCode FIELD(result, 1);
    int FIELD(nth, 2);
    Optional<InventoryDelta> FIELD(drops, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    std::vector<Item> FIELD(from_normal, 5);  // this and the other two lists are for show; `drops` holds it all
    std::vector<Item> FIELD(from_open, 6);
    Optional<EventMissionDelta> FIELD(event_mission, 7);
    std::vector<Item> FIELD(from_event, 8);
    int FIELD(nth_event, 9);  // 0 while no event attendance runs
};

// Checks in as a returning player.
struct ComebackRequest {
    MESSAGE(ComebackRequest);
    POSTED_TO("api/comeback", ComebackResponse);
};

// The reply: the day reached and its reward.
struct ComebackResponse {
    MESSAGE(ComebackResponse);
    ResultCode FIELD(result, 1);
    int FIELD(nth, 2);
    Optional<InventoryDelta> FIELD(drops, 3);
};

// Collects one step of a level-up package.
struct LevelupPackageRewardRequest {
    MESSAGE(LevelupPackageRewardRequest);
    POSTED_TO("api/lvpackage/reward", LevelupPackageRewardResponse);
    int FIELD(reward_id, 1);
};

// The reply: the step's reward.
struct LevelupPackageRewardResponse {
    MESSAGE(LevelupPackageRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
};

}  // namespace protos
