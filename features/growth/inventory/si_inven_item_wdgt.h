// A row of the inventory's items, or of its artifact pieces.
#pragma once

#include <functional>

#include "platform/math/color.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class KUMarqueeEffect;
class ThumbBasicWdgt;
struct InvenItemInfo;

// How a cell shows its item.
struct CellLook {
    Color name_color;
    bool is_selected = false;
    // It has a tag in place of a quantity.
    bool is_worn = false;
    bool can_be_selected = true;
};

// One item: its thumbnail over its name.
class InventoryCell : public AssistantWidget {
public:
    COMPONENT(InventoryCell, AssistantWidget);

    void UpdateView(const InvenItemInfo& item, const CellLook& look, TapAction<> on_tap);

private:
    void Init() override;

    HANDLER(OnClick_btn_cell)() { m_on_tap(); }

    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<KUMarqueeEffect> NODE(m_marquee, "lbl_name");
    Ref<Node> NODE(m_worn, "spr_equip");
    Ref<Node> NODE(m_new, "spr_new");
    Ref<Node> NODE(m_selection, "grp_select");

    TapAction<> m_on_tap;
};

// Six cells side by side.
class SiInvenItemWdgt : public AssistantWidget {
public:
    COMPONENT(SiInvenItemWdgt, AssistantWidget);

    // Has the cells drawn that a row holds of so many entries, and hides the rest.
    void UpdateData(int row, size_t entry_count, const std::function<void(InventoryCell&, int index)>& draw) const;

private:
    std::vector<Ref<InventoryCell>> NODE(m_cells, "grp_item_*");
};
