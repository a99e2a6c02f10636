// The published odds of a summon.
#pragma once

#include <array>

#include "state/characters/summons.h"
#include "ui/assistant_panel.h"

class UICustomWrap;

// What can be had, and its chance.
class SiGachaProbabilityWdgt : public UiBase {
public:
    COMPONENT(SiGachaProbabilityWdgt, UiBase);

    void UpdateView(const Summons::Probability& entry);

private:
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Label> NODE(m_probability, "lbl_probability");
};

// A list for each of the rarities R, SR and SSR, under the chance of the whole rarity. The likeliest come first.
class GachaProbabilityPanel : public AssistantPanel {
public:
    COMPONENT(GachaProbabilityPanel, AssistantPanel);

    void UpdateView(Summons::Odds odds, GameData::GachaType type);

private:
    void Init() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_title, "spr_banner/lbl_title");
    // All three by rarity, from R on.
    std::vector<Ref<Label>> NODE(m_totals, "grp_rarity_*/lbl_total");
    std::vector<Ref<UICustomWrap>> NODE(m_lists, "grp_rarity_*/scv_list/grid");
    std::array<Summons::Odds, 3> m_entries;
};
