/*
 * Fills the roster's rows with characters and draws each cell as the current mode asks. UpdateData
 * cuts a row's share out of the whole list and passes it to the cells, and each cell asks the
 * shared TeamEditGateChoice whether its character is accepted, locked or marked. Cells are reused,
 * so UpdateView sets each part both ways, shown or hidden.
 */
#include "features/party/team_edit_gate/si_team_edit_gate_wdgt.h"

#include "features/party/team_edit_gate/team_edit_gate_choice.h"
#include "platform/tween/node_tween.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(TeamEditGateCell);
REGISTER_COMPONENT(SiTeamEditGateWdgt);

namespace {

constexpr UiText NOT_FOR_RECYCLING{1718};

}  // namespace

void TeamEditGateCell::Init() {
    // Kept before a selection can recolour the label, so that ShowSelected can restore it.
    m_name_color = m_name->GetColor();
}

void TeamEditGateCell::UpdateView(CharRef character, const TeamEditGateChoice& choice) {
    m_character = std::move(character);
    const GateType mode = choice.Mode();
    const bool is_locked = choice.WillBeLocked(*m_character);

    m_thumb->UpdateViewForChar(*m_character);
    m_thumb->SetModal(!choice.Accepts(*m_character));
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, m_character->m_n_db_id});
    SetShown(m_lock, is_locked && !IsForGrowth(mode));
    SetShown(m_new, m_character->m_b_new);
    ShowWorth(mode == GateType::RECYCLE);
    // In LOCK mode the mark shows which characters will be locked, and in the other modes which
    // ones are chosen.
    ShowSelected(mode == GateType::LOCK ? is_locked : choice.IsMarked(*m_character));
}

// It takes the place of the name.
void TeamEditGateCell::ShowWorth(bool shown) const {
    SetShown(m_name, !shown);
    SetShown(m_worth, shown);
    if (!shown) return SetShown(m_busy, false);

    UpdateBusyLabel(*m_character, *m_busy, *m_busy_reason);
    const int points = GetCharRecyclePoint(*m_character);
    // A negative value means that the character can't be recycled, so -1 gives the text, while 0
    // is shown as a number.
    points < 0 ? SetText(m_points, NOT_FOR_RECYCLING) : SetText(m_points, points);
}

// All cells are drawn together, so their marks beat in step.
void TeamEditGateCell::ShowSelected(bool selected) const {
    m_name->SetColor(selected ? ColorPreset::font_orange : m_name_color);
    SetShown(m_selected, selected);
    if (!selected) return;
    m_edge_pulse->Replay();
    m_check_pulse->Replay();
}

void SiTeamEditGateWdgt::UpdateData(std::span<const CharRef> listed, int row, const TeamEditGateChoice& choice) {
    // With 14 characters, row 2 starts at 12 and fills two cells. The row must not start beyond
    // the end of the list, which subspan doesn't allow.
    const std::span rest = listed.subspan(row * GATE_WDGT_NUMBER);
    const int count = std::min<int>(GATE_WDGT_NUMBER, std::ssize(rest));
    ShowFirst(m_cells, count);
    for (int cell = 0; cell < count; ++cell) m_cells[cell]->UpdateView(rest[cell], choice);
}
