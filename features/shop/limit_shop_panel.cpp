/*
 * Shows the timed offers of one limited shop at a time, counts down to their end and fetches the
 * next set. CoEnter starts the first fetch and then ticks once a second through UpdateRemainTime,
 * which starts CoUpdateViewShop again when the held offers have run out. The offers live in the
 * player's data, so countdown, slots and purchase read them through Offers(). m_shows_offers and
 * m_is_buying keep the tick from asking while a fetch or a purchase request is under way.
 */
#include "features/shop/limit_shop_panel.h"

#include <algorithm>

#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "features/common/chain_buy_count_panel.h"
#include "features/common/shop_goods.h"
#include "features/common/shortage.h"
#include "features/shop/limit_offer_slot.h"
#include "net/goods/shop_requests.h"
#include "protocol/result_codes.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LimitShopPanel);

namespace {

constexpr UiText TITLE{2765};
constexpr UiText STACK_TITLE{2744};
constexpr UiText STACK_IS_FULL{2756};
constexpr UiText ROSTER_TITLE{2623};
constexpr UiText ROSTER_IS_FULL{2749};
constexpr UiText REMINDER_TITLE{131};
constexpr UiText REMINDER{132};

constexpr std::string_view PURCHASE_SOUND = "snd_efx_content_buy";
// Offers that are out of date as they come are asked for again after so long.
constexpr int PAUSE_SECONDS = 10;

// A dialog that stands for a failed connection is not the shop's to close.
bool IsOwnDialogOnTop() {
    const DialogParam* dialog = Dialog::OnTop();
    return dialog && dialog->icon != NOTICE_TYPE::ERROR && PreviousPanelType() == GAME_PANEL_TYPE::LIMIT_SHOP;
}

}  // namespace

void LimitShopPanel::Init() {
    for (const GameData::JoLimitShopRow& row : Tables().m_limit_shop.Rows()) {
        // The position in this list is the tab's number, which OnToggle_rdb_tab_ looks up again.
        // Rows without a tab leave no gap: of three rows whose second is hidden, the third gets
        // tab 1.
        if (row.m_b_tab_view) m_l_shop_id.push_back(static_cast<LimitShopType>(row.m_n_id));
    }
    ShowFirst(m_tabs, static_cast<int>(m_l_shop_id.size()));
    // The button keeps the slot's number and not its product, because the offers change under it.
    // CoPurchase looks the product up when the tap comes.
    for (int i = 0; i < std::ssize(m_slots); ++i) m_slots[i]->on_buy = [this, i] { Start(*this, CoPurchase(i)); };
}

void LimitShopPanel::UpdateView(LimitShopType type) {
    m_shop = type;
    Player().m_shop.m_b_limit_shop_reddot = false;
}

std::string LimitShopPanel::GetPanelTitle() const {
    return TITLE;
}

Routine LimitShopPanel::CoLeave() {
    RemindOfRefresh();
    Kiln::SoundMgr::inst()->UnloadEfx(PURCHASE_SOUND);
    co_return;
}

Routine LimitShopPanel::CoEnter() {
    for (size_t i = 0; i < m_tabs.size(); ++i)
        m_tabs[i]->SetSilently(i < m_l_shop_id.size() && m_l_shop_id[i] == m_shop);
    // A flag left at true would keep the tick from fetching for the whole showing.
    m_is_buying = false;
    Start(*this, CoUpdateViewShop());
    while (true) {
        UpdateRemainTime();
        co_await Wait::RealSeconds(1);
    }
}

// After a refusal nothing is asked until a tab is tapped.
Routine LimitShopPanel::CoUpdateViewShop() {
    m_shows_offers = false;
    SetShown(m_goods, false);
    // Offers that still run are shown without a request. With none held SecondsLeft is -1, so the
    // first visit takes the same path as an expired set.
    if (SecondsLeft() < 0 && !co_await Busy(ReqLimitShopInfo(m_shop))) {
        for (const Ref<Toggle> tab : m_tabs) tab->SetSilently(false);
        co_return;
    }
    m_shows_offers = true;
    // If the offers end at 1000 and the clock says 1005, the next request waits until 1015.
    // Otherwise 0 lets the tick ask as soon as they run out.
    m_next_request = SecondsLeft() < 0 ? UtilityTime::curUnixTime() + PAUSE_SECONDS : 0;
    ShowOffers();
    UpdateRemainTime();
}

