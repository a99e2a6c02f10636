/*
 * Keeps the purchases of each shop as a list of products, and answers how often a product counts
 * as bought in its current limit period. A read goes from shop to product by linear search and
 * hides an entry whose period is over, but leaves it in the list. The offers of the limited shops
 * lie apart, in an array indexed by shop type. Open and Product may grow a vector, so a reference
 * or pointer taken earlier from the same list may no longer hold.
 */
#include "state/goods/shop_counts.h"

#include <algorithm>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::ShopType;

namespace {

// Whether a product's limit has started again since it was last bought.
bool HasStartedAgain(const BoughtDetail& bought) {
    const GameData::JoShopRow* product = Tables().GetShopRow(bought.m_n_product_id);
    if (!product) {
        Log::Error("No shop sells the product {0}", bought.m_n_product_id);
        // An unknown product counts as not restarted, so its recorded purchases stay in force.
        return false;
    }
    switch (product->m_reset_type) {
        case ResetTimeType::NONE: return false;
        case ResetTimeType::DAILY: return UtilityTime::CheckDaysOver(bought.m_n_last_boguht_time);
        case ResetTimeType::WEEKLY: return !UtilityTime::CheckInWeek(bought.m_n_last_boguht_time);
        // Whatever is not NONE, DAILY or WEEKLY is treated as monthly.
        default: return !UtilityTime::CheckInMonth(bought.m_n_last_boguht_time);
    }
}

}  // namespace

BoughtDetail& BoughtInfo::Product(int product_id) {
    const auto found = std::ranges::find(m_l_bought_detail_info, product_id, &BoughtDetail::m_n_product_id);
    // Unlike Find, this doesn't look at the calendar: an entry from an earlier period comes back
    // with its old count.
    return found != m_l_bought_detail_info.end() ? *found : m_l_bought_detail_info.emplace_back(product_id);
}

const BoughtDetail* BoughtInfo::Find(int product_id) const {
    const auto found = std::ranges::find(m_l_bought_detail_info, product_id, &BoughtDetail::m_n_product_id);
    // The end test must come first, since HasStartedAgain reads the entry. SHOP_EVENT skips the
    // calendar.
    const bool is_over =
        found == m_l_bought_detail_info.end() || (m_type != ShopType::SHOP_EVENT && HasStartedAgain(*found));
    return is_over ? nullptr : &*found;
}

int BoughtInfo::BoughtCount(int product_id) const {
    const BoughtDetail* bought = Find(product_id);
    return bought ? bought->m_n_bought_count : 0;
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

protos::LimShopInfo* ShopCounts::GetLimitShop(LimitShopType type) {
    Optional<protos::LimShopInfo>* slot = LimitShopSlot(type);
    return slot ? slot->get() : nullptr;
}

void ShopCounts::SetLimitShop(LimitShopType type, Optional<protos::LimShopInfo> offers) {
    if (Optional<protos::LimShopInfo>* slot = LimitShopSlot(type)) *slot = std::move(offers);
}

Optional<protos::LimShopInfo>* ShopCounts::LimitShopSlot(LimitShopType type) {
    // DIA is 1, so DIA, GOLD and EVENT take the indexes 0, 1 and 2. The name test keeps other
    // numbers from indexing outside the array.
    return NameOf(type).empty() ? nullptr : &m_limit_shops[NumberOf(type) - NumberOf(LimitShopType::DIA)];
}
