#include "platform/widgets/row_breaks.h"

#include <string_view>

namespace {

constexpr std::u32string_view CLOSING_MARKS =
    U"!%),.:;?]}…’”、。々〉》」』】〕〜ぁぃぅぇぉっゃゅょァィゥェォッャュョ・ー！％），．：；？］｝～";
constexpr std::u32string_view OPENING_MARKS = U"([{‘“〈《「『【〔（［｛";
constexpr std::u32string_view PHRASE_ENDS = U"!,.:?…、。〉》」』】〕・！），．：？～";

// What is wrong with a row, against one that is all but empty.
constexpr float EMPTY = 10;
// It ends in the middle of a word, or of a compound.
constexpr float SPLIT = 4.5f;
constexpr float UNJOINED = 1;
// It is the last and has one character, or two.
constexpr float LONELY = 12;
constexpr float SPARSE = 8;
// It is one more.
constexpr float ROW = 1;
constexpr float ROW_TOO_MANY = 1000;

// Korean is written with blanks between its words, so Hangul is not among these.
bool IsWrittenWithoutBlanks(char32_t code) {
    return (code >= 0x3000 && code <= 0x30FF) || (code >= 0x3400 && code <= 0x9FFF) ||
           (code >= 0xFF00 && code <= 0xFF9F);
}

// Katakana spell foreign words, which read badly in two halves.
bool IsKatakana(char32_t code) {
    return (code >= U'ァ' && code <= U'ヺ') || code == U'ー';
}

bool IsHiragana(char32_t code) {
    return code >= U'ぁ' && code <= U'ゟ';
}

bool IsKanji(char32_t code) {
    return (code >= 0x3400 && code <= 0x9FFF) || code == U'々';
}

bool IsOneOf(char32_t code, std::u32string_view marks) {
    return marks.find(code) != std::u32string_view::npos;
}

// Words show by the change of script: they begin with kanji or katakana, and end in hiragana. Most kanji go in pairs.
float HarmOfEnd(std::span<const PlacedCharacter> line, size_t end) {
    const char32_t before = line[end - 1].character.code, after = line[end].character.code;
    if (IsBlank(after) || IsOneOf(before, PHRASE_ENDS) || IsOneOf(after, OPENING_MARKS)) return 0;
    if (IsHiragana(after)) return before == U'を' ? 0 : SPLIT;
    if (IsHiragana(before)) return before == U'お' || before == U'ご' ? SPLIT : 0;
    if (!IsKanji(after)) return UNJOINED;

    size_t kanji = 0;
    while (kanji < end && IsKanji(line[end - 1 - kanji].character.code)) ++kanji;
    const bool is_counted = before >= U'0' && before <= U'9';
    return kanji % 2 == 1 || is_counted ? SPLIT : UNJOINED;
}

float WidthOf(std::span<const PlacedCharacter> row) {
    return row.back().x + row.back().advance - row.front().x;
}

// How the text from one character on is broken best.
struct Plan {
    float harm = 0;
    // The end of its first row, and the start of the second.
    size_t end = 0;
    size_t next = 0;
    bool splits_a_long_word = false;
};

// Of the rows from `first` on that end at `full` or before it, takes the best.
Plan PlanFrom(size_t first, size_t full, std::span<const PlacedCharacter> line, float max_width, float harm_of_row,
              const std::vector<Plan>& plans) {
    if (full == line.size()) {
        const size_t count = full - first;
        return {count == 1 ? LONELY : count == 2 ? SPARSE : 0, full, full};
    }
    Plan best{plans[full].harm + harm_of_row, full, full, true};
    for (size_t end = full; end > first; --end) {
        if (IsBlank(line[end - 1].character.code) ||
            !MayBreakBetween(line[end - 1].character.code, line[end].character.code))
            continue;
        size_t next = end;
        while (next < line.size() && IsBlank(line[next].character.code)) ++next;
        const float gap = 1 - WidthOf(line.subspan(first, end - first)) / max_width;
        const float harm = plans[next].harm + harm_of_row + HarmOfEnd(line, end) + EMPTY * gap * gap;
        if (best.splits_a_long_word || harm < best.harm) best = {harm, end, next};
    }
    return best;
}

}  // namespace

bool IsBlank(char32_t code) {
    return code == U' ' || code == U'\u3000';
}

bool IsJapanese(char32_t code) {
    return IsHiragana(code) || IsKatakana(code) || IsKanji(code);
}

bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsBlank(before) || IsBlank(after)) return true;
    if (IsKatakana(before) && IsKatakana(after)) return false;
    if (!IsWrittenWithoutBlanks(before) && !IsWrittenWithoutBlanks(after)) return false;
    return !IsOneOf(after, CLOSING_MARKS) && !IsOneOf(before, OPENING_MARKS);
}

std::vector<RowEnd> ChooseRowEnds(std::span<const PlacedCharacter> line, float max_width, bool has_room) {
    std::vector<Plan> plans(line.size() + 1);
    size_t full = line.size();
    for (size_t first = line.size(); first-- > 0;) {
        while (full > first + 1 && WidthOf(line.subspan(first, full - first)) > max_width) --full;
        plans[first] = PlanFrom(first, full, line, max_width, has_room ? ROW : ROW_TOO_MANY, plans);
    }

    std::vector<RowEnd> ends;
    for (size_t first = 0; plans[first].next < line.size(); first = plans[first].next) {
        if (!plans[first].splits_a_long_word) ends.push_back({plans[first].end, plans[first].next});
    }
    return ends;
}
