// The arithmetic of a list that shows its items three to a row.
#pragma once

#include <algorithm>
#include <cstddef>

namespace RowOfThree {

inline constexpr int SLOTS = 3;

// The rows that so many items need.
constexpr size_t RowsFor(size_t items) {
    return (items + SLOTS - 1) / SLOTS;
}
// The index of the item in a slot of a row.
constexpr int ItemAt(int row, int slot) {
    return row * SLOTS + slot;
}
// How many slots of a row are taken.
constexpr int SlotsTaken(int row, size_t items) {
    return std::clamp(static_cast<int>(items) - ItemAt(row, 0), 0, SLOTS);
}

}  // namespace RowOfThree
