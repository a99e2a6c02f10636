// What the stand-in keeps of a player's expeditions.
#pragma once

#include <algorithm>

#include "protocol/explore.h"
#include "standin/game/call.h"

namespace StandIn {

struct ExploreRecord {
    RECORD(ExploreRecord);

    // Only those under way.
    std::vector<LobbyResponse::Explore> FIELD(slots);
    int FIELD(finished);
};

// Whether a character is away on an expedition.
inline bool IsExploring(Call& call, int64_t character_id) {
    return std::ranges::any_of(call.Part<ExploreRecord>().slots, [&](const LobbyResponse::Explore& slot) {
        return slot.explore_id != 0 && std::ranges::count(slot.member, character_id) > 0;
    });
}

}  // namespace StandIn
