// What the other rooms may ask of growth and the inventory.
#pragma once

#include <cstdint>

namespace GameData {
enum class ContentsType : int32_t;
}

namespace Growth {

// Opens the inventory on the tab of a content.
void OpenInventory(GameData::ContentsType content);
// Opens the screen on which soulstones are combined.
void OpenCombine();

}  // namespace Growth
