/*
 * Builds each shape as a distance function together with a box that encloses it. The functions
 * capture their numbers and points by value, so a shape outlives the arguments it was made from.
 * Polygons, and the stars made through them, share one measure with lines, the distance to a chain
 * of segments; a polygon then adds the sign for its inside. Rounding and thickness come from
 * subtracting a length from the distance, which moves the edge outward, so the bounds grow by the
 * same length.
 */
#include "content/packer/shape.h"

#include <algorithm>
#include <cmath>

#include "platform/math/polygon.h"
#include "platform/math/rotation.h"

namespace {

// The direction for an angle clockwise from the top, with y running down: 0 gives (0, -1) and 90
// gives (1, 0).
Vec2 Toward(float degrees) {
    return {std::sin(degrees * RADIANS_PER_DEGREE), -std::cos(degrees * RADIANS_PER_DEGREE)};
}

Rect BoundsOf(const std::vector<Vec2>& points, float margin) {
    const Vec2 size(2 * margin, 2 * margin);
    Rect bounds = Rect::Around(points.front(), size);
    for (const Vec2 point : points) bounds = bounds.Joined(Rect::Around(point, size));
    return bounds;
}

// Needs at least one point; a single one gives the plain distance to it.
float DistanceToLine(Vec2 point, const std::vector<Vec2>& line) {
    float nearest = (point - line.front()).Length();
    for (size_t i = 1; i < line.size(); ++i) {
        const Vec2 along = line[i] - line[i - 1];
        // A repeated point has no direction and would divide by zero below. Its distance is
        // already covered by the point before it.
        if (along == Vec2()) continue;
        // Held to 0 and 1 so that the nearest place stays on the segment: from (0, 0) to (4, 0),
        // the point (5, 3) has a share of 1.25, which becomes 1.
        const float share = std::clamp(Dot(point - line[i - 1], along) / Dot(along, along), 0.0f, 1.0f);
        nearest = std::min(nearest, (point - line[i - 1] - along * share).Length());
    }
    return nearest;
}

}  // namespace

Shape Shape::Box(Rect area, float corner_radius) {
    // No more than half the shorter side, or the corners would overlap: a 40x20 box with radius 30
    // gets 10.
    const float radius = std::min({corner_radius, area.width / 2, area.height / 2});
    const auto distance = [=](Vec2 point) {
        // Both count from the rectangle between the corners' centers. In a 100x50 box with radius
        // 10, the middle of the right edge has x = 10 and y = -15, so the distance is 10 + 0 - 10
        // = 0. The box's center has -40 and -15, which gives -25.
        const float x = std::abs(point.x - area.Center().x) - area.width / 2 + radius;
        const float y = std::abs(point.y - area.Center().y) - area.height / 2 + radius;
        return Vec2(std::max(x, 0.0f), std::max(y, 0.0f)).Length() + std::min(std::max(x, y), 0.0f) - radius;
    };
    return {distance, area};
}

Shape Shape::Ellipse(Vec2 center, Vec2 radii) {
    const Vec2 shrink(1 / radii.x, 1 / radii.y);
    // Exact for a circle, and near the edge close enough for any other.
    const auto distance = [=](Vec2 point) {
        const Vec2 on_unit_circle = (point - center) * shrink;
        const float reach = on_unit_circle.Length();
        // The center would divide zero by zero, so it gets its depth directly. For a circle of
        // radius 10, a point 15 away has a reach of 1.5, and 0.75 / 0.15 gives 5.
        return reach > 0 ? reach * (reach - 1) / (on_unit_circle * shrink).Length() : -std::min(radii.x, radii.y);
    };
    return {distance, Rect::Around(center, radii * 2)};
}

Shape Shape::Polygon(std::vector<Vec2> corners, float corner_radius) {
    // Closes the outline, or the edge from the last corner to the first would be missing from the
    // distance.
    corners.push_back(corners.front());
    const auto distance = [=](Vec2 point) {
        return DistanceToLine(point, corners) * (PolygonContains(corners, point) ? -1 : 1) - corner_radius;
    };
    return {distance, BoundsOf(corners, corner_radius)};
}

Shape Shape::Line(std::vector<Vec2> points, float width) {
    return {[=](Vec2 point) { return DistanceToLine(point, points) - width / 2; }, BoundsOf(points, width / 2)};
}

Shape Shape::Ring(Vec2 center, float radius, float width, float from_angle, float to_angle) {
    const auto distance = [=](Vec2 point) {
        const Vec2 offset = point - center;
        const float angle = std::atan2(offset.x, -offset.y) / RADIANS_PER_DEGREE;
        // Adding 720 keeps the dividend above zero, as fmod keeps its sign. A band over the top is
        // written with an end past 360: from 270 to 450, the angle 45 gives 495, then 135, which
        // is within the span of 180.
        const float past_start = std::fmod(angle - from_angle + 720, 360);
        if (past_start <= to_angle - from_angle) return std::abs(offset.Length() - radius) - width / 2;
        const auto to_end = [&](float degrees) { return (offset - Toward(degrees) * radius).Length(); };
        // Beyond the band, the nearer end point counts, which makes the ends round.
        return std::min(to_end(from_angle), to_end(to_angle)) - width / 2;
    };
    return {distance, BoundsOf({center}, radius + width / 2)};
}

Shape Shape::Star(Vec2 center, float outer_radius, float inner_radius, int tips, float corner_radius) {
    std::vector<Vec2> corners;
    for (int i = 0; i < 2 * tips; ++i) {
        // Even corners are tips and odd ones notches: five tips give ten corners, 36 degrees
        // apart.
        corners.push_back(center + Toward(180.0f * i / tips) * (i % 2 == 0 ? outer_radius : inner_radius));
    }
    return Polygon(corners, corner_radius);
}

Shape Shape::Outline(float width) const {
    // With a width of 4, the edge gives |0 + 2| - 2 = 0, a depth of 2 gives -2 and a depth of 4
    // gives 0 again. Nothing reaches past the old edge, so the bounds stay.
    return {[filled = distance, width](Vec2 point) { return std::abs(filled(point) + width / 2) - width / 2; }, bounds};
}
