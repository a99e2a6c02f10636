/*
 * Runs the pop-up of an event's shop or exchange. UpdateView loads the offers of the schedule's
 * group into one of two lists, and the rows drawn from these are given an action that starts CoBuy
 * or CoExchange. Both ask for a count, check that there is room, send the request and pass its
 * outcome to Settle, which redraws everything after a success.
 */
#include "features/events/ed_popup_panel.h"

#include "features/common/chain_buy_count_panel.h"
#include "features/common/item_name.h"
#include "features/common/shared_texts.h"
#include "features/common/shop_goods.h"
#include "features/common/shortage.h"
#include "features/events/si_ed_popup_wdgt.h"
#include "net/events/event_store_requests.h"
#include "protocol/result_codes.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(EdPopupPanel);

using GameData::COST_TYPE;

namespace {

constexpr UiText SHOP_TITLE{3887};
constexpr UiText SHOP_DESCRIPTION{2827};
constexpr UiText EXCHANGE_TITLE{2813};
constexpr UiText EXCHANGE_DESCRIPTION{2828};
constexpr UiText HOW_MANY_TO_BUY{2905};
constexpr UiText HOW_MANY_TO_EXCHANGE{2990};
constexpr UiText EXCHANGED{3008};
constexpr UiText ROSTER_FULL_TITLE{2623};
constexpr UiText ROSTER_FULL{2624};
constexpr UiText STACK_FULL_TITLE{2744};
constexpr UiText STACK_FULL{2812};
constexpr UiText TOO_FEW_MATERIALS_TITLE{2832};
constexpr UiText TOO_FEW_MATERIALS{2833};

// If not, the player is told; with `offers_room` a full roster can be enlarged.
bool HasRoomFor(const ItemInfo& goods, int count, bool offers_room) {
    const NoRoom lack = CheckRoomFor(goods, count);
    if (lack == NoRoom::STACK) Dialog::Warn(STACK_FULL_TITLE, STACK_FULL);
    // Room is asked for the whole purchase: 3 times an offer of 2 characters makes 6.
    if (lack == NoRoom::ROSTER && offers_room) CheckMaxCharCountPopup(count * goods.m_n_quantity);
    if (lack == NoRoom::ROSTER && !offers_room) Dialog::Warn(ROSTER_FULL_TITLE, ROSTER_FULL);
    return lack == NoRoom::NONE;
}

}  // namespace

void EdPopupPanel::Init() {
    // The action holds the index and looks the offer up when it runs, so it depends on the list
    // that is loaded at that moment.
    m_wrap_shop->Initialize<SiEdPopupShopWdgt>([this](SiEdPopupShopWdgt& row, int index) {
        row.UpdateView(m_l_event_shop[index], m_n_schedule_id,
                       [this, index] { Start(*this, CoBuy(m_l_event_shop[index])); });
    });
    m_wrap_trade->Initialize<SiEdPopupExchangeWdgt>([this](SiEdPopupExchangeWdgt& row, int index) {
        row.UpdateView(m_l_event_trade[index], m_n_schedule_id,
                       [this, index] { Start(*this, CoExchange(m_l_event_trade[index])); });
    });
}

void EdPopupPanel::UpdateView(int schedule_id, Stall stall) {
    m_n_schedule_id = schedule_id;
    // Both are cleared because the panel may have shown the other stall before, and only one is
    // filled below.
    m_l_event_shop.clear();
    m_l_event_trade.clear();
    const bool is_shop = stall == Stall::SHOP;
    const GameData::JoEventScheduleRow* schedule = Tables().GetEventScheduleInfo(schedule_id);
    // Without a schedule the group is 0. A group that has no rows leaves its list empty, and the
    // note for an empty stall appears.
    const int group_no = schedule ? schedule->sheet_group_no : 0;
    if (is_shop) {
        if (const auto* shop = Tables().GetEventShopRowsByGroupNo(group_no)) m_l_event_shop = shop->m_l_event_shop_data;
    } else if (const auto* exchange = Tables().GetEventTradeRowsByGroupNo(group_no)) {
        m_l_event_trade = exchange->m_l_event_material;
    }
    SetText(m_title, is_shop ? SHOP_TITLE : EXCHANGE_TITLE);
    SetText(m_description, is_shop ? SHOP_DESCRIPTION : EXCHANGE_DESCRIPTION);
    SetShown(m_shop_list, is_shop);
    SetShown(m_trade_list, !is_shop);
    SetShown(m_empty, m_l_event_shop.empty() && m_l_event_trade.empty());
    m_wrap_shop->Refresh(m_l_event_shop.size(), true);
    m_wrap_trade->Refresh(m_l_event_trade.size(), true);
}

