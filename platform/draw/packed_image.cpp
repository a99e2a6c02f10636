/*
 * Packs a picture into one string, a small head with the sides and one Zstandard frame, and
 * unpacks it in bands. The constructor that takes bytes checks them against the head, so that
 * unpacking can go by the sides alone.
 */
#include "platform/draw/packed_image.h"

#include <algorithm>

#include <zstd.h>

#include "platform/content/outline.h"

namespace {

constexpr size_t HEAD_SIZE = 4;
// Higher levels take the build much longer, and save little.
constexpr int LEVEL = 6;
constexpr int BAND_HEIGHT = 64;

}  // namespace

PackedImage::PackedImage(const Image& image) {
    const std::span pixels = std::as_bytes(image.Pixels());
    // Makes room for the worst case; the second resize cuts the string to what was really written.
    m_bytes.resize(HEAD_SIZE + ZSTD_compressBound(pixels.size()));
    for (int shift = 0; shift < 16; shift += 8) {
        // A width of 300 is stored as 44 and 1, since 300 = 1 * 256 + 44.
        m_bytes[shift / 8] = static_cast<char>(image.Width() >> shift);
        m_bytes[shift / 8 + 2] = static_cast<char>(image.Height() >> shift);
    }
    m_bytes.resize(HEAD_SIZE + ZSTD_compress(m_bytes.data() + HEAD_SIZE, m_bytes.size() - HEAD_SIZE, pixels.data(),
                                             pixels.size(), LEVEL));
}

PackedImage::PackedImage(std::string bytes) : m_bytes(std::move(bytes)) {
    // Must come first, as Width and Height read the head.
    if (m_bytes.size() < HEAD_SIZE) throw ContentError("the picture is cut short");
    if (Width() > Image::MAX_SIDE || Height() > Image::MAX_SIDE) throw ContentError("the picture is too large");
    const std::string_view packed = std::string_view(m_bytes).substr(HEAD_SIZE);
    // Exactly one frame must fill the rest, and it must unpack to as many bytes as the sides call
    // for. Error codes of both functions are huge numbers, so they fail here too.
    if (ZSTD_findFrameCompressedSize(packed.data(), packed.size()) != packed.size() ||
        ZSTD_getFrameContentSize(packed.data(), packed.size()) != Width() * Height() * sizeof(Pixel)) {
        throw ContentError("the picture is damaged");
    }
}

Image PackedImage::Unpack() const {
    Image image(Width(), Height());
    Unpack([&](const Image& band, int y) { image.Paste(band, 0, y); });
    return image;
}

void PackedImage::Unpack(const std::function<void(const Image& band, int y)>& take) const {
    // All calls share this stream, so `take` must not unpack another picture.
    static ZSTD_DStream* const stream = ZSTD_createDStream();
    ZSTD_initDStream(stream);
    ZSTD_inBuffer packed{m_bytes.data(), m_bytes.size(), HEAD_SIZE};
    Image band;
    for (int y = 0; y < Height(); y += band.Height()) {
        const int height = std::min(BAND_HEIGHT, Height() - y);
        // A height of 150 gives bands of 64, 64 and 22, and only the last needs a new image.
        if (band.Height() != height) band = Image(Width(), height);
        const std::span pixels = std::as_writable_bytes(band.Pixels());
        ZSTD_outBuffer output{pixels.data(), pixels.size(), 0};
        while (output.pos < output.size) {
            if (ZSTD_isError(ZSTD_decompressStream(stream, &output, &packed)) || packed.pos == packed.size) break;
        }
        take(band, y);
    }
}

int PackedImage::SideAt(size_t place) const {
    if (IsEmpty()) return 0;
    // Without the casts, a byte above 127 could count as negative.
    return static_cast<uint8_t>(m_bytes[place]) | static_cast<uint8_t>(m_bytes[place + 1]) << 8;
}
