// The languages, the text sheets, and the record that the assets "dat_locale" and "dat_locale_imported" hold.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/enum.h"
#include "base/record.h"

// The sheets of texts. IMPORTED holds the texts that are built in; all others come with the patch.
ENUM(LocaleSheet, TUTORIAL_TEXT, CHAR_ALLY_NAME, CHAR_ALLY_TEXT, SKILL_NAME, SKILL_TEXT_SIMPLE, SKILL_TEXT_DETAIL,
     SKILL_TEXT_DETAIL_AWAKEN_0, SKILL_TEXT_DETAIL_AWAKEN_1, SKILL_TEXT_DETAIL_AWAKEN_2, SKILL_TEXT_SIMPLE_AWAKEN_0,
     SKILL_TEXT_SIMPLE_AWAKEN_1, SKILL_TEXT_SIMPLE_AWAKEN_2, AWAKEN_SKILL_TEXT_SIMPLE_1, AWAKEN_SKILL_TEXT_DETAIL_1,
     AWAKEN_SKILL_TEXT_SIMPLE_2, AWAKEN_SKILL_TEXT_DETAIL_2, ARTIFACT_ATK_NAME, ARTIFACT_DEF_NAME, ALTERED_STATUS_NAME,
     ALTERED_STATUS_TEXT, STORY_INFO, FATE_TERMS_NAME, QUEST_MAIN_NAME, QUEST_MAIN_TEXT, QUEST_DAILY_NAME,
     QUEST_DAILY_TEXT, QUEST_WEEK_NAME, QUEST_WEEK_TEXT, QUEST_GUIDE_NAME, QUEST_PACT_TEXT, QUEST_EVENT_NAME,
     QUEST_EVENT_TEXT, QUEST_GUILD_NAME, QUEST_GUILD_TEXT, UI_TEXT, NPC_TEXT, ITEM_NAME, ITEM_TEXT, CHAPTER_NAME,
     CHAPTER_STAGE_NAME, CHAPTER_STAGE_TIP, SKIN_NAME, CHAR_STORY1_TEXT, CHAR_STORY2_TEXT, CHAR_STORY3_TEXT, GUIDE_MENU,
     GUIDE_CONTENT_TITLE, GUIDE_CONTENT_TEXT, STORY_TEXT, STORY_TITLE, IMPORTED, EVENT_DUNGEON_NAME, EVENT_DUNGEON_TEXT,
     EVENT_NAME, EVENT_TEXT, PACKAGE_SHOP_NAME, PACKAGE_SHOP_TEXT, EVENT_SHOP_NAME, EVENT_TRADE_NAME, SHOP_NAME,
     SHOP_TEXT, SHOP_EVENT_NAME, SHOP_EVENT_TEXT, CUTSCENE_CHAR_VOICE, CUTSCENE_BOSS_VOICE, GOAL_GUIDE, SERVER,
     NONE = 2147483647);

namespace Kiln {

// The names are also those of the export's language columns.
ENUM(LANG, none, kor, eng, jpn, twn, chn, max);

// The texts of one sheet. Each language has a list of keys and a list of texts that run side by side.
struct LocaleSheetData {
    RECORD(LocaleSheetData);

    // The two lists of a language; empty for what is no language.
    const std::vector<int>& Keys(LANG language) const;
    const std::vector<std::string>& Texts(LANG language) const;

    // Appends to the two lists of a language. Adds nothing for what is no language.
    void Add(LANG language, int key, std::string text);

    std::string FIELD(m_sheet_name);
    std::vector<int> FIELD(m_l_kor_key);
    std::vector<int> FIELD(m_l_eng_key);
    std::vector<int> FIELD(m_l_jpn_key);
    std::vector<int> FIELD(m_l_twn_key);
    std::vector<int> FIELD(m_l_chn_key);
    std::vector<std::string> FIELD(m_l_kor_value);
    std::vector<std::string> FIELD(m_l_eng_value);
    std::vector<std::string> FIELD(m_l_jpn_value);
    std::vector<std::string> FIELD(m_l_twn_value);
    std::vector<std::string> FIELD(m_l_chn_value);
};

// All sheets of one text asset.
struct LocaleStaticData {
    RECORD(LocaleStaticData);

    // The first sheet of that name, or none.
    const LocaleSheetData* FindSheet(std::string_view name) const;

    // The first sheet of that name, which is appended when there is none.
    LocaleSheetData& SheetNamed(std::string_view name);

    std::vector<LocaleSheetData> FIELD(m_l_data);
};

}  // namespace Kiln
