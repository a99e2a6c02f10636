/*
 * Draws a character's rune sockets, the card of the chosen one and the effects of its sets, and
 * hands the changes to Growth. The chosen socket, m_socket, ties it together: a tap sets it, Draw
 * marks it and fills the card from it, and equipping, enchanting and awakening act on it.
 * UpdateView has to come before the rest, which reads m_character.
 */
#include "features/party/team_edit/rune_pane.h"

#include "features/common/rune_views.h"
#include "features/growth/door.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RunePane);

namespace {

constexpr UiText NO_RUNES{2791};

}  // namespace

// Leaves m_socket alone, so a redraw after a change keeps the player's choice.
void RunePane::UpdateView(CharRef character, TeamEditTab) {
    m_character = std::move(character);
    Draw();
}

// The next visit starts at the first socket. No effect has the index -1, so all of them are
// hidden.
void RunePane::OnDisableProcess() {
    m_socket = 0;
    ShowOnly(m_effects, -1);
}

// Acts on the chosen socket, which is the first one when the pane has just been opened.
void RunePane::Follow(GameData::ContentsType content) {
    if (content == GameData::ContentsType::RUNE_EQUIP) Equip();
}

RuneRef RunePane::RuneIn(int socket) const {
    // A socket beyond the character's list throws, so the list needs an entry for each socket node
    // that Draw walks over. An empty socket gives a null reference.
    return Player().runes.Find(m_character->m_l_equip_rune.at(socket));
}

void RunePane::Draw() {
    for (int i = 0; i < std::ssize(m_sockets); ++i) m_sockets[i]->UpdateView(RuneIn(i).get());
    ShowOnly(m_marks, m_socket);

    const RuneRef chosen = RuneIn(m_socket);
    m_card->UpdateView(chosen.get());
    for (Button* button : {m_enchant, m_awaken}) SetButtonState(*button, static_cast<bool>(chosen));

    const std::vector<SetInfo> effects = SetEffectsOf(m_character->m_l_rune_set);
    // Rows without an effect get null: with three rows and two effects, the third row gets it.
    // Effects beyond the last row aren't shown.
    for (size_t i = 0; i < m_sets.size(); ++i) m_sets[i]->UpdateView(i < effects.size() ? &effects[i] : nullptr);
    SetText(m_points, Player().wallet().m_rune_point);
}

void RunePane::Equip() {
    if (Player().runes.m_l_own_rune.empty()) {
        Toast(NO_RUNES);
        return;
    }
    // The reference is tested when the callback runs, so a pane that has gone by then is left
    // alone. The socket comes as an argument because m_socket may have changed meanwhile.
    const auto celebrate = [pane = Ref(this)](int socket) {
        if (pane) ShowAnew(pane->m_effects.at(socket));
    };
    Growth::EquipRune(m_character, m_socket, celebrate);
}

void RunePane::OnClick_btn_rune_(int socket) {
    m_socket = socket;
    Draw();
}

void RunePane::OnClick_btn_rune_enchant() {
    Growth::GrowRune(m_character, m_socket, Growth::Gain::LEVEL);
}

void RunePane::OnClick_btn_rune_awaken() {
    Growth::GrowRune(m_character, m_socket, Growth::Gain::GRADE);
}

void RunePane::OnClick_btn_rune_inventory() {
    Screen().VisitBag(GameData::ContentsType::INVENTORY_RUNE);
}

void RunePane::OnClick_btn_rune_sets() {
    Growth::ShowRuneSets();
}
