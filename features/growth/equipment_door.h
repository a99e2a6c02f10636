// What the other rooms may ask of the growth of artifacts and runes.
#pragma once

#include <functional>

#include "state/char_info.h"

namespace Growth {

// What a thing gains: levels, or else an artifact its stars and a rune its awakenings.
enum class Gain { LEVEL, GRADE };

// Each opens a pop-up for what a character wears, and calls `on_changed` when that has changed it. Sockets count from
// 0.
void GrowArtifact(CharRef character, GameData::ArtifactType type, Gain gain, std::function<void()> on_changed);
void FuseArtifact(CharRef character, GameData::ArtifactType type, std::function<void()> on_changed);
void GrowRune(CharRef character, int socket, Gain gain, std::function<void()> on_changed);
// `on_set` is called with each socket of a set that has just come to two runes or to four.
void EquipRune(CharRef character, int socket, std::function<void()> on_changed, std::function<void(int)> on_set);
// Lists what every set of runes gives.
void ShowRuneSets();

}  // namespace Growth
