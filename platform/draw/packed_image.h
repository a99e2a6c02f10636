// The form in which content stores pictures.
#pragma once

#include <functional>
#include <string>

#include "platform/draw/image.h"

// A picture that is small to keep and quick to unpack: ten times quicker than a PNG. Its bytes are the width and the
// height, with 16 bits each and the least byte first, and then the pixels as packed by Zstandard.
class PackedImage {
public:
    PackedImage() = default;
    explicit PackedImage(const Image& image);
    // Takes what Bytes has given. Damage raises a ContentError.
    explicit PackedImage(std::string bytes);

    const std::string& Bytes() const { return m_bytes; }
    bool IsEmpty() const { return m_bytes.empty(); }
    int Width() const { return SideAt(0); }
    int Height() const { return SideAt(2); }
    Image Unpack() const;
    // Hands the rows over from the top down, a band at a time, so that the whole need never stand in memory.
    void Unpack(const std::function<void(const Image& band, int y)>& take) const;

private:
    int SideAt(size_t place) const;

    std::string m_bytes;
};
