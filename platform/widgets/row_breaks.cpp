#include "platform/widgets/row_breaks.h"

#include <ranges>
#include <string_view>

namespace {

// The last ones are drawn over the character before them.
constexpr std::u32string_view CLOSING_MARKS =
    U"!%),.:;?]}…’”、。々〉》」』】〕〜ぁぃぅぇぉっゃゅょァィゥェォッャュョ・ー！％），．：；？］｝～"
    U"\u302A\u302B\u302C\u302D\u3099\u309A";
constexpr std::u32string_view OPENING_MARKS = U"([{‘“〈《「『【〔（［｛";
constexpr std::u32string_view PHRASE_ENDS = U"!,.:?…、。〉》」』】〕・！），．：？～";

// What a row may be too long by. A font counts in thousandths of its size, so no row is too long by just this much, and
// rounding never decides.
constexpr float ROUNDING = 1.0f / 64;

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
float HarmOfEnd(char32_t before, char32_t after, size_t kanji_before) {
    if (IsBlank(after) || IsOneOf(before, PHRASE_ENDS) || IsOneOf(after, OPENING_MARKS)) return 0;
    if (IsHiragana(after)) return before == U'を' ? 0 : SPLIT;
    if (IsHiragana(before)) return before == U'お' || before == U'ご' ? SPLIT : 0;
    if (!IsKanji(after)) return UNJOINED;
    const bool is_counted = before >= U'0' && before <= U'9';
    return kanji_before % 2 == 1 || is_counted ? SPLIT : UNJOINED;
}

// Where a row may end, and what is wrong with that.
struct PossibleEnd : RowEnd {
    float harm = 0;
};

std::vector<PossibleEnd> FindEnds(std::span<const PlacedCharacter> line) {
    std::vector<PossibleEnd> ends;
    size_t kanji = 0;
    for (size_t end = 1; end < line.size(); ++end) {
        const char32_t before = line[end - 1].character.code, after = line[end].character.code;
        kanji = IsKanji(before) ? kanji + 1 : 0;
        if (IsBlank(before) || !MayBreakBetween(before, after)) continue;
        size_t next = end;
        while (next < line.size() && IsBlank(line[next].character.code)) ++next;
        ends.push_back({{end, next}, HarmOfEnd(before, after, kanji)});
    }
    return ends;
}

double WidthOf(std::span<const PlacedCharacter> row) {
    return row.back().x + row.back().advance - row.front().x;
}

// How the text from one character on is broken best.
struct Plan {
    float harm = 0;
    // The end of its first row, and the start of the second.
    RowEnd row;
    bool splits_a_long_word = false;
};

// Of the rows from `first` on that end at `full` or at one of `ends`, takes the best.
Plan PlanFrom(size_t first, size_t full, std::span<const PossibleEnd> ends, std::span<const PlacedCharacter> line,
              float max_width, float harm_of_row, const std::vector<Plan>& plans) {
    if (full == line.size()) {
        const size_t count = full - first;
        return {count == 1 ? LONELY : count == 2 ? SPARSE : 0, {full, full}};
    }
    Plan best{plans[full].harm + harm_of_row, {full, full}, true};
    for (const PossibleEnd& end : std::views::reverse(ends)) {
        const float gap = 1 - static_cast<float>(WidthOf(line.subspan(first, end.end - first))) / max_width;
        const float harm = plans[end.next].harm + harm_of_row + end.harm + EMPTY * gap * gap;
        if (best.splits_a_long_word || harm < best.harm) best = {harm, end};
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

bool IsTooLong(double row, float max_width) {
    return row > max_width + ROUNDING;
}

// A row has few ends, so the time grows only as the text does.
std::vector<RowEnd> ChooseRowEnds(std::span<const PlacedCharacter> line, float max_width, bool has_room) {
    const std::vector<PossibleEnd> ends = FindEnds(line);
    std::vector<Plan> plans(line.size() + 1);
    // The first row from each character on is full there, and may end at those of `ends` from `low` to below `high`.
    size_t full = line.size(), low = ends.size(), high = ends.size();
    for (size_t first = line.size(); first-- > 0;) {
        while (full > first + 1 && IsTooLong(WidthOf(line.subspan(first, full - first)), max_width)) --full;
        while (high > 0 && ends[high - 1].end > full) --high;
        while (low > 0 && ends[low - 1].end > first) --low;
        plans[first] = PlanFrom(first, full, std::span(ends).subspan(low, high - low), line, max_width,
                                has_room ? ROW : ROW_TOO_MANY, plans);
    }

    std::vector<RowEnd> chosen;
    for (size_t first = 0; plans[first].row.next < line.size(); first = plans[first].row.next) {
        if (!plans[first].splits_a_long_word) chosen.push_back(plans[first].row);
    }
    return chosen;
}
