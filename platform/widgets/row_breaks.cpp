#include "platform/widgets/row_breaks.h"

#include <string_view>

namespace {

constexpr std::u32string_view CLOSING_MARKS =
    U"!%),.:;?]}…’”、。々〉》」』】〕〜ぁぃぅぇぉっゃゅょァィゥェォッャュョ・ー！％），．：；？］｝～";
constexpr std::u32string_view OPENING_MARKS = U"([{‘“〈《「『【〔（［｛";

// Korean is written with blanks between its words, so Hangul is not among these.
bool IsWrittenWithoutBlanks(char32_t code) {
    return (code >= 0x3000 && code <= 0x30FF) || (code >= 0x3400 && code <= 0x9FFF) ||
           (code >= 0xFF00 && code <= 0xFF9F);
}

// Katakana spell foreign words, which read badly in two halves.
bool IsKatakana(char32_t code) {
    return (code >= U'ァ' && code <= U'ヺ') || code == U'ー';
}

}  // namespace

bool IsBlank(char32_t code) {
    return code == U' ' || code == U'\u3000';
}

bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsBlank(before) || IsBlank(after)) return true;
    if (IsKatakana(before) && IsKatakana(after)) return false;
    if (!IsWrittenWithoutBlanks(before) && !IsWrittenWithoutBlanks(after)) return false;
    return CLOSING_MARKS.find(after) == std::u32string_view::npos &&
           OPENING_MARKS.find(before) == std::u32string_view::npos;
}
