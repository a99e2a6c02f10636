// The two kinds of asset that hold only words: the locale texts and the lists of forbidden words.
#pragma once

#include "base/locale_data.h"
#include "base/slang_data.h"
#include "data/sheet.h"

namespace Kiln {

// The texts of all five languages: those of the sheet LOC_IMPORTED for the built-in asset, else those of all other
// sheets. A sheet without a language's column is logged; a row that can't be read raises an ExportError.
LocaleStaticData ConvertLocaleData(const GameData::Export& data, bool b_for_imported);

// Every word of every sheet, trimmed and in lower case. SLANG_NAME feeds the list for names, all others that for chat.
SlangData SettingSlangInfo(const GameData::Export& data);

}  // namespace Kiln
