/*
 * Builds affine maps from position, rotation and scale, and finds their inverses.
 */
#include "platform/math/matrix.h"

namespace {

Vec3 Reciprocal(Vec3 axis) {
    const float square = Dot(axis, axis);
    return square > 0 ? axis / square : Vec3();
}

Matrix FromRows(Vec3 a, Vec3 b, Vec3 c) {
    return {{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}, {}};
}

}  // namespace

Matrix Matrix::Placing(Vec3 position, Rotation rotation, Vec3 scale) {
    const Vec3 x(scale.x, 0, 0), y(0, scale.y, 0), z(0, 0, scale.z);
    if (rotation == Rotation()) return {x, y, z, position};
    return {rotation * x, rotation * y, rotation * z, position};
}

Matrix Matrix::Inverse() const {
    const float volume = Determinant();
    // A flattened map has no volume to divide by, so each axis is then inverted alone: a length of
    // 2 becomes 0.5.
    Matrix inverse = std::isnormal(volume) ? FromRows(Cross(y_axis, z_axis) / volume, Cross(z_axis, x_axis) / volume,
                                                      Cross(x_axis, y_axis) / volume)
                                           : FromRows(Reciprocal(x_axis), Reciprocal(y_axis), Reciprocal(z_axis));
    // The old origin must come back to zero, so the inverse axes have to be ready first.
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}
