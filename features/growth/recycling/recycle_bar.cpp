/*
 * Lays out the points and buttons for one currency, which is fixed per instance and also decides
 * between the wording for runes and for artifacts. Init sets what depends on the currency alone;
 * UpdateView sets what changes with the state, and reads the balance afresh each time.
 */
#include "features/growth/recycling/recycle_bar.h"

#include "state/remote_save_data.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RecycleBar);

namespace {

constexpr UiText RECYCLE{1306};
constexpr UiText IN_BULK{3144};
constexpr UiText OWN_ARTIFACT_POINTS{2465};
constexpr UiText OWN_RUNE_POINTS{1304};
constexpr UiText ARTIFACT_YIELD{3369};
constexpr UiText RUNE_YIELD{3392};

}  // namespace

void RecycleBar::Init() {
    SetCurrencyIcon(*m_own_icon, m_currency);
    SetCurrencyIcon(*m_yield_icon, m_currency);
    SetCurrenyLabelColor(*m_yield, m_currency);
}

void RecycleBar::UpdateView(InventoryState state, bool has_entries) {
    const bool is_recycling = state == InventoryState::RECYCLE;
    // While recycling, this holds even without entries; in NONE it needs some. Any other state
    // leaves just the cancel button.
    const bool offers_recycling = is_recycling || (state == InventoryState::NONE && has_entries);
    SetShown(m_cancel_button, state != InventoryState::NONE);
    SetShown(m_recycle_button, offers_recycling);
    SetShown(m_own_group, offers_recycling);
    SetShown(m_recycle_group, is_recycling);

    const bool for_runes = m_currency == GameData::COST_TYPE::P_RUNE;
    SetText(m_recycle_words, is_recycling ? IN_BULK : RECYCLE);
    SetText(m_own_name, for_runes ? OWN_RUNE_POINTS : OWN_ARTIFACT_POINTS);
    SetText(m_yield_name, for_runes ? RUNE_YIELD : ARTIFACT_YIELD);
    SetText(m_own_points, SetNumberAddComma(Player().wallet().Balance(m_currency)));
}

void RecycleBar::ShowPointsAlone() {
    UpdateView(InventoryState::NONE, false);
    // Has to follow UpdateView, which has just hidden this group along with the rest.
    SetShown(m_own_group, true);
}

void RecycleBar::SetYield(int points) const {
    SetText(m_yield, SetNumberAddComma(points));
}
