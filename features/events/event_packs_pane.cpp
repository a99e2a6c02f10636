/*
 * Shows a banner's offers as packs and carries a purchase through. UpdateView turns either kind of
 * banner into PackLooks, while CoBuy reads the offer afresh from the schedule, so the looks serve
 * only for display. A purchase passes the checks for end, limit, balance and room, then the
 * player's consent, before it is sent. The outcome goes to the owner through on_bought or
 * on_refreshed, which have to be set before a purchase starts.
 */
#include "features/events/event_packs_pane.h"

#include "features/common/chain_buy_count_panel.h"
#include "features/common/shortage.h"
#include "features/events/event_offers.h"
#include "features/events/event_pack.h"
#include "net/events/event_store_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

REGISTER_COMPONENT(EventPacksPane);

using GameData::COST_TYPE;
using GameData::EventSheetType;
using GameData::JoEventScheduleRow;

namespace {

constexpr UiText BUY_THIS_PACK{2674};
constexpr UiText HOT_DEAL_HAS_ENDED{3020};
constexpr UiText PACKAGE_HAS_ENDED{3021};

// The banner names its products and their prices; their limits are those of the store.
std::vector<PackLook> PacksOf(const PackageBanner& banner, const JoEventScheduleRow& schedule) {
    std::vector<PackLook> packs;
    for (int i = 0; i < std::ssize(banner.m_l_package_id); ++i) {
        PackLook& pack = packs.emplace_back(PackLook{
            .product = banner.m_l_package_id[i], .cost = i < std::ssize(banner.m_l_cost) ? banner.m_l_cost[i] : ""});
        // A product that isn't in this table keeps a limit of 0, and so shows none left.
        if (const GameData::JoDiaShopCashRow* row = Tables().GetDiaShopCashData(pack.product)) {
            pack.limit = row->m_n_max_count;
            pack.is_daily = row->m_n_flat_date > 0;
            if (row->m_n_diamond > 0) pack.goods = {{"DIA:0", row->m_n_diamond}};
        }
        // Comes after the diamonds so that a package's own rewards replace them. For what is sold
        // for money Of gives nothing, and the diamonds stay.
        if (const std::optional<EventOffer> offer = EventOffer::Of(schedule, i)) pack.goods = offer->goods;
    }
    return packs;
}

std::vector<PackLook> PacksOf(const EventBanner& banner) {
    std::vector<PackLook> packs;
    for (const GameData::ShopData& deal : Tables().GetHotdealShopDatas(banner.m_n_group_no)) {
        packs.push_back({.product = std::to_string(deal.id),
                         .cost = SetNumberAddComma(deal.cost),
                         .currency = deal.cost_type,
                         .limit = deal.max_count});
    }
    return packs;
}

// Tests hot deals only; that a package has ended shows in the answer to its purchase, as
// SHOP_NOT_NOW.
bool CheckEventEnd(const JoEventScheduleRow& schedule) {
    return schedule.sheet_type == EventSheetType::HOTDEAL_SHOP &&
           UtilityTime::Now() >= EventSchedule::GetTime(schedule.end_time);
}

}  // namespace

// A package banner without a schedule is never available.
void EventPacksPane::UpdateView(const Banner& banner) {
    m_schedule_id = banner.m_n_id;
    const auto* package = dynamic_cast<const PackageBanner*>(&banner);
    const std::vector<PackLook> packs = package ? PacksOf(*package, *Tables().GetEventScheduleInfo(m_schedule_id))
                                                : PacksOf(dynamic_cast<const EventBanner&>(banner));
    ShowFirst(m_packs, std::ssize(packs));
    // Four offers with three pack nodes draw three. The action holds the index, not the look, so
    // CoBuy finds the offer through m_schedule_id when the button is tapped.
    for (int i = 0; i < std::min(std::ssize(packs), std::ssize(m_packs)); ++i)
        m_packs[i]->UpdateView(packs[i], [this, i] { Start(*this, CoBuy(i)); });
}

void EventPacksPane::UpdateTime() const {
    for (const Ref<EventPack> pack : m_packs) pack->UpdateTime();
}

Routine EventPacksPane::CoBuy(int index) {
    const JoEventScheduleRow* schedule = Tables().GetEventScheduleInfo(m_schedule_id);
    if (schedule && CheckEventEnd(*schedule)) {
        co_await CoTellEndAndRefresh(true);
        co_return;
    }
    // The offer is held by value, so it stays the same across the waits below even if the pane is
    // given another banner.
    const std::optional<EventOffer> offer = schedule ? EventOffer::Of(*schedule, index) : std::nullopt;
    if (!offer) Dialog::Tell(REFUSED(NumberOf(ResultCode::SHOP_WRONG_ID)));
    // Runs from left to right: without an offer, the later checks that dereference it are skipped.
    if (!offer || !CanBuy(*offer) || !co_await CheckMaxItemCountPopup(offer->goods)) co_return;
    if (!co_await Dialog::Show({.icon = NOTICE_TYPE::PURCHASE,
                                .buttons = BTN_TYPE::YES_NO,
                                .title = PURCHASE_TITLE,
                                .msg = BUY_THIS_PACK}))
        co_return;

    const Answer<> bought = co_await Busy(offer->Buy());
    if (bought) {
        Toast(PURCHASED);
        on_bought();
    } else if (bought.Take(offer->is_hot_deal ? ResultCode::EVENT_NOT_SCHEDULED : ResultCode::SHOP_NOT_NOW)) {
        co_await CoTellEndAndRefresh(offer->is_hot_deal);
    }
}

// If not, the player is told.
bool EventPacksPane::CanBuy(const EventOffer& offer) const {
    if (offer.IsSoldOut()) {
        Dialog::Tell(CANNOT_BUY, SOLD_OUT);
    } else if (!offer.IsAffordable()) {
        // A lack of diamonds leads to an offer of the shop, that of another currency only to a
        // notice.
        offer.currency == COST_TYPE::DIA ? OfferShopFor(offer.currency) : TellShortage(offer.currency);
    } else {
        return true;
    }
    return false;
}

Routine EventPacksPane::CoTellEndAndRefresh(bool is_hot_deal) {
    co_await Dialog::Tell(NOTICE_TITLE, is_hot_deal ? HOT_DEAL_HAS_ENDED : PACKAGE_HAS_ENDED);
    // The counts come first, because on_refreshed makes the owner draw from them.
    co_await BusyIfSent(RefreshPopupStoreBuyCount());
    on_refreshed();
}
