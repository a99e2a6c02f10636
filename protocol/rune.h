// Mounting, raising, recycling and locking runes. A reply's `gold` and `point` are balances, not differences.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Fills or empties a socket of a character.
struct RuneMountRequest {
    MESSAGE(RuneMountRequest);
    POSTED_TO("api/rune/mount", RuneMountResponse);
    int64_t FIELD(char_id, 1);
    int FIELD(sock_no, 2);      // 1 to 6
    int64_t FIELD(rune_id, 3);  // 0 empties the socket
};

// The reply: the character after it.
struct RuneMountResponse {
    MESSAGE(RuneMountResponse);
    ResultCode FIELD(result, 1);
    Optional<Character> FIELD(char_, 2);
    Optional<Rune> FIELD(mounted, 3);
    Optional<Rune> FIELD(unmounted, 4);
    int64_t FIELD(inven_rev, 5);
};

// Awakens a rune by consuming another.
struct RuneAwakenRequest {
    MESSAGE(RuneAwakenRequest);
    POSTED_TO("api/rune/awaken", RuneAwakenResponse);
    int64_t FIELD(target, 1);
    int64_t FIELD(victim, 2);
    int FIELD(want, 3);
};

// The reply: the rune after it.
struct RuneAwakenResponse {
    MESSAGE(RuneAwakenResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(consumed, 2);
    Optional<Rune> FIELD(rune, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
    Optional<QuestDelta> FIELD(quest, 5);
};

// Raises a rune's enchant level by one.
struct RuneEnchantRequest {
    MESSAGE(RuneEnchantRequest);
    POSTED_TO("api/rune/enchant", RuneEnchantResponse);
    int64_t FIELD(target, 1);
    int FIELD(want, 2);
    int64_t FIELD(need_gold, 3);
    int FIELD(need_point, 4);
};

// The reply: the rune after it.
struct RuneEnchantResponse {
    MESSAGE(RuneEnchantResponse);
    ResultCode FIELD(result, 1);
    Optional<Rune> FIELD(rune, 2);
    int FIELD(point, 3);
    int64_t FIELD(gold, 4);
    int64_t FIELD(inven_rev, 5);
    Optional<EventMissionDelta> FIELD(event_mission, 6);
    Optional<QuestDelta> FIELD(quest, 7);
};

// Turns runes into rune points.
struct RuneRecycleRequest {
    MESSAGE(RuneRecycleRequest);
    POSTED_TO("api/rune/recycle", RuneRecycleResponse);
    std::vector<int64_t> FIELD(ids, 1);
};

// The reply: what was removed, and the points now held.
struct RuneRecycleResponse {
    MESSAGE(RuneRecycleResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(removed, 2);
    int FIELD(point, 3);
};

// Locks and unlocks runes.
struct RuneLockRequest {
    // The new lock of one rune.
    struct Param {
        MESSAGE(Param);
        int64_t FIELD(id, 1);
        bool FIELD(locked, 2);
    };

    MESSAGE(RuneLockRequest);
    POSTED_TO("api/rune/lock", RuneLockResponse);
    std::vector<Param> FIELD(params_, 1);
};

// The reply: the inventory's new revision.
struct RuneLockResponse {
    MESSAGE(RuneLockResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(inven_rev, 2);
};

}  // namespace protos
