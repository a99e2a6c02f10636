// Colours.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

// Red, green, blue and alpha, each from 0 to 1. The default is opaque white, which tints nothing.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Color FromBytes(int r, int g, int b, int a = 255) {
        return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
    }
    // Reads "rrggbb" or "rrggbbaa", and nothing else.
    static std::optional<Color> FromHex(std::string_view digits);
    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }

    bool operator==(const Color&) const = default;
    constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    constexpr Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
