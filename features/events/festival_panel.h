// The pop-up of a festival.
#pragma once

#include "core/view_timer.h"
#include "features/events/festival_goals.h"
#include "ui/assistant_panel.h"

class ProgressBar;
class ThumbBasicWdgt;
class Toggle;
class UICustomWrap;

// Seven days of goals, which open one by one, each day with up to three categories. Every goal collected brings points,
// and enough of them a reward. Only the newcomers' festival tells when it ends.
class FestivalPanel : public AssistantPanel {
public:
    COMPONENT(FestivalPanel, AssistantPanel);

    void UpdateView(GameData::EventSheetType kind);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override { m_timer.Stop(); }

    void OpenDaysUpTo(int today);
    void UpdateDay(int day);
    void UpdateTab(int category);
    void UpdateRedDot();
    void UpdatePointReward();
    void UpdateFestivalTime();
    Routine CollectGoal(QuestEntry goal);

    HANDLER(OnToggle_rdb_middle_)(int number, bool on);
    HANDLER(OnToggle_rdb_minor_)(int number, bool on);
    CO_HANDLER(OnClick_btn_claim)();
    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Sprite> NODE(m_banner, "spr_festival_title_banner_1");
    Ref<Label> NODE(m_title, "lbl_festival");
    Ref<Node> NODE(m_dates, "grp_date");
    Ref<Label> NODE(m_period, "lbl_period");
    Ref<Label> NODE(m_time, "lbl_time");
    std::vector<Ref<Toggle>> NODE(m_day_tabs, "rdb_middle_*");
    std::vector<Ref<Label>> NODE(m_day_names, "rdb_middle_*/lbl_text");
    std::vector<Ref<Node>> NODE(m_day_locks, "rdb_middle_*/grp_lock");
    std::vector<Ref<Node>> NODE(m_day_dots, "rdb_middle_*/spr_dot");
    std::vector<Ref<Toggle>> NODE(m_category_tabs, "rdb_minor_*");
    std::vector<Ref<Label>> NODE(m_category_names, "rdb_minor_*/lbl_text");
    std::vector<Ref<Node>> NODE(m_category_dots, "rdb_minor_*/spr_dot");
    Ref<UICustomWrap> NODE(m_wrap, "scv_contents/grid");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_arr_point_reward, "dummy_thumb_*");
    Ref<Node> NODE(m_progress, "grp_mission");
    Ref<Label> NODE(m_points, "grp_mission/lbl_value");
    Ref<ProgressBar> NODE(m_bar, "grp_mission");
    Ref<Node> NODE(m_claim, "btn_claim");
    Ref<Node> NODE(m_claimed, "grp_modal");

    FestivalGoals m_goals;
    std::vector<QuestEntry> m_l_show_festival_infos;
    // The day shown, from 1, and its category.
    int m_day = 1;
    int m_category = 0;
    DateTime m_end_time;
    bool m_b_show_end_popup = false;
    ViewTimer m_timer{1, this, &FestivalPanel::UpdateFestivalTime};
};
