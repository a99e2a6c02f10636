/*
 * Fills the slots of one list row with stat names, and hides those past the list's end.
 */
#include "ui/dormant/si_char_stat_list_wdgt.h"

#include "data/local_game_data.h"
#include "state/present.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiCharStatListWdgt);

void SiCharStatListWdgt::UpdateView(int row, std::span<const GameData::Stat> stats) {
    for (size_t slot = 0; slot < m_slots.size(); ++slot) {
        // With two slots, row 2 takes indices 4 and 5; a list of five stats leaves its second slot
        // hidden.
        const size_t index = row * m_slots.size() + slot;
        SetShown(m_slots[slot], index < stats.size());
        if (index >= stats.size()) continue;
        SetText(m_names[slot], Tables().GetStatLocale(stats[index]));
        SetText(m_values[slot], "+0%");
    }
}
