// What the other rooms may ask of growth and the inventory.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "state/char_info.h"

namespace GameData {
enum class ContentsType : int32_t;
enum class RuneCategory : int32_t;
}  // namespace GameData

namespace Growth {

// Opens the inventory on the tab of a content.
void OpenInventory(GameData::ContentsType content);
// Each opens the screen on which a character gains levels, or a star. The function is called if it has, at the closing.
void LevelUp(CharRef character, std::function<void()> on_changed);
void StarUp(CharRef character, std::function<void()> on_changed);
// Opens the screen on which soulstones are combined.
void OpenCombine();
// Shows the runes that a dungeon drops, by their signs.
void ShowRuneDrops(const std::vector<GameData::RuneCategory>& signs);

}  // namespace Growth
