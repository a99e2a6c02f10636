// A character's two artifacts: `arti` is 1 for the weapon and 2 for the armour. A reply's `gold` and `point` are
// balances, not differences.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Raises an artifact's level.
struct CharArtiLevelUpRequest {
    MESSAGE(CharArtiLevelUpRequest);
    POSTED_TO("api/arti/levelup", CharArtiLevelUpResponse);
    int64_t FIELD(char_id, 1);
    int FIELD(arti, 2);
    int FIELD(want, 3);
};

// The reply: the character after it.
struct CharArtiLevelUpResponse {
    MESSAGE(CharArtiLevelUpResponse);
    ResultCode FIELD(result, 1);
    Optional<Character> FIELD(updated, 2);
    Optional<InventoryDelta> FIELD(inven, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

// Gives an artifact a star.
struct CharArtiStarUpRequest {
    MESSAGE(CharArtiStarUpRequest);
    POSTED_TO("api/arti/starup", CharArtiStarUpResponse);
    int64_t FIELD(char_id, 1);
    int FIELD(arti, 2);
    int FIELD(want, 3);
};

// The reply: the character after it.
struct CharArtiStarUpResponse {
    MESSAGE(CharArtiStarUpResponse);
    ResultCode FIELD(result, 1);
    Optional<Character> FIELD(updated, 2);
    Optional<InventoryDelta> FIELD(inven, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

// Fills or empties a slot of an artifact.
struct CharArtiMountRequest {
    MESSAGE(CharArtiMountRequest);
    POSTED_TO("api/arti/mount", CharArtiMountResponse);
    int64_t FIELD(char_id, 1);
    int FIELD(arti, 2);
    int FIELD(slot_no, 3);  // 1 to 6
    std::string FIELD(item_old, 4);
    std::string FIELD(item_new, 5);  // empty to empty the slot
    int64_t FIELD(gold, 6);
    int64_t FIELD(has, 7);
};

// The reply: the character after it.
struct CharArtiMountResponse {
    MESSAGE(CharArtiMountResponse);
    ResultCode FIELD(result, 1);
    Optional<Character> FIELD(mounted, 2);
    Optional<InventoryDelta> FIELD(inven, 3);
    int64_t FIELD(gold, 4);
};

// Turns artifact items into artifact points.
struct CharArtiRecycleRequest {
    // One kind of item to recycle.
    struct Param {
        MESSAGE(Param);
        std::string FIELD(item_id, 1);
        int FIELD(howmany, 2);
        int FIELD(has, 3);
    };

    MESSAGE(CharArtiRecycleRequest);
    POSTED_TO("api/arti/recycle", CharArtiRecycleResponse);
    std::vector<Param> FIELD(param_, 1);
};

// The reply: what was removed, and the points now held.
struct CharArtiRecycleResponse {
    MESSAGE(CharArtiRecycleResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(removed, 2);
    int FIELD(point, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

}  // namespace protos
