#include "state/goods/shop_counts.h"

#include <algorithm>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::ShopType;

namespace {

bool HasStartedAgain(const BoughtDetail& bought) {
    return ShopCounts::CheckNeedResetItem(bought.m_n_product_id, bought.m_n_last_boguht_time);
}

// An event's shop stays open until its rewards end.
bool IsEventShopClosed(int schedule_id) {
    const GameData::JoChapterScheduleRow* schedule = Tables().GetChapterScheduleInfo(schedule_id);
    if (!schedule) Log::Error("The event shop {0} has no schedule", schedule_id);
    return schedule && !schedule->CheckChapterAvailable(UtilityTime::GamedayNow(), true, false, false);
}

}  // namespace

BoughtDetail& BoughtInfo::Product(int product_id) {
    const auto found = std::ranges::find(m_l_bought_detail_info, product_id, &BoughtDetail::m_n_product_id);
    return found != m_l_bought_detail_info.end() ? *found : m_l_bought_detail_info.emplace_back(product_id);
}

int BoughtInfo::BoughtCount(int product_id) const {
    const auto found = std::ranges::find(m_l_bought_detail_info, product_id, &BoughtDetail::m_n_product_id);
    return found != m_l_bought_detail_info.end() ? found->m_n_bought_count : 0;
}

bool ShopCounts::CheckNeedResetItem(int product_id, int64_t last_bought_time) {
    const GameData::JoShopRow* product = Tables().GetShopRow(product_id);
    if (!product) {
        Log::Error("No shop sells the product {0}", product_id);
        return false;
    }
    switch (product->m_reset_type) {
        case ResetTimeType::NONE: return false;
        case ResetTimeType::DAILY: return UtilityTime::CheckDaysOver(last_bought_time);
        case ResetTimeType::WEEKLY: return !UtilityTime::CheckInWeek(last_bought_time);
        default: return !UtilityTime::CheckInMonth(last_bought_time);
    }
}

BoughtInfo* ShopCounts::Find(ShopType type, int unique_id) {
    for (BoughtInfo& shop : m_l_bought_info) {
        if (shop.m_type == type && shop.m_n_unique_id == unique_id) return &shop;
    }
    return nullptr;
}

BoughtInfo& ShopCounts::Open(ShopType type, int unique_id) {
    BoughtInfo* shop = Find(type, unique_id);
    return shop ? *shop : m_l_bought_info.emplace_back(type, unique_id);
}

bool ShopCounts::CheckShopResetOver(ShopType type) const {
    const auto shop = std::ranges::find(m_l_bought_info, type, &BoughtInfo::m_type);
    return shop != m_l_bought_info.end() && std::ranges::any_of(shop->m_l_bought_detail_info, HasStartedAgain);
}

void ShopCounts::AllRemoveShopResetOver() {
    for (BoughtInfo& shop : m_l_bought_info) {
        if (shop.m_type != ShopType::SHOP_EVENT) {
            std::erase_if(shop.m_l_bought_detail_info, HasStartedAgain);
        } else if (IsEventShopClosed(shop.m_n_unique_id)) {
            shop.m_l_bought_detail_info.clear();
        }
    }
}

protos::LimShopInfo* ShopCounts::GetLimitShop(LimitShopType type) {
    Optional<protos::LimShopInfo>* slot = LimitShopSlot(type);
    return slot ? slot->get() : nullptr;
}

void ShopCounts::SetLimitShop(LimitShopType type, Optional<protos::LimShopInfo> offers) {
    if (Optional<protos::LimShopInfo>* slot = LimitShopSlot(type)) *slot = std::move(offers);
}

Optional<protos::LimShopInfo>* ShopCounts::LimitShopSlot(LimitShopType type) {
    return NameOf(type).empty() ? nullptr : &m_limit_shops[NumberOf(type) - NumberOf(LimitShopType::DIA)];
}
