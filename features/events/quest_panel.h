// The quest board.
#pragma once

#include "base/date_time.h"
#include "battle/view/figure/hosted_panel.h"
#include "features/events/quest_entry.h"
#include "state/progress/quests.h"

class UICustomWrap;

// Shows the daily, weekly and main quests in three tabs. It counts down to the shown tab's reset, at which the player
// is sent to the lobby.
class QuestPanel : public HostedPanel {
public:
    COMPONENT(QuestPanel, HostedPanel);

    // Turns to the daily quests.
    void UpdateView();
    // For a quest that was collected elsewhere: draws the list anew, and shows the reward for a moment.
    void StartCompleteProcess(const protos::QuestCollectRewardResponse& reply);
    std::string GetPanelTitle() const override;
    void OnUncovered() override { RefreshWdgt(false); }

private:
    using Board = Quests::Board;

    void Init() override;
    void OnSecond() override;
    bool IsSeasonOver() const override;
    Warning SeasonEndWarning() const override;

    HANDLER(OnToggle_rdb_daily_quest)(bool on) { OnTab(Board::Daily, on); }
    HANDLER(OnToggle_rdb_weekly_quest)(bool on) { OnTab(Board::Weekly, on); }
    HANDLER(OnToggle_rdb_main_quest)(bool on) { OnTab(Board::Main, on); }
    void OnTab(Board board, bool on);

    void RefreshWdgt(bool to_first_row = true);
    TimeSpan TimeToReset() const;
    Routine Collect(QuestEntry quest);
    void MoveTo(const QuestEntry& quest);

    Ref<Toggle> NODE(m_daily_tab, "rdb_daily_quest");
    Ref<Node> NODE(m_daily_dot, "rdb_daily_quest/grp_dot_daily");
    Ref<Node> NODE(m_weekly_dot, "rdb_weekly_quest/grp_dot_daily");
    Ref<Node> NODE(m_main_dot, "rdb_main_quest/grp_dot_daily");
    Ref<UICustomWrap> NODE(m_wrap_quest, "scv_quest/grid");
    Ref<Label> NODE(m_empty_text, "grp_empty_record/lbl_text");
    Ref<Node> NODE(m_time_group, "grp_time");
    Ref<Label> NODE(m_time, "grp_time/lbl_time");

    Board m_quest_type = Board::Daily;
    std::vector<QuestEntry> m_quests;
};
