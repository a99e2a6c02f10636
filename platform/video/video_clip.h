// Videos as assets.
#pragma once

#include <string>
#include <string_view>

#include "platform/content/asset.h"

// The bytes of an Ogg Theora file. Only its player looks into them.
class VideoClip : public Asset {
public:
    ASSET(VideoClip, Asset, "video");

    // Of a video that lies as a file of its own.
    static constexpr std::string_view EXTENSION = ".ogv";

    const std::string& Contents() const { return m_contents; }

private:
    void Read(std::string bytes, const Links&) override { m_contents = std::move(bytes); }

    std::string m_contents;
};
