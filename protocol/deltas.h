// What a request changed, as the replies of all families report it: differences, never totals.

#pragma once

#include "protocol/common.h"
#include "protocol/event_ids.h"
#include "protocol/wire/message.h"

namespace protos {

// The change in what the player owns.
struct InventoryDelta {
    // A character gained.
    struct Summon {
        MESSAGE(Summon);
        int FIELD(char_no, 1);
        int64_t FIELD(char_id, 2);
        bool FIELD(locked, 3);
        int FIELD(star, 4);
        int FIELD(level, 5);
        int FIELD(exp, 6);
    };

    // The new state of a resource whose points expire.
    struct TimeLimitResource {
        MESSAGE(TimeLimitResource);
        Optional<Item> FIELD(item, 1);
        int FIELD(before, 2);
        int FIELD(after, 3);
        Optional<Timestamp> FIELD(expired_at, 4);
    };

    // A new reading of stamina or of a ticket.
    struct StaminaOrTicket {
        MESSAGE(StaminaOrTicket);
        std::string FIELD(item_id, 1);
        Optional<Stamina> FIELD(stamina, 2);
    };

    MESSAGE(InventoryDelta);
    // Of the inventory after the change: the one that was told last, or the next. A wider step tells the client that it
    // has missed a change, and 0 tells nothing. In the replies to locks and runes it is called `inven_rev`.
    int64_t FIELD(revision, 1);
    std::vector<Item> FIELD(item_added, 2);  // currencies too
    std::vector<Item> FIELD(item_removed, 3);
    std::vector<Summon> FIELD(char_added, 4);
    std::vector<int64_t> FIELD(char_removed, 5);
    std::vector<Rune> FIELD(rune_added, 7);
    std::vector<int64_t> FIELD(rune_removed, 8);
    std::vector<TimeLimitResource> FIELD(tl_addremoved, 9);
    std::vector<StaminaOrTicket> FIELD(stamina_or_tickets, 10);
};

// The change in the account's experience.
struct ExpDelta {
    MESSAGE(ExpDelta);
    int64_t FIELD(exp_before, 1);
    int FIELD(lv_before, 2);
    int64_t FIELD(exp_after, 3);
    int FIELD(lv_after, 4);
    int64_t FIELD(exp_earn, 5);
    Optional<Stamina> FIELD(stamina, 6);  // a new level refills it
};

// The experience that one member of a party gained.
struct CharacterExpUpVerbose {
    MESSAGE(CharacterExpUpVerbose);
    Optional<Character> FIELD(char_, 1);  // after the gain
    int FIELD(base, 2);
    int FIELD(bonus, 3);
    int FIELD(first_clear, 4);
};

// A change of a character, none of whose fields the client knows.
struct CharacterDelta {
    MESSAGE(CharacterDelta);
};

// Progress of the player's quests.
struct QuestDelta {
    // By how much the counter of one deed grew.
    struct Count {
        MESSAGE(Count);
        QuestEventID FIELD(event_, 1);
        int64_t FIELD(count, 2);
    };

    MESSAGE(QuestDelta);
    std::vector<Count> FIELD(count, 1);
    std::vector<int> FIELD(daily_cleared, 2);
    std::vector<int> FIELD(weekly_cleared, 3);
    std::vector<int> FIELD(main_cleared, 4);
};

// Progress of event missions and festivals.
struct EventMissionDelta {
    // How a count stands to the progress made before.
    NESTED_ENUM(CountType, COUNTER_ADD, COUNTER_MAX);

    // The progress of one deed in one event.
    struct Count {
        MESSAGE(Count);
        int FIELD(schedule_id, 1);
        EventClearTermID FIELD(event, 2);
        int64_t FIELD(count, 3);
        CountType FIELD(count_type, 4);
    };

    MESSAGE(EventMissionDelta);
    std::vector<Count> FIELD(count, 1);
};

// Progress of the guild quests.
struct GuildQuestDelta {
    // By how much the counter of one deed grew.
    struct Count {
        MESSAGE(Count);
        GuildEventID FIELD(event, 1);
        int FIELD(count, 2);
    };

    MESSAGE(GuildQuestDelta);
    std::vector<Count> FIELD(count, 1);
    std::vector<int> FIELD(cleared, 2);
};

}  // namespace protos