void LimitShopPanel::UpdateRemainTime() {
    const int64_t seconds = std::max<int64_t>(SecondsLeft(), 0);
    // 7325 seconds read 02:02:05.
    SetText(m_time, Text::Fill("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60));
    // A purchase under way holds the fetch back, because CoPurchase still has to count it on the
    // offers it was made from.
    if (!m_shows_offers || m_is_buying || SecondsLeft() >= 0 || UtilityTime::curUnixTime() < m_next_request) return;
    // A dialog left open would ask about an offer that is about to be replaced.
    if (IsOwnDialogOnTop()) ClosePanel(CurrentPanelType());
    Start(*this, CoUpdateViewShop());
}

void LimitShopPanel::ShowOffers() const {
    const std::vector<protos::LimShopInfo::Product>& products = Offers()->products;
    const size_t count = std::min(products.size(), m_slots.size());
    ShowFirst(m_slots, static_cast<int>(count));
    for (size_t i = 0; i < count; ++i) m_slots[i]->UpdateView(products[i]);
    SetShown(m_goods, true);
}

void LimitShopPanel::RemindOfRefresh() const {
    const auto seconds = static_cast<int>(SecondsLeft());
    if (seconds > 0) LocalData().Remind(NumberOf(LocalPushType::LIMIT_SHOP), seconds, REMINDER_TITLE(), REMINDER());
}

Routine LimitShopPanel::CoPurchase(int slot) {
    // A copy, since the offers may be replaced while the routine waits below.
    const protos::LimShopInfo::Product product = Offers()->products.at(slot);
    const LimitOffer offer(product);
    if (!PurchaseValidation(offer)) co_return;
    if (!co_await Dialog::AskToPay(PURCHASE_TITLE, REALLY_BUY(offer.Name()), offer.currency, offer.price)) co_return;
    // The dialog may have stayed open past the end of the offers.
    if (SecondsLeft() < 0) co_return;

    m_is_buying = true;
    const auto bought = co_await Busy(ReqLimitShopBuy(m_shop, {.product_id = product.product_id,
                                                               .product = OrEmpty(product.product),
                                                               .full_cost = offer.full_price,
                                                               .cost = offer.price,
                                                               .has = Player().wallet().Balance(offer.currency),
                                                               .cost_type = offer.currency}),
                                      LoadingImgType::loading_blur_force);
    // Cleared before the outcome is looked at, so that a failed purchase lets the tick fetch again
    // too.
    m_is_buying = false;
    if (bought.Code() == ResultCode::SHOP_SOLD_OUT) {
        // The held offers were wrong.
        Player().m_shop.SetLimitShop(m_shop, {});
        co_await CoUpdateViewShop();
    }
    if (!bought || !Offers()) co_return;
    // Counted here, so that the slots show the purchase without another request.
    ++Offers()->products.at(slot).bought;
    ShowOffers();
    Dialog::Tell(PURCHASED);
    Kiln::SoundMgr::inst()->PlayEfx(PURCHASE_SOUND);
}

// If not, the player is told, unless the offers have just run out.
bool LimitShopPanel::PurchaseValidation(const LimitOffer& offer) const {
    const NoRoom lack = CheckRoomFor(offer.goods, 1);
    if (lack == NoRoom::STACK) Dialog::Warn(STACK_TITLE, STACK_IS_FULL);
    if (lack == NoRoom::ROSTER) Dialog::Warn(ROSTER_TITLE, ROSTER_IS_FULL);
    // Checked from left to right: without room the price is not looked at, and the time comes
    // last.
    return lack == NoRoom::NONE && CanPay(offer.currency, offer.price) && SecondsLeft() >= 0;
}

protos::LimShopInfo* LimitShopPanel::Offers() const {
    return Player().m_shop.GetLimitShop(m_shop);
}

int64_t LimitShopPanel::SecondsLeft() const {
    return Offers() ? SecondsOf(Offers()->next_refresh) - UtilityTime::curUnixTime() : -1;
}

void LimitShopPanel::OnToggle_rdb_tab_(int number, bool on) {
    // Switching a tab off starts nothing, so a change of tabs fetches for the new one only.
    if (!on) return;
    m_shop = m_l_shop_id.at(number);
    Start(*this, CoUpdateViewShop());
}
