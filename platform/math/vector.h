// Points and directions in two and three dimensions. X runs right, y up, and z away from the viewer.
#pragma once

#include <cmath>

// A point, size or direction in a plane.
struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}

    bool operator==(const Vec2&) const = default;
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vec2 operator*(Vec2 other) const { return {x * other.x, y * other.y}; }
    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    constexpr Vec2& operator*=(float factor) { return *this = *this * factor; }

    float Length() const { return std::sqrt(x * x + y * y); }
    // The same direction at length one. Zero stays zero.
    Vec2 Normalized() const { return Length() > 0 ? *this / Length() : Vec2(); }
};

// A point, scale or direction in space.
struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr explicit Vec3(Vec2 plane, float z = 0) : x(plane.x), y(plane.y), z(z) {}
    // The same value on all three axes, as a scale has.
    static constexpr Vec3 All(float value) { return {value, value, value}; }

    bool operator==(const Vec3&) const = default;
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator+(Vec3 other) const { return {x + other.x, y + other.y, z + other.z}; }
    constexpr Vec3 operator-(Vec3 other) const { return {x - other.x, y - other.y, z - other.z}; }
    constexpr Vec3 operator*(Vec3 other) const { return {x * other.x, y * other.y, z * other.z}; }
    constexpr Vec3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vec3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }
    constexpr Vec3& operator+=(Vec3 other) { return *this = *this + other; }
    constexpr Vec3& operator-=(Vec3 other) { return *this = *this - other; }
    constexpr Vec3& operator*=(float factor) { return *this = *this * factor; }

    constexpr Vec2 XY() const { return {x, y}; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    // The same direction at length one. Zero stays zero.
    Vec3 Normalized() const { return Length() > 0 ? *this / Length() : Vec3(); }
};

constexpr float Dot(Vec2 a, Vec2 b) {
    return a.x * b.x + a.y * b.y;
}

constexpr float Dot(Vec3 a, Vec3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

constexpr Vec3 Cross(Vec3 a, Vec3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// The number, vector or colour at a share of the way. Shares 0 and 1 give the ends exactly; others may overshoot.
template <class T>
constexpr T Lerp(const T& from, const T& to, float share) {
    return from * (1 - share) + to * share;
}
