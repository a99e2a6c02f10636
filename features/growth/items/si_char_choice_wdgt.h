// A row of the characters that a selection box offers.
#pragma once

#include <span>

#include "ui/assistant_widget.h"

// Up to five cards, each with a button to the players' comments on that character.
class SiCharChoiceWdgt : public AssistantWidget {
public:
    COMPONENT(SiCharChoiceWdgt, AssistantWidget);

    static constexpr int WDGT_CHAR_MAX = 5;

    // Shows the first of some characters, by their numbers, and marks the chosen one.
    void UpdateView(std::span<const int> char_nos, int chosen_no);

    // A card has been tapped.
    HandlerList<int> on_chosen;

private:
    HANDLER(OnClick_btn_card)(int slot) { on_chosen.Run(m_arr_wdgt_char[slot]); }
    HANDLER(OnClick_btn_info)(int slot);

    std::vector<Ref<Node>> NODE(m_cards, "grp_char_*");
    std::vector<Ref<Sprite>> NODE(m_portraits, "spr_char");
    std::vector<Ref<Label>> NODE(m_names, "lbl_name");
    std::vector<Ref<Node>> NODE(m_marks, "grp_select");

    int m_arr_wdgt_char[WDGT_CHAR_MAX] = {};
};
