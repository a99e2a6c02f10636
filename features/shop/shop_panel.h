// The screen of the shops that take the game's own currencies.
#pragma once

#include <vector>

#include "features/common/shop_goods.h"
#include "ui/assistant_panel.h"

class ShopGoodsList;
class Toggle;

// Shows one shop at a time: one of the two that take diamonds, one of the four of the contents, or an event's. Those
// that take points tell how many the player has, and lead to where they are earned.
class ShopPanel : public AssistantPanel {
public:
    COMPONENT(ShopPanel, AssistantPanel);

    // Chooses the shop of its next showing.
    void UpdateView(GameData::ShopType type);
    // Goes to another shop while it is shown. The way back from there leads to the event's, if that was left.
    void GotoShop(GameData::ShopType type);

    std::string GetPanelTitle() const override;
    void OnClickBack() override;
    void OnUncovered() override { UpdatePoint(); }
    // A guide quest leads only to the shop of artifact points.
    bool ShowContentsInPlace(GameData::ContentsType) override;

private:
    void Init() override;
    // What is hidden now doesn't slide in, and so must not be withdrawn.
    void OnEnableProcess() override { ShowFrame(); }
    Routine CoEnter() override;
    Routine CoLeave() override;
    void Pop(int outcome) override;

    Routine CoShowShop(GameData::ShopType type);
    void ShowFrame() const;
    void UpdatePoint() const;
    ShopId Shown() const;

    HANDLER(OnToggle_rdb_tab_)(int number, bool on);
    HANDLER(OnClick_btn_plus)();

    Ref<Node> NODE(m_diamond_tabs, "grp_tab_dia");
    Ref<Node> NODE(m_content_tabs, "grp_tab_contents");
    // By the shop's number, from 1.
    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    Ref<ShopGoodsList> NODE(m_goods, "grp_type_0");
    Ref<Node> NODE(m_points_group, "grp_own_point");
    Ref<Label> NODE(m_points_name, "lbl_sub");
    Ref<Sprite> NODE(m_points_icon, "spr_point");
    Ref<Label> NODE(m_points, "lbl_point");

    GameData::ShopType m_type = GameData::ShopType::SHOP_DIAMOND;
    // What it showed before this opening, and shows again if it lies in the history twice.
    GameData::ShopType m_pre_type = m_type;
    bool m_returns_to_event = false;
};
