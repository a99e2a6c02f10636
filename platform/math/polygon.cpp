#include "platform/math/polygon.h"

// A point is inside when a line from it to the right crosses an odd number of edges.
bool PolygonContains(std::span<const Vec2> corners, Vec2 point) {
    bool inside = false;
    for (size_t index = 0; index < corners.size(); ++index) {
        const Vec2 from = corners[index];
        const Vec2 to = corners[(index + 1) % corners.size()];
        if ((from.y > point.y) == (to.y > point.y)) continue;
        if (point.x < Lerp(from.x, to.x, (point.y - from.y) / (to.y - from.y))) inside = !inside;
    }
    return inside;
}
