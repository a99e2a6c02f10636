// The points through which projectiles fly, in the world. All begin at the source; all but the boomerang's end at the
// destination. The random ones never draw from a battle's numbers.
#pragma once

#include <vector>

#include "platform/math/vector.h"

namespace ProjectilePaths {

using Path = std::vector<Vec3>;

Path GetLinearPath(Vec3 source, Vec3 destination);
// An arch one unit high, or a dip as deep.
Path GetParabolaPath(Vec3 source, Vec3 destination);
Path GetReverseParabolaPath(Vec3 source, Vec3 destination);
// Wobbles over the first half of the way, then darts to the destination.
Path GetParabolaPathRandom(Vec3 source, Vec3 destination);
// Through the destination to a point beyond it, which stands twice, and home again.
Path GetBoomerangPath(Vec3 source, Vec3 destination);
// Sets out towards the destination, away from it or not at all, by chance, and then strikes.
Path GetStingerPath(Vec3 source, Vec3 destination);
// Two loops over a high arch on the first third of the way. No skill flies it.
Path GetTwistedPath(Vec3 source, Vec3 destination);

}  // namespace ProjectilePaths
