// The marks that colour a label's text and break its rows:
//
//   [rrggbb] or [rrggbbaa] ... [-]   a colour, which the label's own colour tints; they nest
//   [c] ... [/c]                     colours in between stand as written
//   \n                               a backslash and an n break the row, as a line feed does
//
// Brackets that form none of these are shown as they are.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/math/color.h"

// One character of a text, without the marks around it.
struct MarkedCharacter {
    char32_t code = 0;
    // Where it begins in the text, in bytes.
    uint32_t offset = 0;
    Color color;
    bool is_tinted = true;
};

namespace Markup {

// The characters of a text with marks, and of one in which nothing counts as a mark.
std::vector<MarkedCharacter> Read(std::string_view text);
std::vector<MarkedCharacter> ReadPlain(std::string_view text);

// A text that is shown letter for letter wherever it is put, also between brackets. For what other players wrote.
std::string Escape(std::string_view text);

}  // namespace Markup
