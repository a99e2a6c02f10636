// The sample world hangs together: whatever a row names exists, and whatever is shown has its texts.
#include <algorithm>
#include <regex>
#include <set>

#include "base/crypto.h"
#include "base/files.h"
#include "base/locale_data.h"
#include "base/record_json.h"
#include "content/joiner/sheet_joiner.h"
#include "data/converter/sheet_edits.h"
#include "data/local_game_data.h"
#include "tests/data/sheet_fixtures.h"

using namespace GameData;
using BattleEngine::AlteredStatusType;

namespace {

// Some columns of a sheet; the pattern must match a whole name.
struct Columns {
    const char* sheet;
    // IdsIn uses this as a regular expression, but EveryItemAndEventStandsForSomething hands it to
    // RowsByKey as a plain column name, so entries there can't use pattern signs.
    const char* pattern;
};

// The export is read on the first call and shared by the tests of this file. The reference is not
// const, so a test that changed the export would change what later tests see.
Export& World() {
    static Export world = ReadExport(SampleFile("game.gdat"));
    return world;
}

// The file and line that a cell comes from, and its column.
std::string PlaceOf(const CellOrigin& origin) {
    // PlaceOf is called only inside failure messages, which GoogleTest builds only when an
    // expectation fails, so a passing run doesn't gather the content folder at all.
    static const SheetJoiner rows = SheetJoiner::Gather(SourceDir() / "content", "rows");
    return Text::Fill("{0}: {1}", rows.PlaceOf(origin), origin.column);
}

// This reads from the build directory, so the assets have to be generated before these tests run.
std::string AssetText(std::string_view name) {
    return Files::Read(BuildDir() / "generated" / name).value();
}

// The tables are parsed on the first call and kept for the whole run, so tests can hold rows by
// reference.
const LocalGameData& Tables() {
    static const LocalGameData tables = LocalGameData::FromAsset(AssetText("dat_game.bytes")).value();
    return tables;
}

// The text of the converted locale asset; empty when there is none.
std::string TextOf(std::string_view sheet_name, int key, Kiln::LANG language = Kiln::LANG::eng) {
    // Decrypting and parsing happen once, because EveryKeyHasItsTexts asks for a text for each
    // pair of key and sheet.
    static const auto locale =
        FromJson<Kiln::LocaleStaticData>(Crypto::AESDecrypt256(AssetText("dat_locale.bytes")).value()).value();
    const Kiln::LocaleSheetData* sheet = locale.FindSheet(sheet_name);
    // An unknown sheet, an unknown key and an empty text all come back as "", so callers that
    // expect anything but "" catch the three cases with one check.
    if (!sheet) return "";
    const auto found = std::ranges::find(sheet->Keys(language), key);
    // Keys and texts are parallel lists: a key found at index 3 has its text at index 3. If a key
    // is repeated, the first one counts.
    return found == sheet->Keys(language).end() ? "" : sheet->Texts(language)[found - sheet->Keys(language).begin()];
}

// The set drops repeats. It holds copies, so the text may be a temporary, as cell.ToString() is in
// EveryItemThatACellNamesExists.
std::set<std::string> Matches(const std::string& text, const std::regex& pattern) {
    return {std::sregex_token_iterator(text.begin(), text.end(), pattern), std::sregex_token_iterator()};
}

// The ids in these columns, one cell for each: a list counts with its elements, an empty cell not at all.
std::vector<Cell> IdsIn(const Columns& columns) {
    // An id is a run of characters other than brackets, commas and blanks: "[101, 102]" gives 101
    // and 102, and "[]" gives nothing.
    static const std::regex ID(R"([^\[\], ]+)");
    const std::regex pattern(columns.pattern);
    std::vector<Cell> ids;
    for (const SheetRow& row : RequireSheet(World(), columns.sheet).rows) {
        for (const Cell& cell : row) {
            // The pattern "id" doesn't take schedule_id. STORY_INFO has a column called
            // talk_id:LOC_STORY_INFO, which is why a pattern such as "talk_id.*" ends in a
            // wildcard.
            if (!std::regex_match(cell.origin.column, pattern)) continue;
            // Each id keeps the origin of its cell, so a failure in a caller can name the place
            // where the id was written.
            for (const std::string& id : Matches(cell.text, ID)) ids.push_back(Cell::Text(id, cell.origin));
        }
    }
    // Without this check, a renamed column would leave the callers' loops with nothing to compare,
    // and the tests would pass without testing anything.
    EXPECT_FALSE(ids.empty()) << columns.sheet << " has nothing in " << columns.pattern;
    return ids;
}

TEST(SampleWorld, EveryIdThatARowNamesExists) {
    // Each entry pairs the column that defines ids with the columns that name them. An id in an
    // aoe_ column of CHAR_ALLY must be among the ids of AOE, while an empty cell is fine because
    // IdsIn leaves it out.
    const std::pair<Columns, std::vector<Columns>> references[] = {
        {{"AOE", "id"}, {{"CHAR_ALLY", "aoe_.*"}, {"SOLO_RAID_SEASON", "aoe_.*"}}},
        {{"CHAPTER_SCHEDULE", "id"},
         {{"CHAPTER", "schedule_id"}, {"QUEST_EVENT_DUNGEON", "schedule_id"}, {"SHOP_EVENT", "schedule_id"}}},
        {{"CHAPTER", "id"}, {{"STORY_MENU", "chapter_id"}}},
        {{"CHAPTER_STAGE", "id"},
         {{"CHAPTER", "stage.*|boss_stage"},
          {"CONTENT_OPEN", "open_stage_id"},
          {"GOAL_GUIDE", ".*_stage"},
          {"STORY_MENU", "stage_id"}}},
        {{"CHAR_ALLY", "char_no"},
         {{"CHAR_AWAKEN_SKILL_TREE", "char_no"},
          {"CHAR_SELL", "char_no"},
          {"CHAR_SKIN", "char_no"},
          {"CHAR_SUMMON", "char_no"},
          {"CHAR_TYPE_STAR_RECYCLE", "char_no"},
          {"ENEMY_GROUP", "char_no"},
          {"GACHA_PICKUP", ".*_pick_list"},
          {"NPC_INFO", "char_id"},
          {"PACT", "char_no"},
          {"ROTATION_CHARACTER", "ssr_pick_list"},
          {"STORY_INFO", "speeker_char|stand_char_(id|no)"},
          {"TUTORIAL", "stand_char_id"}}},
        {{"CHAR_PRF_MOTION", "id"},
         {{"CHAR_ALLY", "char_prf_motion.*"},
          {"CHAR_SKIN", "char_prf_motion.*"},
          {"SOLO_RAID_SEASON", "char_prf_motion.*"}}},
        {{"CLEAR_TERMS_IMAGE", "clear_terms"},
         {{"EVENT_MISSION", "clear_terms"},
          {"FESTIVAL", "clear_terms"},
          {"OPEN_FESTIVAL", "clear_terms"},
          {"QUEST_DAILY", "clear_terms"},
          {"QUEST_EVENT_DUNGEON", "clear_terms"},
          {"QUEST_GUILD_WEEK", "clear_terms"},
          {"QUEST_MAIN", "clear_terms"},
          {"QUEST_WEEK", "clear_terms"}}},
        {{"DIA_SHOP_CASH", "id"},
         {{"GACHA_PREVIEW", "price_type.*"}, {"LEVEL_UP_PACKAGE", "product_id"}, {"PACKAGE_SHOP", "package_id"}}},
        {{"ENEMY_GROUP", "id"}, {{"CHAPTER_STAGE", "enemy_group_id.*"}}},
        {{"ITEM_DROP", "drop_group"}, {{"CHAPTER_STAGE", "drop_reward"}}},
        {{"PACT", "id"}, {{"PACT_TERM", "pact_id"}}},
        {{"QUEST_GUIDE_STEP_REWARD", "step"}, {{"QUEST_GUIDE", "step"}}},
        {{"RUNE_SET", "category"}, {{"RUNE", "category"}}},
        {{"SKILL", "id"},
         {{"CHAR_ALLY", ".*skill(_[12])?"},
          {"ENEMY_GROUP", ".*skill.*"},
          {"SOLO_RAID_SEASON", "(active|passive)_skill_[0-9]"}}},
        {{"SOLO_RAID_SEASON", "boss_id"}, {{"SOLO_RAID_BOSS_STAT", "boss_id"}, {"SOLO_RAID_ROTATION", "boss_id"}}},
        {{"STORY_INFO", "id"}, {{"STORY_MENU", "story_id"}, {"STORY_REWARD", "name_id.*"}}},
        {{"TUTORIAL", "id"}, {{"GUIDE", "tutorial_link"}}},
    };
    for (const auto& [target, users] : references) {
        std::set<std::string> known;
        // Ids are compared as text, so "07" would not count as "7".
        for (const Cell& id : IdsIn(target)) known.insert(id.text);
        for (const Columns& user : users) {
            for (const Cell& id : IdsIn(user))
                EXPECT_TRUE(known.contains(id.text)) << PlaceOf(id.origin) << ' ' << id.text;
        }
    }
}

TEST(SampleWorld, EveryItemThatACellNamesExists) {
    // The pattern finds names anywhere in a cell. "DIA:0" matches, while a story id such as
    // BATTLE_ENTER:stage_20 doesn't, because no digit follows its colon.
    const std::regex rcode("[A-Z][A-Z_0-9]*:[0-9]+");
    // The index is built once, before the walk through the cells of all sheets.
    const RowsByKey items(RequireSheet(World(), "ITEM_INFO"), "rcode");
    for (const Sheet& sheet : World().sheets) {
        for (const SheetRow& row : sheet.rows) {
            for (const Cell& cell : row) {
                // ToString shows nested cells as JSON, so names inside lists and objects are found
                // too.
                for (const std::string& name : Matches(cell.ToString(), rcode)) {
                    EXPECT_FALSE(items[name].empty()) << PlaceOf(cell.origin) << ' ' << name;
                }
            }
        }
    }
}

TEST(SampleWorld, EveryItemAndEventStandsForSomething) {
    // The part of an rcode before the colon chooses the column that must hold the number after it:
    // "SKIN:4" needs a CHAR_SKIN row whose skin_id is 4.
    const std::map<std::string_view, Columns> things = {{"ARTI_ARM", {"CHAR_ALLY", "char_no"}},
                                                        {"ARTI_WPN", {"CHAR_ALLY", "char_no"}},
                                                        {"CHAR", {"CHAR_ALLY", "char_no"}},
                                                        {"CHAR_S", {"CHAR_ALLY", "char_no"}},
                                                        {"RUNE", {"RUNE", "no"}},
                                                        {"SKIN", {"CHAR_SKIN", "skin_id"}}};
    for (const Cell& rcode : IdsIn({"ITEM_INFO", "rcode"})) {
        const std::vector<std::string_view> parts = Text::Split(rcode.text, ':');
        // Items with other prefixes have no counterpart to look up here.
        if (!things.contains(parts[0])) continue;
        const Columns& thing = things.at(parts[0]);
        EXPECT_FALSE(RowsByKey(RequireSheet(World(), thing.sheet), thing.pattern)[parts[1]].empty()) << rcode.text;
    }
    for (const SourceRow& event : RowsOf(RequireSheet(World(), "EVENT_SCHEDULE"))) {
        // The event row itself names the sheet that holds its content. The sheet is looked up
        // before the group is tested, so this happens for events without a group too.
        const Sheet& content = RequireSheet(World(), event.TextAt("event_type_sheet_name"));
        const std::string& group = event.TextAt("sheet_group_no");
        if (group.empty()) continue;
        // CHAPTER rows are tied to an event by schedule_id, those of other content sheets by
        // group_no. One matching row is enough.
        EXPECT_FALSE(RowsByKey(content, content.name == "CHAPTER" ? "schedule_id" : "group_no")[group].empty())
            << PlaceOf(event.Origin()) << ' ' << group;
    }
}

TEST(SampleWorld, EveryKeyHasItsTexts) {
    // A key must have a text in all the sheets listed beside its column, not just in one of them.
    const std::pair<Columns, std::vector<const char*>> keys[] = {
        {{"ALTERED_STATUS", "locale_id.*"}, {"ALTERED_STATUS_NAME", "ALTERED_STATUS_TEXT"}},
        {{"CHAPTER", "id"}, {"CHAPTER_NAME"}},
        {{"CHAPTER_SCHEDULE", "id"}, {"EVENT_DUNGEON_NAME"}},
        {{"CHAPTER_STAGE", "id"}, {"CHAPTER_STAGE_NAME", "CHAPTER_STAGE_TIP"}},
        {{"CHAR_ALLY", "char_no"}, {"CHAR_ALLY_NAME", "CHAR_ALLY_TEXT"}},
        // The characters with a skill tree are the companions.
        {{"CHAR_AWAKEN_SKILL_TREE", "char_no"},
         {"ARTIFACT_ATK_NAME", "ARTIFACT_DEF_NAME", "CHAR_STORY1_TEXT", "CHAR_STORY2_TEXT", "CHAR_STORY3_TEXT",
          "CUTSCENE_CHAR_VOICE"}},
        {{"CHAR_SKIN", "skin_id"}, {"SKIN_NAME", "CUTSCENE_CHAR_VOICE"}},
        {{"ENEMY_GROUP", "char_no|name_id.*"}, {"CHAR_ALLY_NAME", "CUTSCENE_CHAR_VOICE"}},
        {{"EVENT_MISSION", "loc_event"}, {"EVENT_TEXT"}},
        {{"EVENT_SCHEDULE", "title_id.*"}, {"PACKAGE_SHOP_TEXT"}},
        {{"EVENT_SHOP", "id"}, {"EVENT_SHOP_NAME"}},
        {{"EVENT_TRADE", "id"}, {"EVENT_TRADE_NAME"}},
        {{"FESTIVAL", "loc_event"}, {"EVENT_TEXT"}},
        {{"GOAL_GUIDE", "id"}, {"GOAL_GUIDE"}},
        {{"GUIDE", "middle_category"}, {"GUIDE_MENU"}},
        {{"GUIDE", "minor_category"}, {"GUIDE_CONTENT_TITLE", "GUIDE_CONTENT_TEXT"}},
        {{"ITEM_INFO", "locale_id"}, {"ITEM_NAME", "ITEM_TEXT"}},
        {{"LEVEL_UP_PACKAGE", "loc_event"}, {"EVENT_TEXT"}},
        {{"ONETIME_REWARD", "loc_id.*"}, {"UI_TEXT"}},
        {{"OPEN_FESTIVAL", "loc_event"}, {"EVENT_TEXT"}},
        {{"PACT_TERM", "id"}, {"QUEST_PACT_TEXT"}},
        {{"QUEST_DAILY", "id"}, {"QUEST_DAILY_NAME", "QUEST_DAILY_TEXT"}},
        {{"QUEST_EVENT_DUNGEON", "id"}, {"QUEST_EVENT_NAME", "QUEST_EVENT_TEXT"}},
        {{"QUEST_GUIDE", "id"}, {"QUEST_GUIDE_NAME"}},
        {{"QUEST_GUILD_WEEK", "id"}, {"QUEST_GUILD_NAME", "QUEST_GUILD_TEXT"}},
        {{"QUEST_MAIN", "id"}, {"QUEST_MAIN_NAME", "QUEST_MAIN_TEXT"}},
        {{"QUEST_WEEK", "id"}, {"QUEST_WEEK_NAME", "QUEST_WEEK_TEXT"}},
        {{"SHOP", "id"}, {"SHOP_NAME"}},
        {{"SHOP_EVENT", "id"}, {"SHOP_EVENT_NAME"}},
        {{"SKILL", "id"}, {"SKILL_NAME", "SKILL_TEXT_SIMPLE_AWAKEN_0", "SKILL_TEXT_DETAIL_AWAKEN_0"}},
        {{"SOLO_RAID_SEASON", "active_skill_.*"}, {"CUTSCENE_BOSS_VOICE"}},
        {{"SOLO_RAID_SEASON", "boss_id"}, {"CHAR_ALLY_NAME"}},
        {{"STORY_INFO", "name_id.*"}, {"CHAR_ALLY_NAME"}},
        {{"STORY_INFO", "talk_id.*"}, {"STORY_INFO"}},
        {{"TUTORIAL", "tip_id.*"}, {"TUTORIAL_TEXT"}},
    };
    for (const auto& [columns, sheets] : keys) {
        for (const Cell& key : IdsIn(columns)) {
            for (const char* sheet : sheets) {
                // TextOf looks up English here, its default.
                // EveryTextIsWrittenOnceInEveryLanguageWithTheSamePlaces covers the other
                // languages in the locale export.
                EXPECT_NE(TextOf(sheet, StrictInt(key.text)), "")
                    << PlaceOf(key.origin) << " has no text " << key.text << " in " << sheet;
            }
        }
    }
}

TEST(SampleWorld, EveryTextIsWrittenOnceInEveryLanguageWithTheSamePlaces) {
    // The closing brace is left out of the pattern, so "{0}" and a form with more after the
    // number, such as "{0:N0}", count as the same place.
    const std::regex place(R"(\{[0-9]+)");
    for (const Sheet& sheet : ReadExport(SampleFile("locale.gdat")).sheets) {
        // LOC_TUTORIAL_TEXT is looked up as TUTORIAL_TEXT, so a new locale sheet needs its name in
        // LocaleSheet as well.
        EXPECT_TRUE(ParseEnum<LocaleSheet>(Text::Replace(sheet.name, "LOC_", ""))) << sheet.name;
        std::set<std::string> keys;
        for (const SourceRow& row : RowsOf(sheet)) {
            // The expectations below carry no message of their own, so the trace adds the row to
            // their failures.
            SCOPED_TRACE(row.Origin().ToString());
            // The first column holds the key, and insert reports false when an earlier row of the
            // same sheet had it. Different sheets may share keys, as each starts with a new set.
            EXPECT_TRUE(keys.insert(row.TextAt(0)).second);
            for (const char* language : {"kor", "eng", "jpn", "twn", "chn"}) {
                EXPECT_NE(row.TextAt(language), "");
                // Sets are compared, so a translation may reorder or repeat places but not drop or
                // add one: "{0} of {1}" agrees with "{1}: {0}".
                EXPECT_EQ(Matches(row.TextAt(language), place), Matches(row.TextAt("eng"), place));
            }
        }
    }
}

TEST(SampleWorld, SkillTextsFitTheirArgumentsAndUpgrades) {
    const int awakenings = Tables().ConstData().max_char_awaken;
    for (const auto& character : Tables().m_char_ally_master.m_rows) {
        for (const SkillIndex slot : ValuesOf<SkillIndex>()) {
            const int id = character.arr_skill_ids[NumberOf(slot)];
            // A 0 means that the character has no skill in this slot.
            if (id == 0) continue;
            const size_t arguments = Tables().GetSkillData(id)->arr_can_be_locale_arg_idx.size();
            std::string text;
            // Step 0 is the base text, and each upgrade within reach at the highest awakening has
            // a sheet of its own. With two upgrades, the texts of AWAKEN_0, AWAKEN_1 and AWAKEN_2
            // are needed.
            for (int step = 0; step <= character.skill_tree.GetUpgradeCount(slot, awakenings, character.rarity);
                 ++step) {
                const std::string addition = TextOf("SKILL_TEXT_DETAIL_AWAKEN_" + std::to_string(step), id);
                EXPECT_NE(addition, "") << "skill " << id << ", upgrade " << step;
                // A place may stand in the base text or in any addition, so the parts are joined
                // before the search.
                text += addition;
            }
            // The loop deliberately runs one past the last argument. With two arguments, {0} and
            // {1} must occur and {2} must not.
            for (size_t place = 0; place <= arguments; ++place) {
                EXPECT_EQ(text.find(Text::Fill("{{{0}}}", place)) != std::string::npos, place < arguments) << text;
            }
        }
    }
}

TEST(SampleWorld, HasEverythingThatTheClientNamesById) {
    for (const int id : {1, 3, 7, 12, 17, 19, 20, 22, 25, 37, 39}) EXPECT_TRUE(Tables().GetCharAllyData(id)) << id;
    for (const int id : {1, 14}) EXPECT_TRUE(Tables().GetAoeData(id)) << id;
    // Both ends of a pair are included. Skill 0 needs a row of its own, even though a 0 in a
    // character's slot means no skill.
    const std::pair<int, int> skills[] = {{0, 0},         {1041, 1041},   {20002, 20003}, {20005, 20010},
                                          {20012, 20014}, {20016, 20021}, {20024, 20024}, {20026, 20028},
                                          {20030, 20031}, {20033, 20035}, {20037, 20037}, {20040, 20049}};
    for (const auto& [first, last] : skills) {
        for (int id = first; id <= last; ++id) EXPECT_TRUE(Tables().GetSkillData(id)) << id;
    }
    for (const auto type : ValuesOf<AlteredStatusType>()) {
        if (type == AlteredStatusType::NONE || type == AlteredStatusType::MAX) continue;
        EXPECT_TRUE(Tables().GetAlteredStatusData(type)) << NameOf(type);
    }
    for (const int key :
         {0, 1, 1196, 1212, 1213, 1214, 1317, 1642, 1652, 1653, 1654, 1655, 1656, 1916, 2412, 3436, 3437}) {
        EXPECT_NE(TextOf("UI_TEXT", key), "") << key;
    }
    // The scripted first battles reorder two enemy skills.
    for (const int stage : {1, 2}) {
        const auto& enemies =
            Tables().GetEnemyGroupData(Tables().GetChapterStageData(stage)->m_enemy_group_id)->m_l_enemies;
        // Each of these stages must have exactly two enemies with a skill in slot 0, so one more
        // fails just as one fewer does.
        EXPECT_EQ(std::ranges::count_if(enemies, [](const auto& enemy) { return enemy.m_arr_skill_id[0] != 0; }), 2);
    }
}

TEST(SampleWorld, RaidBossesAreCharactersToo) {
    for (const auto& season : Tables().m_solo_raid_season.m_rows) {
        const auto* boss = Tables().GetCharAllyData(season.m_n_boss_id);
        // ASSERT leaves the test here, because the next lines read through the pointer.
        ASSERT_TRUE(boss);
        // With parentheses, vector(2, 5) is [5,5], so the boss must list the season's normal area
        // twice.
        EXPECT_EQ(boss->aoe_to_enemy_ids, std::vector(2, season.m_n_normal_aoe_id));
        EXPECT_EQ(boss->prf_motion_id, season.m_n_char_prf_motion_id);
        EXPECT_FALSE(boss->in_album);
    }
}

}  // namespace
