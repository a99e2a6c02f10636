// What the attendance boards share.
#pragma once

#include <vector>

#include "data/item_info.h"
#include "features/events/door.h"
#include "ui/assistant_panel.h"

class AttendSlot;

// Seven days with their rewards. A board that is handed the day's items shows them in a pop-up, and then stamps the
// day. It sends nothing: the lobby has checked in already.
class AttendPanel : public AssistantPanel {
public:
    COMPONENT(AttendPanel, AssistantPanel);

    static constexpr int DAYS_OF_WEEK = 7;

protected:
    // The reward of a day, counted from 1; the empty item for a day that the board's table lacks.
    static ItemInfo RewardOf(Events::Board board, int day);

    // Takes the items that were just paid, if any.
    void Open(Events::Board board, std::vector<protos::Item> rewards);
    bool HoldsRewards() const { return !m_l_rewards.empty(); }
    // Shows the week that follows so many days of the board, of which the first `received_days` are stamped.
    void DrawWeek(int days_before, int received_days);
    // The pop-up with the day's items has been confirmed.
    virtual void OnReceive() {}
    // A day of the week shown, from 0. Any other is passed over.
    void StampDay(int index);

private:
    Routine CoEnter() override;
    void Inspect(const ItemInfo& reward, int index) const;
    HANDLER(OnClick_btn_closed)() { Close(); }

    std::vector<Ref<AttendSlot>> NODE(m_days, "hdb_day_*");

    Events::Board m_board{};
    std::vector<protos::Item> m_l_rewards;
};

// The seven days of a newcomer, or of a player who has come back.
class AttendComebackPanel : public AttendPanel {
public:
    COMPONENT(AttendComebackPanel, AttendPanel);

    void UpdateView(std::vector<protos::Item> rewards, bool is_opening);

private:
    void OnReceive() override { StampDay(m_n_day); }

    Ref<Node> NODE(m_newcomer_head, "grp_first");
    Ref<Label> NODE(m_last_reward, "grp_first/lbl_reward");
    Ref<Node> NODE(m_comeback_head, "grp_comback");

    int m_n_day = 0;
};

// The seven days of an event. It points out today, and describes the last reward.
class AttendEventPanel : public AttendPanel {
public:
    COMPONENT(AttendEventPanel, AttendPanel);

    void UpdateView(std::vector<protos::Item> rewards);

private:
    void OnReceive() override { StampDay(m_n_day); }

    Ref<Label> NODE(m_last_reward_text, "lbl_item_info");
    std::vector<Ref<Node>> NODE(m_today_marks, "spr_today_*");

    int m_n_day = 0;
};
