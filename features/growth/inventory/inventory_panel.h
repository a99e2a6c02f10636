// The inventory's screen.
#pragma once

#include "features/growth/inventory/inventory_page.h"
#include "ui/assistant_panel.h"

// The frame around the three pages. It picks the one that a content lies on, and passes on what reaches the panel.
class InventoryPanel : public AssistantPanel {
public:
    COMPONENT(InventoryPanel, AssistantPanel);

    void UpdateView(GameData::ContentsType content);

    std::string GetPanelTitle() const override;
    void OnClickBack() override;
    void OnUncovered() override { m_page->Refresh(); }
    bool ShowContentsInPlace(GameData::ContentsType content) override;

private:
    void Init() override;
    void OnEnableProcess() override;
    Routine CoEnter() override;

    Ref<InventoryPage> PageOf(GameData::ContentsType content) const;

    Ref<InventoryPage> NODE(m_items, "grp_items");
    Ref<InventoryPage> NODE(m_artifacts, "grp_artifacts");
    Ref<InventoryPage> NODE(m_runes, "grp_runes");

    Ref<InventoryPage> m_page;
    // It counts for one showing: back from the shop, the page opens on its first tab.
    GameData::ContentsType m_wanted_content = GameData::ContentsType::NONE;
};
