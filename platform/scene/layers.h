// The layers that nodes stand on and cameras choose from.
#pragma once

#include <cstdint>
#include <string_view>

namespace Layers {

constexpr int COUNT = 32;
constexpr int NONE = -1;
constexpr int DEFAULT = 0;
constexpr int UI = 5;

// The bit of a layer in a camera's mask.
constexpr uint32_t Mask(int layer) {
    return layer >= 0 && layer < COUNT ? uint32_t{1} << layer : 0;
}

// Gives a layer its name. "Default" and "UI" have theirs from the start.
void SetName(int layer, std::string_view name);
// The number of a named layer, or NONE.
int Find(std::string_view name);

}  // namespace Layers
