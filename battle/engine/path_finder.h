// The grid of the battle field.
#pragma once

#include <vector>

#include "battle/engine/battle_types.h"

namespace BattleEngine {

// One cell of the grid.
struct Node {
    NPoint Location;
    bool IsWalkable = true;
};

// Marks the cells on which characters stand, and mirrors formations from one side to the other. No battle rule reads
// the marks: targeting goes by the characters' own positions.
class PathFinder {
public:
    PathFinder(int width, int height);

    // Blocks every cell outside a centred field of this size.
    void SetCustomBattleField(int battleFieldWidth, int battleFieldHeight);

    // Sets the mark of a cell. A point outside the grid is ignored.
    void ChangeWalkable(NPoint nodePoint, bool isWalkable);

    // Whether the cell is free. Nothing outside the grid is.
    bool IsWalkablAt(NPoint point) const;

    // Frees every cell.
    void ResetNodes();
    void Close() { ResetNodes(); }

    // Moves the point to the same cell of the other side.
    void ReversePoint(NPoint& org_point) const { org_point.X = m_n_width - org_point.X - 1; }

private:
    bool Contains(NPoint point) const;
    int IndexOf(NPoint point) const { return point.X * m_n_height + point.Y; }

    int m_n_width;
    int m_n_height;
    std::vector<Node> m_arr_nodes;
};

}  // namespace BattleEngine
