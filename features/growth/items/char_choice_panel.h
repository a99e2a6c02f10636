// The choice that a selection box offers.
#pragma once

#include "data/item_info.h"
#include "ui/assistant_panel.h"

class Toggle;
class UICustomWrap;

// Lists the characters of a box's rarity by class. The box then gives the chosen one, its soul stones, or a piece of
// one of its artifacts.
class CharChoicePanel : public AssistantPanel {
public:
    COMPONENT(CharChoicePanel, AssistantPanel);

    // The action runs as soon as the boxes are spent.
    void UpdateView(const ItemInfo& box, int count, std::function<void()> on_used);

private:
    void Init() override;
    void ShowClass(int tab);
    void Choose(int char_no);
    Routine CoInvenItemUse(GameData::ItemCategory wanted);

    HANDLER(OnToggle_rdb_class_)(int tab, bool on);
    HANDLER(OnClick_btn_most_char)();
    CO_HANDLER(OnClick_btn_choice)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_class_*");
    Ref<UICustomWrap> NODE(m_list, "scv_char_list/grid");

    ItemInfo m_box;
    GameData::Rarity m_rarity{};
    int m_n_item_count = 0;
    std::function<void()> m_on_used;
    // Those of the present tab, and the chosen one or 0.
    std::vector<int> m_offered;
    int m_n_select_char_no = 0;
};
