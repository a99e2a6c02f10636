#include "ui/color_preset.h"

#include <algorithm>
#include <cstdio>

#include "base/numbers.h"

std::string ColorPreset::ConvertRGBToHex(Color color) {
    const auto byte = [](float channel) { return RoundHalfEven(std::clamp(channel, 0.0f, 1.0f) * 255); };
    char digits[7];
    std::snprintf(digits, sizeof digits, "%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b));
    return digits;
}
