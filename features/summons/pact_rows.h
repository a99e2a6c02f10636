// A pact in the list, and one of its terms.
#pragma once

#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ProgressBar;
class ThumbBasicWdgt;
namespace GameData {
struct JoPactRow;
struct TermInfo;
}  // namespace GameData

// The pact's character, and how many of its terms are handed in.
class SiPactWdgt : public AssistantWidget {
public:
    COMPONENT(SiPactWdgt, AssistantWidget);

    void UpdateView(const GameData::JoPactRow& pact, bool is_selected, TapAction<> on_tapped);

private:
    HANDLER(OnClick_btn_basic_2)() { m_on_tapped(); }

    Ref<ThumbBasicWdgt> NODE(m_thumb, "grp_thumb");
    Ref<ProgressBar> NODE(m_bar, "prg_mission_bar");
    Ref<Label> NODE(m_percentage, "prg_mission_bar/lbl_value");
    Ref<Node> NODE(m_dot, "grp_dot");
    Ref<Node> NODE(m_complete, "grp_pact_complete");
    Ref<Node> NODE(m_selection, "grp_select");

    TapAction<> m_on_tapped;
};

// What a term asks, how far it is, and its button, which the pane around it answers.
class PactTermSlot : public AssistantWidget {
public:
    COMPONENT(PactTermSlot, AssistantWidget);

    // `count` is how much of the deed is done; it means nothing for a gift.
    void UpdateView(const GameData::TermInfo& term, int count);

private:
    Ref<ThumbBasicWdgt> NODE(m_gift, "grp_thumb");
    Ref<Node> NODE(m_quest_icon, "spr_icon");
    Ref<Label> NODE(m_condition, "lbl_condition");
    Ref<ProgressBar> NODE(m_bar, "prg_mission_bar");
    Ref<Label> NODE(m_count, "prg_mission_bar/lbl_value");
    Ref<Node> NODE(m_complete, "lbl_complete");
    Ref<Node> NODE(m_button, "btn_contents");
    Ref<Label> NODE(m_button_label, "btn_contents/lbl_text");
    Ref<Node> NODE(m_dot, "btn_contents/grp_dot");
};
