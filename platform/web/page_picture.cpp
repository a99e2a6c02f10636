/*
 * Decodes a PNG or JPEG from memory into RGBA pixels, choosing the reader by the first two bytes.
 * Both readers learn the size from the header before they allocate the image, and give an empty
 * one on failure.
 */
#include "platform/web/page_picture.h"

#include <memory>

#include <png.h>
#include <turbojpeg.h>

namespace {

constexpr int MAX_SIDE = 2048;

Image ReadPng(std::string_view bytes) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) return {};
    if (png.width > MAX_SIDE || png.height > MAX_SIDE) {
        // Only this early way out has to free the reader's state; png_image_finish_read does so
        // itself.
        png_image_free(&png);
        return {};
    }
    png.format = PNG_FORMAT_RGBA;
    Image image(png.width, png.height);
    return png_image_finish_read(&png, nullptr, image.Pixels().data(), 0, nullptr) ? image : Image();
}

Image ReadJpeg(std::string_view bytes) {
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
    const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &colors) != 0) return {};
    if (width > MAX_SIDE || height > MAX_SIDE) return {};
    Image image(width, height);
    auto* pixels = reinterpret_cast<unsigned char*>(image.Pixels().data());
    // A pitch of 0 means rows without padding. Stopping on warnings makes a truncated file fail
    // instead of giving a half grey picture.
    const int failure = tjDecompress2(reader.get(), data, bytes.size(), pixels, width, 0, height, TJPF_RGBA,
                                      TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS);
    return failure ? Image() : image;
}

}  // namespace

Image ReadPagePicture(std::string_view bytes) {
    // Whatever doesn't begin like a JPEG goes to the PNG reader, which refuses other kinds.
    return bytes.starts_with("\xFF\xD8") ? ReadJpeg(bytes) : ReadPng(bytes);
}
