// All tables of the game, and every question that the client asks of them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/tables/account_tables.h"
#include "data/tables/artifact_tables.h"
#include "data/tables/battle_tables.h"
#include "data/tables/chapter_tables.h"
#include "data/tables/character_tables.h"
#include "data/tables/const_table.h"
#include "data/tables/equipment_tables.h"
#include "data/tables/event_tables.h"
#include "data/tables/growth_tables.h"
#include "data/tables/guide_tables.h"
#include "data/tables/item_tables.h"
#include "data/tables/mode_tables.h"
#include "data/tables/quest_tables.h"
#include "data/tables/reward_tables.h"
#include "data/tables/rune_tables.h"
#include "data/tables/shop_tables.h"
#include "data/tables/skill_tables.h"
#include "data/tables/summon_tables.h"
#include "data/tables/unfilled_tables.h"

namespace GameData {

struct Export;

// What the battle score reads of a character: its total stats, its awakening, and the slots of its weapon artifact
// that hold its own id or another's.
struct BattleScoreInput {
    int ap = 0;
    int hp = 0;
    int dp = 0;
    int cri = 0;
    int cri_dmg = 0;
    int dmg_inc = 0;
    int dmg_dec = 0;
    int awaken = 0;
    int weapon_matches = 0;
    int weapon_mismatches = 0;
};

// The container of the tables. The converter fills one with Load and ships it with ToAsset; the client reads it back
// with FromAsset and from then on asks it. A test may also fill rows in code and call BuildLookups.
//
// A look-up gives the table's own rows. One that returns a pointer gives the first match in table order, or none, and
// logs nothing unless it says so. One that returns a reference or a value of a row needs that row, and raises
// std::out_of_range without it unless it says otherwise. A RowList holds all matches in table order.
class LocalGameData {
public:
    RECORD(LocalGameData);

    // Each of these is code for a hundred tables, so they are compiled once. Nobody needs a copy.
    LocalGameData();
    LocalGameData(LocalGameData&& other) noexcept;
    LocalGameData& operator=(LocalGameData&& other) noexcept;
    ~LocalGameData();

    // Fills each table from the sheet of its name; other sheets are skipped. The first row that can't be read raises
    // an ExportError. The look-ups are not built.
    void Load(const Export& source, bool setAtlasName);
    // The text of the asset "dat_game". Make it before the look-ups are built: that takes items and skills off their
    // lists.
    std::string ToAsset() const;
    // The tables in an asset's text, with their look-ups built. An asset that is damaged, or in which
    // `m_b_load_complete` is not set, is logged and gives none.
    static std::optional<LocalGameData> FromAsset(std::string_view asset);
    // Indexes the keys, moves items and skills into their dictionaries and derives `max_arena_rank`. Two items or two
    // skills with one key raise GameDataException. Call it again after adding rows.
    void BuildLookups();

    const JoConstDataRow& ConstData() const { return m_const_data.m_row; }

    // Characters.
    const JoCharAllyMasterRow* GetCharAllyData(int char_id) const;
    Rarity GetCharRarity(int char_id) const;
    ClassType GetClassType(int char_id) const;
    // The characters of the album; those of them that pass a filter; and all of a type, in the album or not.
    RowList<JoCharAllyMasterRow> GetCharInfoList() const;
    RowList<JoCharAllyMasterRow> GetCharListData(InfoType type) const;

    // Skins and motions. Those that take a character's id need its row.
    const CharSkin* GetSkinData(int char_id, int skin_id) const;
    const JoCharSkinRow* GetSkinData(int skin_id) const;
    // The skin's motions if it has its own, else the character's.
    const JoCharPrfMotionRow* GetPrfMotionData(int char_id, int skin_id) const;
    const JoCharPrfMotionRow* GetPrfMotionData(std::string_view prf_name) const;
    // Without a motion row this logs, and the name is empty.
    std::string GetCharPrfName(int char_id, int skin_id) const;
    // Camera work for active skills is switched off for every character, whatever its row names.
    std::string GetCharActiveCamworkPrfName(int /*char_id*/) const { return {}; }

