/*
 * Works out how often an offer can still be taken. LeftOf subtracts the player's recorded deals
 * from the limit, and MostToTake lowers that number, or the table's max_item where there is no
 * limit, to what the balance or the materials allow.
 */
#include "features/events/event_deals.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::COST_TYPE;

namespace {

DealsLeft Left(int limit, const EventDealInfo& taken) {
    if (limit <= 0) return std::nullopt;
    // Limit 3 with 5 taken gives 0, which means sold out, unlike the empty value for no limit.
    return std::max(limit - taken.m_n_count, 0);
}

// What costs nothing sets no bound.
int Bounded(int most, int64_t held, int price) {
    // With 5 left, 250 held and a price of 100 this gives 2. The minimum is taken in 64 bits,
    // before the result is narrowed to an int.
    return price > 0 ? static_cast<int>(std::min<int64_t>(most, held / price)) : most;
}

}  // namespace

DealsLeft LeftOf(const GameData::EventShop& offer, int schedule_id) {
    return Left(offer.m_n_buy_limit_count, Player().m_stores.ShopDeal(schedule_id, offer.m_n_id));
}

DealsLeft LeftOf(const GameData::EventTrade& trade, int schedule_id) {
    return Left(trade.m_n_trade_limit_count, Player().m_stores.TradeDeal(schedule_id, trade.m_n_id));
}

int64_t GetCurrentCurrency(COST_TYPE currency) {
    const bool counts = currency == COST_TYPE::GOLD || currency == COST_TYPE::DIA || IsEventPoint(currency);
    return counts ? Player().wallet().Balance(currency) : 0;
}

bool IsEventPoint(COST_TYPE currency) {
    return currency >= COST_TYPE::P_EVENT_1 && currency <= COST_TYPE::P_EVENT_3;
}

int MostToTake(const GameData::EventShop& offer, int schedule_id) {
    const int left = LeftOf(offer, schedule_id).value_or(Tables().ConstData().max_item);
    return Bounded(left, GetCurrentCurrency(offer.m_currency_type), offer.m_n_cost);
}

int MostToTake(const GameData::EventTrade& trade, int schedule_id) {
    int most = LeftOf(trade, schedule_id).value_or(Tables().ConstData().max_item);
    // The scarcest material decides, as a pass can only lower the bound.
    for (const ItemInfo& material : trade.m_l_material_item)
        most = Bounded(most, Player().inventory.GetInvenItemAmount(material.m_rcode), material.m_n_quantity);
    return most;
}
