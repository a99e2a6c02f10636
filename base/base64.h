// Base64 in the standard alphabet of RFC 4648.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Base64 {

// The bytes as one line of Base64, filled up with "=".
std::string Encode(std::string_view bytes);

// The bytes of a Base64 text, or none when it is not Base64. Blanks and line breaks are skipped.
std::optional<std::string> Decode(std::string_view text);

}  // namespace Base64
