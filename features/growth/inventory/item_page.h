// The inventory's page for items.
#pragma once

#include "features/growth/inventory/inventory_page.h"
#include "features/growth/inventory/inventory_rules.h"

class CountChooser;
class InventoryCell;
class ItemCard;
class SortDropDown;
class Toggle;
class UICustomWrap;
class UpdateItemGetInfoPreview;

// Lists materials, which can be sold; consumables, which can be used; and soul stones, which are only looked at here.
// The selection stays with its item, and ends with it. A new order or tab begins with the first.
class ItemPage : public InventoryPage {
public:
    COMPONENT(ItemPage, InventoryPage);

    void Open(GameData::ContentsType content) override;
    void OnArrived() override;
    void Refresh() override;
    void GoTo(GameData::ContentsType content) override;

private:
    using Tab = GameData::InvenCategory;

    void Init() override;
    void OnDisableProcess() override;

    void OnTab(bool on, Tab tab);
    void ShowTab(Tab tab);
    void UpdateRedDot() const;
    void CheckAndPlayManual() const;
    void UpdateInvens(bool from_start);
    void DrawCell(InventoryCell& cell, int index);
    void Select(const std::string& rcode);

    // None once it is used up.
    ItemRef Selected() const;
    void UpdateSideMenu() const;
    void OfferDeed(const ItemInfo& item, const GameData::JoItemInfoRow& row) const;
    void ShowSaleTotal() const;

    HANDLER(OnToggle_rdb_material)(bool on) { OnTab(on, Tab::MATERIAL); }
    HANDLER(OnToggle_rdb_consume)(bool on) { OnTab(on, Tab::CONSUME); }
    HANDLER(OnToggle_rdb_soulstone)(bool on) { OnTab(on, Tab::SOULSTONE); }
    HANDLER(OnClick_btn_get_info)();
    HANDLER(OnClick_btn_item_info)();
    CO_HANDLER(OnClick_btn_sell)();
    CO_HANDLER(OnClick_btn_use)();

    Ref<Toggle> NODE(m_material_tab, "rdb_material");
    Ref<Toggle> NODE(m_consume_tab, "rdb_consume");
    Ref<Toggle> NODE(m_soulstone_tab, "rdb_soulstone");
    Ref<Node> NODE(m_material_dot, "rdb_material/spr_dot");
    Ref<Node> NODE(m_consume_dot, "rdb_consume/spr_dot");
    Ref<SortDropDown> NODE(m_sorting, "grp_sorting");
    Ref<UICustomWrap> NODE(m_list, "scv_item_list/grid");

    Ref<Node> NODE(m_info, "grp_item_info");
    Ref<ItemCard> NODE(m_card, "grp_item_info/grp_card");
    Ref<Sprite> NODE(m_price_icon, "grp_price/spr_point");
    Ref<Label> NODE(m_price, "grp_price/lbl_point");
    Ref<UpdateItemGetInfoPreview> NODE(m_sources, "grp_get_info");
    Ref<Node> NODE(m_soulstone_hint, "grp_soulstone_hint");
    Ref<Node> NODE(m_sale, "grp_sell");
    Ref<CountChooser> NODE(m_sale_count, "grp_sell/grp_select");
    Ref<Label> NODE(m_sale_total, "grp_sell/grp_total/lbl_point");
    Ref<Node> NODE(m_use, "grp_use");
    Ref<CountChooser> NODE(m_use_count, "grp_use/grp_row/grp_select");

    Tab m_current_tab = Tab::HIDE;
    SortList m_clicked_sort_type = SortList::RECENTLY;
    std::vector<ItemRef> m_l_inven_item;
    // As an rcode.
    std::string m_selected;
    bool m_has_arrived = false;
};
