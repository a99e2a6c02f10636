/*
 * Shows what a start costs, in stamina or tickets, and whether the player has enough. UpdateView
 * picks the paid or the free button for the mode and fills in the rest from the draft. While the
 * widget is enabled, a timer runs and a hook repaints the stamina when it changes. A shortage
 * changes colors and words here but doesn't disable the button.
 */
#include "features/party/party_edit/party_edit_start_buttons.h"

#include "battle/view/battle_mode.h"
#include "data/local_game_data.h"
#include "features/common/shared_texts.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/stage_terms.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "ui/currency.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PartyEditStartButtons);

namespace {

constexpr UiText NO_TICKETS{1957};

}  // namespace

// Stamina that recharges raises no notice.
void PartyEditStartButtons::OnEnableProcess() {
    m_stamina_timer.Start();
    StateHooks::on_stamina_changed.Add(this, &PartyEditStartButtons::UpdateViewStamina);
}

void PartyEditStartButtons::OnDisableProcess() {
    m_stamina_timer.Stop();
    StateHooks::on_stamina_changed.Remove(this);
}

void PartyEditStartButtons::UpdateView(const PartyDraft& draft) {
    const BattleMode& mode = draft.mode;
    const std::optional<int> mana = mode.Mana(), stamina = mode.StaminaCost();
    const bool is_paid = mode.takes_ticket || draft.Stage();
    SetShown(m_paid_start, is_paid);
    SetShown(m_free_start, !is_paid);
    // StartButton goes by which button is shown, so this has to follow the two lines above. The
    // button may still be disabled from a start that was refused for an empty party.
    StartButton()->SetEnabled(true);
    for (Label* word : {m_free_word.Get(), m_paid_word.Get()}) SetText(word, mode.start_label);
    Warn(*m_paid_word, false);

    // Stored before UpdateViewStamina, which compares against it. A mode without a cost counts as
    // 0.
    m_n_total_stamina = stamina.value_or(0);
    SetShown(m_stamina_face, stamina.has_value());
    SetShown(m_ticket_face, mode.takes_ticket);
    UpdateViewStamina();
    // Comes after the start label is set, since it may put another word in its place.
    if (mode.takes_ticket) ShowTickets(mode);

    SetShown(m_mana_group, mana.has_value());
    SetText(m_mana, mana.value_or(0));
    SetText(m_max_mana, Tables().ConstData().maxMana);
    SetShown(m_save, mode.takes_presets);
    SetShown(m_load, mode.takes_presets);
    SetShown(m_chain, mode.MayRepeat());
}

void PartyEditStartButtons::UpdateViewStamina() {
    SetText(m_stamina, Player().stamina().value());
    SetText(m_stamina_cost, m_n_total_stamina);
    // With 12 in hand and a cost of 15 the cost turns to the warning color; with 15 in hand it
    // stays plain.
    Warn(*m_stamina_cost, Player().stamina().value() < m_n_total_stamina);
}

void PartyEditStartButtons::ShowTickets(const BattleMode& mode) {
    // value() throws for a mode without tickets, so this is called only when the mode takes them.
    const BattleTickets tickets = mode.Tickets().value();
    SetCurrencyIcon(*m_ticket_icon, tickets.kind);
    SetText(m_tickets, tickets.count);
    SetText(m_max_tickets, tickets.limit);
    Warn(*m_tickets, tickets.count < 1);
    if (tickets.count < 1) SetText(m_paid_word, NO_TICKETS);
    // Being closed outranks having no tickets, so its word is written last. It alone colors the
    // word; a lack of tickets colors the count instead.
    if (mode.IsClosed()) SetText(m_paid_word, NOT_OPEN);
    Warn(*m_paid_word, mode.IsClosed());
}

void PartyEditStartButtons::Warn(Label& label, bool warns) const {
    label.SetColor(warns ? m_short_color : m_plain_color);
}

Ref<Button> PartyEditStartButtons::StartButton() const {
    // Asks for the node's own switch, so the answer holds even while a parent is hidden.
    return m_paid_start->GetNode().IsActiveSelf() ? m_paid_start : m_free_start;
}
