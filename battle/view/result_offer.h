// The ways on from the result of a battle, and what they take.
#pragma once

#include <cstdint>
#include <optional>

#include "base/enum.h"
#include "base/texts.h"

namespace GameData {
enum class COST_TYPE : int32_t;
enum class TutorialType : int32_t;
}  // namespace GameData

// What the main button does.
ENUM(GoToType, NEXT, RETRY, LOBBY);

// Which buttons a result offers.
struct ResultOffer {
    // To the mode's own screen, to the lobby, and the same battle again.
    bool leave = true;
    bool lobby = true;
    bool retry = false;
    // The words on the main button, if there is one, and what it does.
    std::optional<UiText> main_label{};
    GoToType main_action = GoToType::NEXT;
    bool top_bar = true;
    // What the back key does. With none it leaves.
    std::optional<GoToType> back_action{};
    // A tutorial that leads on.
    std::optional<GameData::TutorialType> lesson{};
};

// Entries to a battle: those left, and the most that are given.
struct BattleTickets {
    GameData::COST_TYPE kind{};
    int count = 0;
    int limit = 0;
    // They return one by one, the next in so many seconds; 0 while none is missing.
    std::optional<int> next_in{};
};
