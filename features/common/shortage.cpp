/*
 * Chooses the dialog for a player who is short of a currency. Gold and diamonds have answers of
 * their own in OfferShopFor, which leaves the rest to TellShortage. There only gold gets a
 * question, and other currencies a plain notice.
 */
#include "features/common/shortage.h"

#include "state/remote_save_data.h"
#include "ui/dialog.h"
#include "ui/hooks.h"

using GameData::COST_TYPE;

namespace {

constexpr UiText TOO_LITTLE_GOLD{1585};
constexpr UiText WANTS_MORE_GOLD{1505};
constexpr UiText WHERE_GOLD_IS{3529};
constexpr UiText CANNOT_AFFORD{2268};
constexpr UiText TOO_LITTLE{2759};

}  // namespace

void TellShortage(COST_TYPE currency) {
    if (currency != COST_TYPE::GOLD) {
        Dialog::Tell(CANNOT_AFFORD, TOO_LITTLE);
        return;
    }
    // Only a yes leads on to the second text, about where gold is.
    Dialog::Show({.buttons = BTN_TYPE::YES_NO, .title = TOO_LITTLE_GOLD, .msg = WANTS_MORE_GOLD, .act_yes = [] {
                      Dialog::Tell(WHERE_GOLD_IS);
                  }});
}

void OfferShopFor(COST_TYPE currency) {
    if (currency == COST_TYPE::DIA) {
        Dialog::OfferDiamonds();
    } else if (currency == COST_TYPE::GOLD) {
        Dialog::Show({.icon = NOTICE_TYPE::PURCHASE,
                      .buttons = BTN_TYPE::YES_NO,
                      .title = TOO_LITTLE_GOLD,
                      .msg = WANTS_MORE_GOLD,
                      .act_yes = [] { UiHooks::open_shop(GameData::ShopType::SHOP_DIAMOND); }});
    } else {
        TellShortage(currency);
    }
}

// A balance equal to the price is enough. A shortage goes to TellShortage, so this check doesn't
// offer the shop, even for diamonds.
bool CanPay(COST_TYPE currency, int64_t price) {
    const bool is_enough = Player().wallet().Balance(currency) >= price;
    if (!is_enough) TellShortage(currency);
    return is_enough;
}