    // Battles. A missing skill is logged.
    const JoSkillDataRow* GetSkillData(int skill_id) const;
    const JoAlteredStatusRow* GetAlteredStatusData(BattleEngine::AlteredStatusType type) const;
    const JoAoeRow* GetAoeData(int id) const;
    const JoEnemyGroupRow* GetEnemyGroupData(int group_id) const;
    const JoFormationRow* GetFormationData(int formation_id) const;
    const JoFormationRow* GetDefaultFormationData() const;

    // The number that stands for a character's strength. The second form reads the stat list of a party snapshot.
    int CharBattleScore(const BattleScoreInput& character) const;
    int CalcCharBattleScoreForStatList(const std::vector<int>& l_stat) const;
    // The names of a stat and of a skill slot in the player's language.
    static std::string GetStatLocale(Stat stat);
    static std::string GetLocaleBySkillType(SkillIndex skill_idx);

    // Experience. A delta is that of the step to a level; for the account and the guild it is 0 without a row. An
    // accumulated one is all that a level takes: 0 below level 2, -1 beyond the table.
    int GetUserDeltaExp(int next_level) const;
    int64_t GetUserAccumulateExp(int next_level) const;
    int GetGuildDeltaExp(int next_level) const;
    int64_t GetGuildAccumulateExp(int next_level) const;
    int GetCharExpDelta(int level, Rarity rarity) const;
    int GetCharAccumulateExp(int next_level, Rarity rarity) const;
    // The level of a character with so much experience; 90 beyond the table.
    int FindIndexInCharAccumExp(int exp, Rarity rarity) const;

    // A character's growth.
    const JoCharMaxLvRow& GetCharMaxLvRow(int star) const;
    const JoExpPotionRow* GetExpPotionRow(std::string_view rcode) const;
    const JoCharTypeNormalRecycleRow* GetNormalRecycle(Rarity rarity, int star) const;

    // Artifacts.
    const JoCharArtifactArmorStatRow* GetArtiArmorStatRow(ClassType class_type, Rarity rarity) const;
    const JoCharArtifactStarUpRow* GetArtiStarUpRow(int star) const;
    const JoCharArtifactUnmountRow* GetArtiUnmountRow(Rarity rarity) const;
    const JoCharArtifactLvUpRow* GetArtiLvUpRow(int level) const;
    const JoCharArtifactStatRow* GetArtiStatRow(Rarity rarity, int star) const;
    const JoArtiRecycleRow* GetArtiRecycleRow(Rarity rarity) const;

    // Runes.
    const JoRuneRow* GetRuneInfo(int rune_no) const;
    const JoRuneRow* GetRuneInfo(RuneCategory category, Rarity rarity) const;
    const JoRuneRecycleRow* GetRuneRecycleInfo(Rarity rarity) const;
    const JoRuneSetRow* GetRuneSetInfo(RuneCategory category) const;
    const std::vector<JoRuneSetRow>& GetRuneSetInfos() const { return m_rune_set.m_rows; }
    const JoRuneGrowRow* GetRuneGrowInfo(Stat stat, Rarity rarity, bool is_percent) const;
    const JoRuneEnchantRow* GetRuneEnchantCostInfo(int enchant) const;

    // Items. A missing item is logged.
    const JoItemInfoRow* GetItemInfoRow(std::string_view rcode) const;
    const JoItemInfoRow* GetItemInfoRow(ItemCategory category, int id) const;
    const JoItemCombineRow* GetCombineInfoRow(int combine_id) const;

    // Chapters and stages.
    const JoChapterMasterRow* GetChapterMasterData(int chapter_id) const;
    RowList<JoChapterMasterRow> GetChapterMasterData(DataDungeonType type) const;
    RowList<JoChapterMasterRow> GetChapterMasterDataBySchedule(int schedule_id) const;
    std::vector<int> GetChapterMasterIds(DataDungeonType type) const;
    const JoChapterStageRow* GetChapterStageData(int stage_id) const;
    const JoChapterScheduleRow* GetChapterScheduleInfo(int schedule_id) const;
    const JoContentOpenRow* GetContentOpenInfo(TutorialType content) const;
    const JoContentOpenRow* GetContentOpenInfo(int open_stage_id) const;
    const JoContentOpenRow* GetContentOpenInfoById(int id) const;

