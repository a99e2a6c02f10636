/*
 * Draws the attendance boards of seven slots and plays the handing over of a day's items. A
 * derived panel's UpdateView stores the board and its items with Open, then draws its days through
 * DrawWeek, which looks up each reward in that board's table. Open has to come first, as DrawWeek
 * reads the board it sets. On entering, CoEnter shows the held items in a pop-up and afterwards
 * calls OnReceive, where the derived panel stamps the day.
 */
#include "features/events/attend_panel.h"

#include "features/common/item_name.h"
#include "features/events/attend_slot.h"
#include "features/events/event_dates.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/rewards.h"
#include "ui/screen.h"

REGISTER_COMPONENT(AttendPanel);
REGISTER_COMPONENT(AttendComebackPanel);
REGISTER_COMPONENT(AttendEventPanel);

using Events::Board;

namespace {

// The rows of the tables name their reward field differently, so the field is picked at compile
// time.
template <class Row>
ItemInfo RewardIn(const Row* row) {
    if (!row) return {};
    if constexpr (requires { row->m_reward; }) {
        return row->m_reward;
    } else {
        return row->reward;
    }
}

// The pop-up takes its title from the board.
WhenClosed ShowReward(Board board, RewardItems items, AttendReward day) {
    // OPENING and COMEBACK share one kind of pop-up; the flag passed last tells them apart.
    const GAME_PANEL_TYPE kind = board == Board::DAILY   ? GAME_PANEL_TYPE::ATTEND_NORMAL
                                 : board == Board::EVENT ? GAME_PANEL_TYPE::ATTEND_EVENT
                                                         : GAME_PANEL_TYPE::ATTEND_COMEBACK;
    return ShowAttendReward(std::move(items), kind, day, board == Board::OPENING);
}

}  // namespace

ItemInfo AttendPanel::RewardOf(Board board, int day) {
    switch (board) {
        case Board::DAILY: return RewardIn(Tables().GetAttendRewardRow(day));
        case Board::OPENING: return RewardIn(Tables().GetOpenAttendanceData(day));
        case Board::EVENT: return RewardIn(Tables().GetEventAttendaceData(day));
        case Board::COMEBACK: return RewardIn(Tables().GetCombackRewardRow(day));
    }
    return {};
}

void AttendPanel::Open(Board board, std::vector<protos::Item> rewards) {
    m_board = board;
    m_l_rewards = std::move(rewards);
}

void AttendPanel::DrawWeek(int days_before, int received_days) {
    for (int i = 0; i < std::ssize(m_days); ++i) {
        // Slots count from 0 and days from 1: with 7 days before, slot 0 shows day 8 and slot 6
        // shows day 14.
        const int day = days_before + i + 1;
        const ItemInfo reward = RewardOf(m_board, day);
        // The action keeps its own copy of the reward, but Inspect asks the slot only when tapped,
        // so a day stamped in the meantime counts as received.
        m_days[i]->UpdateView(NTH_DAY(day), reward, [this, reward, i] { Inspect(reward, i); });
        m_days[i]->SetReceived(day <= received_days);
    }
}

void AttendPanel::Inspect(const ItemInfo& reward, int index) const {
    ShowReward(m_board, reward, m_days[index]->IsReceived() ? AttendReward::PREV : AttendReward::NEXT);
}

void AttendPanel::StampDay(int index) {
    if (index >= 0 && index < std::ssize(m_days)) m_days[index]->Stamp();
}

Routine AttendPanel::CoEnter() {
    if (!HoldsRewards()) co_return;
    // The exchange empties the held items before the wait, so the same items can't be shown twice
    // and HoldsRewards is already false when OnReceive runs.
    co_await ShowReward(m_board, std::exchange(m_l_rewards, {}), AttendReward::TODAY);
    OnReceive();
}

void AttendComebackPanel::UpdateView(std::vector<protos::Item> rewards, bool is_opening) {
    Open(is_opening ? Board::OPENING : Board::COMEBACK, std::move(rewards));
    SetShown(m_newcomer_head, is_opening);
    SetShown(m_comeback_head, !is_opening);
    SetText(m_last_reward, GetItemName(RewardOf(Board::OPENING, DAYS_OF_WEEK).m_rcode));
    const Attendance& attendance = Player().m_attendance;
    // The count becomes a slot index: on day 3 it is 2. A count of 0 gives -1, which StampDay
    // passes over.
    m_n_day = (is_opening ? attendance.m_n_total_days : attendance.m_n_comeback_day) - 1;
    DrawWeek(0, m_n_day + 1);
}

void AttendEventPanel::UpdateView(std::vector<protos::Item> rewards) {
    Open(Board::EVENT, std::move(rewards));
    const GameData::JoItemInfoRow* last = Tables().GetItemInfoRow(RewardOf(Board::EVENT, DAYS_OF_WEEK).m_rcode);
    SetText(m_last_reward_text, last ? LocaleText(LocaleSheet::ITEM_TEXT, last->locale_id) : "");
    m_n_day = Player().m_attendance.m_n_attend_event_day - 1;
    ShowOnly(m_today_marks, m_n_day);
    DrawWeek(0, m_n_day + 1);
}
