/*
 * Turns the rows of two shop tables into one kind of product and answers what a purchase needs to
 * know: whose goods they are, whether they are sold out, how many can be paid for and whether
 * there is room for them. ProductsOf picks the table by the kind of shop, then lays the player's
 * held purchase counts over the products. These are copies, so after the counts change it must be
 * called again.
 */
#include "features/common/shop_goods.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/room_checks.h"

using GameData::COST_TYPE;
using GameData::ItemCategory;
using GameData::ShopType;
using enum ShopType;

namespace {

ShopProduct ProductOf(const GameData::JoShopRow& row) {
    return {.id = row.m_n_id,
            .goods = row.m_sell_info,
            .currency = row.m_sell_cost_type,
            .price = row.m_n_sell_cost,
            .limit = row.m_n_limit,
            .reset = row.m_reset_type,
            .atlas_name = row.m_atlas_name,
            .sprite_name = row.m_sprite_name};
}

// The reset isn't set here and keeps its default NONE, so AwaitsReset is false for an event's
// goods however many were bought.
ShopProduct ProductOf(const GameData::JoShopEventRow& row) {
    const GameData::JoItemInfoRow* item = Tables().GetItemInfoRow(row.m_product.m_rcode);
    return {.id = row.m_n_id,
            .goods = row.m_product,
            .currency = COST_TYPE::P_EVENT_1,
            .price = row.m_n_cost,
            .limit = row.m_n_limit,
            .atlas_name = item ? item->atlas_name : "",
            .sprite_name = item ? item->sprite_name : ""};
}

// Needs product.shop, by which the counts are found. Without a record the product keeps 0 bought.
void AddPurchases(ShopProduct& product) {
    const BoughtInfo* counts = Player().m_shop.Find(product.shop.type, product.shop.schedule_id);
    const BoughtDetail* bought = counts ? counts->Find(product.id) : nullptr;
    if (!bought) return;
    product.bought = bought->m_n_bought_count;
    product.last_bought_time = bought->m_n_last_boguht_time;
}

// An id that holds no number gives 0, which CharId and SkinId use for none.
int NumberIn(const ItemInfo& goods) {
    return Text::Parse<int>(goods.m_id).value_or(0);
}

}  // namespace

std::string ShopProduct::Name() const {
    return LocaleText(shop.IsEvent() ? LocaleSheet::SHOP_EVENT_NAME : LocaleSheet::SHOP_NAME, id);
}

int ShopProduct::CharId() const {
    if (goods.m_category == ItemCategory::CHAR || goods.m_category == ItemCategory::CHAR_S) return NumberIn(goods);
    const GameData::JoCharSkinRow* skin = SkinId() != 0 ? Tables().GetSkinData(SkinId()) : nullptr;
    return skin ? skin->char_id : 0;
}

int ShopProduct::SkinId() const {
    return goods.m_category == ItemCategory::SKIN ? NumberIn(goods) : 0;
}

// A limit of 3 is used up at 3 bought, while an owned skin is sold out even with no limit and
// nothing bought.
bool ShopProduct::IsSoldOut() const {
    return (limit != 0 && bought >= limit) || (SkinId() != 0 && Player().skins.Owns(SkinId()));
}

bool ShopProduct::IsSoldSingly() const {
    return shop.type == SHOP_SKIN || shop.type == SHOP_ARENA_SKIN || limit == 1;
}

// With a limit of 5, 2 bought and a price of 100, a balance of 250 gives min(3, 2) = 2, and 1000
// gives min(3, 10) = 3. A rest below 1 reads as no limit, so rule out sold-out goods first, as
// PurchaseValidation does.
int ShopProduct::MostToBuy(int64_t balance) const {
    const int left = limit != 0 ? limit - bought : 0;
    // Comes before the division by the price. Free goods without a limit go one at a time.
    if (price == 0) return std::max(left, 1);
    const int affordable = static_cast<int>(std::min<int64_t>(balance / price, INT32_MAX));
    return left < 1 ? affordable : std::min(left, affordable);
}

// Whatever lasts longer than a week is counted by the month.
TimeSpan ShopProduct::TimeToReset() const {
    const bool is_short = reset == ResetTimeType::DAILY || reset == ResetTimeType::WEEKLY;
    // Reckoned from the last purchase, so it falls to 0 or below once the reset has passed, which
    // UpdateTimer looks for.
    return UtilityTime::GetRemainTimeToDateTime(is_short ? reset : ResetTimeType::MONTHLY, last_bought_time) -
           UtilityTime::Now();
}

std::vector<ShopProduct> ProductsOf(ShopId shop) {
    std::vector<ShopProduct> products;
    if (shop.IsEvent()) {
        for (const auto* row : Tables().GetShopEventDatas(shop.schedule_id)) products.push_back(ProductOf(*row));
    } else {
        for (const auto* row : Tables().GetShopRows(shop.type)) products.push_back(ProductOf(*row));
    }
    for (ShopProduct& product : products) {
        // Must precede AddPurchases, which searches by it.
        product.shop = shop;
        AddPurchases(product);
    }
    return products;
}

int64_t GetCurrentCost(ShopId shop) {
    const Own::Wallet& wallet = Player().wallet();
    switch (shop.type) {
        case SHOP_DIAMOND:
        case SHOP_SKIN: return wallet.diamondTotal();
        case SHOP_ARTI_P: return wallet.m_artifact_point;
        case SHOP_ARENA: return wallet.m_arena_point;
        case SHOP_ARENA_SKIN: return wallet.m_arena_skin_point;
        case SHOP_CRUSADE: return wallet.m_crusade_point;
        case SHOP_GUILD: return wallet.m_guild_point;
        case SHOP_EVENT: return Player().m_dungeons.GetEventDungeonInfo(shop.schedule_id).m_n_point;
        default: return 0;
    }
}

NoRoom CheckRoomFor(const ItemInfo& goods, int count) {
    // Multiplied in 64 bits and then capped: 1,000,000 pieces taken 3,000 times stay at INT32_MAX
    // instead of overflowing.
    const int amount = static_cast<int>(std::min<int64_t>(int64_t{goods.m_n_quantity} * count, INT32_MAX));
    if (goods.m_category == ItemCategory::CHAR) {
        return CheckMaxCharCountPopup(amount, false) == InventoryUsage::ENOUGH ? NoRoom::NONE : NoRoom::ROSTER;
    }
    return CheckItemCount(goods.m_rcode, amount) == HaveType::MAX_EXCEED ? NoRoom::STACK : NoRoom::NONE;
}