    // Crusade and explore.
    int GetCrusadeTotalStepLength() const { return static_cast<int>(m_crusade.m_rows.size()); }
    const JoCrusadeRow* GetCrusadeInfo(int step_id) const;
    const JoCrusadeEnemyRow* GetCrusadeEnemyInfo(CrusadeEnemyType type) const;
    const JoExploreRow* GetExploreInfo(int area_id) const;
    // The area that offers an expedition, and the expedition itself. Both log a miss.
    const JoExploreRow* GetExploreInfoUseListId(int explore_id) const;
    const ExploreInfo& GetExploreIdInfo(int explore_id) const;

    // Solo raid. The reward goes by rank for the first hundred players, for the others (or rank 0) by boss level.
    const JoSoloRaidRewardRow* GetSoloRaidReward(int rank, int boss_level) const;
    const JoSoloRaidBossStatRow* GetSoloRaidBoss(int boss_id, int boss_level) const;
    RowList<JoSoloRaidBossStatRow> GetSoloRaidBossList(int boss_id) const;
    const JoSoloRaidSeasonRow* GetSoloRaidSeasonData(int boss_id) const;
    const JoSoloRaidRotationRow* GetSoloRaidRotationRow(int id) const;

    // Arena. The tier goes by rank up to `max_arena_rank`, beyond it (or for rank 0) by score.
    const JoArenaRewardRow* GetArenaRewardByRankOrScore(int rank, int score) const;
    const JoArenaRewardRow* GetArenaRewardIdByScore(int score) const;
    // The score at which the bar toward the next tier is full; -1 in a ranked tier.
    int GetNextArenaTierScore(int rank, int score) const;
    const std::vector<JoArenaRewardRow>& GetScoreList() const { return m_arena_reward.m_rows; }
    const JoArenaBotRow* GetArenaBot(int id) const;

    // The event schedule. Only the two lists by type leave inactive rows out.
    const std::vector<JoEventScheduleRow>& GetEventScheduleInfos() const { return m_event_schedule.m_rows; }
    RowList<JoEventScheduleRow> GetEventScheduleInfos(EventType type) const;
    RowList<JoEventScheduleRow> GetEventScheduleInfos(EventSheetType sheet_type) const;
    const JoEventScheduleRow* GetEventScheduleInfo(int event_id) const;
    const JoEventScheduleRow* GetEventScheduleInfo(EventSheetType sheet_type) const;
    const JoEventScheduleRow* GetEventScheduleInfo(EventSheetType sheet_type, int group_no) const;
    const JoEventScheduleRow* GetEventScheduleInfoByChapterGroupNo(int group_no) const;

    // Hot times. An unknown group has none; a type that no group has is logged and has the id 0.
    const std::vector<HotTime>& GetHotTimeInfos(int group_no) const;
    int GetHotTimeid(HotTimeType type) const;

    // Festivals.
    const std::vector<JoOpenFestivalRow>& GetOpenFestivalDatas() const { return m_open_festival.m_l_rows; }
    const std::vector<JoFestivalRow>& GetFestivalDatas() const { return m_festival.m_l_rows; }
    const JoFestivalPointRewardRow& GetFestivalPointReward(bool open_festival) const;

    // Missions and offers of events. An unknown mission is the empty one, with the id 0.
    const std::vector<JoEventMissionRow>& GetEventMissionDatas() const { return m_event_mission.m_l_rows; }
    const std::vector<MissionData>& GetEventMissionDatas(int group_no) const;
    MissionData GetEventMissionRowData(int mission_id) const;
    const JoEventShopRow* GetEventShopRowsByGroupNo(int group_no) const;
    const JoEventTradeRow* GetEventTradeRowsByGroupNo(int group_no) const;

    // Attendance, by day, and the rewards that are given once.
    const JoAttendanceRewardMonthRow* GetAttendRewardRow(int day) const;
    const JoAttendanceRewardComebackRow* GetCombackRewardRow(int day) const;
    const JoAttendanceRewardOpenRow* GetOpenAttendanceData(int day) const;
    const JoAttendanceRewardEventnRow* GetEventAttendaceData(int day) const;
    const JoOnetimeRewardRow* GetOnetimeReward(ONETIME_REWARD_TYPE type) const;

