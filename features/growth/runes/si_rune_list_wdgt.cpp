/*
 * Draws one row of a list of runes. The row picks its entries out of the whole list, asks marks_of
 * how each should look, and gives each cell a tap action bound to its rune.
 */
#include "features/growth/runes/si_rune_list_wdgt.h"

#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/thumb_rune_wdgt.h"

REGISTER_COMPONENT(RuneCell);
REGISTER_COMPONENT(SiRuneListWdgt);

void RuneCell::UpdateView(const Own::Rune& rune, RuneMarks marks, TapAction<> on_tap) {
    m_on_tap = std::move(on_tap);
    m_thumb->UpdateView(RuneLook::Of(rune));
    m_thumb->EnableHoldButton(false);
    m_thumb->UpdateLockState(rune.m_b_is_locked);
    m_thumb->SetModal(marks.is_dimmed);
    SetShown(m_worn, rune.m_b_is_equiped);
    SetShown(m_new, marks.is_new);
    SetShown(m_ring, marks.is_chosen);
    // Shown anew, the check marks of a list pulse in step.
    ShowAnew(m_check);
    SetShown(m_check, marks.is_chosen);
}

void SiRuneListWdgt::UpdateView(const std::vector<RuneRef>& runes, int row,
                                const std::function<RuneMarks(const RuneRef&)>& marks_of,
                                const std::function<void(RuneRef)>& on_tap) {
    DrawCells(m_cells, row, runes.size(), [&](RuneCell& cell, int entry) {
        const RuneRef rune = runes[entry];
        // The action keeps its own copies of on_tap and the rune, because the tap comes after this
        // call's references may have ended.
        cell.UpdateView(*rune, marks_of(rune), [on_tap, rune] { on_tap(rune); });
    });
}
