// Fonts. One is stored as a line of its fields, and a dynamic one has a zero byte and its files after that:
//
//     font target=$fnt_dyn_sans
//     font atlas=$atl_digits picture_size=48
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/content/authored.h"
#include "platform/draw/atlas.h"
#include "platform/widgets/glyph_cache.h"

// How far a character reaches to the left and to the right of the pen.
struct GlyphEdges {
    float left = 0;
    float right = 0;

    bool operator==(const GlyphEdges&) const = default;
};

// One of three things. A dynamic font draws its characters from outlines at the size that the screen needs. A picture
// font shows those sprites of an atlas that are named after one character, or after two, such as a colour letter and a
// digit. A reference font stands for another font, and all its labels follow when it is pointed elsewhere.
class Font : public Asset {
public:
    ASSET(Font, Asset, "font");
    AUTHORED(Font);

    // What a dynamic font tells of a character that it lacks.
    static constexpr GlyphEdges MISSING_GLYPH{-1, 1};

    // The stored form of a dynamic font, from the bytes of its files. The bold one may be empty.
    static std::string Store(const std::string& regular, const std::string& bold);
    // Counts up whenever a font changes in a way that its labels must follow.
    static uint64_t Revision();

    AssetRef<Font> Target() const { return m_target; }
    // A target that leads back to this font is refused and logged.
    void SetTarget(AssetRef<Font> target);
    AssetRef<Atlas> GetAtlas() const { return m_atlas; }
    void SetAtlas(AssetRef<Atlas> atlas);

    // All that follows is answered by the font at the end of the references.
    bool IsDynamic() const { return Final().m_regular != nullptr; }
    // The edges at a font size. Control characters and fonts that are not dynamic give no answer.
    std::optional<GlyphEdges> EdgesOf(char32_t character, float size) const;
    // The code that stands for two characters in the calls below, when a picture font has one sprite for both.
    std::optional<char32_t> CodeOfPair(char32_t first, char32_t second) const;
    // In shares of the font size.
    float Advance(char32_t character, bool bold) const;
    float Kerning(char32_t first, char32_t second, bool bold) const;
    // A character's picture, with its area in pixels from the pen on the base line.
    Glyph Find(char32_t character, bool bold, GlyphStyle style) const;

private:
    void Read(std::string bytes, const Links& links) override;
    void OnRelease() override;

    const Font& Final() const;
    Typeface* TypefaceFor(bool bold) const { return bold && m_bold ? m_bold.get() : m_regular.get(); }
    const AtlasSprite* PictureOf(char32_t character) const;

    AssetRef<Font> FIELD(m_target);
    AssetRef<Atlas> FIELD(m_atlas);
    std::string FIELD(m_atlas_name);
    // The font size at which a picture font's sprites have one pixel for each unit.
    float FIELD_DEFAULT(m_picture_size, 32);
    // How many of the stored bytes are the regular typeface.
    unsigned FIELD(m_regular_bytes);
    std::unique_ptr<Typeface> m_regular;
    std::unique_ptr<Typeface> m_bold;
};
