// Where an item comes from.
#pragma once

#include "data/enums.h"
#include "ui/assistant_widget.h"

class ItemCard;

// Names the first stage or the content that gives an item, with a button that leaves the inventory for it; without one,
// it tells what the item's row has to say.
class UpdateItemGetInfoPreview : public AssistantWidget {
public:
    COMPONENT(UpdateItemGetInfoPreview, AssistantWidget);

    void UpdateView(const std::string& rcode);

private:
    HANDLER(OnClick_btn_move)();

    Ref<ItemCard> NODE(m_card, "grp_card");
    Ref<Node> NODE(m_way, "grp_go_contents");
    Ref<Label> NODE(m_content_name, "lbl_contents_name");
    Ref<Label> NODE(m_move_words, "btn_move/lbl_text");
    Ref<Label> NODE(m_remark, "lbl_etc");

    GameData::ContentsType m_content = GameData::ContentsType::NONE;
    int m_stage_id = 0;
};
