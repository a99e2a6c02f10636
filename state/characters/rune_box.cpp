/*
 * Keeps the list of owned runes in step with the server: a full list replaces it, and single
 * messages add, remove or change one rune. A change is written into the existing record, while a
 * rebuild makes new ones, which nobody wears until SetWearer is called on them.
 */
#include "state/characters/rune_box.h"

#include <algorithm>

#include "base/log.h"
#include "state/characters/char_stats.h"
#include "state/remote_save_data.h"

RuneRef RuneBox::Find(int64_t inst_id) const {
    if (inst_id == 0) return nullptr;
    const auto rune = std::ranges::find(m_l_own_rune, inst_id, &Own::Rune::m_n_inst_id);
    return rune == m_l_own_rune.end() ? nullptr : *rune;
}

void RuneBox::Rebuild(const std::vector<protos::Rune>& runes) {
    std::vector<RuneRef> rebuilt;
    for (const protos::Rune& rune : runes) {
        std::optional<Own::Rune> made = Own::Rune::From(rune);
        if (!made) continue;
        // Find still searches the old list here, because the new one takes its place only after
        // the loop.
        made->m_b_is_new = !Find(rune.id);
        rebuilt.emplace_back(std::move(*made));
    }
    m_l_own_rune = std::move(rebuilt);
}

void RuneBox::AddInvenRune(const protos::Rune& rune) {
    std::optional<Own::Rune> made = Own::Rune::From(rune);
    if (!made) return;
    m_l_own_rune.emplace_back(std::move(*made));
    m_b_rune_mark = true;
}

void RuneBox::DeleteInvenRune(int64_t inst_id) {
    std::erase_if(m_l_own_rune, [&](const RuneRef& rune) { return rune->m_n_inst_id == inst_id; });
}

void RuneBox::ApplyRuneDelta(const protos::Rune& rune) {
    const RuneRef owned = Find(rune.id);
    if (!owned) return Log::Error("The rune {0} is not owned", rune.id);
    // When neither enchant nor awakening has changed, the wearer's stats still hold and aren't
    // computed again.
    if (!owned->Update(rune)) return;
    if (const CharRef wearer = Player().roster.Find(owned->m_n_equip_char_inst_id)) UpdateCharAddStatData(*wearer);
}
