// The goods of one shop, and the buying of them. The style :shop_goods_list brings it.
#pragma once

#include <functional>
#include <vector>

#include "features/common/shop_goods.h"
#include "net/request.h"
#include "protocol/deltas.h"
#include "ui/assistant_widget.h"

class UICustomWrap;

// Its owner fetches the shop's counts first, and says what is to follow.
class ShopGoodsList : public AssistantWidget {
public:
    COMPONENT(ShopGoodsList, AssistantWidget);

    struct Actions {
        // The player has read that the event is over.
        std::function<void()> on_event_over;
        std::function<void(int char_id)> show_character;
    };

    void SetActions(Actions actions) { m_actions = std::move(actions); }
    // Lists a shop's goods from the first on.
    void UpdateView(ShopId shop);
    // Shows neither goods nor that there are none.
    void Clear();

private:
    void Init() override;
    void OnEnableProcess() override;

    Routine CoTick();

    Routine CoBuy(ShopProduct product);
    bool HasRoomFor(const ShopProduct& product, int count) const;
    bool PurchaseValidation(const ShopProduct& product);
    Job<int> AskCount(const ShopProduct& product) const;
    Request<protos::InventoryDelta> PurchaseRequest(const ShopProduct& product, int count) const;
    void TellEventOver() const;

    Ref<UICustomWrap> NODE(m_list, "grid");
    Ref<Node> NODE(m_empty, "lbl_empty_record");

    ShopId m_shop;
    std::vector<ShopProduct> m_products;
    Actions m_actions;
};
