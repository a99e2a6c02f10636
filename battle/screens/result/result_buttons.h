// The ways on from a result.
#pragma once

#include <optional>

#include "base/texts.h"
#include "battle/screens/result/result_actions.h"
#include "core/view_timer.h"
#include "ui/assistant_widget.h"

class Label;

// The four buttons, and the tickets that another battle would take.
class ResultButtons : public AssistantWidget {
public:
    COMPONENT(ResultButtons, AssistantWidget);

    // Reads the leave label and the tickets from the current mode, so the mode has to be the one
    // that the offer belongs to.
    void UpdateView(const ResultOffer& offer, bool is_win);
    // Needs no offer, so it can be called alone when only the number of tickets has changed.
    void UpdateEntranceCount() const;

private:
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void UpdateTicketTime();

    // The numbers match the nodes below: 0 leaves, 1 goes to the lobby, 2 retries and 3 takes the
    // main action.
    HANDLER(OnClick_btn_0)();
    HANDLER(OnClick_btn_1)();
    HANDLER(OnClick_btn_2)();
    HANDLER(OnClick_btn_3)();
    HANDLER(OnClick_btn_help)();

    Ref<Node> NODE(m_leave, "btn_0");
    Ref<Label> NODE(m_leave_label, "btn_0/lbl_text");
    Ref<Node> NODE(m_lobby, "btn_1");
    Ref<Node> NODE(m_retry, "btn_2");
    Ref<Node> NODE(m_main, "btn_3");
    Ref<Label> NODE(m_main_label, "btn_3/lbl_text");
    Ref<Node> NODE(m_tickets, "grp_count");
    Ref<Sprite> NODE(m_ticket_icon, "spr_ticket");
    Ref<Label> NODE(m_ticket_count, "lbl_ticket_have");
    Ref<Label> NODE(m_ticket_limit, "lbl_ticket_max");
    Ref<Label> NODE(m_ticket_time, "lbl_time");
    Ref<Node> NODE(m_help, "btn_help");

    // Set by UpdateView together with the outcome, for the click on btn_3.
    GoToType m_goto_type = GoToType::NEXT;
    bool m_b_is_win = false;
    ViewTimer m_ticket_timer{1, this, &ResultButtons::UpdateTicketTime};
};
