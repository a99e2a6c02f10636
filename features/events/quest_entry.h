// A quest as a list shows it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/enums.h"
#include "data/item_info.h"
#include "protocol/event_ids.h"

// All that a row draws, by value: it stays good whatever a reply does to the player's records.
struct QuestEntry {
    // IDLE shows no state at all, as for the step of a package that is not bought.
    enum class State { UNDER_WAY, COLLECTABLE, DONE, LOCKED, IDLE };

    static constexpr State StateOf(bool is_collectable) {
        return is_collectable ? State::COLLECTABLE : State::UNDER_WAY;
    }
    bool IsCollectable() const { return state == State::COLLECTABLE; }

    int id = 0;
    // What a quest of the board counts.
    protos::QuestEventID event_id{};
    // The name of its clear term, by which the tables know its picture.
    std::string icon{};
    std::string name{};
    // Empty for a row of one line.
    std::string description{};
    // An empty item stands for none.
    std::vector<ItemInfo> rewards{};
    int64_t count = 0;
    int64_t goal = 0;
    State state = State::UNDER_WAY;
    bool shows_progress = true;
    // While it is under way it has a shortcut to `target`.
    bool can_move = false;
    GameData::ContentsType target = GameData::ContentsType::NONE;
};
