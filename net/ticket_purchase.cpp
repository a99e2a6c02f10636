/*
 * Offers a product of the diamond shop in a dialog, and buys it when the player agrees.
 * VerifyBuyTicket first fetches the shop and goes on to BuyTicket only if that worked; BuyTicket
 * hands Buy to the dialog as its answer to yes. Buy then sends the purchase, or turns to a second
 * dialog that leads to the shop. The loading screen is taken down after each request, whether it
 * succeeded or not.
 */
#include "net/ticket_purchase.h"

#include "base/locale_ruler.h"
#include "base/log.h"
#include "data/local_game_data.h"
#include "net/hooks.h"
#include "net/shop_requests.h"
#include "state/notices.h"
#include "state/remote_save_data.h"

using GameData::COST_TYPE;
using GameData::ItemCategory;
using GameData::JoShopRow;
using GameData::ShopType;

namespace {

constexpr int STAMINA_TITLE = 1073;
constexpr int GO_TO_SHOP = 1078;
constexpr int TOO_FEW_DIAMONDS = 1859;
constexpr int TICKET_TITLE = 1957;
constexpr int OFFER = 2764;

// The first row that matches wins. Null means that there is none, and then BuyTicket makes no
// offer.
const JoShopRow* FindProduct(ItemCategory category) {
    for (const JoShopRow* product : Tables().GetShopRows(ShopType::SHOP_DIAMOND)) {
        if (product->m_sell_info.m_category == category) return product;
    }
    Log::Error("The diamond shop sells no {0}", category);
    return nullptr;
}

std::string OfferText(const JoShopRow& product) {
    const GameData::JoItemInfoRow* item = Tables().GetItemInfoRow(NameOf(product.m_sell_info.m_category));
    return Text::Fill(LocaleText(LocaleSheet::UI_TEXT, OFFER),
                      item ? LocaleText(LocaleSheet::ITEM_NAME, item->locale_id) : "",
                      LocaleText(LocaleSheet::SHOP_NAME, product.m_n_id));
}

void OfferDiamonds() {
    Notices().on_dialog.Run({.kind = DialogNotice::Kind::PURCHASE,
                             .buttons = DialogNotice::Buttons::YES_NO,
                             .title = LocaleText(LocaleSheet::UI_TEXT, TOO_FEW_DIAMONDS),
                             .message = LocaleText(LocaleSheet::UI_TEXT, GO_TO_SHOP),
                             .on_yes = [] { Notices().on_go_to_shop.Run(); }});
}

void Buy(int product_id, int price, std::function<void()> act_on_success) {
    const int diamonds = Player().wallet().diamondTotal();
    // Checked when the player says yes, with the balance of that moment. Having exactly the price
    // is enough: 100 diamonds pay for a price of 100.
    if (diamonds < price) return OfferDiamonds();

    NetHooks::Get().show_loading();
    const auto purchase = ReqShopBuy(ShopType::SHOP_DIAMOND, product_id, diamonds, COST_TYPE::DIA, 1);
    purchase.Then([act_on_success](const Outcome& outcome) {
        // The action may be empty, and calling an empty std::function would throw.
        if (outcome && act_on_success) act_on_success();
        NetHooks::Get().hide_loading();
    });
}

}  // namespace

void VerifyBuyTicket(ItemCategory item_category, std::function<void()> act_on_success) {
    NetHooks::Get().show_loading();
    ReqShopInfo(ShopType::SHOP_DIAMOND).Then([=](const Outcome& outcome) {
        // Comes down before the offer is made, so that the dialog doesn't open under the loading
        // screen.
        NetHooks::Get().hide_loading();
        if (outcome) BuyTicket(item_category, act_on_success);
    });
}

void BuyTicket(ItemCategory item_category, std::function<void()> act_on_success) {
    const JoShopRow* product = FindProduct(item_category);
    if (!product) return;
    const int title = item_category == ItemCategory::STAMINA ? STAMINA_TITLE : TICKET_TITLE;
    const int price = product->m_n_sell_cost;
    // The answer keeps copies of the id and the price, not the pointer to the row, so it doesn't
    // depend on the row still being there.
    Notices().on_dialog.Run({.kind = DialogNotice::Kind::PURCHASE,
                             .buttons = DialogNotice::Buttons::COST_YES_NO,
                             .title = LocaleText(LocaleSheet::UI_TEXT, title),
                             .message = OfferText(*product),
                             .cost = price,
                             .on_yes = [=, id = product->m_n_id] { Buy(id, price, act_on_success); }});
}
