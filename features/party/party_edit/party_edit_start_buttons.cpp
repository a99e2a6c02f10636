#include "features/party/party_edit/party_edit_start_buttons.h"

#include "data/local_game_data.h"
#include "features/common/shared_texts.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/stage_terms.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PartyEditStartButtons);

namespace {

constexpr UiText START{1090};
constexpr UiText SAVE_DEFENCE{1955};
constexpr UiText ATTACK{1956};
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
    const PartyType kind = draft.Kind();
    const bool is_raid = kind == PartyType::SOLO_RAID, is_crusade = kind == PartyType::CRUSADE;
    SetShown(m_paid_start, is_raid || draft.Stage());
    SetShown(m_free_start, !is_raid && !draft.Stage());
    StartButton()->SetEnabled(true);
    SetText(m_free_word, kind == PartyType::ARENA_DEF ? SAVE_DEFENCE : kind == PartyType::ARENA_ATK ? ATTACK : START);
    SetText(m_paid_word, START);
    Warn(*m_paid_word, false);

    m_n_total_stamina = StaminaCostOf(draft);
    SetShown(m_stamina_face, TakesStamina(draft));
    SetShown(m_ticket_face, is_raid);
    UpdateViewStamina();
    if (is_raid) ShowRaidTickets();

    SetShown(m_mana_group, is_crusade);
    SetText(m_mana, Player().m_crusade.m_user.mana);
    SetText(m_max_mana, Tables().ConstData().maxMana);
    SetShown(m_save, !is_crusade);
    SetShown(m_load, !is_crusade);
    SetShown(m_chain, MayChain(draft));
}

void PartyEditStartButtons::UpdateViewStamina() {
    SetText(m_stamina_cost, m_n_total_stamina);
    Warn(*m_stamina_cost, Player().stamina().value() < m_n_total_stamina);
}

void PartyEditStartButtons::ShowRaidTickets() {
    const int tickets = Player().m_solo_raid.m_n_ticket;
    const bool is_closed = !SoloRaid::CheckEntranceTime();
    SetText(m_tickets, tickets);
    SetText(m_max_tickets, Tables().ConstData().solo_max_enter);
    Warn(*m_tickets, tickets < 1);
    SetText(m_paid_word, is_closed ? NOT_OPEN : tickets < 1 ? NO_TICKETS : START);
    Warn(*m_paid_word, is_closed);
}

void PartyEditStartButtons::Warn(Label& label, bool warns) const {
    label.SetColor(warns ? m_short_color : m_plain_color);
}

Ref<Button> PartyEditStartButtons::StartButton() const {
    return m_paid_start->GetNode().IsActiveSelf() ? m_paid_start : m_free_start;
}
