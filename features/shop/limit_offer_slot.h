// One offer of the limited shop.
#pragma once

#include <cstdint>
#include <functional>

#include "data/enums.h"
#include "data/item_info.h"
#include "protocol/shop.h"
#include "ui/assistant_widget.h"

class Label;
class Sprite;
class ThumbBasicWdgt;

// What is paid of a full price after a discount in per cent.
int GetDiscountCost(int full_price, int discount);

// An offer as the player reads it.
struct LimitOffer {
    explicit LimitOffer(const protos::LimShopInfo::Product& product);

    std::string Name() const;

    ItemInfo goods;
    GameData::COST_TYPE currency;
    int full_price;
    int price;
};

// Its goods, price and discount, and how many are left.
class LimitOfferSlot : public AssistantWidget {
public:
    COMPONENT(LimitOfferSlot, AssistantWidget);

    void UpdateView(const protos::LimShopInfo::Product& product) const;

    std::function<void()> on_buy;

private:
    HANDLER(OnClick_btn_buy)() { on_buy(); }

    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Sprite> NODE(m_currency, "spr_cost");
    Ref<Label> NODE(m_price, "lbl_cost");
    Ref<Node> NODE(m_sale, "grp_sale");
    Ref<Label> NODE(m_discount, "lbl_bonus");
    Ref<Node> NODE(m_counts, "grp_buy_count");
    Ref<Label> NODE(m_left, "lbl_min");
    Ref<Label> NODE(m_stock, "lbl_max");
    Ref<Node> NODE(m_sold_out, "grp_soldout");
};
