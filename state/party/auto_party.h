// Parties that the game puts together for the player.
#pragma once

#include <array>
#include <span>
#include <vector>

#include "state/party/party_info.h"

// Who sits in each slot; a seat may be empty.
using Seats = std::array<CharRef, PartyInfo::SIZE>;

// Seats the first of each kind of character: tankers in the three front seats, dealers in the four behind, and whoever
// is left in the gaps. The candidates come best first.
Seats ChooseSeats(const std::vector<CharRef>& candidates);

// Fills an empty party from the seats, on the standard formation, with the back seats acting first. A seat whose cell
// is blocked is passed over.
void SeatParty(PartyInfo& party, const Seats& seats, int max_members = PartyInfo::SIZE,
               std::span<const NPoint> blocked = {});

// Gives the members places in the attack order by where they stand: front line first, and the upper lane first in each.
// With `keeps_places`, only those without a place get one.
void OrderByPosition(PartyInfo& party, bool keeps_places);
