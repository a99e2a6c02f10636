// Raising, recycling and locking owned characters. A reply's `gold` and `point` are balances, not differences.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Levels characters with potions.
struct CharExpUpRequest {
    // One character and the potions that it drinks.
    struct Param {
        MESSAGE(Param);
        int64_t FIELD(char_id, 1);
        std::vector<Item> FIELD(victim, 2);
    };

    MESSAGE(CharExpUpRequest);
    POSTED_TO("api/char/expup", CharExpUpResponse);
    std::vector<Param> FIELD(param_, 1);
    int64_t FIELD(gold, 2);  // the whole price
    int64_t FIELD(has, 3);
};

// The reply: the characters after it.
struct CharExpUpResponse {
    // How it went for one character.
    struct Verbose {
        MESSAGE(Verbose);
        Optional<Character> FIELD(char_, 1);
        int FIELD(quality, 2);                 // 0 ordinary, above it a special success
        std::vector<Item> FIELD(returned, 3);  // for show
    };

    MESSAGE(CharExpUpResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(inven, 2);
    std::vector<Verbose> FIELD(verbose, 3);
    int64_t FIELD(gold, 4);
    Optional<QuestDelta> FIELD(quest, 5);
    Optional<EventMissionDelta> FIELD(event_mission, 6);
};

// Gives a character a star by consuming others.
struct CharStarUpRequest {
    MESSAGE(CharStarUpRequest);
    POSTED_TO("api/char/starup", CharStarUpResponse);
    int64_t FIELD(char_id, 1);
    int FIELD(want, 2);
    std::vector<int64_t> FIELD(victims, 3);
};

// The reply: the character after it.
struct CharStarUpResponse {
    MESSAGE(CharStarUpResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(removed, 2);
    Optional<Character> FIELD(upgraded, 3);
    int64_t FIELD(gold, 4);
    Optional<QuestDelta> FIELD(quest, 5);
    Optional<EventMissionDelta> FIELD(event_mission, 6);
};

// Awakens a character.
struct CharAwakenRequest {
    // Whom to awaken, and with what: another character or a skill book.
    struct Param {
        MESSAGE(Param);
        int64_t FIELD(char_id, 1);
        int FIELD(want, 2);
        int64_t FIELD(victim, 3);
        std::string FIELD(item, 4);
    };

    MESSAGE(CharAwakenRequest);
    POSTED_TO("api/char/awaken", CharAwakenResponse);
    Optional<Param> FIELD(param_, 1);
};

// The reply: the character after it.
struct CharAwakenResponse {
    MESSAGE(CharAwakenResponse);
    ResultCode FIELD(result, 1);
    Optional<Character> FIELD(updated, 2);
    Optional<InventoryDelta> FIELD(inven, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

// Turns characters into character stones.
struct CharRecycleRequest {
    MESSAGE(CharRecycleRequest);
    POSTED_TO("api/char/recycle", CharRecycleResponse);
    std::vector<int64_t> FIELD(char_ids, 1);
};

// The reply: what was removed, and the stones now held.
struct CharRecycleResponse {
    MESSAGE(CharRecycleResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(inven, 2);
    int FIELD(point, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

// Locks and unlocks characters.
struct CharLockRequest {
    // The new lock of one character.
    struct Param {
        MESSAGE(Param);
        int64_t FIELD(char_id, 1);
        bool FIELD(locked, 2);
    };

    MESSAGE(CharLockRequest);
    POSTED_TO("api/char/lock", CharLockResponse);
    std::vector<Param> FIELD(param_, 1);
};

// The reply: the inventory's new revision.
struct CharLockResponse {
    MESSAGE(CharLockResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(inven_rev, 2);
};

// Asks which characters the player has ever gained.
struct CharGainsRequest {
    MESSAGE(CharGainsRequest);
    POSTED_TO("api/char/gains", CharGainsResponse);
};

// The reply: an entry for each kind.
struct CharGainsResponse {
    // How often one kind of character was gained.
    struct CharGains {
        MESSAGE(CharGains);
        int FIELD(no, 1);
        int FIELD(gains, 2);
    };

    MESSAGE(CharGainsResponse);
    ResultCode FIELD(result, 1);
    std::vector<CharGains> FIELD(chargains, 2);
};

}  // namespace protos
