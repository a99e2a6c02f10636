#include "ui/dialogs/nickname_rules.h"

#include <algorithm>

#include "base/text.h"

namespace {

constexpr size_t SHORTEST = 2;

// Latin letters, digits and the bar; Hangul; radicals, numerals and ideographs; kana in full and in half width.
constexpr std::pair<char32_t, char32_t> ALLOWED[] = {
    {'0', '9'},       {'A', 'Z'},       {'a', 'z'},       {'|', '|'},       {0xAC00, 0xD7A3}, {0x2E80, 0x2FDF},
    {0x3021, 0x3029}, {0x3038, 0x303B}, {0x3400, 0x4DBF}, {0x4E00, 0x9FFF}, {0xF900, 0xFAFF}, {0x3041, 0x308F},
    {0x3092, 0x3096}, {0x30A1, 0x30EF}, {0x30F2, 0x30F6}, {0xFF66, 0xFF9D}};

// The two half-width marks may follow only the kana that they change.
bool IsAllowed(char32_t character, char32_t before) {
    using namespace std::literals;
    if (character == U'ﾞ') return U"ｶｷｸｹｺｻｼｽｾｿﾀﾁﾂﾃﾄﾊﾋﾌﾍﾎ"sv.find(before) != std::u32string_view::npos;
    if (character == U'ﾟ') return U"ﾊﾋﾌﾍﾎ"sv.find(before) != std::u32string_view::npos;
    return std::ranges::any_of(ALLOWED,
                               [=](auto range) { return character >= range.first && character <= range.second; });
}

}  // namespace

NicknameFault FaultOfNickname(std::string_view name) {
    if (name.empty()) return NicknameFault::Empty;
    if (Text::Utf16Length(name) < SHORTEST) return NicknameFault::TooShort;
    if (name.find(' ') != name.npos) return NicknameFault::HasSpace;
    for (char32_t before = 0; !name.empty();) {
        const char32_t character = Text::TakeCharacter(name);
        if (!IsAllowed(character, std::exchange(before, character))) return NicknameFault::BadCharacter;
    }
    return NicknameFault::None;
}
