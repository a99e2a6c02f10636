/*
 * Rounds colours to bytes, encodes pixels as PNG through libpng and copies one image into another
 * row by row.
 */
#include "platform/draw/image.h"

#include <algorithm>
#include <stdexcept>

#include <png.h>

#include "base/numbers.h"

Pixel ToPixel(Color color) {
    // Adding a half rounds to the nearest: 0.5 becomes 128.
    const auto byte = [](float share) -> uint8_t { return std::clamp(Truncate(share * 255 + 0.5f), 0, 255); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

Image::Image(int width, int height, Pixel fill) : m_width(width), m_height(height), m_pixels(width * height, fill) {}

std::string Image::ToPng() const {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = m_width;
    png.height = m_height;
    png.format = PNG_FORMAT_RGBA;

    // An upper bound; the write sets size to the real length, and the resize cuts off the rest.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&png, bytes.data(), &size, false, m_pixels.data(), 0, nullptr)) {
        throw std::runtime_error(std::string("A picture can't be written: ") + png.message);
    }
    bytes.resize(size);
    return bytes;
}

void Image::Paste(const Image& image, int x, int y) {
    // An image of width 0 may still have rows, for which At would index an empty vector.
    if (image.IsEmpty()) return;
    for (int row = 0; row < image.m_height; ++row) std::copy_n(&image.At(0, row), image.m_width, &At(x, y + row));
}