// Whatever was paid or gained may bear on every row.
void EdPopupPanel::Redraw() {
    m_wrap_shop->Redraw();
    m_wrap_trade->Redraw();
    // The exchange, and a shop without offers, fall back to GOLD, as front() must not be called on
    // an empty list.
    const COST_TYPE currency = m_l_event_shop.empty() ? COST_TYPE::GOLD : m_l_event_shop.front().m_currency_type;
    SetShown(m_point_group, IsEventPoint(currency));
    if (IsEventPoint(currency)) SetCurrencyIcon(*m_point_icon, currency);
    SetText(m_points, SetNumberAddComma(GetCurrentCurrency(currency)));
}

// The event may have ended while the pop-up was open.
void EdPopupPanel::Settle(const Outcome& taken, std::string praise) {
    if (taken.Take(ResultCode::EVENT_NOT_SCHEDULED)) Dialog::Tell(EVENT_HAS_ENDED).Then(this, [this] { Close(); });
    // A failure ends here, leaving the rows as they were and showing no praise.
    if (!taken) return;
    Redraw();
    Toast(std::move(praise));
}

// The offer is taken by value because the routine goes on after the tap, and the list may be
// filled anew while it waits.
Routine EdPopupPanel::CoBuy(GameData::EventShop offer) {
    const COST_TYPE currency = offer.m_currency_type;
    // Checks the price of a single one. A player who can't pay even that is offered the shop
    // instead of being asked for a count.
    if (GetCurrentCurrency(currency) < offer.m_n_cost) co_return OfferShopFor(currency);
    const int count =
        co_await AskBuyCount({.explanation = HOW_MANY_TO_BUY(LocaleText(LocaleSheet::EVENT_SHOP_NAME, offer.m_n_id), 1),
                              .max_count = MostToTake(offer, m_n_schedule_id),
                              .currency = currency,
                              .starts_at_max = true});
    // The count applies to each product of the offer, so each needs room for it. The check stops
    // at the first that doesn't fit, so the player gets one warning at most; a count of 0 skips it
    // altogether.
    const auto fits = [count](const ItemInfo& product) { return HasRoomFor(product, count, false); };
    if (count == 0 || !std::ranges::all_of(offer.m_l_event_product, fits)) co_return;
    // The balance is read again here, since it may have changed while the player was choosing the
    // count.
    Settle(co_await Busy(ReqEventShopBuy(m_n_schedule_id, offer.m_n_id, offer.m_n_cost, GetCurrentCurrency(currency),
                                         currency, count)),
           PURCHASED);
}

Routine EdPopupPanel::CoExchange(GameData::EventTrade trade) {
    // Found out before asking, so that the count pop-up never opens with a maximum below 1.
    const int most = MostToTake(trade, m_n_schedule_id);
    if (most < 1) {
        Dialog::Warn(TOO_FEW_MATERIALS_TITLE, TOO_FEW_MATERIALS);
        co_return;
    }
    // Refers into the routine's own copy of the trade, so it stays valid across the waits below.
    const ItemInfo& result = trade.m_result_item;
    const int count =
        co_await AskBuyCount({.explanation = HOW_MANY_TO_EXCHANGE(GetItemName(result.m_rcode), result.m_n_quantity),
                              .max_count = most,
                              .starts_at_max = true,
                              .is_exchange = true});
    // Unlike in the shop, a full roster can be enlarged from here. The routine ends even so, and
    // the player has to start the exchange again.
    if (count == 0 || !HasRoomFor(result, count, true)) co_return;
    Settle(co_await Busy(ReqEventTradeBuy(m_n_schedule_id, trade.m_n_id, trade.m_l_material_item, count)), EXCHANGED);
}
