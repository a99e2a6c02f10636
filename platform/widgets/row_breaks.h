// Where a row of text may end, and where one of Japanese had best.
#pragma once

#include <span>
#include <vector>

#include "platform/widgets/text_layout.h"

// Whether a character is one of the blanks that rows drop at their ends.
bool IsBlank(char32_t code);
// Whether a character is a letter of Japanese.
bool IsJapanese(char32_t code);
// Whether the next row may begin between two neighbours.
bool MayBreakBetween(char32_t before, char32_t after);
// Whether a row needs more than its width. Rounding doesn't make one too long that just fits.
bool IsTooLong(double row, float max_width);

// The blanks between two rows: from the end of one to the start of the next.
struct RowEnd {
    size_t end = 0;
    size_t next = 0;
};

// Breaks a Japanese text, given in one long row, where it reads best: between words, and with more than two characters
// in the last row. It takes no more rows than it must, or with room to spare a few more that save a word. One that is
// longer than a row has no end within it.
std::vector<RowEnd> ChooseRowEnds(std::span<const PlacedCharacter> line, float max_width, bool has_room);
