/*
 * Draws one product of a shop and keeps its countdown. UpdateViewShop stores the product first,
 * since the drawing methods, the timer and the taps all read that copy. The list then calls
 * UpdateTimer again and again, and a false from it asks for fresh products.
 */
#include "features/common/si_shop_goods_wdgt.h"

#include "data/local_game_data.h"
#include "ui/assistant_panel.h"
#include "ui/color_preset.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(SiShopGoodsWdgt);

using GameData::ItemCategory;

namespace {

// The default covers every longer period with one text, just as TimeToReset counts them all by the
// month.
UiText PeriodText(ResetTimeType reset) {
    switch (reset) {
        case ResetTimeType::NONE: return UiText{2672};
        case ResetTimeType::DAILY: return UiText{2435};
        case ResetTimeType::WEEKLY: return UiText{3205};
        default: return UiText{2383};
    }
}

}  // namespace

void SiShopGoodsWdgt::UpdateViewShop(const ShopProduct& product, Actions actions) {
    m_product = product;
    m_actions = std::move(actions);
    SetText(m_name, product.Name());
    ShowPicture();
    ShowCounts();
    SetCurrencyIcon(*m_currency, product.currency);
    SetText(m_price, SetNumberAddComma(product.price));
    SetCurrenyLabelColor(*m_price, product.currency);
}

bool SiShopGoodsWdgt::UpdateTimer() const {
    // No countdown on show counts as nothing run out; a false here would make the list rebuild
    // itself on each tick.
    if (!m_reset->IsActiveSelf()) return true;
    const TimeSpan left = m_product.TimeToReset();
    if (left.ticks <= 0) return false;
    SetText(m_time, UtilityTime::GetRemainTime(left));
    return true;
}

void SiShopGoodsWdgt::ShowPicture() const {
    const ItemInfo& goods = m_product.goods;
    // Soul stones, CHAR_S, have a thumbnail like plain items, yet share the info button with CHAR.
    // A skin has the banner but no such button.
    const bool has_banner = goods.m_category == ItemCategory::CHAR || goods.m_category == ItemCategory::SKIN;
    SetShown(m_banner_group, has_banner);
    SetShown(m_thumb_group, !has_banner);
    SetShown(m_info, goods.m_category == ItemCategory::CHAR || goods.m_category == ItemCategory::CHAR_S);
    ShowText(m_quantity, goods.m_n_quantity > 1 ? QuantityText(goods.m_n_quantity) : "");
    if (has_banner) {
        // The row must sit below an AssistantPanel, as the result of GetAbove is dereferenced
        // unchecked by this call.
        SetAtlasToSpriteForCharAsync(*m_banner, GameData::SpriteType::STAGE_BOSS, m_product.CharId(),
                                     m_product.SkinId(), *GetNode().GetAbove<AssistantPanel>());
    } else {
        SetAtlasToSprite(*m_thumb, m_product.atlas_name, m_product.sprite_name);
    }
}

// A skin is covered in place of a count.
void SiShopGoodsWdgt::ShowCounts() const {
    // An item with a limit of 5 and 2 bought shows 2 and 5 in white, and turns red at 5. A skin
    // shows neither count nor countdown, only its cover, and that only if it has a limit or a
    // reset.
    const bool is_skin = m_product.SkinId() != 0;
    const bool is_limited = m_product.limit != 0 || m_product.reset != ResetTimeType::NONE;
    SetShown(m_sold_out, is_skin && is_limited && m_product.IsSoldOut());
    SetShown(m_counts, !is_skin && m_product.limit != 0);
    SetText(m_period, PeriodText(m_product.reset));
    SetText(m_bought, m_product.bought);
    m_bought->SetColor(m_product.IsSoldOut() ? ColorPreset::font_red : ColorPreset::white);
    SetText(m_limit, m_product.limit);
    SetShown(m_reset, !is_skin && m_product.AwaitsReset());
    SetText(m_time, "");
    // Fills in the time at once instead of at the list's next tick. It relies on m_reset, so it
    // comes after that is shown or hidden.
    UpdateTimer();
}

void SiShopGoodsWdgt::OnHoldPress_hdb_basic() {
    const GameData::JoItemInfoRow* item = Tables().GetItemInfoRow(m_product.goods.m_rcode);
    if (item) ShowTooltipOnlyMsg(m_thumb->GetNode(), LocaleText(LocaleSheet::ITEM_TEXT, item->locale_id));
}

void SiShopGoodsWdgt::OnHoldRelease_hdb_basic() {
    HideTooltip();
}
