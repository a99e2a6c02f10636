// Breaks a text into rows and gives each character its place.
#pragma once

#include <limits>
#include <vector>

#include "platform/widgets/markup.h"

class Font;

// What a text is set with, and the room that it has. Lengths are in units.
struct TextStyle {
    float size = 0;
    bool bold = false;
    float letter_spacing = 0;
    float row_spacing = 0;
    float max_width = std::numeric_limits<float>::infinity();
    // The first row is set whatever this says.
    float max_height = std::numeric_limits<float>::infinity();
};

struct PlacedCharacter {
    MarkedCharacter character;
    float advance = 0;
    // From the start of its row, which may be a long one.
    double x = 0;
};

struct TextRow {
    std::vector<PlacedCharacter> characters;
    float width = 0;
    // Where it begins in the text, in bytes.
    uint32_t offset = 0;
};

// A text in rows. Rows break at blanks, and between Japanese characters unless that would leave a closing mark at a
// row's start or an opening one at its end. A word that is longer than a row breaks anywhere.
class TextLayout {
public:
    // A row is this many times as high as the font size.
    static constexpr float ROW_HEIGHT = 1.25f;
    // The base line lies this share of the font size below a row's middle.
    static constexpr float BASE_LINE_DROP = 0.37f;

    TextLayout() = default;
    TextLayout(std::vector<MarkedCharacter> text, const Font& font, const TextStyle& style);

    const std::vector<TextRow>& Rows() const { return m_rows; }
    float FontSize() const { return m_style.size; }
    float Width() const { return m_width; }
    float Height() const;
    // From the top of the text down to the middle of a row.
    float RowMiddle(size_t row) const;
    // The first byte of the text for which there was no room; past its end when all is shown.
    size_t CutOffset() const { return m_cut_offset; }
    // Whether a word was longer than a row.
    bool BreaksAWord() const { return m_breaks_a_word; }

private:
    static constexpr size_t NOTHING_CUT = std::numeric_limits<size_t>::max();

    void AddRows(const std::vector<MarkedCharacter>& text, const Font& font);
    size_t AddRow(const std::vector<MarkedCharacter>& text, size_t first, const Font& font, bool is_last);
    float HeightOf(size_t rows) const;

    TextStyle m_style;
    std::vector<TextRow> m_rows;
    float m_width = 0;
    size_t m_cut_offset = NOTHING_CUT;
    bool m_breaks_a_word = false;
};
