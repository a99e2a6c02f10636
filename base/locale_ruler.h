// The text table: every text that the player sees, by sheet and key.
#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

#include "base/locale_data.h"

namespace Kiln {

// Holds the texts of one language. LocaleMgr fills the shared table from the text assets; rules and game tables read
// it through LocaleText. A load only adds and replaces, so a text that the new language lacks keeps its old wording.
class LocaleRuler {
public:
    using LANG = Kiln::LANG;

    // The table of this process.
    static LocaleRuler& Shared();

    // Merges one language's texts into the table and makes that language the present one.
    void Load(const LocaleStaticData& data, LANG language);

    // A text with its line breaks in place, or none. It lives until the next load.
    const std::string* Get(LocaleSheet sheet, int key) const;

    // Whether no text has been loaded.
    bool IsEmpty() const { return m_d_locales.empty(); }

    // Drops all texts.
    void Clear() { m_d_locales.clear(); }

    // The language of the last load.
    LANG language() const { return m_lang; }
    // Its code, such as "ko" or "zh-TW".
    const char* LanguageCode() const;

private:
    LANG m_lang = LANG::kor;
    std::unordered_map<int64_t, std::string> m_d_locales;
};

}  // namespace Kiln

// A text of the shared table. One that is missing or empty shows as its sheet and key: "UI_TEXT : 3437".
std::string LocaleText(LocaleSheet sheet, int key);
