/*
 * Rules for selling: when purchase counts start again, what a currency is called as an item, how a
 * quantity multiplies, and whether the goods still fit. The functions keep no state and change
 * nothing in the account; they answer or refuse.
 */
#include "standin/game/trading.h"

#include <algorithm>
#include <climits>

namespace StandIn {

bool IsPastReset(const Call& call, ResetTimeType reset, int64_t time) {
    switch (reset) {
        case ResetTimeType::NONE: return false;
        case ResetTimeType::DAILY: return !call.IsToday(time);
        case ResetTimeType::WEEKLY: return GameWeek(time) != GameWeek(call.now);
        // Every reset type not named above counts as monthly.
        default: return GameMonth(time) != GameMonth(call.now);
    }
}

std::string RcodeOf(GameData::COST_TYPE currency) {
    return Text::Fill("{0}:0", currency);
}

ItemInfo Times(int count, const ItemInfo& goods) {
    // Multiplied in 64 bits, so that an excess is seen and refused instead of wrapping: 100'000
    // times 30'000 is 3'000'000'000, more than an int holds.
    const int64_t amount = int64_t{count} * goods.m_n_quantity;
    Require(amount <= INT_MAX);
    return {goods.m_rcode, static_cast<int>(amount)};
}

void RequireRoomFor(const Call& call, const ItemInfo& goods) {
    const GameData::JoConstDataRow& constants = call.tables.ConstData();
    const int64_t amount = call.Amount(goods.m_rcode) + goods.m_n_quantity;
    switch (goods.m_category) {
        case ItemCategory::STAMINA:
            return Require(amount <= constants.staminaHardLimit, ResultCode::DIASHOP_STAMINA_OVER);
        case ItemCategory::ARENA_TICKET: return Require(amount <= constants.arenaticketHardLimit);
        case ItemCategory::SKIN:
            // A skin is owned or not, so having it already counts as sold out.
            return Require(std::ranges::count(call.account.skins, Text::Parse<int>(goods.m_id).value_or(0)) == 0,
                           ResultCode::SHOP_SOLD_OUT);
        // Other goods have no limit here.
        default: return;
    }
}

}  // namespace StandIn
