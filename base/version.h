// Versions such as "1.0.18": numbers with points between them.
#pragma once

#include <cstddef>
#include <string_view>

namespace Version {

// How many parts the points cut a version into.
size_t PartCount(std::string_view version);

// The first run of two or more numbers with points between them, or the empty text.
std::string_view FindIn(std::string_view text);

// Whether both have `count` leading parts and these are the same as texts: "01" differs from "1".
bool SameLeadingParts(std::string_view a, std::string_view b, size_t count);

}  // namespace Version
