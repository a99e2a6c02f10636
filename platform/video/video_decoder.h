// Reads Ogg Theora.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/draw/image.h"

struct th_dec_ctx;

// Gives the frames of one video in order. A frame builds on those before it, so none can be left out; only turning it
// into a picture can.
class VideoDecoder {
public:
    // None for bytes that are no video, or have a gap.
    static std::unique_ptr<VideoDecoder> Open(std::string_view bytes);
    VideoDecoder(const VideoDecoder&) = delete;
    ~VideoDecoder();

    int Width() const { return m_area.width; }
    int Height() const { return m_area.height; }
    int FrameCount() const { return static_cast<int>(m_frames.size()); }
    // Frames per second.
    double Rate() const { return m_rate; }

    // The number of the frame in hand; -1 before the first.
    int Frame() const { return m_frame; }
    // Goes on to the next frame, and from the last to the first. A damaged one leaves the picture as it was.
    void Advance();
    Image Picture() const;

private:
    VideoDecoder() = default;

    th_dec_ctx* m_context = nullptr;
    // Each as it is encoded.
    std::vector<std::string> m_frames;
    // What is seen of a frame, which consists of whole blocks.
    PixelRect m_area;
    double m_rate = 0;
    int m_frame = -1;
};
