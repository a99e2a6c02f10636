// Items, summons and shops.
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

// It serves both as the first day of the second half and as the m_n_day that a pickup of that half
// must carry.
constexpr int SECOND_HALF_OF_MONTH = 16;

using Product = JoDiaShopCashRow;

// A HALF_MONTH pickup with m_n_day 1 is in force on days 1 to 15, one with 16 from day 16 to the
// end of the month. Other rotation types hold for the whole month, whatever their day. The year is
// not compared, so a pickup returns each year.
bool IsInForce(const GachaPickupData& pickup, DateTime today) {
    if (pickup.m_n_month != today.Month()) return false;
    if (pickup.m_rotation_type != ResetTimeType::HALF_MONTH) return true;
    return pickup.m_n_day == (today.Day() < SECOND_HALF_OF_MONTH ? 1 : SECOND_HALF_OF_MONTH);
}

}  // namespace

// A miss is logged and still returned as null, so the caller has to check.
const JoItemInfoRow* LocalGameData::GetItemInfoRow(std::string_view rcode) const {
    const JoItemInfoRow* item = First(m_item_info.m_d_rows, Is(&JoItemInfoRow::rcode, rcode));
    return LogMiss(item, "Can't Find Item Info, RCODE : {0}", rcode);
}

// The table is keyed by one text, so category and id are joined with a colon first. That text
// lives until the call returns, which is enough because the result points into the table and not
// into the text.
const JoItemInfoRow* LocalGameData::GetItemInfoRow(ItemCategory category, int id) const {
    return GetItemInfoRow(Text::Fill("{0}:{1}", category, id));
}

const JoItemCombineRow* LocalGameData::GetCombineInfoRow(int combine_id) const {
    return First(m_combine, Is(&JoItemCombineRow::m_n_id, combine_id));
}

// All three values must match; the pickup type stands first, as the one that an index could serve.
const JoGachaRow* LocalGameData::GetGachaInfo(GachaPickupType pickup_type, GachaType gacha_type, bool single) const {
    return First(m_gacha, Is(&JoGachaRow::m_pickup_type, pickup_type), Is(&JoGachaRow::m_gacha_type, gacha_type),
                 Is(&JoGachaRow::m_b_single_gacha, single));
}

const JoGachaPreviewRow* LocalGameData::GetGachaPreviewRow(int id) const {
    return First(m_gacha_preview, Is(&JoGachaPreviewRow::m_n_id, id));
}

const GachaPickupData* LocalGameData::GetGachaPickupInfo(GachaPickupType pickup_type, DateTime today) const {
    const JoGachaPickupRow* banner = First(m_gacha_pickup, Is(&JoGachaPickupRow::m_pickup_type, pickup_type));
    // NONE gives null even if the table has a row for it.
    if (!banner || pickup_type == GachaPickupType::NONE) return nullptr;
    // Pickups are tested in list order, so when two are in force on the same day the earlier one
    // is taken.
    return FirstIn(banner->m_l_data, [&](const GachaPickupData& pickup) { return IsInForce(pickup, today); });
}

const JoShopRow* LocalGameData::GetShopRow(int product_id) const {
    return First(m_shop, Is(&JoShopRow::m_n_id, product_id));
}

// These are pointers to the table's rows, not copies, and they keep table order.
RowList<JoShopRow> LocalGameData::GetShopRows(ShopType type) const {
    return All(m_shop, Is(&JoShopRow::m_shop_type, type));
}

const JoShopEventRow* LocalGameData::GetShopEventdata(int product_id) const {
    return First(m_shop_event, Is(&JoShopEventRow::m_n_id, product_id));
}

RowList<JoShopEventRow> LocalGameData::GetShopEventDatas(int schedule_id) const {
    return All(m_shop_event, Is(&JoShopEventRow::m_n_schedule_id, schedule_id));
}

const std::vector<ShopData>& LocalGameData::GetHotdealShopDatas(int group_no) const {
    const JoHotdealShopRow* group = First(m_hotdeal_shop, Is(&JoHotdealShopRow::group_no, group_no));
    // An unknown group gives a static empty list, so the result can be walked without a check.
    return FieldOrNothing(group, &JoHotdealShopRow::l_shop_data);
}

const std::vector<PackageData>& LocalGameData::GetPackageDatas(int group_no) const {
    // Goes through the group's row, so an unknown group again gives an empty list, while
    // GetPackageGroupInfo shows the difference by returning null.
    return FieldOrNothing(GetPackageGroupInfo(group_no), &JoPackageShopRow::l_package_data);
}

const JoPackageShopRow* LocalGameData::GetPackageGroupInfo(int group_no) const {
    return First(m_package_shop, Is(&JoPackageShopRow::group_no, group_no));
}

const JoLevelUpPackageRow* LocalGameData::GetLevelUpPackageRow(std::string_view package_id) const {
    return First(m_levelup_package, Is(&JoLevelUpPackageRow::product_id, package_id));
}

const JoDiaShopCashRow* LocalGameData::GetDiaShopCashData(std::string_view product_id) const {
    return First(m_dia_shop_cash, Is(&Product::m_id, product_id));
}

// A group has several products, hence a list; GetDiaShopCashData finds a single one by its id.
RowList<JoDiaShopCashRow> LocalGameData::GetDiaShopCashDatas(int group_no) const {
    return All(m_dia_shop_cash, Is(&Product::m_group_no, group_no));
}

}  // namespace GameData
