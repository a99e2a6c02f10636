// What the lobby's button and the list of pacts both tell of a pact.
#pragma once

#include <algorithm>

#include "data/tables/quest_tables.h"

// All its terms are handed in, and its character has not come yet.
inline bool CanClaimPact(const GameData::JoPactRow& pact) {
    return !pact.m_b_summoned && std::ranges::all_of(pact.m_l_terms, &GameData::TermInfo::m_b_received);
}

// A term can be handed in, or the character claimed.
inline bool PactWaits(const GameData::JoPactRow& pact) {
    const auto is_due = [](const GameData::TermInfo& term) { return term.m_b_cleared && !term.m_b_received; };
    return CanClaimPact(pact) || std::ranges::any_of(pact.m_l_terms, is_due);
}
