// The crusade: a run of steps, each a choice among hidden cards, through which health and mana carry over.

#pragma once

#include "protocol/battle_summary.h"
#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/party.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// A run. It travels in its parts, never whole.
struct CrusadeState {
    // What a card turns out to be.
    NESTED_ENUM(Card, Hidden, EncounterFiend, EncounterUser, LootNormalBox, Heal, LootWatchPoint, Mana, LootSpecialBox,
                Clear = 20, LootWatchNormalBox = 30);

    // The health of one character.
    struct CharHealth {
        MESSAGE(CharHealth);
        int64_t FIELD(char_id, 1);
        int FIELD(char_no, 2);
        double FIELD(health, 3);  // from 0, dead, to 1, unhurt
    };

    // The health of one side. A character that is not listed is unhurt.
    struct Party {
        MESSAGE(Party);
        std::vector<CharHealth> FIELD(char_health, 1);
    };

    // The player's side of the run.
    struct User {
        MESSAGE(User);
        int FIELD(mana, 1);
        Optional<Party> FIELD(party, 2);
        int FIELD(watch_point, 3);
        std::vector<int64_t> FIELD(boring, 4);
    };

    // One step, with the cards that it offers.
    struct Step {
        MESSAGE(Step);
        int FIELD(nth, 1);  // from 1
        bool FIELD(finished, 2);
        std::vector<Card> FIELD(cards, 3);
        int FIELD(selected_card, 4);  // a position in `cards`, -1 for none; absent on the wire means 0
        std::vector<ArenaUser> FIELD(opponents, 5);
        bool FIELD(more_lootable, 8);
    };

    // How often one kind of card was chosen.
    struct CardSelection {
        MESSAGE(CardSelection);
        Card FIELD(card, 1);
        int FIELD(num_selected, 2);
    };

    // What the run has seen so far.
    struct Statistics {
        MESSAGE(Statistics);
        std::vector<CardSelection> FIELD(card_selected, 1);
        int FIELD(more_looted, 2);
    };

    MESSAGE(CrusadeState);
    Optional<User> FIELD(user, 1);
    Optional<Step> FIELD(step, 2);
    Optional<Statistics> FIELD(stat, 3);
};

// Asks how today's run stands.
struct CrusadeInfoRequest {
    MESSAGE(CrusadeInfoRequest);
    POSTED_TO("api/crusade/info", CrusadeInfoResponse);
};

// The reply: the player's side of the run, absent before it has begun.
struct CrusadeInfoResponse {
    MESSAGE(CrusadeInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(when, 2);
    bool FIELD(clear, 3);
    Optional<CrusadeState::User> FIELD(user, 4);
};

// Enters the run, or moves on in it.
struct CrusadeContinueRequest {
    MESSAGE(CrusadeContinueRequest);
    POSTED_TO("api/crusade/continue", CrusadeContinueResponse);
};

// The reply: the current step.
struct CrusadeContinueResponse {
    MESSAGE(CrusadeContinueResponse);
    ResultCode FIELD(result, 1);
    Optional<CrusadeState::Step> FIELD(step, 2);
    Optional<QuestDelta> FIELD(quest, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

// Turns one card over.
struct CrusadeSelectCardRequest {
    MESSAGE(CrusadeSelectCardRequest);
    POSTED_TO("api/crusade/select/card", CrusadeSelectCardResponse);
    int FIELD(card, 1);  // a position in the step's `cards`
};

// The reply: what the card was and did.
struct CrusadeSelectCardResponse {
    MESSAGE(CrusadeSelectCardResponse);
    ResultCode FIELD(result, 1);
    Optional<CrusadeState::Step> FIELD(step, 2);
    Optional<InventoryDelta> FIELD(drops, 3);
    int FIELD(watch_point, 4);
    Optional<CrusadeState::Party> FIELD(party, 5);
    bool FIELD(hot_time, 7);
    Optional<EventMissionDelta> FIELD(event_mission, 8);
    int FIELD(mana, 9);  // 0 leaves the run's mana as it is
    Optional<QuestDelta> FIELD(quest, 10);
    double FIELD(param, 11);  // the size of the card's effect
};

// No path: chooses an opponent.
struct CrusadeSelectOpponentRequest {
    MESSAGE(CrusadeSelectOpponentRequest);
    int FIELD(opponent, 1);
};

// The reply: whether the choice was taken.
struct CrusadeSelectOpponentResponse {
    MESSAGE(CrusadeSelectOpponentResponse);
    ResultCode FIELD(result, 1);
};

// Reports a won battle.
struct CrusadeBattleReportRequest {
    MESSAGE(CrusadeBattleReportRequest);
    POSTED_TO("api/crusade/battle", CrusadeBattleReportResponse);
    bool FIELD(win, 1);
    int FIELD(mana, 2);
    Optional<CrusadeState::Party> FIELD(user_party, 3);  // those whose health changed
    Optional<CrusadeState::Party> FIELD(opponent_party, 4);
    Optional<BattleSummary> FIELD(summary, 5);
    int FIELD(opponent, 6);  // a position in the step's `opponents`
};

// The reply: the rewards.
struct CrusadeBattleReportResponse {
    MESSAGE(CrusadeBattleReportResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int FIELD(watch_point, 3);
    bool FIELD(hot_timed, 4);
};

// Buys a step's extra loot for diamonds.
struct CrusadeMoreLootRequest {
    MESSAGE(CrusadeMoreLootRequest);
    POSTED_TO("api/crusade/more", CrusadeMoreLootResponse);
    int FIELD(dia, 1);
    int FIELD(has_dia, 2);
};

// The reply: the loot and the diamonds left.
struct CrusadeMoreLootResponse {
    MESSAGE(CrusadeMoreLootResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int FIELD(dia, 3);
    bool FIELD(hot_timed, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

}  // namespace protos
