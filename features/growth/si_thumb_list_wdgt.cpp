/*
 * Draws rows of characters or pieces to choose from. The row hands each filled cell to the
 * caller's function, which calls ShowCharacter or ShowPiece on it. Both set the cover, busy mark,
 * button and ring every time, so a reused cell keeps nothing from its last entry.
 */
#include "features/growth/si_thumb_list_wdgt.h"

#include "features/growth/artifacts/artifact_rules.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ThumbListCell);
REGISTER_COMPONENT(SiThumbListWdgt);

namespace {

constexpr UiText TAKEN{2874};
constexpr UiText WORN{3499};

}  // namespace

void ThumbListCell::ShowCharacter(const CharInfo& character, bool is_chosen, bool is_taken) {
    m_thumb->UpdateViewForChar(character);
    m_thumb->EnableLock(character.m_b_lock);
    // This call both fills the busy label and tells whether the character is busy.
    const bool is_busy = UpdateBusyLabel(character, *m_busy, *m_busy_text);
    SetShown(m_cover, is_taken);
    SetText(m_cover_text, TAKEN);
    SetShown(m_button, !is_busy && !is_taken && !character.m_b_lock);
    ShowChosen(is_chosen);
}

void ThumbListCell::ShowPiece(const Piece& piece, bool is_chosen) {
    m_thumb->UpdateViewForItem(piece.stack.m_item_info, {.tooltip = false});
    SetShown(m_busy, false);
    SetShown(m_cover, piece.IsWorn());
    SetText(m_cover_text, WORN);
    // A worn piece is covered yet can still be tapped, unlike a taken character.
    SetShown(m_button, true);
    ShowChosen(is_chosen);
}

// Anew, so that all check marks move in step.
void ThumbListCell::ShowChosen(bool is_chosen) {
    is_chosen ? ShowAnew(m_chosen) : SetShown(m_chosen, false);
}

void SiThumbListWdgt::UpdateView(int row, size_t entries, const std::function<void(ThumbListCell&, int)>& draw) {
    DrawCells(m_cells, row, entries, draw);
}
