/*
 * Reads UTF-8 through one decoder, TakeCharacter, which shortens the caller's view as it goes;
 * conversion to UTF-16, lengths, trimming and validation are loops around it. Bytes that form no
 * valid character come out as REPLACEMENT, so these loops move on rather than fail. FillFrom
 * drives the pattern code: it hands an opening brace to FillPlace, which lets the argument append
 * itself and then has FillParticle choose a Korean particle from the end of the text built so far.
 * Views that are returned point into the caller's text, which has to outlive them.
 */
#include "base/text.h"

#include <charconv>
#include <cmath>

namespace Text {
namespace {

constexpr char32_t LAST_CHARACTER = 0x10FFFF;

size_t Utf16Units(char32_t character) {
    return character > 0xFFFF ? 2 : 1;
}

bool IsSurrogate(char32_t character) {
    return character >= 0xD800 && character <= 0xDFFF;
}

bool IsContinuation(char byte) {
    return (byte & 0xC0) == 0x80;
}

// Only the 26 ASCII letters move. Bytes of longer UTF-8 characters lie outside the tested range,
// so they stay intact and the length is unchanged.
std::string ShiftLetters(std::string_view text, char from, char to) {
    std::string shifted(text);
    for (char& letter : shifted) {
        if (letter >= from && letter < from + 26) letter = static_cast<char>(letter - from + to);
    }
    return shifted;
}

// The last consonant of a Korean syllable or of a digit's Korean name, as its number in the alphabet: 0 for none, and
// 8 for the "l". None when the text ends in anything else.
std::optional<int> FinalConsonant(std::string_view text) {
    // Steps back over continuation bytes to the lead byte of the last character. The start only
    // stays at the end when the text is empty.
    size_t start = text.size();
    while (start > 0 && IsContinuation(text[--start])) continue;
    if (start == text.size()) return std::nullopt;
    // Indexed by the digit: 3 is read "sam", whose final "m" is number 16.
    constexpr int OF_DIGITS[] = {21, 8, 0, 16, 0, 0, 1, 8, 8, 0};
    text.remove_prefix(start);
    const char32_t last = TakeCharacter(text);
    if (last >= U'0' && last <= U'9') return OF_DIGITS[last - U'0'];
    // Unicode lays out the syllables in runs of 28, one for each final and the first without any.
    // U+AC01 is one past U+AC00, so its final is number 1.
    if (last >= U'가' && last <= U'힣') return static_cast<int>((last - U'가') % 28);
    return std::nullopt;
}

// Korean particles have two forms, one after consonants and one after vowels. Patterns name both, as in "{0}을(를)".
// Takes such a pair off the pattern, and adds the form that suits the text so far.
void FillParticle(std::string_view& pattern, std::string& text) {
    struct Particle {
        std::string_view both, after_consonant, after_vowel;
    };
    constexpr Particle PARTICLES[] = {{"을(를)", "을", "를"},
                                      {"이(가)", "이", "가"},
                                      {"은(는)", "은", "는"},
                                      {"과(와)", "과", "와"},
                                      {"(으)로", "으로", "로"}};
    for (const Particle& particle : PARTICLES) {
        if (!pattern.starts_with(particle.both)) continue;
        const std::optional<int> consonant = FinalConsonant(text);
        // Without a known ending the pattern is left alone, and FillFrom then copies the pair with
        // both forms visible.
        if (!consonant) return;
        // After an "l", number 8, only the last pair takes its vowel form; the other pairs treat
        // it like any consonant.
        const bool like_vowel = *consonant == 0 || (*consonant == 8 && particle.after_vowel == "로");
        text += like_vowel ? particle.after_vowel : particle.after_consonant;
        pattern.remove_prefix(particle.both.size());
        return;
    }
}

// Fills the place at the start of the pattern and takes it off. False when it is no place that has an argument.
bool FillPlace(std::string_view& pattern, std::span<const Argument> arguments, std::string& text) {
    const size_t close = pattern.find('}');
    // A false return leaves both the pattern and the text untouched, so FillFrom can copy the
    // brace as an ordinary character.
    if (close == std::string_view::npos) return false;
    const std::string_view place = pattern.substr(1, close - 1);
    const size_t colon = place.find(':');
    // For "{1:D2}" the place is "1:D2", the index 1 and the format "D2". Without a colon the whole
    // place is the index.
    const std::optional<uint32_t> index = Parse<uint32_t>(place.substr(0, colon));
    if (!index || *index >= arguments.size()) return false;

    arguments[*index].AppendTo(text, colon == std::string_view::npos ? "" : place.substr(colon + 1));
    pattern.remove_prefix(close + 1);
    // Comes after the argument is in the text and the brace is off the pattern, because the
    // particle depends on the one and is looked for at the start of the other.
    FillParticle(pattern, text);
    return true;
}

}  // namespace

// Takes at least one byte. A broken sequence ends before the byte that does not fit, so that byte
// is read again as a new start: E0 41 gives REPLACEMENT, then "A".
char32_t TakeCharacter(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80) return lead;
    // 0x80 to 0xBF can only continue a character, 0xC0 and 0xC1 could only begin overlong forms,
    // and leads above 0xF4 would pass LAST_CHARACTER.
    if (lead < 0xC2 || lead > 0xF4) return REPLACEMENT;

