// Save points of tutorials and stories, skins, and rewards that are given once.

#pragma once

#include "protocol/deltas.h"
#include "protocol/lobby.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// "api/tutorial/info": asks which tutorials are done.
struct TutorialInfoRequest {
    MESSAGE(TutorialInfoRequest);
};

// The reply: the save points passed.
struct TutorialInfoResponse {
    MESSAGE(TutorialInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<LobbyResponse::Tutorial> FIELD(tutorial, 2);
};

// "api/tutorial/complete": marks a tutorial's save point as passed.
struct TutorialCompleteRequest {
    MESSAGE(TutorialCompleteRequest);
    int FIELD(id, 1);
};

// The reply: whether it was noted.
struct TutorialCompleteResponse {
    MESSAGE(TutorialCompleteResponse);
    ResultCode FIELD(result, 1);
};

// "api/story/reward": marks a story's save point as passed.
struct StoryRewardRequest {
    MESSAGE(StoryRewardRequest);
    int FIELD(id, 1);
};

// The reply: the story's reward.
struct StoryRewardResponse {
    MESSAGE(StoryRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
};

// "api/skin/select": puts a skin on a kind of character.
struct SkinSelectRequest {
    MESSAGE(SkinSelectRequest);
    int FIELD(char_no, 1);
    int FIELD(skin_id, 2);  // 0 takes the skin off
};

// The reply: whether it was taken.
struct SkinSelectResponse {
    MESSAGE(SkinSelectResponse);
    ResultCode FIELD(result, 1);
};

// "api/skin/reward": claims a skin that a character has earned.
struct SkinRewardRequest {
    MESSAGE(SkinRewardRequest);
    int FIELD(skin_id, 1);
    int64_t FIELD(char_id, 2);
};

// The reply: what was given.
struct SkinRewardResponse {
    MESSAGE(SkinRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
};

// "api/onetimereward/collect": claims a one-time reward.
struct OneTimeRewardCollectRequest {
    MESSAGE(OneTimeRewardCollectRequest);
    int FIELD(id, 1);
};

// The reply: what was given.
struct OneTimeRewardCollectResponse {
    MESSAGE(OneTimeRewardCollectResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
};

// No path: asks about the one-time rewards.
struct OneTimeRewardListRequest {
    MESSAGE(OneTimeRewardListRequest);
};

// The reply: their ids.
struct OneTimeRewardListResponse {
    MESSAGE(OneTimeRewardListResponse);
    ResultCode FIELD(result, 1);
    std::vector<int> FIELD(ids, 2);
};

}  // namespace protos
