// Turns in space.
#pragma once

#include <numbers>

#include "platform/math/vector.h"

constexpr float RADIANS_PER_DEGREE = std::numbers::pi_v<float> / 180;

// A unit quaternion; the default turns nothing. Angles are in degrees, and a positive one about z takes x towards y.
struct Rotation {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    // Turns about z first, then about x, then about y.
    static Rotation FromAngles(Vec3 degrees);
    static Rotation About(Vec3 axis, float degrees);
    // Points the z axis along `forward`, with the y axis as near to `up` as it can be.
    static Rotation Looking(Vec3 forward, Vec3 up = {0, 1, 0});
    // The rotation at a share of the shortest way between two.
    static Rotation Between(Rotation from, Rotation to, float share);

    bool operator==(const Rotation&) const = default;
    // First `inner`, then this one.
    Rotation operator*(Rotation inner) const;
    Vec3 operator*(Vec3 point) const;

    Rotation Inverse() const { return {-x, -y, -z, w}; }
    // The same turn at length one. Four zeros mean no rotation.
    Rotation Normalized() const;
    // The angles that FromAngles takes, each from 0 up to 360.
    Vec3 Angles() const;
};
