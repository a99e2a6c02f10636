// Questions about the tables that nobody asks today. They answer as those of LocalGameData do.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "data/local_game_data.h"

namespace GameData {

// Characters. Tiers match when they share a bit; a missing price is 0.
RowList<JoCharAllyMasterRow> GetAllyDataByTypeAll(const LocalGameData& tables, CharType type);
// The skill of each of the two passive slots; 0 is none.
int skill_1_id(const JoCharAllyMasterRow& character);
int skill_2_id(const JoCharAllyMasterRow& character);
bool ExistsSkin(const LocalGameData& tables, int char_id);
const std::vector<JoCharSkinRow>& GetAllSkinDatas(const LocalGameData& tables);
// Whether the active skill has camera work of its own.
bool ExistActiveCamworkPrf(const LocalGameData& tables, int char_id);
const MotionInfo* GetMotionInfoBySkillType(const LocalGameData& tables, int char_id,
                                           BattleEngine::BE_SKILL_TYPE skill_type);
const JoCharAwakenRow* GetCharAwakenRow(const LocalGameData& tables, Tier char_tier, int awaken);
const JoCharGradeRow* GetCharGradeRow(const LocalGameData& tables, int grade_id, int grade);
const JoCharGradeUpRow* GetCharGradeUpRow(const LocalGameData& tables, Rarity rarity, int grade);
const JoCharSummonRow* GetCharSummonRow(const LocalGameData& tables, int char_id);
const JoCharTypeStarRecycleRow* GetStarRecycle(const LocalGameData& tables, int char_no);
int GetCharSellCost(const LocalGameData& tables, int char_no);

// Equipment, artifacts and runes. Enchant steps count from 0. A miss in the tables that have no sheet is logged, and so
// is one of an artifact's enchant row.
const EnchantInfo& GetCharEquipEnchant(const LocalGameData& tables, Rarity rarity, int next_enchant);
const Enchant& GetCharEquipStat(const LocalGameData& tables, Tier tiers, ClassType class_type, int enchant);
const JoCharEquipLvUpRow* GetCharEquipLvUp(const LocalGameData& tables, int equip_lv);
const std::vector<JoCharEquipLvUpRow>& GetCharEquipLvUpList(const LocalGameData& tables);
const JoClassEquipRow* GetEquipRow(const LocalGameData& tables, ClassType char_class, EQUIP_TYPE type, int grade);
const JoClassEquipEnchantRow* GetEnchantInfo(const LocalGameData& tables, int enchant);
const JoClassEquipUpgradeRow* GetClassEquipUpgradeRow(const LocalGameData& tables, int grade);
const JoSkillArtifactUpgradeRow* GetSkillArtifactRow(const LocalGameData& tables, Rarity rarity, int upgrade);
const JoCharArtifactEnchantRow* GetArtiEnchantRow(const LocalGameData& tables, Rarity rarity, int enchant);
const JoCharArtifactExpRow* GetArtiExpRow(const LocalGameData& tables, int level);
// The position from 0 of the first sum of experience that is not below this one, or -1.
int FindIndexInArtiAccumExp(const LocalGameData& tables, int exp);
const std::vector<JoCharArtifactLvUpRow>& GetArtiLvUpRows(const LocalGameData& tables);
const std::vector<JoCharArtifactStarUpRow>& GetArtiStarUpRows(const LocalGameData& tables);
const JoArtifactExpSacrificeRow* GetArtifactExpItemData(const LocalGameData& tables, ItemCategory category, int id);
const JoArtifactExpSacrificeRow* GetArtifactExpItemData(const LocalGameData& tables, std::string_view rcode);
const JoRuneSellRow* GetRuneSellInfo(const LocalGameData& tables, Rarity rarity);

// Events. An unknown day of the opening festival has no tasks. By term, they are the first task with a text of each
// category of each day.
const JoEventBannerRow* GetEventBanner(const LocalGameData& tables, int id);
const std::vector<FestivalData>& GetOpenFestivalDatas(const LocalGameData& tables, int open_date);
const std::vector<FestivalData>& GetFestivalDatas(const LocalGameData& tables, int open_date);
std::vector<FestivalRowData> GetFestivalDatas(const LocalGameData& tables, protos::EventClearTermID term);

// Quests and guides.
const JoQuestDailyRow* GetDailyQuest(const LocalGameData& tables, QuestType quest_type);
RowList<JoQuestDailyRow> GetAllDailyQuest(const LocalGameData& tables, QuestType quest_type);
RowList<JoQuestWeeklyRow> GetAllWeeklyQuest(const LocalGameData& tables, protos::QuestEventID event_id);
const GuideInfo* GetQuestGuideInfo(const LocalGameData& tables, HardCodingGuideQuest hardcoding_id);
const std::vector<GuideMinorData>& GetMinorRowList(const LocalGameData& tables, int major, int middle);
GuideMinorData GetMinorRow(const LocalGameData& tables, int major, int middle, int minor);

// The summons' character of the present game day, and for how many more days.
const JoRotationCharacterRow* GetRotationCharData(const LocalGameData& tables);
int GetRotationCharRemain(const LocalGameData& tables);

// The shop. An offer that its group lacks is the empty one, with the id 0.
PackageData GetPackageInfo(const LocalGameData& tables, int group_no, int package_id);
// In the order of the ids.
RowList<JoDiaShopCashRow> GetDiaShopCashDatas(const LocalGameData& tables, std::span<const std::string> product_ids);
RowList<JoDiaShopCashRow> GetDiaShopCashDatasByBuyable(const LocalGameData& tables, int group_no);
RowList<JoDiaShopCashRow> GetDiaShopCashDatasByBuyable(const LocalGameData& tables, ProductType type);
// A price as the store names it, with its currency's sign: "$ 4.99".
std::string GetFullCost(std::string_view currency_code, std::string_view price);
std::string_view ConvertCurrecycodeToSymbol(std::string_view currency_code);

}  // namespace GameData
