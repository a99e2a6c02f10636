// Seeding and sampling of the battle's generator.
#include "battle/engine/battle_random.h"

#include <cstdlib>
#include <stdexcept>

namespace BattleEngine {
namespace {

constexpr int32_t MBIG = 2147483647;
constexpr int32_t MSEED = 161803398;
constexpr int LAST_ENTRY = 55;

// a - b, lifted by MBIG when it is negative. Large seeds make both steps wrap.
int32_t Subtract(int32_t a, int32_t b) {
    uint32_t difference = static_cast<uint32_t>(a) - static_cast<uint32_t>(b);
    if (static_cast<int32_t>(difference) < 0) difference += MBIG;
    return static_cast<int32_t>(difference);
}

int Following(int entry) {
    return entry == LAST_ENTRY ? 1 : entry + 1;
}

}  // namespace

BattleRandom::BattleRandom(int seed) {
    int32_t mj = MSEED - (seed == INT32_MIN ? MBIG : std::abs(seed));
    int32_t mk = 1;
    m_table[LAST_ENTRY] = mj;
    for (int i = 1; i < LAST_ENTRY; ++i) {
        const int entry = 21 * i % LAST_ENTRY;
        m_table[entry] = mk;
        mk = Subtract(mj, mk);
        mj = m_table[entry];
    }
    for (int pass = 0; pass < 4; ++pass) {
        for (int k = 1; k <= LAST_ENTRY; ++k) m_table[k] = Subtract(m_table[k], m_table[1 + (k + 30) % LAST_ENTRY]);
    }
}

double BattleRandom::NextDouble() {
    m_next = Following(m_next);
    m_next_partner = Following(m_next_partner);
    m_table[m_next] = Subtract(m_table[m_next], m_table[m_next_partner]);
    ++m_draw_count;
    return m_table[m_next] * (1.0 / MBIG);
}

int BattleRandom::Next(int start, int last) {
    if (last < start) throw std::invalid_argument("A random range ends before it starts");
    const int64_t span = int64_t{last} - start;
    if (span <= 1) return start;
    // The product lies within 33 bits, so neither conversion can overflow.
    return static_cast<int>(start + static_cast<int64_t>(NextDouble() * static_cast<double>(span)));
}

}  // namespace BattleEngine
