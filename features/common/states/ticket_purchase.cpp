/*
 * Sells one product of the diamond shop through a dialog. It requests the shop's data, picks the
 * product, asks the player to pay and sends the purchase. A step that fails or is declined ends
 * the routine without running the caller's action.
 */
#include "features/common/states/ticket_purchase.h"

#include "base/log.h"
#include "data/local_game_data.h"
#include "net/goods/shop_requests.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

using GameData::COST_TYPE;
using GameData::ItemCategory;
using GameData::JoShopRow;
using GameData::ShopType;

namespace {

constexpr UiText STAMINA_TITLE{1073};
constexpr UiText TICKET_TITLE{1957};
constexpr UiText OFFER{2764};

const JoShopRow* FindProduct(ItemCategory category) {
    for (const JoShopRow* product : Tables().GetShopRows(ShopType::SHOP_DIAMOND)) {
        if (product->m_sell_info.m_category == category) return product;
    }
    Log::Error("The diamond shop sells no {0}", category);
    return nullptr;
}

std::string OfferText(const JoShopRow& product) {
    const GameData::JoItemInfoRow* item = Tables().GetItemInfoRow(NameOf(product.m_sell_info.m_category));
    // An item without a table row leaves its name empty, and the offer is still made.
    return OFFER(item ? LocaleText(LocaleSheet::ITEM_NAME, item->locale_id) : "",
                 LocaleText(LocaleSheet::SHOP_NAME, product.m_n_id));
}

}  // namespace

Routine CoBuyTicket(ItemCategory category, std::function<void()> act_on_success) {
    if (!co_await Busy(ReqShopInfo(ShopType::SHOP_DIAMOND))) co_return;
    const JoShopRow* product = FindProduct(category);
    if (!product) co_return;
    // Taken out before the dialog suspends the routine, so that nothing after the player's answer
    // reads the row again.
    const int id = product->m_n_id;
    const int price = product->m_n_sell_cost;
    const UiText title = category == ItemCategory::STAMINA ? STAMINA_TITLE : TICKET_TITLE;
    if (!co_await Dialog::AskToPay(title, OfferText(*product), COST_TYPE::DIA, price)) co_return;
    // Counted after the answer, so a change during the dialog is seen. At a price of 100, a total
    // of 100 buys and 99 leads to the offer of diamonds.
    const int diamonds = Player().wallet().diamondTotal();
    if (diamonds < price) {
        Dialog::OfferDiamonds();
    } else if (co_await Busy(ReqShopBuy(ShopType::SHOP_DIAMOND, id, diamonds, COST_TYPE::DIA, 1))) {
        act_on_success();
    }
}
