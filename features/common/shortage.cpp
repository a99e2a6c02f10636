#include "features/common/shortage.h"

#include "state/remote_save_data.h"
#include "ui/dialog.h"
#include "ui/hooks.h"

using GameData::COST_TYPE;

namespace {

constexpr UiText TOO_LITTLE_GOLD{1585};
constexpr UiText WANTS_MORE_GOLD{1505};
constexpr UiText WHERE_GOLD_IS{3529};
constexpr UiText TOO_FEW_DIAMONDS{1859};
constexpr UiText GO_BUY_DIAMONDS{1078};
constexpr UiText CANNOT_AFFORD{2268};
constexpr UiText TOO_LITTLE{2759};

}  // namespace

void TellShortage(COST_TYPE currency) {
    if (currency != COST_TYPE::GOLD) {
        Dialog::Tell(CANNOT_AFFORD, TOO_LITTLE);
        return;
    }
    Dialog::Show({.buttons = BTN_TYPE::YES_NO, .title = TOO_LITTLE_GOLD, .msg = WANTS_MORE_GOLD, .act_yes = [] {
                      Dialog::Tell(WHERE_GOLD_IS);
                  }});
}

void OfferShopFor(COST_TYPE currency) {
    const bool is_gold = currency == COST_TYPE::GOLD;
    if (!is_gold && currency != COST_TYPE::DIA) return TellShortage(currency);
    const GameData::ShopType shop = is_gold ? GameData::ShopType::SHOP_DIAMOND : GameData::ShopType::SHOP_CASH;
    Dialog::Show({.icon = NOTICE_TYPE::PURCHASE,
                  .buttons = BTN_TYPE::YES_NO,
                  .title = is_gold ? TOO_LITTLE_GOLD : TOO_FEW_DIAMONDS,
                  .msg = is_gold ? WANTS_MORE_GOLD : GO_BUY_DIAMONDS,
                  .act_yes = [shop] { UiHooks::open_shop(shop); }});
}

bool CanPay(COST_TYPE currency, int64_t price) {
    const bool is_enough = Player().wallet().Balance(currency) >= price;
    if (!is_enough) TellShortage(currency);
    return is_enough;
}
