// Save points of tutorials and stories, skins, and rewards that are given once.

#pragma once

#include "protocol/deltas.h"
#include "protocol/lobby.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks which tutorials are done.
struct TutorialInfoRequest {
    MESSAGE(TutorialInfoRequest);
    POSTED_TO("api/tutorial/info", TutorialInfoResponse);
};

// The reply: the save points passed.
struct TutorialInfoResponse {
    MESSAGE(TutorialInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<LobbyResponse::Tutorial> FIELD(tutorial, 2);
};

// Marks a tutorial's save point as passed.
struct TutorialCompleteRequest {
    MESSAGE(TutorialCompleteRequest);
    POSTED_TO("api/tutorial/complete", TutorialCompleteResponse);
    int FIELD(id, 1);
};

// The reply: whether it was noted.
struct TutorialCompleteResponse {
    MESSAGE(TutorialCompleteResponse);
    ResultCode FIELD(result, 1);
};

// Marks a story's save point as passed.
struct StoryRewardRequest {
    MESSAGE(StoryRewardRequest);
    POSTED_TO("api/story/reward", StoryRewardResponse);
    int FIELD(id, 1);
};

// The reply: the story's reward.
struct StoryRewardResponse {
    MESSAGE(StoryRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
};

// Puts a skin on a kind of character.
struct SkinSelectRequest {
    MESSAGE(SkinSelectRequest);
    POSTED_TO("api/skin/select", SkinSelectResponse);
    int FIELD(char_no, 1);
    int FIELD(skin_id, 2);  // 0 takes the skin off
};

// The reply: whether it was taken.
struct SkinSelectResponse {
    MESSAGE(SkinSelectResponse);
    ResultCode FIELD(result, 1);
};

// Claims a skin that a character has earned.
struct SkinRewardRequest {
    MESSAGE(SkinRewardRequest);
    POSTED_TO("api/skin/reward", SkinRewardResponse);
    int FIELD(skin_id, 1);
    int64_t FIELD(char_id, 2);
};

// The reply: what was given.
struct SkinRewardResponse {
    MESSAGE(SkinRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
};

// Claims a one-time reward.
struct OneTimeRewardCollectRequest {
    MESSAGE(OneTimeRewardCollectRequest);
    POSTED_TO("api/onetimereward/collect", OneTimeRewardCollectResponse);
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