    const int followers = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // Keeps the payload bits of the lead byte: five with one follower, four with two, three with
    // three.
    char32_t character = lead & (0x3F >> followers);
    for (int i = 0; i < followers; ++i) {
        if (text.empty() || !IsContinuation(text.front())) return REPLACEMENT;
        character = character << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    // The smallest value that needs so many followers. E0 80 80 decodes to 0, which is below
    // 0x800, so this overlong form is refused.
    constexpr char32_t SMALLEST[] = {0, 0x80, 0x800, 0x10000};
    const bool is_valid = character >= SMALLEST[followers] && character <= LAST_CHARACTER && !IsSurrogate(character);
    return is_valid ? character : REPLACEMENT;
}

bool IsUtf8(std::string_view text) {
    while (!text.empty()) {
        // A properly written U+FFFD decodes to the same value as an error, so its bytes are looked
        // at before they are taken.
        const bool is_written_replacement = text.starts_with("\uFFFD");
        if (TakeCharacter(text) == REPLACEMENT && !is_written_replacement) return false;
    }
    return true;
}

void AppendCharacter(std::string& text, char32_t character) {
    // Surrogates and values out of range have no UTF-8 form; replacing them first keeps the output
    // well-formed.
    if (character > LAST_CHARACTER || IsSurrogate(character)) character = REPLACEMENT;
    const int followers = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    constexpr char32_t LEAD[] = {0x00, 0xC0, 0xE0, 0xF0};
    // The lead holds the topmost bits and each follower six more. U+AC00 has two followers and
    // becomes EA B0 80.
    text += static_cast<char>(LEAD[followers] | character >> (6 * followers));
    for (int i = followers - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (character < 0x10000) {
            units += static_cast<char16_t>(character);
        } else {
            // U+1F600 less 0x10000 is 0xF600; its upper bits give D83D and its lower ten DE00. The
            // subtraction does not touch the lower ten, so the second half can skip it.
            units += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
            units += static_cast<char16_t>(0xDC00 + (character & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    // The mask keeps the six bits that tell first halves from second ones. The bounds check lets
    // the caller ask about the unit after the last.
    const auto is_half = [&](size_t at, char16_t first) { return at < units.size() && (units[at] & 0xFC00) == first; };
    std::string text;
    for (size_t at = 0; at < units.size(); ++at) {
        if (is_half(at, 0xD800) && is_half(at + 1, 0xDC00)) {
            AppendCharacter(text, 0x10000 + ((units[at] & 0x3FF) << 10) + (units[at + 1] & 0x3FF));
            ++at;
        } else {
            AppendCharacter(text, is_half(at, 0xD800) || is_half(at, 0xDC00) ? REPLACEMENT : units[at]);
        }
    }
    return text;
}

// A broken sequence counts as one unit, just as ToUtf16 writes it, so both agree on the length.
size_t Utf16Length(std::string_view text) {
    size_t units = 0;
    while (!text.empty()) units += Utf16Units(TakeCharacter(text));
    return units;
}

std::string_view Utf16Prefix(std::string_view text, size_t units) {
    for (std::string_view rest = text; !rest.empty();) {
        const size_t taken = text.size() - rest.size();
        const size_t needed = Utf16Units(TakeCharacter(rest));
        // A pair that would only half fit ends the prefix before it: with room for 2 units, "a"
        // followed by an emoji gives "a".
        if (needed > units) return text.substr(0, taken);
        units -= needed;
    }
    return text;
}

bool IsSpace(char32_t character) {
    constexpr std::u32string_view OTHERS = U" \x85\xA0\x1680\x2028\x2029\x202F\x205F\x3000";
    return (character >= U'\t' && character <= U'\r') || (character >= 0x2000 && character <= 0x200A) ||
           OTHERS.find(character) != std::u32string_view::npos;
}

std::string_view Trim(std::string_view text) {
    // The text catches up with the rest only after a space was taken, so the first other character
    // stays in it.
    for (std::string_view rest = text; !rest.empty() && IsSpace(TakeCharacter(rest));) text = rest;
    while (!text.empty()) {
        size_t start = text.size() - 1;
        while (start > 0 && IsContinuation(text[start])) --start;
        std::string_view last = text.substr(start);
        // Something left after the character means stray continuation bytes at the end. They are
        // no white space, so trimming stops.
        if (!IsSpace(TakeCharacter(last)) || !last.empty()) break;
        text = text.substr(0, start);
    }
    return text;
}

// Gives one piece more than there are separators: "a,,b" gives "a", "" and "b", and an empty text
// gives one empty piece.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1)) {
        pieces.push_back(text.substr(0, end));
    }
    pieces.push_back(text);
    return pieces;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
    std::string replaced;
    // An empty search text would be found at the start forever, so it is ruled out first. What was
    // put in is not searched again: "aaa" with "aa" replaced by "b" gives "ba".
    for (size_t at; !from.empty() && (at = text.find(from)) != std::string_view::npos;) {
        replaced.append(text.substr(0, at)).append(to);
        text.remove_prefix(at + from.size());
    }
    return replaced.append(text);
}

std::string Lower(std::string_view text) {
    return ShiftLetters(text, 'A', 'a');
}

std::string Upper(std::string_view text) {
    return ShiftLetters(text, 'a', 'A');
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    text = Trim(text);
    // std::from_chars knows no plus sign, so one is taken off here. "+-5" keeps its plus and is
    // therefore refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    const char* end = text.data() + text.size();
    Number number{};
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    // Leftover characters refuse "12a", and the last test refuses "inf" and "nan", which
    // std::from_chars reads as numbers.
    if (error != std::errc() || stop != end || !std::isfinite(number)) return std::nullopt;
    return number;
}

// The template's body is only in this file, so a further number type needs its own line here to
// link.
template std::optional<int32_t> Parse(std::string_view);
template std::optional<uint32_t> Parse(std::string_view);
template std::optional<int64_t> Parse(std::string_view);
template std::optional<uint64_t> Parse(std::string_view);
template std::optional<float> Parse(std::string_view);
template std::optional<double> Parse(std::string_view);

std::string FillFrom(std::string_view pattern, std::span<const Argument> arguments) {
    std::string text;
    while (!pattern.empty()) {
        // Doubled braces are tested before places, so "{{0}}" comes out as "{0}" and is not
        // filled.
        const bool is_escape = pattern.starts_with("{{") || pattern.starts_with("}}");
        if (!is_escape && pattern.front() == '{' && FillPlace(pattern, arguments, text)) continue;
        text += pattern.front();
        pattern.remove_prefix(is_escape ? 2 : 1);
    }
    return text;
}

}  // namespace Text
