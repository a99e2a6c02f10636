// Flat outlines with straight edges.
#pragma once

#include <span>

#include "platform/math/vector.h"

// Whether a point lies within the outline that runs through some corners and back to the first.
bool PolygonContains(std::span<const Vec2> corners, Vec2 point);
