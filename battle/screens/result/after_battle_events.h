// What a won battle has set off.
#pragma once

#include <optional>

#include "data/item_info.h"
#include "platform/routine/routine.h"
#include "protocol/deltas.h"

namespace GameData {
enum class DataDungeonType : int32_t;
}
namespace protos {
struct DungeonExitResponse;
}

// The pop-ups that follow a result, noted while it is filled and shown in the order of these fields.
struct AfterBattleEvents {
    struct FirstClear {
        ItemInfo reward;
        int exp = 0;
    };

    // It also notes on the device a difficulty that has opened.
    static AfterBattleEvents OfStage(bool is_win, const protos::DungeonExitResponse& reply);
    static AfterBattleEvents OfRaid();

    // Drops among which there are characters to reveal.
    std::optional<protos::InventoryDelta> new_characters;
    std::optional<FirstClear> first_clear;
    std::optional<GameData::DataDungeonType> new_difficulty;
    bool opens_content = false;
    std::optional<protos::ExpDelta> level_up;
    bool offers_review = false;
};

// Shows each and waits until it is closed. A series that goes on shows no new level.
Routine Present(AfterBattleEvents events);
