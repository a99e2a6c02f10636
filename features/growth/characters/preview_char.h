// Characters that are only looked at.
#pragma once

#include <cstdint>

#include "state/characters/char_info.h"

// Which character of a number is meant: an owned one, or a made-up one that has not grown at all, or fully.
ENUM(ReadFrom, HAVE_CHAR, NEW_CHAR_MIN, NEW_CHAR_MAX);

// None for a number or an instance that doesn't exist.
CharRef CharToPreview(int char_id, ReadFrom from, int64_t inst_id = 0);
