/*
 * Scales each float channel of a preset to a byte and prints the three as hex.
 */
#include "ui/color_preset.h"

#include <cstdio>

#include "base/numbers.h"

std::string ColorPreset::ConvertRGBToHex(ColorList color) {
    const Color preset = color == ColorList::GREEN ? green : white;
    const auto byte = [](float channel) { return RoundHalfEven(channel * 255); };
    // Six digits and the closing zero.
    char digits[7];
    std::snprintf(digits, sizeof digits, "%02X%02X%02X", byte(preset.r), byte(preset.g), byte(preset.b));
    return digits;
}
