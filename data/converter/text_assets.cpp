// Fills the locale and word-list records from their sheets.
#include "data/converter/text_assets.h"

#include <algorithm>

#include "base/log.h"
#include "data/converter/sheet_edits.h"

using namespace GameData;

namespace Kiln {

namespace {

constexpr LANG LANGUAGES[] = {LANG::kor, LANG::eng, LANG::jpn, LANG::twn, LANG::chn};
// Korean, Japanese and Chinese letters lie at and above this character.
constexpr char32_t FIRST_WIDE_CHARACTER = U'\u3000';

// A text with a line break gets an empty colour tag in place of its first white space, unless its first word is in a
// wide script. The screens that split such texts look for the tag.
std::string MarkFirstWord(const std::string& text) {
    if (text.find('\n') == std::string::npos) return text;
    std::string_view rest = text;
    while (true) {
        const size_t word_size = text.size() - rest.size();
        const char32_t character = Text::TakeCharacter(rest);
        if (Text::IsSpace(character)) return text.substr(0, word_size) + "[c][/c] " + std::string(rest);
        if (character >= FIRST_WIDE_CHARACTER) return text;
    }
}

void SettingLocaleInfo(LocaleStaticData& locale, LANG language, const Sheet& sheet, const std::string& name) {
    const std::string column(NameOf(language));
    if (std::ranges::find(sheet.columns, column) == sheet.columns.end()) {
        Log::Error("Language is NOT Defined in Enum LANG, Language : {0}, SheetName : {1}", language, name);
        return;
    }
    LocaleSheetData& texts = locale.SheetNamed(name);
    for (const SourceRow& row : RowsOf(sheet)) {
        const int key = ParseCell(row.At(0), StrictInt);
        texts.Add(language, key, MarkFirstWord(row.TextAt(column.c_str())));
    }
}

}  // namespace

LocaleStaticData ConvertLocaleData(const Export& data, bool b_for_imported) {
    LocaleStaticData locale;
    for (const LANG language : LANGUAGES) {
        for (const Sheet& sheet : data.sheets) {
            const std::string name = Text::Replace(sheet.name, "LOC_", "");
            if ((name == "IMPORTED") == b_for_imported) SettingLocaleInfo(locale, language, sheet, name);
        }
    }
    return locale;
}

SlangData SettingSlangInfo(const Export& data) {
    SlangData slang;
    for (const Sheet& sheet : data.sheets) {
        const bool is_for_names = Text::Upper(Text::Replace(sheet.name, "SLANG_", "")) == "NAME";
        std::vector<std::string>& words = is_for_names ? slang.m_l_slang_name : slang.m_l_slang_chat;
        for (const SourceRow& row : RowsOf(sheet)) {
            for (const Cell& cell : row.ListWithout({}).items) {
                const std::string_view word = Text::Trim(cell.text);
                if (!word.empty() && cell.text != "\\") words.push_back(Text::Lower(word));
            }
        }
    }
    return slang;
}

}  // namespace Kiln
