// Texts by name. A file names the keys that it uses at its top:
//
//     constexpr UiText FLOORS_LEFT{2411};
//     SetText(m_floors, FLOORS_LEFT(count));
#pragma once

#include <string>

#include "base/locale_ruler.h"
#include "base/text.h"

// The place of one text. It turns into that text, in the present language, wherever a std::string is wanted.
struct TextKey {
    operator std::string() const { return LocaleText(sheet, key); }
    // The text with its places "{0}", "{1}", ... filled.
    std::string operator()(const auto&... arguments) const { return Text::Fill(LocaleText(sheet, key), arguments...); }

    LocaleSheet sheet;
    int key;
};

// A text of the interface.
struct UiText : TextKey {
    explicit constexpr UiText(int number) : TextKey{LocaleSheet::UI_TEXT, number} {}
};

// A text that is there before the first patch.
struct ImportedText : TextKey {
    explicit constexpr ImportedText(int number) : TextKey{LocaleSheet::IMPORTED, number} {}
};

// "Notice": the title of most dialogs.
inline constexpr UiText NOTICE_TITLE{1074};
// Tells of a refusal that has no words of its own, by its number.
inline constexpr ImportedText REFUSED{212};
