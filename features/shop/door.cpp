/*
 * Opens the shops for other rooms, and fills a hook so that UI code can do so without including
 * this.
 */
#include "features/shop/door.h"

#include "features/shop/limit_shop_panel.h"
#include "features/shop/shop_panel.h"
#include "ui/hooks.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

FILL_HOOK(UiHooks::open_shop, Shop::Open);

namespace Shop {

void Open(GameData::ShopType type) {
    // An open shop only changes its tab, and no second one is shown.
    if (CurrentPanelType() == GAME_PANEL_TYPE::SHOP) return FindPanel<ShopPanel>()->GotoShop(type);
    ShowScreen<ShopPanel>(type);
}

void OpenOver(GameData::ShopType type) {
    ShowPanel<ShopPanel>(As::OVERLAY, type);
}

void OpenLimited(LimitShopType type) {
    ShowScreen<LimitShopPanel>(type);
}

}  // namespace Shop
