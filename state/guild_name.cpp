// The rules for a guild's name.
#include <algorithm>

#include "base/locale_ruler.h"
#include "base/text.h"
#include "state/global_app.h"
#include "state/guild_state.h"
#include "state/notices.h"

namespace {

constexpr int HAS_SPACE = 16;
constexpr int HAS_BAD_CHARACTER = 2583;
constexpr int WRONG_LENGTH = 2873;
constexpr int IS_EMPTY = 2877;
constexpr int FORBIDDEN_TITLE = 3542;
constexpr int FORBIDDEN_WORD = 3543;

constexpr size_t MIN_LENGTH = 2;
constexpr size_t MAX_LENGTH = 9;

// Latin letters and digits, Hangul, Han and kana, each range from its first to its last.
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

bool IsSpelledRight(std::string_view name) {
    for (char32_t before = 0; !name.empty();) {
        const char32_t character = Text::TakeCharacter(name);
        if (!MayFollow(std::exchange(before, character), character)) return false;
    }
    return true;
}

// The key of the text that says what is wrong. The length is that of the name as it was typed.
std::optional<int> FindFlaw(std::string_view typed) {
    const std::string_view name = Text::Trim(typed);
    const size_t length = Text::Utf16Length(typed);
    if (name.empty()) return IS_EMPTY;
    if (length < MIN_LENGTH || length > MAX_LENGTH) return WRONG_LENGTH;
    if (name.find(' ') != name.npos) return HAS_SPACE;
    if (!IsSpelledRight(name)) return HAS_BAD_CHARACTER;
    return std::nullopt;
}

}  // namespace

bool VerifyGuildName(std::string_view typed) {
    if (const std::optional<int> flaw = FindFlaw(typed)) {
        Notices().on_toast.Run(LocaleText(LocaleSheet::UI_TEXT, *flaw));
        return false;
    }
    const std::string word = GlobalApp::inst()->FindFirstSlangInWord(Text::Trim(typed));
    if (word.empty()) return true;
    Notices().on_dialog.Run({.kind = DialogNotice::Kind::WARNING,
                             .title = LocaleText(LocaleSheet::UI_TEXT, FORBIDDEN_TITLE),
                             .message = Text::Fill(LocaleText(LocaleSheet::UI_TEXT, FORBIDDEN_WORD), word)});
    return false;
}
