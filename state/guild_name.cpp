// The rules for a guild's name.
#include "base/locale_ruler.h"
#include "base/text.h"
#include "state/global_app.h"
#include "state/guild_state.h"
#include "state/name_letters.h"
#include "state/notices.h"

namespace {

// Keys into the UI_TEXT sheet. The first four are shown as toasts for what FindFlaw reports, the
// last two form the dialog about a forbidden word.
constexpr int HAS_SPACE = 16;
constexpr int HAS_BAD_CHARACTER = 2583;
constexpr int WRONG_LENGTH = 2873;
constexpr int IS_EMPTY = 2877;
constexpr int FORBIDDEN_TITLE = 3542;
constexpr int FORBIDDEN_WORD = 3543;

// Both bounds are allowed and count UTF-16 units, so a character outside the basic plane counts as
// two.
constexpr size_t MIN_LENGTH = 2;
constexpr size_t MAX_LENGTH = 9;

// The key of the text that says what is wrong. The length is that of the name as it was typed.
std::optional<int> FindFlaw(std::string_view typed) {
    const std::string_view name = Text::Trim(typed);
    const size_t length = Text::Utf16Length(typed);
    // This must precede the length test: three blanks have an allowed length, yet leave nothing
    // after trimming.
    if (name.empty()) return IS_EMPTY;
    // Outer blanks count here: nine letters with one blank in front make 10 and are refused.
    if (length < MIN_LENGTH || length > MAX_LENGTH) return WRONG_LENGTH;
    if (name.find(' ') != name.npos) return HAS_SPACE;
    if (!HasOnlyNameLetters(name)) return HAS_BAD_CHARACTER;
    return std::nullopt;
}

}  // namespace

// Form is checked before the search for forbidden words, so a name gets one message at most. The
// caller learns only the verdict, not the trimmed name.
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
