/*
 * Lists one shop's products, counts down to their resets and carries a purchase from the tap to
 * the rewards. UpdateView copies the products out of the held player data, so it has to follow a
 * change of the counts. In CoBuy, PurchaseValidation tests a single purchase, AskCount gets the
 * count, HasRoomFor tests that count, and only then does the request go out. Success redraws the
 * list before the rewards show.
 */
#include "features/common/shop_goods_list.h"

#include "data/local_game_data.h"
#include "features/common/chain_buy_count_panel.h"
#include "features/common/si_shop_goods_wdgt.h"
#include "net/goods/shop_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ShopGoodsList);

namespace {

constexpr UiText STACK_WOULD_OVERFLOW{2879};
constexpr UiText RESTOCKED{3431};
constexpr UiText TOO_DEAR_TITLE{2832};
constexpr UiText TOO_DEAR{1446};
constexpr UiText EVENT_IS_OVER{3224};

// An event that the schedule table lacks counts as closed.
bool IsEventOpen(int schedule_id) {
    const GameData::JoChapterScheduleRow* event = Tables().GetChapterScheduleInfo(schedule_id);
    return event && event->CheckChapterAvailable(UtilityTime::GamedayNow(), true, false, false);
}

Request<> CountsRequest(ShopId shop) {
    return shop.IsEvent() ? ReqDungeonShopInfo(shop.schedule_id) : ReqShopInfo(shop.type);
}

// Goods of 5 pieces read as the name with x5, goods of 1 as the name alone. This is the size of
// one purchase, not the count to buy.
std::string ExplanationOf(const ShopProduct& product) {
    const int quantity = product.goods.m_n_quantity;
    return REALLY_BUY(quantity > 1 ? Text::Fill("{0} x{1}", product.Name(), quantity) : product.Name());
}

}  // namespace

void ShopGoodsList::Init() {
    m_list->Initialize<SiShopGoodsWdgt>([this](SiShopGoodsWdgt& row, int index) {
        // The product travels by value into CoBuy's own frame, so a purchase that waits on a
        // dialog or a request outlives a refresh of m_products.
        row.UpdateViewShop(m_products[index], {.buy = [this](ShopProduct product) { Start(*this, CoBuy(product)); },
                                               .show_character = m_actions.show_character});
    });
}

void ShopGoodsList::OnEnableProcess() {
    Start(*this, CoTick());
}

void ShopGoodsList::UpdateView(ShopId shop) {
    m_shop = shop;
    m_products = ProductsOf(shop);
    m_list->Refresh(m_products.size(), true);
}

void ShopGoodsList::Clear() {
    m_products.clear();
    m_list->Refresh(0);
    SetShown(m_empty, false);
}

Routine ShopGoodsList::CoTick() {
    while (true) {
        co_await Wait::RealSeconds(1);
        // One shown row whose time has run out is enough to rebuild the whole list. With no rows
        // all_of is true, so a cleared list brings no notice.
        if (std::ranges::all_of(m_list->ShownRows<SiShopGoodsWdgt>(), [](auto row) { return row->UpdateTimer(); }))
            continue;
        UpdateView(m_shop);
        co_await Dialog::Show({.msg = RESTOCKED});
    }
}

Routine ShopGoodsList::CoBuy(ShopProduct product) {
    if (!PurchaseValidation(product)) co_return;
    const int count = co_await AskCount(product);
    // Room for one was tested before, but a larger count may still not fit. A count of 0 ends the
    // purchase without a word.
    if (count == 0 || !HasRoomFor(product, count)) co_return;

    const auto bought = co_await Busy(PurchaseRequest(product, count));
    if (!bought) {
        if (bought.Code() == ResultCode::SHOP_SOLD_OUT) {
            // The held counts were wrong.
            if (co_await Busy(CountsRequest(product.shop).Quietly())) UpdateView(m_shop);
        } else if (product.shop.IsEvent() && !bought.IsTold()) {
            // Any other refusal by an event's shop, unless already told, is put down to the
            // event's end, whatever its code.
            bought.TakeCode();
            TellEventOver();
        }
        co_return;
    }
    UpdateView(m_shop);
    ShowRewards(*bought, ReceiveRewardType::SHOP_PURCHASE);
}

// If not, the player is told.
bool ShopGoodsList::HasRoomFor(const ShopProduct& product, int count) const {
    const NoRoom lack = CheckRoomFor(product.goods, count);
    if (lack == NoRoom::STACK) Dialog::Warn(CANNOT_BUY, STACK_WOULD_OVERFLOW);
    // CheckRoomFor passes false to this same check; here that is left out, and the check does the
    // telling.
    if (lack == NoRoom::ROSTER) CheckMaxCharCountPopup(count * product.goods.m_n_quantity);
    return lack == NoRoom::NONE;
}

// The order decides which one reason the player hears: sold out, no room, too dear, then event
// over.
bool ShopGoodsList::PurchaseValidation(const ShopProduct& product) {
    if (product.IsSoldOut()) {
        Dialog::Show({.msg = SOLD_OUT});
    } else if (!HasRoomFor(product, 1)) {
        // HasRoomFor has already told the player, so no second dialog follows.
        return false;
    } else if (GetCurrentCost(m_shop) < product.price) {
        Dialog::Warn(TOO_DEAR_TITLE, TOO_DEAR);
    } else if (m_shop.IsEvent() && !IsEventOpen(m_shop.schedule_id)) {
        TellEventOver();
    } else {
        return true;
    }
    return false;
}

// 0 when the player thinks better of it.
Job<int> ShopGoodsList::AskCount(const ShopProduct& product) const {
    if (product.IsSoldSingly())
        return Dialog::AskToPay(PURCHASE_TITLE, ExplanationOf(product), product.currency, product.price);
    // The cap heeds the limit and the balance but not the room, which CoBuy tests afterwards.
    return AskBuyCount({.explanation = ExplanationOf(product),
                        .max_count = product.MostToBuy(GetCurrentCost(m_shop)),
                        .price = product.price,
                        .currency = product.currency});
}

Request<protos::InventoryDelta> ShopGoodsList::PurchaseRequest(const ShopProduct& product, int count) const {
    if (product.shop.IsEvent()) return ReqDungeonShopBuy(product.shop.schedule_id, product.id, count, product.price);
    return ReqShopBuy(product.shop.type, product.id, GetCurrentCost(product.shop), product.currency, count);
}

void ShopGoodsList::TellEventOver() const {
    Dialog::Show({.title = NOTICE_TITLE, .msg = EVENT_IS_OVER, .act_yes = m_actions.on_event_over});
}
