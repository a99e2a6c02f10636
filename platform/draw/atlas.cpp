/*
 * Turns an atlas into bytes and back and finds its sprites by name. Store and Read are
 * counterparts: a text list, a zero byte, then the packed texture. Both the constructor and Read
 * end with Index, on which Find and UvOf rely.
 */
#include "platform/draw/atlas.h"

#include "base/numbers.h"
#include "base/text.h"
#include "platform/content/outline.h"

REGISTER_ASSET(Atlas);

namespace {

AtlasSprite ReadSprite(const OutlineLine& line, const Texture& texture) {
    const std::vector<Word>& words = line.words;
    if (words.size() != 3) words[0].Fail("needs an area and a border");
    Rect area;
    AtlasSprite sprite{words[0].text, {}, {}};
    ReadWord(words[1], area);
    ReadWord(words[2], sprite.border);

    const Rect whole(0, 0, texture.Width(), texture.Height());
    // Sizes below 1 are refused because Truncate would make 0 of 0.5.
    if (area.width < 1 || area.height < 1 || !whole.Contains(area.Min()) || !whole.Contains(area.Max())) {
        words[0].Fail("does not lie on the texture");
    }
    sprite.area = {Truncate(area.x), Truncate(area.y), Truncate(area.width), Truncate(area.height)};
    return sprite;
}

}  // namespace

Atlas::Atlas(AssetRef<Texture> texture, std::vector<AtlasSprite> sprites)
    : m_texture(std::move(texture)), m_sprites(std::move(sprites)) {
    Index();
}

std::string Atlas::Store(const Image& image, std::span<const AtlasSprite> sprites) {
    std::string stored;
    for (const auto& [name, area, border] : sprites) {
        // Backslashes go first; otherwise those added before quotes would be doubled as well.
        const std::string quotable = Text::Replace(Text::Replace(name, "\\", "\\\\"), "\"", "\\\"");
        stored += Text::Fill("\"{0}\" {1},{2},{3},{4} {5},{6},{7},{8}\n", quotable, area.x, area.y, area.width,
                             area.height, border.left, border.bottom, border.right, border.top);
    }
    return stored + '\0' + PackedImage(image).Bytes();
}

const AtlasSprite* Atlas::Find(std::string_view name) const {
    const auto found = m_by_name.find(name);
    return found == m_by_name.end() ? nullptr : found->second;
}

Rect Atlas::UvOf(const AtlasSprite& sprite) const {
    const auto [x, y, width, height] = sprite.area;
    const Vec2 size = m_texture_size;
    // Areas count pixels from the top, the result counts from the bottom: on a texture 100 high, y
    // 10 and height 20 give 1 - 30 / 100 = 0.7 to 1 - 10 / 100 = 0.9.
    return Rect::FromCorners({x / size.x, 1 - (y + height) / size.y}, {(x + width) / size.x, 1 - y / size.y});
}

void Atlas::Read(std::string bytes, const Links&) {
    const size_t end_of_list = bytes.find('\0');
    if (end_of_list == std::string::npos) throw ContentError("the atlas has no texture");
    // The texture comes first, since ReadSprite checks each area against its size.
    m_texture = MakeAsset<Texture>(PackedImage(bytes.substr(end_of_list + 1)));
    for (const OutlineLine& line : ParseOutline(std::string_view(bytes).substr(0, end_of_list))) {
        m_sprites.push_back(ReadSprite(line, *m_texture));
    }
    Index();
}

void Atlas::OnRelease() {
    // Sprites and size stay, so Find and UvOf go on working.
    m_texture = nullptr;
}

void Atlas::Index() {
    m_texture_size = Vec2(m_texture->Width(), m_texture->Height());
    // Keys and pointers lead into m_sprites, which must not change afterwards. emplace keeps the
    // first of equal names.
    for (const AtlasSprite& sprite : m_sprites) m_by_name.emplace(sprite.name, &sprite);
}
