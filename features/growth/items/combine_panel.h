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
    void OnUncovered() override { ListRecipes(false); }

    // For its rows: one has a new count.
    void OnCountChanged(int recipe_id, int count);

private:
    void Init() override;
    void OnEnableProcess() override { ShowTab(GameData::CombineGroup::COMBINE); }

    void ShowTab(GameData::CombineGroup group);
    void ListRecipes(bool to_first_row);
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
    // The recipe whose count was changed last, or 0, and that count.
    int m_counted_recipe = 0;
    int m_count = 1;
};
