#include "features/events/attend_normal_panel.h"

#include "base/utility_time.h"
#include "features/events/attend_slot.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(AttendNormalPanel);

namespace {

constexpr UiText NTH_WEEK{6551};
constexpr int WEEKS = 4;

// The week of today's slot. A board that was filled today may tell its count as 0 already, as that of a newcomer does.
int WeekInProgress(const Attendance& attendance) {
    const bool is_taken = !UtilityTime::CheckDaysOver(attendance.m_n_attend_last_date);
    const int today = attendance.m_n_attend_day - (is_taken ? 1 : 0);
    const bool is_full = today < 0 && attendance.m_n_total_days > 0;
    return is_full ? WEEKS - 1 : std::min(today / AttendPanel::DAYS_OF_WEEK, WEEKS - 1);
}

}  // namespace

void AttendNormalPanel::UpdateView(std::vector<protos::Item> rewards) {
    Open(Events::Board::DAILY, std::move(rewards));
    m_n_attend_day = Player().m_attendance.m_n_attend_day;
    // A reward with a count of 0 is that of the board's last day.
    if (m_n_attend_day == 0 && HoldsRewards()) m_n_attend_day = WEEKS * DAYS_OF_WEEK;
    m_n_prev_week = WeekInProgress(Player().m_attendance);
    for (int week = 0; week < WEEKS; ++week) {
        const int last_day = (week + 1) * DAYS_OF_WEEK;
        m_weeks[week]->UpdateView(NTH_WEEK(week + 1), {RewardOf(Events::Board::DAILY, last_day).m_rcode, 0});
        m_weeks[week]->SetReceived(last_day <= ReceivedDays());
    }
    ShowOnly(m_in_progress, m_n_prev_week);
    m_tabs[m_n_prev_week]->SetSilently(true);
    ChooseWeek(m_n_prev_week);
}

// Today doesn't count until its items are handed over.
int AttendNormalPanel::ReceivedDays() const {
    return m_n_attend_day - (HoldsRewards() ? 1 : 0);
}

void AttendNormalPanel::OnToggle_rdb_week_(int number, bool on) {
    if (on) ChooseWeek(number);
}

void AttendNormalPanel::ChooseWeek(int week) {
    DrawWeek(week * DAYS_OF_WEEK, ReceivedDays());
}

void AttendNormalPanel::OnReceive() {
    if (m_n_attend_day > WEEKS * DAYS_OF_WEEK) return;
    StampDay((m_n_attend_day + DAYS_OF_WEEK - 1) % DAYS_OF_WEEK);
    if (m_n_attend_day % DAYS_OF_WEEK == 0) m_weeks[m_n_prev_week]->Stamp();
}
