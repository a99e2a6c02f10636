/*
 * Tests single bits of a byte string, counting from its end.
 */
#include "protocol/save_points.h"

namespace protos {

bool HasSavePoint(const Optional<Bytes>& flags, int point) {
    if (!flags || point < 1 || point / 8 >= std::ssize(*flags)) return false;
    // Point 10 is bit 2 of the second-last byte.
    return (flags->rbegin()[point / 8] >> point % 8 & 1) != 0;
}

}  // namespace protos
