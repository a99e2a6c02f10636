/*
 * Renders an SVG document with librsvg into memory that cairo draws on, then converts the result
 * to the pixels of an Image. The library's objects sit in owners that free them on every way out,
 * also when Fail throws.
 */
#include "content/packer/svg.h"

#include <memory>

#include <librsvg/rsvg.h>

#include "platform/content/outline.h"

namespace {

template <class T, auto Free>
using Owned = std::unique_ptr<T, decltype([](T* thing) { Free(thing); })>;

[[noreturn]] void Fail(GError* error) {
    // The message is copied into the exception before this owner frees the error.
    const Owned<GError, g_error_free> owned(error);
    throw ContentError(std::string("a drawing is damaged: ") + error->message);
}

// Cairo keeps a pixel in one word, with its colours multiplied by alpha.
Pixel PixelOf(uint32_t word) {
    const uint32_t alpha = word >> 24;
    if (alpha == 0) return {};
    // Undoes the multiplication, rounding down: a channel of 64 under alpha 128 gives 64 * 255 /
    // 128 = 127.
    const auto channel = [&](int shift) { return static_cast<uint8_t>((word >> shift & 0xFF) * 255 / alpha); };
    return {channel(16), channel(8), channel(0), static_cast<uint8_t>(alpha)};
}

}  // namespace

Image RenderSvg(const std::string& document, int width, int height) {
    GError* error = nullptr;
    const Owned<RsvgHandle, g_object_unref> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(document.data()), document.size(), &error));
    if (!drawing) Fail(error);

    // The words start as zero, which is transparent. They stand before the surface so that they
    // outlive it, since it draws straight into them.
    std::vector<uint32_t> words(width * height);
    const Owned<cairo_surface_t, cairo_surface_destroy> surface(cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(words.data()), CAIRO_FORMAT_ARGB32, width, height, width * sizeof(uint32_t)));
    const Owned<cairo_t, cairo_destroy> pen(cairo_create(surface.get()));
    const RsvgRectangle whole{0, 0, static_cast<double>(width), static_cast<double>(height)};
    if (!rsvg_handle_render_document(drawing.get(), pen.get(), &whole, &error)) Fail(error);
    // Cairo may hold back drawing until a flush, so the words are read after it.
    cairo_surface_flush(surface.get());

    Image image(width, height);
    std::ranges::transform(words, image.Pixels().begin(), PixelOf);
    return image;
}
