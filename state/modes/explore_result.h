// What an expedition has brought home.
#pragma once

#include <vector>

#include "protocol/deltas.h"

// How well it went.
ENUM(ExploreReward, SUCESS, GREAT_SUCCESS, BEST_SUCCESS);

// All that the reward screen shows.
struct ExploreResult {
    int explore_id = 0;
    int party_id = 0;
    ExploreReward quality = ExploreReward::SUCESS;
    protos::InventoryDelta drops;
    std::vector<protos::CharacterExpUpVerbose> members;
};
