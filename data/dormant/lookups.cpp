/*
 * Answers questions about the loaded tables, mostly by passing one or more conditions to First or
 * All. Pointers and references in the results lead into the tables, so they must not outlive them;
 * a few functions return copies instead. What happens when nothing matches differs: a plain First
 * gives null, FieldOrNothing an empty value, and Existing or ExistingAt is used where the row has
 * to be there. Callers have to know which of these a function uses.
 */
#include "data/dormant/lookups.h"

#include <algorithm>

#include "data/lookups/query.h"

namespace GameData {

namespace {

// The day on which the second half begins, and so the day to which the first half counts down.
constexpr int SECOND_HALF_OF_MONTH = 16;

// Tiers are flags: a row fits when it has at least one tier in common with the wanted ones, not
// when the two are equal. Where several rows overlap, First takes the one that stands first in the
// table.
auto SharesTier(Tier tiers) {
    return [=](const auto& row) { return HasAny(row.tier, tiers); };
}

// Takes the last row of this month that has begun, so a month's rows must stand in the order of
// their start days. With starts on 1 and 16, the 10th gives the first row and the 20th the second.
// A month without a started row gives null; the month before is not consulted.
const JoRotationCharacterRow* RotationOn(const JoRotationCharacter& rotations, DateTime today) {
    const auto started = All(rotations, [&](const JoRotationCharacterRow& row) {
        return row.start_month == today.Month() && row.start_day <= today.Day();
    });
    return started.empty() ? nullptr : started.back();
}

}  // namespace

RowList<JoCharAllyMasterRow> GetAllyDataByTypeAll(const LocalGameData& tables, CharType type) {
    return All(tables.m_char_ally_master, Is(&JoCharAllyMasterRow::char_type, type));
}

// These two names count from one and SkillIndex from zero, so skill 1 is SKILL_0 and skill 2 is
// SKILL_1.
int skill_1_id(const JoCharAllyMasterRow& character) {
    return character.arr_skill_ids.at(NumberOf(SkillIndex::SKILL_0));
}

int skill_2_id(const JoCharAllyMasterRow& character) {
    return character.arr_skill_ids.at(NumberOf(SkillIndex::SKILL_1));
}

// False means that the character has no skins. An unknown id is not answered with false, since the
// character's row is required.
bool ExistsSkin(const LocalGameData& tables, int char_id) {
    return !Existing(tables.GetCharAllyData(char_id), char_id).l_skin.empty();
}

const std::vector<JoCharSkinRow>& GetAllSkinDatas(const LocalGameData& tables) {
    return tables.m_char_skin.m_rows;
}

bool ExistActiveCamworkPrf(const LocalGameData& tables, int char_id) {
    return !tables.GetCharActiveCamworkPrfName(char_id).empty();
}

const MotionInfo* GetMotionInfoBySkillType(const LocalGameData& tables, int char_id,
                                           BattleEngine::BE_SKILL_TYPE skill_type) {
    const JoCharPrfMotionRow* motions = tables.GetPrfMotionData(char_id, 0);
    // A character without a motion row raises an exception, while the result for a skill type is
    // passed on as GetMotionInfo gives it, so callers still deal with a pointer.
    if (!motions) throw std::out_of_range(Text::Fill("There is No CharPrfMotionData by CharId : {0}", char_id));
    return motions->GetMotionInfo(skill_type);
}

const JoEventBannerRow* GetEventBanner(const LocalGameData& tables, int id) {
    return First(tables.m_event_banner, Is(&JoEventBannerRow::m_id, id));
}

// A date without a row gives an empty list here, while the function of similar name below requires
// the row. They also read different tables, m_open_festival and m_festival.
const std::vector<FestivalData>& GetOpenFestivalDatas(const LocalGameData& tables, int open_date) {
    return FieldOrNothing(First(tables.m_open_festival, Is(&FestivalDay::open_date, open_date)),
                          &FestivalDay::m_l_festival);
}

const std::vector<FestivalData>& GetFestivalDatas(const LocalGameData& tables, int open_date) {
    return Existing(First(tables.m_festival, Is(&FestivalDay::open_date, open_date)), open_date).m_l_festival;
}

// Searches the categories of all days and takes from each the first task that has the term and a
// locale id other than 0. A category with three such tasks adds one, a category with none adds
// nothing. The tasks are copies, so the result does not depend on the tables afterwards.
std::vector<FestivalRowData> GetFestivalDatas(const LocalGameData& tables, protos::EventClearTermID term) {
    const auto is_wanted = [&](const FestivalRowData& task) {
        return task.m_event_clear_terms == term && task.m_n_locale_id != 0;
    };
    std::vector<FestivalRowData> tasks;
    for (const JoFestivalRow& day : tables.m_festival.m_l_rows) {
        for (const FestivalData& category : day.m_l_festival) {
            if (const FestivalRowData* task = FirstIn(category.m_l_festival, is_wanted)) tasks.push_back(*task);
        }
    }
    return tasks;
}

// Both conditions must hold in the same row: the exact awakening and a shared tier.
const JoCharAwakenRow* GetCharAwakenRow(const LocalGameData& tables, Tier char_tier, int awaken) {
    return First(tables.m_char_awaken, Is(&JoCharAwakenRow::awaken, awaken), SharesTier(char_tier));
}

const JoCharGradeRow* GetCharGradeRow(const LocalGameData& tables, int grade_id, int grade) {
    return First(tables.m_char_grade, Is(&JoCharGradeRow::char_grade_id, grade_id), Is(&JoCharGradeRow::grade, grade));
}

const JoCharGradeUpRow* GetCharGradeUpRow(const LocalGameData& tables, Rarity rarity, int grade) {
    return First(tables.m_char_grade_up, Is(&JoCharGradeUpRow::rarity, rarity), Is(&JoCharGradeUpRow::grade, grade));
}

const JoCharSummonRow* GetCharSummonRow(const LocalGameData& tables, int char_id) {
    return First(tables.m_char_summon, Is(&JoCharSummonRow::id, char_id));
}

const JoCharTypeStarRecycleRow* GetStarRecycle(const LocalGameData& tables, int char_no) {
    return First(tables.m_char_type_star_reward, Is(&JoCharTypeStarRecycleRow::char_no, char_no));
}

// A character without a row costs 0, which a caller can't tell from a row that says 0.
int GetCharSellCost(const LocalGameData& tables, int char_no) {
    return FieldOrNothing(First(tables.m_char_sell, Is(&JoCharSellRow::char_no, char_no)), &JoCharSellRow::sell_gold);
}

// The rarity picks the row and next_enchant the entry in its list. The number is passed on as it
// is, so the caller must give the enchant that comes next and not the current one.
const EnchantInfo& GetCharEquipEnchant(const LocalGameData& tables, Rarity rarity, int next_enchant) {
    const auto* row = First(tables.m_char_equip_enchant, Is(&JoCharEquipEnchantRow::rarity, rarity));
    return ExistingAt(Existing(row, rarity).l_enchant_info, next_enchant);
}

// Works in two steps like GetCharEquipEnchant, but the row must fit the class and also share a
// tier; the enchant then picks the entry.
const Enchant& GetCharEquipStat(const LocalGameData& tables, Tier tiers, ClassType class_type, int enchant) {
    const auto* row =
        First(tables.m_char_equip_stat, Is(&JoCharEquipStatRow::class_type, class_type), SharesTier(tiers));
    return ExistingAt(Existing(row, class_type).l_equip, enchant);
}

const JoCharEquipLvUpRow* GetCharEquipLvUp(const LocalGameData& tables, int equip_lv) {
    return First(tables.m_char_equip_lv_up, Is(&JoCharEquipLvUpRow::equip_lv, equip_lv));
}

const std::vector<JoCharEquipLvUpRow>& GetCharEquipLvUpList(const LocalGameData& tables) {
    return tables.m_char_equip_lv_up.m_rows;
}

const JoClassEquipRow* GetEquipRow(const LocalGameData& tables, ClassType char_class, EQUIP_TYPE type, int grade) {
    using Row = JoClassEquipRow;
    const Row* row =
        First(tables.m_class_equip, Is(&Row::char_class, char_class), Is(&Row::type, type), Is(&Row::grade, grade));
    // A miss is reported through LogMiss, but the result is still a pointer that the caller has to
    // check. GetClassEquipUpgradeRow, in contrast, returns its miss without a report.
    return LogMiss(row, "equip_row의 해당 ROW가 없다.");
}

const JoClassEquipEnchantRow* GetEnchantInfo(const LocalGameData& tables, int enchant) {
    const auto* row = First(tables.m_class_equip_enchant, Is(&JoClassEquipEnchantRow::enchant, enchant));
    return LogMiss(row, "Enchant 정보가 없음.");
}

const JoClassEquipUpgradeRow* GetClassEquipUpgradeRow(const LocalGameData& tables, int grade) {
    return First(tables.m_class_equip_upgrade, Is(&JoClassEquipUpgradeRow::grade, grade));
}

const JoSkillArtifactUpgradeRow* GetSkillArtifactRow(const LocalGameData& tables, Rarity rarity, int upgrade) {
    using Row = JoSkillArtifactUpgradeRow;
    return LogMiss(First(tables.m_skill_artifact_upgrade, Is(&Row::rarity, rarity), Is(&Row::upgrade, upgrade)),
                   "Not Found");
}

const JoCharArtifactEnchantRow* GetArtiEnchantRow(const LocalGameData& tables, Rarity rarity, int enchant) {
    using Row = JoCharArtifactEnchantRow;
    return LogMiss(First(tables.m_char_arti_enchant, Is(&Row::rarity, rarity), Is(&Row::enchant, enchant)),
                   "Not Found");
}

const JoCharArtifactExpRow* GetArtiExpRow(const LocalGameData& tables, int level) {
    return First(tables.m_char_arti_exp, Is(&JoCharArtifactExpRow::artifact_lv, level));
}

// Finds the first level whose accumulated experience is at least exp; the sums must rise for this
// to be the lowest one. With sums 100, 250 and 450, exp 250 gives index 1, 251 gives 2 and 451
// gives -1. The result is an index into the sums, not an artifact level.
int FindIndexInArtiAccumExp(const LocalGameData& tables, int exp) {
    const std::vector<int>& sums = tables.m_char_arti_exp.m_l_accumulate_exp;
    const auto found = std::ranges::find_if(sums, [&](int sum) { return sum >= exp; });
    return found == sums.end() ? -1 : static_cast<int>(found - sums.begin());
}

const std::vector<JoCharArtifactLvUpRow>& GetArtiLvUpRows(const LocalGameData& tables) {
    return tables.m_arti_level_up.m_rows;
}

const std::vector<JoCharArtifactStarUpRow>& GetArtiStarUpRows(const LocalGameData& tables) {
    return tables.m_arti_star_up.m_rows;
}

// Matches the id together with its category, so the same number in another category is not taken.
// The overload below needs the rcode alone.
const JoArtifactExpSacrificeRow* GetArtifactExpItemData(const LocalGameData& tables, ItemCategory category, int id) {
    using Row = JoArtifactExpSacrificeRow;
    return First(tables.m_char_arti_exp_item, Is(&Row::id, id), Is(&Row::category, category));
}

const JoArtifactExpSacrificeRow* GetArtifactExpItemData(const LocalGameData& tables, std::string_view rcode) {
    return First(tables.m_char_arti_exp_item, Is(&JoArtifactExpSacrificeRow::rcode, rcode));
}

const JoRuneSellRow* GetRuneSellInfo(const LocalGameData& tables, Rarity rarity) {
    return First(tables.m_rune_sell, Is(&JoRuneSellRow::rarity, rarity));
}

// Gives the first quest of the type in table order; where several share a type, GetAllDailyQuest
// returns them all.
const JoQuestDailyRow* GetDailyQuest(const LocalGameData& tables, QuestType quest_type) {
    return First(tables.m_quest_daily, Is(&JoQuestDailyRow::m_type, quest_type));
}

RowList<JoQuestDailyRow> GetAllDailyQuest(const LocalGameData& tables, QuestType quest_type) {
    return All(tables.m_quest_daily, Is(&JoQuestDailyRow::m_type, quest_type));
}

RowList<JoQuestWeeklyRow> GetAllWeeklyQuest(const LocalGameData& tables, protos::QuestEventID event_id) {
    return All(tables.m_quest_weekly, Is(&JoQuestWeeklyRow::m_clear_term, event_id));
}

// Searches the guide lists inside the rows and returns the entry itself, not the row that holds
// it.
const GuideInfo* GetQuestGuideInfo(const LocalGameData& tables, HardCodingGuideQuest hardcoding_id) {
    return FirstEntry(tables.m_quest_guide,
                      Holds(&JoQuestGuideRow::m_l_guide_info, Is(&GuideInfo::m_quest_id, hardcoding_id)));
}

// The guide has three levels: major picks a list of middle rows, middle an entry in it, and that
// entry holds the minor rows. GetMinorRow goes one step further with the same path.
const std::vector<GuideMinorData>& GetMinorRowList(const LocalGameData& tables, int major, int middle) {
    return ExistingAt(tables.GetMiddleRowList(major), middle).l_minor_data;
}

// Returns a copy, unlike GetMinorRowList, which refers to the table.
GuideMinorData GetMinorRow(const LocalGameData& tables, int major, int middle, int minor) {
    return ExistingAt(GetMinorRowList(tables, major, middle), minor);
}

// Goes by the game's day, which UtilityTime supplies, and gives null when no rotation of this
// month has begun.
const JoRotationCharacterRow* GetRotationCharData(const LocalGameData& tables) {
    return RotationOn(tables.m_rotaion_char, UtilityTime::GamedayNow());
}

int GetRotationCharRemain(const LocalGameData& tables) {
    // Read once, so that the row and the count below belong to the same day even when the day
    // changes during the call.
    const DateTime today = UtilityTime::GamedayNow();
    // The half is told by the row's start day, so the table must begin a first half on day 1; a
    // row with another start day counts as the second half.
    const bool is_first_half = Existing(RotationOn(tables.m_rotaion_char, today), "today").start_day == 1;
    // On the 10th in the first half this is 16 - 10 = 6; on the 20th in the second half of a month
    // with 30 days it is 30 - 20 = 10.
    return (is_first_half ? SECOND_HALF_OF_MONTH : DateTime::DaysInMonth(today.Year(), today.Month())) - today.Day();
}

PackageData GetPackageInfo(const LocalGameData& tables, int group_no, int package_id) {
    // The group has to exist, but a package that is not in it gives a default PackageData, so
    // callers must check what they get before they use it.
    const JoPackageShopRow& group = Existing(tables.GetPackageGroupInfo(group_no), group_no);
    const PackageData* package = FirstIn(group.l_package_data, Is(&PackageData::id, package_id));
    return package ? *package : PackageData();
}

RowList<JoDiaShopCashRow> GetDiaShopCashDatas(const LocalGameData& tables, std::span<const std::string> product_ids) {
    RowList<JoDiaShopCashRow> products;
    // The result follows the order of product_ids and not that of the table. An id without a
    // product adds nothing, and an id that is given twice adds its rows twice.
    for (std::string_view id : product_ids) {
        const auto sold = All(tables.m_dia_shop_cash, Is(&JoDiaShopCashRow::m_id, id));
        products.insert(products.end(), sold.begin(), sold.end());
    }
    return products;
}

// Rows that are not marked as buyable are left out, in this overload by group and in the next by
// product type.
RowList<JoDiaShopCashRow> GetDiaShopCashDatasByBuyable(const LocalGameData& tables, int group_no) {
    return All(tables.m_dia_shop_cash, Is(&JoDiaShopCashRow::m_group_no, group_no),
               Is(&JoDiaShopCashRow::m_b_buyable, true));
}

RowList<JoDiaShopCashRow> GetDiaShopCashDatasByBuyable(const LocalGameData& tables, ProductType type) {
    return All(tables.m_dia_shop_cash, Is(&JoDiaShopCashRow::m_type, type), Is(&JoDiaShopCashRow::m_b_buyable, true));
}

// The symbol comes first, then a space and the price as given: "USD" and "4.99" make "$ 4.99".
std::string GetFullCost(std::string_view currency_code, std::string_view price) {
    return Text::Fill("{0} {1}", ConvertCurrecycodeToSymbol(currency_code), price);
}

// Korean fonts draw the backslash as the won sign.
std::string_view ConvertCurrecycodeToSymbol(std::string_view currency_code) {
    // The comparison is exact, and a code other than "KRW" gets the dollar sign. Both results are
    // literals, so the returned view stays valid.
    return currency_code == "KRW" ? "\\" : "$";
}

}  // namespace GameData
