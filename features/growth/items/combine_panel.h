// The screen on which items are made of others.
#pragma once

#include "data/tables/item_tables.h"
#include "ui/assistant_panel.h"

class SiCombineWdgt;
class Toggle;
class UICustomWrap;

// Lists the general recipes, or those of soul stones of which any are held. Only one row at a time counts above one.
class CombinePanel : public AssistantPanel {
public:
    COMPONENT(CombinePanel, AssistantPanel);

    std::string GetPanelTitle() const override;
    void RefreshAfterPurchase() override { ShowTab(GameData::CombineGroup::COMBINE); }

    // For its rows: one has a new count; one has made something.
    void OnCountChanged(int index, int count);
    void UpdateCombineData(bool to_first_row);

private:
    void Init() override;
    void OnEnableProcess() override { ShowTab(GameData::CombineGroup::COMBINE); }

    void ShowTab(GameData::CombineGroup group);
    void DrawRow(SiCombineWdgt& row, int index) const;

    HANDLER(OnToggle_rdb_combine)(bool on);
    HANDLER(OnToggle_rdb_soulstone)(bool on);

    Ref<Toggle> NODE(m_combine_tab, "rdb_combine");
    Ref<Toggle> NODE(m_soulstone_tab, "rdb_soulstone");
    Ref<Node> NODE(m_soulstone_dot, "rdb_soulstone/spr_dot");
    Ref<UICustomWrap> NODE(m_list, "scv_list/grid");
    Ref<Label> NODE(m_empty_words, "grp_empty/lbl_text");

    GameData::CombineGroup m_group = GameData::CombineGroup::COMBINE;
    std::vector<GameData::JoItemCombineRow> m_recipes;
    // The row whose count was changed last, or -1, and that count.
    int m_n_prev_wdgt_idx = -1;
    int m_n_prev_wdgt_count = 1;
};
