// Pictures that can be drawn with.
#pragma once

#include <vector>

#include "platform/content/asset.h"
#include "platform/draw/canvas.h"
#include "platform/draw/look.h"

// A picture as an asset. It stays packed, and only the renderer holds its pixels: from when it is drawn until it has
// not been for a while. So a run without a display never pays for them.
class Texture : public Asset {
public:
    ASSET(Texture, Asset, "texture");

    Texture() = default;
    explicit Texture(Image image);
    explicit Texture(PackedImage image);

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    // A copy of its pixels. It is empty for a render texture that holds nothing.
    Image Pixels() const;
    // Overwrites the pixels from (x, y) on with an image, which must fit.
    void Paste(const Image& image, int x, int y);

    // For meshes: the picture as a finish needs it.
    const CanvasTexture& OnCanvas(Finish finish);
    // For the loop: lets the renderer forget what it has not drawn lately and can be given again.
    static void ForgetUnseen();

protected:
    Texture(int width, int height) : m_width(width), m_height(height) {}

    // Replaces the pixels with others of the same size, or with none.
    void SetPixels(Image image);
    // The texture to draw into. From now on it holds the pixels.
    const CanvasTexture& BeginDrawingInto();
    // Takes the place of that one, with what was drawn into it.
    void Take(CanvasTexture drawn);

private:
    struct Variant {
        Finish finish;
        CanvasTexture texture;
    };

    void Read(std::string bytes, const Links& links) override;

    int m_width = 0;
    int m_height = 0;
    // The picture as it was loaded, or as code has set it. Neither holds it once it was drawn into.
    PackedImage m_packed;
    Image m_image;
    CanvasTexture m_plain;
    // The last few that were asked for.
    std::vector<Variant> m_variants;
    int64_t m_drawn_frame = 0;
};
