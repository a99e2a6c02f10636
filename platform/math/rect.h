// Rectangles.
#pragma once

#include <algorithm>

#include "platform/math/vector.h"

// An upright rectangle, told by its least corner and its size. Y runs upward, so that corner is the bottom left one.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static constexpr Rect FromCorners(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    static constexpr Rect Around(Vec2 center, Vec2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }

    bool operator==(const Rect&) const = default;

    constexpr float Left() const { return x; }
    constexpr float Bottom() const { return y; }
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vec2 Min() const { return {x, y}; }
    constexpr Vec2 Max() const { return {Right(), Top()}; }
    constexpr Vec2 Size() const { return {width, height}; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }

    // The edges count as inside.
    constexpr bool Contains(Vec2 point) const {
        return point.x >= x && point.x <= Right() && point.y >= y && point.y <= Top();
    }
    constexpr Rect Moved(Vec2 offset) const { return {x + offset.x, y + offset.y, width, height}; }
    // What both cover; empty when they lie apart.
    constexpr Rect Overlap(const Rect& other) const {
        return FromCorners({std::max(x, other.x), std::max(y, other.y)},
                           {std::min(Right(), other.Right()), std::min(Top(), other.Top())});
    }
    // The least rectangle that covers both.
    constexpr Rect Joined(const Rect& other) const {
        return FromCorners({std::min(x, other.x), std::min(y, other.y)},
                           {std::max(Right(), other.Right()), std::max(Top(), other.Top())});
    }
};
