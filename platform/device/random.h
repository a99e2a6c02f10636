// Random numbers for looks only. Battles never draw from them.
#pragma once

#include <cstdint>

namespace Random {

// A real from `min` to `max`, both included.
float Real(float min = 0, float max = 1);
// A whole number from `min` up to, but without, `limit`. An empty range gives `min`.
int Whole(int min, int limit);
// Makes the numbers that follow repeatable.
void Seed(uint32_t seed);

}  // namespace Random
