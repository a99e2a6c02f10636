// The letters of which players and guilds may make their names.
#pragma once

#include <string_view>

// Latin letters, digits and the bar; Hangul; radicals, numerals and ideographs; kana in full and in half width.
bool HasOnlyNameLetters(std::string_view name);
