/*
 * Decodes PNG bytes into an RGBA image, or gives a default one when libpng fails.
 */
#include "platform/web/png_picture.h"

#include <png.h>

Image ReadPng(std::string_view bytes) {
    constexpr png_uint_32 MAX_SIDE = 2048;
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) return {};
    // The header alone gives the size, so a huge picture is refused before memory for its pixels
    // is taken.
    if (png.width > MAX_SIDE || png.height > MAX_SIDE) {
        png_image_free(&png);
        return {};
    }
    png.format = PNG_FORMAT_RGBA;
    Image image(png.width, png.height);
    return png_image_finish_read(&png, nullptr, image.Pixels().data(), 0, nullptr) ? image : Image();
}
