// A place on the battle grid.
#pragma once

#include <string>

#include "base/numbers.h"
#include "base/record.h"

// The grid has ten columns and three rows. The allies hold columns 0 to 4, the enemies 5 to 9.
inline constexpr int GRID_COLUMNS = 10;
inline constexpr int GRID_ROWS = 3;

// A column and a row of the battle grid, or an offset between two places. It is a value: copy it freely.
struct NPoint {
    RECORD(NPoint);

    constexpr NPoint() = default;
    constexpr NPoint(int x, int y) : X(x), Y(y) {}

    // The same place on the other side of the grid.
    constexpr NPoint Mirrored() const { return {WrapSub(GRID_COLUMNS - 1, X), Y}; }
    // Reads "(4, 1)".
    std::string ToString() const { return "(" + std::to_string(X) + ", " + std::to_string(Y) + ")"; }

    constexpr bool operator==(const NPoint& other) const { return X == other.X && Y == other.Y; }

    int FIELD(X);
    int FIELD(Y);
};
