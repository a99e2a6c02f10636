// How runes grow, and which of the player's runes each screen lists.
#pragma once

#include <optional>
#include <vector>

#include "state/characters/char_info.h"
#include "state/characters/rune.h"

inline constexpr int MAX_RUNE_LEVEL = 9;
inline constexpr int MAX_RUNE_AWAKENING = 6;

// What a player has chosen to see of a list.
struct RuneFilter {
    GameData::RuneCategory sign = GameData::RuneCategory::ALL;
    RuneSortType order = RuneSortType::RARE_DESC;
    // From 1; 0 is any.
    int socket = 0;
};

// Whether a rune may be used up: it is neither worn nor locked.
bool IsSpare(const Own::Rune& rune);
// None for a rune that is free.
CharRef WearerOf(const Own::Rune& rune);
// The awakening that a rune reaches with a material. Without one it is the least that any would give.
int AwakeningWith(const Own::Rune& rune, const Own::Rune* material);
// How many runes of its sign a character has with this one in its socket.
int SetCountWith(const CharInfo& character, const Own::Rune& rune);

// The others of a rune's kind that are at the highest level, spare or not.
std::vector<RuneRef> TwinsOf(const Own::Rune& rune, const RuneFilter& filter = {});
// The runes that a character could wear instead of those that it does.
std::vector<RuneRef> CandidatesFor(const CharInfo& character, const RuneFilter& filter);
// The inventory's list. Its orders keep the runes of a socket together, the worn ones first.
std::vector<RuneRef> OwnedRunes(const RuneFilter& filter);
// The characters that wear any rune, the best first.
std::vector<CharRef> RuneWearers();
