/*
 * Shows the odds of a summon as one scrolling list for each listed rarity, under that rarity's
 * total. UpdateView sorts the odds and deals them out to m_entries, and the row callbacks set in
 * Init read them from there by list and index.
 */
#include "features/summons/gacha_probability_panel.h"

#include <algorithm>

#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiGachaProbabilityWdgt);
REGISTER_COMPONENT(GachaProbabilityPanel);

using GameData::GachaType;
using GameData::Rarity;

namespace {

constexpr UiText OF_CHARACTERS{2589};
constexpr UiText OF_WEAPONS{2590};
constexpr UiText OF_ARMOUR{3547};

// The order is that of the total labels and list nodes, which are reached by the same index.
constexpr Rarity LISTED[] = {Rarity::R, Rarity::SR, Rarity::SSR};

std::string PercentText(float percentage) {
    return Text::Fill("{0:F2}%", percentage);
}

}  // namespace

void SiGachaProbabilityWdgt::UpdateView(const Summons::Probability& entry) {
    SetText(m_name, TextKey{LocaleSheet::ITEM_NAME, entry.m_locale_id});
    SetText(m_probability, PercentText(entry.m_f_percentage));
}

void GachaProbabilityPanel::Init() {
    for (size_t list = 0; list < m_entries.size(); ++list) {
        m_lists[list]->Initialize<SiGachaProbabilityWdgt>(
            [this, list](SiGachaProbabilityWdgt& row, int index) { row.UpdateView(m_entries[list][index]); });
    }
}

void GachaProbabilityPanel::UpdateView(Summons::Odds odds, GachaType type) {
    SetText(m_title, type == GachaType::CHAR ? OF_CHARACTERS : type == GachaType::ARTI_WPN ? OF_WEAPONS : OF_ARMOUR);
    // Stable, so that entries of equal chance keep the order in which they came.
    std::ranges::stable_sort(odds, std::greater(), &Summons::Probability::m_f_percentage);
    for (size_t list = 0; list < m_entries.size(); ++list) {
        float total = 0;
        m_entries[list].clear();
        for (const Summons::Probability& entry : odds) {
            if (entry.m_rarity != LISTED[list]) continue;
            if (entry.m_locale_id != 0) m_entries[list].push_back(entry);
            // An entry without an rcode carries the chance of its whole rarity. If there is none,
            // the total reads 0.00%.
            if (entry.m_rcode.empty()) total = entry.m_f_percentage;
        }
        SetText(m_totals[list], PercentText(total));
        m_lists[list]->Refresh(m_entries[list].size(), true);
    }
}
