// The outlines of one font file.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

#include "platform/draw/image.h"

struct FT_FaceRec_;
struct hb_font_t;

// A character's measures, in shares of the font size, from the pen's place on the base line.
struct GlyphMeasures {
    float advance = 0;
    float left = 0;
    float right = 0;
};

// How a character is to be turned into pixels. All lengths are in pixels.
struct GlyphStyle {
    float size = 0;
    // How far the pen stands to the right of a whole pixel.
    float shift = 0;
    // How much the strokes grow on each side.
    float spread = 0;
};

// A white picture of a character. `left` and `top` lead from the pen to its top left corner, with y upward.
struct GlyphImage {
    Image image;
    int left = 0;
    int top = 0;
};

// Measures and draws the characters of an OpenType or TrueType file. Measures don't depend on the size at which a
// text is drawn, so rows break at the same words on every screen.
class Typeface {
public:
    // Nothing when the bytes are no scalable font.
    static std::unique_ptr<Typeface> Open(std::string bytes);
    ~Typeface();

    // No other typeface ever has the same number.
    uint64_t Serial() const { return m_serial; }
    // Whether the file holds the character. One that it lacks is measured and drawn as the file's empty box.
    bool Has(char32_t character) const;
    const GlyphMeasures& Measure(char32_t character);
    // What two neighbours add to the advance between them; mostly 0 or less.
    float Kerning(char32_t first, char32_t second);
    GlyphImage Draw(char32_t character, const GlyphStyle& style);

private:
    explicit Typeface(std::string bytes);
    float ShapeKerning(char32_t first, char32_t second) const;

    uint64_t m_serial;
    std::string m_bytes;
    FT_FaceRec_* m_face = nullptr;
    hb_font_t* m_shaper = nullptr;
    std::unordered_map<char32_t, GlyphMeasures> m_measures;
    std::unordered_map<uint64_t, float> m_kerning;
};
