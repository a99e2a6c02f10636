/*
 * Draws all numbers from one generator, which is seeded with system entropy at its first use; Seed
 * restarts it.
 */
#include "platform/device/random.h"

#include <cmath>
#include <random>

namespace Random {
namespace {

std::mt19937& Generator() {
    static std::mt19937 generator(std::random_device{}());
    return generator;
}

}  // namespace

float Real(float min, float max) {
    const double share = static_cast<double>(Generator()()) / static_cast<double>(std::mt19937::max());
    return static_cast<float>(std::lerp(double{min}, double{max}, share));
}

int Whole(int min, int limit) {
    // The distribution includes both bounds, hence the minus one: Whole(0, 6) gives 0 to 5.
    return limit > min ? std::uniform_int_distribution(min, limit - 1)(Generator()) : min;
}

void Seed(uint32_t seed) {
    Generator().seed(seed);
}

}  // namespace Random
