// The rules for a guild's name.
#include "base/text.h"
#include "features/guild/guild_rules.h"
#include "state/account/name_letters.h"
#include "ui/dialog.h"
#include "ui/toast.h"

namespace {

constexpr UiText HAS_SPACE{16};
constexpr UiText HAS_BAD_CHARACTER{2583};
constexpr UiText WRONG_LENGTH{2873};
constexpr UiText IS_EMPTY{2877};

constexpr size_t MIN_LENGTH = 2;
constexpr size_t MAX_LENGTH = 9;

// What is wrong. The length is that of the name as it was typed.
std::optional<UiText> FindFlaw(std::string_view typed) {
    const std::string_view name = Text::Trim(typed);
    const size_t length = Text::Utf16Length(typed);
    if (name.empty()) return IS_EMPTY;
    if (length < MIN_LENGTH || length > MAX_LENGTH) return WRONG_LENGTH;
    if (name.find(' ') != name.npos) return HAS_SPACE;
    if (!HasOnlyNameLetters(name)) return HAS_BAD_CHARACTER;
    return std::nullopt;
}

}  // namespace

bool GuildRules::VerifyName(std::string_view typed) {
    const std::optional<UiText> flaw = FindFlaw(typed);
    if (flaw) Toast(*flaw);
    return !flaw && !Dialog::RefusesName(Text::Trim(typed));
}
