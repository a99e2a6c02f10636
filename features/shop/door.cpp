#include "features/shop/door.h"

#include "ui/dialog.h"
#include "ui/hooks.h"

FILL_HOOK(open_shop, Shop::Open);

namespace Shop {

void Open(GameData::ShopType) {
    Dialog::TellNotReady();
}

void OpenLimited(LimitShopType) {
    Dialog::TellNotReady();
}

}  // namespace Shop
