/*
 * Checks a nickname's form in a fixed order and reports the first fault.
 */
#include "ui/dialogs/nickname_rules.h"

#include "base/text.h"
#include "state/account/name_letters.h"

namespace {

constexpr size_t SHORTEST = 2;

}  // namespace

NicknameFault FaultOfNickname(std::string_view name) {
    if (name.empty()) return NicknameFault::Empty;
    // Length comes before spaces, so a lone space is TooShort, not HasSpace.
    if (Text::Utf16Length(name) < SHORTEST) return NicknameFault::TooShort;
    if (name.find(' ') != name.npos) return NicknameFault::HasSpace;
    return HasOnlyNameLetters(name) ? NicknameFault::None : NicknameFault::BadCharacter;
}
