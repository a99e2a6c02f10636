// A row of the combine screen.
#pragma once

#include "data/tables/item_tables.h"
#include "features/growth/inventory/inventory_rules.h"
#include "ui/assistant_widget.h"

class CountChooser;
class KUEffect;
class ThumbBasicWdgt;

// One recipe: its materials, held against needed; what it makes; how often, and for how much gold.
class SiCombineWdgt : public AssistantWidget {
public:
    COMPONENT(SiCombineWdgt, AssistantWidget);

    void UpdateView(const GameData::JoItemCombineRow& recipe, int count);

private:
    void Init() override;

    int64_t GoldCost() const;
    void ShowCosts() const;
    // If not, the player is told why.
    bool CanCombine() const;
    Routine CoAfterCombine();

    CO_HANDLER(OnClick_btn_combine)();

    Ref<ThumbBasicWdgt> NODE(m_result, "grp_reward/dummy_thumb");
    Ref<KUEffect> NODE(m_effect, "grp_reward/efp_made");
    Ref<Label> NODE(m_name, "lbl_name");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_materials, "grp_slot_*/dummy_thumb");
    std::vector<Ref<NodeTween>> NODE(m_flights, "grp_slot_*/dummy_thumb");
    std::vector<Ref<Node>> NODE(m_crosses, "grp_slot_*/spr_cross");
    Ref<CountChooser> NODE(m_count, "grp_count");
    Ref<Label> NODE(m_cost, "spr_price/lbl_amount");

    GameData::JoItemCombineRow m_combine_data;
    CombineLimit m_limit;
};
