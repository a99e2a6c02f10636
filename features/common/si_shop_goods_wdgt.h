// One product in a shop's list.
#pragma once

#include <functional>

#include "features/common/shop_goods.h"
#include "ui/assistant_widget.h"

class Label;
class Sprite;

// Its picture, name and price, how many were bought, and when that count starts again.
class SiShopGoodsWdgt : public AssistantWidget {
public:
    COMPONENT(SiShopGoodsWdgt, AssistantWidget);

    // Both must be set before a tap can come, since calling an empty std::function throws.
    struct Actions {
        std::function<void(ShopProduct)> buy;
        std::function<void(int char_id)> show_character;
    };

    // Copies the product, so the row doesn't depend on the list's vector, which is replaced on
    // each update.
    void UpdateViewShop(const ShopProduct& product, Actions actions);
    // Writes the countdown. False once it has run out.
    bool UpdateTimer() const;

private:
    void ShowPicture() const;
    void ShowCounts() const;

    HANDLER(OnClick_btn_buy)() { m_actions.buy(m_product); }
    HANDLER(OnClick_btn_info)() { m_actions.show_character(m_product.CharId()); }
    // A plain tap on this area does nothing; only holding it brings the tooltip.
    HANDLER(OnClick_hdb_basic)() {}
    HANDLER(OnHoldPress_hdb_basic)();
    HANDLER(OnHoldRelease_hdb_basic)();

    Ref<Label> NODE(m_name, "lbl_item_name");
    Ref<Node> NODE(m_banner_group, "grp_banner");
    Ref<Sprite> NODE(m_banner, "spr_banner");
    Ref<Node> NODE(m_thumb_group, "grp_thumb");
    Ref<Sprite> NODE(m_thumb, "spr_thumb");
    Ref<Label> NODE(m_quantity, "lbl_count");
    // Shown for CHAR and CHAR_S alone, whose id CharId reads straight from the goods.
    Ref<Node> NODE(m_info, "btn_info");
    Ref<Node> NODE(m_counts, "grp_buy_count");
    Ref<Label> NODE(m_period, "lbl_buy_count");
    Ref<Label> NODE(m_bought, "lbl_min");
    Ref<Label> NODE(m_limit, "lbl_max");
    // Its visibility is also state: UpdateTimer counts only while this is active.
    Ref<Node> NODE(m_reset, "grp_reset");
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Node> NODE(m_sold_out, "grp_soldout");
    Ref<Sprite> NODE(m_currency, "spr_cost");
    Ref<Label> NODE(m_price, "lbl_cost");

    // Kept whole, because UpdateTimer works out the time left from it anew on each call.
    ShopProduct m_product;
    Actions m_actions;
};
