/*
 * Splits the bytes of an Ogg file into packets, feeds the first three to Theora as headers and
 * keeps the rest as encoded frames. Open does this once and gives a decoder only if the whole file
 * holds together. After that Advance pushes one packet at a time into the Theora context, and
 * Picture turns what the context holds into RGBA pixels. The context and m_frame must move
 * together, as a frame is decoded on top of the one before.
 */
#include "platform/video/video_decoder.h"

#include <algorithm>
#include <optional>

#include <theora/theoradec.h>

namespace {

constexpr size_t HEADER_COUNT = 3;
constexpr double HIGHEST_RATE = 240;

// The packets of a file's first stream. It is empty when a page is missing or damaged.
std::vector<std::string> PacketsOf(std::string_view bytes) {
    ogg_sync_state file;
    ogg_sync_init(&file);
    if (char* buffer = ogg_sync_buffer(&file, bytes.size())) {
        std::ranges::copy(bytes, buffer);
        ogg_sync_wrote(&file, bytes.size());
    }

    std::vector<std::string> packets;
    std::optional<ogg_stream_state> stream;
    bool is_whole = false;
    // A page that is damaged or cut off gives something other than 1. The loop then ends before
    // the last page is seen, and the packets are thrown away below.
    for (ogg_page page; !is_whole && ogg_sync_pageout(&file, &page) == 1;) {
        if (!stream) ogg_stream_init(&stream.emplace(), ogg_page_serialno(&page));
        // Pages of other streams carry another serial number and are refused here, so they are
        // passed over.
        if (ogg_stream_pagein(&*stream, &page) != 0) continue;
        ogg_packet packet;
        int found = 0;
        // The packet points into memory of the stream, which later calls reuse, so its bytes are
        // copied.
        while ((found = ogg_stream_packetout(&*stream, &packet)) == 1)
            packets.emplace_back(packet.packet, packet.packet + packet.bytes);
        // A negative result tells of a gap between the packets.
        if (found < 0) break;
        is_whole = ogg_page_eos(&page);
    }
    if (stream) ogg_stream_clear(&*stream);
    ogg_sync_clear(&file);
    if (!is_whole) packets.clear();
    return packets;
}

// The packet only points to the string, which must outlive it. Theora accepts the first header
// only with the mark of a stream's beginning.
ogg_packet AsPacket(std::string& bytes, bool is_first = false) {
    return {reinterpret_cast<unsigned char*>(bytes.data()), static_cast<long>(bytes.size()), is_first, 0, -1, 0};
}

// What the first packets tell.
struct Headers {
    Headers() { th_info_init(&info); }
    ~Headers() {
        th_setup_free(setup);
        th_comment_clear(&comment);
    }

    bool Read(std::vector<std::string>& packets) {
        for (size_t i = 0; i < HEADER_COUNT; ++i) {
            ogg_packet packet = AsPacket(packets[i], i == 0);
            // Zero means that a frame came where a header was due, so it counts as a failure too.
            if (th_decode_headerin(&info, &comment, &setup, &packet) <= 0) return false;
        }
        return info.pic_width > 0 && info.pic_height > 0 &&
               std::max(info.frame_width, info.frame_height) <= Image::MAX_SIDE;
    }

    th_info info;
    th_comment comment{};
    th_setup_info* setup = nullptr;
};

uint8_t Channel(int in_256ths) {
    // Adding 128, a half, makes the shift round to the nearest: 384 is 1.5 and gives 2.
    return static_cast<uint8_t>(std::clamp((in_256ths + 128) >> 8, 0, 255));
}

// ITU-R BT.601
Pixel FromYCbCr(int light, int blue, int red) {
    // Light runs from 16 to 235. Without colour, 16 gives 0, and 235 gives 298 * 219 = 65262,
    // which is 255 after rounding.
    const int y = 298 * (light - 16), b = blue - 128, r = red - 128;
    return {Channel(y + 409 * r), Channel(y - 100 * b - 208 * r), Channel(y + 516 * b), 255};
}

}  // namespace

std::unique_ptr<VideoDecoder> VideoDecoder::Open(std::string_view bytes) {
    std::vector<std::string> packets = PacketsOf(bytes);
    Headers headers;
    // More packets than headers means at least one frame, so the remainder in Advance never
    // divides by zero.
    if (packets.size() <= HEADER_COUNT || !headers.Read(packets)) return nullptr;

    const th_info& info = headers.info;
    std::unique_ptr<VideoDecoder> decoder(new VideoDecoder);
    decoder->m_context = th_decode_alloc(&info, headers.setup);
    decoder->m_area = {int(info.pic_x), int(info.pic_y), int(info.pic_width), int(info.pic_height)};
    decoder->m_rate = double(info.fps_numerator) / info.fps_denominator;
    // Without the headers, the index of a packet is the number of its frame.
    packets.erase(packets.begin(), packets.begin() + HEADER_COUNT);
    decoder->m_frames = std::move(packets);
    return decoder->m_context && decoder->m_rate <= HIGHEST_RATE ? std::move(decoder) : nullptr;
}

VideoDecoder::~VideoDecoder() {
    th_decode_free(m_context);
}

void VideoDecoder::Advance() {
    // From -1 this gives 0, and from the last frame 0 again. Theora streams begin with a key
    // frame, so the context needs no reset.
    m_frame = (m_frame + 1) % FrameCount();
    const ogg_packet packet = AsPacket(m_frames[m_frame]);
    th_decode_packetin(m_context, &packet, nullptr);
}

Image VideoDecoder::Picture() const {
    Image image(Width(), Height());
    th_ycbcr_buffer planes{};
    if (th_decode_ycbcr_out(m_context, planes) != 0 || !planes[0].data) return image;
    // The two planes of colour may be half as wide, and half as high.
    const int x_shift = planes[1].width < planes[0].width, y_shift = planes[1].height < planes[0].height;
    for (int y = 0; y < Height(); ++y) {
        const int row = m_area.y + y;
        const unsigned char* light = planes[0].data + row * planes[0].stride;
        const unsigned char* blue = planes[1].data + (row >> y_shift) * planes[1].stride;
        const unsigned char* red = planes[2].data + (row >> y_shift) * planes[2].stride;
        for (int x = 0, column = m_area.x; x < Width(); ++x, ++column)
            image.At(x, y) = FromYCbCr(light[column], blue[column >> x_shift], red[column >> x_shift]);
    }
    return image;
}
