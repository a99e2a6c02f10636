// The beginner's guide quests.
#pragma once

#include "features/events/quest_entry.h"
#include "protocol/quest.h"
#include "ui/assistant_panel.h"

class ProgressBar;
class ThumbBasicWdgt;
class UICustomWrap;

// Shows one step at a time: its quests, how far the player has come in it, and what its last quest brings.
class GuideQuestPanel : public AssistantPanel {
public:
    COMPONENT(GuideQuestPanel, AssistantPanel);

    // Turns to the step of the quest that is next.
    void UpdateView();
    // Whether its list has been drawn while a tutorial played.
    bool IsReadyForTutorial() const { return m_b_tutorial; }

private:
    void Init() override;
    void OnEnableProcess() override { UpdateList(true); }
    HANDLER(OnClick_btn_prev)() { ShowStep(m_n_curr_step - 1); }
    HANDLER(OnClick_btn_next)() { ShowStep(m_n_curr_step + 1); }
    HANDLER(OnClick_btn_closed)() { Close(); }

    void ShowStep(int step);
    void UpdateStepReward();
    void UpdateList(bool move_to_first);
    bool CheckCurrentStepEnd() const;
    Routine Collect(QuestEntry quest);
    void MoveTo(const QuestEntry& quest);

    Ref<Label> NODE(m_step, "grp_prograss/lbl_qtt");
    Ref<Node> NODE(m_previous, "btn_prev");
    Ref<Node> NODE(m_next, "btn_next");
    Ref<UICustomWrap> NODE(m_wrap, "scv_quest/grid");
    Ref<Node> NODE(m_reward, "grp_reward");
    Ref<Label> NODE(m_reward_name, "lbl_reward_name");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "grp_reward/dummy_thumb_*");
    Ref<Label> NODE(m_count, "prg_quest_bar/lbl_value");
    Ref<ProgressBar> NODE(m_bar, "prg_quest_bar");

    std::vector<QuestEntry> m_quests;
    int m_n_curr_step = 0;
    int m_n_min_step = 0;
    int m_n_max_step = 0;
    bool m_b_tutorial = false;
};
