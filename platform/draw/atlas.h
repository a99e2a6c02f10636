// Many pictures on one texture.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/draw/edges.h"
#include "platform/draw/texture.h"
#include "platform/math/rect.h"

// One named picture of an atlas.
struct AtlasSprite {
    std::string name;
    PixelRect area;
    // The margins that keep their size when the picture is stretched, in pixels.
    Edges border;
};

// A texture and the ordered list of the sprites on it. It is stored as an outline with a line
// `name x,y,width,height left,bottom,right,top` for each sprite, a zero byte, and the texture.
class Atlas : public Asset {
public:
    ASSET(Atlas, Asset, "atlas");

    Atlas() = default;
    Atlas(AssetRef<Texture> texture, std::vector<AtlasSprite> sprites);

    // The stored form of an atlas.
    static std::string Store(const Image& image, std::span<const AtlasSprite> sprites);

    Texture* GetTexture() const { return m_texture; }
    std::span<const AtlasSprite> Sprites() const { return m_sprites; }
    // The first sprite of a name, or null.
    const AtlasSprite* Find(std::string_view name) const;
    // Where a sprite lies, in shares of the texture from its bottom left.
    Rect UvOf(const AtlasSprite& sprite) const;

private:
    void Read(std::string bytes, const Links& links) override;
    void OnRelease() override;
    void Index();

    AssetRef<Texture> m_texture;
    Vec2 m_texture_size;
    std::vector<AtlasSprite> m_sprites;
    std::unordered_map<std::string_view, const AtlasSprite*> m_by_name;
};
