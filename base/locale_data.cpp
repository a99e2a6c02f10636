/*
 * Reaches the key and text lists of a language through one table of member pointers, and finds
 * sheets by a linear search for their name. Keys, Texts and Add share the lookup in ColumnOf. Add
 * grows both lists together, which keeps a key and its text at the same index.
 */
#include "base/locale_data.h"

#include <algorithm>

namespace Kiln {
namespace {

struct Column {
    LANG language;
    std::vector<int> LocaleSheetData::* keys;
    std::vector<std::string> LocaleSheetData::* texts;
};

// A language needs a row here besides its two fields; without one, Add drops its texts and the
// getters answer with empty lists.
constexpr Column COLUMNS[] = {
    {LANG::kor, &LocaleSheetData::m_l_kor_key, &LocaleSheetData::m_l_kor_value},
    {LANG::eng, &LocaleSheetData::m_l_eng_key, &LocaleSheetData::m_l_eng_value},
    {LANG::jpn, &LocaleSheetData::m_l_jpn_key, &LocaleSheetData::m_l_jpn_value},
    {LANG::twn, &LocaleSheetData::m_l_twn_key, &LocaleSheetData::m_l_twn_value},
    {LANG::chn, &LocaleSheetData::m_l_chn_key, &LocaleSheetData::m_l_chn_value},
};

const Column* ColumnOf(LANG language) {
    const Column* column = std::ranges::find(COLUMNS, language, &Column::language);
    return column == std::end(COLUMNS) ? nullptr : column;
}

}  // namespace

const std::vector<int>& LocaleSheetData::Keys(LANG language) const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::vector<int> NO_KEYS;
    const Column* column = ColumnOf(language);
    return column ? this->*column->keys : NO_KEYS;
}

const std::vector<std::string>& LocaleSheetData::Texts(LANG language) const {
    static const std::vector<std::string> NO_TEXTS;
    const Column* column = ColumnOf(language);
    return column ? this->*column->texts : NO_TEXTS;
}

void LocaleSheetData::Add(LANG language, int key, std::string text) {
    const Column* column = ColumnOf(language);
    if (!column) return;
    (this->*column->keys).push_back(key);
    (this->*column->texts).push_back(std::move(text));
}

const LocaleSheetData* LocaleStaticData::FindSheet(std::string_view name) const {
    const auto sheet = std::ranges::find(m_l_data, name, &LocaleSheetData::m_sheet_name);
    return sheet == m_l_data.end() ? nullptr : &*sheet;
}

LocaleSheetData& LocaleStaticData::SheetNamed(std::string_view name) {
    const auto sheet = std::ranges::find(m_l_data, name, &LocaleSheetData::m_sheet_name);
    if (sheet != m_l_data.end()) return *sheet;
    // Appending may move the sheets in memory, so references and pointers from earlier calls of
    // SheetNamed or FindSheet may no longer hold.
    m_l_data.emplace_back().m_sheet_name = name;
    return m_l_data.back();
}

}  // namespace Kiln
