/*
 * Measures and draws characters through FreeType, and has HarfBuzz shape pairs to find their
 * kerning. Both libraries read the font's bytes in place, so a typeface owns them for as long as
 * its two handles. Measures and kerning are worked out in font units, divided by the em and
 * cached. Draw sets the pixel size anew, copies the outline, thickens it if asked, and renders it.
 */
#include "platform/widgets/typeface.h"

#include <cmath>

#include <freetype/freetype.h>
#include <freetype/ftglyph.h>
#include <freetype/ftoutln.h>
#include <freetype/ftstroke.h>
#include <hb.h>

namespace {

// From here on scripts stand on a grid and have no pairs to tighten.
constexpr char32_t FIRST_UNKERNED = 0x2E80;

uint64_t last_serial = 0;

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// FreeType counts lengths in 64ths of a pixel: 1.5 becomes 96.
FT_Pos InSixtyFourths(float pixels) {
    return std::lround(pixels * 64);
}

hb_font_t* MakeShaper(const std::string& bytes) {
    hb_blob_t* blob = hb_blob_create(bytes.data(), bytes.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    hb_font_t* font = hb_font_create(face);
    // The font holds the face and the face the blob, so this drops only the local references.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}

void Spread(FT_Glyph& glyph, float pixels) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(Library(), &stroker)) return;
    FT_Stroker_Set(stroker, InSixtyFourths(pixels), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Takes the outer border alone. On success it replaces the old glyph, which is freed.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
}

GlyphImage ToImage(const FT_BitmapGlyphRec& glyph) {
    const FT_Bitmap& bitmap = glyph.bitmap;
    if (bitmap.width > Image::MAX_SIDE || bitmap.rows > Image::MAX_SIDE) return {};
    GlyphImage result{Image(bitmap.width, bitmap.rows), glyph.left, glyph.top};
    for (int y = 0; y < result.image.Height(); ++y) {
        for (int x = 0; x < result.image.Width(); ++x) {
            // A bitmap byte is one pixel's coverage. Rows lie `pitch` bytes apart: with a pitch of
            // 8, x = 3 in row 2 is byte 19.
            result.image.At(x, y) = {255, 255, 255, bitmap.buffer[y * bitmap.pitch + x]};
        }
    }
    return result;
}

}  // namespace

Typeface::Typeface(std::string bytes) : m_serial(++last_serial), m_bytes(std::move(bytes)) {}

std::unique_ptr<Typeface> Typeface::Open(std::string bytes) {
    std::unique_ptr<Typeface> typeface(new Typeface(std::move(bytes)));
    // The face will point into this string, so it must be the typeface's own, not the argument.
    const std::string& kept = typeface->m_bytes;
    FT_Face& face = typeface->m_face;
    if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(kept.data()), kept.size(), 0, &face)) return {};
    if (!FT_IS_SCALABLE(face) || face->units_per_EM == 0 || !face->charmap) return {};
    typeface->m_shaper = MakeShaper(kept);
    return typeface;
}

// Runs before the bytes go, which both handles still need. After a failed Open a handle may be
// null.
Typeface::~Typeface() {
    hb_font_destroy(m_shaper);
    FT_Done_Face(m_face);
}

bool Typeface::Has(char32_t character) const {
    return FT_Get_Char_Index(m_face, character) != 0;
}

const GlyphMeasures& Typeface::Measure(char32_t character) {
    const auto [entry, is_new] = m_measures.try_emplace(character);
    // A character that fails to load keeps zeros and isn't tried again.
    if (is_new && !FT_Load_Char(m_face, character, FT_LOAD_NO_SCALE)) {
        const FT_Glyph_Metrics& metrics = m_face->glyph->metrics;
        const float em = m_face->units_per_EM;
        entry->second = {metrics.horiAdvance / em, metrics.horiBearingX / em,
                         (metrics.horiBearingX + metrics.width) / em};
    }
    return entry->second;
}

float Typeface::Kerning(char32_t first, char32_t second) {
    if (first >= FIRST_UNKERNED || second >= FIRST_UNKERNED) return 0;
    // The first character fills the high half of the key, so AV and VA stay apart.
    const auto [entry, is_new] = m_kerning.try_emplace(uint64_t{first} << 32 | second);
    if (is_new) entry->second = ShapeKerning(first, second);
    return entry->second;
}

float Typeface::ShapeKerning(char32_t first, char32_t second) const {
    const uint32_t pair[] = {first, second};
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_codepoints(buffer, pair, 2, 0, 2);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(m_shaper, buffer, nullptr, 0);

    float kerning = 0;
    // A ligature leaves a single glyph, and the pair then counts as 0.
    if (hb_buffer_get_length(buffer) == 2) {
        const hb_codepoint_t glyph = hb_buffer_get_glyph_infos(buffer, nullptr)->codepoint;
        const hb_position_t advance = hb_buffer_get_glyph_positions(buffer, nullptr)->x_advance;
        // HarfBuzz's default scale is the em. An advance of 1100 instead of 1200, with an em of
        // 2000, gives -0.05.
        kerning = static_cast<float>(advance - hb_font_get_glyph_h_advance(m_shaper, glyph)) / m_face->units_per_EM;
    }
    hb_buffer_destroy(buffer);
    return kerning;
}

GlyphImage Typeface::Draw(char32_t character, const GlyphStyle& style) {
    // Light hinting moves strokes onto pixel rows only, which leaves the measured widths true.
    FT_Glyph glyph = nullptr;
    // At 72 dots per inch a point is a pixel. Nonzero means failure, which ends the chain.
    if (FT_Set_Char_Size(m_face, 0, InSixtyFourths(style.size), 72, 72) ||
        FT_Load_Char(m_face, character, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) ||
        FT_Get_Glyph(m_face->glyph, &glyph)) {
        return {};
    }
    if (style.spread > 0) Spread(glyph, style.spread);

    GlyphImage result;
    FT_Vector origin{InSixtyFourths(style.shift), 0};
    // On success the bitmap replaces the outline in `glyph`; on failure the outline stays. Either
    // way one glyph is left to free.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true)) {
        result = ToImage(*reinterpret_cast<FT_BitmapGlyph>(glyph));
    }
    FT_Done_Glyph(glyph);
    return result;
}
