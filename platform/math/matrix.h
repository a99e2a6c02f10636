// Maps from one space into another.
#pragma once

#include "platform/math/rotation.h"
#include "platform/math/vector.h"

// An affine map, told by where it takes the three axes and the origin. The default changes nothing.
struct Matrix {
    Vec3 x_axis{1, 0, 0};
    Vec3 y_axis{0, 1, 0};
    Vec3 z_axis{0, 0, 1};
    Vec3 origin;

    // Scales, then turns, then moves.
    static Matrix Placing(Vec3 position, Rotation rotation, Vec3 scale);

    bool operator==(const Matrix&) const = default;
    // First `inner`, then this one.
    Matrix operator*(const Matrix& inner) const {
        return {Direction(inner.x_axis), Direction(inner.y_axis), Direction(inner.z_axis), Point(inner.origin)};
    }

    Vec3 Point(Vec3 point) const { return Direction(point) + origin; }
    Vec3 Direction(Vec3 direction) const { return x_axis * direction.x + y_axis * direction.y + z_axis * direction.z; }
    // Negative for a map that mirrors.
    float Determinant() const { return Dot(x_axis, Cross(y_axis, z_axis)); }
    // The way back. An axis that was scaled to nothing comes back as zero.
    Matrix Inverse() const;
};
