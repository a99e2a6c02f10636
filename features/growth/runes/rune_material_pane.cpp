/*
 * Lists the twins of a rune and keeps the one chosen as material. Refill rebuilds the list after a
 * new rune, filter or awakening, and both it and Choose end by calling on_chosen.
 */
#include "features/growth/runes/rune_material_pane.h"

#include <algorithm>

#include "features/growth/runes/rune_filter_bar.h"
#include "features/growth/runes/si_rune_list_wdgt.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(RuneMaterialPane);

namespace {

constexpr int RUNES_PER_ROW = 3;

}  // namespace

void RuneMaterialPane::Init() {
    m_list->Initialize<SiRuneListWdgt>([this](SiRuneListWdgt& row, int index) {
        const auto marks_of = [this](const RuneRef& twin) {
            return RuneMarks{.is_chosen = twin == m_chosen, .is_dimmed = !IsSpare(*twin)};
        };
        row.UpdateView(m_twins, index, marks_of, [this](RuneRef twin) { Choose(twin); });
    });
    m_filter->on_changed = [this] { Refill(); };
}

void RuneMaterialPane::UpdateView(RuneRef rune) {
    m_rune = std::move(rune);
    m_chosen = nullptr;
    // Asked without the kept filter, which could otherwise hide twins that exist.
    m_filter->OfferOnly(TwinsOf(*m_rune).empty() ? GameData::RuneCategory::NONE : m_rune->m_category);
    Refill();
}

void RuneMaterialPane::Refill() {
    m_twins = TwinsOf(*m_rune, m_filter->Filter());
    // The chosen twin may have been used up or filtered out.
    if (std::ranges::count(m_twins, m_chosen) == 0) m_chosen = nullptr;
    m_list->Refresh(RowsFor(m_twins.size(), RUNES_PER_ROW), true);
    on_chosen();
}

void RuneMaterialPane::Choose(RuneRef twin) {
    // Dimmed cells still take taps, so worn and locked twins are turned away here.
    if (!IsSpare(*twin)) return;
    m_chosen = std::move(twin);
    m_list->Redraw();
    on_chosen();
}
