// What the figures and the map ask of the battle on show. They also serve screens without a battle, so every link has
// an answer for that.
#pragma once

#include <functional>

#include "data/battle_enums.h"

namespace BattleEngine {
class BeChar;
}

// The battle manager fills these in when it opens.
struct StageLinks {
    // Closing the platform layer puts all links back to their first answers.
    static StageLinks& Get();

    // The character of an instance id, or null.
    std::function<const BattleEngine::BeChar*(int inst_id)> find_char = [](int) { return nullptr; };
    // A character's place in the list of its side, or -1.
    std::function<int(const BattleEngine::BeChar&)> index_in_side = [](const BattleEngine::BeChar&) { return -1; };
    std::function<bool()> is_raid = [] { return false; };
    std::function<bool()> is_auto_battle = [] { return false; };
    // Switches the buff or the debuff icon of a character's HP bar, if it has one.
    std::function<void(int inst_id, bool is_debuff, bool on)> toggle_status_icon = [](int, bool, bool) {};

    // The player presses a character's tile, lets go, or drags off an ally's tile to fire its active skill.
    std::function<void(int index, BattleEngine::BE_CHAR_SIDE)> on_tile_pressed = [](int, BattleEngine::BE_CHAR_SIDE) {};
    std::function<void()> on_tile_released = [] {};
    std::function<void(int index)> on_dragged_off_tile = [](int) {};
};
