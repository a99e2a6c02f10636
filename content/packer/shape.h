// The flat shapes that pictures are made of. Lengths are in pixels and count from the picture's top left corner.
#pragma once

#include <functional>
#include <vector>

#include "platform/math/rect.h"

// An area of the plane, told by each point's distance from its edge: below zero inside, above zero outside. That one
// number gives smooth edges, outlines and soft shadows alike.
struct Shape {
    static Shape Box(Rect area, float corner_radius);
    static Shape Ellipse(Vec2 center, Vec2 radii);
    // The corners are rounded outward.
    static Shape Polygon(std::vector<Vec2> corners, float corner_radius);
    // A line through all points, with round ends.
    static Shape Line(std::vector<Vec2> points, float width);
    // A band along a circle, between two angles in degrees that run clockwise from the top. Its ends are round.
    static Shape Ring(Vec2 center, float radius, float width, float from_angle, float to_angle);
    // One of its tips points up.
    static Shape Star(Vec2 center, float outer_radius, float inner_radius, int tips, float corner_radius);

    // The band of a width just inside the edge.
    Shape Outline(float width) const;

    std::function<float(Vec2)> distance;
    // Nothing of it lies outside this.
    Rect bounds;
};
