#include "platform/widgets/text_layout.h"

#include <algorithm>
#include <cmath>

#include "platform/widgets/font.h"
#include "platform/widgets/row_breaks.h"

namespace {

// How many of the characters that fit stay in a row that the next one would overfill.
size_t CountBeforeBreak(const std::vector<PlacedCharacter>& row, char32_t next) {
    for (size_t count = row.size(); count > 0; --count) {
        const char32_t before = row[count - 1].character.code;
        if (MayBreakBetween(before, next)) return count;
        next = before;
    }
    return row.size();
}

// Makes one character of every two for which the font has a single picture.
std::vector<MarkedCharacter> WithPairsJoined(std::vector<MarkedCharacter> text, const Font& font) {
    if (font.IsDynamic()) return text;
    std::vector<MarkedCharacter> joined;
    for (size_t i = 0; i < text.size(); ++i) {
        MarkedCharacter& character = joined.emplace_back(text[i]);
        if (i + 1 == text.size()) break;
        const std::optional<char32_t> pair = font.CodeOfPair(character.code, text[i + 1].code);
        if (!pair) continue;
        character.code = *pair;
        ++i;
    }
    return joined;
}

// Gives a character its place behind those of its row.
PlacedCharacter PlaceBehind(const std::vector<PlacedCharacter>& row, const MarkedCharacter& next, const Font& font,
                            const TextStyle& style) {
    PlacedCharacter placed{next, font.Advance(next.code, style.bold) * style.size};
    if (row.empty()) return placed;
    const PlacedCharacter& before = row.back();
    const float kerning = font.Kerning(before.character.code, next.code, style.bold) * style.size;
    placed.x = before.x + before.advance + kerning + style.letter_spacing;
    return placed;
}

// Has line feeds where the rows of a Japanese text had best end.
std::vector<MarkedCharacter> WithRowsChosen(std::span<const MarkedCharacter> text, const Font& font,
                                            const TextStyle& style, bool has_room) {
    std::vector<MarkedCharacter> chosen;
    std::vector<PlacedCharacter> line;
    for (size_t i = 0; i <= text.size(); ++i) {
        if (i < text.size() && text[i].code != U'\n') {
            line.push_back(PlaceBehind(line, text[i], font, style));
            continue;
        }
        const auto characters = text.subspan(i - line.size(), line.size());
        size_t start = 0;
        for (const RowEnd& row : ChooseRowEnds(line, style.max_width, has_room)) {
            chosen.insert(chosen.end(), characters.begin() + start, characters.begin() + row.end);
            chosen.push_back(characters[row.end]);
            chosen.back().code = U'\n';
            start = row.next;
        }
        chosen.insert(chosen.end(), characters.begin() + start, characters.end());
        if (i < text.size()) chosen.push_back(text[i]);
        line.clear();
    }
    return chosen;
}

}  // namespace

TextLayout::TextLayout(std::vector<MarkedCharacter> text, const Font& font, const TextStyle& style) : m_style(style) {
    text = WithPairsJoined(std::move(text), font);
    AddRows(text, font);
    // Full rows show the most of a text that has too little room, and no others may cut one.
    const size_t lines = std::ranges::count(text, U'\n', &MarkedCharacter::code) + 1;
    const bool is_japanese = std::ranges::any_of(text, IsJapanese, &MarkedCharacter::code);
    if (m_cut_offset != NOTHING_CUT || m_rows.size() == lines || !is_japanese) return;
    // A box may have room to spare.
    for (const bool has_room : {std::isfinite(style.max_height), false}) {
        TextLayout chosen;
        chosen.m_style = m_style;
        chosen.AddRows(WithRowsChosen(text, font, m_style, has_room), font);
        if (chosen.m_cut_offset != NOTHING_CUT) continue;
        *this = std::move(chosen);
        return;
    }
}

void TextLayout::AddRows(const std::vector<MarkedCharacter>& text, const Font& font) {
    size_t next = 0;
    bool is_last = false;
    while (next <= text.size() && !is_last) {
        is_last = HeightOf(m_rows.size() + 2) > m_style.max_height;
        next = AddRow(text, next, font, is_last);
    }
    if (next < text.size()) m_cut_offset = text[text[next - 1].code == U'\n' ? next - 1 : next].offset;
}

// Gives the first character of the next row; one past the text's end when no row follows.
size_t TextLayout::AddRow(const std::vector<MarkedCharacter>& text, size_t first, const Font& font, bool is_last) {
    TextRow& row = m_rows.emplace_back();
    if (!text.empty()) row.offset = first < text.size() ? text[first].offset : text.back().offset + 1;
    std::vector<PlacedCharacter>& placed = row.characters;

    size_t next = first;
    bool is_full = false;
    for (; next < text.size() && text[next].code != U'\n'; ++next) {
        const PlacedCharacter character = PlaceBehind(placed, text[next], font, m_style);
        is_full = !placed.empty() && IsTooLong(character.x + character.advance, m_style.max_width);
        if (is_full) break;
        placed.push_back(character);
    }

    if (is_full) {
        // No row follows the last one, so it shows as much of a word as fits.
        if (!is_last) placed.resize(CountBeforeBreak(placed, text[next].code));
        next = first + placed.size();
        if (!is_last && !MayBreakBetween(text[next - 1].code, text[next].code)) m_breaks_a_word = true;
        while (!placed.empty() && IsBlank(placed.back().character.code)) placed.pop_back();
        while (!is_last && next < text.size() && IsBlank(text[next].code)) ++next;
    }
    if (!placed.empty()) row.width = placed.back().x + placed.back().advance;
    m_width = std::max(m_width, row.width);
    return next == text.size() || text[next].code == U'\n' ? next + 1 : next;
}

float TextLayout::Height() const {
    return HeightOf(std::max<size_t>(m_rows.size(), 1));
}

float TextLayout::RowMiddle(size_t row) const {
    return HeightOf(row + 1) - m_style.size * ROW_HEIGHT / 2;
}

float TextLayout::HeightOf(size_t rows) const {
    return rows * m_style.size * ROW_HEIGHT + (rows - 1) * m_style.row_spacing;
}
