// What the inventory tells of the chosen item. The style :inven_card brings it.
#pragma once

#include "ui/assistant_widget.h"

class ThumbBasicWdgt;
struct ItemInfo;

// An item's picture, name and quantity, and its description if the template has a place for that.
class ItemCard : public AssistantWidget {
public:
    COMPONENT(ItemCard, AssistantWidget);

    void UpdateView(const ItemInfo& item);
    // Puts the mark of what is worn in the quantity's place.
    void MarkAsWorn() const;

private:
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_quantity, "lbl_qtt");
    Ref<Label> OPTIONAL_NODE(m_description, "lbl_info");
};
