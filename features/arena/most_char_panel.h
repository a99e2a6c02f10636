// The characters that were used most in the arena last week.
#pragma once

#include <vector>

#include "state/modes/arena.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class Toggle;

// One of them, with its share and how it has moved since the week before. A tap shows it at full growth.
class MostCharSlot : public AssistantWidget {
public:
    COMPONENT(MostCharSlot, AssistantWidget);

    void UpdateView(const MostUsedData& use);

private:
    HANDLER(OnClick_btn_char)();

    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Sprite> NODE(m_picture, "spr_char");
    Ref<Label> NODE(m_share, "lbl_percent");
    Ref<Node> NODE(m_new, "spr_new");
    Ref<Node> NODE(m_movement, "grp_state");
    Ref<Sprite> NODE(m_arrow, "spr_arrow");
    Ref<Label> NODE(m_places, "lbl_state");

    int m_char_no = 0;
};

// Lists the first ten of each class, from what the player's state holds.
class MostCharPanel : public AssistantPanel {
public:
    COMPONENT(MostCharPanel, AssistantPanel);

    void UpdateView();

private:
    std::string GetPanelTitle() const override;
    void ShowClass(int tab);

    HANDLER(OnToggle_rdb_class_)(int tab, bool on);
    HANDLER(OnClick_btn_confirm)() { Close(); }

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_class_*");
    std::vector<Ref<MostCharSlot>> NODE(m_slots, "grp_char_*");
    Ref<Label> NODE(m_notice, "lbl_center_noti");
};
