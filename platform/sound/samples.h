// Sound as numbers, and the two forms in which it is stored: WAV and Ogg Vorbis.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

// The decoded data of a clip. A frame holds one value for each channel, left first.
struct Samples {
    // Both raise a ContentError for bytes that are damaged or of neither form. Measuring is much the quicker.
    static Samples Decode(std::string_view stored);
    static double SecondsOf(std::string_view stored);

    size_t FrameCount() const { return values.size() / channels; }
    double Seconds() const { return static_cast<double>(FrameCount()) / rate; }

    // Frames per second.
    int rate = 44100;
    // One or two.
    int channels = 1;
    std::vector<int16_t> values;
};
