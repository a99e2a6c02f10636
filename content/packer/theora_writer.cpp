/*
 * Encodes painted pictures with libtheora and packs the packets into an Ogg stream. Each frame is
 * painted when its turn comes, split into a full-size plane of brightness and two half-size planes
 * of colour, and its packets are drained before the next one. The stream's headers go first, and
 * their page ends before any picture data.
 */
#include "content/packer/theora_writer.h"

#include <memory>
#include <vector>

#include <theora/theoraenc.h>

#include "content/packer/ogg_pages.h"
#include "platform/content/outline.h"

namespace {

// Of 63. Flat colours and dark outlines show every loss.
constexpr int QUALITY = 52;
constexpr int BLOCK = 16;

using Encoder = std::unique_ptr<th_enc_ctx, decltype(&th_encode_free)>;

// Rounds up to a multiple of BLOCK: 360 becomes 375 / 16 * 16 = 368, while 640 stays.
int InWholeBlocks(int side) {
    return (side + BLOCK - 1) / BLOCK * BLOCK;
}

Encoder MakeEncoder(int width, int height, int rate) {
    th_info info;
    th_info_init(&info);
    info.frame_width = InWholeBlocks(width);
    info.frame_height = InWholeBlocks(height);
    info.pic_width = width;
    info.pic_height = height;
    info.fps_numerator = rate;
    info.fps_denominator = 1;
    info.pixel_fmt = TH_PF_420;
    info.quality = QUALITY;
    Encoder encoder(th_encode_alloc(&info), th_encode_free);
    // Both sides must be even, because the colour planes take one sample from each 2x2 square.
    if (!encoder || width % 2 || height % 2) throw ContentError("The Theora encoder can't be set up");
    return encoder;
}

// One of a frame's three channels. A sample is the weighted mean of a square of pixels (ITU-R BT.601, in 256ths).
struct Plane {
    Plane(const Image& image, int step, int red, int green, int blue, int offset)
        : width(InWholeBlocks(image.Width()) / step),
          height(InWholeBlocks(image.Height()) / step),
          samples(width * height) {
        for (int y = 0; y < image.Height(); y += step) {
            for (int x = 0; x < image.Width(); x += step) {
                int sum = 0;
                for (int i = 0; i < step * step; ++i) {
                    const Pixel pixel = image.At(x + i % step, y + i / step);
                    sum += red * pixel.r + green * pixel.g + blue * pixel.b;
                }
                // Adding 128 before the shift rounds to the nearest. White gives 220 * 255 = 56100
                // and so 16 + 219 = 235; black gives 16.
                samples[y / step * width + x / step] = offset + ((sum / (step * step) + 128) >> 8);
            }
        }
    }

    // Only lends the samples, so the plane must outlive the view.
    th_img_plane View() { return {width, height, width, samples.data()}; }

    // Declared before the samples, whose size is computed from both sides.
    int width;
    int height;
    std::vector<unsigned char> samples;
};

}  // namespace

std::string EncodeVideo(int width, int height, int rate, int frames, const std::function<Image(int)>& paint) {
    const Encoder encoder = MakeEncoder(width, height, rate);
    OggPages pages;
    th_comment comment{};
    for (ogg_packet header; th_encode_flushheader(encoder.get(), &comment, &header) > 0;) pages.Add(header);
    pages.EndPage();

    for (int frame = 0; frame < frames; ++frame) {
        const Image image = paint(frame);
        Plane light(image, 1, 66, 129, 25, 16), blue(image, 2, -38, -74, 112, 128), red(image, 2, 112, -94, -18, 128);
        th_ycbcr_buffer planes = {light.View(), blue.View(), red.View()};
        if (th_encode_ycbcr_in(encoder.get(), planes) != 0) throw ContentError("A frame can't be encoded");
        // The flag on the last frame marks the end of the stream.
        for (ogg_packet packet; th_encode_packetout(encoder.get(), frame + 1 == frames, &packet) > 0;)
            pages.Add(packet);
    }
    return pages.Take();
}
