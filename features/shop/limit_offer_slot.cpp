/*
 * Turns one product of the limited shop into readable values and draws them in a slot. LimitOffer
 * settles the goods, currency and price, while the discount and stock come straight from the
 * product.
 */
#include "features/shop/limit_offer_slot.h"

#include <cmath>

#include "data/local_game_data.h"
#include "features/common/item_name.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(LimitOfferSlot);

using GameData::COST_TYPE;

// In single precision, as the server reckons it.
int GetDiscountCost(int full_price, int discount) {
    // Multiplied in 64 bits so that a large price cannot overflow. A price of 250 at 15 per cent
    // off comes to 212.5 and is floored to 212.
    return Truncate(std::floor(static_cast<float>(int64_t{100 - discount} * full_price) * 0.01f));
}

// An unknown currency falls back to CASH. The price is worked out from full_price, which must stay
// declared before it.
LimitOffer::LimitOffer(const protos::LimShopInfo::Product& product)
    : goods(OrEmpty(product.product).item_id, OrEmpty(product.product).quantity),
      currency(ParseEnum<COST_TYPE>(OrEmpty(product.cost).item_id).value_or(COST_TYPE::CASH)),
      full_price(OrEmpty(product.cost).quantity),
      price(GetDiscountCost(full_price, product.discount)) {}

std::string LimitOffer::Name() const {
    return GetItemName(goods.m_rcode);
}

void LimitOfferSlot::UpdateView(const protos::LimShopInfo::Product& product) const {
    const LimitOffer offer(product);
    m_thumb->UpdateViewForItem(offer.goods);
    SetText(m_name, offer.Name());
    SetCurrencyIcon(*m_currency, offer.currency);
    SetText(m_price, SetNumberAddComma(offer.price));
    SetCurrenyLabelColor(*m_price, offer.currency);
    SetShown(m_sale, product.discount != 0);
    SetText(m_discount, Text::Fill("{0}%", product.discount));
    // A stock of one needs no counter, as the sold-out mark says enough.
    SetShown(m_counts, product.stock > 1);
    SetText(m_left, product.stock - product.bought);
    SetText(m_stock, product.stock);
    SetShown(m_sold_out, product.bought >= product.stock);
}
