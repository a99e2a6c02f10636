// The attendance board of the month.
#pragma once

#include "features/events/attend_panel.h"

class Toggle;

// Four weeks, a tab each. A tab shows its week's last reward, which is stamped with that day.
class AttendNormalPanel : public AttendPanel {
public:
    COMPONENT(AttendNormalPanel, AttendPanel);

    void UpdateView(std::vector<protos::Item> rewards);

private:
    void OnReceive() override;
    HANDLER(OnToggle_rdb_week_)(int number, bool on);
    void ChooseWeek(int week);
    int ReceivedDays() const;

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_week_*");
    std::vector<Ref<AttendSlot>> NODE(m_weeks, "rdb_week_*/grp_week");
    std::vector<Ref<Node>> NODE(m_in_progress, "rdb_week_*/grp_ing");

    int m_n_attend_day = 0;
    // The week in progress.
    int m_n_prev_week = 0;
};
