/*
 * Draws one offer from a PackLook and keeps that look, because UpdateTime needs its product again
 * on later calls. For a daily package the purchase record decides between the buy button and the
 * remaining time.
 */
#include "features/events/event_pack.h"

#include "features/common/item_name.h"
#include "features/events/event_offers.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/currency.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(EventPack);

namespace {

constexpr UiText AND_MORE{6572};
constexpr UiText UNKNOWN_GOODS{6579};

std::string NameOfGoods(const std::vector<ItemInfo>& goods) {
    // Comes first because front() needs at least one item.
    if (goods.empty()) return UNKNOWN_GOODS;
    const std::string first = GetItemName(goods.front().m_rcode);
    return goods.size() > 1 ? AND_MORE(first) : first;
}

}  // namespace

void EventPack::UpdateView(PackLook look, TapAction<> on_buy) {
    m_look = std::move(look);
    m_on_buy = std::move(on_buy);
    SetText(m_name, NameOfGoods(m_look.goods));
    ShowItems(m_goods, m_look.goods);
    SetShown(m_parcel, m_look.goods.empty());
    SetCurrencyIcon(*m_currency, m_look.currency);
    SetText(m_cost, m_look.cost);
    SetCurrenyLabelColor(*m_cost, m_look.currency);

    SetShown(m_limit_group, !m_look.is_daily);
    SetShown(m_daily_group, m_look.is_daily);
    // More may have been bought than the limit: 4 with a limit of 3 gives 0, shown in red.
    const int left = std::max(m_look.limit - EventOffer::BoughtOf(m_look.product), 0);
    SetText(m_left, left);
    m_left->SetColor(left > 0 ? ColorPreset::white : ColorPreset::red);
    SetText(m_limit, Text::Fill("/ {0}", m_look.limit));
    UpdateTime();
}

void EventPack::UpdateTime() {
    // Only a daily package has its record looked up; otherwise the end stays 0 and the button
    // stays.
    EventStores::Bought* record = m_look.is_daily ? Player().m_stores.FindPackage(m_look.product) : nullptr;
    // Resets the end in the stored record itself, not in a copy, so later calls don't find the
    // expired time again.
    if (record && SecondsOf(record->end_at) < UtilityTime::curUnixTime()) record->end_at.emplace();
    const int64_t end = record ? SecondsOf(record->end_at) : 0;
    SetShown(m_buy, end == 0);
    SetShown(m_time_group, end != 0);
    if (end != 0) SetText(m_time, UtilityTime::GetRemainTime(static_cast<double>(end)));
}
