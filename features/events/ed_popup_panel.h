// The pop-up with an event's shop, or with its exchange.
#pragma once

#include <vector>

#include "data/tables/event_tables.h"
#include "net/request.h"
#include "ui/assistant_panel.h"

class UICustomWrap;

// Lists the offers of a schedule's group. Taking one asks for a count, checks the room and sends the request. The shop
// shows the points that its first offer costs.
class EdPopupPanel : public AssistantPanel {
public:
    COMPONENT(EdPopupPanel, AssistantPanel);

    enum class Stall { SHOP, EXCHANGE };

    // The opener has fetched the counts.
    void UpdateView(int schedule_id, Stall stall);

private:
    void Init() override;
    void OnEnableProcess() override { Redraw(); }
    HANDLER(OnClick_btn_closed)() { Close(); }

    void Redraw();
    void Settle(const Outcome& taken, std::string praise);
    Routine CoBuy(GameData::EventShop offer);
    Routine CoExchange(GameData::EventTrade trade);

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_description, "lbl_contents_loc");
    Ref<Node> NODE(m_point_group, "grp_event_point");
    Ref<Sprite> NODE(m_point_icon, "grp_event_point/spr_icon");
    Ref<Label> NODE(m_points, "grp_event_point/lbl_amount");
    Ref<Node> NODE(m_shop_list, "scv_shop");
    Ref<UICustomWrap> NODE(m_wrap_shop, "scv_shop/grid");
    Ref<Node> NODE(m_trade_list, "scv_exchange");
    Ref<UICustomWrap> NODE(m_wrap_trade, "scv_exchange/grid");
    Ref<Node> NODE(m_empty, "grp_empty");

    int m_n_schedule_id = 0;
    // Only one of the two has rows.
    std::vector<GameData::EventShop> m_l_event_shop;
    std::vector<GameData::EventTrade> m_l_event_trade;
};
