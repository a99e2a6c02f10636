#include "features/shop/door.h"

#include "ui/dialog.h"

namespace Shop {

void Open(GameData::ShopType) {
    Dialog::TellNotReady();
}

void OpenLimited(LimitShopType) {
    Dialog::TellNotReady();
}

}  // namespace Shop
