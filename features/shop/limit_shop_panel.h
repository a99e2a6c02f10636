// The limited shop: ten offers a tab, which the server chooses and replaces every few hours.
#pragma once

#include <vector>

#include "state/goods/shop_counts.h"
#include "ui/assistant_panel.h"

class LimitOfferSlot;
class Toggle;
struct LimitOffer;

// Counts down to the next offers, and fetches them when they are due.
class LimitShopPanel : public AssistantPanel {
public:
    COMPONENT(LimitShopPanel, AssistantPanel);

    // Chooses the tab of its next showing.
    void UpdateView(LimitShopType type);

    std::string GetPanelTitle() const override;

private:
    void Init() override;
    Routine CoEnter() override;
    Routine CoLeave() override;

    Routine CoUpdateViewShop();
    void UpdateRemainTime();
    void ShowOffers() const;
    void RemindOfRefresh() const;

    Routine CoPurchase(int slot);
    bool PurchaseValidation(const LimitOffer& offer) const;

    // The offers of the shown shop, which may be out of date; none before the first have come.
    protos::LimShopInfo* Offers() const;
    // Negative once the offers are out of date, and without any.
    int64_t SecondsLeft() const;

    HANDLER(OnToggle_rdb_tab_)(int number, bool on);

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Node> NODE(m_goods, "grp_goods_list");
    std::vector<Ref<LimitOfferSlot>> NODE(m_slots, "grp_goods_*");

    // Those that have a tab, in its order.
    std::vector<LimitShopType> m_l_shop_id;
    LimitShopType m_shop = LimitShopType::DIA;
    // Offers are on show, so their end is the moment to ask for the next.
    bool m_shows_offers = false;
    // Not before this moment, though, if they were out of date as they came.
    int64_t m_next_request = 0;
    bool m_is_buying = false;
};
