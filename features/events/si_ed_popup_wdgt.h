// The rows of an event's shop and of its exchange.
#pragma once

#include "features/events/event_deals.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ThumbBasicWdgt;

// What the two share: a name, a row of items, and a button with how many are left. The panel does the buying.
class SiEdPopupWdgt : public AssistantWidget {
public:
    COMPONENT(SiEdPopupWdgt, AssistantWidget);

protected:
    void DrawDeal(std::string_view name, DealsLeft left, int limit, TapAction<> on_take);

    std::vector<Ref<ThumbBasicWdgt>> NODE(m_arr_thumb_wdgt, "dummy_item_*");

private:
    // Runs a copy, since the action may have this drawn anew.
    HANDLER(OnClick_btn_buy)() { m_on_take(); }

    Ref<Label> NODE(m_name, "lbl_list");
    Ref<Node> NODE(m_buy, "grp_buy");
    Ref<Label> NODE(m_left, "grp_buy/lbl_left");
    Ref<Node> NODE(m_sold_out, "lbl_buy_complete");

    TapAction<> m_on_take;
};

// Goods for a price. A skin that is owned already is covered.
class SiEdPopupShopWdgt : public SiEdPopupWdgt {
public:
    COMPONENT(SiEdPopupShopWdgt, SiEdPopupWdgt);

    void UpdateView(const GameData::EventShop& offer, int schedule_id, TapAction<> on_buy);

private:
    Ref<Sprite> NODE(m_currency, "grp_cost/spr_icon");
    Ref<Label> NODE(m_cost, "grp_cost/lbl_amount");
    Ref<Node> NODE(m_owned, "grp_modal");
};

// Materials for an item.
class SiEdPopupExchangeWdgt : public SiEdPopupWdgt {
public:
    COMPONENT(SiEdPopupExchangeWdgt, SiEdPopupWdgt);

    void UpdateView(const GameData::EventTrade& trade, int schedule_id, TapAction<> on_exchange);

private:
    Ref<ThumbBasicWdgt> NODE(m_result_thumb_wdgt, "dummy_result");
};
