// What the server's developers use to set up an account. The client never sends these.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// No path: gives and takes items, experience and scores.
struct CheatCheatCheatRequest {
    MESSAGE(CheatCheatCheatRequest);
    std::vector<std::string> FIELD(empty_me, 1);
    std::vector<Item> FIELD(give_me, 2);
    std::string FIELD(password, 3, SECRET);
    std::vector<int64_t> FIELD(char_lost_exp, 4);
    int FIELD(new_arena_score, 5);
    int64_t FIELD(new_soloraid_score, 6);
};

// The reply: what changed.
struct CheatCheatCheatResponse {
    MESSAGE(CheatCheatCheatResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    std::vector<CharacterDelta> FIELD(chars, 3);
};

// No path: resets the progress of one mode.
struct CheatCheatClearRequest {
    // What to reset.
    NESTED_ENUM(CheatResetType, Unknown, Crusade, ExploreTime, Explore, SoloraidReset);

    MESSAGE(CheatCheatClearRequest);
    std::string FIELD(password, 1, SECRET);
    CheatResetType FIELD(reset_type, 2);
};

// The reply: whether it was reset.
struct CheatCheatClearResponse {
    MESSAGE(CheatCheatClearResponse);
    ResultCode FIELD(result, 1);
};

}  // namespace protos
