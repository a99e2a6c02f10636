// The look-ups that no caller needs today.
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

constexpr int SECOND_HALF_OF_MONTH = 16;

auto SharesTier(Tier tiers) {
    return [=](const auto& row) { return HasAny(row.tier, tiers); };
}

const JoRotationCharacterRow* RotationOn(const JoRotationCharacter& rotations, DateTime today) {
    const auto started = All(rotations, [&](const JoRotationCharacterRow& row) {
        return row.start_month == today.Month() && row.start_day <= today.Day();
    });
    return started.empty() ? nullptr : started.back();
}

}  // namespace

RowList<JoCharAllyMasterRow> LocalGameData::GetAllyDataByTypeAll(CharType type) const {
    return All(m_char_ally_master, Is(&JoCharAllyMasterRow::char_type, type));
}

bool LocalGameData::ExistsSkin(int char_id) const {
    return !Existing(GetCharAllyData(char_id), char_id).l_skin.empty();
}

const MotionInfo* LocalGameData::GetMotionInfoBySkillType(int char_id, BattleEngine::BE_SKILL_TYPE skill_type) const {
    const JoCharPrfMotionRow* motions = GetPrfMotionData(char_id, 0);
    if (!motions) throw std::out_of_range(Text::Fill("There is No CharPrfMotionData by CharId : {0}", char_id));
    return motions->GetMotionInfo(skill_type);
}

const JoEventBannerRow* LocalGameData::GetEventBanner(int id) const {
    return First(m_event_banner, Is(&JoEventBannerRow::m_id, id));
}

const std::vector<FestivalData>& LocalGameData::GetOpenFestivalDatas(int open_date) const {
    return FieldOrNothing(First(m_open_festival, Is(&FestivalDay::open_date, open_date)), &FestivalDay::m_l_festival);
}

const std::vector<FestivalData>& LocalGameData::GetFestivalDatas(int open_date) const {
    return Existing(First(m_festival, Is(&FestivalDay::open_date, open_date)), open_date).m_l_festival;
}

std::vector<FestivalRowData> LocalGameData::GetFestivalDatas(protos::EventClearTermID term) const {
    const auto is_wanted = [&](const FestivalRowData& task) {
        return task.m_event_clear_terms == term && task.m_n_locale_id != 0;
    };
    std::vector<FestivalRowData> tasks;
    for (const JoFestivalRow& day : m_festival.m_l_rows) {
        for (const FestivalData& category : day.m_l_festival) {
            if (const FestivalRowData* task = FirstIn(category.m_l_festival, is_wanted)) tasks.push_back(*task);
        }
    }
    return tasks;
}

const JoCharAwakenRow* LocalGameData::GetCharAwakenRow(Tier char_tier, int awaken) const {
    return First(m_char_awaken, Is(&JoCharAwakenRow::awaken, awaken), SharesTier(char_tier));
}

const JoCharGradeRow* LocalGameData::GetCharGradeRow(int grade_id, int grade) const {
    return First(m_char_grade, Is(&JoCharGradeRow::char_grade_id, grade_id), Is(&JoCharGradeRow::grade, grade));
}

const JoCharGradeUpRow* LocalGameData::GetCharGradeUpRow(Rarity rarity, int grade) const {
    return First(m_char_grade_up, Is(&JoCharGradeUpRow::rarity, rarity), Is(&JoCharGradeUpRow::grade, grade));
}

const JoCharSummonRow* LocalGameData::GetCharSummonRow(int char_id) const {
    return First(m_char_summon, Is(&JoCharSummonRow::id, char_id));
}

const JoCharTypeStarRecycleRow* LocalGameData::GetStarRecycle(int char_no) const {
    return First(m_char_type_star_reward, Is(&JoCharTypeStarRecycleRow::char_no, char_no));
}

int LocalGameData::GetCharSellCost(int char_no) const {
    return FieldOrNothing(First(m_char_sell, Is(&JoCharSellRow::char_no, char_no)), &JoCharSellRow::sell_gold);
}

const EnchantInfo& LocalGameData::GetCharEquipEnchant(Rarity rarity, int next_enchant) const {
    const auto* row = First(m_char_equip_enchant, Is(&JoCharEquipEnchantRow::rarity, rarity));
    return ExistingAt(Existing(row, rarity).l_enchant_info, next_enchant);
}

