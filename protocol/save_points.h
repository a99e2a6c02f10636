// The sets of tutorial and story save points, as they travel: one big-endian number, in which bit n stands for point n.

#pragma once

#include "base/field_table.h"
#include "base/optional.h"

namespace protos {

// Whether a point is passed. Points count from 1; those that the set is too short for are not passed.
bool HasSavePoint(const Optional<Bytes>& flags, int point);

}  // namespace protos
