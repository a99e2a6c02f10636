/*
 * Flattens the sheets of one language into a single hash map and answers lookups from it. Load and
 * Get must build the map key alike, through CombinedKey; LocaleText adds the fallback wording.
 */
#include "base/locale_ruler.h"

#include <algorithm>

#include "base/text.h"

namespace Kiln {
namespace {

// The width of one sheet's range of keys. A greater key lands in the next sheet.
constexpr int64_t SHEET_GAP = 100000;

int64_t CombinedKey(LocaleSheet sheet, int key) {
    // Widened before the product, because NONE times the gap is far beyond 32 bits. Sheet value 2
    // with key 7 gives 200007.
    return static_cast<int64_t>(sheet) * SHEET_GAP + key;
}

}  // namespace

LocaleRuler& LocaleRuler::Shared() {
    static LocaleRuler table;
    return table;
}

void LocaleRuler::Load(const LocaleStaticData& data, LANG language) {
    m_lang = language;
    for (const LocaleSheet sheet : ValuesOf<LocaleSheet>()) {
        const LocaleSheetData* rows = data.FindSheet(NameOf(sheet));
        if (!rows) continue;
        const std::vector<int>& keys = rows->Keys(language);
        const std::vector<std::string>& texts = rows->Texts(language);
        // Stops at the shorter list if the two differ in length; of duplicate keys the last row
        // wins.
        for (size_t row = 0; row < std::min(keys.size(), texts.size()); ++row) {
            // The data spells a line break as a backslash and an n.
            m_d_locales[CombinedKey(sheet, keys[row])] = Text::Replace(texts[row], "\\n", "\n");
        }
    }
}

const std::string* LocaleRuler::Get(LocaleSheet sheet, int key) const {
    const auto entry = m_d_locales.find(CombinedKey(sheet, key));
    return entry == m_d_locales.end() ? nullptr : &entry->second;
}

const char* LocaleRuler::LanguageCode() const {
    switch (m_lang) {
        case LANG::kor: return "ko";
        case LANG::jpn: return "ja";
        case LANG::twn: return "zh-TW";
        case LANG::chn: return "zh-CN";
        // Serves eng, and also none and max.
        default: return "en";
    }
}

}  // namespace Kiln

std::string LocaleText(LocaleSheet sheet, int key) {
    const std::string* text = Kiln::LocaleRuler::Shared().Get(sheet, key);
    return text && !text->empty() ? *text : Text::Fill("{0} : {1}", sheet, key);
}
