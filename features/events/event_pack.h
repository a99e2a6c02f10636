// One of the up to three offers that the event panel shows side by side.
#pragma once

#include <string>
#include <vector>

#include "data/item_info.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ThumbBasicWdgt;

// What a pack shows.
struct PackLook {
    // The text by which its purchases are counted.
    std::string product;
    std::string cost;
    GameData::COST_TYPE currency = GameData::COST_TYPE::CASH;
    int limit = 0;
    // Once bought it runs for some days, and can't be bought meanwhile.
    bool is_daily = false;
    // Without any it shows a closed parcel.
    std::vector<ItemInfo> goods{};
};

// Shows the goods, the price and how many are left; or how long a daily package still runs.
class EventPack : public AssistantWidget {
public:
    COMPONENT(EventPack, AssistantWidget);

    void UpdateView(PackLook look, TapAction<> on_buy);
    // Once a second. When a daily package has run out, its button returns.
    void UpdateTime();

private:
    // Runs a copy, since the action may have this drawn anew.
    HANDLER(OnClick_btn_buy)() { m_on_buy(); }

    Ref<Label> NODE(m_name, "lbl_name");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_goods, "dummy_thumb_*");
    Ref<Node> NODE(m_parcel, "spr_parcel");
    Ref<Sprite> NODE(m_currency, "grp_cost/spr_icon");
    Ref<Label> NODE(m_cost, "grp_cost/lbl_amount");
    Ref<Node> NODE(m_buy, "btn_buy");
    Ref<Node> NODE(m_limit_group, "grp_label_0");
    Ref<Label> NODE(m_left, "lbl_min");
    Ref<Label> NODE(m_limit, "lbl_max");
    Ref<Node> NODE(m_daily_group, "grp_label_1");
    Ref<Node> NODE(m_time_group, "grp_over_time");
    Ref<Label> NODE(m_time, "lbl_over_time");

    PackLook m_look;
    TapAction<> m_on_buy;
};
