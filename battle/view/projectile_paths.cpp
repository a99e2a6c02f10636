/*
 * Computes each path as a list of points that a tween can follow. The curved ones use Through,
 * which asks a function for the offset at steps 0 to steps - 1 and then adds the destination
 * itself, so they end there exactly, whatever the offsets did. The offsets join an even advance
 * and a sine wave; the random paths draw their numbers once, before the first point, so that one
 * path keeps one shape.
 */
#include "battle/view/projectile_paths.h"

#include <cmath>
#include <numbers>

#include "platform/device/random.h"

namespace ProjectilePaths {
namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr int STEPS = 10;
// Two whole waves need more points than one arch: 40 steps leave 20 for each.
constexpr int TWISTED_STEPS = 40;
// The height of a point whose wave would take it into the ground.
constexpr float SKIMMING = 0.1f;
constexpr float BOOMERANG_OVERSHOOT = 0.3f;

float GetDeltaLinear(float distance, int step, int order) {
    return distance / step * order;
}

// The angle is what all steps sweep together: PI over 10 steps reaches its top at order 5, where
// sin(PI / 2) = 1.
float GetDeltaSine(float angle, int step, int order, float mul = 1, float rand = 0) {
    return std::sin(angle / step * order + rand) * mul;
}

float AboveGround(float height) {
    return height > 0 ? height : SKIMMING;
}

// So many points, each at its offset from the source, and then the destination.
Path Through(Vec3 source, Vec3 destination, int steps, auto offset_of) {
    Path path;
    path.reserve(steps + 1);
    for (int i = 0; i < steps; ++i) path.push_back(source + offset_of(i));
    path.push_back(destination);
    return path;
}

Path Arch(Vec3 source, Vec3 destination, float phase) {
    return Through(source, destination, STEPS, [&](int i) {
        return (destination - source) / STEPS * i + Vec3(0, GetDeltaSine(PI, STEPS, i, 1, phase));
    });
}

}  // namespace

Path GetLinearPath(Vec3 source, Vec3 destination) {
    return {source, destination};
}

Path GetParabolaPath(Vec3 source, Vec3 destination) {
    return Arch(source, destination, 0);
}

Path GetReverseParabolaPath(Vec3 source, Vec3 destination) {
    return Arch(source, destination, PI);
}

Path GetParabolaPathRandom(Vec3 source, Vec3 destination) {
    const float side_phase = Random::Real(0, 2 * PI);
    const float height_phase = Random::Real(0, 2 * PI);
    // The last step, 9 of 10, has covered only 45% of the way; the rest is one straight leg.
    const Vec3 half = (destination - source) / 2;
    return Through(source, destination, STEPS, [&](int i) {
        const float wobble = GetDeltaSine(2 * PI, STEPS, i, 1, side_phase);
        return Vec3(GetDeltaLinear(half.x, STEPS, i) + wobble, AboveGround(GetDeltaSine(PI, STEPS, i, 1, height_phase)),
                    GetDeltaLinear(half.z, STEPS, i) + wobble);
    });
}

Path GetBoomerangPath(Vec3 source, Vec3 destination) {
    // The overshoot scales the destination's own x and z and keeps its height: (10, 1, 4) gives
    // (13, 1, 5.2).
    const Vec3 beyond = destination + destination * Vec3(BOOMERANG_OVERSHOOT, 0, BOOMERANG_OVERSHOOT);
    return {source, destination, beyond, beyond, source};
}

Path GetStingerPath(Vec3 source, Vec3 destination) {
    // Each axis draws for itself, and the factors touch the offsets only, so the destination that
    // Through adds stays as it is.
    const float along_x = Random::Whole(-1, 2);
    const float along_z = Random::Whole(-1, 2);
    return Through(source, destination, STEPS, [&](int i) {
        const float bulge = GetDeltaSine(PI, STEPS, i);
        return ((destination - source) / STEPS * i + Vec3(bulge, 0, bulge)) * Vec3(along_x, 1, along_z);
    });
}

Path GetTwistedPath(Vec3 source, Vec3 destination) {
    const float third = (destination.x - source.x) / 3;
    return Through(source, destination, TWISTED_STEPS, [&](int i) {
        return Vec3(GetDeltaLinear(third, TWISTED_STEPS, i) + GetDeltaSine(4 * PI, TWISTED_STEPS, i),
                    AboveGround(GetDeltaSine(PI, TWISTED_STEPS, i, 3)));
    });
}

}  // namespace ProjectilePaths
