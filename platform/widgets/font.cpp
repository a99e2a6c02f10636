/*
 * Measures and finds characters for labels, from outlines if the font has a typeface and otherwise
 * from the sprites of an atlas. Each such question goes to the font at the end of the target
 * chain, so a font with a target doesn't use its own typefaces or atlas. A changed target or
 * atlas, or a release, raises one shared revision and redraws the panels, which makes labels lay
 * out their text again. Read takes apart what Store puts together.
 */
#include "platform/widgets/font.h"

#include "base/log.h"
#include "base/text.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/text_layout.h"

REGISTER_ASSET(Font);

namespace {

// Without a bold typeface the strokes grow by this share of the size.
constexpr float BOLD_SPREAD = 0.018f;
// A picture font's blank, unless it has a sprite for it.
constexpr float BLANK_ADVANCE = 0.3f;
// The code of a pair is its sprite's place in the atlas, counted from beyond the last character.
constexpr char32_t FIRST_PAIR = 0x110000;

// Starts at 1 because a label keeps 0 as the sign that its layout must be made anew, so 0 must not
// be a real revision.
uint64_t revision = 1;

void NoteChange() {
    ++revision;
    Panel::RedrawAll();
}

// Null for no bytes.
std::unique_ptr<Typeface> OpenTypeface(std::string bytes) {
    if (bytes.empty()) return nullptr;
    std::unique_ptr<Typeface> typeface = Typeface::Open(std::move(bytes));
    if (!typeface) throw ContentError("its typeface can't be read");
    return typeface;
}

}  // namespace

std::string Font::Store(const std::string& regular, const std::string& bold) {
    return Text::Fill("{0} regular_bytes={1}", KIND, regular.size()) + '\0' + regular + bold;
}

uint64_t Font::Revision() {
    return revision;
}

void Font::SetTarget(AssetRef<Font> target) {
    // Final() follows targets without looking for loops, so a loop let in here would keep it
    // running forever. A null target skips the walk and clears the reference.
    for (const Font* font = target; font; font = font->m_target) {
        if (font == this) return Log::Error("The font {0} can't refer to itself", Name());
    }
    if (std::exchange(m_target, target) != target) NoteChange();
}

void Font::SetAtlas(AssetRef<Atlas> atlas) {
    if (std::exchange(m_atlas, atlas) != atlas) NoteChange();
}

std::optional<GlyphEdges> Font::EdgesOf(char32_t character, float size) const {
    Typeface* typeface = Final().TypefaceFor(false);
    if (!typeface || character < U' ') return std::nullopt;
    // These edges are not multiplied by the size, so they stay at -1 and 1 for small and large
    // text alike.
    if (!typeface->Has(character)) return MISSING_GLYPH;
    const GlyphMeasures& measures = typeface->Measure(character);
    return GlyphEdges{measures.left * size, measures.right * size};
}

std::optional<char32_t> Font::CodeOfPair(char32_t first, char32_t second) const {
    const Atlas* atlas = Final().m_atlas;
    if (!atlas || IsDynamic()) return std::nullopt;
    std::string name;
    Text::AppendCharacter(name, first);
    Text::AppendCharacter(name, second);
    const AtlasSprite* picture = atlas->Find(name);
    if (!picture) return std::nullopt;
    // The sixth sprite gives 0x110000 + 5, which no real character can equal. PictureOf()
    // subtracts the same base, so the code holds only for this atlas and its present order.
    return FIRST_PAIR + static_cast<char32_t>(picture - atlas->Sprites().data());
}

float Font::Advance(char32_t character, bool bold) const {
    const Font& font = Final();
    if (Typeface* typeface = font.TypefaceFor(bold)) return typeface->Measure(character).advance;
    // A sprite 24 pixels wide with a picture size of 48 advances the pen by 0.5 of the font size.
    if (const AtlasSprite* picture = font.PictureOf(character)) return picture->area.width / font.m_picture_size;
    return character == U' ' ? BLANK_ADVANCE : 0;
}

float Font::Kerning(char32_t first, char32_t second, bool bold) const {
    Typeface* typeface = Final().TypefaceFor(bold);
    return typeface ? typeface->Kerning(first, second) : 0;
}

Glyph Font::Find(char32_t character, bool bold, GlyphStyle style) const {
    const Font& font = Final();
    if (Typeface* typeface = font.TypefaceFor(bold)) {
        // Only a font without a bold typeface gets thicker strokes, or they would be bold twice.
        // At size 100 the spread grows by 1.8.
        if (bold && !font.m_bold) style.spread += style.size * BOLD_SPREAD;
        return GlyphCache::Find(*typeface, character, style);
    }
    const AtlasSprite* picture = font.PictureOf(character);
    if (!picture) return {};
    const Vec2 size = Vec2(picture->area.width, picture->area.height) * (style.size / font.m_picture_size);
    // The label lowers its pen from the middle of the row by this same share, so the sprite ends
    // up centred on the row.
    const Vec2 middle(size.x / 2, style.size * TextLayout::BASE_LINE_DROP);
    return {font.m_atlas->GetTexture(), font.m_atlas->UvOf(*picture), Rect::Around(middle, size)};
}

void Font::Read(std::string bytes, const Links& links) {
    // Without a zero byte, find() gives the greatest size_t, and the minimum then makes the whole
    // content the head.
    const size_t head_size = std::min(bytes.find('\0'), bytes.size());
    const std::vector<OutlineLine> lines = ParseOutline(std::string_view(bytes).substr(0, head_size));
    ReadFields(std::span(OnlyLine(lines, KIND).words).subspan(1), FieldsOf(*this), links);
    // Written as a negation so that a NaN is refused too; later code divides by this size.
    if (!(m_picture_size >= 1)) throw ContentError("its picture size is too small");

    // Each keeps its own millions of bytes, without the room of the other.
    const std::string_view files = std::string_view(bytes).substr(std::min(head_size + 1, bytes.size()));
    if (m_regular_bytes > files.size()) throw ContentError("its typeface is cut short");
    m_regular = OpenTypeface(std::string(files.substr(0, m_regular_bytes)));
    m_bold = OpenTypeface(std::string(files.substr(m_regular_bytes)));
}

void Font::OnRelease() {
    NoteChange();
}

const Font& Font::Final() const {
    const Font* font = this;
    while (font->m_target) font = font->m_target;
    return *font;
}

const AtlasSprite* Font::PictureOf(char32_t character) const {
    if (!m_atlas) return nullptr;
    if (character >= FIRST_PAIR) {
        const std::span<const AtlasSprite> sprites = m_atlas->Sprites();
        return character - FIRST_PAIR < sprites.size() ? &sprites[character - FIRST_PAIR] : nullptr;
    }
    std::string name;
    Text::AppendCharacter(name, character);
    return m_atlas->Find(name);
}
