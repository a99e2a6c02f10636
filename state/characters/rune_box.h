// The runes that the player owns.
#pragma once

#include <cstdint>
#include <vector>

#include "state/characters/rune.h"

// All owned runes, worn or not, in the order in which they came.
struct RuneBox {
    RECORD(RuneBox);

    // The rune with this instance id, or none.
    RuneRef Find(int64_t inst_id) const;

    // Replaces them all. Those that were not held before count as new.
    void Rebuild(const std::vector<protos::Rune>& runes);
    void AddInvenRune(const protos::Rune& rune);
    void DeleteInvenRune(int64_t inst_id);
    // Takes a changed rune. Its wearer's stats follow.
    void ApplyRuneDelta(const protos::Rune& rune);

    std::vector<RuneRef> FIELD(m_l_own_rune);
    // A rune has come since the player last looked.
    bool m_b_rune_mark = false;
};
