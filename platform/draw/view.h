// How a camera sees the world at one moment.
#pragma once

#include "base/numbers.h"
#include "platform/draw/image.h"
#include "platform/math/matrix.h"
#include "platform/math/rect.h"

// The map between the world and the pixels of one target. Points on the target have x and y in pixels from its bottom
// left corner, and z is the depth in front of the camera. What was drawn through an equal view need not be placed anew.
struct View {
    // A perspective camera shows nothing nearer than this.
    static constexpr float NEAREST_DEPTH = 0.01f;

    // From the world into the camera's own space, and back.
    Matrix to_camera;
    Matrix to_world;
    // The camera's part of the target, in whole pixels.
    Rect viewport;
    int target_height = 0;
    // How many pixels a world unit covers; with perspective, at a depth of 1.
    Vec2 pixels_per_unit;
    bool has_perspective = false;
    bool inverts_faces = false;

    bool operator==(const View&) const = default;

    // The viewport as the canvas counts, from the top left.
    PixelRect Area() const {
        return {Truncate(viewport.x), Truncate(target_height - viewport.Top()), Truncate(viewport.width),
                Truncate(viewport.height)};
    }

    // The same view onto a target that is no larger than the viewport.
    View Alone() const {
        View alone = *this;
        alone.viewport.x = alone.viewport.y = 0;
        alone.target_height = Truncate(viewport.height);
        return alone;
    }

    Vec3 ToPixels(Vec3 world) const {
        const Vec3 seen = to_camera.Point(world);
        Vec2 offset = seen.XY() * pixels_per_unit;
        if (has_perspective && seen.z != 0) offset = offset / seen.z;
        return Vec3(viewport.Center() + offset, seen.z);
    }

    Vec3 FromPixels(Vec3 pixels) const {
        const Vec2 offset = (pixels.XY() - viewport.Center()) * (has_perspective ? pixels.z : 1);
        return to_world.Point({offset.x / pixels_per_unit.x, offset.y / pixels_per_unit.y, pixels.z});
    }
};
