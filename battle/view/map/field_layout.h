// Where the cells of the battlefield lie. The tiles, their marks and the party editor's cells all go by this.
#pragma once

#include "data/npoint.h"
#include "platform/math/vector.h"

namespace FieldLayout {

constexpr int CELL_COUNT = GRID_COLUMNS * GRID_ROWS;
// The room of one cell, in world units.
constexpr Vec2 CELL_SIZE{1.5f, 1.4f};

// Cells are counted column by column: 0 to 14 are the allies', 15 to 29 the enemies'.
constexpr int IndexOf(NPoint point) {
    return point.X * GRID_ROWS + point.Y;
}

constexpr NPoint PointOf(int index) {
    return {index / GRID_ROWS, index % GRID_ROWS};
}

// Where the feet of a figure stand, before the grid is widened for a wide screen. Row 0 is in front; each further row
// is higher, one unit deeper and nearer to the middle, so that nobody stands right behind another.
constexpr Vec3 PlaceOf(NPoint point) {
    constexpr float FRONT_Y = -2.7f;
    constexpr float GAP_BETWEEN_SIDES = 1;
    constexpr float SLANT = 0.42f;
    const float column = point.X - (GRID_COLUMNS - 1) / 2.0f;
    const float outward = GAP_BETWEEN_SIDES / 2 + SLANT * (1 - point.Y);
    const float x = column * CELL_SIZE.x + (column < 0 ? -outward : outward);
    return {x, FRONT_Y + point.Y * CELL_SIZE.y, static_cast<float>(point.Y)};
}

}  // namespace FieldLayout
