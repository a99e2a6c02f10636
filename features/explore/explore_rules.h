// Who is away, and who may go on an expedition.
#pragma once

#include <array>
#include <string>

#include "data/tables/mode_tables.h"
#include "state/characters/char_info.h"
#include "state/modes/explore_slots.h"

int CountPartiesAway();
// The first slot whose party is on this expedition, or none.
const ExploreSlots::Slot* FindPartyOn(int explore_id);
// A condition in words.
std::string DescribeTerms(const GameData::TermsInfo& terms);

// The party that is being put together: four places, of which any may be empty.
struct ExploreParty {
    static constexpr int MAX_PARTY_COUNT = 4;

    // Lets a member go. Another takes the place of one of its own kind, or else the first empty one. False when nothing
    // has changed: the character is away, or there is no place.
    bool Choose(const CharRef& character);
    bool Holds(const CharRef& character) const;
    bool IsEmpty() const;
    bool Meets(const GameData::TermsInfo& terms) const;

    std::array<CharRef, MAX_PARTY_COUNT> places;
};
