/*
 * Turns six or eight hex digits into a colour, and gives nothing for other text.
 */
#include "platform/math/color.h"

#include <charconv>

std::optional<Color> Color::FromHex(std::string_view digits) {
    if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
    uint32_t bits = 0;
    const char* end = digits.data() + digits.size();
    if (std::from_chars(digits.data(), end, bits, 16).ptr != end) return std::nullopt;
    // Six digits get full alpha: ff8000 becomes ff8000ff.
    if (digits.size() == 6) bits = bits << 8 | 0xff;
    return FromBytes(bits >> 24, bits >> 16 & 0xff, bits >> 8 & 0xff, bits & 0xff);
}