    // Summons.
    const JoGachaRow* GetGachaInfo(GachaPickupType pickup_type, GachaType gacha_type, bool single) const;
    const JoGachaPreviewRow* GetGachaPreviewRow(int id) const;
    // What is in force on the present game day.
    const GachaPickupData* GetGachaPickupInfo(GachaPickupType pickup_type,
                                              DateTime today = UtilityTime::GamedayNow()) const;

    // Shops. An unknown group has no hot deals and no packages.
    const JoShopRow* GetShopRow(int product_id) const;
    RowList<JoShopRow> GetShopRows(ShopType type) const;
    const JoShopEventRow* GetShopEventdata(int product_id) const;
    RowList<JoShopEventRow> GetShopEventDatas(int schedule_id) const;
    const std::vector<ShopData>& GetHotdealShopDatas(int group_no) const;
    const std::vector<PackageData>& GetPackageDatas(int group_no) const;
    const JoPackageShopRow* GetPackageGroupInfo(int group_no) const;
    const JoLevelUpPackageRow* GetLevelUpPackageRow(std::string_view package_id) const;

    // The store's products.
    const JoDiaShopCashRow* GetDiaShopCashData(std::string_view product_id) const;
    RowList<JoDiaShopCashRow> GetDiaShopCashDatas(int group_no) const;

    // Guilds. Emblem 0 and an unknown one are "guild_icon_basic".
    const JoGuildInfoRow* GetGuildInfoRow(int level) const;
    const JoGuildIconRow* GetGuildIconRow(int id) const;
    const std::vector<JoGuildIconRow>& GetGuildIconDatas() const { return m_guild_icon.m_rows; }
    std::string GetGuildIconSpriteName(int id) const;

    // Quests.
    const JoQuestMainRow* GetMainQuest(protos::QuestEventID event_id) const;
    const JoQuestMainRow* GetMainQuest(protos::QuestEventID event_id, int id) const;
    // The furthest quest that the count fulfils, going on from quest `id` while the clear term stays the same.
    const JoQuestMainRow* GetRewardableMainQuest(int id, int64_t clear_count) const;
    const JoQuestDailyRow* GetDailyQuest(int id) const;
    const JoQuestWeeklyRow* GetWeeklyQuest(int id) const;
    const JoQuestGuildWeekRow* GetQuestGuildData(int id) const;
    RowList<JoQuestGuildWeekRow> GetQuestGuildDatas(protos::GuildEventID event_id) const;
    const std::vector<JoQuestGuildWeekRow>& GetQuestGuildDatas() const { return m_quest_guild_week.m_rows; }
    const QuestData* GetEventDungeonQuestData(int schedule_id, int quest_id) const;
    // An unknown schedule has none.
    const std::vector<QuestData>& GetEventDungeonQuestData(int schedule_id) const;
    // The player's state writes its progress into a pact.
    const JoPactRow* GetPactRow(int pact_id) const;
    JoPactRow* GetPactRow(int pact_id);
    // A miss is logged, and the name is empty.
    std::string GetClearTermsSpriteName(std::string_view clear_terms) const;

    // Guide quests. An unknown step has none, and an unknown quest is in step 0.
    const std::vector<JoQuestGuideRow>& GetQuestGuideDatas() const { return m_quest_guide.m_rows; }
    const std::vector<GuideInfo>& GetQuestGuideInfos(int step) const;
    const GuideInfo* GetQuestGuideInfo(int id) const;
    int GetQuestGuideStep(int quest_id) const;
    const JoQuestGuideStepRewardRow* GetQuestGuideReward(int step) const;

    // Stories and tutorials. The save point is 0 without a row.
    const std::vector<StoryData>& GetStoryMenuInfo(int chapter_id) const;
    bool ExistStory(std::string_view story_id) const;
    const JoStoryRewardRow* GetStoryRewardInfo(std::string_view story_id) const;
    int GetStorySavePoint(std::string_view story_id) const;
    int GetTotalStoryRewardCount() const { return static_cast<int>(m_story_reward.m_rows.size()); }
    int GetTutorialSavePoint(TutorialType type) const;
    int GetTotalTutorialCount() const { return static_cast<int>(m_tutorial_save.m_rows.size()); }

