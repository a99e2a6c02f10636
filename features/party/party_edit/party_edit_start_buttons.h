// The party editor's bottom right corner.
#pragma once

#include "core/view_timer.h"
#include "platform/math/color.h"
#include "ui/assistant_widget.h"

// Binds a paid and a free start button, of which StartButton gives the one shown, along with the
// nodes for stamina, tickets and mana. UpdateView draws from the party draft, while
// UpdateViewStamina needs no draft and doubles as the callback of the widget's own timer.
class BattleMode;
class Button;
class PartyDraft;

// The start button with what a start costs, and the buttons for presets and chains. The editor handles their taps.
class PartyEditStartButtons : public AssistantWidget {
public:
    COMPONENT(PartyEditStartButtons, AssistantWidget);

    void UpdateView(const PartyDraft& draft);
    // Takes no argument because the timer calls it through a plain member pointer, so whatever it
    // draws must come from the widget itself or from global state.
    void UpdateViewStamina();
    // The one that is shown.
    Ref<Button> StartButton() const;

private:
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void ShowTickets(const BattleMode& mode);
    void Warn(Label& label, bool warns) const;

    Color FIELD(m_plain_color);
    Color FIELD(m_short_color);

    Ref<Button> NODE(m_paid_start, "btn_type_0");
    Ref<Label> NODE(m_paid_word, "btn_type_0/lbl_desc");
    Ref<Node> NODE(m_stamina_face, "spr_light");
    Ref<Label> NODE(m_stamina, "spr_light/lbl_own");
    Ref<Label> NODE(m_stamina_cost, "lbl_light_cost");
    Ref<Node> NODE(m_ticket_face, "lbl_count_only");
    Ref<Sprite> NODE(m_ticket_icon, "lbl_count_only/spr_icon");
    Ref<Label> NODE(m_tickets, "lbl_count_only/lbl_own");
    Ref<Label> NODE(m_max_tickets, "lbl_count_only/lbl_max");
    Ref<Button> NODE(m_free_start, "btn_type_1");
    Ref<Label> NODE(m_free_word, "btn_type_1/lbl_desc");
    Ref<Node> NODE(m_mana_group, "grp_mana");
    Ref<Label> NODE(m_mana, "lbl_qtt/lbl_own");
    Ref<Label> NODE(m_max_mana, "lbl_qtt/lbl_max");
    Ref<Node> NODE(m_save, "btn_save_party");
    Ref<Node> NODE(m_load, "btn_load_party");
    Ref<Node> NODE(m_chain, "btn_chain_setting");

    // Keeps a pointer to this widget, which stays valid because the timer is a member and ends
    // with it.
    ViewTimer m_stamina_timer{1, this, &PartyEditStartButtons::UpdateViewStamina};
    int m_n_total_stamina = 0;
};
