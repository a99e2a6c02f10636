/*
 * Builds, joins and reads back rotations held as unit quaternions. FromAngles chains three turns
 * made by About, and Looking adds a roll to an aim made by FromAngles. Angles goes the other way:
 * it turns the three axes and reads the angles from where they end up. Inverse and the turning of
 * points count on length one, which Between restores with Normalized.
 */
#include "platform/math/rotation.h"

namespace {

float Dot(Rotation a, Rotation b) {
    return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
}

float Degrees(float radians) {
    const float degrees = radians / RADIANS_PER_DEGREE;
    // A tiny negative angle plus 360 can round to 360 itself, which fmod brings back to 0. An
    // angle of -90 becomes 270.
    return degrees < 0 ? std::fmod(degrees + 360, 360.0f) : degrees;
}

}  // namespace

Rotation Rotation::FromAngles(Vec3 degrees) {
    return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
}

Rotation Rotation::About(Vec3 axis, float degrees) {
    const float half = degrees * RADIANS_PER_DEGREE / 2;
    const Vec3 part = axis.Normalized() * std::sin(half);
    return {part.x, part.y, part.z, std::cos(half)};
}

Rotation Rotation::Looking(Vec3 forward, Vec3 up) {
    const float pitch = std::atan2(-forward.y, std::hypot(forward.x, forward.z));
    const float yaw = std::atan2(forward.x, forward.z);
    const Rotation aim = FromAngles(Vec3(pitch, yaw, 0) / RADIANS_PER_DEGREE);
    // Seen from the aim, the x and y of `up` show the roll that is still needed. When `up` lies
    // along the view both vanish, and the aim stays as it is.
    const Vec3 local_up = aim.Inverse() * up;
    if (local_up.XY().Length() < 1e-6f) return aim;
    return aim * About({0, 0, 1}, std::atan2(-local_up.x, local_up.y) / RADIANS_PER_DEGREE);
}

Rotation Rotation::Between(Rotation from, Rotation to, float share) {
    const float cosine = Dot(from, to);
    float a = 1 - share;
    float b = share;
    // Nearly equal rotations are mixed linearly, as the sines would be close to zero. Neither way
    // divides the weights by the whole angle's sine, because normalizing sets the length.
    if (std::abs(cosine) < 0.9999f) {
        const float angle = std::acos(std::abs(cosine));
        a = std::sin(a * angle);
        b = std::sin(b * angle);
    }
    // A quaternion and its negative are the same turn, so flipping one end takes the shorter way.
    if (cosine < 0) b = -b;
    return Rotation{from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b}
        .Normalized();
}

Rotation Rotation::operator*(Rotation inner) const {
    const Vec3 a(x, y, z), b(inner.x, inner.y, inner.z);
    const Vec3 part = b * w + a * inner.w + Cross(a, b);
    return {part.x, part.y, part.z, w * inner.w - Dot(a, b)};
}

Vec3 Rotation::operator*(Vec3 point) const {
    const Vec3 part(x, y, z);
    const Vec3 twice = Cross(part, point) * 2;
    return point + twice * w + Cross(part, twice);
}

Rotation Rotation::Normalized() const {
    const float square = Dot(*this, *this);
    if (std::abs(square - 1) < 1e-6f) return *this;
    if (!std::isnormal(square)) return {};
    const float length = std::sqrt(square);
    return {x / length, y / length, z / length, w / length};
}

Vec3 Rotation::Angles() const {
    const Vec3 right = *this * Vec3(1, 0, 0), up = *this * Vec3(0, 1, 0), forward = *this * Vec3(0, 0, 1);
    const float level = std::hypot(forward.x, forward.z);
    const float pitch = Degrees(std::atan2(-forward.y, level));
    // Looking straight up or down, the turns about y and z fall together.
    if (level < 1e-4f) return {pitch, Degrees(std::atan2(-right.z, right.x)), 0};
    return {pitch, Degrees(std::atan2(forward.x, forward.z)), Degrees(std::atan2(right.y, up.y))};
}
