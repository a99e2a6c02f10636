/*
 * Draws the rows of an event's shop and exchange. Both hand their name, what is left and the tap
 * action to DrawDeal, then fill in their own items. Apart from that action a row keeps no data of
 * the offer, so any change needs another UpdateView.
 */
#include "features/events/si_ed_popup_wdgt.h"

#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiEdPopupWdgt);
REGISTER_COMPONENT(SiEdPopupShopWdgt);
REGISTER_COMPONENT(SiEdPopupExchangeWdgt);

namespace {

constexpr UiText SO_MANY_LEFT{6580};

// An id that is not a number is looked up as 0.
bool IsOwnedSkin(const ItemInfo& item) {
    return item.m_category == GameData::ItemCategory::SKIN &&
           Player().skins.Owns(Text::Parse<int>(item.m_id).value_or(0));
}

}  // namespace

void SiEdPopupWdgt::DrawDeal(std::string_view name, DealsLeft left, int limit, TapAction<> on_take) {
    m_on_take = std::move(on_take);
    SetText(m_name, name);
    // Nothing in left is not the same as zero: the button stays and no count is shown. Zero swaps
    // the button for the sold-out label.
    SetShown(m_sold_out, left == 0);
    SetShown(m_buy, left != 0);
    ShowText(m_left, left ? SO_MANY_LEFT(*left, limit) : "");
}

void SiEdPopupShopWdgt::UpdateView(const GameData::EventShop& offer, int schedule_id, TapAction<> on_buy) {
    DrawDeal(LocaleText(LocaleSheet::EVENT_SHOP_NAME, offer.m_n_id), LeftOf(offer, schedule_id),
             offer.m_n_buy_limit_count, std::move(on_buy));
    ShowItems(m_arr_thumb_wdgt, offer.m_l_event_product, {.shows_owned = true});
    SetCurrencyIcon(*m_currency, offer.m_currency_type);
    SetText(m_cost, SetNumberAddComma(offer.m_n_cost));
    SetCurrenyLabelColor(*m_cost, offer.m_currency_type);
    // Must follow the currency's own colour, which would otherwise replace the red. Holding
    // exactly the cost is enough and does not turn it red.
    if (GetCurrentCurrency(offer.m_currency_type) < offer.m_n_cost) m_cost->SetColor(ColorPreset::red);
    // Only the last product decides. The check for an empty list must come first, since back()
    // needs an element.
    SetShown(m_owned, !offer.m_l_event_product.empty() && IsOwnedSkin(offer.m_l_event_product.back()));
}

void SiEdPopupExchangeWdgt::UpdateView(const GameData::EventTrade& trade, int schedule_id, TapAction<> on_exchange) {
    DrawDeal(LocaleText(LocaleSheet::EVENT_TRADE_NAME, trade.m_n_id), LeftOf(trade, schedule_id),
             trade.m_n_trade_limit_count, std::move(on_exchange));
    ShowItems(m_arr_thumb_wdgt, trade.m_l_material_item, {.shows_owned = true});
    m_result_thumb_wdgt->UpdateViewForItem(trade.m_result_item);
}