const Enchant& LocalGameData::GetCharEquipStat(Tier tiers, ClassType class_type, int enchant) const {
    const auto* row = First(m_char_equip_stat, Is(&JoCharEquipStatRow::class_type, class_type), SharesTier(tiers));
    return ExistingAt(Existing(row, class_type).l_equip, enchant);
}

const JoCharEquipLvUpRow* LocalGameData::GetCharEquipLvUp(int equip_lv) const {
    return First(m_char_equip_lv_up, Is(&JoCharEquipLvUpRow::equip_lv, equip_lv));
}

const JoClassEquipUpgradeRow* LocalGameData::GetClassEquipUpgradeRow(int grade) const {
    return m_class_equip_upgrade.GetUpgradeRow(grade);
}

const JoCharArtifactEnchantRow* LocalGameData::GetArtiEnchantRow(Rarity rarity, int enchant) const {
    using Row = JoCharArtifactEnchantRow;
    return LogMiss(First(m_char_arti_enchant, Is(&Row::rarity, rarity), Is(&Row::enchant, enchant)), "Not Found");
}

const JoCharArtifactExpRow* LocalGameData::GetArtiExpRow(int level) const {
    return First(m_char_arti_exp, Is(&JoCharArtifactExpRow::artifact_lv, level));
}

const JoArtifactExpSacrificeRow* LocalGameData::GetArtifactExpItemData(ItemCategory category, int id) const {
    using Row = JoArtifactExpSacrificeRow;
    return First(m_char_arti_exp_item, Is(&Row::id, id), Is(&Row::category, category));
}

const JoRuneSellRow* LocalGameData::GetRuneSellInfo(Rarity rarity) const {
    return First(m_rune_sell, Is(&JoRuneSellRow::rarity, rarity));
}

const JoQuestDailyRow* LocalGameData::GetDailyQuest(QuestType quest_type) const {
    return First(m_quest_daily, Is(&JoQuestDailyRow::m_type, quest_type));
}

RowList<JoQuestDailyRow> LocalGameData::GetAllDailyQuest(QuestType quest_type) const {
    return All(m_quest_daily, Is(&JoQuestDailyRow::m_type, quest_type));
}

RowList<JoQuestWeeklyRow> LocalGameData::GetAllWeeklyQuest(protos::QuestEventID event_id) const {
    return All(m_quest_weekly, Is(&JoQuestWeeklyRow::m_clear_term, event_id));
}

const GuideInfo* LocalGameData::GetQuestGuideInfo(HardCodingGuideQuest hardcoding_id) const {
    return FirstEntry(m_quest_guide,
                      Holds(&JoQuestGuideRow::m_l_guide_info, Is(&GuideInfo::m_quest_id, hardcoding_id)));
}

const std::vector<GuideMinorData>& LocalGameData::GetMinorRowList(int major, int middle) const {
    return ExistingAt(GetMiddleRowList(major), middle).l_minor_data;
}

GuideMinorData LocalGameData::GetMinorRow(int major, int middle, int minor) const {
    return ExistingAt(GetMinorRowList(major, middle), minor);
}

const JoRotationCharacterRow* LocalGameData::GetRotationCharData() const {
    return RotationOn(m_rotaion_char, UtilityTime::GamedayNow());
}

int LocalGameData::GetRotationCharRemain() const {
    const DateTime today = UtilityTime::GamedayNow();
    const bool is_first_half = Existing(RotationOn(m_rotaion_char, today), "today").start_day == 1;
    return (is_first_half ? SECOND_HALF_OF_MONTH : DateTime::DaysInMonth(today.Year(), today.Month())) - today.Day();
}

PackageData LocalGameData::GetPackageInfo(int group_no, int package_id) const {
    const JoPackageShopRow& group = Existing(GetPackageGroupInfo(group_no), group_no);
    const PackageData* package = FirstIn(group.l_package_data, Is(&PackageData::id, package_id));
    return package ? *package : PackageData();
}

RowList<JoDiaShopCashRow> LocalGameData::GetDiaShopCashDatasByBuyable(int group_no) const {
    return All(m_dia_shop_cash, Is(&JoDiaShopCashRow::m_group_no, group_no), Is(&JoDiaShopCashRow::m_b_buyable, true));
}

RowList<JoDiaShopCashRow> LocalGameData::GetDiaShopCashDatasByBuyable(ProductType type) const {
    return All(m_dia_shop_cash, Is(&JoDiaShopCashRow::m_type, type), Is(&JoDiaShopCashRow::m_b_buyable, true));
}

}  // namespace GameData
