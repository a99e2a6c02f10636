// Pixels in main memory.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/math/color.h"

// Red, green and blue are not multiplied by alpha.
struct Pixel {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;

    bool operator==(const Pixel&) const = default;
};

// The nearest pixel; channels outside 0 to 1 are cut off.
Pixel ToPixel(Color color);

// A block of pixels, counted from the top left of its image.
struct PixelRect {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    bool operator==(const PixelRect&) const = default;
};

// A picture that can be read and written pixel by pixel. Rows run from the top down.
class Image {
public:
    // No picture is wider or higher than this.
    static constexpr int MAX_SIDE = 4096;

    Image() = default;
    Image(int width, int height, Pixel fill = {});

    // The bytes of a PNG file.
    std::string ToPng() const;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    bool IsEmpty() const { return m_pixels.empty(); }
    Pixel& At(int x, int y) { return m_pixels[y * m_width + x]; }
    const Pixel& At(int x, int y) const { return m_pixels[y * m_width + x]; }
    std::span<Pixel> Pixels() { return m_pixels; }
    std::span<const Pixel> Pixels() const { return m_pixels; }

    // Overwrites the pixels from (x, y) on with another image, which must fit.
    void Paste(const Image& image, int x, int y);

    bool operator==(const Image&) const = default;

private:
    int m_width = 0;
    int m_height = 0;
    std::vector<Pixel> m_pixels;
};
