#include "features/summons/gacha_probability_panel.h"

#include <algorithm>

#include "state/remote_save_data.h"
#include "ui/panel_type.h"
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

void GachaProbabilityPanel::UpdateView(Summons::GachaProbability odds, GachaType type) {
    SetText(m_title, type == GachaType::CHAR ? OF_CHARACTERS : type == GachaType::ARTI_WPN ? OF_WEAPONS : OF_ARMOUR);
    std::ranges::stable_sort(odds.m_l_probability, std::greater(), &Summons::Probability::m_f_percentage);
    for (size_t list = 0; list < m_entries.size(); ++list) {
        float total = 0;
        m_entries[list].clear();
        for (const Summons::Probability& entry : odds.m_l_probability) {
            if (entry.m_rarity != LISTED[list]) continue;
            if (entry.m_locale_id != 0) m_entries[list].push_back(entry);
            if (entry.m_rcode.empty()) total = entry.m_f_percentage;
        }
        SetText(m_totals[list], PercentText(total));
        m_lists[list]->Refresh(m_entries[list].size(), true);
    }
}

void GachaProbabilityPanel::UnloadAssets(AssistantPanel* next_panel) {
    const GAME_PANEL_TYPE next = next_panel ? next_panel->Kind() : GAME_PANEL_TYPE::None;
    if (next == GAME_PANEL_TYPE::GACHA_CHAR || next == GAME_PANEL_TYPE::GACHA_ARTI) return;
    Player().m_summons.m_gacha_normal_prob = Player().m_summons.m_gacha_preview_prob = {};
    AssistantPanel::UnloadAssets(next_panel);
}
