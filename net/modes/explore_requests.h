// Expeditions. A party id names a slot, from 1.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "net/request.h"
#include "state/characters/char_info.h"
#include "state/modes/explore_result.h"

// Sends a party away in the first free slot, and has the device announce its return. Without a free slot it fails.
Request<> ReqStartExplore(int n_explore_db_id, std::vector<int64_t> l_party_char);
// The same for the places of an editor, of which some may be empty.
Request<> ReqStartExplore(int n_explore_db_id, std::span<const CharRef> l_party_char);
// Calls a party back early, without a reward.
Request<> ReqCancleExplore(int n_explore_party_id);
// Collects an expedition whose time is up. It answers before the members get their experience, so a handler left with
// Then sees the old levels in the player's state; a routine that awaits it does not.
Request<ExploreResult> ReqFinishExplore(int n_explore_party_id);
