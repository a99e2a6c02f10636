// Pictures that can be drawn with.
#pragma once

#include <vector>

#include "platform/content/asset.h"
#include "platform/draw/canvas.h"
#include "platform/draw/look.h"

// A picture as an asset, stored as PNG. It reaches the renderer when it is first drawn, so a run without a display
// never pays for that.
class Texture : public Asset {
public:
    ASSET(Texture, Asset, "texture");

    Texture() = default;
    explicit Texture(Image image);

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    // Its pixels. They are empty for a render texture that holds nothing.
    const Image& Pixels();
    // Overwrites the pixels from (x, y) on with an image, which must fit.
    void Paste(const Image& image, int x, int y);

    // For meshes: the picture as a finish needs it.
    const CanvasTexture& OnCanvas(Finish finish);

protected:
    Texture(int width, int height) : m_width(width), m_height(height) {}

    // Replaces the pixels with others of the same size, or with none.
    void SetPixels(Image image);
    // The texture to draw into. From now on it holds the pixels.
    const CanvasTexture& BeginDrawingInto();

private:
    struct Variant {
        Finish finish;
        CanvasTexture texture;
    };

    void Read(std::string bytes, const Links& links) override;

    int m_width = 0;
    int m_height = 0;
    // Empty while the pixels are on the canvas alone.
    Image m_image;
    CanvasTexture m_plain;
    // The last few that were asked for.
    std::vector<Variant> m_variants;
};
