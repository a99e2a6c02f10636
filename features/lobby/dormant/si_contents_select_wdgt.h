// A row for a list of contents.
#pragma once

#include "features/lobby/content_button.h"
#include "platform/widgets/sprite.h"
#include "ui/assistant_widget.h"

// Shows one content with its marks and its tickets, and leads there.
class SiContentsSelectWdgt : public AssistantWidget {
public:
    COMPONENT(SiContentsSelectWdgt, AssistantWidget);

    void UpdateView(GameData::ContentsType content);
    // Whether it shows tickets; and draws them anew.
    bool activeTicket() const;
    void UpdateTicket() const;

private:
    HANDLER(OnClick_btn_basic)();

    Ref<Sprite> NODE(m_icon, "grp_content/spr_icon");
    Ref<Label> NODE(m_name, "grp_content/lbl_name");
    Ref<Node> NODE(m_count_group, "grp_count");
    Ref<TicketCounter> NODE(m_tickets, "lbl_qtt");
    Ref<Node> NODE(m_coming_soon, "grp_comming_soon");
    Ref<Node> NODE(m_new, "grp_new");
    Ref<Node> NODE(m_dot, "grp_dot");
    Ref<Node> NODE(m_lock, "grp_lock");
    Ref<Label> NODE(m_lock_text, "lbl_soldout");

    GameData::ContentsType m_contents_type{};
    bool m_b_comming_soon = false;
};
