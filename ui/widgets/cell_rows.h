// For the lists whose rows hold several entries side by side, each in a cell.
#pragma once

#include <utility>
#include <vector>

#include "ui/nodes.h"

// The rows that so many entries take.
constexpr size_t RowsFor(size_t entries, size_t per_row) {
    return (entries + per_row - 1) / per_row;
}

// Calls `draw(cell, entry)` for those cells of a row that have one of so many entries, and hides the others.
template <class Cell, class Draw>
void DrawCells(const std::vector<Ref<Cell>>& cells, int row, size_t entries, Draw draw) {
    int entry = row * static_cast<int>(cells.size());
    for (Cell* cell : cells) {
        const bool exists = std::cmp_less(entry, entries);
        SetShown(cell, exists);
        if (exists) draw(*cell, entry);
        ++entry;
    }
}
