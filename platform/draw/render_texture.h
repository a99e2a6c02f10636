// Textures that are drawn into.
#pragma once

#include <vector>

#include "platform/draw/texture.h"

class Material;

// A picture that cameras and copies fill. Each is a distinct asset with an owner, also when nothing draws pixels, so a
// test can tell who has not given one back.
class RenderTexture : public Texture {
public:
    ASSET(RenderTexture, Texture, "render-texture");

    // One that lives until it is released or nobody holds it.
    static AssetRef<RenderTexture> Create(int width, int height, const Object* owner);
    // One that the pool holds until it is given back. From then on it reads as none.
    static AssetRef<RenderTexture> Borrow(int width, int height, const Object* owner);
    static void GiveBack(RenderTexture* texture);
    // Those that have not been given back.
    static std::vector<AssetRef<RenderTexture>> Borrowed();

    Ref<Object> Owner() const { return m_owner; }
    // Frees the pixels. It shows nothing until it is next drawn into.
    void DiscardContents() { SetPixels({}); }
    // Fills it with another texture, or with itself, stretched to fit and put through one pass of a material.
    void CopyFrom(Texture& source, const Material* material = nullptr, int pass = 0);
    // Fills it with a picture, which the renderer stretches: quick enough for every frame.
    void CopyFrom(const Image& source);

    // For cameras: sends drawing to an area of it.
    void Aim(PixelRect area) { Canvas::Aim(&BeginDrawingInto(), area); }

private:
    RenderTexture(int width, int height, const Object* owner);

    void BlurFrom(Texture& source, bool is_across, float radius);

    Ref<Object> m_owner;
};
