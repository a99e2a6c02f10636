// Where a row of text may end.
#pragma once

// Whether a character is one of the blanks that rows drop at their ends.
bool IsBlank(char32_t code);
// Whether the next row may begin between two neighbours.
bool MayBreakBetween(char32_t before, char32_t after);
