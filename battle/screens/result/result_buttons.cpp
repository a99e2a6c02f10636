/*
 * Shows the ways on from a result and passes the clicks to ResultActions. UpdateView keeps the
 * main action and the outcome, as the later click on the main button brings neither. Tickets
 * aren't kept but read from the mode each time, and a timer refreshes them while the widget is
 * enabled.
 */
#include "battle/screens/result/result_buttons.h"

#include "base/date_time.h"
#include "battle/view/battle_mode.h"
#include "ui/color_preset.h"
#include "ui/currency.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ResultButtons);

namespace {

constexpr UiText TICKETS_TITLE{1953};
constexpr UiText HOW_TICKETS_RETURN{1954};

}  // namespace

void ResultButtons::UpdateView(const ResultOffer& offer, bool is_win) {
    m_goto_type = offer.main_action;
    m_b_is_win = is_win;
    SetShown(m_leave, offer.leave);
    SetText(m_leave_label, Mode().leave_label);
    SetShown(m_lobby, offer.lobby);
    SetShown(m_retry, offer.retry);
    SetShown(m_main, offer.main_label.has_value());
    if (offer.main_label) SetText(m_main_label, *offer.main_label);

    const std::optional<BattleTickets> tickets = Mode().Tickets();
    SetShown(m_tickets, tickets.has_value());
    SetShown(m_help, tickets && tickets->next_in);
    // Hidden until the timer's first tick has a time to show.
    SetShown(m_ticket_time, false);
    if (tickets) SetCurrencyIcon(*m_ticket_icon, tickets->kind);
    UpdateEntranceCount();
}

void ResultButtons::UpdateEntranceCount() const {
    // UpdateView calls this for modes without tickets too, so a default value stands in for them.
    const BattleTickets tickets = Mode().Tickets().value_or(BattleTickets());
    SetText(m_ticket_count, tickets.count);
    m_ticket_count->SetColor(tickets.count < 1 ? ColorPreset::font_red : ColorPreset::font_white);
    SetText(m_ticket_limit, tickets.limit);
}

void ResultButtons::OnEnableProcess() {
    if (const auto tickets = Mode().Tickets(); tickets && tickets->next_in) m_ticket_timer.Start();
}

void ResultButtons::OnDisableProcess() {
    m_ticket_timer.Stop();
}

void ResultButtons::UpdateTicketTime() {
    // Counts on the mode still having tickets, as it had when OnEnableProcess started the timer.
    const int seconds = Mode().Tickets()->next_in.value_or(0);
    ShowText(m_ticket_time, seconds > 0 ? TimeSpan::FromSeconds(seconds).ToString() : "");
    // The count is read again with the time, so that a ticket that has come back shows on the same
    // tick.
    UpdateEntranceCount();
}

void ResultButtons::OnClick_btn_0() {
    ResultActions::LeaveByButton();
}

void ResultButtons::OnClick_btn_1() {
    ResultActions::GoToLobby();
}

void ResultButtons::OnClick_btn_2() {
    ResultActions::Retry();
}

void ResultButtons::OnClick_btn_3() {
    ResultActions::GoOn(m_goto_type, m_b_is_win);
}

void ResultButtons::OnClick_btn_help() {
    if (!ResultActions::IsRefusedByChain()) Dialog::Explain(TICKETS_TITLE, HOW_TICKETS_RETURN);
}
