#include "state/account/name_letters.h"

#include <algorithm>
#include <utility>

#include "base/text.h"

namespace {

// Each range from its first character to its last.
constexpr std::pair<char32_t, char32_t> ALLOWED[] = {
    {U'a', U'z'},   {U'A', U'Z'},   {U'0', U'9'},     {U'|', U'|'},     {U'가', U'힣'},   {0x2E80, 0x2FDF},
    {U'〡', U'〩'}, {U'〸', U'〻'}, {0x3400, 0x4DBF}, {0x4E00, 0x9FFF}, {0xF900, 0xFAFF}, {U'ぁ', U'わ'},
    {U'を', U'ゖ'}, {U'ァ', U'ワ'}, {U'ヲ', U'ヶ'},   {U'ｦ', U'ﾝ'},
};

// The two sound marks of half-width kana may follow only the letters that they change.
bool MayFollow(char32_t before, char32_t character) {
    const auto follows = [&](std::u32string_view letters) { return letters.find(before) != letters.npos; };
    if (character == U'ﾞ') return follows(U"ｶｷｸｹｺｻｼｽｾｿﾀﾁﾂﾃﾄﾊﾋﾌﾍﾎ");
    if (character == U'ﾟ') return follows(U"ﾊﾋﾌﾍﾎ");
    return std::ranges::any_of(ALLOWED,
                               [&](auto range) { return range.first <= character && character <= range.second; });
}

}  // namespace

bool HasOnlyNameLetters(std::string_view name) {
    for (char32_t before = 0; !name.empty();) {
        const char32_t character = Text::TakeCharacter(name);
        if (!MayFollow(std::exchange(before, character), character)) return false;
    }
    return true;
}
