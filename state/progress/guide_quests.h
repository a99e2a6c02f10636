// The beginner's guide: a fixed row of steps whose rewards are collected in order.
#pragma once

#include <vector>

#include "data/tables/quest_tables.h"

// The server only knows how far the rewards are collected. The client itself recognises most steps as the player takes
// them, and writes each into its cache at once; two depend on the stages and the pacts.
class GuideQuests {
public:
    RECORD(GuideQuests);

    using Step = GameData::HardCodingGuideQuest;

    // The step that a quest event stands for, or GQ_NULL.
    static Step GetHardcodingQuest(protos::QuestEventID event_id);

    // The quest whose reward is next, and whether it is done.
    int GetNextGuideQuestId() const;
    bool guideQuestRewardable() const { return GetNextGuideQuestId() < m_n_new_proceedable_guide_quest_id; }
    // Whether the last quest's reward is still to be collected.
    bool HasQuestsLeft() const;

    // The flag of a step.
    void CompleteGuideQuest(Step step) { FlagOf(step) = true; }
    bool CheckCompleteGuideQuest(Step step) { return FlagOf(step); }
    // Finds the first quest that is not done.
    void UpdateProceedableGuideQuestId();
    // For whoever sees the player take a step. Between two rewards only the step that is next gets a notice, once.
    void ShowGuideNoticeMsg(Step step);
    // The reward of this quest has been collected.
    void NoteCollected(int quest_id);

    int m_n_guide_quest_id_collected = 0;
    int m_n_new_proceedable_guide_quest_id = 0;
    // The guide is still running.
    bool m_b_available_guide = false;
    bool m_b_show_guide = false;
    bool m_b_need_guide_notice = true;
    // By step.
    std::vector<Flag> FIELD(m_arr_completed_quest);

private:
    Flag& FlagOf(Step step);
    bool IsDone(const GameData::GuideInfo& quest);
};
