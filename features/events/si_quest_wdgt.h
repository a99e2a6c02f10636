// The row of every list of quests. Its look is the style `:quest_row`.
#pragma once

#include "features/events/quest_entry.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ProgressBar;
class ThumbBasicWdgt;

// Draws the entry that its list hands it, and reports its two buttons. It knows no panel, and runs no routine: a redraw
// may give it another quest, or hide it, while a reward is being collected.
class SiQuestWdgt : public AssistantWidget {
public:
    COMPONENT(SiQuestWdgt, AssistantWidget);

    // Is given its own copy of the entry.
    using Action = TapAction<QuestEntry>;

    void UpdateView(const QuestEntry& quest, Action on_collect, Action on_move = {});

private:
    void DrawState();
    void BlinkInStep() const;

    HANDLER(OnClick_btn_complete)() { m_on_collect(m_quest); }
    HANDLER(OnClick_btn_move)() { m_on_move(m_quest); }

    Ref<Sprite> NODE(m_icon, "spr_quest_obj");
    Ref<Label> NODE(m_name, "grp_contents/lbl_name");
    Ref<Label> NODE(m_description, "grp_contents/lbl_info");
    Ref<Sprite> NODE(m_line, "spr_line");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_arr_reward_items, "dummy_thumb_*");
    Ref<Node> NODE(m_done, "grp_clear");
    Ref<Node> NODE(m_lock, "grp_lock");
    Ref<Node> NODE(m_collect, "grp_complete");
    Ref<NodeTween> NODE(m_twn_complete, "lbl_complete");
    Ref<Node> NODE(m_progress, "grp_move");
    Ref<Node> NODE(m_move, "btn_move");
    Ref<Label> NODE(m_count, "lbl_qtt");
    Ref<ProgressBar> NODE(m_bar, "prg_mission_bar");

    QuestEntry m_quest;
    Action m_on_collect;
    Action m_on_move;
};
