/*
 * Computes greyed, blurred and resized copies of pictures on the processor. Apply picks the filter
 * by the finish's look, and looks without one here get an unchanged copy. Blur and Resize both
 * gather weighted neighbours in a PixelMean, with places beyond the border taken from the nearest
 * edge pixel.
 */
#include "platform/draw/image_filters.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float MAX_BLUR_RADIUS = 64;

// A weighted mean of pixels in which clear ones lend no colour.
class PixelMean {
public:
    void Add(Pixel pixel, float weight) {
        // Colour counts by alpha times weight, but alpha by weight alone. Opaque red and a clear
        // pixel, weighted equally, give full red with alpha 128, not a darkened red.
        const float cover = pixel.a * weight;
        m_r += pixel.r * cover;
        m_g += pixel.g * cover;
        m_b += pixel.b * cover;
        m_cover += cover;
        m_weight += weight;
    }

    Pixel Result() const {
        // With no cover there is no colour to divide by, so the result is clear.
        if (m_cover <= 0) return {};
        const auto channel = [](float value) { return static_cast<uint8_t>(value + 0.5f); };
        return {channel(m_r / m_cover), channel(m_g / m_cover), channel(m_b / m_cover), channel(m_cover / m_weight)};
    }

private:
    float m_r = 0, m_g = 0, m_b = 0, m_cover = 0, m_weight = 0;
};

Pixel NearestInside(const Image& image, int x, int y) {
    return image.At(std::clamp(x, 0, image.Width() - 1), std::clamp(y, 0, image.Height() - 1));
}

Image Blur(const Image& image, float radius, int step_x, int step_y) {
    // Put this way round, the test also turns away NaN.
    if (!(radius > 0)) return image;
    radius = std::min(radius, MAX_BLUR_RADIUS);
    // The bell curve is cut off at two radii: radius 1.5 reaches 3 pixels, which makes 7 weights.
    // They need not sum to 1, as PixelMean divides by their total.
    const int reach = static_cast<int>(std::ceil(2 * radius));
    std::vector<float> weights;
    for (int i = -reach; i <= reach; ++i) weights.push_back(std::exp(-0.5f * i * i / (radius * radius)));

    Image result(image.Width(), image.Height());
    for (int y = 0; y < image.Height(); ++y) {
        for (int x = 0; x < image.Width(); ++x) {
            PixelMean mean;
            for (int i = -reach; i <= reach; ++i) {
                mean.Add(NearestInside(image, x + i * step_x, y + i * step_y), weights[i + reach]);
            }
            result.At(x, y) = mean.Result();
        }
    }
    return result;
}

Image Greyed(Image image) {
    for (Pixel& pixel : image.Pixels()) pixel = ImageFilters::Grey(pixel);
    return image;
}

}  // namespace

namespace ImageFilters {

Pixel Grey(Pixel pixel) {
    // The factors add up to 256, so the shift keeps white at 255.
    const auto grey = static_cast<uint8_t>((77 * pixel.r + 150 * pixel.g + 29 * pixel.b) >> 8);
    return {grey, grey, grey, pixel.a};
}

Image Apply(const Image& image, Finish finish) {
    switch (finish.look) {
        case Look::Grey: return Greyed(image);
        // One pass along the rows and one along the columns cost far less than a full square of
        // neighbours.
        case Look::Blurred: return Blur(Blur(image, finish.strength, 1, 0), finish.strength, 0, 1);
        default: return image;
    }
}

Image Resize(const Image& image, int width, int height) {
    if (image.Width() == width && image.Height() == height) return image;
    Image result(width, height);
    for (int y = 0; y < height; ++y) {
        // Pixel centres are matched, not corners: shrinking 4 rows to 2 puts row 0 at 0.5, midway
        // between source rows 0 and 1.
        const float source_y = (y + 0.5f) * image.Height() / height - 0.5f;
        // When enlarging, this can be negative: 2 rows to 4 gives -0.25, so top is -1 and down
        // 0.75. A plain cast would give 0 and a negative weight.
        const int top = static_cast<int>(std::floor(source_y));
        const float down = source_y - top;
        for (int x = 0; x < width; ++x) {
            const float source_x = (x + 0.5f) * image.Width() / width - 0.5f;
            const int left = static_cast<int>(std::floor(source_x));
            const float across = source_x - left;
            PixelMean mean;
            mean.Add(NearestInside(image, left, top), (1 - across) * (1 - down));
            mean.Add(NearestInside(image, left + 1, top), across * (1 - down));
            mean.Add(NearestInside(image, left, top + 1), (1 - across) * down);
            mean.Add(NearestInside(image, left + 1, top + 1), across * down);
            result.At(x, y) = mean.Result();
        }
    }
    return result;
}

}  // namespace ImageFilters
