// What the other rooms may ask of the player's profile.
#pragma once

#include "protocol/arena.h"

namespace Profile {

// Shows the profile and the settings as a pop-up.
void Open();

// Shows another player with their arena party, as a pop-up.
void ShowPlayer(const protos::ArenaUser& user);
// The same with runes, for an entry of the arena's ranking. Its party is fetched the first time.
void ShowRankedPlayer(const protos::ArenaLeaderboardResponse::Rank& entry);

}  // namespace Profile
