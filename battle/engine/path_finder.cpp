// The marks of the grid's cells.
#include "battle/engine/path_finder.h"

namespace BattleEngine {

// Keeps one mark for each cell of the grid. The nodes are laid out once, column by column with y
// running fastest, and the other methods only change or read their marks. IndexOf counts on this
// order and checks no bounds, so look-ups by point ask Contains first. On a grid 4 high, {2, 1} is
// node 2 * 4 + 1 = 9.
PathFinder::PathFinder(int width, int height) : m_n_width(width), m_n_height(height) {
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) m_arr_nodes.push_back({.Location = {x, y}});
    }
}

void PathFinder::SetCustomBattleField(int battleFieldWidth, int battleFieldHeight) {
    // Integer division leaves an odd spare column on the right: a field 7 wide on a grid of 10
    // gets left 1 and covers columns 1 to 7.
    const int left = (m_n_width - battleFieldWidth) / 2;
    const int top = (m_n_height - battleFieldHeight) / 2;
    for (Node& node : m_arr_nodes) {
        const NPoint cell = node.Location;
        const bool is_inside =
            cell.X >= left && cell.X < left + battleFieldWidth && cell.Y >= top && cell.Y < top + battleFieldHeight;
        if (!is_inside) node.IsWalkable = false;
    }
}

void PathFinder::ChangeWalkable(NPoint nodePoint, bool isWalkable) {
    if (Contains(nodePoint)) m_arr_nodes[IndexOf(nodePoint)].IsWalkable = isWalkable;
}

bool PathFinder::IsWalkablAt(NPoint point) const {
    return Contains(point) && m_arr_nodes[IndexOf(point)].IsWalkable;
}

void PathFinder::ResetNodes() {
    for (Node& node : m_arr_nodes) node.IsWalkable = true;
}

bool PathFinder::Contains(NPoint point) const {
    return point.X >= 0 && point.X < m_n_width && point.Y >= 0 && point.Y < m_n_height;
}

}  // namespace BattleEngine
