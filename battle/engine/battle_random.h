// The one source of chance in a battle.
#pragma once

#include <array>
#include <cstdint>

namespace BattleEngine {

// Knuth's subtractive generator. The server and stored replays count on its exact sequence for a seed, so not a
// single step of it may change.
class BattleRandom {
public:
    // A seed and its negative give the same sequence.
    explicit BattleRandom(int seed);

    // The next sample, in [0, 1).
    double NextDouble();

    // A number in [start, last). Takes no sample when there is nothing to choose; throws when last < start.
    int Next(int start, int last);

    // How many samples have been taken.
    int DrawCount() const { return m_draw_count; }

private:
    std::array<int32_t, 56> m_table{};  // Entry 0 is not used.
    int m_next = 0;
    int m_next_partner = 31;
    int m_draw_count = 0;
};

}  // namespace BattleEngine