    // Guides. The menu is addressed by positions from 0, not by the entries' own numbers.
    const std::vector<GuideData>& GetMiddleRowList(int major) const;
    const JoGoalGuideRow* GetGoalGuideRow(int stage_id) const;
    const JoNpcInfoRow* GetNpcInfoRow(ContentsType content_type) const;

    // The revision of the export that the tables came from.
    std::string FIELD(m_identity);

    // These names are the asset's keys. A table whose sheet is missing is empty.
    JoCharAllyMaster FIELD_OBJECT(m_char_ally_master, FromSheet("CHAR_ALLY"));
    JoAoe FIELD_OBJECT(m_aoe, FromSheet("AOE"));
    JoSkillData FIELD_OBJECT(m_skill_data, FromSheet("SKILL"));
    JoCharPrfMotion FIELD_OBJECT(m_prf_motion, FromSheet("CHAR_PRF_MOTION"));
    JoConstData FIELD_OBJECT(m_const_data, FromSheet("DATA_CONST"));
    JoFormation FIELD_OBJECT(m_formation);
    JoEnemyGroup FIELD_OBJECT(m_enemy_group, FromSheet("ENEMY_GROUP"));
    JoAlteredStatus FIELD_OBJECT(m_altered_status, FromSheet("ALTERED_STATUS"));
    JoChapterMaster FIELD_OBJECT(m_chapter_master, FromSheet("CHAPTER"));
    JoChapterStage FIELD_OBJECT(m_chapter_stage, FromSheet("CHAPTER_STAGE"));
    JoItemInfo FIELD_OBJECT(m_item_info, FromSheet("ITEM_INFO"));
    JoItemCombine FIELD_OBJECT(m_combine, FromSheet("ITEM_COMBINE"));
    JoCharMaxLv FIELD_OBJECT(m_char_max_lv, FromSheet("CHAR_MAX_LV"));
    JoCharSummon FIELD_OBJECT(m_char_summon, FromSheet("CHAR_SUMMON"));
    JoCharReplace FIELD_OBJECT(m_char_replace);
    JoSkillArtifactUpgrade FIELD_OBJECT(m_skill_artifact_upgrade);
    JoFateTermsRarity FIELD_OBJECT(m_fate_term_rarity, FromSheet("FATE_TERMS_RARITY"));
    JoUserInfo FIELD_OBJECT(m_user_info, FromSheet("USER_INFO"));
    JoClassEquip FIELD_OBJECT(m_class_equip);
    JoClassEquipEnchant FIELD_OBJECT(m_class_equip_enchant);
    JoClassEquipUpgrade FIELD_OBJECT(m_class_equip_upgrade);
    JoAttendRewardMonth FIELD_OBJECT(m_attend_reward, FromSheet("ATTENDANCE_REWARD_MONTH"));
    JoAttendanceRewardComeback FIELD_OBJECT(m_comeback_reward, FromSheet("ATTENDANCE_REWARD_COMEBACK"));
    JoAttendanceRewardEvent FIELD_OBJECT(m_attend_event_reward, FromSheet("ATTENDANCE_REWARD_EVENT"));
    JoShop FIELD_OBJECT(m_shop, FromSheet("SHOP"));
    JoLimitShop FIELD_OBJECT(m_limit_shop, FromSheet("LIMIT_SHOP"));
    JoDiaShopCash FIELD_OBJECT(m_dia_shop_cash, FromSheet("DIA_SHOP_CASH"));
    JoSoloRaidBossStat FIELD_OBJECT(m_solo_raid_boss, FromSheet("SOLO_RAID_BOSS_STAT"));
    JoSoloRaidReward FIELD_OBJECT(m_solo_raid_reward, FromSheet("SOLO_RAID_REWARD"));
    JoSoloRaidSeason FIELD_OBJECT(m_solo_raid_season, FromSheet("SOLO_RAID_SEASON"));
    JoQuestMain FIELD_OBJECT(m_quest_main, FromSheet("QUEST_MAIN"));
    JoQuestDaily FIELD_OBJECT(m_quest_daily, FromSheet("QUEST_DAILY"));
    JoQuestGuide FIELD_OBJECT(m_quest_guide, FromSheet("QUEST_GUIDE"));
    JoQuestGuideStepReward FIELD_OBJECT(m_quest_guide_reward, FromSheet("QUEST_GUIDE_STEP_REWARD"));
    JoQuestWeekly FIELD_OBJECT(m_quest_weekly, FromSheet("QUEST_WEEK"));
    JoQuestEventDungeon FIELD_OBJECT(m_quest_event_dungeon, FromSheet("QUEST_EVENT_DUNGEON"));
    JoCharTypeStarRecycle FIELD_OBJECT(m_char_type_star_reward, FromSheet("CHAR_TYPE_STAR_RECYCLE"));
    JoExpPotion FIELD_OBJECT(m_exp_potion, FromSheet("EXP_POTION"));
    JoCharTypeNormalRecycle FIELD_OBJECT(m_char_type_normal_recycle, FromSheet("CHAR_TYPE_NORMAL_RECYCLE"));
    JoCharArtifactArmorStat FIELD_OBJECT(m_char_arti_stat, FromSheet("CHAR_ARTIFACT_ARMOR_STAT"));
    JoCharExp FIELD_OBJECT(m_char_exp, FromSheet("CHAR_EXP"));
    JoCharSell FIELD_OBJECT(m_char_sell, FromSheet("CHAR_SELL"));
    JoCharArtifactExp FIELD_OBJECT(m_char_arti_exp, FromSheet("CHAR_ARTIFACT_EXP"));
    JoCharArtifactEnchant FIELD_OBJECT(m_char_arti_enchant, FromSheet("CHAR_ARTIFACT_ENCHANT"));
    JoCharGrade FIELD_OBJECT(m_char_grade, FromSheet("CHAR_GRADE"));
    JoCharGradeUp FIELD_OBJECT(m_char_grade_up, FromSheet("CHAR_GRADE_UP"));
    JoCharAwaken FIELD_OBJECT(m_char_awaken, FromSheet("CHAR_AWAKEN"));
    JoArtifactExpSacrifice FIELD_OBJECT(m_char_arti_exp_item, FromSheet("ARTIFACT_EXP_SACRIFICE"));
    JoCharSkin FIELD_OBJECT(m_char_skin, FromSheet("CHAR_SKIN"));
    JoCharEquipStat FIELD_OBJECT(m_char_equip_stat, FromSheet("CHAR_EQUIP_STAT"));
    JoCharEquipEnchant FIELD_OBJECT(m_char_equip_enchant, FromSheet("CHAR_EQUIP_ENCHANT"));
    JoCharEquipLvUp FIELD_OBJECT(m_char_equip_lv_up, FromSheet("CHAR_EQUIP_LV_UP"));
    JoArenaReward FIELD_OBJECT(m_arena_reward, FromSheet("ARENA_REWARD"));
    JoArenaBot FIELD_OBJECT(m_arena_bot);
    JoRune FIELD_OBJECT(m_rune, FromSheet("RUNE"));
    JoRuneSet FIELD_OBJECT(m_rune_set, FromSheet("RUNE_SET"));
    JoRuneGrow FIELD_OBJECT(m_rune_grow, FromSheet("RUNE_GROW"));
    JoRuneEnchant FIELD_OBJECT(m_rune_enchant, FromSheet("RUNE_ENCHANT"));
    JoRuneRecycle FIELD_OBJECT(m_rune_recycle, FromSheet("RUNE_RECYCLE"));
    JoRuneSell FIELD_OBJECT(m_rune_sell, FromSheet("RUNE_SELL"));
    JoExplore FIELD_OBJECT(m_explore, FromSheet("EXPLORE"));
    JoGuide FIELD_OBJECT(m_guide, FromSheet("GUIDE"));
    JoArtiRecycle FIELD_OBJECT(m_arti_recycle, FromSheet("ARTIFACT_RECYCLE"));
    JoContentOpen FIELD_OBJECT(m_content_open, FromSheet("CONTENT_OPEN"));
    JoCrusade FIELD_OBJECT(m_crusade, FromSheet("CRUSADE"));
    JoCrusadeEnemy FIELD_OBJECT(m_crusade_enemy, FromSheet("CRUSADE_ENEMY"));
    JoTutorialSavePoint FIELD_OBJECT(m_tutorial_save, FromSheet("TUTORIAL_SAVE_POINT"));
    JoStoryMenu FIELD_OBJECT(m_story_menu, FromSheet("STORY_MENU"));
    JoStoryReward FIELD_OBJECT(m_story_reward, FromSheet("STORY_REWARD"));
    JoAttendanceRewardOpen FIELD_OBJECT(m_open_attendance, FromSheet("ATTENDANCE_REWARD_OPEN"));
    JoOpenFestival FIELD_OBJECT(m_open_festival, FromSheet("OPEN_FESTIVAL"));
    JoFestival FIELD_OBJECT(m_festival, FromSheet("FESTIVAL"));
    JoFestivalPointReward FIELD_OBJECT(m_festival_point_reward, FromSheet("FESTIVAL_POINT_REWARD"));
    JoEventSchedule FIELD_OBJECT(m_event_schedule, FromSheet("EVENT_SCHEDULE"));
    JoEventMission FIELD_OBJECT(m_event_mission, FromSheet("EVENT_MISSION"));
    JoHotdealShop FIELD_OBJECT(m_hotdeal_shop, FromSheet("HOTDEAL_SHOP"));
    JoPackageShop FIELD_OBJECT(m_package_shop, FromSheet("PACKAGE_SHOP"));
    JoHotTime FIELD_OBJECT(m_hot_time, FromSheet("HOT_TIME"));
    JoLevelUpPackage FIELD_OBJECT(m_levelup_package, FromSheet("LEVEL_UP_PACKAGE"));
    JoEventShop FIELD_OBJECT(m_event_shop, FromSheet("EVENT_SHOP"));
    JoEventTrade FIELD_OBJECT(m_event_trade, FromSheet("EVENT_TRADE"));
    JoRotationCharacter FIELD_OBJECT(m_rotaion_char, FromSheet("ROTATION_CHARACTER"));
    JoGuildInfo FIELD_OBJECT(m_guild_info, FromSheet("GUILD_INFO"));
    JoGuildIcon FIELD_OBJECT(m_guild_icon, FromSheet("GUILD_ICON"));
    JoGacha FIELD_OBJECT(m_gacha, FromSheet("GACHA"));
    JoGachaPickup FIELD_OBJECT(m_gacha_pickup, FromSheet("GACHA_PICKUP"));
    JoGachaPreview FIELD_OBJECT(m_gacha_preview, FromSheet("GACHA_PREVIEW"));
    JoPact FIELD_OBJECT(m_pact, FromSheet("PACT"));
    JoCharArtifactStarUp FIELD_OBJECT(m_arti_star_up, FromSheet("CHAR_ARTIFACT_STAR_UP"));
    JoCharArtifactStat FIELD_OBJECT(m_arti_stat, FromSheet("CHAR_ARTIFACT_STAT"));
    JoCharArtifactLvUp FIELD_OBJECT(m_arti_level_up, FromSheet("CHAR_ARTIFACT_LV_UP"));
    JoCharArtifactUnmount FIELD_OBJECT(m_arti_unmount, FromSheet("CHAR_ARTIFACT_UNMOUNT"));
    JoChapterSchedule FIELD_OBJECT(m_chapter_schedule, FromSheet("CHAPTER_SCHEDULE"));
    JoSoloRaidRotation FIELD_OBJECT(m_solo_raid_rotation, FromSheet("SOLO_RAID_ROTATION"));
    JoQuestGuildWeek FIELD_OBJECT(m_quest_guild_week, FromSheet("QUEST_GUILD_WEEK"));
    JoShopEvent FIELD_OBJECT(m_shop_event, FromSheet("SHOP_EVENT"));
    JoClearTermsImage FIELD_OBJECT(m_clear_terms_img, FromSheet("CLEAR_TERMS_IMAGE"));
    JoNpcInfo FIELD_OBJECT(m_npc_info, FromSheet("NPC_INFO"));
    JoGoalGuide FIELD_OBJECT(m_goal_guide, FromSheet("GOAL_GUIDE"));
    JoOnetimeReward FIELD_OBJECT(m_onetime_reward, FromSheet("ONETIME_REWARD"));
    JoEventBanner FIELD_OBJECT(m_event_banner, FromSheet("EVENT_BANNER"));

    bool FIELD(m_b_load_complete);
    // The characters for which story scenes have a standing figure.
    std::vector<int> FIELD(m_l_story_wdgt_id);
};

}  // namespace GameData
